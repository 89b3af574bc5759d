#pragma once

#include "kernel/boot/task.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::ui {

class LoadingScreenService;

/// Lets the curtain fall over everything, unless the splash screen still does that.
class TaskShowLoadingScreen final : public kernel::Task {
 public:
  bool waitForShow = false;  // completes only when nothing else is seen
  void DoStart() override;

 private:
  Inject<LoadingScreenService> _loadingScreen;
  Inject<Scenes> _scenes;
};

/// Lets it rise again.
class TaskHideLoadingScreen final : public kernel::Task {
 public:
  bool waitForHide = false;
  void DoStart() override;

 private:
  Inject<LoadingScreenService> _loadingScreen;
};

}  // namespace ambervine::ui
