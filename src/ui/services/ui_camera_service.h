#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"

namespace ambervine::world {
class CameraService;
}

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

/// Moves the camera to what a screen is about. Zoom factors go from 0, the nearest, to 1.
class UICameraService final {
 public:
  /// While the camera is still on its way, that of its goal.
  float ZoomFactor() const;
  void ZoomTo(float zoomFactor);
  /// The place comes above the middle, by a part of the way to the screen's upper edge: 0.35 leaves
  /// room for a menu below. A zone may have a zoom of its own.
  void CenterOnZone(const std::string& zoneId, float verticalOffset = 0, float zoomFactor = 0.5f);
  void CenterOnPosition(const Vector3& position, float zoomFactor, float verticalOffset = 0);

 private:
  Inject<world::CameraService> _camera;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
