#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace ambervine {

class Scenes;

/// A volume that rays and overlaps find. It counts to the layer of its object.
class Collider : public Component {
 public:
  Vector3 center{0, 0, 0};  // relative to the object

  /// How far along the ray it is first touched; none when it is missed.
  virtual std::optional<float> Meet(const Ray& ray) const = 0;
  virtual bool Touches(const Vector3& point, float radius) const = 0;
};

class BoxCollider final : public Collider {
 public:
  BoxCollider() = default;
  explicit BoxCollider(const Vector3& size) : size(size) {}
  Vector3 size{1, 1, 1};
  std::optional<float> Meet(const Ray& ray) const override;
  bool Touches(const Vector3& point, float radius) const override;
};

/// Several upright boxes, given by their corners, that stand together: what is between them is
/// open.
class BoxesCollider final : public Collider {
 public:
  using Box = std::pair<Vector3, Vector3>;
  explicit BoxesCollider(std::shared_ptr<const std::vector<Box>> boxes) : boxes(std::move(boxes)) {}
  std::shared_ptr<const std::vector<Box>> boxes;
  std::optional<float> Meet(const Ray& ray) const override;
  bool Touches(const Vector3& point, float radius) const override;
};

class SphereCollider final : public Collider {
 public:
  SphereCollider() = default;
  explicit SphereCollider(float radius) : radius(radius) {}
  float radius = 0.5f;  // grows with the object's largest scale
  std::optional<float> Meet(const Ray& ray) const override;
  bool Touches(const Vector3& point, float radius) const override;

 private:
  float WorldRadius() const;
};

struct RayHit {
  Ref<Collider> collider;
  float distance = 0;
};

/// The colliders of a named layer that a ray meets, nearest first.
std::vector<RayHit> CastRay(const Scenes& scenes, const Ray& ray, std::string_view layer);
/// The colliders of a named layer that reach into a sphere, nearest centre first.
std::vector<Ref<Collider>> FindAround(const Scenes& scenes, const Vector3& center, float radius,
                                      std::string_view layer);

}  // namespace ambervine
