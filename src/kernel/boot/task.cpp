/*
 * Carries a task from its start to its completion. `WaitDependencies` resets it and starts a
 * routine that polls the dependencies; once they are complete, `TryStart` calls `DoStart`, and the
 * subclass reports back through `Complete`. Tasks don't notify each other: `IsCompleted` is the
 * shared state that dependents and the manager look at.
 */
#include "kernel/boot/task.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"
#include "kernel/boot/task_manager.h"

namespace ambervine::kernel {

RECORD_FIELDS(TaskManagerSettings, _checkCompletedTaskInterval, _enableTaskLogs)

std::string Task::ToString() const {
  return Object().Name();
}

void Task::WriteLog(const std::string& line) const {
  if (_settings->enableTaskLogs()) Log::Info("#Tasks# " + line);
}

void Task::Reset() {
  Progress = 0;
  IsCompleted = false;
  // Ends a wait or work left from an earlier start, which could otherwise complete the task in the
  // middle of the new one. `DoStop` comes after it, when the flags are already cleared.
  StopRoutines();
  DoStop();
}

void Task::WaitDependencies() {
  WriteLog("Task " + ToString() + " is now waiting for its dependencies to complete.");
  Reset();
  StartRoutine(StartWhenReady());
}

void Task::StopTask() {
  Reset();
}

Routine Task::StartWhenReady() {
  if (!HasAllDependenciesCompleted(dependencies)) {
    WriteLog("Task " + ToString() + " can't start because some dependencies have not completed.");
    do {
      // Dependencies are polled, so a task may start up to about one interval after the last of
      // them has completed. A circle of dependencies would wait here for ever.
      co_await Seconds(_settings->checkCompletedTaskInterval());
    } while (!HasAllDependenciesCompleted(dependencies));
  }
  WriteLog("Dependencies for task " + ToString() + " have completed and now can start.");
  startTime = static_cast<float>(_clock->RealTime());
  TryStart();
}

void Task::TryStart() {
  WriteLog(ToString() + " started at " + std::to_string(startTime));
  if (dontRunAgain) {
    // Goes through the virtual `Complete`, so an override of it runs although the work is skipped.
    Complete();
  } else {
    DoStart();
  }
}

void Task::Complete() {
  Progress = 1;
  IsCompleted = true;
  auto now = static_cast<float>(_clock->RealTime());
  // With the manager started at 10, the task at 12 and now at 15, the duration is 3 and the total
  // 5. The duration leaves out the wait for dependencies.
  WriteLog(
      ToString() + " completed. Start: " + std::to_string(startTime) +
      " Duration:" + std::to_string(now - startTime) + " IsBoot: " + (isBoot ? "True" : "False") +
      " Total duration: " + std::to_string(now - (TaskManager ? TaskManager->startTime() : 0)));
}

bool Task::HasAllDependenciesCompleted(const std::vector<Ref<Task>>& tasks) const {
  // Null entries are passed over, so an empty list, or one whose tasks are all gone, counts as
  // completed.
  auto open = std::find_if(tasks.begin(), tasks.end(),
                           [](const Ref<Task>& task) { return task && !task->IsCompleted; });
  if (open == tasks.end()) return true;
  WriteLog("Task " + (*open)->ToString() + " has not yet finished, and is a dependency for task " +
           ToString());
  return false;
}

bool Task::HasDependency(const Ref<Task>& task) const {
  return std::find(dependencies.begin(), dependencies.end(), task) != dependencies.end();
}

bool Task::AddDependency(const Ref<Task>& task) {
  if (HasDependency(task)) {
    Log::Warning("#Tasks Editor# Task " + ToString() + " already depends on " + task->ToString() +
                 ". Ignoring dependency addition");
    return false;
  }
  dependencies.push_back(task);
  Log::Info("#Tasks# Task " + ToString() + " now depends on " + task->ToString());
  return true;
}

bool Task::RemoveDependency(Ref<Task> task) {
  if (!HasDependency(task)) {
    Log::Warning("#Tasks Editor# Task " + ToString() + " does not depend on " + task->ToString() +
                 ". Ignoring remove.");
    return false;
  }
  std::erase(dependencies, task);
  Log::Info("#Tasks# Task " + ToString() + " no longer depends on " + task->ToString());
  return true;
}

void TaskCacheable::DoStart() {
  if (alreadyCompleted) {
    // Named with its class to bypass the override, which has nothing left to record.
    Task::Complete();
  } else {
    DoStartCache();
  }
}

void TaskCacheable::Complete() {
  // `Reset` leaves this flag alone, so it outlasts restarts of the task, unlike `IsCompleted`.
  alreadyCompleted = true;
  Task::Complete();
}

}  // namespace ambervine::kernel
