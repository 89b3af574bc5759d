/*
 * Leads the player to a target in two stages. Navigate locks the selection and starts Run, which
 * asks the guide of the target type for a Way; Follow then closes the menus and runs the steps of
 * that Way. Guides look at the zones before the menus close and the steps act afterwards, so some
 * steps test again. Run releases the lock at its end, unless a lesson has begun on the way.
 */
#include "ui/navigation/navigation_service.h"

#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/routines/routines.h"
#include "people/employees/employees_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "tutorial/tutorial_ports.h"
#include "ui/other_screens.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/build_menus.h"
#include "world/world_ports.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

constexpr float kTipJarZoom = 0.1f;
constexpr double kBeforeStaff = 0.2;  // seconds

Routine Act(std::function<void()> act) {
  act();
  co_return;
}

}  // namespace

Way::Steps Way::AtOnce(std::function<void()> act) {
  return [act = std::move(act)] { return Act(act); };
}

// Only these four types have a guide from the start; the others in NavigationConstants need a call
// of SetGuide first.
NavigationService::NavigationService() {
  _guides = {{NavigationConstants::TARGET_TYPE_ZONE,
              [this](const std::string& id) { return WayToZone(id); }},
             {NavigationConstants::TARGET_TYPE_ZONE_FOCUS,
              [this](const std::string& id) { return WayToView(id); }},
             {NavigationConstants::TARGET_TYPE_TIP_JAR,
              [this](const std::string&) { return WayToTipJar(); }},
             {NavigationConstants::TARGET_TYPE_EMPLOYEE,
              [this](const std::string& id) { return Way{[this, id] { return ShowStaff(id); }}; }}};
}

// The routine uses this object, so it mustn't outlive it.
NavigationService::~NavigationService() {
  _journey.Stop();
}

void NavigationService::SetGuide(const std::string& targetType, Guide guide) {
  _guides[targetType] = std::move(guide);
}

void NavigationService::Navigate(const std::string& /*sourceId*/, const std::string& targetId,
                                 const std::string& sourceType, const std::string& targetType) {
  _isNavigating = true;
  _selection->LockAll();
  _journey = _routines->Start(Run(targetId, sourceType, targetType));
}

// The strings are taken by value, since the routine may still run when the caller's are gone.
Routine NavigationService::Run(std::string targetId, std::string sourceType,
                               std::string targetType) {
  auto guide = _guides.find(targetType);
  std::optional<Way> way;
  if (guide != _guides.end()) {
    Guarded("Navigation", [&] { way = guide->second(targetId); });
  }
  if (way) {
    // A std::exception from the steps stops here, so that the lock is still released below. A
    // co_await can't stand in a plain lambda such as the one given to Guarded.
    try {
      co_await Follow(*way);
    } catch (const std::exception& error) {
      Log::Error(std::string("#NAVIGATION# ") + error.what());
    }
  } else {
    Log::Error("#NAVIGATION# Navigation for srcType = " + sourceType +
               ", targetType = " + targetType + " not implemented");
  }
  _isNavigating = false;
  if (!std::exchange(_isLesson, false)) _selection->Unlock();
}

Routine NavigationService::Follow(Way way) {
  co_await CloseAllMenusAsync(way.menu);
  co_await way.go();
}

/// But the one that is to stay, if it is open. Messages wait for the player.
Routine NavigationService::CloseAllMenusAsync(Ref<Menu> stopMenu) {
  // The top menu is looked up in each round, as closing one may bring another.
  while (Menu* top = _uiSystem->TopMostMenu()) {
    if (stopMenu && top == stopMenu.Get()) co_return;
    co_await _uiSystem->HideTopMostMenuAsync();
  }
}

zones::AmbervineZoneController* NavigationService::TryGetZoneController(
    const std::string& zoneId) const {
  auto* zone = _zones->Find<zones::AmbervineZoneController>(zoneId);
  if (!zone) Log::Error("#NAVIGATION# could not find zone with id = " + zoneId);
  return zone;
}

