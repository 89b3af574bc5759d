/*
 * Leads events from their announcement to their end, and keeps them in the save. Loading ends the
 * saved runs that are out of date, makes those that the game data names, and then restores the
 * saved progress. Tick() moves runs through their states, tells the listeners, and turns the
 * prizes of a finished run into debts of the rewards service. _events owns the controllers and
 * _current points to one of them, so it must be chosen again when a run is added or erased.
 */
#include "liveops/events/rotating_events_system.h"

#include <algorithm>
#include <limits>

#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "liveops/events/event_progress.h"
#include "liveops/events/event_rewards.h"
#include "liveops/events/simulated_events.h"
#include "shell/clock/time_service.h"
#include "shell/data/game_static_model.h"
#include "shell/globals/globals_system.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

RECORD_FIELDS(RotatingEventPersistentModel, uniqueID, templateID, claimedRewards, finishTimestamp,
              showTimestamp, startTimestamp)

namespace {

constexpr const char* kEvents = "events";
constexpr const char* kOwedRewards = "owedRewards";

shell::RotatingEventGameDynamicModel RunOf(const RotatingEventPersistentModel& saved) {
  // The values go by position, and the start comes before the show time. A save holds the run's
  // own times, so it can be rebuilt when the game data names another.
  return {saved.uniqueID, saved.templateID, saved.startTimestamp, saved.showTimestamp,
          saved.finishTimestamp};
}

RotatingEventPersistentModel FromValue(const Value& record) {
  RotatingEventPersistentModel saved;
  FillFromSaved(record, saved);
  return saved;
}

}  // namespace

const RotatingEventRewardModel* RotatingEventRewardCallback::GetPrize(
    const std::string& rewardId) const {
  // The pointer leads into Prizes and lives no longer than this result, which ClaimRewards() keeps
  // on its stack: a callback mustn't store it.
  auto prize = std::ranges::find(Prizes, rewardId, &RotatingEventRewardModel::ID);
  if (prize != Prizes.end()) return &*prize;
  Log::Error("#RotatingEvents# Tried to get prize with reward ID " + rewardId +
             " but none was found.");
  return nullptr;
}

// The game data

std::shared_ptr<const RotatingEventGameStaticModel> RotatingEventsSystem::GetStaticModel(
    const std::string& id) const {
  const auto* found = _templates->Find(id);
  if (!found) Log::Error("#ROTATING_EVENTS# could not find event with id = " + id);
  return found ? *found : nullptr;
}

const RotatingEventRewardGameStaticModel* RotatingEventsSystem::GetReward(
    const std::string& id) const {
  const auto* found = _rewards->Get(id);
  if (!found) Log::Error("#ROTATING_EVENTS# could not find reward with id = " + id);
  return found;
}

std::optional<shell::RotatingEventGameDynamicModel> RotatingEventsSystem::FindRun(
    const std::string& templateId) const {
  // A simulation replaces the run from the game data altogether, also for templates that it
  // doesn't name.
  if (_settings->simulateEvent) return _settings->FindRun(templateId, _time->RealTime());
  const auto& run = _dynamicData->rotatingEvent;
  // The data holds one run at a time, so other templates have none.
  return run && run->templateID == templateId ? std::optional(*run) : std::nullopt;
}

bool RotatingEventsSystem::AreEventsEnabled() const {
  if (_settings->forceEnableEvents) return true;
  int days = DAYS_TO_UNLOCK_FALLBACK_VALUE;
  if (_globals->HasKey(ROTATING_EVENTS_DAYS_TO_UNLOCK_ID)) {
    days = _globals->GetInt(ROTATING_EVENTS_DAYS_TO_UNLOCK_ID);
  } else {
    Log::Error("#ROTATING_EVENTS# could not find global with id = " +
               std::string(ROTATING_EVENTS_DAYS_TO_UNLOCK_ID) + ", using " + std::to_string(days) +
               " as a default value");
  }
  // With 3 days to unlock, events begin for a player whose first session was 3 days ago.
  return _sessions->GetDaysSinceFirstSession() >= days;
}

// The events

void RotatingEventsSystem::Initialize() {
  // It points into _events, so it goes before the table is cleared.
  _current = nullptr;
  _events.clear();
  _kept = {};
  _rewardsService->SetOwed({});
  _missed.clear();
  // UpdateEventsAvailability() does nothing while this is true, so without this line the next load
  // would make no runs from the game data.
  _isEnabled = false;
}

