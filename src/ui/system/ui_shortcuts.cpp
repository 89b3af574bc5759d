#include "ui/system/ui_shortcuts.h"

#include <imgui.h>

#include "ui/system/ambervine_ui_system.h"
#include "ui/welcome/welcome_menu.h"

namespace ambervine::ui {

void UIShortcuts::Draw() {
  if (ImGui::Button("Welcome back")) {
    _welcome->ShowMenu({.moneyToObtain = 12500, .timeElapsed = 7200, .timeLimit = 14400}, {});
  }
  if (ImGui::Button("Close the top one")) _uiSystem->HideTopMostMenu();
}

}  // namespace ambervine::ui
