#pragma once

#include <chrono>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/engine.h"
#include "engine/objects/naming.h"
#include "engine/view/element_walk.h"
#include "kernel/boot/restart_manager.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/input/filtered_input_module.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

/// Plays the game in a test, with a finger on what is to be seen. Elements go by the names of their
/// objects, with as much of the way down to them as it takes: "SettingsMenu/close". What can't be
/// done throws, and says why.
class Player {
 public:
  explicit Player(Engine& engine) : _engine(engine) {}

  /// Whether a finger could press it now.
  bool CanTap(std::string_view path) const {
    const SceneObject* object = Find(path);
    if (!object) return false;
    Ref<Element> hit = _engine.view.ElementAt(PlaceOf(*object));
    bool isHit = false;
    for (const SceneObject* at = hit ? &hit->Object() : nullptr; at; at = at->Parent().Get()) {
      const ElementGroup* group = at->GetElementGroup();
      if (group && !group->isInteractable) return false;
      isHit |= at == object;
    }
    Ref<Scene> game = _engine.scenes.Find("Game");
    auto* filter = game ? game->Services().Find<FilteredInputModule>() : nullptr;
    Ref<IPointerHandler> handler = isHit ? hit->Object().GetInParents<IPointerHandler>() : nullptr;
    if (_engine.view.IsHasty(PlaceOf(*object))) return false;
    if (!handler) return isHit;
    return !filter || filter->IsClickable(dynamic_cast<Component&>(*handler).Object());
  }
  void Tap(std::string_view path) {
    WaitFor(path);
    _engine.input.Tap(PlaceOf(*Find(path)));
    _engine.RunFor(0.05);
  }
  /// So many hours pass while the game is open, without its frames. Nobody was away.
  void StayFor(double hours) {
    _engine.Services().Get<kernel::RestartManager>().isMinimizedCheckDisabled = true;
    _engine.wallClock.Shift(std::chrono::seconds(static_cast<int>(hours * 3600)));
  }
  void Drag(std::string_view path, Vector2 way, double seconds = 0.3) {
    WaitFor(path);
    Vector2 from = PlaceOf(*Find(path));
    _engine.input.Press(from);
    _engine.Frame();
    int frames = static_cast<int>(seconds * 60);
    for (int i = 1; i <= frames; ++i) {
      _engine.input.MoveTo(from + way * (static_cast<float>(i) / static_cast<float>(frames)));
      _engine.Frame();
    }
    _engine.input.Release();
    _engine.RunFor(0.05);
  }
  /// Touches a slider where it has this value, from 0 to 1.
  void Slide(std::string_view path, float value) {
    WaitFor(path);
    Rect slider = RectOf(*Find(path));
    float knob = RectOf(*Find(std::string(path) + "/knob")).size.x;
    float x = slider.position.x + knob / 2 + value * (slider.size.x - knob);
    _engine.input.Tap({x, slider.Center().y});
    _engine.RunFor(0.05);
  }
  /// The middle of an element, for gestures of a test's own.
  Vector2 PlaceOf(std::string_view path) const { return PlaceOf(*Find(path)); }
  void PressBack() {
    _engine.input.PressBack();
    _engine.RunFor(0.05);
  }
  /// Until it can be pressed.
  void WaitFor(std::string_view path, double seconds = 10) {
    if (_engine.RunUntil([&] { return CanTap(path); }, seconds)) return;
    throw std::runtime_error("There is nothing to press at " + std::string(path));
  }
  template <class Condition>
  void WaitUntil(Condition condition, double seconds = 10) {
    if (_engine.RunUntil(condition, seconds)) return;
    throw std::runtime_error("It did not happen in time");
  }

  /// The main menu stands over the city, nothing moves, and everything can be touched.
  bool IsHome() const {
    Ref<Scene> game = _engine.scenes.Find("Game");
    if (!game) return false;
    auto& system = game->Services().Get<AmbervineUISystem>();
    auto& filter = game->Services().Get<FilteredInputModule>();
    AmbervineMainMenu* menu = system.MainMenu();
    return menu && menu->IsVisible() && menu->HasFocus() && !menu->IsTransitioning() &&
           system.MenusStack().empty() && !filter.isFilterEnabled();
  }
  void WaitUntilHome() {
    WaitUntil([this] { return IsHome(); });
  }

 private:
  /// What is seen, the topmost first.
  const SceneObject* Find(std::string_view path) const {
    auto seen = ElementWalk::Through(_engine.scenes, _engine.view.Size());
    for (auto one = seen.rbegin(); one != seen.rend(); ++one) {
      if (IsCalled(one->element->Object(), path)) return &one->element->Object();
    }
    return nullptr;
  }
  Rect RectOf(const SceneObject& object) const {
    return object.GetElement()->GetRect(_engine.view.Size());
  }
  Vector2 PlaceOf(const SceneObject& object) const { return RectOf(object).Center(); }

  Engine& _engine;
};

}  // namespace ambervine::ui
