/*
 * Runs a tutorial controller as a task, and can stop all such tasks.
 */
#include "tutorial/graph/tutorial_tasks.h"

#include "engine/base/if_there.h"
#include "engine/objects/scenes.h"

namespace ambervine::tutorial {

void TaskInitTutorial::DoStart() {
  if (!controller || !controller->CanBeEnabled()) return Complete();
  // Set before Enable, so a tutorial that finishes at once still completes the task.
  controller->finishCallback = IfThere(this, [this] { Complete(); });
  controller->Enable();
}

void TaskInitTutorial::StopTutorial() {
  if (!controller) return;
  controller->ResetTutorial();
  controller->Disable();
}

void TaskStopAllTutorials::DoStart() {
  for (const auto& task : _scenes->FindAll<TaskInitTutorial>()) task->StopTutorial();
  Complete();
}

}  // namespace ambervine::tutorial
