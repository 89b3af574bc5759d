#pragma once

#include <vector>

#include "kernel/boot/task.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::kernel {

class IMessageBus;

/// Runs a group of tasks together and knows when those that belong to its boot have all completed.
class TaskManager : public Component {
 public:
  /// The group is what stands on this object and below it, looked up at every start. Without one
  /// the list below counts.
  Ref<SceneObject> taskContainer;
  std::vector<Ref<Task>> tasks;

  virtual bool bootCompleted() const { return _bootCompleted; }
  /// Starts the whole group, also over again. Tasks without open dependencies start within this
  /// call.
  virtual void StartTasks();
  virtual void StopTasks();
  /// From 0 to 1, over the boot tasks.
  virtual float GetBootProgress() const;
  /// Real seconds since the start of the application.
  float startTime() const { return _startTime; }

 protected:
  virtual void OnBootTasksCompleted() {}

 private:
  Routine WaitForBoot();

  Inject<IMessageBus> _bus;
  Inject<TaskManagerSettings> _settings;
  Inject<Clock> _clock;
  Inject<Scenes> _scenes;
  float _startTime = 0;
  bool _bootCompleted = false;
};

}  // namespace ambervine::kernel
