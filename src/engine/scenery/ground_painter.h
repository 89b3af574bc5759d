#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scenery/model.h"
#include "engine/scenery/projection.h"
#include "engine/view/easel.h"

namespace ambervine {

class PictureStore;

/// A model that stands somewhere.
struct Placed {
  std::shared_ptr<const Model> model;
  Vector3 place{0, 0, 0};
  Bounds GetBounds() const { return model->bounds.MovedBy(place); }
};

/// What the ground shows.
struct GroundScenery {
  Color meadow;
  std::vector<Placed> floors;   // the lowest first
  std::vector<Placed> shadows;  // of the things that throw one
};

/// Draws meadow, floors and shadows as square tiles, which are fixed to the world and made when
/// they are first seen.
class GroundPainter {
 public:
  static constexpr float kTile = 120;  // points

  GroundPainter(Easel& easel, PictureStore& store);

  /// Tiles that show something else than before are made anew.
  void SetScenery(GroundScenery scenery);

  /// Covers the screen; the origin is where the point (0, 0, 0) is seen. While the metre changes,
  /// the tiles that are there are stretched. Where there is none yet, a small picture of the whole
  /// neighbourhood is.
  void Draw(const Projection& projection, const Vector2& origin, const Vector2& screen,
            bool isZooming);
  /// Makes the tiles around the screen while there is time.
  void PrepareAround(const Projection& projection, const Vector2& origin, const Vector2& screen);

 private:
  struct Tile {
    Print print;
    std::uint64_t name = 0;  // of what it shows
    int version = 0;         // of the scenery, when that was last looked at
    bool isOrdered = false;  // it is being made
  };
  /// All tiles of one metre.
  struct Layer {
    Projection projection;
    std::unordered_map<std::uint64_t, Tile> tiles;
  };
  struct Range {
    int left, top, right, bottom;
  };

  static Range FindRange(const Layer& layer, float scale, const Vector2& origin,
                         const Vector2& screen, int more = 0);
  /// Answers whether there is something to show of the tile. One that is missed is made at once.
  bool Prepare(Layer& layer, int column, int row, bool isMissed);
  bool Prepare(Layer& layer, const Range& range, bool isMissed = false);
  /// Draws what lies in a part of the screen. Answers where there is nothing yet.
  std::vector<SDL_Rect> Copy(const Layer& layer, float scale, const Vector2& origin,
                             const SDL_Rect& part);
  /// All that is seen after zooming out from here.
  void PrepareOverview(const Projection& projection, const Vector2& origin, const Vector2& screen);
  /// From the workshop, if the tile is still wanted.
  void Take(const Projection& projection, std::uint64_t key, Print print);

  Easel& _easel;
  PictureStore& _store;
  GroundScenery _scenery;
  Layer _layer, _next, _overview;
  int _version = 1;
  int _overviewFrames = 0;
};

}  // namespace ambervine
