#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "zones/data/zone_records.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine::economy {
class IImprovementsSystem;
}
namespace ambervine::shell {
class IBonusesSystem;
}  // namespace ambervine::shell

namespace ambervine::zones {

struct ZonesAttributesConstants {
  static constexpr const char* ENERGY = "ENERGY";  // positive: generated; negative: consumed
  static constexpr const char* WATER_STORAGE_CAPACITY = "WATER_STORAGE_CAPACITY";
  static constexpr const char* WATER_GENERATION_COOLDOWN = "WATER_GENERATION_COOLDOWN";
  static constexpr const char* WORKERS_AMOUNT = "WORKERS_AMOUNT";
  static constexpr const char* STORAGE_AMOUNT = "STORAGE_AMOUNT";
  static constexpr const char* CLEANING_DURATION = "CLEANING_DURATION";
  static constexpr const char* DIRT_PROBABILITY = "DIRT_PROBABILITY";
  static constexpr const char* SUPPLIER_AMOUNT = "SUPPLIER_AMOUNT";
  static constexpr const char* SUPPLIER_DURATION = "SUPPLIER_DURATION";
};

/// The catalogue of the figures that zones have.
class ZoneAttributesRepository {
 public:
  /// Null, with an error in the log, when there is none.
  const GameZoneAttributeStaticModel* GetAttribute(const std::string& bonusId) const;
  /// Those that a zone's improvements raise.
  std::vector<const GameZoneAttributeStaticModel*> GetAttributesForZoneImprovements(
      const std::string& zoneId) const;

 private:
  Inject<kernel::GameTable<GameZoneAttributeStaticModel>> _attributes{"zoneAttributes"};
  Inject<economy::IImprovementsSystem> _improvements;
};

/// The figures of one zone. A figure keeps its value until a higher level gives another. A negative
/// level stands for the current one.
class ZoneProgressAttributesSubController final : public ZoneSubController {
 public:
  using ZoneSubController::ZoneSubController;

  void Initialize();
  bool HasAttribute(const std::string& key, int level = -1) const;
  double GetBaseAttributeValue(std::string_view key, int level = -1) const;
  float GetAttributePlusLocalBonus(std::string_view key, int level = -1) const;
  float GetAttributePlusBonus(std::string_view key, int level = -1) const {
    return GetAttributePlusLocalBonus(key, level);
  }
  /// For what a bonus shortens.
  float GetAttributeMinusBonus(std::string_view key, int level = -1) const;
  std::vector<std::string> GetAttributeIDsPerLevel(int level) const;
  /// Only of figures that exactly this level gives.
  bool IsAttributeVisible(const std::string& key, int level = -1) const;
  /// All figures, without bonuses.
  Table<std::string, double> GetAttributesForLevel(int level) const;
  /// The level that a level stands for.
  int ProcessLevelIndex(int level) const;

 private:
  float BonusOf(std::string_view key) const;

  /// Figures with their bonuses that were asked for since the level or any bonus changed: jobs ask
  /// in every tick.
  struct Known {
    int level = -1;
    int bonuses = -1;  // their version
    std::vector<std::pair<std::string, float>> figures;
  };
  mutable Known _current;

  Inject<kernel::GameTable<GameZoneAttributeStaticModel>> _known{"zoneAttributes"};
  Inject<kernel::GameTable<GameZoneProgressAttributesStaticModel>> _progress{"zonesProgress"};
  Inject<ZoneAttributesRepository> _catalogue;
  Inject<shell::IBonusesSystem> _bonuses;
  Table<int, const GameZoneProgressAttributesStaticModel*> _attributesPerLevel;
};

}  // namespace ambervine::zones
