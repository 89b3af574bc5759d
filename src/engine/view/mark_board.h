#pragma once

#include <functional>
#include <vector>

#include "engine/view/marks.h"

namespace ambervine {

class Clock;
class Stage;

/// Decides which of the marks over the world are to be seen, so that all of them can be read, and
/// finds the one under a finger.
class MarkBoard {
 public:
  static constexpr float kLeastTarget = 44;  // points that a finger can hit

  MarkBoard(const Stage& stage, const Clock& clock) : _stage(stage), _clock(clock) {}

  /// While a menu lies over the world, only those stay that the finger needs there.
  bool isMenuOpen = false;
  /// Where the interface covers the world for long: no mark is cut off there.
  std::vector<Rect> covered;
  /// The marks of this object are hidden, since something is shown in their place.
  Ref<const SceneObject> quiet;

  /// Draws them. They come and go slowly, unless the picture is the only one.
  void Draw(Painter& painter, const Camera& camera, bool isOnlyPicture);
  /// The nearest of those that are to be seen and that the caller accepts; null when there is none
  /// in reach of the finger.
  Mark* FindAt(const Vector2& point, const Camera& camera,
               const std::function<bool(const Mark&)>& accepts);

 private:
  struct Seen {
    Mark* mark;
    MarkSight sight;
    Rect area;
    float depth;
  };
  /// Those of the highest rank first, the nearer ones before the farther.
  std::vector<Seen> FindSeen(const Camera& camera) const;
  bool IsWanted(const Mark& mark, const MarkSight& sight) const;
  /// Crowds out what others cover.
  void MakeRoom(const std::vector<Seen>& seen) const;

  const Stage& _stage;
  const Clock& _clock;
  double _lastTime = 0;  // of a picture
};

}  // namespace ambervine
