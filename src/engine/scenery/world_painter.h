#pragma once

#include <limits>
#include <vector>

#include "engine/scenery/arrangement.h"
#include "engine/scenery/ground_painter.h"
#include "engine/scenery/light_painter.h"
#include "engine/scenery/picture_store.h"

namespace ambervine {

class Camera;
class Stage;

/// Draws the world, as a camera sees it, on one easel. What stands still is drawn once and kept:
/// the ground in tiles, things and people as pictures. All of it belongs to the easel, so this must
/// go first.
class WorldPainter {
 public:
  /// Milliseconds of a frame in which pictures are made. Until its own is ready, another one stands
  /// in for whatever is seen.
  static constexpr double kQuick = 1.6, kEndless = std::numeric_limits<double>::infinity();
  /// The scale is the number of pixels that make a point.
  WorldPainter(Easel& easel, float scale, double patience = kQuick);

  /// It may use only a part of its time, when others need it in this frame.
  void Draw(const Stage& stage, const Camera& camera, double part = 1);

 private:
  /// Where somebody or something that moves stands among the things.
  struct Moving {
    std::size_t turn = 0;  // right before this one of the things
    Bounds bounds;
    Bounds foot;  // where it stands: people come close to things, and lean over them
    const PersonFigure* person = nullptr;
    const Arrangement::Standing* driving = nullptr;
  };
  void See(const Camera& camera);
  bool IsSeen(const Bounds& bounds) const;
  Vector2 At(const Vector3& place) const;
  std::vector<Moving> PlaceMoving() const;

  void DrawThings();
  void DrawCoveredFloors();
  void DrawThing(const Arrangement::Standing& thing);
  const PictureStore::Entry* PictureOf(const Arrangement::Standing& thing,
                                       PictureStore::WithoutTime without);
  void DrawPuffs(const Model& model, const Vector3& place);
  void DrawPerson(const PersonFigure& person);
  void DrawGlows(Color hour);
  void DrawBubbles();
  void Copy(const PictureStore::Entry* picture, const Vector3& place,
            const Material* material = nullptr);

  double _patience;
  PictureStore _store;
  GroundPainter _ground;
  LightPainter _light;
  Arrangement _arrangement;

  // What is seen in this frame.
  Projection _projection;
  Vector2 _origin{0, 0}, _screen{0, 0};
  double _time = 0;
  int _framesAtRest = 0;  // since the zoom changed
};

}  // namespace ambervine
