/*
 * Converts places and points between a transform's own space and the one around it, with `Undo`
 * taking the steps of `Apply` in reverse.
 */
#include "engine/objects/transform.h"

#include <glm/gtc/quaternion.hpp>

namespace ambervine {

namespace {
Vector3 Divide(const Vector3& value, const Vector3& by) {
  return {by.x == 0 ? 0 : value.x / by.x, by.y == 0 ? 0 : value.y / by.y,
          by.z == 0 ? 0 : value.z / by.z};
}
}  // namespace

Transform Transform::Apply(const Transform& local) const {
  return {Apply(local.position), rotation * local.rotation, scale * local.scale};
}

Vector3 Transform::Apply(const Vector3& point) const {
  // Scale, turn, then move: position 1, scale 2 and no turn take 3 to 7 along an axis.
  return position + rotation * (scale * point);
}

Transform Transform::Undo(const Transform& outer) const {
  // The conjugate is the inverse only of a unit quaternion, so `rotation` must be normalized.
  return {Undo(outer.position), glm::conjugate(rotation) * outer.rotation,
          Divide(outer.scale, scale)};
}

Vector3 Transform::Undo(const Vector3& point) const {
  return Divide(glm::conjugate(rotation) * (point - position), scale);
}

}  // namespace ambervine
