#pragma once

#include <span>

#include "engine/scenery/canvas.h"
#include "engine/scenery/model.h"
#include "engine/scenery/projection.h"

namespace ambervine {

/// Draws in metres on a canvas.
struct Brush {
  Canvas& canvas;
  Projection projection;
  Vector2 origin{0, 0};     // where the point (0, 0, 0) is seen
  float sway = 0;           // how far the wind bends what sways: from -2 to 2
  bool isDiagonal = false;  // places are turned by an eighth, like those of a `Model`

  Vector2 At(const Vector3& place) const {
    return origin + projection(isDiagonal ? Model::TurnedByAnEighth(place) : place) +
           Vector2(0.12f * sway * place.y * place.y * projection.point, 0);
  }
  /// A line's width, between bounds in points.
  float Width(float metres, float least = 0, float most = 1000) const;
};

/// How much light falls on a side.
namespace light {
constexpr float kTop = 1.05f, kLeft = 0.9f, kRight = 0.72f;
}

/// A shape that stands. A floor is drawn by `DrawFloor`.
void DrawShape(const Brush& brush, const Shape& shape);
void DrawModel(const Brush& brush, const Model& model);

/// Draws a floor; what lies outside the visible bounds may be left out.
void DrawFloor(const Brush& brush, const Shape& floor, const Bounds& visible);
/// Three blades from a point; the unit is their size in pixels.
void DrawTuft(const Brush& brush, const Vector3& place, float unit, Color color);

namespace detail {
void DrawBlock(const Brush& brush, const Shape& shape);
void DrawRound(const Brush& brush, const Shape& shape);
void DrawBall(const Brush& brush, const Shape& shape);
void DrawRoof(const Brush& brush, const Shape& shape);
void DrawDisc(const Brush& brush, const Shape& shape);
void DrawLeaf(const Brush& brush, const Shape& shape);
void DrawIcon(const Brush& brush, const Shape& shape);
void DrawFigure(const Brush& brush, const Shape& shape);
}  // namespace detail

}  // namespace ambervine
