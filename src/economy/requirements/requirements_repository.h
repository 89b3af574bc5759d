/*
 * Keeps the game data's four requirement tables as one list, read on demand.
 */
#pragma once

#include <vector>

#include "economy/requirements/requirements_system.h"
#include "kernel/data/record_table.h"

namespace ambervine::economy {

struct RequirementGameStaticModel;

/// The requirements of the game data, whatever their owners are.
class RequirementsRepository {
 public:
  // The reference stays valid as long as the repository, which adds nothing after the first call.
  const std::vector<RequirementStaticModel>& Requirements();

 private:
  using Rows = Inject<kernel::GameTable<RequirementGameStaticModel>>;
  void Read(const Rows& rows, const char* ownerType);

  Rows _zones{"zoneRequirements"};
  Rows _investigations{"investigationRequirements"};
  Rows _improvements{"improvementRequirements"};
  Rows _products{"productsRequirements"};
  std::vector<RequirementStaticModel> _requirements;
  // Set before the reading starts, so the tables are read once.
  bool _isRead = false;
};

}  // namespace ambervine::economy
