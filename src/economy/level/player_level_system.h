#pragma once

#include <string>

namespace ambervine::economy {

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

}  // namespace ambervine::economy
