/*
 * Runs a scene's enter or exit tasks, stopping both groups first so that the two never overlap
 * when started from here.
 */
#include "kernel/boot/scene_controller.h"

#include "kernel/boot/task_manager.h"

namespace ambervine::kernel {

void SceneController::StopTasks() {
  if (enterTasks) enterTasks->StopTasks();
  if (exitTasks) exitTasks->StopTasks();
}

void SceneController::Enter() {
  StopTasks();
  if (enterTasks) enterTasks->StartTasks();
}

void SceneController::Exit() {
  StopTasks();
  if (exitTasks) exitTasks->StartTasks();
}

Routine SceneController::StartAndWait(Ref<TaskManager> tasks) {
  StopTasks();
  if (!tasks) co_return;
  // This clears the manager's boot flag before the loop reads it, so an earlier run can't end the
  // wait.
  tasks->StartTasks();
  while (tasks && !tasks->bootCompleted()) co_await NextFrame();
}

Routine SceneController::EnterAndWait() {
  return StartAndWait(enterTasks);
}
Routine SceneController::ExitAndWait() {
  return StartAndWait(exitTasks);
}

}  // namespace ambervine::kernel
