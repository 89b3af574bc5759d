/*
 * Finds out who plays and logs him in or registers him. Each try begins with the device's
 * location, then looks for a player id in the game data and, failing that, in the save. Success
 * notifies the bus and completes the task; an error notifies the bus and starts a wait that leads
 * back to `DoStart`.
 */
#include "kernel/login/task_login_or_register.h"

#include "engine/base/if_there.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "kernel/login/call_user_controller.h"
#include "kernel/save/save_service.h"
#include "kernel/server/call_base.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"

namespace ambervine::kernel {

void TaskLoginOrRegister::OnInject() {
  _retryWanted = _messageBus->Subscribe<LoginRetryEvent>([this](const LoginRetryEvent& event) {
    // A request to retry counts only during the wait, so it can't start a second login beside a
    // running one. The wait is stopped first, or it would start one itself.
    if (!_waiting.IsRunning()) return;
    _waiting.Stop();
    event.registersAnew ? Register() : DoStart();
  });
}

void TaskLoginOrRegister::DoStart() {
  // Both outcomes go on: a location that can't be found doesn't hold up the login.
  _geoIp->Localize(IfThere(this, [this](const GeoIpResult&) { AfterGeoIp(); }),
                   IfThere(this, [this] { AfterGeoIp(); }));
}

void TaskLoginOrRegister::AfterGeoIp() {
  if (_gameData->LocalUserId().empty() && !_gameData->IsNewPlayerWanted()) {
    // Nothing at all means that the save can't be read for now, an empty id that it names nobody.
    // Without a save service the answer is the empty one.
    auto id = _saveService ? _saveService->FindPlayerId() : "";  // the preferences were lost
    bool isKnown = id && !id->empty();
    // Who plays stands in a file that can't be read for now: he is no new player.
    if (!id || (!isKnown && _preferences->IsUnread())) {
      return OnError(CallBase::RESULT_FATAL_ERROR, ErrorCodes::UnexpectedException);
    }
    if (isKnown) _gameData->SetLocalUserId(*id);
  }
  // With `ForceUserId` a login is tried even without a local id.
  if (_gameData->LocalUserId().empty() && !_serverSettings->ForceUserId()) return Register();
  _callUserController->Login(IfThere(this, [this] { OnDone(); }),
                             IfThere(this,
                                     [this](int result, int errorCode) {
                                       const CoreServerSettings& settings = *_serverSettings;
                                       // When both settings are on, a failed login becomes a
                                       // registration and no error is announced.
                                       if (settings.ForceUserId() && settings.ForceRegister())
                                         return Register();
                                       OnError(result, errorCode);
                                     }),
                             _geoIp->geoData());
}

void TaskLoginOrRegister::Register() {
  _callUserController->Register(
      IfThere(this, [this] { OnDone(); }),
      IfThere(this, [this](int result, int errorCode) { OnError(result, errorCode); }),
      _geoIp->geoData());
}

void TaskLoginOrRegister::OnDone() {
  _messageBus->Notify(LoginOkEvent());
  Complete();
}

void TaskLoginOrRegister::OnError(int result, int errorCode) {
  _messageBus->Notify(LoginErrorEvent(result, errorCode));
  // When an update is required no wait begins, and so `LoginRetryEvent` has no effect either.
  if (errorCode != ErrorCodes::ClientVersionRequireUpdate) _waiting = StartRoutine(TryAgain());
}

Routine TaskLoginOrRegister::TryAgain() {
  co_await RealSeconds(kSecondsBetweenTries);
  DoStart();
}

}  // namespace ambervine::kernel
