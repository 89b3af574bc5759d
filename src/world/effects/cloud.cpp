/*
 * Draws a cloud as three overlapping soft shapes, scaled by its width in metres and coloured by
 * the stage's daylight.
 */
#include "world/effects/cloud.h"

#include "engine/view/painter.h"
#include "engine/view/stage.h"

namespace ambervine::world {

Rect Cloud::FindArea(const MarkSight& sight) const {
  const float width = _width * sight.metre;
  const Vector2 size(width, 0.4f * width);
  return {sight.place - size / 2.0f, size};
}

void Cloud::Draw(Painter& painter, const Rect& area, const MarkSight&) const {
  struct Puff {
    Vector2 middle, size;  // by the width of the whole
  };
  // Both are parts of the area's width, counted from its centre: at a width of 100 the first puff
  // is 84 by 16, 6 off the centre in y.
  constexpr Puff kPuffs[] = {{{0, 0.06f}, {0.84f, 0.16f}},
                             {{-0.15f, -0.03f}, {0.44f, 0.18f}},
                             {{0.18f, 0}, {0.36f, 0.14f}}};
  constexpr float kSoft = 0.12f, kOpacity = 0.42f;
  Color color = _stage->daylight;
  color.a = kOpacity;
  for (const Puff& puff : kPuffs) {
    const Vector2 size = puff.size * area.size.x;
    painter.DrawShadow({area.Center() + puff.middle * area.size.x - size / 2.0f, size}, size.y / 2,
                       kSoft * area.size.x, color);
  }
}

}  // namespace ambervine::world
