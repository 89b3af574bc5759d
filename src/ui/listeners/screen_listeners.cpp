/*
 * Turns events of the game's domains into calls on the screens that are open. A handler hands
 * `TellOpen` or `TellTop` a pointer to a method of one of the refresh interfaces, along with the
 * event's arguments, and the type of that pointer says which interface is meant. Some handlers
 * then refresh the main menu, if there is one. The listeners hold no state but the UI system, and
 * the installer at the end binds them to their ports.
 */
#include "ui/listeners/screen_listeners.h"

#include "engine/container/container.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

// The main menu is refreshed only for this one of the four employee events, and after the open
// screens were told.
void UIEmployeesEventsListener::OnEmployeeHired(int employeeId) {
  _uiSystem->TellOpen(&IEmployeesRefreshMenu::OnEmployeeHired, employeeId);
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void UIEmployeesEventsListener::OnEmployeeFired(int employeeId) {
  _uiSystem->TellOpen(&IEmployeesRefreshMenu::OnEmployeeFired, employeeId);
}

void UIEmployeesEventsListener::OnEmployeeAssignedToZone(int employeeId,
                                                         const std::string& zoneId) {
  _uiSystem->TellOpen(&IEmployeesRefreshMenu::OnEmployeeAssignedToZone, employeeId, zoneId);
}

void UIEmployeesEventsListener::OnEmployeeFreeFromZone(int employeeId, const std::string& zoneId) {
  _uiSystem->TellOpen(&IEmployeesRefreshMenu::OnEmployeeFreeFromZone, employeeId, zoneId);
}

// `TellTop` rather than `TellOpen`, as `IImprovementsRefreshMenu` promises that only the top
// screen hears of it.
void UIProgressEventsListener::OnImprovementLevelUp(const std::string& id) {
  _uiSystem->TellTop(&IImprovementsRefreshMenu::OnImprovementLevelUp, id);
}

void UIProgressEventsListener::OnInvestigationStarted(const std::string& id) {
  _uiSystem->TellOpen(&IInvestigationsRefreshMenu::OnInvestigationStarted, id);
}

void UIProgressEventsListener::OnInvestigationFinished(const std::string& id,
                                                       const std::string& type) {
  _uiSystem->TellOpen(&IInvestigationsRefreshMenu::OnInvestigationFinished, id, type);
}

void UIProgressEventsListener::OnTokenEntitiesGiven() {
  _uiSystem->TellOpen(&IGachasRefreshMenu::OnTokenEntitiesGiven);
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void UIKitchenConvertersEventsListener::OnItemGenerated(const std::string& zoneId) {
  _uiSystem->TellOpen(&IProductRefreshMenu::OnItemGenerated, zoneId);
}

void UIKitchenConvertersEventsListener::OnInputStorageUpdated(const std::string& zoneId) {
  _uiSystem->TellOpen(&IProductRefreshMenu::OnInputStorageUpdated, zoneId);
}

// Goes through an interface of its own, apart from the two events above, so a screen has to
// implement `IConverterOutputRefreshMenu` to hear of it.
void UIKitchenConvertersEventsListener::OnConverterOutputItemsChanged(const std::string& zoneId) {
  _uiSystem->TellOpen(&IConverterOutputRefreshMenu::OnConverterOutputChanged, zoneId);
}

void UIOrdersEventsListener::OnOrderCreated(int clientId) {
  _uiSystem->TellOpen(&IOrdersRefreshMenu::OnOrderCreated, clientId);
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

// The one order event that leaves the main menu as it is; the other three refresh it.
void UIOrdersEventsListener::OnOrderServed(int clientId) {
  _uiSystem->TellOpen(&IOrdersRefreshMenu::OnOrderServed, clientId);
}

void UIOrdersEventsListener::OnOrderCanceled(int clientId) {
  _uiSystem->TellOpen(&IOrdersRefreshMenu::OnOrderCanceled, clientId);
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void UIOrdersEventsListener::OnClientAttended(int clientId) {
  _uiSystem->TellOpen(&IOrdersRefreshMenu::OnClientAttended, clientId);
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

// A listener is reached only through the interfaces named here, so a new base class needs its
// binding as well. `UIProgressEventsListener` is bound once for each of its three, while
// `UIOrdersEventsListener` names both of its interfaces in a single call.
void ScreenListenersInstaller::InstallBindings(Container& container) const {
  container.Listener<UIEmployeesEventsListener, people::IEmployeesEventsListener>();
  container.Listener<UIProgressEventsListener, economy::IUIImprovementsEventsListener>();
  container.Listener<UIProgressEventsListener, economy::IUIInvestigationsEventsListener>();
  container.Listener<UIProgressEventsListener, economy::IUIGachaEventsListener>();
  container.Listener<UIKitchenConvertersEventsListener,
                     production::IUIKitchenConvertersEventsListener>();
  container.Single<UIOrdersEventsListener, IUIOrdersEventsListener, IUIWaitersEventsListener>();
}

}  // namespace ambervine::ui
