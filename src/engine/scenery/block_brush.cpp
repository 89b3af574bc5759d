/*
 * Draws blocks, sheets of panes and roofs as flat polygons, from back to front. Corners in metres
 * go through Brush::At to become points on the canvas; a Face then lets patterns be placed by
 * fractions of a side, whatever its slant. DrawBlock fills the two sides and the top that are
 * seen, each followed by its patterns, and draws the bright edges last. DrawRoof works on its own,
 * with coordinates along and across its ridge.
 */
#include <algorithm>
#include <cmath>

#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"

// Blocks, and what is drawn on their sides.

namespace ambervine {

namespace {

constexpr Color kGlass{0.84f, 0.97f, 1, 0.26f};

/// A side with four corners, as a plane of its own: across and up, from 0 to 1.
struct Face {
  // The corners are already on the canvas, while width and height stay in metres, so that patterns
  // can be counted in real sizes.
  Vector2 lowLeft, lowRight, highRight, highLeft;
  float width, height;  // metres
  float light;

  // Goes across on the low and the high edge alike, then up between these two points. On a side
  // that narrows towards the top, upright lines therefore lean with its edges.
  Vector2 At(float across, float up) const {
    Vector2 low = lowLeft + (lowRight - lowLeft) * across;
    Vector2 high = highLeft + (highRight - highLeft) * across;
    return low + (high - low) * up;
  }
};

void Fill(const Brush& brush, const Face& face, Color color, float left = 0, float right = 1,
          float low = 0, float high = 1) {
  Vector2 corners[] = {face.At(left, low), face.At(right, low), face.At(right, high),
                       face.At(left, high)};
  brush.canvas.FillShape(corners, color);
}

// Rounds to the nearest whole number of parts: 1 m of boards at 0.22 m each gives 4.5, so 5. At
// least 1, because callers divide by it.
int Count(float length, float each) {
  return std::max(1, static_cast<int>(std::lround(length / each)));
}

// Patterns are bits and may be combined; those further down are drawn over the earlier ones.
void DrawSidePatterns(const Brush& brush, const Shape& shape, const Face& face) {
  auto part = [](int i, int count) { return static_cast<float>(i) / static_cast<float>(count); };
  Color trim = Lit(shape.trim, face.light);
  if (shape.patterns & pattern::Boards) {
    // Starts at 1 and ends before the count, so that only the joints between boards are drawn: 5
    // boards have 4 lines.
    for (int i = 1, count = Count(face.width, 0.22f); i < count; ++i) {
      brush.canvas.DrawLine(face.At(part(i, count), 0), face.At(part(i, count), 1),
                            brush.Width(0.03f), Lit(shape.color, 0.84f * face.light));
    }
  }
  if (shape.patterns & pattern::Panels) {
    int count = Count(face.width, 0.7f);
    float side = 0.09f / face.width, edge = 0.1f / face.height;
    // The margins have to leave something of the panel. A side 1.4 m wide has two panels with
    // margins of 0.064, the first from 0.064 to 0.436; one that is 0.2 m high or less has none.
    if (2 * side < part(1, count) && 2 * edge < 1) {
      for (int i = 0; i < count; ++i) {
        Fill(brush, face, trim, part(i, count) + side, part(i + 1, count) - side, edge, 1 - edge);
      }
    }
  }
  if (shape.patterns & pattern::Stripes) {
    int count = Count(face.width, 0.3f);
    // Every second part, from the second on: of 5 parts, those from 0.2 to 0.4 and from 0.6 to
    // 0.8. A single part stays plain.
    for (int i = 1; i < count; i += 2) {
      Fill(brush, face, trim, part(i, count), part(i + 1, count));
    }
  }
  if (shape.patterns & pattern::Wall) {
    // A strip 0.12 m high along the foot, 0.05 of a side of 2.4 m. A lower side is covered whole.
    Fill(brush, face, trim, 0, 1, 0, std::min(1.0f, 0.12f / face.height));
  }
  if (shape.patterns & pattern::Glass) {
    Fill(brush, face, {1, 1, 1, 0.45f}, 0.2f, 0.45f, 0.12f, 0.88f);
  }
}

void DrawTopPatterns(const Brush& brush, const Shape& shape, const Face& top) {
  // Only low blocks show boards on top. The lines cross the longer side, so that the boards lie
  // along the shorter one.
  if (shape.patterns & pattern::Boards && shape.size.y < 0.3f) {
    bool isAlongX = shape.size.x >= shape.size.z;
    int count = Count(isAlongX ? top.width : top.height, 0.26f);
    for (int i = 1; i < count; ++i) {
      float at = static_cast<float>(i) / static_cast<float>(count);
      brush.canvas.DrawLine(isAlongX ? top.At(at, 0) : top.At(0, at),
                            isAlongX ? top.At(at, 1) : top.At(1, at), brush.Width(0.03f),
                            Lit(shape.color, 0.84f * top.light));
    }
  }
  if (shape.patterns & pattern::Stripes) {  // those of the right side go on
    // Counts by the width of the base, as the right side does, and not by that of the top.
    // Otherwise the stripes would no longer meet at the edge when the top is narrower.
    int count = Count(shape.size.x, 0.3f);
    for (int i = 1; i < count; i += 2) {
      Fill(brush, top, Lit(shape.trim, top.light),
           static_cast<float>(i) / static_cast<float>(count),
           static_cast<float>(i + 1) / static_cast<float>(count));
    }
  }
}

/// A see-through sheet with bars, upright or lying.
void DrawPanes(const Brush& brush, const Shape& shape) {
  float x = shape.size.x / 2, y = shape.size.y, z = shape.size.z / 2;
  auto at = [&](float dx, float dy, float dz) {
    return brush.At(shape.place + Vector3(dx, dy, dz));
  };
  Face face{};
  Color glass = kGlass;
  // A sheet no higher than its shorter side is lying and is drawn at its full height. Others stand
  // in the middle of the shape, along the longer of x and z: one of 0.1 by 2 by 1.5 m runs along
  // z.
  if (y <= std::min(shape.size.x, shape.size.z)) {
    face = {at(-x, y, -z), at(x, y, -z), at(x, y, z), at(-x, y, z), 2 * x, 2 * z, light::kTop};
    glass.a = 0.4f;
  } else if (x < z) {
    face = {at(0, 0, z), at(0, 0, -z), at(0, y, -z), at(0, y, z), 2 * z, y, light::kLeft};
  } else {
    face = {at(-x, 0, 0), at(x, 0, 0), at(x, y, 0), at(-x, y, 0), 2 * x, y, light::kRight};
  }
  Fill(brush, face, glass);
  float width = brush.Width(0.028f, 0.5f);
  int across = Count(face.width, 0.5f), up = Count(face.height, 0.5f);
  // Both ends are included here, so that the bars also frame the sheet: three panes have four
  // bars.
  for (int i = 0; i <= across; ++i) {
    float part = static_cast<float>(i) / static_cast<float>(across);
    brush.canvas.DrawLine(face.At(part, 0), face.At(part, 1), width, shape.color);
  }
  for (int i = 0; i <= up; ++i) {
    float part = static_cast<float>(i) / static_cast<float>(up);
    brush.canvas.DrawLine(face.At(0, part), face.At(1, part), width, shape.color);
  }
}

}  // namespace

void detail::DrawBlock(const Brush& brush, const Shape& shape) {
  // Panes take the place of the whole block; its other patterns are not looked at.
  if (shape.patterns & pattern::Panes) return DrawPanes(brush, shape);
  float x = shape.size.x / 2, y = shape.size.y, z = shape.size.z / 2, t = shape.top;
  auto at = [&](float dx, float dy, float dz) {
    return brush.At(shape.place + Vector3(dx, dy, dz));
  };
  // The place is the middle of the base, and the top shrinks towards the axis: with a top of 0.5
  // it is half as long and half as wide. The sides seen are those towards -x and -z, which meet in
  // the front edge.
  Vector2 front = at(-x * t, y, -z * t), left = at(-x * t, y, z * t), right = at(x * t, y, -z * t);
  Face leftFace{at(-x, 0, z), at(-x, 0, -z), front, left, shape.size.z, y, light::kLeft};
  Face rightFace{at(-x, 0, -z), at(x, 0, -z), right, front, shape.size.x, y, light::kRight};
  // Starts at the front corner and goes across along x, like the right side, so that the stripes
  // of both run on.
  Face topFace{front,      right, at(x * t, y, z * t), left, shape.size.x * t, shape.size.z * t,
               light::kTop};
  for (const Face* face : {&leftFace, &rightFace}) {
    Fill(brush, *face, Lit(shape.color, face->light));
    DrawSidePatterns(brush, shape, *face);
  }
  bool isWall = (shape.patterns & pattern::Wall) != 0;
  Fill(brush, topFace, isWall ? Lit(shape.trim, 1.25f) : Lit(shape.color, topFace.light));
  DrawTopPatterns(brush, shape, topFace);

  // Very flat blocks and see-through ones get no bright edges.
  if (y < 0.03f || shape.color.a < 1) return;
  // Light catches the edges.
  Color edge = Lit(isWall ? shape.trim : shape.color, 1.38f);
  float width = brush.Width(0.022f, 0.35f, 1.4f);
  edge.a = 0.85f;
  brush.canvas.DrawLine(left, front, width, edge);
  brush.canvas.DrawLine(front, right, width, edge);
  // The upright edge lies between the two sides, so it has their colour even on a wall, whose top
  // edges take the trim.
  edge = Lit(shape.color, 1.38f);
  edge.a = 0.3f;
  brush.canvas.DrawLine(leftFace.lowRight, front, width, edge);
}

void detail::DrawRoof(const Brush& brush, const Shape& shape) {
  // The ridge follows the longer side, or x if both are equal.
  bool isAlongX = shape.size.x >= shape.size.z;
  struct Light {
    float far, near, lines, gable, farVerge, nearVerge;
  };
  // Turning the ridge swaps the sides that the slopes and the gable face, so each direction has
  // its own set of lights.
  Light light = isAlongX ? Light{0.95f, 0.84f, 0.7f, 0.9f, 1.15f, 1.15f}
                         : Light{0.7f, 1, 0.86f, 0.72f, 1, 1.15f};
  // Along the ridge from the seen gable on, and across it from the near eaves on.
  float length = isAlongX ? shape.size.x : shape.size.z;
  float across = isAlongX ? shape.size.z : shape.size.x;
  auto at = [&](float along, float aside, float up) {
    // From fractions to metres around the middle: with a length of 6, 0 becomes -3 and 1 becomes
    // 3.
    along = length * (along - 0.5f);
    aside = across * (aside - 0.5f);
    return brush.At(shape.place +
                    (isAlongX ? Vector3(along, up, aside) : Vector3(aside, up, along)));
  };
  float y = shape.size.y;
  Vector2 ridge = at(0, 0.5f, y), ridgeEnd = at(1, 0.5f, y);
  Vector2 far = at(0, 1, 0), near = at(0, 0, 0), nearEnd = at(1, 0, 0);
  // The far slope comes first, so that the gable and the near slope cover it where they overlap.
  Vector2 farSlope[] = {far, at(1, 1, 0), ridgeEnd, ridge};
  brush.canvas.FillShape(farSlope, Lit(shape.color, light.far));
  Vector2 gable[] = {far, near, ridge};
  brush.canvas.FillShape(gable, Lit(shape.trim, light.gable));
  Vector2 nearSlope[] = {near, nearEnd, ridgeEnd, ridge};
  brush.canvas.FillShape(nearSlope, Lit(shape.color, light.near));
  for (int i = 1; i <= 4; ++i) {
    // Four lines at fifths of the way up, none on the eaves or the ridge.
    float part = static_cast<float>(i) / 5;
    brush.canvas.DrawLine(near + (ridge - near) * part, nearEnd + (ridgeEnd - nearEnd) * part,
                          brush.Width(0.03f), Lit(shape.color, light.lines));
  }
  brush.canvas.DrawLine(far, ridge, brush.Width(0.06f), Lit(shape.color, light.farVerge));
  brush.canvas.DrawLine(near, ridge, brush.Width(0.06f), Lit(shape.color, light.nearVerge));
  brush.canvas.DrawLine(ridge, ridgeEnd, brush.Width(0.05f), Lit(shape.color, 1.25f));
}

}  // namespace ambervine
