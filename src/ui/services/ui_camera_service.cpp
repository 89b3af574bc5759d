#include "ui/services/ui_camera_service.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "world/camera/camera_service.h"
#include "world/camera/camera_zoom.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
constexpr float kMoveSeconds = 0.25f, kZoomSeconds = 0.5f;
}

float UICameraService::ZoomFactor() const {
  return _camera->WorldCameraZoom().FinalZoomFactor();
}

void UICameraService::ZoomTo(float zoomFactor) {
  _camera->ZoomTo(zoomFactor, kZoomSeconds, Ease::InOutSine);
}

void UICameraService::CenterOnPosition(const Vector3& position, float zoomFactor,
                                       float verticalOffset) {
  _camera->CenterOn(position, zoomFactor, verticalOffset, kMoveSeconds);
}

void UICameraService::CenterOnZone(const std::string& zoneId, float verticalOffset,
                                   float zoomFactor) {
  auto* zone = _zones->Find<zones::AmbervineZoneController>(zoneId);
  if (!zone) return Log::Error("could not find zone with id = " + zoneId);
  if (zone->Model().staticModel.zoneType == "WarehouseShelf") {
    auto* parent = dynamic_cast<zones::AmbervineZoneController*>(zone->Hierarchy->ParentZone());
    if (parent) zone = parent;
  }
  zones::AmbervineZoneView* view = zone->AmbervineView();
  if (!view) return Log::Error("could not find zone with id = " + zoneId);
  if (Ref<zones::ZoomPoint> point = view->FindZoomPoint()) {
    return CenterOnPosition(point->Object().Position(), point->zoom, verticalOffset);
  }
  Log::Info("#CAMERA# Zone with id = " + zoneId + " does not have a zoom factor, using position");
  CenterOnPosition(view->Object().Position(), zoomFactor, verticalOffset);
}

}  // namespace ambervine::ui
