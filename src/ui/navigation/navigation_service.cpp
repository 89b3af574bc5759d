#include "ui/navigation/navigation_service.h"

#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/routines/routines.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "world/world_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
constexpr const char* kNothing = "perritobonito";  // no object of the world has this name
constexpr float kTipJarZoom = 0.1f;
}  // namespace

NavigationService::NavigationService() {
  _handlers = {{NavigationConstants::TARGET_TYPE_ZONE,
                [this](const std::string& id) { return GoToZone(id); }},
               {NavigationConstants::TARGET_TYPE_ZONE_FOCUS,
                [this](const std::string& id) { return FocusOnZone(id); }},
               {NavigationConstants::TARGET_TYPE_TIP_JAR,
                [this](const std::string&) { return GoToTipJar(); }}};
}

NavigationService::~NavigationService() = default;

void NavigationService::SetHandler(const std::string& targetType, Handler handler) {
  _handlers[targetType] = std::move(handler);
}

void NavigationService::Navigate(const std::string& /*sourceId*/, const std::string& targetId,
                                 const std::string& sourceType, const std::string& targetType) {
  _isNavigating = true;
  _selection->Lock(kNothing);
  _routines->Start(Run(targetId, sourceType, targetType), &_uiSystem->Object());
}

Routine NavigationService::Run(std::string targetId, std::string sourceType,
                               std::string targetType) {
  auto handler = _handlers.find(targetType);
  bool hasArrived = false;
  if (handler != _handlers.end()) {
    while (_uiSystem->TopMostMenu()) co_await _uiSystem->HideTopMostMenuAsync();
    Guarded("Navigation", [&] { hasArrived = handler->second(targetId); });
  }
  if (!hasArrived) {
    Log::Error("#NAVIGATION# Navigation for srcType = " + sourceType +
               ", targetType = " + targetType + " not implemented");
  }
  _isNavigating = false;
  _selection->Unlock();
}

zones::AmbervineZoneController* NavigationService::TryGetZoneController(
    const std::string& zoneId) const {
  auto* zone = dynamic_cast<zones::AmbervineZoneController*>(_zones->Find(zoneId));
  if (!zone) Log::Error("#NAVIGATION# could not find zone with id = " + zoneId);
  return zone;
}

bool NavigationService::GoToZone(const std::string& zoneId) {
  zones::AmbervineZoneController* zone = TryGetZoneController(zoneId);
  if (!zone) return false;
  if (zone->IsMenuZone()) {
    _zoneMenus->OpenBuildMenu(zoneId);
    return true;
  }
  if (zone->IsUnlocked()) {
    _zonesEvents->OnZoneClicked(*zone);
    return true;
  }
  if (zones::ZoneController* parent = zone->Hierarchy->ParentZone()) {
    return GoToZone(parent->Model().id);
  }
  Log::Error("#NAVIGATION# could not acceess zone not unlocked and with no parent, targetId = " +
             zoneId);
  return true;
}

bool NavigationService::FocusOnZone(const std::string& zoneId) {
  zones::AmbervineZoneController* zone = TryGetZoneController(zoneId);
  if (!zone) return false;
  if (!zone->IsUnlocked()) {
    zones::ZoneController* parent = zone->Hierarchy->ParentZone();
    return parent && FocusOnZone(parent->Model().id);
  }
  _camera->CenterOnZone(zoneId);
  return true;
}

bool NavigationService::GoToTipJar() {
  economy::ITipJarController* jar = _tipJars->GetTipJar(economy::ROOM_TIP_ID);
  Ref<economy::TipJarView> view = jar ? jar->View() : nullptr;
  if (!view) return false;
  _camera->CenterOnPosition(view->Object().Position(), kTipJarZoom);
  return true;
}

}  // namespace ambervine::ui
