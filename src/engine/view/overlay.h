#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/math.h"

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

namespace ambervine {

/// Panels for developers over the running game. A domain adds one by a component that derives from
/// `DeveloperPanel`.
class Overlay {
 public:
  static constexpr float kFontSize = 15;  // pixels

  /// Draws windows of its own whenever it wants to be seen, also while the panels are closed.
  class Layer {
   public:
    virtual bool IsShown() const = 0;
    /// Whether a point belongs to it, also where nothing is drawn.
    virtual bool Covers(const Vector2& /*point*/) const { return false; }
    virtual void Draw() = 0;

   protected:
    ~Layer() = default;
  };

  Overlay() = default;
  ~Overlay() { Close(); }
  Overlay(const Overlay&) = delete;
  Overlay& operator=(const Overlay&) = delete;

  /// Until `RemovePanel`, which whoever draws it calls before it goes.
  void AddPanel(std::string name, std::function<void()> draw) {
    _panels.emplace_back(std::move(name), std::move(draw));
  }
  void RemovePanel(const std::string& name) {
    std::erase_if(_panels, [&](const auto& panel) { return panel.first == name; });
  }
  bool Has(const std::string& name) const {
    return std::ranges::any_of(_panels, [&](const auto& panel) { return panel.first == name; });
  }
  /// Players don't open them by a wrong key.
  void SetOpensWithKey(bool opens) { _opensWithKey = opens; }
  bool IsVisible() const { return _isVisible; }
  void SetVisible(bool isVisible) { _isVisible = isVisible; }

  /// There is one at the most; null: none.
  void SetLayer(Layer* layer) { _layer = layer; }
  /// Where the finger is that was laid on something drawn here. The game hears nothing of it.
  std::optional<Vector2> HeldPoint() const { return _held; }

  // For the view.
  void Open(SDL_Window* window, SDL_Renderer* renderer);
  void Close();
  /// Answers whether the event was meant for the panels.
  bool Handle(const SDL_Event& event);
  void Draw();

 private:
  /// Whether anything is to be drawn.
  bool IsOpen() const { return _isVisible || (_layer && _layer->IsShown()); }
  bool IsCovered(const Vector2& point) const;
  void DrawPanels();

  std::vector<std::pair<std::string, std::function<void()>>> _panels;
  SDL_Renderer* _renderer = nullptr;
  Layer* _layer = nullptr;
  std::optional<Vector2> _held;
  bool _isVisible = false;
  bool _opensWithKey = false;
  bool _isGameHeld = false;  // a finger lies on the game
};

}  // namespace ambervine
