#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

class CameraPicture;
class Stage;

/// Looks at the world from where its object stands, along its z axis. Screen points are in points
/// from the upper left corner. The city is drawn without perspective; only plain marks, such as
/// `Box`, can also be seen with it.
class Camera final : public Component {
 public:
  /// Half the height of what is seen, in metres.
  float orthographicSize = 10;
  /// Degrees from the lower edge to the upper one; 0 is without perspective.
  float fieldOfView = 0;
  /// The screen, in points. The view keeps it.
  Vector2 screenSize{540, 960};
  /// None: it draws on the screen.
  std::shared_ptr<CameraPicture> picture;

  /// Places the camera so that it looks down at a point of the ground. Degrees: the pitch from the
  /// horizon, the yaw around the up axis.
  void LookAt(const Vector3& point, float pitch = 40, float yaw = 45);

  float PixelsPerMetre() const { return screenSize.y / 2 / orthographicSize; }
  Vector2 WorldToScreen(const Vector3& point) const;
  /// How far away a point is; what is farther is drawn first.
  float DepthOf(const Vector3& point) const;
  Ray ScreenToRay(const Vector2& point) const;
  /// Where the line through a screen point meets the ground plane at this height.
  Vector3 ScreenToGround(const Vector2& point, float height = 0) const;

  void OnEnable() override;
  void OnDisable() override;

 private:
  /// Half the height of what is seen a metre away.
  float Opening() const;
  Inject<Stage> _stage;
};

}  // namespace ambervine