std::optional<Way> NavigationService::WayToZone(const std::string& zoneId) {
  zones::AmbervineZoneController* zone = TryGetZoneController(zoneId);
  if (!zone) return {};
  if (zone->IsMenuZone()) {
    BuildMenu& menu = *_buildMenu->menu;
    // If the build menu already shows this zone, it stays open; the step then finds a menu on the
    // stack and does nothing.
    bool showsIt = menu.IsVisible() && menu.HaveThisZoneIDAssigned(zoneId);
    auto open = [this, zoneId] {
      if (!_uiSystem->TopMostMenu()) _buildMenu->ShowMenu(zoneId);
    };
    return Way{Way::AtOnce(open), showsIt ? &menu : nullptr};
  }
  zones::ZoneController* parent = zone->Hierarchy->ParentZone();
  // A locked zone, or one whose parent isn't built yet, leads to the parent, which is tested in
  // the same way. A locked zone without a parent gets a Way whose step only logs the error.
  if (parent && !(zone->IsUnlocked() && parent->IsBuilt())) return WayToZone(parent->Model().id);
  return Way{Way::AtOnce([this, zone] {
    if (zone->IsUnlocked()) return _zonesEvents->OnZoneClicked(*zone);
    Log::Error("#NAVIGATION# could not acceess zone not unlocked and with no parent, targetId = " +
               zone->Model().id);
  })};
}

std::optional<Way> NavigationService::WayToView(const std::string& zoneId) {
  zones::AmbervineZoneController* zone = TryGetZoneController(zoneId);
  if (!zone) return {};
  if (zone->IsUnlocked()) {
    return Way{Way::AtOnce([this, zoneId] { _camera->CenterOnZone(zoneId); })};
  }
  // Unlike WayToZone, this doesn't ask whether the parent is built. If all zones up to the
  // outermost are locked, the answer is none.
  zones::ZoneController* parent = zone->Hierarchy->ParentZone();
  return parent ? WayToView(parent->Model().id) : std::nullopt;
}

std::optional<Way> NavigationService::WayToTipJar() {
  economy::ITipJarController* jar = _tipJars->GetTipJar(economy::ROOM_TIP_ID);
  Ref<economy::TipJarView> view = jar ? jar->View() : nullptr;
  if (!view) return {};
  return Way{Way::AtOnce([this, view] {
    // Tested again, since the view may have gone while the menus closed.
    if (view) _camera->CenterOnPosition(view->Object().Position(), kTipJarZoom);
  })};
}

// Text that names none of the four trades is taken as a zone's id and returned unchanged. For a
// cook it is the first built station with nobody at it: if the first one is staffed and the second
// isn't, the second. Empty when no zone fits.
std::string NavigationService::FindWorkplace(const std::string& zoneOrTrade) const {
  auto isBuilt = [](const auto& zone) { return zone.IsBuilt(); };
  auto idOf = [](const zones::ZoneController* zone) {
    return zone ? zone->Model().id : std::string();
  };
  if (zoneOrTrade == "Farmer") {
    return idOf(_zones->FindFirst<production::GardenZoneController>());
  }
  if (zoneOrTrade == "Cook") {
    return idOf(_zones->FindFirst<production::ConverterZoneController>([&](const auto& station) {
      return isBuilt(station) && _employees->FindEmployeesAtZone(station.Model().id).empty();
    }));
  }
  if (zoneOrTrade == "Barista") {
    return idOf(_zones->FindFirst<zones::CounterZoneController>());
  }
  if (zoneOrTrade == "Waiter") {
    return idOf(_zones->FindFirst<zones::ClientsHallZoneController>());
  }
  return zoneOrTrade;
}

Routine NavigationService::ShowStaff(std::string zoneOrTrade) {
  co_await RealSeconds(kBeforeStaff);
  if (!TryBeginLesson()) _staffMenu->ShowMenu(FindWorkplace(zoneOrTrade));
}

// Run reads _isLesson at its end and then leaves the lock to the lesson. If none starts, the
// navigation counts as going on until Run has finished.
bool NavigationService::TryBeginLesson() {
  _isNavigating = false;  // or it would wait for the end of the way
  _isLesson = _tutorials->TryStartTutorial("NEW_TUT_EMPLOYEE");
  _isNavigating = !_isLesson;
  return _isLesson;
}

}  // namespace ambervine::ui
