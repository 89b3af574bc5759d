#include "ui/system/ui_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "ui/hud/ambervine_main_menu.h"
#include "ui/navigation/navigation_service.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/welcome/welcome_menu.h"
#include "ui/zones/build/requirements_menu.h"

namespace ambervine::ui {

void UIShortcuts::Draw() {
  if (ImGui::Button("Close the top one")) _uiSystem->HideTopMostMenu();
  ImGui::SameLine();
  if (ImGui::Button("Welcome back")) {
    _welcome->ShowMenu({.moneyToObtain = 12500, .timeElapsed = 7200, .timeLimit = 14400}, {});
  }
  ImGui::SameLine();
  if (ImGui::Button("Expense")) ShowExpense();
  DrawScreens();
}

void UIShortcuts::DrawScreens() {
  ImGui::InputText("Zone", &_zoneId);
  if (ImGui::Button("Requirements")) _requirements->ShowMenuZone(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Production")) _production->Show(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Restock")) _restock->Show(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Build")) _zones->OpenBuildMenu(_zoneId);

  ImGui::InputText("Patch", &_patchId);
  if (ImGui::Button("Crops")) _crops->ShowMenu(_patchId);

  ImGui::InputText("Product", &_productId);
  if (ImGui::Button("About it")) _productInfo->ShowMenu(_productId);
  ImGui::SameLine();
  if (ImGui::Button("It is new")) _newProduct->ShowMenu(_productId, {});
  ImGui::SameLine();
  if (ImGui::Button("What orders need")) _orderNeeds->ShowMenuIngredients();

  ImGui::InputText("Research", &_researchId);
  if (ImGui::Button("Go there")) {
    _navigation->Navigate("NOTIFICATION", _researchId, "",
                          NavigationConstants::TARGET_TYPE_RESEARCH);
  }
}

void UIShortcuts::ShowExpense() {
  constexpr double kSalaries = 12500;
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->ShowExpense("money", kSalaries);
}

}  // namespace ambervine::ui
