/*
 * Answers questions about the open screens by name, from the UI system's stack and the navigation.
 * Where nothing fits, the answer is an empty string or false, so callers needn't deal with menus
 * themselves.
 */
#include "ui/system/open_screens_service.h"

#include "engine/objects/scene_object.h"
#include "ui/navigation/navigation_service.h"
#include "ui/research/research_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

std::string OpenScreensService::TopMostMenu() const {
  const Menu* top = _system->TopMostMenu();
  return top ? top->Object().Name() : "";
}

const Menu* OpenScreensService::Find(const std::string& name) const {
  for (const Ref<Menu>& menu : _system->MenusStack()) {
    // Skips what is in the stack but not visible.
    if (menu && menu->IsVisible() && menu->Object().Name() == name) return menu.Get();
  }
  return nullptr;
}

std::string OpenScreensService::CurrentTab(const std::string& menu) const {
  // A cast of null is null, so a menu that isn't visible and one without tabs both give "".
  const auto* research = dynamic_cast<const ResearchMenu*>(Find(menu));
  return research ? std::string(research->GetCurrentTabId()) : "";
}

bool OpenScreensService::IsNavigating() const {
  return _navigation->IsNavigating();
}

}  // namespace ambervine::ui
