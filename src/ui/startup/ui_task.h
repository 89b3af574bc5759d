#pragma once

#include "engine/container/inject.h"
#include "kernel/boot/task.h"
#include "ui/menus/ui_system.h"

namespace ambervine::ui {

/// Starts the menus of a scene that has no game to do so.
class TaskInitializeUi final : public kernel::Task {
 public:
  void DoStart() override {
    _uiSystem->Initialize();
    Complete();
  }

 private:
  Inject<UISystem> _uiSystem;
};

}  // namespace ambervine::ui
