/*
 * Keeps pictures of the ground in three layers: one for the current metre, one that is filled for
 * the next metre, and a coarse overview that fills holes. SetScenery only raises a version;
 * Prepare then looks again at the tiles it is asked for, and paints those whose content has
 * another hash. TileView gathers that content and paints it, either in the workshop, from where
 * Take brings the print back, or at once. Draw settles which metre the main layer has, and
 * PrepareAround works ahead only when that matches the view.
 */
#include "engine/scenery/ground_painter.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include <SDL.h>

#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/picture_store.h"
#include "engine/scenery/shadow.h"

namespace ambervine {

namespace {

// Tiles are painted this many times as large each way and then shrunk, which smooths the edges at
// four times the pixels.
constexpr int kDetail = 2;
constexpr float kShadowReach = 12;  // points beyond the tile: shadows are soft
constexpr float kShadowBlur = 1.3f;
constexpr Projection kOverview{10, 1};
constexpr int kOverviewPause = 8;     // frames: a boat that sails would have it drawn in each
constexpr float kFarthestMetre = 18;  // points, after zooming out
// The parts of red, green and blue that full shadow takes away. Blue loses least, so a grey of 200
// becomes 132, 138, 166.
constexpr Vector3 kShadowLoss{0.34f, 0.31f, 0.17f};

// Column in the upper half, row in the lower. The row must become unsigned at 32 bits first: a
// negative one widened directly would fill the upper half with ones and wipe out the column.
std::uint64_t KeyOf(int column, int row) {
  return static_cast<std::uint64_t>(static_cast<std::uint32_t>(column)) << 32 |
         static_cast<std::uint32_t>(row);
}

// A whole number of pixels, so that tiles meet without seams: at 1.5 pixels a point, 180. It is at
// least 1, because FindRange divides by it.
int TileSize(const Projection& projection) {
  return std::max(1, static_cast<int>(std::lround(GroundPainter::kTile * projection.point)));
}

/// What a rectangle of the picture shows of the ground, in metres.
Bounds GroundBelow(const Projection& projection, const Vector2& min, const Vector2& max) {
  Bounds seen{projection.ToGround(min), projection.ToGround(min)};
  for (const Vector2& corner : {Vector2(max.x, min.y), max, Vector2(min.x, max.y)}) {
    Vector3 point = projection.ToGround(corner);
    seen.Include({point, point});
  }
  return seen;
}

// Bounds that merely touch do not count, and height is ignored.
bool Overlap(const Bounds& one, const Bounds& other) {
  return one.min.x < other.max.x && other.min.x < one.max.x && one.min.z < other.max.z &&
         other.min.z < one.max.z;
}

/// Calls for each cell of the world that a tile shows, and a few around.
template <class Visit>
void ForCells(const Bounds& seen, float size, Visit visit) {
  // Rounds down and not towards zero, as the world goes on below zero: -0.5 m belongs to cell -1.
  auto cell = [&](float at) { return static_cast<int>(std::floor(at / size)); };
  for (int j = cell(seen.min.z) - 1; j <= cell(seen.max.z) + 1; ++j) {
    for (int i = cell(seen.min.x) - 1; i <= cell(seen.max.x) + 1; ++i) visit(i, j);
  }
}

// Everything hangs on the numbers of world cells, not of tiles. Two neighbouring tiles therefore
// both paint a patch that lies across their border, and the halves fit. Patches are at most 1.9 m
// in radius and the cells 2.6 m wide, so the one extra ring of cells is enough to catch those that
// reach in.
void PaintMeadow(const Brush& brush, const Bounds& seen, Color color) {
  auto within = [](int cell, float part, float size) {
    return (static_cast<float>(cell) + part) * size;
  };
  ForCells(seen, 2.6f, [&](int i, int j) {
    if (Variety(i, j) < 0.5f) return;
    Vector3 place(within(i, Variety(i, j + 40), 2.6f), 0, within(j, Variety(i + 40, j), 2.6f));
    brush.canvas.FillEllipse(brush.At(place),
                             brush.projection.Flat(1.35f + 0.55f * Variety(i + 7, j + 7)),
                             Lit(color, Variety(i + 3, j) < 0.5f ? 1.09f : 0.965f));
  });
  ForCells(seen, 0.95f, [&](int i, int j) {
    // One number decides for the cell: above 0.5 nothing grows, below 0.45 a tuft, and between
    // them, in about one cell of twenty, a flower.
    float chance = Variety(i + 100, j + 100);
    if (chance > 0.5f) return;
    Vector3 place(within(i, Variety(i, j + 80), 0.95f), 0, within(j, Variety(i + 80, j), 0.95f));
    if (chance < 0.45f) {
      DrawTuft(brush, place, 0.1f * brush.projection.metre,
               Lit(color, Variety(i, j + 5) < 0.5f ? 0.85f : 1.16f));
      return;
    }
    Vector2 middle = brush.At(place);
    float petal = 0.034f * brush.projection.metre;
    for (Vector2 way : {Vector2(-1, 0), Vector2(1, 0), Vector2(0, -1), Vector2(0, 1)}) {
      brush.canvas.FillEllipse(middle + way * petal, Vector2(petal), {1, 1, 1, 1});
    }
    brush.canvas.FillEllipse(middle, Vector2(0.8f * petal), {1, 0.75f, 0.3f, 1});
  });
}

/// Darkens the ground where something keeps the sun off.
void PaintShadows(Canvas& ground, const Projection& projection, const Vector2& corner,
                  const std::vector<Placed>& shadows) {
  if (shadows.empty()) return;
  // The mask is larger than the tile on each side, so that shadows from next door reach in and the
  // blur has the same surroundings on both sides of a border. A tile of 120 pixels at one pixel a
  // point gets a mask of 144.
  int reach = static_cast<int>(std::ceil(kShadowReach * projection.point));
  Canvas canvas(ground.Width() + 2 * reach, ground.Height() + 2 * reach);
  for (const Placed& one : shadows) {
    FillShadow(
        {canvas, projection, projection(one.place) - corner + Vector2(static_cast<float>(reach))},
        *one.model);
  }
  // All shadows share one mask, so the ground is dimmed once where several overlap.
  std::vector<float> mask = canvas.Opacity();
  for (int i = 0; i < 2; ++i) {
    Blur(mask, canvas.Width(), canvas.Height(), kShadowBlur * projection.point);
  }
  for (int y = 0; y < ground.Height(); ++y) {
    // Skips the margin: the tile's first pixel is `reach` rows down and `reach` columns in.
    const float* dark = &mask[static_cast<std::size_t>(y + reach) * canvas.Width() + reach];
    std::uint32_t* row = ground.Row(y);
    for (int x = 0; x < ground.Width(); ++x) {
      if (dark[x] <= 0.002f) continue;
      auto dimmed = [&](int shift, float loss) {
        auto part = static_cast<float>(row[x] >> shift & 0xff) * (1 - dark[x] * loss);
        return static_cast<std::uint32_t>(part + 0.5f) << shift;
      };
      row[x] = 0xff000000 | dimmed(16, kShadowLoss.x) | dimmed(8, kShadowLoss.y) |
               dimmed(0, kShadowLoss.z);
    }
  }
}

/// A tile as it is to be painted.
struct TileView {
  Projection projection;
  int column, row;
  Color meadow;
  std::vector<Placed> floors, shadows;

