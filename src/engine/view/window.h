#pragma once

#include <memory>
#include <string>

#include <SDL.h>

#include "engine/scenery/world_painter.h"
#include "engine/view/easel.h"
#include "engine/view/painter.h"
#include "engine/view/view.h"

namespace ambervine {

/// The screen that fills so many pixels best, in points, and how many pixels a point has: a phone's
/// scales with the width, a tablet's with the height.
struct Fitting {
  explicit Fitting(const Vector2& pixels);
  float scale;
  Vector2 size;
};

/// A window, and what the world and the interface are drawn on in it.
struct View::Window {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  std::unique_ptr<Easel> easel;
  std::unique_ptr<Painter> painter;
  /// The world has one of its own where there are too many pixels for one processor: it is drawn
  /// half as large.
  struct Half;
  std::unique_ptr<Half> half;
  std::unique_ptr<WorldPainter> world;
  float scale = 1;            // pixels a point
  SDL_Rect area{0, 0, 0, 0};  // of the screen within the window, in pixels

  explicit Window(Icons& icons);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  /// For a screen of so many points, or smaller where the desktop is. Answers false when there is
  /// no display.
  bool Open(const std::string& title, const Vector2& screen);
  /// Answers the size of the screen in it. What is left stays dark.
  Vector2 Fit();
  Vector2 ToPoint(int x, int y) const;
  /// Lets it fill the screen, or go back.
  void ToggleFullScreen();

  void BeginDrawing();
  /// Between the world and the interface.
  void ShowWorld();

 private:
  void FitWorld(const SDL_Rect& newArea, float newScale);

  Icons& _icons;
};

}  // namespace ambervine
