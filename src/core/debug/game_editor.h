#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/debug/game_editor_settings.h"
#include "core/log/debug.h"
#include "engine/base/math.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/view/overlay.h"

namespace ambervine {
class Clock;
class Input;
class View;
}  // namespace ambervine

namespace ambervine::core {

/// A page of the editor. It draws itself with `GameEditorUI` and Dear ImGui.
class IGameEditorMenu {
 public:
  virtual ~IGameEditorMenu() = default;
  /// On its button, and for `EnableMenu`.
  virtual std::string name() const = 0;
  virtual bool showInMenuBar() const { return true; }
  // It becomes the current one, or another one does.
  virtual void Enable() {}
  virtual void Disable() {}
  virtual void DrawEditor() = 0;
  /// What it shows in the world while it is the current one, with `Debug::DrawLine`.
  virtual void DrawGizmos() {}
};

/// The developers' editor over the running game: a bar with a button for each menu, and the current
/// menu at the left. Who holds still anywhere on the screen for a second opens or closes it, in
/// builds for developers only.
class GameEditor final : public Component, private Overlay::Layer, private IDebugLines {
 public:
  static constexpr float TOGGLE_PRESS_TIME = 1;
  static constexpr float MAX_PRESS_DISTANCE_SQR = 4;  // points

  GameEditorSettings settings;
  bool isShown = false;
  void Toggle() { isShown = !isShown; }

  /// Logs an error and adds nothing when there is one of that name.
  void RegisterMenu(std::unique_ptr<IGameEditorMenu> menu);
  /// Null while the pane is closed.
  IGameEditorMenu* GetCurrentMenu() const;
  /// Without a name the pane closes. What is unknown changes nothing.
  void EnableMenu(const std::string& menuName);

  // The way back from menu to menu.
  void PushMenu(const std::string& menuName);
  void PopMenu();
  void StartNewMenuStack(const std::string& menuName);
  void ClearMenu();

  /// Whether a point of the screen, in pixels, is covered.
  bool InGameEditor(float x, float y) const;

  void OnCreate() override;
  void OnUpdate() override;
  void OnDestroy() override;

 private:
  bool IsShown() const override { return isShown; }
  bool Covers(const Vector2& point) const override { return InGameEditor(point.x, point.y); }
  void Draw() override;
  void AddLine(const Vector3& start, const Vector3& end, const Color& color) override;
  void DrawLines() const;
  void DrawMenuBar();
  void StartWindow(const char* name, float y, const Vector2& size) const;
  std::optional<Vector2> HeldPoint() const;

  Inject<ambervine::View> _view;
  Inject<Input> _input;
  Inject<Clock> _clock;
  Table<std::string, std::unique_ptr<IGameEditorMenu>> _menus;  // in the order of the bar
  std::string _currentMenuName;
  std::vector<std::string> _menuStack;
  struct Line {
    Vector3 start, end;
    Color color;
  };
  std::vector<Line> _lines;
  std::int64_t _linesFrame = 0;  // that they are of
  float _pressTime = 0;          // seconds
  Vector2 _startPressPosition{0, 0};
  bool _pressHandled = false;
};

}  // namespace ambervine::core
