#pragma once

#include <string>
#include <utility>
#include <vector>

#include "liveops/data/liveops_records.h"

namespace ambervine::liveops {

/// The rewards of one day, and how far the player has come. Steps count from 1; one outside the
/// path reads as the nearest.
class VideoPathModel {
 public:
  static constexpr int FIRST_STEP = 1;

  VideoPathModel() = default;
  VideoPathModel(std::vector<GameVideoPathStaticModel> steps, int timestamp)
      : selectedSteps(std::move(steps)), timestamp(timestamp) {}

  std::vector<GameVideoPathStaticModel> selectedSteps;
  int currentStep = FIRST_STEP;
  int timestamp = 0;           // when the path was made; server time, Unix seconds
  float stepCooldownLeft = 0;  // seconds of play

  int TotalSteps() const { return static_cast<int>(selectedSteps.size()); }
  bool IsCompleted() const { return currentStep > TotalSteps(); }
  const std::string& GetCurrentRewardType() const { return GetRewardTypeForStep(currentStep); }
  int GetCurrentRewardValue() const { return GetRewardValueForStep(currentStep); }
  const std::string& GetRewardTypeForStep(int step) const { return AtStep(step).rewardType; }
  int GetRewardValueForStep(int step) const { return AtStep(step).rewardValue; }
  const std::string& GetRewardIdForStep(int step) const { return AtStep(step).id; }

  void Tick(float deltaTime);
  /// Answers false, and changes nothing, when there is none left.
  bool CompleteStep(float cooldown);

 private:
  const GameVideoPathStaticModel& AtStep(int step) const;
};

}  // namespace ambervine::liveops
