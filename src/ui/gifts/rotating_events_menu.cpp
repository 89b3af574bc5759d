/*
 * Shows a festival from its announcement to its prizes. The model service works out the state from
 * the current event, the city the player is in and the prizes that wait; the menu only draws such
 * a model, and the controller fetches a new one on each tick. News comes in through the listener
 * methods, which set flags and refresh the main menu's button. An endless routine opens the menu,
 * or tells of a missed festival, once the player is free.
 */
#include "ui/gifts/rotating_events_menu.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/audio/music_service.h"
#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "liveops/events/event_rewards.h"
#include "shell/screens/open_screens.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "shell/sounds/sounds.h"
#include "tutorial/tutorial_ports.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/kit/motions.h"
#include "ui/popups/generic_popups.h"
#include "ui/services/ui_currency_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"

namespace ambervine::ui {

using eJourney = RotatingEventsMenuUIModel::eJourney;

namespace {

std::string Written(double number) {
  return core::DoubleExtensions::ToDotSeparated(number, "N0");
}

}  // namespace

// In the festival's city the menu is there even without an event, as it holds the way home.
// Waiting prizes count as well. Otherwise the event must be unfinished, the named tutorial
// completed and no other one running.
bool RotatingEventsUIModelService::HasMenu() const {
  if (_city->IsEvent() || HasPrizes()) return true;
  const liveops::RotatingEventController* event = _events->GetCurrentEvent();
  return event && !event->HasFinished() && _learnt->IsCompleted("NEW_TUT_EMPLOYEE") &&
         !_tutorials->IsAnyTutorialRunning();
}

// Prizes count only at home, so that in the festival's city the menu still offers the journey
// back.
bool RotatingEventsUIModelService::HasPrizes() const {
  return !_city->IsEvent() && !_rewards->Waiting().empty();
}

// Only true in the festival's city. At home the end shows as waiting prizes instead.
bool RotatingEventsUIModelService::IsOver() const {
  const liveops::RotatingEventController* event = _events->GetCurrentEvent();
  return _city->IsEvent() && (!event || event->HasFinished());
}

std::string RotatingEventsUIModelService::TimeLeft(int seconds) const {
  return core::ShortTime(*_texts, static_cast<float>(seconds));
}

RotatingEventPrizeModel RotatingEventsUIModelService::ToModel(const std::string& currency,
                                                              double amount) const {
  // A currency without an icon gets a present, so that the prize doesn't lack a picture.
  std::string icon = _currencies->GetResourceIcon(currency);
  return {.icon = icon.empty() ? "present" : icon, .amount = "+" + Written(amount)};
}

RotatingEventsMenuUIModel RotatingEventsUIModelService::GetPrizesModel() const {
  RotatingEventsMenuUIModel model{.name = _texts->Get("UI_YOUR_PRIZES", "UI"),
                                  .description = _texts->Get("UI_FESTIVAL_PRIZES", "UI"),
                                  .isOver = true};
  for (const auto& [currency, amount] : _rewards->Waiting()) {
    model.won.push_back(ToModel(currency, amount));
  }
  return model;
}

// Goes from the most urgent state to the ordinary one and returns as soon as the model is
// complete: prizes, no event at all, an end, a wait, and then a running festival. What later
// branches don't set keeps its default, and the menu hides it.
RotatingEventsMenuUIModel RotatingEventsUIModelService::GetMenuUIModel() const {
  if (HasPrizes()) return GetPrizesModel();
  const liveops::RotatingEventController* event = _events->GetCurrentEvent();
  bool isThere = _city->IsEvent();
  // Without an event the city still tells which festival it was, so its name can be shown.
  std::string id = event     ? event->EventID()
                   : isThere ? _city->CurrentLoadedCity()->staticModel.id
                             : "";
  RotatingEventsMenuUIModel model;
  if (isThere) model.journey = eJourney::HOME;
  if (id.empty()) return model;
  model.name = _texts->Get(id + "_NAME", "CITIES");
  model.isOver = IsOver();
  const bool hasWon = event && event->Objectives().ObjectivesCompleted() > 0;
  model.description =
      !model.isOver ? _texts->Get(id + "_DESC", "CITIES")
                    : _texts->Get(hasWon ? "UI_FESTIVAL_OVER" : "UI_FESTIVAL_OVER_EMPTY", "UI");
  // The player is still in the city of an event that is gone, so there are no goals to show.
  if (!event) return model;

  const auto& objectives = event->Objectives();
  // Rounded down, so that 249.8 doesn't read as 250 while that goal is still open.
  model.points = Written(std::floor(objectives.CurrentObjectiveAmount()));
  if (int goals = objectives.ObjectivesAmount(); goals > 0) {
    // Each goal has an equal share of the bar, however far apart the amounts are, as the marks
    // stand at equal distances. With 2 of 10 reached and half of the third, it is 2.5 / 10 = 0.25.
    model.progress = (objectives.CurrentObjectiveProgress() +
                      static_cast<float>(objectives.ObjectivesCompleted())) /
                     static_cast<float>(goals);
  }
  for (const auto& reward : objectives.Rewards()) {
    RotatingEventPrizeModel& prize =
        model.prizes.emplace_back(ToModel(reward.InternalID, reward.Amount));
    prize.goal = reward.ObjectiveGoal;
    prize.isReached = reward.IsAchieved;
  }
  if (model.isOver) return model;
  if (event->TimeToStart() > 0) {
    // A player who is already there keeps the journey HOME.
    if (!isThere) model.journey = eJourney::WAITS;
    model.timeToStart = TimeLeft(event->TimeToStart());
    return model;
  }
  if (!isThere && event->IsActive()) model.journey = eJourney::TO_EVENT;
  const char* advice = isThere ? "UI_FESTIVAL_THERE" : "UI_FESTIVAL_HOME";
  // Replaces the general description from above with advice that has the time left in it.
  model.description =
      core::StringExtensions::Fill(_texts->Get(advice, "UI"), TimeLeft(event->TimeToFinish()));
  return model;
}

// The menu

void RotatingEventRewardWidget::Fill(const RotatingEventPrizeModel& model) {
  icon.picture = model.icon;
  amount.text = model.amount;
  goal.text = Written(model.goal);
  state = model.isReached ? State::Done : State::None;
}

void WonPrizeWidget::Fill(const RotatingEventPrizeModel& model) {
  icon.picture = model.icon;
  amount.text = model.amount;
}

RotatingEventsMenu::RotatingEventsMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  icon.picture = "ticket";
  track.isSideways = true;
}

