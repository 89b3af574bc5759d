/*
 * Looks up the rewards of a path's steps, counts down the pause between steps and moves on to the
 * next one.
 */
#include "liveops/video_paths/video_path_model.h"

#include <algorithm>

namespace ambervine::liveops {

const GameVideoPathStaticModel& VideoPathModel::AtStep(int step) const {
  static const GameVideoPathStaticModel kNothing;
  if (selectedSteps.empty()) return kNothing;
  // Of three steps, 0 gives the first and 9 the third.
  return selectedSteps[static_cast<std::size_t>(std::clamp(step - 1, 0, TotalSteps() - 1))];
}

void VideoPathModel::Tick(float deltaTime) {
  if (stepCooldownLeft > 0) stepCooldownLeft -= deltaTime;
}

bool VideoPathModel::CompleteStep(float cooldown) {
  if (IsCompleted()) return false;
  stepCooldownLeft = cooldown;
  ++currentStep;
  return true;
}

}  // namespace ambervine::liveops
