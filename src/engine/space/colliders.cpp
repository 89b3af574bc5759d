/*
 * Tests rays and spheres against boxes and spheres placed in the world. CastRay and FindAround
 * walk the scenes through ForEachCollider, which hands on the active colliders of one layer, and
 * gather those whose Meet or Touches succeeds. Meet counts distance in lengths of the ray's
 * direction, whatever the shape, so that hits on boxes and spheres can be sorted together.
 */
#include "engine/space/colliders.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/objects/scenes.h"

namespace ambervine {

namespace {

template <class Visitor>
void ForEachCollider(const Scenes& scenes, std::string_view layer, const Visitor& visitor) {
  scenes.Visit(Inactive::Skip, [&](const SceneObject& object) {
    if (object.Layer() != layer) return true;
    for (const Ref<Collider>& collider : object.GetAll<Collider>()) {
      if (collider->IsActiveAndEnabled()) visitor(collider);
    }
    return true;
  });
}

/// In the box's own space, so that it may be turned and stretched; a distance along the ray stays
/// what it was.
std::optional<float> MeetBox(const Transform& place, const Vector3& min, const Vector3& max,
                             const Ray& ray) {
  if (place.scale.x * place.scale.y * place.scale.z == 0) return std::nullopt;  // it can't be seen
  Vector3 origin = place.Undo(ray.origin);
  Vector3 direction = place.Undo(ray.origin + ray.direction) - origin;
  // The ray is in the box from enter to leave, where its spans on the three axes overlap. As enter
  // starts at 0, a ray from within meets at 0, and a box behind has a negative leave and is
  // missed. With min -1, max 1, origin -3 and direction 2 on one axis, the span is 1 to 2.
  float enter = 0, leave = std::numeric_limits<float>::max();
  for (int axis = 0; axis < 3; ++axis) {
    // Parallel to these two sides: dividing by 0 could give no number. Outside them the ray never
    // gets in; between them they set no limit.
    if (std::abs(direction[axis]) < 1e-9f) {
      if (origin[axis] < min[axis] || origin[axis] > max[axis]) return std::nullopt;
      continue;
    }
    float first = (min[axis] - origin[axis]) / direction[axis];
    float second = (max[axis] - origin[axis]) / direction[axis];
    enter = std::max(enter, std::min(first, second));
    leave = std::min(leave, std::max(first, second));
  }
  if (enter > leave) return std::nullopt;
  return enter;
}

}  // namespace

std::optional<float> BoxCollider::Meet(const Ray& ray) const {
  return MeetBox(Object().World(), center - size / 2.0f, center + size / 2.0f, ray);
}

bool BoxCollider::Touches(const Vector3& point, float radius) const {
  Transform place = Object().World();
  // Clamping finds the box's nearest point in its own space, but the distance is taken in the
  // world, where the radius is given.
  Vector3 inside = glm::clamp(place.Undo(point) - center, -size / 2.0f, size / 2.0f);
  return glm::distance(place.Apply(inside + center), point) <= radius;
}

std::optional<float> BoxesCollider::Meet(const Ray& ray) const {
  const Transform place = Object().World();
  std::optional<float> nearest;
  // These corners are already relative to the object, so center plays no part.
  for (const auto& [min, max] : *boxes) {
    const auto distance = MeetBox(place, min, max, ray);
    if (distance && (!nearest || *distance < *nearest)) nearest = distance;
  }
  return nearest;
}

bool BoxesCollider::Touches(const Vector3& point, float radius) const {
  const Transform place = Object().World();
  const Vector3 inside = place.Undo(point);
  return std::ranges::any_of(*boxes, [&](const Box& box) {
    return glm::distance(place.Apply(glm::clamp(inside, box.first, box.second)), point) <= radius;
  });
}

float SphereCollider::WorldRadius() const {
  Vector3 scale = glm::abs(Object().World().scale);
  return radius * std::max({scale.x, scale.y, scale.z});
}

std::optional<float> SphereCollider::Meet(const Ray& ray) const {
  float radius = WorldRadius();
  Vector3 toCenter = Object().World().Apply(center) - ray.origin;
  Vector3 direction = glm::normalize(ray.direction);
  float middle = glm::dot(toCenter, direction);
  // Squared radius less the squared distance of the centre from the ray's line; below 0 the line
  // passes by. With radius 1 and a centre 5 ahead and 0.6 aside it is 1 - 0.36 = 0.64, so the ray
  // enters at 5 - 0.8 = 4.2.
  float gap = radius * radius - (glm::dot(toCenter, toCenter) - middle * middle);
  if (gap < 0) return std::nullopt;
  float leave = middle + std::sqrt(gap);
  if (leave < 0) return std::nullopt;
  // Back in lengths of the direction, as MeetBox counts; 0 when the ray starts inside.
  return std::max(0.0f, middle - std::sqrt(gap)) / glm::length(ray.direction);
}

bool SphereCollider::Touches(const Vector3& point, float otherRadius) const {
  return glm::distance(Object().World().Apply(center), point) <= WorldRadius() + otherRadius;
}

std::vector<RayHit> CastRay(const Scenes& scenes, const Ray& ray, std::string_view layer) {
  std::vector<RayHit> hits;
  ForEachCollider(scenes, layer, [&](const Ref<Collider>& collider) {
    if (auto distance = collider->Meet(ray)) hits.push_back({collider, *distance});
  });
  // Stable, so that equally distant hits keep the order of the visit.
  std::stable_sort(hits.begin(), hits.end(),
                   [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
  return hits;
}

std::vector<Ref<Collider>> FindAround(const Scenes& scenes, const Vector3& center, float radius,
                                      std::string_view layer) {
  std::vector<std::pair<float, Ref<Collider>>> found;
  ForEachCollider(scenes, layer, [&](const Ref<Collider>& collider) {
    if (!collider->Touches(center, radius)) return;
    Vector3 middle = collider->Object().World().Apply(collider->center);
    found.emplace_back(glm::distance(middle, center), collider);
  });
  std::stable_sort(found.begin(), found.end(),
                   [](const auto& a, const auto& b) { return a.first < b.first; });
  std::vector<Ref<Collider>> colliders;
  for (auto& [distance, collider] : found) colliders.push_back(std::move(collider));
  return colliders;
}

}  // namespace ambervine