// Runs on every tick while the menu is open, so it sets both sides of each choice; whatever it
// left alone would stay from the state before.
void RotatingEventsMenu::Fill(const RotatingEventsMenuUIModel& model) {
  constexpr float kWidgetSeparation = 125, kRightPadding = 50;
  head.Set("paper_lantern", model.name, model.description);
  points.SetShown(!model.points.empty());
  amount.text = model.points;
  track.SetShown(!model.prizes.empty());
  bar.value = model.progress;
  // The marks' distance times their number: ten prizes make a bar of 1250, and the lane below is
  // 1300 with its padding.
  bar.width = kWidgetSeparation * static_cast<float>(model.prizes.size());
  lane.width = *bar.width + kRightPadding;
  marks.Fill(model.prizes);
  won.SetShown(!model.won.empty());
  won.Fill(model.won);

  // Reads whether the prizes are shown, so it has to follow the SetShown above.
  travel.SetShown(model.journey != eJourney::NONE || won.IsShown());
  travel.state = model.journey == eJourney::WAITS ? State::Disabled : State::None;
  travel.Wear(model.isOver ? "HoneyButton" : "");
  if (won.IsShown()) {
    travel.Set("present", _texts->Get("UI_TAKE_IT", "UI"));
  } else if (model.journey == eJourney::WAITS) {
    travel.Set("hourglass",
               core::StringExtensions::Fill(_texts->Get("UI_STARTS_IN", "UI"), model.timeToStart));
  } else if (model.journey == eJourney::TO_EVENT) {
    travel.Set("paper_lantern", _texts->Get("UI_TO_FESTIVAL", "UI"));
  } else {
    travel.Set("home", _texts->Get("UI_BACK_HOME", "UI"));
  }
}

