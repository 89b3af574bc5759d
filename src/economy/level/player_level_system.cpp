/*
 * Keeps the player's level together with the experience gathered inside that level, and turns
 * progress into experience through a table of rewards. During play AddExperienceFromReward looks
 * up one reward and passes it to AddExperience, which may gain several levels at once. After a
 * load PostLoad starts again from the first level with the sum of the rewards for what has been
 * reached. Both ways read the same reward rows, which is what makes them agree.
 */
#include "economy/level/player_level_system.h"

#include <algorithm>
#include <limits>

#include "economy/data/economy_records.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "people/orders/orders_system.h"
#include "shell/analytics/game_analytics.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

void PlayerLevelSystem::Initialize() {
  _level = STARTING_LEVEL;
  _experience = 0;
}

int PlayerLevelSystem::ExperienceNeeded() const {
  const auto* row = _levels->Get("USER_LEVEL_" + std::to_string(_level));
  if (row) return row->experience;
  Log::Error("Couldn't find PlayerLevelStaticModel for level " + std::to_string(_level));
  return std::numeric_limits<int>::max();  // nobody gets beyond it
}

// Levels count from 1 with a row for each, so with 50 rows level 50 is the highest. A gap in the
// numbering would break this.
bool PlayerLevelSystem::IsAtMaxLevel() const {
  return _level >= static_cast<int>(_levels->size());
}

void PlayerLevelSystem::AddExperience(int experience) {
  if (IsAtMaxLevel() && _experience >= ExperienceNeeded()) return;
  _experience += experience;
  while (LevelUp()) OnPlayerLevelGained();
}

bool PlayerLevelSystem::LevelUp() {
  if (IsAtMaxLevel() || _experience < ExperienceNeeded()) return false;
  // Must come before the level goes up, because ExperienceNeeded reads _level. If levels 1 and 2
  // need 100 and 150, a gain of 300 leaves 200 at level 2, then 50 at level 3.
  _experience -= ExperienceNeeded();
  ++_level;
  return true;
}

// Runs once for every level gained, so analytics gets each of them even when one reward passes
// several.
void PlayerLevelSystem::OnPlayerLevelGained() const {
  _orders->UpdateProductsAvailable();
  _orders->UpdateNumberOfProductsOnOrder();
  _analytics->SendAnalytic(std::to_string(_level), {"User", "Level"});
  _statistics->SetInt("USER_LEVEL", _level);
}

void PlayerLevelSystem::PostLoad() {
  // The loop below only counts upwards, so a level left from before the load has to go first. It
  // doesn't call OnPlayerLevelGained, or each load would report the old levels again.
  Initialize();
  _experience = _experienceSystem->CalculateGlobalExperience();
  while (LevelUp()) {
  }
}

float PlayerLevelSystem::GetCurrentProgress() const {
  int needed = ExperienceNeeded();
  // Keeps a level that needs nothing from dividing by zero; it shows as full.
  if (needed <= 0) return 1;
  // The highest level can hold more than it needs, as 90 of 100 plus 50 makes 140, hence the
  // clamp.
  return std::clamp(static_cast<float>(_experience) / static_cast<float>(needed), 0.0f, 1.0f);
}

const PlayerExperienceSystem::Rewards* PlayerExperienceSystem::GetRewardstaticModelForAllLevels(
    const std::string& type, const std::string& targetId) const {
  if (_byTarget.empty()) {
    for (const auto& [id, row] : *_rewards)
      _byTarget[row->type][row->targetId].push_back(row.get());
  }
  const auto* targets = _byTarget.Find(type);
  return targets ? targets->Find(targetId) : nullptr;
}

void PlayerExperienceSystem::LogOnce(const std::string& missing) {
  if (!_missing.insert(missing).second) return;
  Log::Info("#PLAYER LEVEL STATIC MODEL REPOSITORY# Not found " + missing);
}

void PlayerExperienceSystem::AddExperienceFromReward(const std::string& rewardType,
                                                     const std::string& targetId, int level) {
  const Rewards* rewards = GetRewardstaticModelForAllLevels(rewardType, targetId);
  if (!rewards) {
    return LogOnce(_byTarget.contains(rewardType) ? "target for rewards with id " + targetId
                                                  : "rewards of type " + rewardType);
  }
  auto reward =
      std::ranges::find_if(*rewards, [&](const auto* each) { return each->level == level; });
  // Pays for this one level, unlike GetExperienceToLevel, which adds up those below it too.
  if (reward != rewards->end()) _playerLevel->AddExperience((*reward)->experience);
}

int PlayerExperienceSystem::GetExperienceToLevel(const std::string& type,
                                                 const std::string& targetId, int level) const {
  const Rewards* rewards = GetRewardstaticModelForAllLevels(type, targetId);
  if (!rewards) return 0;
  int experience = 0;
  for (const auto* reward : *rewards) {
    // Relies on a target's rows being in ascending order of level. With 10, 20 and 30 for levels 1
    // to 3, level 2 gives 30.
    if (reward->level > level) break;
    experience += reward->experience;
  }
  return experience;
}

// Reads the levels as they are now, so zones, improvements and research must be loaded before
// PostLoad calls it.
int PlayerExperienceSystem::CalculateGlobalExperience() const {
  int experience = 0;
  for (const auto* zone : _zones->FindBuiltZones<zones::AmbervineZoneController>()) {
    experience +=
        GetExperienceToLevel(ExperienceRewardTypes::ZONE, zone->Model().id, zone->Model().level);
  }
  for (const ImprovementController* improvement : _improvements->Improvements()) {
    experience += GetExperienceToLevel(ExperienceRewardTypes::IMPROVEMENT, improvement->Id(),
                                       improvement->Level());
  }
  for (const InvestigationController* research : _investigations->AvailableInvestigations()) {
    experience += GetExperienceToLevel(ExperienceRewardTypes::INVESTIGATION, research->Id(),
                                       research->Level());
  }
  return experience;
}

void PlayerLevelModuleInstaller::InstallBindings(Container& container) const {
  container.Single<PlayerLevelSystem, PlayerLevelSystem, IPlayerLevelSystem>();
  container.Role<PlayerLevelSystem, core::IGameService>("playerLevel");
  container.Role<PlayerLevelSystem, core::ISavePart>("playerLevel");
  container.Single<PlayerExperienceSystem, IPlayerExperienceSystem>();
}

}  // namespace ambervine::economy
