/*
 * Shows what was earned while the player was away, with a gauge of the time, and reports whether
 * the sum is to be doubled. The controller's ShowMenu stores the callback, fills the menu and its
 * gauge, then opens it. A claim, a tap on the background or a watched video ends in Complete,
 * which hides the menu and passes the answer on; a canceled or failed video only refreshes the
 * buttons.
 */
#include "ui/welcome/welcome_menu.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "liveops/purchases/native_in_apps.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/utilities/readable_values.h"

namespace ambervine::ui {

namespace {
constexpr float kLeastPart = 0.3f, kMostPart = 0.85f;  // of the gauge up to the limit
constexpr float kRoomForMore = 0.7f;                   // beyond it there is none for a text
}  // namespace

void AwayTime::Fill(const WelcomeUIModel& model) {
  SetShown(model.timeLimit > 0);
  if (model.timeLimit <= 0) return;
  auto hours = [this](int seconds) {
    return shell::TimeUtils::ToReadableTimeUnitsScaled(
        *_texts, seconds, "", 0.75f, 2, core::TIME_UNIT::MINUTE, core::TIME_UNIT::HOUR);
  };
  bool canGrow = !model.hasNoAdsManager && model.maxTimeLimit > model.timeLimit;
  bool isReached = model.timeElapsed >= model.timeLimit;
  auto limit = static_cast<float>(model.timeLimit);
  // Where the limit can grow, its mark sits at its share of the maximum, kept off both ends. A
  // limit of 7200 out of 28800 gives 0.25, raised to 0.3; with 3600 elapsed the bar below is then
  // filled to 0.3 × 0.5 = 0.15.
  _limit = canGrow
               ? std::clamp(limit / static_cast<float>(model.maxTimeLimit), kLeastPart, kMostPart)
               : 1;
  bar.value = _limit * std::min(1.0f, static_cast<float>(model.timeElapsed) / limit);
  bar.state = isReached ? State::Done : State::None;
  bar.caption.text = canGrow ? "" : hours(model.timeElapsed);
  mark.SetShown(canGrow);
  more.SetShown(canGrow && _limit <= kRoomForMore);
  more.text = canGrow ? "+" + hours(model.maxTimeLimit - model.timeLimit) : "";

  std::string key = isReached ? "UI_AWAY_TIME_LIMIT_REACHED" : "UI_AWAY_TIME_LIMIT";
  std::vector<std::string> values{hours(model.timeLimit)};
  if (!isReached) {
    // The order here decides the numbers of the placeholders. Before the limit is reached, {0} is
    // the time away, {1} the limit and {2} the maximum; afterwards {0} is the limit and {1} the
    // maximum. The maximum is there only if the limit can grow.
    values.insert(values.begin(), core::ShortTime(*_texts, static_cast<float>(model.timeElapsed)));
  }
  if (canGrow) values.push_back(hours(model.maxTimeLimit));
  text.text = _texts->Get(canGrow ? key : key + "_FULL", "UI");
  for (std::size_t i = 0; i < values.size(); ++i) {
    std::string place = "{" + std::to_string(i) + "}";
    // Replaces the first occurrence only; a text without this placeholder is left as it is.
    if (auto at = text.text.find(place); at != std::string::npos) {
      text.text.replace(at, place.size(), values[i]);
    }
  }
}

void AwayTime::OnPlaced() {
  // Waits for the layout, since the bar's width is needed to turn the share from Fill into an
  // offset.
  mark.offset.x = _limit * bar.size.x;
}

WelcomeMenu::WelcomeMenu() {
  background.Object().SetName("DialogBackgroundButton");
  PortraitLook cook;
  cook.hat = "chef";
  cook.face = "laugh";
  cook.clothes = {1, 1, 1, 1};
  speaker.Set(cook);
  coin.picture = "coin";
  twice.SetContext("WELCOME_BACK");
}

void WelcomeMenu::Fill(const std::string& itsAmount, bool canClaim) {
  auto word = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = word("UI_WELCOME_BACK");
  text.text = word("UI_WHILE_AWAY");
  amount.text = itsAmount;
  claim.Set("", word("UI_TAKE_IT"));
  claim.SetShown(canClaim);
  twice.Set("×2");
  Refresh();
}

void WelcomeMenu::Refresh() {
  twice.Refresh();
  offer.Refresh();
}

void WelcomeMenu::GainFocusInternal() {
  AmbervineMenu::GainFocusInternal();
  Refresh();
}

void WelcomeMenuController::ShowMenu(const WelcomeUIModel& model,
                                     std::function<void(bool)> onComplete) {
  _onComplete = std::move(onComplete);
  // The sum shown already includes the video multiplier. The plain claim is hidden for those with
  // the no-ads manager.
  menu->Fill(_numbers->ToShortNumber(std::round(model.moneyToObtain * model.videoMultiplier)),
             !model.hasNoAdsManager);
  WelcomeUIModel away = model;
  // Only managers of the store make more of it.
  if (!_store->areNativeInAppsLoaded()) away.maxTimeLimit = away.timeLimit;
  menu->away.Fill(away);
  AmbervineMenuController::ShowMenu();
}

void WelcomeMenuController::SubscribeToEventsInternal() {
  Listen(menu->claim, [this] { Complete(false); });
  Listen(menu->background, [this] {
    if (!menu->twice.IsInteractable()) Complete(false);  // else a slip would cost half
  });
  Listen(menu->twice.onVideoWatched, [this] { Complete(true); });
  for (auto* missed : {&menu->twice.onVideoCanceled, &menu->twice.onVideoError}) {
    Listen(*missed, [this] { menu->Refresh(); });
  }
}

void WelcomeMenuController::Complete(bool isDoubled) {
  // Read before hiding, while the coin is still in its place; PlaceOfSum returns it later.
  _placeOfSum = menu->coin.GetRect({View::kWidth, View::kHeight}).Center();
  // The exchange empties the member, so a second Complete finds no callback and the answer is
  // given once.
  HideMenu().Call([isDoubled, onComplete = std::exchange(_onComplete, nullptr)] {
    if (onComplete) onComplete(isDoubled);
  });
}

}  // namespace ambervine::ui
