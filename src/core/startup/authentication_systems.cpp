/*
 * Turns a sign-in attempt into a stored flag and at most one callback. On a phone an analytics
 * event goes out between the two, for success and failure alike. The editor variant sends none and
 * succeeds just when its force switch is on.
 */
#include "core/startup/authentication_systems.h"

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/storage/preferences.h"

namespace ambervine::core {

void PlatformAuthenticationSystem::Authenticate(Callback onSuccess, Callback onError) {
  bool hasSucceeded = _account->SignIn();
  if (hasSucceeded) {
    _preferences->SetInt(kHasBeenAuthenticated, 1);
  } else {
    // Android clears the flag here. iOS inherits the empty hook, so a 1 from an earlier sign-in
    // survives this failure.
    OnFailure();
  }
  _analyticsProvider->SendEvent(DesignEvent(hasSucceeded ? "Success" : "Fail", {},
                                            {"Social", ServiceName(), "Authentication"}));
  if (hasSucceeded) {
    onSuccess(_account->userId);
  } else {
    onError("Nobody is signed in");
  }
}

void AndroidAuthenticationSystem::OnFailure() {
  _preferences->SetInt(kHasBeenAuthenticated, 0);
}

void AndroidAuthenticationSystem::SignOff() {
  _account->isSignedIn = false;
  _preferences->SetInt(kHasBeenAuthenticated, 0);
}

void EditorAuthenticationSystem::Authenticate(Callback onSuccess, Callback onError) {
  // Set on failure too, so a refused attempt also ends an earlier sign-in.
  _authenticated = forceEditorSocial;
  if (forceEditorSocial) {
    _preferences->SetInt(kHasBeenAuthenticated, 1);
    if (onSuccess) onSuccess(forcedEditorSocialUserId);
  } else if (onError) {
    onError("Force user social is false, so authentication error");
  }
}

}  // namespace ambervine::core
