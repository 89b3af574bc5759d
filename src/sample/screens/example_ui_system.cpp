/*
 * Sets up the sample menus and passes time on to them. The start task initialises the gameplay
 * system, which initialises the UI system and shows the main menu, and then sets IsPlaying so that
 * updates get through. The other Show methods hand one menu to ShowMenu.
 */
#include "sample/screens/example_ui_system.h"

#include "engine/base/clock.h"
#include "engine/view/input.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/screens/example_main_menu.h"
#include "sample/screens/example_navigation_menu.h"
#include "sample/screens/example_sales_menu.h"
#include "sample/screens/level_menu.h"
#include "sample/screens/settings_menu.h"

namespace ambervine::sample {

void ExampleUISystem::ShowNavigationMenu() {
  ShowMenu(*_navigationMenu);
}

void ExampleUISystem::ShowGachaMenu() {
  ShowMenu(*_gachaMenu);
}

void ExampleUISystem::ShowSalesMenu() {
  ShowMenu(*_salesMenu);
}

void ExampleUISystem::InitializeInternal() {
  SetMainMenu(*_exampleMainMenu);
  std::initializer_list<ui::Menu*> menus = {&*_exampleMainMenu, &*_navigationMenu, &*_gachaMenu,
                                            &*_salesMenu,       &*_levelMenu,      &*_settingsMenu};
  for (ui::Menu* menu : menus) {
    menu->Initialize();
    // Focus is given up before hiding, so a menu left open by a restart starts out like the
    // others.
    if (menu->HasFocus()) menu->LoseFocus();
    menu->HideInstantly();
  }
  // Must follow the loop, which hides this menu too.
  ShowNavigationMenu();
}

void ExampleUISystem::TickInternal(float) {
  if (_input->WasKeyPressed('1')) ShowNavigationMenu();
}

void ExampleGameplaySystem::Initialize() {
  _uiSystem->Initialize();
  _uiSystem->ShowMainMenu();  // that has just hidden it
  IsInitialized = true;
}

void ExampleGameplaySystem::Tick(float deltaTime) {
  if (IsPlaying) _uiSystem->Tick(deltaTime);
}

void ExampleGameplaySystem::OnUpdate() {
  Tick(_clock->DeltaTime());
}

void TaskStartExmapleGameplay::DoStart() {
  _gameplay->Initialize();
  // Set after Initialize, so no tick reaches menus that aren't ready.
  _gameplay->IsPlaying = true;
  Complete();
}

}  // namespace ambervine::sample
