/*
 * Gathers the rows of four tables into one list at the first call and hands out that same list
 * afterwards.
 */
#include "economy/requirements/requirements_repository.h"

#include "economy/data/economy_records.h"

namespace ambervine::economy {

const std::vector<RequirementStaticModel>& RequirementsRepository::Requirements() {
  if (!std::exchange(_isRead, true)) {
    Read(_zones, "Zone");
    Read(_investigations, "Research");
    Read(_improvements, "Improvement");
    Read(_products, "Products");
  }
  return _requirements;
}

void RequirementsRepository::Read(const Rows& rows, const char* ownerType) {
  for (const auto& [id, row] : *rows) {
    if (row->type == "-") continue;
    // The values follow the field order of RequirementStaticModel; two swapped strings would still
    // compile.
    _requirements.push_back(
        {row->ownerId, ownerType, row->level, row->type, row->requiredId, row->requiredLevel});
  }
}

}  // namespace ambervine::economy
