#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class ImprovementController;
}
namespace ambervine::liveops {
class ITimedBonusesSystem;
}
namespace ambervine::shell {
class IBonusesSystem;
}
namespace ambervine::zones {
class AmbervineZoneController;
class IZonesSystem;
class ZoneAttributesRepository;
struct GameZoneAttributeStaticModel;
}  // namespace ambervine::zones

namespace ambervine::ui {

/// A figure of a zone, as its screens show it now.
struct AttributeUIModel {
  std::string Id, Family, Name, Icon, IconBig;
  std::string ColorKey;
  float IconPreferredWidth = 0;
  float BaseValue = 0;
  float Value = 0;      // with all bonuses
  float NextValue = 0;  // at the zone's next level, or after an improvement's next step
  float DiffValue = 0;
  // The format gives changes their sign.
  std::string FormattedValue, NextFormattedValue, DiffFormattedValue;
};

/// The figures of zones. Speeds shorten durations, and are counted in them.
class ZoneAttributesUIModelsService {
 public:
  using Attributes = std::vector<AttributeUIModel>;

  /// Those that the zone's level shows.
  Attributes GetAttributes(const std::string& zoneId) const;
  /// Those that the next level changes.
  Attributes GetNextLevelAttributes(const std::string& zoneId) const;
  /// An unknown figure is logged, and has no value.
  AttributeUIModel GetAttribute(const std::string& zoneId, const std::string& attributeId) const;
  /// The figure that an improvement raises. The change is that of its next step.
  AttributeUIModel GetImprovementAttribute(const economy::ImprovementController& improvement) const;

 private:
  const zones::AmbervineZoneController* Zone(const std::string& zoneId) const;
  /// All that is added to the place's own figure.
  float BonusOf(const zones::AmbervineZoneController& zone, const std::string& attributeId) const;
  AttributeUIModel Describe(const zones::AmbervineZoneController& zone,
                            const zones::GameZoneAttributeStaticModel& data) const;

  Inject<Texts> _texts;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<liveops::ITimedBonusesSystem> _boosts;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZoneAttributesRepository> _repository;
};

}  // namespace ambervine::ui
