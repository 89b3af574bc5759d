#pragma once

#include <string>

#include "liveops/video_paths/video_path_model.h"

namespace ambervine::liveops {

/// The day's chain of videos, each of which brings a reward.
class IVideoPathController {
 public:
  virtual ~IVideoPathController() = default;
  virtual const VideoPathModel& Model() const = 0;
  /// Seconds; can be below 0.
  virtual float CooldownLeft() const { return Model().stepCooldownLeft; }
  virtual bool CanCompleteStep() const { return CooldownLeft() <= 0; }
  /// The seconds until the next path.
  virtual float RemainingTime() const = 0;
  /// Gives the current step's reward; answers false when the player has to wait, or has had all.
  virtual bool CompleteStep() = 0;
  std::string GetRewardTypeForStep(int step) const { return Model().GetRewardTypeForStep(step); }
  virtual double GetRewardAmountForStep(int step) const = 0;
  /// Seconds; 0 for what doesn't last.
  virtual float GetRewardDurationForStep(int step) const = 0;
};

class IVideoPathsSystem {
 public:
  virtual ~IVideoPathsSystem() = default;
  /// Another one each day. Null before the game has begun.
  virtual IVideoPathController* CurrentPath() const { return nullptr; }
};

}  // namespace ambervine::liveops
