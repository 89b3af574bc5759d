#pragma once

#include "engine/base/math.h"

namespace ambervine {

/// How the world's pictures are seen: without perspective, 40° from above, towards +x and +z alike.
/// In pixels, relative to that of the point (0, 0, 0).
struct Projection {
  static constexpr float kFlat = 0.642788f;   // how high a flat circle is, by its width
  static constexpr float kUp = 0.766044f;     // how high a metre of height is, by one along x
  static constexpr float kAside = 0.707107f;  // x and z lie aslant

  float metre = 1;  // pixels
  float point = 1;  // pixels
  friend bool operator==(const Projection&, const Projection&) = default;

  Vector2 operator()(const Vector3& place) const {
    return {kAside * metre * (place.x - place.z),
            -metre * (kFlat * kAside * (place.x + place.z) + kUp * place.y)};
  }
  float Height(float metres) const { return kUp * metre * metres; }
  /// The radii of a flat circle.
  Vector2 Flat(float radius) const { return Vector2(1, kFlat) * (metre * radius); }
  /// Where on the ground (y = 0) a pixel is.
  Vector3 ToGround(const Vector2& pixel) const {
    float difference = pixel.x / (kAside * metre), sum = -pixel.y / (kFlat * kAside * metre);
    return {(sum + difference) / 2, 0, (sum - difference) / 2};
  }
};

}  // namespace ambervine
