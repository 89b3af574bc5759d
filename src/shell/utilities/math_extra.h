#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/math.h"

namespace ambervine {
class Camera;
}

namespace ambervine::shell {

/// Geometry and timing. Angles are in degrees.
struct MathExtra {
  static constexpr int eloEnJuego = 20;  // rating points that a match is about

  struct Plane {
    Vector3 normal{0, 1, 0};
    float distance = 0;
  };

  /// Between a direction and the camera's right; negative below it.
  static float Angle2D(const Camera& camera, const Vector3& direction);
  static float Angle2D(const Camera& camera, const Vector3& from, const Vector3& to) {
    return Angle2D(camera, to - from);
  }
  /// Where a camera has the point that another one shows at the same place of the screen.
  static Vector3 _CameraPos2Camera(const Camera& cameraFrom, const Vector3& pos,
                                   const Camera& cameraTo);
  /// The point where the ray is at the plane's height.
  static Vector3 GetPointInPlane(const Ray& ray, const Plane& plane);
  static Vector3 GetPointInPlane(const Camera& camera, const Vector2& point, const Plane& plane);

  /// A throw whose highest point is `height` above the straight line.
  static Vector3 Parabola(const Vector3& start, const Vector3& end, float height, float time);
  /// A quarter as high.
  static Vector3 SemiParabola(const Vector3& start, const Vector3& end, float height, float time) {
    return Parabola(start, end, height / 4, time);
  }
  /// At which angle to throw, the higher of two; 0, with a line in the log, when it is too far.
  static float BallisticPath(const Vector3& start, const Vector3& end, float speed);

  // From 0 to 1.
  static double GetTimeLeftPercentage(DateTime startDate, DateTime endDate, DateTime currentDate);
  static double GetTimeLapsedPercentage(DateTime startDate, DateTime endDate, DateTime currentDate);

  /// The point of a line from A to B that is nearest to another.
  static Vector3 PuntoCercanoEnLinea(const Vector3& a, const Vector3& b, const Vector3& point);
  static int getSortingOrderBase(const Vector3& position, float heightSprite) {
    return getSortingOrder(position.y - heightSprite);
  }
  static int getSortingOrder(float positionY) { return 10000 - static_cast<int>(positionY * 100); }
  /// The new angle, or a full turn more or less, whichever is nearest to the current one.
  static float AnguloMasCercano(float actual, float nuevo);
  /// Rating points for a win and for a loss.
  static std::array<int, 2> EloCalculator(int localPlayerElo, int opponentElo);

  /// Of a polygon whose corners run clockwise; else (0, 0).
  static Vector2 GetCentroid(const std::vector<Vector2>& polygon);
  static bool PolyContainsPoint(const std::vector<Vector2>& polygon, const Vector2& point);
  /// None when the lines are parallel or pass each other.
  static std::optional<Vector3> LineToLineIntersection(const Vector3& pointA,
                                                       const Vector3& directionA,
                                                       const Vector3& pointB,
                                                       const Vector3& directionB);
  /// 0 to 4 gives 2, 2, 1, 3, 0, 4.
  static std::vector<int> NumbersFromCenterToEdge(int start, int end);
};

}  // namespace ambervine::shell
