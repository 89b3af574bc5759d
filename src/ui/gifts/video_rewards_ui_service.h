#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class IVideoPathController;
class IVideoPathsSystem;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class BoostGains;
struct VideoRewardsVisualSettings;

enum class eVideoRewardStates { CLAIMED = 0, CURRENT = 1, LOCKED = 2 };

/// One of the day's rewards.
struct VideoRewardUIModel {
  eVideoRewardStates state = eVideoRewardStates::LOCKED;
  std::string rewardIcon, rewardAmount;
  std::string timeDuration = {};  // of a boost
  std::string look = {};          // worn while it isn't taken
  bool isLastReward = false;
};

struct VideoRewardsUIModel {
  std::vector<VideoRewardUIModel> rewards;
  std::string contextForVideoButton = {};  // the type of the next reward
  std::string remainingTime = {};          // until there are new ones
  std::string cooldownLeft = {};           // empty: the next one can be taken
  bool AreAllRewardsClaimed() const;
};

/// The rewards that videos bring today, step by step. Tomorrow there are others: ask anew with
/// every refresh.
class IVideoRewardsUIService {
 public:
  virtual ~IVideoRewardsUIService() = default;
  virtual VideoRewardsUIModel GetVideoRewardsUIModel() const { return {}; }
  /// Gives the current step's reward. Nothing happens when there is none to be had now.
  virtual void OnVideoWatched() {}
  virtual int GetCurrentPathCompletedSteps() const = 0;
  virtual int GetCurrentPathTotalSteps() const = 0;
  /// The next step has to wait.
  virtual bool IsInCooldown() const = 0;
};

class VideoRewardsUIService final : public IVideoRewardsUIService {
 public:
  VideoRewardsUIModel GetVideoRewardsUIModel() const override;
  void OnVideoWatched() override;
  int GetCurrentPathCompletedSteps() const override;
  int GetCurrentPathTotalSteps() const override;
  bool IsInCooldown() const override;

 private:
  VideoRewardUIModel GetReward(const liveops::IVideoPathController& path, int step) const;

  Inject<liveops::IVideoPathsSystem> _paths;
  Inject<shell::PrettifierService> _numbers;
  Inject<VideoRewardsVisualSettings> _looks;
  Inject<BoostGains> _gains;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
