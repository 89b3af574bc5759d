/*
 * Runs the first lesson as a behaviour graph whose steps write their text into the town's menu.
 * The lesson's progress is a number: a step compares it with its own to see whether to resume
 * there, and skipping raises it to that step.
 */
#include "sample/town/town_lesson.h"

#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/objects/scene.h"
#include "generic/buildings/building_system.h"
#include "sample/town/city_building_menu.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/graph/tutorial_tasks.h"

namespace ambervine::sample {

DERIVED_RECORD_FIELDS(TownStep, tutorial::ResumableTutorialStep, text)

bool TownLesson::CanEnableTutorial() const {
  // Progress of 0 or more means the lesson has begun, so it may go on although the town has
  // buildings by now.
  return GetProgress() >= 0 || _buildings->buildings().empty();
}

void TownLesson::ResetTutorial() {
  // A lesson that isn't running leaves the filter as it is.
  if (isRunning()) _input->SetFilter({});
}

TownLesson& TownStep::Lesson() const {
  // Needs a `TownLesson` on the graph's own object, as `AddTownLesson` arranges.
  return *Object().Get<TownLesson>();
}

void TownStep::OnEnter() {
  _town->lessonText.text = text;
  // The step ends at once, but its text stays on the label until another replaces it.
  Finish();
}

bool TownStep::ShouldResume() const {
  // With progress 2, step 3 resumes and step 2 doesn't.
  return Lesson().GetProgress() < Get(tutorialStep);
}

void TownStep::SkipTutorialStep() {
  Lesson().SetProgress(Get(tutorialStep));
}

TownLesson& AddTownLesson(Scene& scene) {
  SceneObject& object = scene.Create("Lesson");
  auto& graph = object.Add<Behaviour>();
  // Disabled before it gets its graph, so that the lesson doesn't start by itself.
  graph.SetEnabled(false);
  graph.SetGraph(LoadBehaviourGraph(scene.Services().Get<Assets>(), "template/lesson"));
  auto& lesson = object.Add<TownLesson>();
  lesson.fsm = graph;
  scene.Services().Install(
      tutorial::DITutorialControllersInstaller{{Ref<tutorial::TutorialController>(lesson)}});
  return lesson;
}

}  // namespace ambervine::sample
