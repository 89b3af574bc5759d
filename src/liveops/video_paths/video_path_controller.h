#pragma once

#include <string>

#include "engine/container/inject.h"
#include "kernel/server/calls.h"
#include "liveops/video_paths/video_paths_system.h"

namespace ambervine::economy {
class GemsController;
class ICurrencyService;
class ISimulationService;
}  // namespace ambervine::economy
namespace ambervine::shell {
class GlobalsSystem;
}

namespace ambervine::liveops {

class ITimedBonusesSystem;
class IVideosSystem;

/// What the steps of a path are worth, and how it is given.
class VideoPathRewardService final {
 public:
  static constexpr const char* GEMS = "Gems";

  double GetRewardAmount(const std::string& type, int value) const;
  /// Seconds.
  float GetRewardDuration(const std::string& type, int value) const;
  /// All but gems, which the server gives.
  void ClaimReward(const std::string& type, double amount, float duration) const;

 private:
  Inject<economy::ISimulationService> _simulation;
  Inject<economy::ICurrencyService> _currencies;
  Inject<shell::GlobalsSystem> _globals;
  Inject<ITimedBonusesSystem> _timedBonuses;
};

class VideoPathController final : public IVideoPathController {
 public:
  explicit VideoPathController(VideoPathModel model) : _model(std::move(model)) {}

  const VideoPathModel& Model() const override { return _model; }
  bool CanCompleteStep() const override { return CooldownLeft() <= 0 && !_isWaiting; }
  float RemainingTime() const override;
  bool CompleteStep() override;
  double GetRewardAmountForStep(int step) const override;
  float GetRewardDurationForStep(int step) const override;

  bool HasDayChanged() const;
  void Tick(float deltaTime) { _model.Tick(deltaTime); }
  VideoPathPersistentData GeneratePersistentData() const;
  /// How far the player has come; the steps are there already.
  void LoadPersistentData(const VideoPathPersistentData& saved);

 private:
  float GetStepCooldown() const;
  void ClaimGems(const std::string& rewardId, int amount);
  void OpenStepAgain();

  Inject<VideoPathRewardService> _rewards;
  Inject<economy::GemsController> _gems;
  Inject<IVideosSystem> _videos;
  Inject<shell::GlobalsSystem> _globals;
  Inject<kernel::ServerTimeController> _serverTime;
  kernel::Calls _calls;
  VideoPathModel _model;
  bool _isWaiting = false;  // for the server's word on the last step
};

}  // namespace ambervine::liveops
