/*
 * Shows the one sign that fits best what the conditions beside it answer, and hides the rest.
 */
#include "ui/kit/indicator.h"

#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

bool EmployeeIndicatorConditions::HasNewActions() const {
  return _newsService->IsNew(EmployeeId);
}

void Indicator::Refresh() {
  Ref<IIndicatorConditions> conditions = Object().Get<IIndicatorConditions>();
  // The first yes wins, so something going on hides that something is new.
  Icon* shown = !conditions                         ? nullptr
                : conditions->IsActionTakingPlace() ? &performingAction
                : conditions->HasNewActions()       ? &newActions
                : conditions->HasActionsToPerform() ? &actionsToPerform
                                                    : nullptr;
  for (Icon* sign : {&performingAction, &newActions, &actionsToPerform}) {
    // With nothing to show, no sign equals the null pointer and they all hide.
    sign->SetShown(sign == shown);
  }
}

}  // namespace ambervine::ui
