#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::ui {

// What the domains tell the screens, which stand above them. A port does nothing until the screens
// bind the real one.

/// Confines the player's touches to one object of the interface.
class IFilteredInputModule {
 public:
  /// What a guide lets the player touch; without a name everything, as before.
  struct Filter {
    std::string clickableObject;
    std::vector<std::string> clickableWithoutCallbackObjects;  // these as well, but nobody is told
    std::function<void()> onTouchHandled;                      // a tap reached the clickable object
    std::function<void()> onTouchUnhandled;                    // a tap reached nothing
  };
  virtual ~IFilteredInputModule() = default;
  virtual void SetFilter(Filter /*filter*/) {}
  /// By its name; empty: all of them.
  virtual void SetClickableObject(const std::string& /*objectName*/) {}
  /// This one alone, whatever others are called.
  virtual void SetClickableObject(const SceneObject& /*object*/) {}
};

/// What the player hasn't looked at yet, by ids that each caller forms.
class INewsService {
 public:
  virtual ~INewsService() = default;
  virtual bool IsNew(const std::string& /*id*/) const { return false; }
  /// What was seen stays so, until it is forgotten.
  virtual void RegisterAsNew(const std::string& /*id*/) {}
  virtual void SetAsSeen(const std::string& /*id*/) {}
  /// It can become new again.
  virtual void Forget(const std::string& /*id*/) {}
};

/// Tells the player what has happened.
class INotificationsService {
 public:
  virtual ~INotificationsService() = default;
  /// Without, nothing that is told is kept or shown.
  virtual bool AreNotificationsEnabled() const { return false; }
  virtual void Notify(const std::string& /*sourceId*/, const std::string& /*eventType*/) {}
  /// Takes back the first one that says this; answers whether there was one.
  virtual bool Dismiss(const std::string& /*sourceId*/, const std::string& /*eventType*/) {
    return false;
  }
};

class IProblemNotificationsService {
 public:
  virtual ~IProblemNotificationsService() = default;
  virtual void RefreshNotifications() {}
};

/// The screens that zones open, and those that want to know of their builds.
class IZoneMenus {
 public:
  virtual ~IZoneMenus() = default;
  /// By the name that the screen has, such as "ZoneMenu".
  virtual void Open(const std::string& /*screen*/, const std::string& /*zoneId*/) {}
  /// Whether the top-most menu is that of this zone.
  virtual bool IsZoneMenuOpen(const std::string& /*zoneId*/) const { return false; }
  virtual void OnZoneBuildStarted(const std::string& /*zoneId*/) {}
  virtual void OnZoneBuildFinished(const std::string& /*zoneId*/, const std::string& /*type*/) {}
  virtual void OnZoneBuildCompleted(const std::string& /*zoneId*/, const std::string& /*type*/) {}
  /// The main menu with its header.
  virtual void RefreshHud() {}
  virtual void RefreshEnergy() {}
};

/// The open screens that show orders.
class IUIOrdersEventsListener {
 public:
  virtual ~IUIOrdersEventsListener() = default;
  virtual void OnOrderCreated(int /*clientId*/) {}
  virtual void OnOrderServed(int /*clientId*/) {}
  virtual void OnOrderCanceled(int /*clientId*/) {}
};
class IUIWaitersEventsListener {
 public:
  virtual ~IUIWaitersEventsListener() = default;
  virtual void OnClientAttended(int /*clientId*/) {}
};

/// Opens when nobody is free to build.
class INotEnoughBuildersPopup {
 public:
  virtual ~INotEnoughBuildersPopup() = default;
  virtual void Show() {}
};

/// Opens when a price in gems can't be paid.
class INotEnoughGemsPopup {
 public:
  virtual ~INotEnoughGemsPopup() = default;
  virtual void Show() {}
};

/// Stands between a hasty finger and the player's gems.
class IGemsQuestion {
 public:
  virtual ~IGemsQuestion() = default;
  /// Answers whether it asks before so many gems go; the action runs if the player agrees.
  virtual bool Ask(int gems, std::function<void()> onAgreed) = 0;
};

/// What the screens ask of the salaries.
class ISalariesUIService {
 public:
  virtual ~ISalariesUIService() = default;
  virtual void SetPopupVisibility(bool /*canBeShown*/) {}
  /// Opens what tells of unpaid salaries, if there are any; answers whether it did.
  virtual bool TryShowUnpaymentPopupsFlow(std::function<void()> onComplete) {
    if (onComplete) onComplete();
    return false;
  }
};

/// The main menu with its header.
class IUIMainMenuService {
 public:
  virtual ~IUIMainMenuService() = default;
  virtual void RefreshHeader() {}
  virtual void ShowHeader() {}
  virtual void ShowMainMenu() {}
};

/// What happened while the player was away.
struct WelcomeUIModel {
  double moneyToObtain = 0;
  double currentMoney = 0;
  bool hasNoAdsManager = false;
  double videoMultiplier = 1;
  int timeElapsed = 0, timeLimit = 0, maxTimeLimit = 0;  // seconds
};

/// Tells the player what the restaurant has earned without him.
class IWelcomeMenu {
 public:
  virtual ~IWelcomeMenu() = default;
  /// Calls back once, when it has closed: whether the player has watched a video for more.
  virtual void ShowMenu(const WelcomeUIModel& /*model*/, std::function<void(bool)> onComplete) {
    onComplete(false);
  }
  /// Where the screen shows the sum, also when it has closed.
  virtual Vector2 PlaceOfSum() const { return {0, 0}; }
};

}  // namespace ambervine::ui
