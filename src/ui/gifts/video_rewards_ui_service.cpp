/*
 * Turns the current video path into what the menu shows, one entry for each step, and reports a
 * watched video back to it. The service keeps no progress itself: its public methods ask for the
 * current path anew in each call. That may be null, and then they answer with an empty model, zero
 * or false, or do nothing.
 */
#include "ui/gifts/video_rewards_ui_service.h"

#include <algorithm>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "liveops/video_paths/video_paths_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/gifts/boost_gains.h"
#include "ui/gifts/gift_looks.h"

namespace ambervine::ui {

// Also true for an empty list, so without a path the menu shows its done text and no button.
bool VideoRewardsUIModel::AreAllRewardsClaimed() const {
  return std::ranges::all_of(
      rewards, [](const auto& reward) { return reward.state == eVideoRewardStates::CLAIMED; });
}

VideoRewardsUIModel VideoRewardsUIService::GetVideoRewardsUIModel() const {
  const liveops::IVideoPathController* path = _paths->CurrentPath();
  if (!path) return {};
  VideoRewardsUIModel model;
  // Steps count from 1 and the total is included. The order matters: the menu takes the final
  // reward from the back of the list.
  for (int step = 1; step <= path->Model().TotalSteps(); ++step) {
    model.rewards.push_back(GetReward(*path, step));
  }
  model.contextForVideoButton = path->Model().GetCurrentRewardType();
  model.remainingTime = core::ShortTime(*_texts, path->RemainingTime());
  // Stays empty while the step can be completed, which is how the menu tells a ready reward from
  // one that has to wait.
  if (!path->CanCompleteStep()) model.cooldownLeft = core::ShortTime(*_texts, path->CooldownLeft());
  return model;
}

VideoRewardUIModel VideoRewardsUIService::GetReward(const liveops::IVideoPathController& path,
                                                    int step) const {
  using enum eVideoRewardStates;
  auto type = core::StringExtensions::ToEnum<eVideoRewardType>(path.GetRewardTypeForStep(step));
  // Its hasTimer decides two things below: whether the amount is worded by _gains or as a short
  // number, and whether there is a duration. Without one the text is empty and the widget hides
  // its time.
  auto look = _looks->GetVisualSettingsForReward(type);
  int current = path.Model().currentStep;
  double amount = path.GetRewardAmountForStep(step);
  // With currentStep 3 of 5, steps 1 and 2 are CLAIMED, 3 is CURRENT, 4 and 5 are LOCKED. A
  // currentStep above the total makes all of them CLAIMED.
  return {.state = step < current    ? CLAIMED
                   : step == current ? CURRENT
                                     : LOCKED,
          .rewardIcon = look.rewardIcon,
          .rewardAmount = "+" + (look.hasTimer ? _gains->TextOf(type, amount)
                                               : _numbers->ToShortPrettyNumber(amount)),
          .timeDuration =
              look.hasTimer ? core::ShortTime(*_texts, path.GetRewardDurationForStep(step)) : "",
          .look = look.look,
          .isLastReward = step == path.Model().TotalSteps()};
}

void VideoRewardsUIService::OnVideoWatched() {
  if (liveops::IVideoPathController* path = _paths->CurrentPath()) path->CompleteStep();
}

int VideoRewardsUIService::GetCurrentPathCompletedSteps() const {
  const liveops::IVideoPathController* path = _paths->CurrentPath();
  // The current step is still to be done, so it doesn't count: at step 3, 2 are completed.
  return path ? path->Model().currentStep - 1 : 0;
}

int VideoRewardsUIService::GetCurrentPathTotalSteps() const {
  const liveops::IVideoPathController* path = _paths->CurrentPath();
  return path ? path->Model().TotalSteps() : 0;
}

bool VideoRewardsUIService::IsInCooldown() const {
  const liveops::IVideoPathController* path = _paths->CurrentPath();
  return path && !path->CanCompleteStep();
}

}  // namespace ambervine::ui