std::unique_ptr<RotatingEventController> RotatingEventsSystem::MakeEvent(const Run& run) const {
  auto event = GetStaticModel(run.templateID);
  if (!event) return nullptr;
  std::vector<RotatingEventRewardModel> rewards;
  for (std::size_t i = 0; i < event->rewards.size(); ++i) {
    const RotatingEventRewardGameStaticModel* reward = GetReward(event->rewards[i]);
    // One unknown reward drops the whole event, rather than showing it with a goal missing.
    if (!reward) return nullptr;
    // Prizes without a goal of their own have the first one.
    auto goalOf = [i](const auto& list) {
      using T = std::decay_t<decltype(list.front())>;
      // With three prizes and goals of 10 and 20, the third prize gets 10. An empty list gives an
      // empty name or 0.
      return list.empty() ? T{} : list[i < list.size() ? i : 0];
    };
    rewards.push_back({.ID = reward->id,
                       .Type = reward->type,
                       .InternalID = reward->internalID,
                       .Amount = static_cast<double>(reward->amount),
                       .ObjectiveName = goalOf(event->goalsNames),
                       .ObjectiveGoal = goalOf(event->goalsValues)});
  }
  auto controller = _factory.Create(event, run, std::move(rewards));
  // Marks what the statistics have reached already. EndOldRun() relies on it to find the prizes
  // that were earned.
  controller->Objectives().Refresh();
  return controller;
}

RotatingEventController* RotatingEventsSystem::AddEvent(const Run& run) {
  // Loading comes here twice for the same run, first from the game data and then from the save;
  // the second call has to get the controller that exists.
  if (RotatingEventController* there = FindEvent(run.id)) return there;
  auto made = MakeEvent(run);
  if (!made) return nullptr;
  // The entry is added after the controller was made, so a failure leaves no empty one behind.
  Event& event = _events[run.id];
  event.controller = std::move(made);
  // The state follows the clock, so that a run joined halfway starts as ACTIVE and its earlier
  // steps aren't told again.
  if (event.controller->IsActive()) {
    event.state = eEventState::ACTIVE;
  } else if (event.controller->TimeToShow() > 0) {
    event.state = eEventState::NOT_SHOWN;
  } else if (event.controller->TimeToStart() > 0) {
    event.state = eEventState::SHOWN;
  }
  return event.controller.get();
}

RotatingEventController* RotatingEventsSystem::FindEvent(const std::string& uniqueId) const {
  const Event* event = _events.Find(uniqueId);
  return event ? event->controller.get() : nullptr;
}

bool RotatingEventsSystem::HasAnyActiveEvent() const {
  return _isEnabled && _current && _current->IsActive();
}

std::optional<int> RotatingEventsSystem::SecondsToNextEvent() const {
  if (!_isEnabled) return std::nullopt;
  if (HasAnyActiveEvent()) return 0;
  if (_current && _current->TimeToStart() > 0) return _current->TimeToStart();
  const auto& run = _dynamicData->rotatingEvent;
  // With no run active or about to start, the game data may still name the next start: 1500 at a
  // time of 1400 gives 100 seconds. Without one, or when it has passed, the answer is empty.
  const std::int64_t wait = run ? run->nextStartTimestamp - _time->RealTime() : 0;
  return wait > 0 ? std::optional(static_cast<int>(wait)) : std::nullopt;
}

std::string RotatingEventsSystem::EventCityId() const {
  return _current ? _current->StaticModel().cityId : "";
}

void RotatingEventsSystem::ChooseCurrentEvent() {
  _current = nullptr;
  int soonest = std::numeric_limits<int>::max();
  for (const auto& [id, event] : _events) {
    RotatingEventController* controller = event.controller.get();
    if (controller->ShouldEraseProgressData()) continue;
    // A finished run that still has prizes to claim goes before the others, since Tick() pays out
    // the current one.
    if (controller->HasFinished()) {
      _current = controller;
      return;
    }
    if (controller->IsActive()) {
      _current = controller;
    } else if (controller->TimeToStart() < soonest) {
      _current = controller;
      soonest = controller->TimeToStart();
    }
  }
}

void RotatingEventsSystem::RefreshCurrentEventObjectives() {
  if (_current) {
    const auto& prizes = _current->Objectives().Rewards();
    auto before = _current->Objectives().ObjectivesCompleted();
    _current->Objectives().Refresh();
    // Goals are reached in order, so the counts are indexes too: from 1 to 3 reached, the
    // listeners hear of prizes[1] and prizes[2].
    for (int i = before; i < _current->Objectives().ObjectivesCompleted(); ++i) {
      _listeners.Tell(&IRotatingEventsEventsListener::OnPrizeReached,
                      prizes[static_cast<std::size_t>(i)]);
    }
  }
  // Told without a current event as well, so that listeners can clear what they show.
  _listeners.Tell(&IRotatingEventsEventsListener::OnObjectivesRefreshed);
}

