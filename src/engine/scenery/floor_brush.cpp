/*
 * Paints one flat shape of a floor, and on it the patterns that its flags name. DrawFloor cuts the
 * visible area to the floor, fills the outline, clips the canvas to it and then lets one function
 * after another draw its pattern over the last. These work in metres from the floor's corner and
 * go through FloorBrush, which leaves out what cannot be seen. Their variation comes from cell
 * numbers alone, so a floor looks the same whichever part of it is drawn.
 */
#include <algorithm>
#include <cmath>

#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"

// Floors. Their patterns count from the corner with the smallest x and z.

namespace ambervine {

namespace {

struct FloorBrush {
  const Brush& brush;
  const Shape& floor;
  Bounds bounds;   // of the floor
  Bounds visible;  // the part of it that is drawn

  Vector2 At(float x, float z) const { return brush.At({x, floor.place.y, z}); }

  /// From a corner on, in metres along x and z; cut at the floor's edges by the clipping.
  void Fill(float x, float z, float width, float depth, Color color) const {
    // Callers count from the floor's corner; from here on it is the same space as the bounds.
    x += bounds.min.x;
    z += bounds.min.z;
    if (x > visible.max.x || z > visible.max.z || x + width < visible.min.x ||
        z + depth < visible.min.z) {
      return;
    }
    Vector2 corners[] = {At(x, z), At(x + width, z), At(x + width, z + depth), At(x, z + depth)};
    brush.canvas.FillShape(corners, color);
  }

