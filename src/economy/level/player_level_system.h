#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"

namespace ambervine::people {
class IOrdersSystem;
}
namespace ambervine::shell {
class IAnalyticsService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

class IImprovementsSystem;
class IInvestigationsSystem;
class StatisticsSystem;
struct GameLevelingRewardsStaticModel;
struct GamePlayerLevelStaticModel;

/// The player's level. It grows with the experience that progress brings.
class IPlayerLevelSystem {
 public:
  virtual ~IPlayerLevelSystem() = default;
  virtual int CurrentLevel() const { return 1; }
  /// Of the current level.
  virtual int CurrentExperience() const { return 0; }
  virtual void AddExperience(int /*experience*/) {}
  /// 0 to 1
  virtual float GetCurrentProgress() const { return 0; }
  virtual bool IsAtMaxLevel() const { return false; }
  virtual int ExperienceLeftForNextLevel() const { return 0; }
};

struct ExperienceRewardTypes {
  static constexpr const char* ZONE = "Zone";
  static constexpr const char* IMPROVEMENT = "Improvement";
  static constexpr const char* INVESTIGATION = "Investigation";
};

class IPlayerExperienceSystem {
 public:
  virtual ~IPlayerExperienceSystem() = default;
  /// What the game data give for this level of a zone, an improvement or a research.
  virtual void AddExperienceFromReward(const std::string& /*rewardType*/,
                                       const std::string& /*targetId*/, int /*level*/) {}
  /// What all that has been reached brings.
  virtual int CalculateGlobalExperience() const { return 0; }
};

/// The level isn't saved: after every load it follows from what has been reached, so the two always
/// agree.
class PlayerLevelSystem final : public IPlayerLevelSystem,
                                public core::IGameService,
                                public core::ISavePart {
 public:
  static constexpr int STARTING_LEVEL = 1;

  void Initialize() override;
  int CurrentLevel() const override { return _level; }
  int CurrentExperience() const override { return _experience; }
  /// What a level has too much counts for the next one. The highest level fills up and stays.
  void AddExperience(int experience) override;
  float GetCurrentProgress() const override;
  bool IsAtMaxLevel() const override;
  int ExperienceLeftForNextLevel() const override { return ExperienceNeeded() - _experience; }
  void LoadSaveModel(const Value&) override { PostLoad(); }
  void PostLoad() override;

 private:
  int ExperienceNeeded() const;
  /// One level up, if there is enough experience for it.
  bool LevelUp();
  void OnPlayerLevelGained() const;

  Inject<kernel::GameTable<GamePlayerLevelStaticModel>> _levels{"playerLevels"};
  Inject<IPlayerExperienceSystem> _experienceSystem;
  Inject<people::IOrdersSystem> _orders;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<StatisticsSystem> _statistics;
  int _level = STARTING_LEVEL;
  int _experience = 0;
};

class PlayerExperienceSystem final : public IPlayerExperienceSystem {
 public:
  void AddExperienceFromReward(const std::string& rewardType, const std::string& targetId,
                               int level) override;
  int CalculateGlobalExperience() const override;

 private:
  using Rewards = std::vector<const GameLevelingRewardsStaticModel*>;
  /// In the order of the game data; null when they have none for it, as for many small things.
  const Rewards* GetRewardstaticModelForAllLevels(const std::string& type,
                                                  const std::string& targetId) const;
  void LogOnce(const std::string& missing);
  int GetExperienceToLevel(const std::string& type, const std::string& targetId, int level) const;

  Inject<kernel::GameTable<GameLevelingRewardsStaticModel>> _rewards{"levelingRewards"};
  Inject<IPlayerLevelSystem> _playerLevel;
  Inject<zones::IZonesSystem> _zones;
  Inject<IImprovementsSystem> _improvements;
  Inject<IInvestigationsSystem> _investigations;
  // By type and target; made on first use.
  mutable Table<std::string, Table<std::string, Rewards>> _byTarget;
  std::set<std::string> _missing;  // what the log has said
};

struct PlayerLevelModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
