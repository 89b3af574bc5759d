#include "ui/zones/ambervine_zone_menu.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "ui/news/notifications_service.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
constexpr float kHeader = 112, kDoors = 40;              // points above the zone and the sheet
constexpr float kLeastAbove = 0.3f, kMostAbove = 0.62f;  // the middle; of the way to the edge
constexpr float kNear = 0.25f;                           // where one of several is meant
constexpr float kNoticed = 12;                           // points that a sheet has grown

bool IsEmptySpot(const zones::AmbervineZoneController& zone) {
  return !zone.IsBuilt() && !zone.Model().readyToCompleteBuild && !zone.Build->IsBuilding();
}
}  // namespace

float AmbervineZoneMenu::SheetTop() const {
  for (const Widget* part : Parts()) {
    if (part->Object().Name() == "sheet") return part->position.y - part->size.y / 2;
  }
  return size.y / 2;
}

void AmbervineZoneMenu::ShowZone() {
  _sheetTop = SheetTop();
  float middle = (kHeader + _sheetTop - kDoors) / 2;
  float above = std::clamp(1 - 2 * middle / size.y, kLeastAbove, kMostAbove);
  _camera->CenterOnZone(ZoneId(), above, _highlighted ? std::min(_zoom, kNear) : _zoom);
}

/// Where there are several of a kind, this one shines, and is seen from nearer.
void AmbervineZoneMenu::HighlightZone() {
  auto* zone = _zones->Find<zones::AmbervineZoneController>(ZoneId());
  if (!_highlightsZone || !zone || !zone->IsBuilt() || !zone->AmbervineView()) return;
  auto isAlike = [&](const zones::ZoneController* other) {
    return other != zone && other->IsBuilt() &&
           other->Model().staticModel.zoneType == zone->Model().staticModel.zoneType;
  };
  if (std::ranges::none_of(_zones->All(), isAlike)) return;
  _highlighted = *zone->AmbervineView();
  _highlighted->ShowSelectionHighlight();
}

void AmbervineZoneMenu::ShowWhatWillStand() {
  auto* zone = _zones->Find<zones::AmbervineZoneController>(ZoneId());
  if (!zone || !IsEmptySpot(*zone) || !zone->AmbervineView()) return;
  _placeholder = *zone->AmbervineView();
  _placeholder->ShowPlaceholder();
}

void AmbervineZoneMenu::HideWhatWillStand() {
  if (!_placeholder) return;
  auto* zone = _zones->Find<zones::AmbervineZoneController>(_placeholder->Id());
  if (zone && IsEmptySpot(*zone)) _placeholder->HidePlaceholder();
  _placeholder = nullptr;
}

void AmbervineZoneMenu::PreShow() {
  AmbervineMenu::PreShow();
  MakeWayFor(ZoneId(), *_uiSystem);
  _originalZoomFactor = _camera->ZoomFactor();
  HighlightZone();
  ShowWhatWillStand();
  ShowZone();
}

void AmbervineZoneMenu::MakeWayFor(const std::string& zoneId, AmbervineUISystem& system) {
  auto open = system.MenusStack();
  for (auto menu = open.rbegin(); menu != open.rend(); ++menu) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu->Get());
    if (!other || !other->IsVisible() || other->HaveThisZoneIDAssigned(zoneId)) continue;
    system.HideAtOnce(*other);
  }
}

void AmbervineZoneMenu::PreHide() {
  AmbervineMenu::PreHide();
  if (_highlighted) _highlighted->HideSelectionHighlight();
  _highlighted = nullptr;
  HideWhatWillStand();
  if (AmbervineZoneMenu* below = BelowThis()) return below->ShowZone();
  _camera->ZoomTo(_originalZoomFactor);
}

AmbervineZoneMenu* AmbervineZoneMenu::BelowThis() const {
  for (const auto& menu : _uiSystem->MenusStack()) {
    auto* other = dynamic_cast<AmbervineZoneMenu*>(menu.Get());
    if (other && other != this && other->IsVisible() && other->HaveThisZoneIDAssigned(ZoneId())) {
      return other;
    }
  }
  return nullptr;
}

/// A sheet that has grown over the zone makes it move up.
void AmbervineZoneMenu::TickInternal(float deltaTime) {
  AmbervineMenu::TickInternal(deltaTime);
  float top = SheetTop();
  bool rests = top == std::exchange(_lastTop, top);
  if (rests && std::abs(top - _sheetTop) > kNoticed) ShowZone();
}

void AmbervineZoneMenu::OnZoneBuildFinished(const std::string& zoneId, const std::string&) {
  if (!HaveThisZoneIDAssigned(zoneId)) return;
  ShowZone();
  _notices->DismissAll([&](const Notice& notice) {
    return notice.sourceId == zoneId && notice.eventType == "BuildFinished";
  });
}

}  // namespace ambervine::ui