  Vector2 Corner() const { return Vector2(column, row) * static_cast<float>(TileSize(projection)); }
  /// Takes what is to be seen there. Answers a name that is the same for the same picture.
  std::uint64_t Collect(const GroundScenery& scenery) {
    auto size = static_cast<float>(TileSize(projection));
    float reach = kShadowReach * projection.point;
    // Wider than the tile by the reach of the shadows. What lies just outside can still darken it,
    // and has to count in the name.
    Bounds seen = GroundBelow(projection, Corner() - reach, Corner() + size + reach);
    std::uint64_t name = Hashed(1, meadow);
    auto collect = [&](const Placed& one, const Bounds& bounds, std::vector<Placed>& list) {
      if (!Overlap(bounds, seen)) return;
      list.push_back(one);
      // The order counts in the hash, as it does in the picture. The place is in it because a
      // model that moves within the tile changes what is seen.
      name = Hashed(Hashed(name, one.model->hash), one.place);
    };
    for (const Placed& floor : scenery.floors) collect(floor, floor.GetBounds(), floors);
    for (const Placed& thing : scenery.shadows) {
      Bounds bounds = thing.GetBounds();
      // A shadow falls away from its thing, farther the taller that is. The bounds are stretched
      // by the height along that way, so that a tall thing beside the tile is not missed.
      bounds.Include(bounds.MovedBy(thing.model->bounds.max.y * kShadowWay));
      collect(thing, bounds, shadows);
    }
    return name;
  }
  // Uses nothing of the painter, only the view's own lists, whose shared pointers keep the models
  // alive. So it can run in the workshop while the scenery is replaced.
  MadePicture Paint() const {
    int size = TileSize(projection);
    Canvas large(size * kDetail, size * kDetail, Multiplied(meadow));
    Brush brush{large,
                {projection.metre * kDetail, projection.point * kDetail},
                -Corner() * static_cast<float>(kDetail)};
    Bounds seen = GroundBelow(projection, Corner(), Corner() + static_cast<float>(size));
    PaintMeadow(brush, seen, meadow);
    for (const Placed& floor : floors) {
      Brush own = brush;
      // Shapes are given relative to their model, so the origin goes to the floor's place, and the
      // view moves the opposite way to match.
      own.origin = brush.At(floor.place);
      Bounds visible = seen.MovedBy(-floor.place);
      for (const Shape& shape : floor.model->shapes) DrawFloor(own, shape, visible);
    }
    Canvas ground = large.Shrunk<kDetail>();
    // After shrinking, since soft shadows need no finer grid, and last, so that they fall on
    // floors and meadow alike.
    PaintShadows(ground, projection, Corner(), shadows);
    return {{size, size, {ground.Row(0), ground.Row(0) + size * size}}};
  }
};

}  // namespace

GroundPainter::GroundPainter(Easel& easel, PictureStore& store) : _easel(easel), _store(store) {
  _overview.projection = kOverview;
}

// Old prints stay and are shown until Prepare gets to them. The count starts at 1 and a new tile's
// at 0, so a new tile is never taken for a current one.
void GroundPainter::SetScenery(GroundScenery scenery) {
  _scenery = std::move(scenery);
  ++_version;
}

GroundPainter::Range GroundPainter::FindRange(const Layer& layer, float scale,
                                              const Vector2& origin, const Vector2& screen,
                                              int more) {
  float size = static_cast<float>(TileSize(layer.projection)) * scale;
  auto cell = [&](float at) { return static_cast<int>(std::floor(at / size)); };
  // Less one, because the last pixel is inside the screen: with tiles of 120 and the origin at 0,
  // a screen of 360 ends in column 2, not 3.
  return {cell(-origin.x) - more, cell(-origin.y) - more, cell(screen.x - 1 - origin.x) + more,
          cell(screen.y - 1 - origin.y) + more};
}

bool GroundPainter::Prepare(Layer& layer, int column, int row, bool isMissed) {
  const std::uint64_t key = KeyOf(column, row);
  // Creates the entry even if nothing is painted now; Take finds a tile by it later.
  Tile& tile = layer.tiles[key];
  Workshop* workshop = isMissed ? nullptr : _store.GetWorkshop();
  // Nothing to do for a tile that is current or on order, unless it is missed and has no print.
  // That one is painted here even if an order for it is open.
  if ((tile.version == _version || tile.isOrdered) && (tile.print || !isMissed)) {
    return bool(tile.print);
  }
  if (tile.print && &layer == &_overview && _overviewFrames % kOverviewPause != 0) return true;
  // The version stays old, so the tile is tried again at the next call.
  if (!isMissed && (!_store.HasTime() || (workshop && !workshop->HasRoom()))) {
    return bool(tile.print);
  }
  TileView view{layer.projection, column, row, _scenery.meadow, {}, {}};
  std::uint64_t name = view.Collect(_scenery);
  // Set before the names are compared: a tile that the change did not touch keeps its print and is
  // not looked at again until the next version.
  tile.version = _version;
  if (tile.print && tile.name == name) return true;
  tile.name = name;
  if (workshop) {
    tile.isOrdered = true;
    // The order remembers projection and key rather than the tile, since layers may be swapped or
    // emptied before it is done.
    workshop->Order([view = std::move(view)] { return view.Paint(); },
                    [this, projection = layer.projection, key](Print print, const MadePicture&) {
                      Take(projection, key, std::move(print));
                    });
    return bool(tile.print);
  }
  PictureStore::Making making(_store);
  tile.print = _easel.Make(view.Paint().pixels);
  return true;
}

// Searches all three layers, because the one that ordered may have been swapped meanwhile. If no
// layer waits for this tile any more, the print is dropped.
void GroundPainter::Take(const Projection& projection, std::uint64_t key, Print print) {
  for (Layer* layer : {&_layer, &_next, &_overview}) {
    auto tile = layer->tiles.find(key);
    if (layer->projection != projection || tile == layer->tiles.end()) continue;
    if (!tile->second.isOrdered) continue;
    tile->second.isOrdered = false;
    tile->second.print = std::move(print);
    return;
  }
}

bool GroundPainter::Prepare(Layer& layer, const Range& range, bool isMissed) {
  bool isComplete = true;
  for (int row = range.top; row <= range.bottom; ++row) {
    for (int column = range.left; column <= range.right; ++column) {
      // Without a short cut: each tile has to get its turn even after one turned out to be
      // lacking.
      isComplete &= Prepare(layer, column, row, isMissed);
    }
  }
  return isComplete;
}

std::vector<SDL_Rect> GroundPainter::Copy(const Layer& layer, float scale, const Vector2& origin,
                                          const SDL_Rect& part) {
  float size = static_cast<float>(TileSize(layer.projection)) * scale;
  // The origin is moved so that the range counts from the part's corner.
  Range range = FindRange(layer, scale, origin - Vector2(part.x, part.y), Vector2(part.w, part.h));
  auto edge = [&](float start, int cell) {  // rounded alike for neighbours, so that they meet
    return static_cast<int>(std::lround(start + size * static_cast<float>(cell)));
  };
  std::vector<SDL_Rect> holes;
  for (int row = range.top; row <= range.bottom; ++row) {
    for (int column = range.left; column <= range.right; ++column) {
      SDL_Rect area{edge(origin.x, column), edge(origin.y, row), 0, 0};
      // The difference of two rounded edges, not a rounded size. At 100.5 pixels a tile, the edges
      // 0, 101 and 201 give widths of 101 and 100.
      area.w = edge(origin.x, column + 1) - area.x;
      area.h = edge(origin.y, row + 1) - area.y;
      auto tile = layer.tiles.find(KeyOf(column, row));
      if (tile == layer.tiles.end() || !tile->second.print) {
        holes.push_back(area);
        continue;
      }
      SDL_FRect to{static_cast<float>(area.x), static_cast<float>(area.y),
                   static_cast<float>(area.w), static_cast<float>(area.h)};
      _easel.Copy(tile->second.print, to);
    }
  }
  return holes;
}

void GroundPainter::Draw(const Projection& projection, const Vector2& origin, const Vector2& screen,
                         bool isZooming) {
  if (_layer.tiles.empty()) _layer.projection = projection;
  // The zoom has ended at another metre. The new layer fills up over several frames while the old
  // one is still shown stretched, and they change places only when every tile on the screen has a
  // print. A further change of the metre starts it afresh.
  if (projection.metre != _layer.projection.metre && !isZooming) {
    if (_next.projection.metre != projection.metre) _next.tiles.clear();
    _next.projection = projection;
    if (Prepare(_next, FindRange(_next, 1, origin, screen))) {
      std::swap(_layer, _next);
      _next.tiles.clear();
    }
  }
  // Taken after the swap, which makes it 1. A layer made at 40 and seen at 60 is stretched by 1.5.
  float scale = projection.metre / _layer.projection.metre;
  float wider = projection.metre / kOverview.metre;
  Prepare(_layer, FindRange(_layer, scale, origin, screen));
  const SDL_Rect whole{0, 0, static_cast<int>(std::ceil(screen.x)),
                       static_cast<int>(std::ceil(screen.y))};
  for (const SDL_Rect& hole : Copy(_layer, scale, origin, whole)) {
    // Tiles of the overview are larger than the hole and would cover finished ones beside it.
    _easel.SetClip(hole);
    Prepare(_overview,
            FindRange(_overview, wider, origin - Vector2(hole.x, hole.y), Vector2(hole.w, hole.h)),
            true);
    Copy(_overview, wider, origin, hole);
    _easel.SetClip(whole);
  }
}

void GroundPainter::PrepareOverview(const Projection& projection, const Vector2& origin,
                                    const Vector2& screen) {
  ++_overviewFrames;
  Vector2 middle = (screen / 2.0f - origin) * (kOverview.metre / projection.metre);
  // The screen at the farthest zoom, in the overview's pixels. A screen 1800 pixels wide with 2 a
  // point has 900 points, at 18 a metre 50 m, and so 500 pixels at 10 a metre.
  Vector2 area = screen / projection.point * (kOverview.metre / kFarthestMetre);
  Prepare(_overview, FindRange(_overview, 1, area / 2.0f - middle, area));
}

void GroundPainter::PrepareAround(const Projection& projection, const Vector2& origin,
                                  const Vector2& screen) {
  if (projection.metre != _layer.projection.metre) return;
  // One ring beyond the screen, so that scrolling finds its tiles ready.
  Range range = FindRange(_layer, 1, origin, screen, 1);
  Prepare(_layer, range);
  PrepareOverview(projection, origin, screen);
  // What lies far outside is forgotten.
  std::erase_if(_layer.tiles, [&](auto& named) {
    int column = static_cast<int>(named.first >> 32), row = static_cast<int>(named.first);
    // Four more rings are kept, so that going back and forth does not paint the same tiles again.
    bool isNear = column >= range.left - 4 && column <= range.right + 4 && row >= range.top - 4 &&
                  row <= range.bottom + 4;
    return !isNear;
  });
}

}  // namespace ambervine
