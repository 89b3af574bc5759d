/*
 * Converts points between the world and the screen by the pose of the camera's object. Each way
 * has two branches: with a field of view the scale shrinks with depth, without one it is the same
 * everywhere. Screen y runs downwards, so it changes its sign both ways.
 */
#include "engine/view/camera.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/scene_object.h"
#include "engine/view/stage.h"

namespace ambervine {

static constexpr float kDistance = 100;  // beyond everything

void Camera::OnEnable() {
  _stage->Enter(*this);
}

void Camera::OnDisable() {
  _stage->Leave(*this);
}

void Camera::LookAt(const Vector3& point, float pitch, float yaw) {
  // The right factor acts first: pitch, then yaw around the world's up axis, which keeps the
  // horizon level.
  Quaternion rotation = glm::angleAxis(glm::radians(yaw), Vector3(0, 1, 0)) *
                        glm::angleAxis(glm::radians(pitch), Vector3(1, 0, 0));
  // Steps back along the view axis, which puts the point at the centre of the screen.
  Object().SetWorld({point - rotation * Vector3(0, 0, kDistance), rotation, {1, 1, 1}});
}

float Camera::Opening() const {
  return std::tan(glm::radians(fieldOfView / 2));
}

Vector2 Camera::WorldToScreen(const Vector3& point) const {
  constexpr float kNearest = 0.01f;
  Transform place = Object().World();
  Vector3 seen = glm::conjugate(place.rotation) * (point - place.position);
  if (fieldOfView > 0) {
    // Points per metre at this depth: 960 high and 90 degrees give 480 / 10 = 48 at 10 metres. The
    // lower bound prevents a division by zero and a flipped sign behind the camera.
    float metre = screenSize.y / 2 / (Opening() * std::max(seen.z, kNearest));
    return screenSize / 2.0f + Vector2(seen.x, -seen.y) * metre;
  }
  return screenSize / 2.0f + Vector2(seen.x, -seen.y) * PixelsPerMetre();
}

float Camera::DepthOf(const Vector3& point) const {
  Transform place = Object().World();
  return glm::dot(place.rotation * Vector3(0, 0, 1), point - place.position);
}

Ray Camera::ScreenToRay(const Vector2& point) const {
  Transform place = Object().World();
  if (fieldOfView > 0) {
    Vector2 aside = (point - screenSize / 2.0f) * (Opening() / (screenSize.y / 2));
    return {place.position, glm::normalize(place.rotation * Vector3(aside.x, -aside.y, 1))};
  }
  Vector2 seen = (point - screenSize / 2.0f) / PixelsPerMetre();
  return {place.position + place.rotation * Vector3(seen.x, -seen.y, 0),
          place.rotation * Vector3(0, 0, 1)};
}

Vector3 Camera::ScreenToGround(const Vector2& point, float height) const {
  Ray ray = ScreenToRay(point);
  // A level ray has no single crossing with the plane.
  if (ray.direction.y == 0) return ray.origin;
  return ray.origin + ray.direction * ((height - ray.origin.y) / ray.direction.y);
}

}  // namespace ambervine
