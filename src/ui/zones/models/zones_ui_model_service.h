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
class UIHideableByFeatureService;
class UIIconService;
class UIItemsService;

/// How a zone is built or levelled.
struct BuildZoneWidgetModel {
  enum class eStates { MEETS_REQUIREMENTS = 0, BUILD_IN_PROGRESS = 1, MISSING_REQUIREMENTS = 2 };
  using Costs = Table<std::string, double>;  // by currency

  eStates state = eStates::MEETS_REQUIREMENTS;
  std::string zoneId, name, description, icon;
  std::string title;  // of an empty spot: what could stand there
  int level = 0;
  bool isAtMaxLevel = false;
  bool isInaugurating = false;  // a new level is finished, and waits for the player
  Costs buildCosts;
  bool isLackPaid = false;  // by somebody else
  Costs accelerateCosts;    // only while it is built
  // Seconds, and from 0 to 1.
  float duration = 0, remainingTime = 0, progress = 0;
  ZoneAttributesUIModelsService::Attributes nextLevelAttributes;
  RequirementsUIModelService::Requirements requirements;
};

/// A built zone on its way to the next level.
struct ZoneExpandUIModel : BuildZoneWidgetModel {
  bool isExpanding = false;
  bool isLockedByImprovements = false;
  // Steps of improvements at this level: those that are bought, and those that the next one needs.
  int improvementsCompleted = 0, improvementsRequired = 0;
  float improvementsProgress = 1;
  ZoneAttributesUIModelsService::Attributes attributes;
};

/// What the next level of a zone opens: zones of one kind, say.
struct OpenedZoneModel {
  std::string name, icon;
  int count = 0;
  std::string type, id;  // of one thing, to go there
  int level = 0;         // that it can reach then
};

/// Who of the builders is free next.
struct BuildersUIModel {
  ZoneExpandUIModel zone;  // that they build
  int idle = 0, total = 0;
  bool hasMaxBuilders = false;
  std::string formattedBuilders;  // "0/2", for a label
};

/// What the screens of one zone read of it, and what they let it do.
class ZonesUIModelService {
 public:
  /// None for a zone that there isn't.
  std::optional<BuildZoneWidgetModel> GetBuildZoneWidgetModel(const std::string& zoneId) const;
  /// None for a zone that there isn't.
  std::optional<ZoneExpandUIModel> GetZoneExpansionModel(const std::string& zoneId) const;
  /// The sign of those who work there; empty when nobody does, or the player knows of no staff yet.
  std::string StaffSign(const std::string& zoneId) const;
  /// What a station can make since it has reached its level; empty if there is nothing new.
  std::string TryGetNewRecipe(const std::string& zoneId) const;
  /// What only the next level is missing for; zones by kind, in the order of the game data.
  std::vector<OpenedZoneModel> GetOpenedZones(const std::string& zoneId) const;
  /// One by one, what needs this level of the zone: and lacks nothing else, or something else, too.
  std::vector<OpenedZoneModel> GetUnlocks(const std::string& zoneId, int level,
                                          bool onlyUnlockedByMe) const;

  /// None, with an error in the log, when nothing is being built.
  std::optional<BuildersUIModel> GetBusyBuilder() const;

  /// Answers whether it has begun. What is missing is shown to the player.
  bool LevelUpZone(const std::string& zoneId);
  int GetZoneLevel(const std::string& zoneId) const;
  /// For gems.
  void FinalizeZone(const std::string& zoneId);
  /// The new level begins.
  void CompleteBuildingProcess(const std::string& zoneId);
  /// Whether some zone that opens others can be levelled and paid now.
  bool ThereAreZonesReadyToUpgrade() const { return !FindZoneReadyToUpgrade().empty(); }
  /// Empty when there is none.
  std::string FindZoneReadyToUpgrade() const;

 private:
  const zones::AmbervineZoneController* Zone(const std::string& zoneId) const;
  void FillImprovements(ZoneExpandUIModel& model) const;

  Inject<INotEnoughBuildersPopup> _notEnoughBuilders;
  Inject<RequirementsMenuController> _requirementsMenu;
  Inject<RequirementsUIModelService> _requirements;
  Inject<Texts> _texts;
  Inject<UIHideableByFeatureService> _features;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<ZoneAttributesUIModelsService> _attributes;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::IRequirementsSystem> _requirementsSystem;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<world::IBuildersService> _builders;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZoneBuildUseCase> _build;
  Inject<zones::ZonesRequirementsService> _zoneRequirements;
};

}  // namespace ambervine::ui
