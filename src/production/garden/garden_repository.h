#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/game_static_model.h"
#include "production/data/production_records.h"

namespace ambervine::economy {
class IRequirementsSystem;
}

namespace ambervine::production {

/// What can grow on a plot: a row of the game data. Its id is also that of the item that it yields.
using CropStaticModel = CropGameStaticModel;

/// Which zones a crop grows in; also the zone types of the patches.
struct PatchTypes {
  static constexpr const char* GARDEN = "Patch";
  static constexpr const char* FISHING = "FishingPatch";
};

/// The catalogue of the crops.
class GardenRepository final {
 public:
  /// In the order of the game data.
  std::vector<std::string> CropIds() const;
  bool HasCrop(const std::string& cropId) const { return _crops->Get(cropId) != nullptr; }
  /// Null, with an error in the log, when there is none.
  const CropStaticModel* GetCrop(const std::string& cropId) const;
  /// Whether it is unlocked.
  bool CanCrop(const std::string& cropId) const;

 private:
  Inject<kernel::GameTable<CropStaticModel>> _crops{"crops"};
  Inject<economy::IRequirementsSystem> _requirements;
};

}  // namespace ambervine::production
