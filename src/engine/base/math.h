#pragma once

#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>

namespace ambervine {

/// The world's ground is the x-z plane and y points up; one unit is a metre. Screen positions are
/// in points from the upper left corner.
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Quaternion = glm::quat;

struct Ray {
  Vector3 origin{0, 0, 0};
  Vector3 direction{0, 0, 1};
};

/// Red, green, blue and opacity, each from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend bool operator==(const Color&, const Color&) = default;
};

}  // namespace ambervine