// What it does

void RotatingEventsMenuController::InitializeInternal() {
  // The main menu has to exist by now. It keeps these three functions and asks them again later,
  // so they call the service instead of holding values.
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("event", [this] { ShowMenu(); });
  hud.SetCondition("event", [this] { return _models->HasMenu(); });
  hud.SetBadge("event", [this] { return Badge(); });
  // However the menu is closed, its prizes are taken.
  Listen(menu->onHide, [this](ui::Menu&) {
    // Asks what was drawn last, so a menu that showed no prizes takes none.
    if (menu->won.IsShown()) _rewards->Take();
  });
  _routines->Start(TellNews(), this);
}

void RotatingEventsMenuController::DisposeInternal() {
  // TellNews never ends by itself and uses this controller, so it mustn't outlive it.
  _routines->StopAllOf(this);
}

Tween RotatingEventsMenuController::ShowMenu() {
  if (!_models->HasMenu()) {
    Log::Error(
        "#ROTATING EVENTS MENU UI MODEL# There is no active rotating event, returning 0 seconds "
        "left.");
    return {};
  }
  RotatingEventsMenuUIModel model = _models->GetMenuUIModel();
  // The exchange stands first so that it runs in any case. An end that is seen now isn't told
  // again by TellNews.
  if (std::exchange(_isEndUnseen, false) || !model.won.empty()) PlaySuccess();
  if (const auto* event = _events->GetCurrentEvent()) {
    // Looking at the menu makes all its prizes old, and the badge no longer counts them.
    for (const auto& prize : event->Objectives().Rewards()) _news->Forget(prize.ID);
  }
  menu->Fill(model);
  // Only a wish: the track has no size before it is laid out, so TickInternal does the moving.
  _leadsToNextPrize = true;
  return AmbervineMenuController::ShowMenu();
}

void RotatingEventsMenuController::LeadToNextPrize(
    const std::vector<RotatingEventPrizeModel>& prizes) {
  constexpr float kSeconds = 0.5f;
  // The wish stays, and the next tick tries again.
  if (menu->track.Range() <= 0) return;  // it has no place yet
  _leadsToNextPrize = false;
  auto next = std::ranges::find(prizes, false, &RotatingEventPrizeModel::isReached);
  // When all are reached, the last one is meant. This needs at least one prize, which the caller
  // checks.
  if (next == prizes.end()) --next;
  // The place in the list is also the mark's index, as the menu was just filled from the same
  // prizes.
  menu->track.MoveToCenterOf(menu->marks[static_cast<int>(next - prizes.begin())], kSeconds);
}

void RotatingEventsMenuController::PlaySuccess() {
  _music->PlayMusicOneShot(_assets->Load<SoundClip>("music/success"));
}

void RotatingEventsMenuController::TickInternal(float) {
  if (!_models->HasMenu()) {
    const auto* event = _events->GetCurrentEvent();
    if (event && event->HasFinished()) return;  // its prizes come before the next frame
    // A menu that is still moving, or lies under another one, is left alone; a later tick closes
    // it.
    if (menu->HasFocus() && !menu->IsTransitioning()) HideMenu();
    return;
  }
  RotatingEventsMenuUIModel model = _models->GetMenuUIModel();
  menu->Fill(model);
  if (_leadsToNextPrize && !model.prizes.empty()) LeadToNextPrize(model.prizes);
}

void RotatingEventsMenuController::SubscribeToEventsInternal() {
  Listen(menu->travel, [this] {
    if (menu->won.IsShown()) {
      _sounds->PlaySound(shell::eSound::QuestClaimed);
      // Hiding is enough: the action on onHide takes the prizes.
      HideMenu();
    } else if (_models->GetMenuUIModel().journey == eJourney::HOME) {
      _travel->TravelToMainCity();
    } else {
      // A festival that hasn't started has its button disabled, so what is left here is the way
      // there.
      _travel->TravelToEventCity();
    }
  });
}

