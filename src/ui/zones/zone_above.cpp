/*
 * Places a zone in view between the header and the sheet, and later restores the zoom. Begin() has
 * to come first, since it keeps the zoom that ZoomBack() returns to. Show() then moves the camera,
 * and Follow() calls it again once the sheet has another height. A highlight set by Begin() lasts
 * until StopShining().
 */
#include "ui/zones/zone_above.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "ui/services/ui_camera_service.h"
#include "ui/zones/ambervine_zone_menu.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
constexpr float kHeader = 112, kDoors = 40;              // points above the zone and the sheet
constexpr float kLeastAbove = 0.3f, kMostAbove = 0.62f;  // the middle; of the way to the edge
constexpr float kNear = 0.25f;                           // where one of several is meant
constexpr float kNoticed = 12;                           // points that a sheet has grown

/// In points.
float TopOfSheet(const AmbervineZoneMenu& screen) {
  for (const Widget* part : screen.Parts()) {
    // A part's position is its centre, so half the height is taken off. Without a sheet, the
    // middle of the screen counts.
    if (part->Object().Name() == "sheet") return part->position.y - part->size.y / 2;
  }
  return screen.size.y / 2;
}

}  // namespace

void ZoneAbove::Begin(const AmbervineZoneMenu& screen) {
  _originalZoom = _camera->ZoomFactor();
  _hasZoomed = false;
  auto* zone = _zones->Find<zones::AmbervineZoneController>(screen.ZoneId());
  if (!canShine || screen.IsWide() || !zone || !zone->IsBuilt() || !zone->AmbervineView()) return;
  auto isAlike = [&](const zones::ZoneController* other) {
    return other != zone && other->IsBuilt() &&
           other->Model().staticModel.zoneType == zone->Model().staticModel.zoneType;
  };
  if (std::ranges::none_of(_zones->All(), isAlike)) return;
  _shining = *zone->AmbervineView();
  _shining->ShowSelectionHighlight();
}

void ZoneAbove::Show(const AmbervineZoneMenu& screen) {
  // Kept in wide windows too, or Follow() would call again each frame for the same change.
  _sheetTop = TopOfSheet(screen);
  if (screen.IsWide()) return;
  _hasZoomed = true;
  float middle = (kHeader + _sheetTop - kDoors) / 2;
  // On a screen 800 high with the sheet at 400, middle is 236 and above is 0.41. With the sheet at
  // 500 it would be 0.285, and is raised to 0.3.
  float above = std::clamp(1 - 2 * middle / screen.size.y, kLeastAbove, kMostAbove);
  _camera->CenterOnZone(screen.ZoneId(), above, _shining ? std::min(zoom, kNear) : zoom);
}

void ZoneAbove::Follow(const AmbervineZoneMenu& screen) {
  float top = TopOfSheet(screen);
  // True once two frames running have the same top, so the camera waits for a moving sheet to
  // stop.
  bool rests = top == std::exchange(_lastTop, top);
  if (rests && std::abs(top - _sheetTop) > kNoticed) Show(screen);
}

void ZoneAbove::StopShining() {
  if (_shining) _shining->HideSelectionHighlight();
  _shining = nullptr;
}

bool ZoneAbove::ZoomBack() {
  if (_hasZoomed) _camera->ZoomTo(_originalZoom);
  return _hasZoomed;
}

}  // namespace ambervine::ui
