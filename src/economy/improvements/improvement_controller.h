#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

struct ImprovementTierStaticModel {
  int Levels = 0;
  float Cost = 0;          // of the tier's first level
  float CostGrowth = 0;    // per level
  float Bonus = 0;         // that each level adds
  int EnergyConsumed = 0;  // while the zone is at this tier
};

struct ImprovementStaticModel {
  std::string Id;
  std::string ZoneId;
  std::string BonusId;
  std::string Icon;
  std::string LocalizationKey;
  int InitialLevel = 0;
  std::vector<ImprovementTierStaticModel> Tiers;
  std::vector<int> FormerLevels;  // of the tiers, in games that were saved when they had others

  /// The levels of all tiers.
  int MaxLevel() const;
};

/// An upgrade of one zone. Its level counts over all tiers; the zone's level says which tier is
/// open: the first (0) at level 1, and so on; none (-1) while the zone isn't built. A zone that
/// outgrows the tiers stays at the last one.
class ImprovementController {
 public:
  explicit ImprovementController(ImprovementStaticModel staticModel);

  const ImprovementStaticModel& StaticModel() const { return _static; }
  const std::string& Id() const { return _static.Id; }
  int Level() const { return _level; }
  /// Stops at the highest level, with an error in the log.
  void SetLevel(int level);
  bool CanLevelUp() const { return _level < _static.MaxLevel(); }
  bool IsAtMaxLevel() const { return !CanLevelUp(); }

  /// Of the next level, in money.
  double Cost() const;
  /// Of all levels so far.
  float Bonus() const;
  int GetEnergyConsumed() const { return GetEnergyConsumed(GetCurrentTier()); }
  int GetEnergyConsumedNextLevel() const { return GetEnergyConsumed(GetNextLevelTierIndex()); }

  int GetCurrentTier() const;
  /// That to which the next level belongs.
  int GetNextLevelTierIndex() const;
  // Of a tier.
  float GetDeltaBonus(int tier) const;  // that each of its levels adds
  bool HasLevelsAtTier(int tier) const;
  int GetEnergyConsumed(int tier) const;
  bool IsAtTierMaxLevel(int tier) const;
  /// 0 to 1
  float GetTierProgress(int tier) const;
  /// The levels up to its end.
  int GetMaxLevelForTier(int tier) const;

 private:
  int LastTier() const { return static_cast<int>(_static.Tiers.size()) - 1; }
  /// The nearest tier that there is; an empty one if there are none.
  const ImprovementTierStaticModel& Tier(int tier) const;
  /// The levels that are done in the current tier.
  int LocalLevel() const;

  Inject<zones::IZonesSystem> _zones;
  ImprovementStaticModel _static;
  int _level = 0;
};

}  // namespace ambervine::economy
