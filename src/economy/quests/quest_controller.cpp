/*
 * Measures the goals of a quest, writes their progress into the server's record and tells
 * listeners what has changed or been completed. Initialize finds the checkers, loads the saved
 * starts and measures; after that RefreshProgressAll measures again, and SyncWithServer takes over
 * a new record. A goal's amount is what its checker gives less its start, which
 * SetGoalsStartAmount takes once and Save keeps. For quests resolved at the server nothing is
 * measured or saved, and completion is read from the record.
 */
#include "economy/quests/quest_controller.h"

#include <algorithm>
#include <cstdint>
#include <exception>
#include <limits>
#include <utility>

#include "core/formatting/number_formatting.h"
#include "economy/quests/goal_checkers.h"
#include "economy/quests/quest_system.h"
#include "economy/quests/quests_events.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::economy {

RECORD_FIELDS(QuestSaveData, id, templateId, goalStartAmount, captured, counted, city, run, isOwed,
              group)

/// Saves may have any number.
static int Difference(std::int64_t amount, std::int64_t start) {
  using Limits = std::numeric_limits<int>;
  // The subtraction runs in 64 bits, so it can't overflow for two ints: 2000000000 less
  // -2000000000 is 4000000000, clamped to 2147483647.
  return static_cast<int>(std::clamp<std::int64_t>(amount - start, Limits::min(), Limits::max()));
}

// Completion starts from the record, so a quest that was complete before isn't announced again by
// the first refresh. It is read from the member because the parameter has been moved from.
QuestController::QuestController(State state, Definition definition)
    : _state(std::move(state)),
      _definition(std::move(definition)),
      _isCompleted(_state->is_completed.Value()) {}

const std::string& QuestController::Id() const {
  return _state->id;
}

bool QuestController::IsResolvedAtServer() const {
  return _definition->resolved_at_server;
}

bool QuestController::IsClaimed() const {
  return _state->is_claimed.Value();
}

void QuestController::Initialize() {
  if (IsResolvedAtServer()) return;
  _goals.resize(_definition->goal_check.size());
  for (std::size_t i = 0; i < _goals.size(); ++i) {
    const std::string& check = _definition->goal_check[i];
    try {
      // Caught goal by goal, so one unknown check doesn't keep the others from being set up.
      _goals[i].checker = &_container->Get<IGoalChecker>(check);
    } catch (const std::exception& error) {
      Log::Error("QuestController GoalChecker " + check +
                 " can't be initialized (not found?), in quest " + _definition->id + " Exception " +
                 error.what());
    }
    if (i < _state->progress.size()) _goals[i].progress = _state->progress[i];
  }
  // Load must come after the checkers are found, because it measures, and before the refresh,
  // which needs the starts.
  if (const QuestSaveData* saved = _saved->QuestsPersistentData.Find(Id())) Load(*saved);
  RefreshProgressAll();
}

bool QuestController::IsCompleted() const {
  return IsResolvedAtServer() ? _state->is_completed.Value() : _isCompleted;
}

int QuestController::Measure(std::size_t index) const {
  const IGoalChecker* checker = _goals[index].checker;
  const auto& parameters = _definition->goal_parameter;
  return checker && index < parameters.size() ? checker->GetActualValue(parameters[index]) : 0;
}

// With start 40, target 10 and 47 measured, the amount is 7 and the progress 0.7. The first
// measurement isn't reported as a change, since there is no earlier amount. A goal is announced
// when its progress passes from below 1 to 1.
bool QuestController::RefreshProgress(std::size_t index) {
  Goal& goal = _goals[index];
  const std::vector<int>& targets = _definition->goal_value;
  auto target = static_cast<float>(index < targets.size() ? targets[index] : 0);
  float amount = static_cast<float>(Measure(index)) - static_cast<float>(goal.start);
  float before = goal.progress;
  bool hasChanged = goal.amount && *goal.amount != amount;
  if (goal.amount != amount) {
    goal.amount = amount;
    float shown = std::min(amount, target);
    // Amounts above the target are cut to it, so progress ends at 1; a target of 0 is complete at
    // once and isn't divided by.
    goal.progress = target == 0 ? 1 : shown / target;
    goal.visualProgress =
        core::FloatExtensions::ToText(shown) + "/" + core::FloatExtensions::ToText(target);
    // Written before the events below, so that listeners find the new progress in the record.
    WriteState();
  }
  if (hasChanged) _events->OnQuestValueChanged(*this);
  bool isComplete = goal.progress >= 1;
  if (isComplete && before < 1) _events->OnQuestGoalCompleted(*this);
  return isComplete;
}

