#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/objects/scene_object.h"
#include "engine/space/path_seeker.h"

namespace ambervine::shell {

/// A body that walks.
class INavigationUnit {
 public:
  virtual ~INavigationUnit() = default;

  /// The object that the walk moves. While a unit walks, it is where the last frame left it.
  virtual Ref<SceneObject> Visual() const = 0;
  Vector3 Position() const { return Visual()->Position(); }
  void SetPosition(const Vector3& position) { Visual()->SetPosition(position); }
  Quaternion Rotation() const { return Visual()->World().rotation; }
  void SetRotation(const Quaternion& rotation) {
    Transform world = Visual()->World();
    world.rotation = rotation;
    Visual()->SetWorld(world);
  }

  virtual float Speed() const = 0;  // metres a second
  virtual void SetSpeed(float speed) = 0;
  virtual float RotationSpeed() const { return 0; }  // degrees a second
  virtual bool IsMoving() const { return false; }
  virtual void SetIsMoving(bool /*isMoving*/) {}

  /// None for a body that only follows given points.
  virtual Ref<PathSeeker> PathfindingSeeker() const { return nullptr; }
};

class INavigationEventsListener {
 public:
  virtual ~INavigationEventsListener() = default;
  virtual void OnNavigationCompleted() {}
  /// A new piece of the walk begins, in this direction.
  virtual void OnNavigationSegmentCompleted(const Vector3& /*directionNextPoint*/) {}
  virtual void OnNavigationError(const std::string& /*errorMessage*/) {}
};

}  // namespace ambervine::shell
