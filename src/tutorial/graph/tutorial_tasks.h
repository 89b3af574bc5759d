#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "kernel/boot/task.h"
#include "tutorial/graph/tutorial_controller.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::tutorial {

/// Publishes a scene's controllers, each under its `progressId`.
struct DITutorialControllersInstaller {
  std::vector<Ref<TutorialController>> controllers;
  void InstallBindings(Container& container) const {
    for (const auto& controller : controllers) {
      container.Instance(*controller).WithId(controller->progressId());
    }
  }
};

/// Plays a tutorial, and completes when that has finished or can't begin.
class TaskInitTutorial final : public kernel::Task {
 public:
  Ref<TutorialController> controller;
  void DoStart() override;
  void StopTutorial();
};

/// Those of all scenes.
class TaskStopAllTutorials final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::tutorial