void QuestController::RefreshProgressAll() {
  if (IsResolvedAtServer()) return;
  bool isComplete = true;
  // RefreshProgress stands left of the && so that it still runs after an incomplete goal. Without
  // goals the quest is complete.
  for (std::size_t i = 0; i < _goals.size(); ++i) isComplete = RefreshProgress(i) && isComplete;
  bool isNews = isComplete && !_isCompleted;
  _isCompleted = isComplete;
  WriteState();
  if (isNews) _events->OnQuestComplete(*this);
}

void QuestController::WriteState() const {
  if (IsResolvedAtServer()) return;
  _state->progress.resize(_goals.size());
  _state->visual_progress.resize(_goals.size());
  _state->GoalStartAmount.resize(_goals.size());
  for (std::size_t i = 0; i < _goals.size(); ++i) {
    _state->progress[i] = _goals[i].progress;
    _state->visual_progress[i] = _goals[i].visualProgress;
    _state->GoalStartAmount[i] = _goals[i].start;
  }
  _state->is_completed.Set(_isCompleted);
}

void QuestController::SyncWithServer(State state) {
  _state = std::move(state);
  // The new record may lack what was measured, so it is written back without measuring again. A
  // quest that the server resolves is announced here, once, by the exchange.
  if (!IsResolvedAtServer()) return WriteState();
  if (IsCompleted() && !std::exchange(_isCompleted, true)) _events->OnQuestComplete(*this);
}

bool QuestController::CountsForItself(std::size_t index) const {
  const std::vector<std::string>& contexts = _definition->goal_context;
  return index < contexts.size() && contexts[index] == "QUEST";
}

void QuestController::SetGoalsStartAmount() {
  if (IsResolvedAtServer() || std::exchange(_isCaptured, true)) return;
  for (std::size_t i = 0; i < _goals.size(); ++i) {
    Goal& goal = _goals[i];
    // If 120 is measured now, the start becomes 120 and the amount 0. A positive start that was
    // loaded is kept, as are goals that count from the beginning.
    if (goal.start <= 0 && CountsForItself(i)) goal.start = Measure(i);
  }
  Save();
  RefreshProgressAll();
}

void QuestController::Save() const {
  if (IsResolvedAtServer()) return;
  QuestSaveData saveData;
  saveData.id = Id();
  saveData.templateId = _definition->id;
  saveData.captured = _isCaptured;
  for (std::size_t i = 0; i < _goals.size(); ++i) {
    saveData.goalStartAmount.push_back(_goals[i].start);
    saveData.counted.push_back(Difference(Measure(i), _goals[i].start));
  }
  // Replaces the whole entry, so city, run, isOwed and group return to their defaults.
  _saved->QuestsPersistentData[Id()] = std::move(saveData);
}

void QuestController::Load(const QuestSaveData& saveData) {
  _isCaptured = saveData.captured;
  for (std::size_t i = 0; i < std::min(_goals.size(), saveData.goalStartAmount.size()); ++i) {
    // What was done in other cities since then doesn't count.
    bool goesOn = _isCaptured && CountsForItself(i) && i < saveData.counted.size();
    // Saved with 5 counted and now measuring 180, the goal starts from 175 and still stands at 5.
    // Other goals take their saved start unchanged.
    _goals[i].start =
        goesOn ? Difference(Measure(i), saveData.counted[i]) : saveData.goalStartAmount[i];
  }
}

}  // namespace ambervine::economy