// Their course

void RotatingEventsSystem::AdvanceEvents(eEventState state) {
  struct Step {
    int (RotatingEventController::*timeLeft)() const;
    void (IRotatingEventsEventsListener::*tell)(const RotatingEventController&);
    const char* text;
  };
  using Controller = RotatingEventController;
  using Listener = IRotatingEventsEventsListener;
  // Indexed by the value of the state that a run leaves, so the order must match eEventState.
  static constexpr Step steps[] = {
      {&Controller::TimeToShow, &Listener::OnRotatingEventReadyToShow, " ready to show"},
      {&Controller::TimeToStart, &Listener::OnRotatingEventStarted, " started"},
      {&Controller::TimeToFinish, &Listener::OnRotatingEventFinished, " finished"}};
  const Step& step = steps[static_cast<int>(state)];
  std::vector<std::string> due;  // who hears of one may end it
  for (const auto& [id, event] : _events) {
    if (event.state == state && (event.controller.get()->*step.timeLeft)() <= 0) due.push_back(id);
  }
  for (const std::string& id : due) {
    // Looked up again, because a listener that heard of an earlier one may have erased it.
    Event* event = _events.Find(id);
    if (!event) continue;
    const Controller& controller = *event->controller;
    // Set before the listeners are told, so that the step isn't due again if one of them leads
    // back here.
    event->state = static_cast<eEventState>(static_cast<int>(state) + 1);
    Log::Info("#ROTATING_EVENTS# event with id = " + controller.EventID() + step.text);
    _listeners.Tell(step.tell, controller);
    // A listener may have ended the event, so `controller` mustn't be used after the call above.
    ChooseCurrentEvent();
  }
}

void RotatingEventsSystem::Tick(float deltaTime) {
  if (_isEnabled) {
    // In the order of the course: a run whose times have all passed since the last tick goes
    // through its three steps in this one.
    for (eEventState state : {eEventState::NOT_SHOWN, eEventState::SHOWN, eEventState::ACTIVE}) {
      AdvanceEvents(state);
    }
  }
  // In the event's city the player still sees what he has reached.
  if (_current && _current->HasFinished() && !_city->IsEvent()) {
    ClaimRewards(_current->UniqueID(), nullptr);
  }
  _rewardsService->Tick(deltaTime);
}

void RotatingEventsSystem::ClaimRewards(const std::string& uniqueId, const OnClaimed& onClaimed) {
  RotatingEventRewardCallback result;
  const RotatingEventController* event = FindEvent(uniqueId);
  // For an unknown run or one that goes on, nothing changes, and the callback gets a result
  // without success.
  if (event && event->HasFinished()) {
    result.Success = true;
    // The loop works on copies: the mark as claimed goes out with the result, while the controller
    // itself is erased below.
    for (RotatingEventRewardModel reward : event->Objectives().Rewards()) {
      if (!reward.IsAchieved || std::exchange(reward.IsClaimed, true)) continue;
      _rewardsService->Owe(reward.ID, uniqueId);
      result.Prizes.push_back(std::move(reward));
    }
    // The prizes are noted as owed before this, as it resets the statistics and destroys the
    // controller. `uniqueId` may belong to that controller too, so it isn't read afterwards.
    EndEvent(*event);
    ChooseCurrentEvent();
  }
  if (onClaimed) onClaimed(result);
}

void RotatingEventsSystem::EndEvent(const RotatingEventController& event) {
  _progress->ResetEventProgress(&event.StaticModel());
  // The id is copied because it lives in the controller that is erased. `event` is gone after this
  // line, and _current may point to nothing until it is chosen again.
  _events.erase(std::string(event.UniqueID()));
}

// Saving and loading

Value RotatingEventsSystem::GenerateSaveModel() const {
  Value events = Value::Object();
  for (const auto& [id, event] : _events) {
    const RotatingEventController& controller = *event.controller;
    events.Set(id, ToValue(RotatingEventPersistentModel{
                       .uniqueID = id,
                       .templateID = controller.EventID(),
                       .claimedRewards = controller.Objectives().GetClaimedRewards(),
                       .finishTimestamp = controller.FinishTime(),
                       .showTimestamp = controller.ShowTime(),
                       .startTimestamp = controller.StartTime()}));
  }
  Value saved;
  // Records that loading has kept back are written together with the live runs.
  saved.Set(kEvents, _kept.With(std::move(events)));
  saved.Set(kOwedRewards, ToValue(_rewardsService->Owed()));
  return saved;
}

