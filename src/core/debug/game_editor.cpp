/*
 * Runs the developers' overlay: it detects the long press that shows it, keeps the current menu
 * and the way back, and draws the lines, the bar and the pane. `OnCreate` installs the editor as
 * the overlay's layer and as the receiver of debug lines, and `OnDestroy` withdraws it. Menus are
 * owned by `_menus` and otherwise referred to by name, so an empty current name means a closed
 * pane. Changes of menu go through `EnableMenu`, which pairs `Disable` with `Enable`. Toggling the
 * editor calls neither, and the current menu stays selected while it is hidden.
 */
#include "core/debug/game_editor.h"

#include <algorithm>
#include <utility>

#include <imgui.h>

#include "core/debug/game_editor_ui.h"
#include "core/log/debug.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/view/input.h"
#include "engine/view/view.h"

namespace ambervine::core {

void GameEditor::RegisterMenu(std::unique_ptr<IGameEditorMenu> menu) {
  std::string name = menu->name();
  // On a duplicate the new menu is destroyed on return, and the registered one stays.
  if (_menus.contains(name)) return Log::Error("The editor has a menu " + name + " already");
  _menus[name] = std::move(menu);
}

IGameEditorMenu* GameEditor::GetCurrentMenu() const {
  const auto* found = _menus.Find(_currentMenuName);
  return found ? found->get() : nullptr;
}

void GameEditor::EnableMenu(const std::string& menuName) {
  // Checked before anything changes, so an unknown name doesn't disable the current menu. An empty
  // one passes and closes the pane.
  if (!menuName.empty() && !_menus.Find(menuName)) return;
  // The old menu is still the current one during `Disable`, and the new one already is during
  // `Enable`. Enabling the menu that is open runs both on it.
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
  // Only the older way back is dropped; `PushMenu` then records the menu being left. With A open,
  // pressing B leaves [A] on the stack, so `PopMenu` returns to A.
  _menuStack.clear();
  PushMenu(menuName);
}

void GameEditor::ClearMenu() {
  _menuStack.clear();
  EnableMenu("");
}

bool GameEditor::InGameEditor(float x, float y) const {
  if (!isShown) return false;
  const PlatformGameEditorSettings& layout = settings.Current();
  if (y < layout.menuY()) return true;
  // The pane starts one padding from the left edge, so its right edge is at padding plus width.
  return GetCurrentMenu() && x < layout.menuWidth + layout.menuBarPadding;
}

void GameEditor::OnCreate() {
  _view->GetOverlay().SetLayer(this);
  Debug::lines = this;
}

void GameEditor::OnDestroy() {
  _view->GetOverlay().SetLayer(nullptr);
  // Clears the pointer only if it is still this editor, so another receiver set since then stays.
  if (Debug::lines == this) Debug::lines = nullptr;
}

std::optional<Vector2> GameEditor::HeldPoint() const {
  // `Primary` is read only while the input is held; otherwise the overlay is asked.
  if (_input->IsHeld()) return _input->Primary()->position;
  return _view->GetOverlay().HeldPoint();
}

void GameEditor::OnUpdate() {
  if (!Debug::isDebugBuild()) return;
  const Vector2 screen = _view->Size();
  // A square view gets the mobile layout.
  screen.x > screen.y ? settings.EnableDesktopUI() : settings.EnableMobileUI();
  std::optional<Vector2> point = HeldPoint();
  if (!point) {
    _pressHandled = false;
    _pressTime = 0;
    return;
  }
  // A time of 0 marks a press that hasn't been timed yet, so its starting point is taken here.
  if (_pressTime == 0) _startPressPosition = *point;
  _pressTime += _clock->DeltaTime();
  if (_pressHandled || _pressTime < TOGGLE_PRESS_TIME) return;
  // Set even if the finger has moved too far, so each press is judged once. It must be lifted
  // before another try.
  _pressHandled = true;
  Vector2 way = *point - _startPressPosition;
  // Compares squares and saves the root: the limit of 4 is 2 points. A way of (1, 1) gives 2 and
  // toggles, (2, 0) gives 4 and doesn't. Only the start and the present point count, not the path
  // between them.
  if (way.x * way.x + way.y * way.y < MAX_PRESS_DISTANCE_SQR) Toggle();
}

void GameEditor::StartWindow(const char* name, float y, const Vector2& size) const {
  const PlatformGameEditorSettings& layout = settings.Current();
  ImGui::SetNextWindowPos({layout.menuBarPadding, y});
  ImGui::SetNextWindowSize({size.x, size.y});
  // The caller must close the window with `ImGui::End`.
  ImGui::Begin(name, nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
  ImGui::SetWindowFontScale(layout.fontSize / Overlay::kFontSize);
}

void GameEditor::AddLine(const Vector3& start, const Vector3& end, const Color& color) {
  if (!isShown) return;
  // The first line of a new frame throws out those of the earlier one. With lines of frame 7
  // stored, the first in frame 8 clears them and the second finds 8 and is simply added.
  if (std::exchange(_linesFrame, _clock->FrameNumber()) != _clock->FrameNumber()) _lines.clear();
  _lines.push_back({start, end, color});
}

void GameEditor::DrawLines() const {
  constexpr float kWidth = 2;
  Ref<Camera> camera = _view->MainCamera();
  // Without the test of the frame, old lines would stay on the screen once nobody adds new ones.
  if (!camera || _linesFrame != _clock->FrameNumber()) return;
  // A display 1600 wide over a view of 800 gives 2, which scales the camera's result to ImGui's
  // coordinates.
  const float pixels = ImGui::GetIO().DisplaySize.x / _view->Size().x;  // of a point
  auto at = [&](const Vector3& point) {
    Vector2 place = camera->WorldToScreen(point) * pixels;
    return ImVec2(place.x, place.y);
  };
  for (const Line& line : _lines) {
    const auto& [r, g, b, a] = line.color;
    // The background list lies behind the ImGui windows, so lines never cover the bar or the pane.
    ImGui::GetBackgroundDrawList()->AddLine(at(line.start), at(line.end),
                                            ImGui::GetColorU32({r, g, b, a}), kWidth);
  }
}

void GameEditor::Draw() {
  const PlatformGameEditorSettings& layout = settings.Current();
  GameEditorUI::toggleSize = layout.toggleSize;
  // Must come before `DrawLines`, so that the lines a menu adds here appear in the same frame.
  if (IGameEditorMenu* current = GetCurrentMenu()) current->DrawGizmos();
  DrawLines();
  DrawMenuBar();
  // Asked for again, because a press in the bar may have switched or closed the menu.
  IGameEditorMenu* menu = GetCurrentMenu();
  if (!menu) return;
  float height = layout.menuHeight(ImGui::GetIO().DisplaySize.y);
  StartWindow("Editor menu", layout.menuY(), {layout.menuWidth, height});
  menu->DrawEditor();
  ImGui::End();
}

void GameEditor::DrawMenuBar() {
  const PlatformGameEditorSettings& layout = settings.Current();
  float width = ImGui::GetIO().DisplaySize.x - 2 * layout.menuBarPadding;
  StartWindow("Editor bar", layout.menuBarPadding, {width, layout.menuBarHeight});
  auto count = static_cast<float>(std::ranges::count_if(
      _menus, [](const auto& entry) { return entry.second->showInMenuBar(); }));
  // n buttons have n - 1 gaps between them, so one gap is added before dividing and taken off each
  // share. With 392 free, gaps of 8 and 4 buttons, a share is 100 and a button 92: 4 * 92 + 3 * 8
  // = 392.
  float share = (ImGui::GetContentRegionAvail().x + ImGui::GetStyle().ItemSpacing.x) / count;
  float buttonWidth = std::min(layout.menuBarButtonWidth, share - ImGui::GetStyle().ItemSpacing.x);
  std::string pressed;
  for (const auto& [name, menu] : _menus) {
    if (!menu->showInMenuBar()) continue;
    if (ImGui::Button(name.c_str(), {buttonWidth, 0})) {
      pressed = name;
    }
    ImGui::SameLine();
  }
  ImGui::End();
  // The press is acted on only now, so `Disable` and `Enable` run outside the bar's window and
  // after the walk over `_menus`.
  if (pressed.empty()) return;
  // The button of the open menu closes it.
  if (pressed == _currentMenuName) {
    ClearMenu();
  } else {
    StartNewMenuStack(pressed);
  }
}

}  // namespace ambervine::core
