/*
 * Runs three start-up steps, each of which ends by completing its task, whether or not the player
 * signed in or gave an answer. Signing in has a time limit. When it succeeds in time, the work
 * goes on after the task is done: at the server login the account is looked up there, and linked
 * if the server doesn't know it.
 */
#include "core/startup/startup_tasks.h"

#include "core/analytics/consent.h"
#include "core/mvc/pooled_controllers.h"
#include "core/startup/authentication_systems.h"
#include "engine/base/if_there.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/events.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_model.h"

namespace ambervine::core {

void TaskAuthenticate::DoStart() {
  bool hasBeen = _preferences->GetInt(kHasBeenAuthenticated) != 0;
  bool hasTried = _preferences->GetInt(kHasTriedAuthentication) != 0;
  if (_serverSettings->AvoidSocialLinking()) {
    // This setting comes first and overrules both flags.
    Complete();
  } else if (hasBeen && !_authenticateSystem->IsAuthenticated()) {
    // Someone who signed in before is tried again at each start. With hasBeen 0 and hasTried 1 the
    // next branch completes at once.
    Authenticate();
  } else if (hasTried) {
    Complete();
  } else {
    // Stored before the attempt, so a start that breaks off halfway still counts as the first try.
    _preferences->SetInt(kHasTriedAuthentication, 1);
    Authenticate();
  }
}

void TaskAuthenticate::Authenticate() {
  StartRoutine(PerformTimeout());
  _authenticateSystem->Authenticate(
      IfThere(this, [this](const std::string&) { OnAuthenticateSuccess(); }),
      IfThere(this, [this](const std::string&) { OnAuthenticateFailed(); }));
}

Routine TaskAuthenticate::PerformTimeout() {
  // Reset for each run; a timeout left from an earlier one would make the callbacks ignore the new
  // answer.
  _timeout = false;
  co_await Seconds(SOCIAL_AUTH_TIMEOUT_SECONDS);
  if (!IsCompleted) {
    _timeout = true;
    Complete();
  }
}

void TaskAuthenticate::OnAuthenticateSuccess() {
  // The task is already complete by then, so a late success neither completes it twice nor leads
  // to a link.
  if (_timeout) return;
  // Subscribed before completing, so a login that follows right after is caught.
  _loginOk = _messageBus->SubscribeToGlobalBus<kernel::LoginOkEvent>(
      [this](const kernel::LoginOkEvent&) { OnLoginOk(); });
  Complete();
}

void TaskAuthenticate::OnAuthenticateFailed() {
  if (!_timeout) Complete();
}

void TaskAuthenticate::OnLoginOk() {
  // One login is enough: dropping the subscription keeps later ones from checking again.
  _loginOk = {};
  if (_userModel->IsUserModelLinked()) return;
  if (!_authenticateSystem->IsAuthenticated()) return;
  _calls.Send<kernel::CallCheckLink>(
      [this](auto& call) { call.Id(_authenticateSystem->GetUserId()); }, nullptr,
      [this](const kernel::CallBase& failed) {
        // Just this error leads to a link. Other failures change nothing, and a success means the
        // link exists.
        if (failed.errorCode == kernel::ErrorCodes::SocialNetworkLinkDoesNotExist) Link();
      });
}

void TaskAuthenticate::Link() {
  _calls.Send<kernel::CallUpdateLink>([this](auto& call) {
    call.IdUser(_userModel->id_user);
    call.Id(_authenticateSystem->GetUserId());
    call.SocialNetwork(_authenticateSystem->SocialNetworkName());
  });
}

void TaskConsentForm::DoStart() {
  _consent->Update(false, IfThere(this, [this](const std::string& error) {
                     // Without consent information no form is shown; the outcome of a form is not
                     // looked at either.
                     if (!error.empty()) return Complete();
                     _consent->LoadAndShowFormIfRequired(
                         IfThere(this, [this](const std::string&) { Complete(); }));
                   }));
}

void TaskInitControllers::DoStart() {
  dontRunAgain = true;
  _pooledByTypeController->Initialize();
  Complete();
}

}  // namespace ambervine::core
