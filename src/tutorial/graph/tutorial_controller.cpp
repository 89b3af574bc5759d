/*
 * Runs a tutorial as a behaviour graph and reports its progress to the server and to analytics.
 * Enable picks the state to go on at and switches the graph on. At the end, the FinishTutorial
 * action calls Finish here, which clears the user's marks, and then OnFinished, which switches the
 * graph off and tells the owner. Progress and tracking are two separate levels, kept under
 * different ids.
 */
#include "tutorial/graph/tutorial_controller.h"

#include <optional>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "core/log/debug.h"
#include "engine/behaviour/behaviour.h"
#include "engine/objects/scene_object.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_model.h"
#include "tutorial/graph/tutorial_actions.h"
#include "tutorial/progress_call.h"

namespace ambervine::tutorial {

namespace {

/// A step that the tutorial can go on at, and that comes before the earliest one found so far.
ResumableTutorialStep* EarlierStep(BehaviourAction& action, std::optional<int> earliest) {
  auto* step = dynamic_cast<ResumableTutorialStep*>(&action);
  // The comparison is strict, so of two steps with the same number the first one found wins.
  bool isEarlier =
      step && step->ShouldResume() && (!earliest || step->Get(step->tutorialStep) < *earliest);
  return isEarlier ? step : nullptr;
}

}  // namespace

bool TutorialController::CanBeEnabled() const {
  // The setting counts in debug builds only.
  if (!fsm || (core::Debug::isDebugBuild() && _settings->TUTORIAL_DISABLED)) return false;
  auto condition = Object().Get<ITutorialCondition>();
  return (!condition || condition->CanEnableTutorial()) && !IsTutorialCompleted();
}

// Progress

int TutorialController::GetProgress() const {
  return _data->GetProgressLevel(progressId());
}

int TutorialController::GetTrackingProgress() const {
  // For the id "intro", progress is kept under "tutorial_intro" and tracking under
  // "tutorial_track_intro".
  return _data->GetProgressLevel(trackingProgressId());
}

bool TutorialController::SetProgress(int level) {
  // At progress 3, level 3 is refused and 4 is sent. Once the completed level is reached, nothing
  // more is.
  if (IsTutorialCompleted() || (level != COMPLETED_PROGRESS_LEVEL && level <= GetProgress())) {
    return false;
  }
  Send(progressId(), level);
  return true;
}

bool TutorialController::SetTrackingProgress(int level) {
  if (level <= GetTrackingProgress()) return false;
  Send(trackingProgressId(), level);
  return true;
}

void TutorialController::Send(const std::string& id, int level) const {
  _calls.Send<CallProgressSet>([&](CallProgressSet& call) {
    call.chapter(id);
    call.currentLevel(level);
  });
}

void TutorialController::TrackTutorialCompletion() const {
  _analytics->SendEvent(core::TutorialCompletionEvent(tutorialId));
}

void TutorialController::TrackStep(int step) {
  // With tracking at 2, step 5 sends events for 3, 4 and 5, then stores 5. A step of 2 or less
  // sends nothing.
  for (int next = GetTrackingProgress() + 1; next <= step; ++next) {
    _analytics->SendEvent(
        core::DesignEvent(std::to_string(next), {}, {"Tutorial", tutorialId}, 0.0f));
  }
  SetTrackingProgress(step);
}

// Its life

void TutorialController::Enable() {
  if (_isRunning) return;
  std::string state = PrepareStates();
  if (state.empty()) {
    // SetProgress answers false for a tutorial already completed, so its completion isn't tracked
    // again.
    if (SetProgress(COMPLETED_PROGRESS_LEVEL)) TrackTutorialCompletion();
    if (finishCallback) finishCallback();
    return;
  }
  // The user is marked before the graph starts, so the first actions already see the tutorial as
  // running.
  SetRunning(true);
  fsm->SetEnabled(true);
  // Enabling may already have brought the graph to this state; a jump would enter it twice.
  if (fsm->CurrentState() != state) fsm->JumpTo(state);
}

std::string TutorialController::PrepareStates() {
  std::string resumed;
  std::optional<int> earliest;
  for (const Behaviour::State& state : fsm->States()) {
    std::optional<int> last;
    bool canResume = true;
    for (const auto& action : state.actions) {
      if (auto* end = dynamic_cast<FinishTutorial*>(action.get())) {
        end->finishCallback = [this] { OnFinished(); };
      }
      auto* step = EarlierStep(*action, earliest);
      // One action that isn't an earlier resumable step rules the state out. The loop still runs
      // on, so that a FinishTutorial further down gets its callback.
      canResume = canResume && step;
      if (canResume) last = step->Get(step->tutorialStep);
    }
    if (!canResume) continue;
    resumed = state.description->name;
    earliest = last;
  }
  return resumed;
}

void TutorialController::OnFinished() {
  Stop();
  if (finishCallback) finishCallback();
}

void TutorialController::Stop() {
  _isRunning = false;
  if (fsm) fsm->SetEnabled(false);
}

void TutorialController::SetRunning(bool isRunning) {
  _isRunning = isRunning;
  _user->isTutorialRunning = isRunning;
  _user->currentTutorialId = isRunning ? tutorialId : "";
}

void TutorialController::Disable() {
  // Another tutorial may be the current one by now; its marks on the user must stay.
  if (_user->currentTutorialId == tutorialId) SetRunning(false);
  Stop();
}

void TutorialController::Finish() {
  _user->currentTutorialId.clear();
  _user->isTutorialRunning = false;
  TrackTutorialCompletion();
}

void TutorialController::SkipTutorial() {
  if (!fsm) return;
  std::optional<int> earliest;
  FinishTutorial* end = nullptr;
  for (const Behaviour::State& state : fsm->States()) {
    for (const auto& action : state.actions) {
      // Here one fitting step is enough for a state to count, whatever other actions stand beside
      // it.
      if (auto* step = EarlierStep(*action, earliest)) {
        earliest = step->Get(step->tutorialStep);
        break;
      }
      if (!end) end = dynamic_cast<FinishTutorial*>(action.get());
    }
  }
  // A second pass, since the earliest step is known only after all states were seen. With 3 as the
  // earliest, steps 3, 4 and 7 are skipped and 2 is left alone.
  for (const Behaviour::State& state : fsm->States()) {
    for (const auto& action : state.actions) {
      auto* step = dynamic_cast<ResumableTutorialStep*>(action.get());
      if (earliest && step && step->Get(step->tutorialStep) >= *earliest) step->SkipTutorialStep();
    }
  }
  if (end) end->DoFinishTutorial();
}

}  // namespace ambervine::tutorial
