#pragma once

#include <optional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "shell/screens/guide_ports.h"

namespace ambervine {
class View;
struct Bounds;
}  // namespace ambervine

namespace ambervine::world {
class CameraService;
}

namespace ambervine::ui {

class PlaceCorners;
class PlacesInSight;

/// Moves the camera to what a screen is about. Zoom factors go from 0, the nearest, to 1. In a wide
/// window the camera is the player's: it moves only for what is out of sight, and never zooms.
/// There, corners on the ground show him what is meant.
class UICameraService final : public IPlaceMarker {
 public:
  /// The player is shown this place.
  Signal<const Vector3&> onShown;

  /// While the camera is still on its way, that of its goal.
  float ZoomFactor() const;
  void ZoomTo(float zoomFactor);
  /// The place comes above the middle, by a part of the way to the screen's upper edge: 0.35 leaves
  /// room for a menu below. A zone may have a zoom of its own.
  void CenterOnZone(const std::string& zoneId, float verticalOffset = 0, float zoomFactor = 0.5f);
  void CenterOnPosition(const Vector3& position, float zoomFactor, float verticalOffset = 0);
  void MarkZone(const std::string& zoneId) override;
  /// Marks it, too. The map moves only when it is out of sight.
  void ShowZone(const std::string& zoneId);
  /// A screen has something else to mark.
  void EndMark();

  /// Moves all that is seen by so many points, as far as the city's bounds let it. Answers how far
  /// it will come.
  Vector2 Slide(const Vector2& way);
  bool IsSliding() const { return _slide.IsActive(); }
  /// Back to where it stood before it slid, unless the player has moved it since.
  void SlideBack();

 private:
  void ShowWhere(const Bounds& place);
  void Mark(const Bounds& place);

  struct Standing {
    Vector3 middle{0, 0, 0};  // the ground that is seen there
    float zoom = 0;
  };
  Standing Stand() const;
  /// Or on its way there.
  bool IsWhereItSlid() const;

  Inject<world::CameraService> _camera;
  Inject<PlacesInSight> _places;
  Inject<View> _view;
  Ref<PlaceCorners> _corners;
  Tween _slide;
  std::optional<Standing> _before;  // it slid
  Standing _after;
};

}  // namespace ambervine::ui
