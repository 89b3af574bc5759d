#pragma once

#include "engine/base/math.h"

struct SDL_Window;

namespace ambervine {
class Preferences;
}

namespace ambervine::app {

/// Lets the window stand on the desktop as it did when the program ended.
class WindowMemory {
 public:
  explicit WindowMemory(Preferences& preferences);

  /// In which it is to be opened; a first one has the shape of a film, or of a phone on a desktop
  /// that stands upright.
  Vector2 FirstSize() const { return {_shape.width, _shape.height}; }
  /// Once it is open.
  void Restore(SDL_Window* window);
  /// Once a frame.
  void Watch();

 private:
  struct Shape {
    int width = 0, height = 0;  // while it fills neither desktop nor screen
    bool isMaximized = false, isFullScreen = false;
    friend bool operator==(const Shape&, const Shape&) = default;
  };
  void Keep(const Shape& shape);

  Preferences& _preferences;
  SDL_Window* _window = nullptr;
  Shape _shape, _seen;
  int _framesSeen = 0;
};

}  // namespace ambervine::app