void RotatingEventsMenuController::RefreshMainMenu() const {
  AmbervineMainMenu* hud = _uiSystem->MainMenu();
  // Events can come before there is a main menu.
  if (!hud) return;
  hud->GetButton("event").Wear(_models->IsOver() ? "WayHome" : "");
  hud->Refresh();
}

/// The prizes that were reached since he looked, or a "!" for the end.
int RotatingEventsMenuController::Badge() const {
  // The end and waiting prizes go before any count.
  if (_models->IsOver() || _models->HasPrizes()) return -1;
  const auto* event = _events->GetCurrentEvent();
  if (!event) return 0;
  // Both are needed: reached, and not looked at since.
  return static_cast<int>(std::ranges::count_if(
      event->Objectives().Rewards(),
      [this](const auto& prize) { return prize.IsAchieved && _news->IsNew(prize.ID); }));
}

bool RotatingEventsMenuController::IsPlayerFree() const {
  return _uiSystem->MainMenu()->IsVisible() && !_screens->IsAnyMenuOpen() &&
         !_screens->IsNavigating() && !_tutorials->IsAnyTutorialRunning();
}

bool RotatingEventsMenuController::HasNews() const {
  return _isEndUnseen || _models->HasPrizes() || !_events->MissedEvent().empty();
}

// Waits for news and a free player, then tells one thing and starts over. While the menu is open
// the player isn't free, so prizes that still wait don't open it twice.
Routine RotatingEventsMenuController::TellNews() {
  constexpr double kPause = 1;  // after whatever came before
  auto canTell = [this] { return HasNews() && IsPlayerFree(); };
  for (;;) {
    co_await Until(canTell);
    co_await RealSeconds(kPause);
    // Within the pause he may have opened a menu or set off. The news is kept, and the wait begins
    // again.
    if (!canTell()) continue;
    // Kept before it is forgotten, as the message still needs the id for the name.
    const std::string missed = _events->MissedEvent();
    _events->ForgetMissedEvent();
    // The player's own festival goes first. A missed one is then dropped without a message.
    if (_isEndUnseen || _models->HasPrizes()) {
      ShowMenu();
    } else {
      _message->ShowMenu(_texts->Get(missed + "_NAME", "CITIES"),
                         _texts->Get("UI_FESTIVAL_MISSED", "UI"), _texts->Get("UI_CONTINUE", "UI"));
    }
  }
}

void RotatingEventsMenuController::OnRotatingEventReadyToShow(
    const liveops::RotatingEventController&) {
  RefreshMainMenu();
}

void RotatingEventsMenuController::OnRotatingEventFinished(
    const liveops::RotatingEventController&) {
  // At home there is no end to show; the prizes are the news there.
  _isEndUnseen = _city->IsEvent();
  // With the menu open he sees the end right away. The routine then clears the flag, which keeps
  // TellNews from opening the menu again for it.
  if (menu->IsVisible()) _routines->Start(CelebrateTheEnd(), this);
  RefreshMainMenu();
}

Routine RotatingEventsMenuController::CelebrateTheEnd() {
  const bool isThere = std::exchange(_isEndUnseen, false);
  co_await NextFrame();  // the festival's music stops first, and at home his prizes have come
  // Prizes are asked for only after the wait, as they weren't there when the event finished.
  if (isThere || _models->HasPrizes()) PlaySuccess();
}

void RotatingEventsMenuController::OnPrizeReached(const liveops::RotatingEventRewardModel& prize) {
  // Has to come before the refresh, since the badge counts only prizes that are registered as new.
  _news->RegisterAsNew(prize.ID);
  _sounds->PlaySound(shell::eSound::QuestCompleted);
  RefreshMainMenu();
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  // The sound and the badge are done by now; only the movements need a visible button.
  if (!hud.IsVisible()) return;
  HudButton& lantern = hud.GetButton("event");
  Jump(*_tweens, lantern);
  // Unlike in the menu, no present stands in for a missing icon: then nothing flies.
  std::string icon = _currencies->GetResourceIcon(prize.InternalID);
  if (!icon.empty())
    _particles->SpawnPieces(icon, lantern.GetRect({View::kWidth, View::kHeight}).Center());
}

}  // namespace ambervine::ui
