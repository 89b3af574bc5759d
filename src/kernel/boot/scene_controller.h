#pragma once

#include "engine/objects/component.h"

namespace ambervine::kernel {

class TaskManager;

/// What a main scene does when it is entered and when it is left.
class SceneController final : public Component {
 public:
  Ref<TaskManager> enterTasks;
  Ref<TaskManager> exitTasks;

  void StopTasks();
  void Enter();
  void Exit();
  // The same, and wait until the boot tasks have completed.
  Routine EnterAndWait();
  Routine ExitAndWait();

 private:
  Routine StartAndWait(Ref<TaskManager> tasks);
};

}  // namespace ambervine::kernel
