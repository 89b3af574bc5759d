/*
 * Starts a group of tasks together and leaves their order to their dependencies. A routine then
 * polls the boot tasks and announces the end of loading on the bus; other tasks may still be
 * running by then.
 */
#include "kernel/boot/task_manager.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/objects/scenes.h"
#include "kernel/bus/events.h"

namespace ambervine::kernel {

void TaskManager::StartTasks() {
  _bootCompleted = false;
  _startTime = static_cast<float>(_clock->RealTime());
  _bus->Notify(LoadingStartEvent(_startTime));
  if (taskContainer) tasks = taskContainer->GetAllInChildren<Task>();
  // A copy, so that both loops go through the same tasks even if a task that starts changes the
  // list.
  const std::vector<Ref<Task>> started = tasks;
  // What an earlier run completed must not open the way for a task that comes first in the list.
  for (const Ref<Task>& task : started) {
    if (task) task->IsCompleted = false;
  }
  for (const Ref<Task>& task : started) {
    if (!task) continue;
    task->TaskManager = this;
    task->WaitDependencies();
  }
  StartRoutine(WaitForBoot());
}

Routine TaskManager::WaitForBoot() {
  auto isOpen = [](const Ref<Task>& task) { return task && task->isBoot && !task->IsCompleted; };
  // Waits one interval before the first look, so even a group without boot tasks doesn't complete
  // within `StartTasks`.
  do {
    co_await Seconds(_settings->checkCompletedTaskInterval());
  } while (std::any_of(tasks.begin(), tasks.end(), isOpen));
  _bootCompleted = true;
  auto now = static_cast<float>(_clock->RealTime());
  _bus->Notify(LoadingEndEvent(now, now - _startTime, _scenes->Main().Name()));
  OnBootTasksCompleted();
}

void TaskManager::StopTasks() {
  // Ends `WaitForBoot` too, so a stopped run doesn't announce its end.
  StopRoutines();
  for (const Ref<Task>& task : tasks) {
    if (task) task->StopTask();
  }
}

float TaskManager::GetBootProgress() const {
  float progress = 0, maximum = 0;
  for (const Ref<Task>& task : tasks) {
    if (!task || !task->isBoot) continue;
    progress += task->Progress;
    maximum += task->MaxProgress;
  }
  // The test for 0 also covers a group without boot tasks, where the division would be 0 by 0.
  // With four boot tasks of weight 1, one completed and the rest at 0, the result is 0.25.
  return progress == 0 ? 0 : progress / maximum;
}

}  // namespace ambervine::kernel
