#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/zones/models/requirements_ui_model_service.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"

namespace ambervine::economy {
class ICurrencyService;
class ImprovementController;
class ImprovementLevelUpUseCases;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class IVideosSystem;
}

namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

enum class eZoneImprovementState {
  UNLOCKEABLE,  // its first level can be bought
  UNLOCKEABLE_NOT_AVAILABLE,
  UPGRADEABLE,
  UPGRADEABLE_NOT_AVAILABLE,
  LOCKED,
  MAXED,  // for the zone's level
  HIDDEN
};

struct ZoneImprovementUIModel {
  std::string id, icon;
  eZoneImprovementState state = eZoneImprovementState::HIDDEN;
  int steps = 0, allSteps = 0;  // at the zone's level
  std::string requiredType;     // that it waits for: "Research", "Zone" or nothing
  int requiredLevel = 0;        // of its zone, for the next step
  std::string price;            // of the next step, in money
};

enum class eSelectedImprovementInfoState { HIDDEN, AVAILABLE, MAX_LEVEL, OUTER_REQUIREMENT };

struct SelectedImprovementUIModel {
  eSelectedImprovementInfoState state = eSelectedImprovementInfoState::HIDDEN;
  std::string id, name, description;
  int level = 0;
  double price = 0;        // in money
  AttributeUIModel gain;   // what the next step changes
  std::string deltaBonus;  // the same in money, where it earns some
  float tierProgress = 0;  // at the zone's level
  float progress = 0;      // of all its steps
  RequirementsUIModelService::Requirements requirements;
};

/// The upgrades of zones, as their screens show them.
class ImprovementsUIModelService {
 public:
  /// Without the hidden ones.
  std::vector<ZoneImprovementUIModel> GetImprovementsForZone(const std::string& zoneId) const;
  /// Those that the zone's level still has steps for.
  std::vector<std::string> GetInProgressImprovementsIDs(const std::string& zoneId) const;
  /// Hidden for an id that there isn't.
  SelectedImprovementUIModel GetSelectedImprovement(const std::string& improvementId) const;
  /// Empty for an id that there isn't.
  std::string ZoneOf(const std::string& improvementId) const;
  /// Answers whether a step was bought. What is refused is logged, and costs nothing.
  bool LevelUp(const std::string& improvementId) const;

 private:
  eZoneImprovementState StateOf(const economy::ImprovementController& improvement) const;
  int ZoneLevelOf(const economy::ImprovementController& improvement) const;
  /// Whether the next step belongs to a later level of the zone.
  bool WaitsForZone(const economy::ImprovementController& improvement) const;
  bool HasPendingRequirements(const economy::ImprovementController& improvement) const;
  /// "Research", "Zone" or nothing.
  std::string RequiredTypeOf(const economy::ImprovementController& improvement) const;
  std::string DeltaBonusFormatted(const economy::ImprovementController& improvement,
                                  const AttributeUIModel& gain) const;

  Inject<Texts> _texts;
  Inject<RequirementsUIModelService> _needs;
  Inject<ZoneAttributesUIModelsService> _attributes;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::ImprovementLevelUpUseCases> _levelUp;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::PrettifierService> _numbers;
  Inject<zones::EnergySystem> _energy;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
