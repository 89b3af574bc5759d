#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/space/ground.h"
#include "engine/space/ways.h"

namespace ambervine {

/// Asks for ways on behalf of one body. It has one request at a time.
class PathSeeker final : public Component {
 public:
  PathSeeker() = default;
  explicit PathSeeker(Surface surface) : _surface(surface) {}
  /// Answered through `pathCompleted`, on a later frame. A request that still waits is dropped.
  void Seek(const Vector3& from, const Vector3& to);
  void Cancel() { ++_request; }

  Signal<const Way&> pathCompleted;

 private:
  friend class Ways;
  Inject<Ways> _ways;
  Surface _surface = Surface::Land;
  int _request = 0;
};

}  // namespace ambervine
