/*
 * Lists what an owner needs for a level and turns a click on a mark into navigation. `Lead` must
 * run first, since `Get` and `Go` read the owner's id through the pointer it stores.
 */
#include "ui/zones/menu/needs_guide.h"

#include "engine/base/log.h"

namespace ambervine::ui {

void NeedsGuide::Lead(List<NeedMark>& marks, const std::string& ownerId, const char* context) {
  // Keeps the address, not a copy, so that a changed id is seen later; the string must live as
  // long as this guide uses it.
  _ownerId = &ownerId;
  _context = context;
  marks.onMade = [this](NeedMark& mark) {
    _chosen.push_back(mark.onClick.Subscribe([this, &mark] { Go(mark.Model()); }));
  };
}

std::vector<RequirementMarkUIModel> NeedsGuide::Get(int level) {
  auto needs = _requirements->GetTotalRequirements(*_ownerId, level, _context);
  std::string listed;
  for (const RequirementMarkUIModel& need : needs) {
    listed += (listed.empty() ? "[" : ", [") + need.id + "]";
  }
  if (listed != _listed) {
    Log::Info("Refreshing RequirementsListWidget with: " + listed);
    _listed = listed;
  }
  return needs;
}

void NeedsGuide::Go(const RequirementMarkUIModel& need) const {
  Log::Info("#REQUIREMENTS# Click! type = " + need.type + ", req id = " + need.id +
            ", req level = " + std::to_string(need.level));
  _navigation->Navigate(*_ownerId, need.id, _context, need.type);
}

}  // namespace ambervine::ui