bool RotatingEventsSystem::LoadPersistentModel(const Value& saved) {
  OwedRewards owed;
  FillFromSaved(saved[kOwedRewards], owed);
  // Comes before the runs are looked at, since EndOldRun() adds to these debts and SetOwed() would
  // overwrite them.
  _rewardsService->SetOwed(std::move(owed));
  _over.clear();
  // Old runs end before new ones are made: both count the same statistics.
  _kept.Load(saved[kEvents], [this](const std::string&, const Value& record) {
    return EndOldRun(FromValue(record));
  });
  // Has to stand between the two passes: EndOldRun() may have put a saved run back into the game
  // data, from which the runs are made here.
  UpdateEventsAvailability();
  // The second pass takes the runs that EndOldRun() has left, and gives them back their claimed
  // prizes.
  _kept.Load(_kept.With(Value::Object()), [this](const std::string&, const Value& record) {
    return RestoreRun(FromValue(record));
  });
  ChooseCurrentEvent();
  return !_over.empty();
}

bool RotatingEventsSystem::WasSetBack(const RotatingEventPersistentModel& saved,
                                      const Run& named) const {
  const std::int64_t now = _time->RealTime();
  const bool hasBegun = named.startTimestamp <= now && now < named.finishTimestamp;
  // The saved run goes on if its end is still ahead and the named run isn't under way. At 150, a
  // saved run that ends at 200 stays when the other one lasts from 300 to 400, but gives way to
  // one from 140 to 240.
  return now < saved.finishTimestamp && !hasBegun;
}

bool RotatingEventsSystem::EndOldRun(const RotatingEventPersistentModel& saved) {
  // Such a record stands for no run, so there is nothing to pay or reset.
  if (saved.uniqueID == NOT_VALID_EVENT_ID) return true;
  const auto run = FindRun(saved.templateID);
  // The same run goes on, and RestoreRun() takes it up in the second pass.
  if (run && run->id == saved.uniqueID) return false;
  if (run && WasSetBack(saved, *run)) {
    // From here on the saved run is the one that FindRun() gives for its template, unless events
    // are simulated.
    _dynamicData->rotatingEvent = std::make_shared<Run>(RunOf(saved));
    return false;
  }
  // Made to settle the old run and then dropped: it doesn't enter _events. Claimed prizes are
  // marked first, or they would be owed a second time.
  if (auto event = MakeEvent(RunOf(saved))) {
    for (const std::string& id : saved.claimedRewards) event->Objectives().SetRewardAsClaimed(id);
    for (const std::string& id : event->GetUnclaimedRewards())
      _rewardsService->Owe(id, saved.uniqueID);
  }
  // Must follow the reckoning above, which reads the same statistics. A template that is gone
  // gives null, and then the managers are still dismissed.
  _progress->ResetEventProgress(_templates->Get(saved.templateID));
  _over = saved.templateID;
  return true;
}

bool RotatingEventsSystem::RestoreRun(const RotatingEventPersistentModel& saved) {
  // Gives the run made from the game data if its id is the same, and otherwise makes one with the
  // saved times.
  RotatingEventController* event = AddEvent(RunOf(saved));
  if (!event) return false;
  for (const std::string& id : saved.claimedRewards) event->Objectives().SetRewardAsClaimed(id);
  if (event->HasFinished()) _over = saved.templateID;
  // With prizes left, the finished run stays for Tick() to pay out. Otherwise it is erased here,
  // and `event` isn't valid any more.
  if (event->ShouldEraseProgressData()) EndEvent(*event);
  return true;
}

void RotatingEventsSystem::UpdateEventsAvailability() {
  // Once enabled, events stay so until Initialize(); a player who reaches the needed day while
  // playing gets them with a later call.
  if (_isEnabled) return;
  _isEnabled = AreEventsEnabled();
  if (!_isEnabled) return;
  for (const auto& [id, event] : *_templates) {
    if (const auto run = FindRun(id)) AddEvent(*run);
  }
}

void RotatingEventsSystem::PostLoad() {
  if (!_over.empty()) _progress->DismissManagers();  // the save has brought them back
}

bool RotatingEventsSystem::ShouldLoadPreviousEventProgress(
    const std::string& previousEventID) const {
  // Without a running event the current id is empty as well, so an empty one has to be ruled out
  // first.
  return !previousEventID.empty() && GetCurrentEventID() == previousEventID;
}

std::string RotatingEventsSystem::GetCurrentEventID() const {
  // A finished run has no id here, even while its prizes wait to be claimed.
  return _current && !_current->HasFinished() ? _current->UniqueID() : "";
}

}  // namespace ambervine::liveops