  /// Visits the cells of a grid that can be seen: `visit(i, j)`.
  template <class Visit>
  void ForCells(float width, float depth, Visit visit) const {
    // Starts one cell early, because some patterns push their pieces out of their own cell, but
    // not before the floor's corner. With steps of 0.5 and a view that begins 3.2 m in, 6.4
    // becomes 6 and then 5. Since no index is negative, the patterns can test for odd ones with a
    // plain remainder.
    auto first = [](float from, float start, float step) {
      return std::max(0, static_cast<int>((from - start) / step) - 1);
    };
    // One cell more than the view needs: mats in odd rows lie half a mat to the left and would
    // leave a gap at the right end.
    int lastColumn = static_cast<int>((visible.max.x - bounds.min.x) / width) + 1;
    int lastRow = static_cast<int>((visible.max.z - bounds.min.z) / depth) + 1;
    for (int j = first(visible.min.z, bounds.min.z, depth); j <= lastRow; ++j) {
      for (int i = first(visible.min.x, bounds.min.x, width); i <= lastColumn; ++i) visit(i, j);
    }
  }
};

// Each row begins up to 2.4 m left of the floor, so that the joints of neighbouring rows do not
// line up. A row has to be walked from its start even if little of it is seen, as each plank
// begins where the last one ended. One number sets both length and colour: at 0.5 a plank takes
// 2.3 m, is drawn 2.275 m long and has the colour halfway to the trim. The gaps show the fill
// below.
void DrawPlanks(const FloorBrush& on) {
  constexpr float kWidth = 0.34f;
  int rows = static_cast<int>(std::ceil(on.floor.size.z / kWidth));
  for (int row = 0; row < rows; ++row) {
    float x = -2.4f * Variety(row, 7);
    for (int i = 0; x < on.floor.size.x; ++i) {
      float length = 1.6f + 1.4f * Variety(row, i);
      on.Fill(x, kWidth * static_cast<float>(row), length - 0.025f, kWidth - 0.02f,
              Mix(on.floor.color, on.floor.trim, Variety(row, i)));
      x += length;
    }
  }
}

void DrawTiles(const FloorBrush& on) {
  on.ForCells(0.5f, 0.5f, [&](int i, int j) {
    // The 2 cm left over in each cell are the joints, in the floor's own colour.
    on.Fill(0.5f * static_cast<float>(i), 0.5f * static_cast<float>(j), 0.48f, 0.48f,
            Mix(on.floor.color, on.floor.trim, 0.3f + 0.7f * Variety(i, j)));
  });
}

void DrawChecker(const FloorBrush& on) {
  on.ForCells(0.6f, 0.6f, [&](int i, int j) {
    if ((i + j) % 2 == 0) return;
    on.Fill(0.6f * static_cast<float>(i), 0.6f * static_cast<float>(j), 0.6f, 0.6f, on.floor.trim);
  });
}

void DrawMats(const FloorBrush& on) {
  on.ForCells(1.5f, 0.75f, [&](int i, int j) {
    // Odd rows move by half a mat, as in a brick wall.
    float x = 1.5f * static_cast<float>(i) - (j % 2 ? 0.75f : 0), z = 0.75f * static_cast<float>(j);
    on.Fill(x, z, 1.5f, 0.75f, Lit(on.floor.color, 0.95f + 0.08f * Variety(i, j)));
    on.Fill(x, z + 0.735f, 1.5f, 0.015f, Lit(on.floor.color, 0.85f));
    on.Fill(x, z, 1.5f, 0.07f, on.floor.trim);
  });
}

void DrawGravel(const FloorBrush& on) {
  on.ForCells(0.24f, 0.24f, [&](int i, int j) {
    // Each property asks Variety with other numbers; with the same ones, place, size and colour of
    // a stone would be tied to each other and show as a pattern.
    float x = on.bounds.min.x + 0.24f * (static_cast<float>(i) + Variety(i, j));
    float z = on.bounds.min.z + 0.24f * (static_cast<float>(j) + Variety(j, i + 50));
    float radius = 0.035f + 0.03f * Variety(i + 9, j);
    on.brush.canvas.FillEllipse(
        on.At(x, z), on.brush.projection.Flat(radius),
        Variety(i, j + 7) < 0.5f ? on.floor.trim : Lit(on.floor.color, 0.88f));
  });
}

void DrawGrass(const FloorBrush& on) {
  on.ForCells(0.9f, 0.9f, [&](int i, int j) {
    // About a third of the cells stay bare.
    if (Variety(i, j) > 0.667f) return;
    Vector3 place(on.bounds.min.x + 0.9f * (static_cast<float>(i) + Variety(i + 3, j)),
                  on.floor.place.y,
                  on.bounds.min.z + 0.9f * (static_cast<float>(j) + Variety(i, j + 3)));
    DrawTuft(on.brush, place, 0.1f * on.brush.projection.metre,
             Variety(j, i) < 0.5f ? on.floor.trim : Lit(on.floor.color, 0.86f));
  });
}

void DrawSoil(const FloorBrush& on) {
  float length = on.floor.size.x - 0.16f;
  // Stops before a row would come closer than 5 cm to the far edge. A bed 1.2 m deep gets rows at
  // 0.08, 0.42 and 0.76; one at 1.1 would end at 1.29, beyond the limit of 1.15.
  for (float z = 0.08f; z + 0.19f <= on.floor.size.z - 0.05f; z += 0.34f) {
    on.Fill(0.08f, z, length, 0.19f, on.floor.trim);
    on.Fill(0.08f, z + 0.13f, length, 0.06f, Lit(on.floor.trim, 1.14f));
  }
}

void DrawWater(const FloorBrush& on) {
  on.Fill(0, on.floor.size.z - 0.35f, on.floor.size.x, 0.35f, Lit(on.floor.color, 0.86f));
  constexpr float kCell = 1.265f;  // a wave for each 1.6 m²
  on.ForCells(kCell, kCell, [&](int i, int j) {
    float x = on.bounds.min.x + kCell * (static_cast<float>(i) + Variety(i, j));
    float z = on.bounds.min.z + kCell * (static_cast<float>(j) + Variety(j, i + 5));
    // Keeps the waves off the darker strip of 0.35 m that was filled first along this edge.
    if (z > on.bounds.max.z - 0.4f) return;
    float length = 0.25f + 0.5f * Variety(i + 1, j + 2);
    on.brush.canvas.DrawLine(on.At(x, z), on.At(x + length, z), on.brush.Width(0.035f),
                             Variety(i, j + 4) < 0.5f ? on.floor.trim : Lit(on.floor.color, 1.2f));
  });
}

void DrawStripes(const FloorBrush& on) {
  for (float x = 0; x < on.floor.size.x; x += 0.5f) {
    on.Fill(x, 0, 0.25f, on.floor.size.z, on.floor.trim);
  }
}

/// An empty place: light, with dashes along its edges.
void DrawSpot(const FloorBrush& on) {
  float width = on.floor.size.x, depth = on.floor.size.z;
  on.Fill(0, 0, width, depth, {1, 0.97f, 0.88f, 0.42f});
  constexpr float kDash = 0.26f, kThick = 0.06f;
  constexpr Color kWhite{1, 1, 0.96f, 0.95f};
  auto dashes = [&](float length, auto fill) {
    // As many as fit evenly, from corner to corner.
    int count = std::max(1, static_cast<int>(std::lround((length / kDash + 1) / 2)));
    float step = count > 1 ? (length - kDash) / static_cast<float>(count - 1) : length;
    for (int i = 0; i < count; ++i) fill(step * static_cast<float>(i));
  };
  dashes(width, [&](float x) {
    on.Fill(x, 0, kDash, kThick, kWhite);
    on.Fill(x, depth - kThick, kDash, kThick, kWhite);
  });
  dashes(depth, [&](float z) {
    on.Fill(0, z, kThick, kDash, kWhite);
    on.Fill(width - kThick, z, kThick, kDash, kWhite);
  });
}

}  // namespace

// The blades are triangles on one root. Their offsets are in the canvas's own units and not in
// metres on the ground, so they stand upright in the picture; the caller derives the unit from the
// metre.
void DrawTuft(const Brush& brush, const Vector3& place, float unit, Color color) {
  Vector2 root = brush.At(place);
  constexpr Vector2 kTips[] = {{-0.55f, -0.8f}, {0, -1.15f}, {0.55f, -0.8f}};
  for (const Vector2& tip : kTips) {
    Vector2 blade[] = {root - Vector2(0.12f * unit, 0), root + tip * unit,
                       root + Vector2(0.12f * unit, 0)};
    brush.canvas.FillShape(blade, color);
  }
}

void DrawFloor(const Brush& brush, const Shape& floor, const Bounds& visible) {
  Bounds bounds = floor.GetBounds();
  FloorBrush on{brush, floor, bounds, bounds};
  // Only x and z are cut, as the patterns never ask for the height of the view. Both bounds have
  // to be in the same space, so the caller moves the view to where the model's own zero is.
  on.visible.min.x = std::max(bounds.min.x, visible.min.x);
  on.visible.min.z = std::max(bounds.min.z, visible.min.z);
  on.visible.max.x = std::min(bounds.max.x, visible.max.x);
  on.visible.max.z = std::min(bounds.max.z, visible.max.z);
  // A disc or a spot is the whole floor: other flags beside it have no effect.
  if (floor.patterns & pattern::Disc) {
    return brush.canvas.FillEllipse(brush.At(floor.place), brush.projection.Flat(floor.size.x / 2),
                                    floor.color);
  }
  if (floor.patterns & pattern::Spot) return DrawSpot(on);
  Vector2 corners[] = {on.At(bounds.min.x, bounds.min.z), on.At(bounds.max.x, bounds.min.z),
                       on.At(bounds.max.x, bounds.max.z), on.At(bounds.min.x, bounds.max.z)};
  brush.canvas.FillShape(corners, floor.color);
  if (!floor.patterns) return;
  // Patterns draw past the edges and rely on this. It has to be undone below, or whatever is drawn
  // next on the canvas would be cut to this floor.
  brush.canvas.ClipTo(corners);
  if (floor.patterns & pattern::Planks) DrawPlanks(on);
  if (floor.patterns & pattern::Tiles) DrawTiles(on);
  if (floor.patterns & pattern::Checker) DrawChecker(on);
  if (floor.patterns & pattern::Mat) DrawMats(on);
  if (floor.patterns & pattern::Gravel) DrawGravel(on);
  if (floor.patterns & pattern::Grass) DrawGrass(on);
  if (floor.patterns & pattern::Soil) DrawSoil(on);
  if (floor.patterns & pattern::Water) DrawWater(on);
  if (floor.patterns & pattern::Stripes) DrawStripes(on);
  brush.canvas.Unclip();
}

}  // namespace ambervine
