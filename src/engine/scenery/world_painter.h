#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/scenery/arrangement.h"
#include "engine/scenery/ground_painter.h"
#include "engine/scenery/light_painter.h"
#include "engine/scenery/picture_store.h"

struct SDL_Renderer;

namespace ambervine {

class Camera;
class Stage;

/// Draws the world, as a camera sees it, for one renderer. What stands still is drawn once and
/// kept: the ground in tiles, things and people as pictures. All of it belongs to the renderer, so
/// this must go first.
class WorldPainter {
 public:
  enum class Patience {
    Frames,   // pictures are made over several frames, so that none takes long
    Endless,  // the first one is complete
  };
  /// The scale is the number of pixels that make a point.
  WorldPainter(SDL_Renderer* renderer, float scale, Patience patience = Patience::Frames);

  void Draw(const Stage& stage, const Camera& camera);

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
  void DrawThing(const Arrangement::Standing& thing, const Vector3& place);
  void DrawPuffs(const Model& model, const Vector3& place);
  void DrawPerson(const PersonFigure& person);
  void DrawGlows(Color hour);
  void DrawBubbles();
  /// The picture of this name, or the one that its owner showed last while there is no time to make
  /// it. Null when there was none.
  const PictureStore::Entry* PictureOf(const void* owner, std::uint64_t name,
                                       const std::function<MadePicture()>& make);
  void Copy(const PictureStore::Entry* picture, const Vector3& place, const Material* material);

  SDL_Renderer* _renderer;
  bool _isPatient;
  PictureStore _store;
  GroundPainter _ground;
  LightPainter _light;
  Arrangement _arrangement;
  std::unordered_map<const void*, std::uint64_t> _shown;  // the names of the last pictures

  // What is seen in this frame.
  Projection _projection;
  Vector2 _origin{0, 0}, _screen{0, 0};
  double _time = 0;
  int _framesAtRest = 0;  // since the zoom changed
};

}  // namespace ambervine
