#include "shell/bonuses/bonuses_system.h"

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine::shell {

float BonusesSystem::TotalOf(const Bonuses& bonuses, const std::string& bonusId) {
  float total = 0;
  if (const Shares* shares = bonuses.Find(bonusId)) {
    for (const auto& [source, value] : *shares) total += value;
  }
  return total;
}

float BonusesSystem::GetGlobalBonus(const std::string& bonusId) const {
  return TotalOf(_global, bonusId);
}

float BonusesSystem::GetLocalBonus(const std::string& ownerId, const std::string& bonusId) const {
  const Bonuses* bonuses = _local.Find(ownerId);
  return bonuses ? TotalOf(*bonuses, bonusId) : 0;
}

float BonusesSystem::GetLocalAndGlobalBonus(const std::string& ownerId,
                                            const std::string& bonusId) const {
  return GetGlobalBonus(bonusId) + GetLocalBonus(ownerId, bonusId);
}

void BonusesSystem::UpdateLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                     const std::string& sourceId, float value) {
  Log::Info("#BONUSES# Updating local bonus: ownerId = " + ownerId + ", bonusId = " + bonusId +
            ", sourceId = " + sourceId + ", value = " + ToJson(value));
  _local[ownerId][bonusId][sourceId] = value;
}

void BonusesSystem::UpdateGlobalBonus(const std::string& bonusId, const std::string& sourceId,
                                      float value) {
  Log::Info("#BONUSES# Updating global bonus: bonusId = " + bonusId + ", sourceId = " + sourceId +
            ", value = " + ToJson(value));
  _global[bonusId][sourceId] = value;
}

void BonusesSystem::RemoveLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                     const std::string& sourceId) {
  Bonuses* bonuses = _local.Find(ownerId);
  if (Shares* shares = bonuses ? bonuses->Find(bonusId) : nullptr) shares->erase(sourceId);
}

void BonusesSystem::RemoveBonus(const std::string& bonusId, const std::string& sourceId) {
  if (Shares* shares = _global.Find(bonusId)) shares->erase(sourceId);
}

}  // namespace ambervine::shell
