/*
 * Keeps additive bonuses in one set of stats for the whole city and one set per owner, and sums
 * the two when both apply. Reads create nothing, while writes make missing entries on the way.
 * Each write also raises the shared version number, by which callers can tell that a result worked
 * out earlier is out of date.
 */
#include "shell/bonuses/bonuses_system.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"

namespace ambervine::shell {

float BonusesSystem::GetGlobalBonus(std::string_view bonusId) const {
  return _global.TotalOf(bonusId);
}

float BonusesSystem::GetLocalBonus(std::string_view ownerId, std::string_view bonusId) const {
  // A lookup that doesn't insert, so asking about an unknown owner gives 0 and leaves the table as
  // it was.
  const StatsController* own = _local.Find(ownerId);
  return own ? own->TotalOf(bonusId) : 0;
}

float BonusesSystem::GetLocalAndGlobalBonus(std::string_view ownerId,
                                            std::string_view bonusId) const {
  return GetGlobalBonus(bonusId) + GetLocalBonus(ownerId, bonusId);
}

void BonusesSystem::UpdateLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                     const std::string& sourceId, float value) {
  Log::Info("#BONUSES# Updating local bonus: ownerId = " + ownerId + ", bonusId = " + bonusId +
            ", sourceId = " + sourceId + ", value = " + core::FloatExtensions::ToText(value));
  ++_version;
  _local[ownerId].GetStat(bonusId).AddOrReplaceModifier(sourceId, value);
}

void BonusesSystem::UpdateGlobalBonus(const std::string& bonusId, const std::string& sourceId,
                                      float value) {
  Log::Info("#BONUSES# Updating global bonus: bonusId = " + bonusId + ", sourceId = " + sourceId +
            ", value = " + core::FloatExtensions::ToText(value));
  // Raised before the modifier changes, because that change notifies the stat's listeners, and one
  // that compares versions must already see the new number.
  ++_version;
  _global.GetStat(bonusId).AddOrReplaceModifier(sourceId, value);
}

void BonusesSystem::Remove(const std::string& ownerId) {
  ++_version;
  _local.erase(ownerId);
}

void BonusesSystem::RemoveLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                     const std::string& sourceId) {
  ++_version;
  _local[ownerId].GetStat(bonusId).RemoveModifier(sourceId);
}

void BonusesSystem::RemoveBonus(const std::string& bonusId, const std::string& sourceId) {
  ++_version;
  _global.GetStat(bonusId).RemoveModifier(sourceId);
}

}  // namespace ambervine::shell
