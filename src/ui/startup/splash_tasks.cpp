/*
 * Shows the splash screen, enters the first game scene and reports failed logins. OnInitialize
 * prepares the popups and subscribes; DoStart completes at once, while the subscriptions go on
 * answering login events. A demand for an update gets its own popup, other errors share one.
 */
#include "ui/startup/splash_tasks.h"

#include "engine/objects/scenes.h"
#include "kernel/bus/events.h"
#include "kernel/server/error_codes.h"
#include "ui/startup/popups.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::ui {

void TaskRefreshSplashScreen::OnInitialize() {
  // Before the subscriptions, so that no event meets a popup that isn't initialized.
  newVersionPopup->Initialize();
  errorPopup->Initialize();
  _loginFailed = _messageBus->SubscribeToGlobalBus<kernel::LoginErrorEvent>(
      [this](const kernel::LoginErrorEvent& event) { OnLoginError(event); });
  _loggedIn = _messageBus->SubscribeToGlobalBus<kernel::LoginOkEvent>(
      [this](const kernel::LoginOkEvent&) { errorPopup->HideInstantly(); });
}

void TaskRefreshSplashScreen::DoStart() {
  newVersionPopup->HideInstantly();  // left from a login that failed
  errorPopup->HideInstantly();
  // Comes before the entering below, which needs the scene model that initializing fetches.
  splashScreen->Initialize();
  splashScreen->HideInstantly();
  splashScreen->Show();
  splashScreen->GainFocus();
  splashScreen->OnEnterButtonClick();
  Complete();
}

void TaskRefreshSplashScreen::OnLoginError(const kernel::LoginErrorEvent& event) {
  if (event.errorCode == kernel::ErrorCodes::ClientVersionRequireUpdate) {
    ForceUpdate();
  } else {
    ShowError(event.errorCode);
  }
}

void TaskRefreshSplashScreen::ShowError(int errorCode) {
  // Before the check, so that a popup already open takes the new code.
  errorPopup->SetData(errorCode);
  if (errorPopup->IsVisible()) return;  // another try has failed
  errorPopup->Show();
  errorPopup->GainFocus();
}

void TaskRefreshSplashScreen::ForceUpdate() {
  errorPopup->HideInstantly();  // from before
  newVersionPopup->Show();
  newVersionPopup->GainFocus();
}

void TaskHideSplashScreen::DoStart() {
  StartRoutine(HideAndWait());
}

Routine TaskHideSplashScreen::HideAndWait() {
  auto screens = _scenes->FindAll<SplashScreen>();
  if (!screens.empty()) screens.front()->Hide();
  // A fixed second, whether or not a splash screen was found to hide.
  co_await Seconds(1);
  Complete();
}

}  // namespace ambervine::ui
