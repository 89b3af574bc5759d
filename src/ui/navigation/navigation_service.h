#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Routines;
}

namespace ambervine::economy {
class ITipJarSystem;
}

namespace ambervine::people {
class IEmployeesSystem;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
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
class BuildMenuController;
class IEmployeesMenu;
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

/// How the player gets to a target.
struct Way {
  using Steps = std::function<Routine()>;
  Steps go;             // once the menus have closed
  Ref<Menu> menu = {};  // leads there already: if it is open, only those above it close

  static Steps AtOnce(std::function<void()> act);
};

/// Takes the player from a hint to where he can act on it: closes the menus, moves the camera,
/// opens the right screen. Meanwhile nothing in the world can be tapped.
class NavigationService final {
 public:
  /// Answers none when there is no such target.
  using Guide = std::function<std::optional<Way>(const std::string& targetId)>;

  NavigationService();
  ~NavigationService();

  /// From the start until the player has arrived.
  bool IsNavigating() const { return _isNavigating; }
  void Navigate(const std::string& sourceId, const std::string& targetId,
                const std::string& sourceType, const std::string& targetType);
  /// A screen says how to get to what it shows.
  void SetGuide(const std::string& targetType, Guide guide);
  /// To the screen of a zone, or of the one that it stands in.
  std::optional<Way> WayToZone(const std::string& zoneId);

 private:
  Routine Run(std::string targetId, std::string sourceType, std::string targetType);
  Routine Follow(Way way);
  Routine CloseAllMenusAsync(Ref<Menu> stopMenu);
  std::optional<Way> WayToView(const std::string& zoneId);
  std::optional<Way> WayToTipJar();
  /// To who works in a zone, or to where somebody of that trade is missing: "Cook".
  Routine ShowStaff(std::string zoneOrTrade);
  /// The lesson about staff opens the first places to work. As long as it waits, it leads there.
  bool TryBeginLesson();
  std::string FindWorkplace(const std::string& zoneOrTrade) const;
  zones::AmbervineZoneController* TryGetZoneController(const std::string& zoneId) const;

  std::map<std::string, Guide> _guides;
  bool _isNavigating = false;
  bool _isLesson = false;  // one has begun on the way, and decides what can be tapped
  RoutineHandle _journey;
  Inject<AmbervineUISystem> _uiSystem;
  Inject<BuildMenuController> _buildMenu;
  Inject<IEmployeesMenu> _staffMenu;
  Inject<UICameraService> _camera;
  Inject<Routines> _routines;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<people::IEmployeesSystem> _employees;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<world::ISelectService> _selection;
  Inject<zones::IZonesEventsListenerProxy> _zonesEvents;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
