#pragma once

#include <string>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/records/record.h"

namespace ambervine {
class Clock;
}

namespace ambervine::kernel {

class TaskManager;

struct TaskManagerSettings {
  float _checkCompletedTaskInterval = 0.016f;  // seconds between two looks at what must be complete
  bool _enableTaskLogs = false;

  float checkCompletedTaskInterval() const { return _checkCompletedTaskInterval; }
  bool enableTaskLogs() const { return _enableTaskLogs; }
};
RECORD(TaskManagerSettings);

/// One step of starting, entering or leaving something. It starts as soon as the tasks that it
/// depends on have completed, and completes when its own work is done. Subclasses do their work in
/// `DoStart` and call `Complete` in the end, at once or later.
class Task : public Component {
 public:
  /// Those that are gone count as completed.
  std::vector<Ref<Task>> dependencies;
  bool isBoot = true;         // its manager's boot waits for it
  bool dontRunAgain = false;  // later starts complete at once
  float MaxProgress = 1;      // its weight in the manager's progress
  float Progress = 0;
  bool IsCompleted = false;
  Ref<kernel::TaskManager> TaskManager;  // that started it last
  float startTime = 0;                   // real seconds since the start of the application

  virtual std::string ToString() const;

  /// Starts the task over: it waits for its dependencies, then works.
  void WaitDependencies();
  void StopTask();
  void TryStart();
  virtual void DoStart() { Complete(); }
  /// Undoes or stops what runs. Called whenever the task is reset.
  virtual void DoStop() {}
  virtual void Complete();

  bool HasAllDependenciesCompleted(const std::vector<Ref<Task>>& tasks) const;
  bool HasDependency(const Ref<Task>& task) const;
  // Both answer whether the list has changed.
  bool AddDependency(const Ref<Task>& task);
  bool RemoveDependency(Ref<Task> task);

 private:
  void Reset();
  Routine StartWhenReady();
  void WriteLog(const std::string& line) const;

  Inject<TaskManagerSettings> _settings;
  Inject<Clock> _clock;
};

/// A task whose work is done once: later starts complete at once. Its work is `DoStartCache`.
class TaskCacheable : public Task {
 public:
  bool alreadyCompleted = false;
  void DoStart() override;
  virtual void DoStartCache() {}
  void Complete() override;
};

struct DITaskManagerInstaller {
  TaskManagerSettings settings;
  void InstallBindings(Container& container) const { container.Keep(settings); }
};

}  // namespace ambervine::kernel
