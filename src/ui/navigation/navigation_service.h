#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Routines;
}

namespace ambervine::economy {
class ITipJarSystem;
}

namespace ambervine::world {
class ISelectService;
}

namespace ambervine::zones {
class AmbervineZoneController;
class IZonesEventsListenerProxy;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class AmbervineUISystem;
class IZoneMenus;
class Menu;
class UICameraService;

/// Kinds of places that the player is led to.
struct NavigationConstants {
  static constexpr const char* TARGET_TYPE_ZONE_FOCUS = "ZoneFocus";
  static constexpr const char* TARGET_TYPE_ZONE = "Zone";
  static constexpr const char* TARGET_TYPE_RESEARCH = "Research";
  static constexpr const char* TARGET_TYPE_EMPLOYEE = "Employee";
  static constexpr const char* TARGET_TYPE_HIRE_EMPLOYEE = "HireEmployee";
  static constexpr const char* TARGET_TYPE_IMPROVEMENT = "Improvement";
  static constexpr const char* TARGET_TYPE_TIP_JAR = "TipJar";
  static constexpr const char* TARGET_TYPE_QUEST_GROUP = "QuestGroup";
  static constexpr const char* TARGET_TYPE_TUTORIAL = "Tutorial";
  static constexpr const char* SOURCE_TYPE_BUILD = "BUILD";
  static constexpr const char* SOURCE_TYPE_INVESTIGATION = "INVESTIGATION";
  static constexpr const char* SOURCE_TYPE_QUEST = "QUEST";
  static constexpr const char* SOURCE_TYPE_NOTIFICATION = "NOTIFICATION";
  static constexpr const char* SOURCE_TYPE_IMPROVEMENT = "IMPROVEMENT";
};

/// Takes the player from a hint to where he can act on it: closes the menus, moves the camera,
/// opens the right screen. Meanwhile nothing in the world can be tapped.
class NavigationService final {
 public:
  /// Goes there, over some frames, after all menus were closed. False: there is no such target.
  using Handler = std::function<bool(const std::string& targetId)>;

  NavigationService();
  ~NavigationService();

  bool IsNavigating() const { return _isNavigating; }
  void Navigate(const std::string& sourceId, const std::string& targetId,
                const std::string& sourceType, const std::string& targetType);
  /// A screen says how to get to what it shows.
  void SetHandler(const std::string& targetType, Handler handler);
  /// Opens the screen of a zone, or of the one that it stands in. False: there is no such zone.
  bool GoToZone(const std::string& zoneId);

 private:
  Routine Run(std::string targetId, std::string sourceType, std::string targetType);
  bool FocusOnZone(const std::string& zoneId);
  bool GoToTipJar();
  zones::AmbervineZoneController* TryGetZoneController(const std::string& zoneId) const;

  std::map<std::string, Handler> _handlers;
  bool _isNavigating = false;
  Inject<AmbervineUISystem> _uiSystem;
  Inject<IZoneMenus> _zoneMenus;
  Inject<UICameraService> _camera;
  Inject<Routines> _routines;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<world::ISelectService> _selection;
  Inject<zones::IZonesEventsListenerProxy> _zonesEvents;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
