/*
 * Brings zones and points into view. Centring depends on the window's width: a narrow one is
 * centred and zoomed, while a wide one slides only if the place lies outside the inner part of the
 * screen, and then marks it. A slide notes where the camera stood and where it will end, and the
 * way back is open only while the camera is at that end or heading for it.
 */
#include "ui/services/ui_camera_service.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/view/view.h"
#include "ui/kit/style.h"
#include "ui/services/places_in_sight.h"
#include "ui/zones/place_corners.h"
#include "world/camera/camera_service.h"
#include "world/camera/camera_zoom.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::ui {

namespace {
constexpr float kMoveSeconds = 0.25f, kZoomSeconds = 0.5f;
constexpr float kMargin = 120;       // points of a wide window where nobody looks first
constexpr float kAround = 0.5f;      // metres that are marked around a point
constexpr float kSamePlace = 0.05f;  // metres
constexpr float kSameZoom = 0.01f;
}  // namespace

float UICameraService::ZoomFactor() const {
  return _camera->WorldCameraZoom().FinalZoomFactor();
}

void UICameraService::ZoomTo(float zoomFactor) {
  _camera->ZoomTo(zoomFactor, kZoomSeconds, Ease::InOutSine);
}

void UICameraService::CenterOnPosition(const Vector3& position, float zoomFactor,
                                       float verticalOffset) {
  if (Style::IsWide(_view->Size())) {
    // The point becomes a flat box one metre wide: around x = 10 it goes from 9.5 to 10.5.
    const Vector3 around(kAround, 0, kAround);
    return ShowWhere({position - around, position + around});
  }
  onShown.Notify(position);
  _camera->CenterOn(position, zoomFactor, verticalOffset, kMoveSeconds);
}

void UICameraService::ShowWhere(const Bounds& place) {
  const Camera& camera = _camera->Camera();
  Vector2 middle = _view->Size() / 2.0f;
  Vector2 away = camera.WorldToScreen((place.min + place.max) / 2.0f) - middle;
  // Only the middle of the place is tested. In a window 1200 points wide, it must be less than 600
  // - 120 = 480 points to the left or right of the centre.
  bool isInSight = std::abs(away.x) < middle.x - kMargin && std::abs(away.y) < middle.y - kMargin;
  if (!isInSight) Slide(-away);
  // Has to come after Slide, which may have noted a start. Without one, SlideBack leaves the
  // camera at the place just shown.
  _before.reset();
  Mark(place);
}

void UICameraService::Mark(const Bounds& place) {
  onShown.Notify((place.min + place.max) / 2.0f);
  SceneObject& camera = _camera->Camera().Object();
  // Made at the first mark and used again for later ones.
  if (!_corners) _corners = camera.GetScene().Create("Corners").Add<PlaceCorners>();
  _corners->ShowBrieflyAround(place);
}

void UICameraService::EndMark() {
  if (_corners) _corners->Object().SetActive(false);
}

void UICameraService::MarkZone(const std::string& zoneId) {
  if (auto place = _places->Find(zoneId)) Mark(*place);
}

void UICameraService::ShowZone(const std::string& zoneId) {
  if (auto place = _places->Find(zoneId)) ShowWhere(*place);
}

void UICameraService::CenterOnZone(const std::string& zoneId, float verticalOffset,
                                   float zoomFactor) {
  auto* zone = _places->FindShown(zoneId);
  zones::AmbervineZoneView* view = zone ? zone->AmbervineView() : nullptr;
  if (!view) return Log::Error("could not find zone with id = " + zoneId);
  // Comes before the zoom point is looked for, since a wide window is never zoomed.
  if (Style::IsWide(_view->Size())) return ShowZone(zoneId);
  // A zone's own zoom point wins over the zoom factor passed in, and its position over the zone's.
  if (Ref<zones::ZoomPoint> point = view->FindZoomPoint()) {
    return CenterOnPosition(point->Object().Position(), point->zoom, verticalOffset);
  }
  Log::Info("#CAMERA# Zone with id = " + zoneId + " does not have a zoom factor, using position");
  CenterOnPosition(view->Object().Position(), zoomFactor, verticalOffset);
}

UICameraService::Standing UICameraService::Stand() const {
  return {_camera->ViewportToWorldPoint({0.5f, 0.5f}), ZoomFactor()};
}

bool UICameraService::IsWhereItSlid() const {
  Standing now = Stand();
  // During a slide the middle lies somewhere on the way, so only the zoom is compared then.
  bool isThere = IsSliding() || glm::distance(now.middle, _after.middle) < kSamePlace;
  return isThere && std::abs(now.zoom - _after.zoom) < kSameZoom;
}

Vector2 UICameraService::Slide(const Vector2& way) {
  if (_camera->Disabled) return {0, 0};
  const Camera& camera = _camera->Camera();
  Standing now = Stand();
  // A further slide keeps the first start, so that one SlideBack undoes them all. When a new start
  // is needed during a slide, its goal is taken and not the point it is just passing.
  if (!_before || !IsWhereItSlid()) _before = IsSliding() ? _after : now;
  Vector2 middle = camera.screenSize / 2.0f;
  // The camera is put at the goal to learn how far the bounds let it go, then put back, and only
  // then moved there smoothly. To shift the picture 100 points right, it looks at what was 100
  // points left of the middle.
  _camera->CenterOn(camera.ScreenToGround(middle - way, now.middle.y), 0);  // as far as it can
  // Must be measured while the camera is at the goal: the old middle is now off the centre by as
  // much as the picture moves.
  Vector2 moved = camera.WorldToScreen(now.middle) - middle;
  _after = Stand();
  _camera->CenterOn(now.middle, 0);
  _slide = _camera->CenterOn(_after.middle, kMoveSeconds);
  return moved;
}

void UICameraService::SlideBack() {
  auto before = std::exchange(_before, std::nullopt);
  if (!before || !IsWhereItSlid()) return;
  // The start is now the goal, so a Slide during the way back counts from there.
  _after = *before;
  _slide = _camera->CenterOn(before->middle, kMoveSeconds);
}

}  // namespace ambervine::ui
