#pragma once

#include <string>

#include "engine/container/inject.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

class INewsService;

/// What an indicator tells of; a component beside it.
class IIndicatorConditions {
 public:
  virtual ~IIndicatorConditions() = default;
  virtual bool IsActionTakingPlace() const { return false; }
  virtual bool HasNewActions() const { return false; }
  virtual bool HasActionsToPerform() const { return false; }
};

/// Somebody of the staff is new until the player has looked at him.
class EmployeeIndicatorConditions final : public Component, public IIndicatorConditions {
 public:
  std::string EmployeeId;  // the lasting one
  bool HasNewActions() const override;

 private:
  Inject<INewsService> _newsService;
};

/// One of three signs at the most: something goes on, something is new, something can be done.
class Indicator final : public Widget {
 public:
  Icon& performingAction = Add<Icon>("performingAction");
  Icon& newActions = Add<Icon>("newActions");
  Icon& actionsToPerform = Add<Icon>("actionsToPerform");

  /// Asks the conditions again. Without any it shows nothing.
  void Refresh();
};

}  // namespace ambervine::ui
