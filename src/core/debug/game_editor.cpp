#include "core/debug/game_editor.h"

#include <algorithm>
#include <utility>

#include <imgui.h>

#include "core/log/debug.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/view/input.h"
#include "engine/view/view.h"

namespace ambervine::core {

void GameEditor::RegisterMenu(std::unique_ptr<IGameEditorMenu> menu) {
  std::string name = menu->name();
  if (_menus.contains(name)) return Log::Error("The editor has a menu " + name + " already");
  _menus[name] = std::move(menu);
}

IGameEditorMenu* GameEditor::GetCurrentMenu() const {
  const auto* found = _menus.Find(_currentMenuName);
  return found ? found->get() : nullptr;
}

void GameEditor::EnableMenu(const std::string& menuName) {
  if (!menuName.empty() && !_menus.Find(menuName)) return;
  if (IGameEditorMenu* old = GetCurrentMenu()) old->Disable();
  _currentMenuName = menuName;
  if (IGameEditorMenu* current = GetCurrentMenu()) current->Enable();
}

void GameEditor::PushMenu(const std::string& menuName) {
  if (!_currentMenuName.empty()) _menuStack.push_back(_currentMenuName);
  EnableMenu(menuName);
}

void GameEditor::PopMenu() {
  if (_menuStack.empty()) return;
  std::string last = std::move(_menuStack.back());
  _menuStack.pop_back();
  EnableMenu(last);
}

void GameEditor::StartNewMenuStack(const std::string& menuName) {
  _menuStack.clear();
  PushMenu(menuName);
}

void GameEditor::ClearMenu() {
  _menuStack.clear();
  EnableMenu("");
}

bool GameEditor::InGameEditor(float x, float y) const {
  if (!isShown) return false;
  if (y < settings.menuY()) return true;
  return GetCurrentMenu() && x < settings.menuWidth + settings.menuBarPadding;
}

void GameEditor::OnCreate() {
  _view->GetOverlay().SetLayer(this);
}

void GameEditor::OnDestroy() {
  _view->GetOverlay().SetLayer(nullptr);
}

std::optional<Vector2> GameEditor::HeldPoint() const {
  if (_input->IsHeld()) return _input->Primary()->position;
  return _view->GetOverlay().HeldPoint();
}

void GameEditor::OnUpdate() {
  if (!Debug::isDebugBuild()) return;
  std::optional<Vector2> point = HeldPoint();
  if (!point) {
    _pressHandled = false;
    _pressTime = 0;
    return;
  }
  if (_pressTime == 0) _startPressPosition = *point;
  _pressTime += _clock->DeltaTime();
  if (_pressHandled || _pressTime < TOGGLE_PRESS_TIME) return;
  _pressHandled = true;
  Vector2 way = *point - _startPressPosition;
  if (way.x * way.x + way.y * way.y < MAX_PRESS_DISTANCE_SQR) Toggle();
}

void GameEditor::StartWindow(const char* name, float y, const Vector2& size) const {
  ImGui::SetNextWindowPos({settings.menuBarPadding, y});
  ImGui::SetNextWindowSize({size.x, size.y});
  ImGui::Begin(name, nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
  ImGui::SetWindowFontScale(settings.fontSize / Overlay::kFontSize);
}

void GameEditor::Draw() {
  DrawMenuBar();
  IGameEditorMenu* menu = GetCurrentMenu();
  if (!menu) return;
  float height = settings.menuHeight(ImGui::GetIO().DisplaySize.y);
  StartWindow("Editor menu", settings.menuY(), {settings.menuWidth, height});
  menu->DrawEditor();
  ImGui::End();
}

void GameEditor::DrawMenuBar() {
  float width = ImGui::GetIO().DisplaySize.x - 2 * settings.menuBarPadding;
  StartWindow("Editor bar", settings.menuBarPadding, {width, settings.menuBarHeight});
  auto count = static_cast<float>(std::ranges::count_if(
      _menus, [](const auto& entry) { return entry.second->showInMenuBar(); }));
  float share = (ImGui::GetContentRegionAvail().x + ImGui::GetStyle().ItemSpacing.x) / count;
  float buttonWidth =
      std::min(settings.menuBarButtonWidth, share - ImGui::GetStyle().ItemSpacing.x);
  std::string pressed;
  for (const auto& [name, menu] : _menus) {
    if (!menu->showInMenuBar()) continue;
    if (ImGui::Button(name.c_str(), {buttonWidth, 0})) {
      pressed = name;
    }
    ImGui::SameLine();
  }
  ImGui::End();
  if (pressed.empty()) return;
  if (pressed == _currentMenuName) {
    ClearMenu();
  } else {
    StartNewMenuStack(pressed);
  }
}

}  // namespace ambervine::core
