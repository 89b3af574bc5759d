/*
 * Works out which way a body faces, how long it takes to turn there at its own speed, and whether
 * a piece of its way calls for a turn.
 */
#include "shell/walk/turning.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/quaternion.hpp>

#include "engine/tweens/tweens.h"
#include "shell/walk/navigation_unit.h"

namespace ambervine::shell {

namespace {

/// In degrees.
float AngleOfTurn(const Quaternion& from, const Quaternion& to) {
  // A quaternion and its negative are the same rotation, so the absolute value picks the shorter
  // turn. Rounding may go above 1, where acos has no answer.
  float cosine = std::min(1.0f, std::abs(glm::dot(from, to)));
  return cosine > 0.999999f ? 0 : 2 * std::acos(cosine) * 57.29578f;
}

}  // namespace

Quaternion Facing(const Vector3& direction) {
  float length = glm::length(direction);
  if (length < 1e-5f) return {1, 0, 0, 0};
  return glm::quatLookAtLH(direction / length, Vector3(0, 1, 0));
}

Tween TurnTo(Tweens& tweens, const INavigationUnit& unit, const Quaternion& rotation) {
  float speed = unit.RotationSpeed();
  float angle = AngleOfTurn(unit.Rotation(), rotation);
  // 90 degrees at 180 a second take 0.5 seconds; without a speed the duration is 0.
  return tweens.Turn(unit.Visual(), rotation, speed > 0 ? angle / speed : 0).SetEase(Ease::Linear);
}

bool IsWorthATurn(const Vector3& position, const Vector3& direction) {
  Vector3 ahead = position + direction;
  // Both limits are for squared lengths: 1e-10 matches the 1e-5 in Facing, and 0.1 is about 0.32
  // from the origin.
  return glm::dot(direction, direction) >= 1e-10f && glm::dot(ahead, ahead) > 0.1f;
}

}  // namespace ambervine::shell
