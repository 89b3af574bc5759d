/*
 * Calculates angles, throws, shares of time, ratings and plane geometry for the rest of the game.
 * The functions keep no state and depend only on their arguments, so they can be called in any
 * order. Several answer degenerate input, such as a zero length or equal dates, with a fixed value
 * before it could reach a division.
 */
#include "shell/utilities/math_extra.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"

namespace ambervine::shell {

namespace {

constexpr float kGravity = 9.81f;

}  // namespace

float MathExtra::Angle2D(const Camera& camera, const Vector3& direction) {
  float length = glm::length(direction);
  if (length < 1e-15f) return 0;
  Vector3 right = camera.Object().World().rotation * Vector3(1, 0, 0);
  // Rounding can push the product slightly beyond 1, where `acos` has no result.
  float angle =
      glm::degrees(std::acos(std::clamp(glm::dot(direction / length, right), -1.0f, 1.0f)));
  // `acos` only gives 0 to 180, so the sign comes from the world's y: straight down is -90 for a
  // level camera.
  return direction.y < 0 ? -angle : angle;
}

Vector3 MathExtra::_CameraPos2Camera(const Camera& cameraFrom, const Vector3& pos,
                                     const Camera& cameraTo) {
  return cameraTo.ScreenToRay(cameraFrom.WorldToScreen(pos)).origin;
}

Vector3 MathExtra::GetPointInPlane(const Ray& ray, const Plane& plane) {
  // Only the y of the normal counts, so the plane is taken as level. From a height of 10 straight
  // down to a plane at 2, the height is 8 and the point lies 8 below the origin. The ray must not
  // run level, as its y is the divisor.
  float height = ray.origin.y - plane.normal.y * plane.distance;
  return ray.origin - ray.direction * (height / ray.direction.y);
}

Vector3 MathExtra::GetPointInPlane(const Camera& camera, const Vector2& point, const Plane& plane) {
  return GetPointInPlane(camera.ScreenToRay(point), plane);
}

Vector3 MathExtra::Parabola(const Vector3& start, const Vector3& end, float height, float time) {
  Vector3 point = start + (end - start) * time;
  // The added height is 0 at times 0 and 1 and full at 0.5; a height of 2 gives 1.5 at 0.25.
  point.y += 4 * height * (time - time * time);
  return point;
}

float MathExtra::BallisticPath(const Vector3& start, const Vector3& end, float speed) {
  float x = std::hypot(end.x - start.x, end.z - start.z), y = end.y - start.y;
  float v2 = speed * speed;
  // Negative when no angle reaches the target at this speed. With speed 10 and a level target 10
  // away it is about 376, and the higher angle comes to about 50.6 degrees.
  float d = v2 * v2 - kGravity * (2 * y * v2 + kGravity * x * x);
  if (d < 0) {
    Log::Info("No Solution");
    return 0;
  }
  return glm::degrees(std::atan((v2 + std::sqrt(d)) / (x * kGravity)));
}

double MathExtra::GetTimeLeftPercentage(DateTime startDate, DateTime endDate,
                                        DateTime currentDate) {
  return 1 - GetTimeLapsedPercentage(startDate, endDate, currentDate);
}

double MathExtra::GetTimeLapsedPercentage(DateTime startDate, DateTime endDate,
                                          DateTime currentDate) {
  // Equal dates would divide by zero; the share jumps from 0 to 1 at that moment instead.
  if (endDate == startDate) return currentDate < startDate ? 0 : 1;
  auto part = static_cast<double>((currentDate - startDate).count()) /
              static_cast<double>((endDate - startDate).count());
  return std::clamp(part, 0.0, 1.0);
}

Vector3 MathExtra::PuntoCercanoEnLinea(const Vector3& a, const Vector3& b, const Vector3& point) {
  float length = glm::distance(a, b);
  if (length <= 0.00001f) return a;
  Vector3 direction = (b - a) / length;
  // The clamp keeps the result between the ends: on a line from x 0 to 10, a point at x 12 gives
  // the end at 10.
  return a + direction * std::clamp(glm::dot(point - a, direction), 0.0f, length);
}

float MathExtra::AnguloMasCercano(float actual, float nuevo) {
  float distance = std::abs(nuevo - actual);
  if (std::abs(nuevo - 360 - actual) < distance) return nuevo - 360;
  // From 350 to 10 the way is 340, but to 370 only 20, so 370 is returned.
  if (std::abs(nuevo + 360 - actual) < distance) return nuevo + 360;
  return nuevo;
}

std::array<int, 2> MathExtra::EloCalculator(int localPlayerElo, int opponentElo) {
  double expected = 1 / (std::pow(10, (opponentElo - localPlayerElo) / 400.0) + 1);
  int win = static_cast<int>(std::floor((1 - expected) * eloEnJuego));
  int loss = static_cast<int>(std::floor(expected * eloEnJuego));
  // Rounding down can lose one point, which goes to the win of the stronger player or else to the
  // loss. For 1600 against 1400 the expectation is about 0.76, which gives 4 and 15, and then 5
  // and 15.
  if (win + loss < eloEnJuego) ++(opponentElo < localPlayerElo ? win : loss);
  return {win, loss};
}

Vector2 MathExtra::GetCentroid(const std::vector<Vector2>& polygon) {
  float area = 0;
  Vector2 sum(0);
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Vector2& point = polygon[i];
    const Vector2& before = polygon[i == 0 ? polygon.size() - 1 : i - 1];
    // Positive for clockwise corners; the sum is twice the area, hence the 3 instead of 6 below.
    float cross = point.x * before.y - before.x * point.y;
    area += cross;
    sum += (point + before) * cross;
  }
  return area < 1e-7f ? Vector2(0) : sum / (3 * area);
}

bool MathExtra::PolyContainsPoint(const std::vector<Vector2>& polygon, const Vector2& p) {
  bool isInside = false;
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Vector2& a = polygon[i];
    const Vector2& b = polygon[i == 0 ? polygon.size() - 1 : i - 1];
    // An edge counts only if it has one end above the point's height and the other not. A corner
    // at that height isn't counted twice, and level edges never reach the division.
    if ((a.y <= p.y) == (b.y <= p.y)) continue;
    // Each edge to the right of the point flips the answer, so an odd number means inside.
    if (p.x < a.x + (p.y - a.y) * (b.x - a.x) / (b.y - a.y)) isInside = !isInside;
  }
  return isInside;
}

std::optional<Vector3> MathExtra::LineToLineIntersection(const Vector3& pointA,
                                                         const Vector3& directionA,
                                                         const Vector3& pointB,
                                                         const Vector3& directionB) {
  Vector3 between = pointB - pointA;
  Vector3 normal = glm::cross(directionA, directionB);
  float squaredLength = glm::dot(normal, normal);
  // The first product is near 0 only if both lines share a plane, the squared length only if they
  // are parallel.
  if (std::abs(glm::dot(between, normal)) >= 0.0001f || squaredLength <= 0.0001f) {
    return std::nullopt;
  }
  return pointA + directionA * (glm::dot(glm::cross(between, directionB), normal) / squaredLength);
}

std::vector<int> MathExtra::NumbersFromCenterToEdge(int start, int end) {
  int middle = (start + end) / 2;
  // The middle stands twice so that the numbers form pairs, one for each side.
  std::vector<int> numbers{middle, middle};
  for (int step = 1; middle - step >= start; ++step) {
    numbers.push_back(middle - step);
    if (middle + step <= end) numbers.push_back(middle + step);
  }
  return numbers;
}

}  // namespace ambervine::shell
