#include "ui/gifts/rotating_events_menu.h"

#include <cmath>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "shell/utilities/readable_values.h"
#include "ui/hud/ambervine_main_menu.h"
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

bool RotatingEventsUIModelService::HasMenu() const {
  const liveops::RotatingEventController* event = _events->GetCurrentEvent();
  return _city->IsEvent() || (event && !event->HasFinished());
}

std::string RotatingEventsUIModelService::TimeLeft(int seconds) const {
  constexpr int kUnits = 3;
  return shell::TimeUtils::ToReadableTimeUnitsScaled(*_texts, seconds, "", 0.75f, kUnits);
}

RotatingEventsMenuUIModel RotatingEventsUIModelService::GetMenuUIModel() const {
  const liveops::RotatingEventController* event = _events->GetCurrentEvent();
  bool isThere = _city->IsEvent();
  std::string id = event     ? event->EventID()
                   : isThere ? _city->CurrentLoadedCity()->staticModel.id
                             : "";
  RotatingEventsMenuUIModel model;
  if (isThere) model.journey = eJourney::HOME;
  if (id.empty()) return model;
  model.name = _texts->Get(id + "_NAME", "CITIES");
  model.description = _texts->Get(id + "_DESC", "CITIES");
  if (!event) return model;

  const auto& objectives = event->Objectives();
  model.points = Written(std::floor(objectives.CurrentObjectiveAmount()));
  if (int goals = objectives.ObjectivesAmount(); goals > 0) {
    model.progress = (objectives.CurrentObjectiveProgress() +
                      static_cast<float>(objectives.ObjectivesCompleted())) /
                     static_cast<float>(goals);
  }
  for (const auto& reward : objectives.Rewards()) {
    std::string icon = _currencies->GetResourceIcon(reward.InternalID);
    model.prizes.push_back({.goal = reward.ObjectiveGoal,
                            .icon = icon.empty() ? "🎁" : icon,
                            .amount = "+" + Written(reward.Amount),
                            .isReached = reward.IsAchieved});
  }
  if (event->TimeToStart() > 0) {
    if (!isThere) model.journey = eJourney::WAITS;
    model.timeToStart = TimeLeft(event->TimeToStart());
    return model;
  }
  if (!isThere && event->IsActive()) model.journey = eJourney::TO_EVENT;
  const char* advice = isThere ? "UI_FESTIVAL_THERE" : "UI_FESTIVAL_HOME";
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

RotatingEventsMenu::RotatingEventsMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  icon.picture = "🎟️";
  track.isSideways = true;
}

void RotatingEventsMenu::Fill(const RotatingEventsMenuUIModel& model) {
  constexpr float kWidgetSeparation = 125, kRightPadding = 50;
  head.Set("🏮", model.name, model.description);
  points.SetShown(!model.points.empty());
  amount.text = model.points;
  track.SetShown(!model.prizes.empty());
  bar.value = model.progress;
  bar.width = kWidgetSeparation * static_cast<float>(model.prizes.size());
  lane.width = *bar.width + kRightPadding;
  marks.Fill(model.prizes);

  travel.SetShown(model.journey != eJourney::NONE);
  travel.state = model.journey == eJourney::WAITS ? State::Disabled : State::None;
  if (model.journey == eJourney::WAITS) {
    travel.Set("⏳",
               core::StringExtensions::Fill(_texts->Get("UI_STARTS_IN", "UI"), model.timeToStart));
  } else if (model.journey == eJourney::TO_EVENT) {
    travel.Set("🏮", _texts->Get("UI_TO_FESTIVAL", "UI"));
  } else {
    travel.Set("🏠", _texts->Get("UI_BACK_HOME", "UI"));
  }
}

// What it does

void RotatingEventsMenuController::InitializeInternal() {
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("event", [this] { ShowMenu(); });
  hud.SetCondition("event", [this] { return _models->HasMenu(); });
}

Tween RotatingEventsMenuController::ShowMenu() {
  menu->Fill(_models->GetMenuUIModel());
  return AmbervineMenuController::ShowMenu();
}

void RotatingEventsMenuController::TickInternal(float) {
  menu->Fill(_models->GetMenuUIModel());
}

void RotatingEventsMenuController::SubscribeToEventsInternal() {
  Listen(menu->travel, [this] {
    if (_models->GetMenuUIModel().journey == eJourney::HOME) {
      _travel->TravelToMainCity();
    } else {
      _travel->TravelToEventCity();
    }
  });
}

void RotatingEventsMenuController::RefreshMainMenu() const {
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void RotatingEventsMenuController::OnRotatingEventReadyToShow(
    const liveops::RotatingEventController&) {
  RefreshMainMenu();
}

void RotatingEventsMenuController::OnRotatingEventFinished(
    const liveops::RotatingEventController&) {
  RefreshMainMenu();
}

}  // namespace ambervine::ui
