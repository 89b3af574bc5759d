#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/scenery/model.h"
#include "engine/view/rect.h"

namespace ambervine::world {
class CameraService;
}
namespace ambervine::zones {
class AmbervineZoneController;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

/// Where the zones of the city are to be seen.
class PlacesInSight final {
 public:
  /// Which zone shows this one: itself, but of a shelf its warehouse. Null when there is none.
  zones::AmbervineZoneController* FindShown(const std::string& zoneId) const;
  /// All that stands there, in the world; none for what can't be seen.
  std::optional<Bounds> Find(const std::string& zoneId) const;
  /// Where the corners of that box are on the screen, in points. The next one along x, y or z has
  /// that bit more.
  std::array<Vector2, 8> CornersOf(const Bounds& bounds) const;
  Rect AreaOf(const Bounds& bounds) const;
  /// The areas of what is built, but for workers' places, this zone and all that stands in it.
  std::vector<Rect> Others(const std::string& zoneId) const;

 private:
  static std::optional<Bounds> BoundsOf(const zones::AmbervineZoneController& zone);

  Inject<world::CameraService> _camera;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
