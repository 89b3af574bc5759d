#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/base/ref.h"
#include "engine/space/ground.h"

namespace ambervine {

class Scenes;
class PathSeeker;

/// The answer to a path request: the points from start to end, or an error text.
struct Way {
  std::vector<Vector3> points;
  std::string error;
  bool HasError() const { return !error.empty(); }
};

/// Finds ways over the walkable ground of the loaded scenes, around their obstacles, and over their
/// water. Ask through a `PathSeeker`.
class Ways {
 public:
  explicit Ways(const Scenes& scenes);
  ~Ways();
  Ways(const Ways&) = delete;
  Ways& operator=(const Ways&) = delete;

  /// Whether the loaded scenes have any walkable ground.
  bool HasGround() const;
  /// Looks at all ground and obstacles anew. Until then, ways lead where they led before.
  void Scan();
  /// The same beside the frames, since it takes long: it is done in one of the next ones.
  void ScanSoon();
  /// Then a run repeats itself.
  void SetScansAtOnce(bool isAtOnce) { _scansAtOnce = isAtOnce; }
  /// After every scan.
  Signal<> scanned;

  /// The way between two points, at once. Where one of them is off the ground, but near it, such as
  /// at a table, the way begins or ends with a step over land.
  Way Find(const Vector3& from, const Vector3& to, Surface surface = Surface::Land) const;

  /// Takes over what was scanned, and answers the requests that were made before this frame, in
  /// their order; those beyond `kAnswersPerFrame` wait for the next ones.
  void Update();
  static constexpr int kAnswersPerFrame = 250;

 private:
  friend class PathSeeker;
  struct Ground;
  struct Grounds {
    std::shared_ptr<const Ground> land, water;  // none before the first scan
  };
  void TakeScanned();
  struct Request {
    Ref<PathSeeker> seeker;
    int number;
    Vector3 from, to;
    Surface surface;
  };

  const Scenes& _scenes;
  Grounds _grounds;
  std::future<Grounds> _next;  // while they are scanned
  bool _isOutdated = false;    // something has changed since that began
  bool _scansAtOnce = false;
  std::vector<Request> _requests;
};

}  // namespace ambervine
