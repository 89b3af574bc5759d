#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {

class AmbervineUISystem;
class WelcomeMenuController;

/// Opens screens by hand.
class UIShortcuts final : public DeveloperPanel {
 public:
  UIShortcuts() : DeveloperPanel("Screens") {}

 private:
  void Draw() override;

  Inject<WelcomeMenuController> _welcome;
  Inject<AmbervineUISystem> _uiSystem;
};

}  // namespace ambervine::ui
