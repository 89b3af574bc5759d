#pragma once

#include <functional>
#include <string>

namespace ambervine::economy {

// What the screens hear of the economy; they bind theirs as listeners.

class IUIInvestigationsEventsListener {
 public:
  virtual ~IUIInvestigationsEventsListener() = default;
  virtual void OnInvestigationStarted(const std::string& /*id*/) {}
  virtual void OnInvestigationFinished(const std::string& /*id*/, const std::string& /*type*/) {}
};

class IUIImprovementsEventsListener {
 public:
  virtual ~IUIImprovementsEventsListener() = default;
  virtual void OnImprovementLevelUp(const std::string& /*id*/) {}
};

/// The screen of the quests.
class IUIQuestsEventsListener {
 public:
  virtual ~IUIQuestsEventsListener() = default;
  /// On demand it also leaves whatever state it is in: the quests are others.
  virtual void TryRefresh(bool /*forceStateChange*/) {}
};

class IUIGachaEventsListener {
 public:
  virtual ~IUIGachaEventsListener() = default;
  virtual void OnTokenEntitiesGiven() {}
};

class IUISalariesEventsListener {
 public:
  virtual ~IUISalariesEventsListener() = default;
  virtual void OnSalariesPaid(double /*paid*/, double /*total*/) {}
  virtual void OnNonPaymentTriggered() {}
};

/// Where an employee who wasn't paid says goodbye.
class IEmployeeQuittingPopup {
 public:
  virtual ~IEmployeeQuittingPopup() = default;
  /// Not while another menu is open or the player is being led somewhere.
  virtual bool CanShow() const { return false; }
  virtual void Show(int /*employeeId*/, std::function<void()> /*onHidden*/) {}
};

}  // namespace ambervine::economy
