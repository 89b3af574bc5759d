/*
 * Turns one level count and the level of the zone into tier, cost, bonus and progress. Only the
 * count is stored. The tier is asked of the zone on each call and the level within it is derived
 * from both, so nothing here needs an update when the zone grows.
 */
#include "economy/improvements/improvement_controller.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "zones/zone/zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

int ImprovementStaticModel::MaxLevel() const {
  int levels = 0;
  for (const ImprovementTierStaticModel& tier : Tiers) levels += tier.Levels;
  return levels;
}

ImprovementController::ImprovementController(ImprovementStaticModel staticModel)
    : _static(std::move(staticModel)) {
  // Goes through SetLevel so that the limits hold from the start: without tiers, an initial level
  // of 1 becomes 0.
  SetLevel(_static.InitialLevel);
}

void ImprovementController::SetLevel(int level) {
  if (level > _static.MaxLevel()) {
    Log::Error("Trying to put the improvement level above its maximum.");
    level = _static.MaxLevel();
  }
  _level = std::max(0, level);
}

const ImprovementTierStaticModel& ImprovementController::Tier(int tier) const {
  static const ImprovementTierStaticModel none;
  // The test for no tiers must come first, since LastTier() is then -1 and std::clamp needs a
  // lower bound that isn't above the upper one.
  return _static.Tiers.empty() ? none : _static.Tiers[std::clamp(tier, 0, LastTier())];
}

int ImprovementController::GetCurrentTier() const {
  const zones::ZoneController* zone = _zones->Find(_static.ZoneId);
  // Zone level 1 gives tier 0 and level 0 gives -1. A zone that can't be found counts as tier 0.
  return zone ? std::min(zone->Model().level - 1, std::max(LastTier(), 0)) : 0;
}

int ImprovementController::LocalLevel() const {
  int tier = GetCurrentTier();
  if (tier < 0) return 0;
  // With tiers of 5 and 10 levels and the second one open, level 8 gives 3. Level 3 would give -2
  // and is raised to 0.
  return std::clamp(_level - GetMaxLevelForTier(tier - 1), 0, Tier(tier).Levels);
}

double ImprovementController::Cost() const {
  const ImprovementTierStaticModel& tier = Tier(GetCurrentTier());
  // A first cost of 100 with growth 0.5 comes to 225 after two levels.
  return static_cast<double>(tier.Cost *
                             std::pow(1 + tier.CostGrowth, static_cast<float>(LocalLevel())));
}

float ImprovementController::Bonus() const {
  int current = GetCurrentTier();
  if (current < 0) return 0;
  float bonus = 0;
  // Lower tiers count in full even if their levels were never bought.
  for (int tier = 0; tier < current; ++tier) {
    bonus += Tier(tier).Bonus * static_cast<float>(Tier(tier).Levels);
  }
  return bonus + Tier(current).Bonus * static_cast<float>(LocalLevel());
}

int ImprovementController::GetNextLevelTierIndex() const {
  int tier = std::max(GetCurrentTier(), 0);
  return CanLevelUp() && LocalLevel() == Tier(tier).Levels ? tier + 1 : tier;
}

float ImprovementController::GetDeltaBonus(int tier) const {
  return Tier(tier).Bonus;
}

bool ImprovementController::HasLevelsAtTier(int tier) const {
  return Tier(tier).Levels > 0;
}

int ImprovementController::GetEnergyConsumed(int tier) const {
  return Tier(tier).EnergyConsumed;
}

bool ImprovementController::IsAtTierMaxLevel(int tier) const {
  return GetTierProgress(tier) >= 1;
}

float ImprovementController::GetTierProgress(int tier) const {
  int current = GetCurrentTier();
  tier = std::min(tier, std::max(LastTier(), 0));
  if (IsAtMaxLevel() || tier < current) return 1;
  if (tier > current) return 0;
  // Tier -1 and tiers without levels count as complete, which also avoids a division by zero.
  int levels = tier < 0 ? 0 : Tier(tier).Levels;
  return levels == 0 ? 1 : static_cast<float>(LocalLevel()) / static_cast<float>(levels);
}

int ImprovementController::GetMaxLevelForTier(int tier) const {
  if (tier < 0 || tier > LastTier()) return 0;
  int levels = 0;
  for (int each = 0; each <= tier; ++each) levels += _static.Tiers[each].Levels;
  return levels;
}

}  // namespace ambervine::economy
