#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <utility>
#include <vector>

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

namespace ambervine {

/// Panels for developers over the running game. A domain adds one by a component that derives from
/// `DeveloperPanel`.
class Overlay {
 public:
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
  bool IsVisible() const { return _isVisible; }
  void SetVisible(bool isVisible) { _isVisible = isVisible; }

  // For the view.
  void Open(SDL_Window* window, SDL_Renderer* renderer);
  void Close();
  /// Answers whether the event was meant for the panels.
  bool Handle(const SDL_Event& event);
  void Draw();

 private:
  std::vector<std::pair<std::string, std::function<void()>>> _panels;
  SDL_Renderer* _renderer = nullptr;
  bool _isVisible = false;
};

}  // namespace ambervine
