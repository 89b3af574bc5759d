#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "ui/zones/models/requirements_ui_model_service.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"

namespace ambervine::liveops {
class ITimeToGemsService;
}
namespace ambervine::world {
class IBuildersService;
}
namespace ambervine::zones {
class ZoneBuildUseCase;
class ZonesRequirementsService;
}  // namespace ambervine::zones

namespace ambervine::ui {

class INotEnoughBuildersPopup;
class RequirementsMenuController;

/// How a zone is built or levelled.
struct BuildZoneWidgetModel {
  enum class eStates { MEETS_REQUIREMENTS = 0, BUILD_IN_PROGRESS = 1, MISSING_REQUIREMENTS = 2 };
  using Costs = Table<std::string, double>;  // by currency

  eStates state = eStates::MEETS_REQUIREMENTS;
  std::string zoneId, name, description, icon;
  int level = 0;
  Costs buildCosts;
  Costs accelerateCosts;  // only while it is built
  // Seconds, and from 0 to 1.
  float duration = 0, remainingTime = 0, progress = 0;
  int energyGenerated = 0;  // at the next level
  int energyUsed = 0;       // more than now
  bool hasEnergyUsed = false;
  ZoneAttributesUIModelsService::Attributes nextLevelAttributes;
  RequirementsUIModelService::Requirements requirements;
};

/// Zones of one kind that the next level of another opens.
struct OpenedZoneModel {
  std::string name, icon;
  int count = 0;
};

/// What the screens of one zone read of it, and what they let it do.
class ZonesUIModelService {
 public:
  /// None for a zone that there isn't.
  std::optional<BuildZoneWidgetModel> GetBuildZoneWidgetModel(const std::string& zoneId) const;
  /// By kind, in the order in which the game data name them.
  std::vector<OpenedZoneModel> GetOpenedZones(const std::string& zoneId) const;

  /// Answers whether it has begun. What is missing is shown to the player.
  bool LevelUpZone(const std::string& zoneId);
  int GetZoneLevel(const std::string& zoneId) const;
  /// For gems.
  void FinalizeZone(const std::string& zoneId);
  /// Whether a new level is finished, and waits for the player.
  bool IsInaugurating(const std::string& zoneId) const;
  /// The new level begins.
  void CompleteBuildingProcess(const std::string& zoneId);
  /// Whether some zone that opens others can be levelled and paid now.
  bool ThereAreZonesReadyToUpgrade() const;

 private:
  const zones::AmbervineZoneController* Zone(const std::string& zoneId) const;

  Inject<INotEnoughBuildersPopup> _notEnoughBuilders;
  Inject<RequirementsMenuController> _requirementsMenu;
  Inject<RequirementsUIModelService> _requirements;
  Inject<Texts> _texts;
  Inject<ZoneAttributesUIModelsService> _attributes;
  Inject<economy::IRequirementsSystem> _requirementsSystem;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<world::IBuildersService> _builders;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZoneBuildUseCase> _build;
  Inject<zones::ZonesRequirementsService> _zoneRequirements;
};

}  // namespace ambervine::ui
