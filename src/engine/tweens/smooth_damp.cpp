/*
 * Moves a point by one step of a damped spring and updates the caller's velocity for the next
 * step.
 */
#include "engine/tweens/smooth_damp.h"

#include <glm/geometric.hpp>

namespace ambervine {

Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity,
                   float smoothTime, float deltaTime) {
  if (deltaTime <= 0) return current;
  float omega = 2 / smoothTime;
  float x = omega * deltaTime;
  float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // e^-x, nearly
  Vector3 gap = current - target;
  Vector3 push = (velocity + gap * omega) * deltaTime;
  velocity = (velocity - push * omega) * decay;
  Vector3 next = target + (gap + push) * decay;
  // Positive once the step has passed the target; then it lands there and loses its velocity.
  if (glm::dot(target - current, next - target) <= 0) return next;
  velocity = {0, 0, 0};
  return target;
}

}  // namespace ambervine
