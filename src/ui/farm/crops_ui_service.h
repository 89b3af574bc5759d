#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::production {
class PatchZoneController;
}
namespace ambervine::shell {
class PrettifierService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class ChooseCropUIService;
class ImprovementsUIModelService;
class UIHideableByFeatureService;
class ZoneCapacityService;

enum class eManualTool { SEEDS_TOOL = 0, WATER_TOOL = 1, HARVEST_TOOL = 2 };
ENUM_NAMES(eManualTool, SEEDS_TOOL, WATER_TOOL, HARVEST_TOOL);

/// What grows decides which tools a patch has.
enum class eCropVisualType { CROP = 0, FISH = 1, SEAWEED = 2 };
ENUM_NAMES(eCropVisualType, CROP, FISH, SEAWEED);

/// What a tool would do now. Without an icon, the patch has none of the kind.
struct ToolModel {
  std::string icon, name, tip;
  std::string coin, amount;  // its price; without a coin, how things stand
  bool isUsable = false;
};

/// A patch, as its screen shows it.
struct CropsModel {
  std::string zoneId, name;
  std::string crop, cropIcon;  // empty without one
  int level = 0;
  int stored = 0, capacity = 0;  // in the warehouse, as far as the patch may fill it
  bool isOfCrop = false;         // that counts nothing else
  bool canBeImproved = false, hasNewCrops = false;
  eCropVisualType toolsLayout = eCropVisualType::CROP;
  std::vector<ToolModel> tools;  // by `eManualTool`
};

/// What the screens read of patches.
class CropsUIService final {
 public:
  /// None for a zone that is no patch.
  std::optional<CropsModel> GetCropUIModel(const std::string& zoneId) const;
  /// Whether some plot of the patch needs it.
  bool IsToolEnabled(const std::string& zoneId, eManualTool tool) const;
  // The marks over a patch that tell what it needs.
  void EnableAlerts(const std::string& zoneId) const;
  void DisableAlerts(const std::string& zoneId) const;

 private:
  using Patch = production::PatchZoneController;
  Patch* FindPatch(const std::string& zoneId) const;
  static eCropVisualType ToolsLayout(const Patch& patch);
  /// What a use of the tool takes; "free" when that is nothing.
  void SetCost(ToolModel& model, const char* coin, double cost) const;
  /// What grows here wants more than rain, and nothing holds water.
  bool LacksTank(const Patch& patch) const;
  ToolModel GetTool(const Patch& patch, eManualTool tool) const;
  bool CanBeImproved(const std::string& zoneId) const;
  std::string Text(const char* key) const;

  Inject<ChooseCropUIService> _crops;
  Inject<Texts> _texts;
  Inject<UIHideableByFeatureService> _features;
  Inject<ImprovementsUIModelService> _improvements;
  Inject<ZoneCapacityService> _capacities;
  Inject<shell::PrettifierService> _numbers;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
