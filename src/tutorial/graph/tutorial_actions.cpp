/*
 * Actions that a tutorial's graph runs on entering a state: filtering input, playing sounds,
 * reporting progress and ending the tutorial. Most pass their values to a service or to the
 * TutorialController on the graph's own object, then call Finish to tell the graph that they are
 * done.
 */
#include "tutorial/graph/tutorial_actions.h"

#include "core/audio/sound_service.h"
#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/objects/scene_object.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/graph/tutorial_controller.h"

namespace ambervine::tutorial {

DERIVED_RECORD_FIELDS(ResumableTutorialStep, BehaviourAction, tutorialStep)
RECORD_DESCRIPTION(TutorialAction) {
  record.DerivesFrom<BehaviourAction>();
}
RECORD_DESCRIPTION(FinishTutorial) {
  record.DerivesFrom<TutorialAction>();
}
DERIVED_RECORD_FIELDS(FilterInput, TutorialAction, clickableObject, clickableWithoutCallbackObjects)
RECORD_DESCRIPTION(UnfilterInput) {
  record.DerivesFrom<TutorialAction>();
}
DERIVED_RECORD_FIELDS(PlaySound, TutorialAction, soundName)
DERIVED_RECORD_FIELDS(SetTutorialProgress, TutorialAction, progressLevel)
DERIVED_RECORD_FIELDS(TrackTutorialStep, TutorialAction, tutorialStep)

TutorialController& TutorialAction::Controller() const {
  return *Object().Get<TutorialController>();
}

void FinishTutorial::OnEnter() {
  // Comes first because the callback at the end of DoFinishTutorial, set by TutorialController,
  // switches this graph off.
  Finish();
  DoFinishTutorial();
}

// Apart from OnEnter, SkipTutorial calls this directly, without entering the state.
void FinishTutorial::DoFinishTutorial() {
  _input->SetFilter({});
  Controller().Finish();
  if (finishCallback) finishCallback();
}

void FilterInput::OnEnter() {
  ui::IFilteredInputModule::Filter filter{.clickableObject = Get(clickableObject)};
  for (const auto& name : clickableWithoutCallbackObjects) {
    filter.clickableWithoutCallbackObjects.push_back(Get(name));
  }
  // The input module keeps these callbacks, perhaps longer than the graph lives; they hold a Ref
  // and check it before sending.
  auto send = [graph = Ref<Behaviour>(Owner())](const char* event) {
    return [graph, event] {
      if (graph) graph->SendEvent(event);
    };
  };
  filter.onTouchHandled = send("OnTouchHandled");
  filter.onTouchUnhandled = send("OnTouchUnhandled");
  _input->SetFilter(std::move(filter));
  Finish();
}

void UnfilterInput::OnEnter() {
  _input->SetFilter({});
  Finish();
}

void PlaySound::OnEnter() {
  _sounds->PlaySound(Get(soundName));
  Finish();
}

void SetTutorialProgress::OnEnter() {
  // The controller refuses a level that isn't higher than the present one; the action finishes all
  // the same.
  Controller().SetProgress(Get(progressLevel));
  Finish();
}

void TrackTutorialStep::OnEnter() {
  Controller().TrackStep(Get(tutorialStep));
  Finish();
}

}  // namespace ambervine::tutorial
