#pragma once

#include "engine/base/math.h"

struct SDL_Renderer;

namespace ambervine {

class Camera;
class Painter;
class Scenes;

/// Draws the world, as a camera sees it, for one renderer. What it keeps between frames belongs to
/// that renderer, so it must go first.
class WorldPainter {
 public:
  /// The scale is the number of pixels that make a point.
  WorldPainter(SDL_Renderer* renderer, float scale) : _renderer(renderer), _scale(scale) {}
  WorldPainter(const WorldPainter&) = delete;
  WorldPainter& operator=(const WorldPainter&) = delete;

  /// The shade lies over the world and below its signs.
  void Draw(const Scenes& scenes, const Camera& camera, Painter& painter, Color shade);

 private:
  [[maybe_unused]] SDL_Renderer* _renderer;
  [[maybe_unused]] float _scale;
};

}  // namespace ambervine
