/*
 * Shows the day's video rewards as a scrolling path, with the final one set apart, and keeps them
 * current while the menu is open. The controller takes a fresh model from its service on Show,
 * about once a second and after a watched video, and the view spreads it over its widgets. A
 * watched video is reported to the service before the refresh, so that the new model already
 * counts it.
 */
#include "ui/gifts/video_rewards_menu.h"

#include <utility>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void VideoRewardWidget::Fill(const VideoRewardUIModel& model) {
  using enum eVideoRewardStates;
  // LeadToCurrent finds its target by the Selected state, so the current reward has to keep it.
  state = model.state == CLAIMED   ? State::Done
          : model.state == CURRENT ? State::Selected
                                   : State::Locked;
  Wear(model.state == CLAIMED ? "" : model.look);
  icon.picture = model.state == CLAIMED ? "tick" : model.rewardIcon;
  amount.text = model.rewardAmount;
  amount.SetShown(model.state != CLAIMED);  // gifts grow with the income: it was another one then
  time.text = model.timeDuration;
  time.SetShown(!model.timeDuration.empty() && model.state != CLAIMED);
  stars.SetShown(model.isLastReward);
  if (model.isLastReward) stars.Set(2, 2);
}

VideoRewardsMenuView::VideoRewardsMenuView() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  clock.picture = "hourglass";
  watch.waitLook = "";
}

void VideoRewardsMenuView::Fill(VideoRewardsUIModel model) {
  auto text = [this](const char* key, const std::string& value = {}) {
    return core::StringExtensions::Fill(_texts->Get(key, "UI"), value);
  };
  head.Set(VideoButton::SignOf(*_videos), text("UI_DAILY_REWARDS"),
           text("UI_EXPIRES_IN", model.remainingTime));
  bool areAllClaimed = model.AreAllRewardsClaimed();
  // One of three things shows below the path. With all claimed it is the done text, even if a
  // cooldown is given; otherwise a filled cooldownLeft brings the waiting line, and an empty one
  // the button.
  bool isWaiting = !areAllClaimed && !model.cooldownLeft.empty();
  watch.SetShown(!areAllClaimed && !isWaiting);
  watch.Set(text("UI_TAKE_IT"));
  watch.SetContext(model.contextForVideoButton);
  watch.Refresh();
  wait.SetShown(isWaiting);
  time.text = text("UI_NEXT_ONE_IN", model.cooldownLeft);
  done.SetShown(areAllClaimed);
  done.text = text("UI_ALL_YOURS");
  offer.Refresh();

  last.SetShown(!model.rewards.empty());
  // The final reward has a widget of its own, so it leaves the list before the path is filled: of
  // 5 rewards, 4 go to the path. This has to come after AreAllRewardsClaimed, which needs the full
  // list.
  if (!model.rewards.empty()) {
    last.Fill(model.rewards.back());
    model.rewards.pop_back();
  }
  path.Fill(model.rewards);
}

// What it does

void VideoRewardsMenuController::InitializeInternal() {
  _uiSystem->MainMenu()->SetOpener("video", [this] { Show(); });
}

Tween VideoRewardsMenuController::Show() {
  Refresh();
  // Only a request: TickInternal carries it out once the menu's transition is over.
  _leadsToCurrent = true;
  return ShowMenu();
}

/// In a list that is longer than its room.
void VideoRewardsMenuController::LeadToCurrent() {
  constexpr float kSeconds = 0.5f, kPadding = 10;
  // The request is spent here even if there is nothing to scroll, so later ticks leave the
  // player's own scrolling alone. When the final reward is the current one, the path holds no
  // Selected entry and nothing moves.
  if (!std::exchange(_leadsToCurrent, false) || menu->scroll.Range() <= 0) return;
  for (int i = 0; i < menu->path.Count(); ++i) {
    if (menu->path[i].state != State::Selected) continue;
    menu->scroll.MoveToBottomOf(menu->path[i], kPadding, kSeconds);
  }
}

/// Once a second: that is how its times count, and what the rewards are worth has to be worked out.
void VideoRewardsMenuController::TickInternal(float deltaTime) {
  _secondsToRefresh -= deltaTime;
  if (_secondsToRefresh <= 0) {
    // Adding keeps the overshoot, where setting it to 1 would lose it: at -0.02 the next wait is
    // 0.98 seconds.
    _secondsToRefresh += 1;
    Refresh();
  }
  if (!menu->IsTransitioning()) LeadToCurrent();
}

void VideoRewardsMenuController::SubscribeToEventsInternal() {
  Listen(menu->watch.onVideoWatched, [this] {
    _rewards->OnVideoWatched();
    Refresh();
  });
}

}  // namespace ambervine::ui
