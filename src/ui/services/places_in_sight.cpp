/*
 * Turns a zone's id into a box in the world, and that box into an area of the screen. The zone is
 * looked up, a shelf is swapped for its warehouse, and the bounds of the models in its view are
 * joined. The eight corners of the box then go through the camera, and the rectangle around them
 * is the area. Nothing is kept between calls, so an area holds only for the camera as it stood
 * then.
 */
#include "ui/services/places_in_sight.h"

#include <glm/common.hpp>

#include "engine/objects/scene_object.h"
#include "engine/scenery/thing.h"
#include "engine/view/camera.h"
#include "world/camera/camera_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using zones::AmbervineZoneController;

std::optional<Bounds> PlacesInSight::BoundsOf(const AmbervineZoneController& zone) {
  std::optional<Bounds> all;
  if (!zone.AmbervineView()) return all;
  for (const auto& thing : zone.AmbervineView()->Object().GetAllInChildren<Thing>()) {
    // What drives or is carried would stretch the box away from the place itself, and a thing
    // without a model has no bounds to add.
    if (!thing->model || thing->isDriving || thing->isCarried) continue;
    Bounds bounds = thing->model->bounds.MovedBy(thing->Object().Position());
    if (all) {
      all->Include(bounds);
    } else {
      all = bounds;
    }
  }
  return all;
}

AmbervineZoneController* PlacesInSight::FindShown(const std::string& zoneId) const {
  auto* zone = _zones->Find<AmbervineZoneController>(zoneId);
  if (!zone || zone->Model().staticModel.zoneType != "WarehouseShelf") return zone;
  // A shelf without a parent, or with one of another kind, stands for itself: the cast gives null
  // in both cases.
  auto* parent = dynamic_cast<AmbervineZoneController*>(zone->Hierarchy->ParentZone());
  return parent ? parent : zone;
}

std::optional<Bounds> PlacesInSight::Find(const std::string& zoneId) const {
  const auto* zone = FindShown(zoneId);
  return zone ? BoundsOf(*zone) : std::nullopt;
}

std::array<Vector2, 8> PlacesInSight::CornersOf(const Bounds& bounds) const {
  std::array<Vector2, 8> corners;
  for (unsigned i = 0; i < corners.size(); ++i) {
    // Bit 0 of i picks x, bit 1 y and bit 2 z: corner 5, binary 101, has the greatest x and z but
    // the least y.
    corners.at(i) = _camera->Camera().WorldToScreen({i & 1 ? bounds.max.x : bounds.min.x,
                                                     i & 2 ? bounds.max.y : bounds.min.y,
                                                     i & 4 ? bounds.max.z : bounds.min.z});
  }
  return corners;
}

Rect PlacesInSight::AreaOf(const Bounds& bounds) const {
  auto corners = CornersOf(bounds);
  // Starting from a real corner, not from zero, keeps the screen's origin out of the area.
  Vector2 from = corners[0], to = from;
  for (const Vector2& corner : corners) {
    from = glm::min(from, corner);
    to = glm::max(to, corner);
  }
  return {from, to - from};
}

std::vector<Rect> PlacesInSight::Others(const std::string& zoneId) const {
  const auto* own = _zones->Find(zoneId);
  std::vector<Rect> areas;
  for (const auto* zone : _zones->FindBuiltZones<AmbervineZoneController>()) {
    const std::string& type = zone->Model().staticModel.zoneType;
    if (type == AmbervineZoneController::WORKSTATION_ZONE_TYPE) continue;  // nothing but a mat
    // With an unknown id there is no own zone, and nothing is left out on its account.
    if (own && zone->Hierarchy->IsWithin(*own)) continue;
    if (auto bounds = BoundsOf(*zone)) areas.push_back(AreaOf(*bounds));
  }
  return areas;
}

}  // namespace ambervine::ui
