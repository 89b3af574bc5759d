/*
 * Sends a request to the game server and ends it by its reply. `Call` adds the common parameters,
 * keeps the call-backs and hands the request to the engine. `ProcessResult` then picks the good or
 * the failed end from `result`; either end tells the listener before it runs its call-back. The
 * two session types differ in when they take the session: at injection or at sending.
 */
#include "kernel/server/call_base.h"

#include <stdexcept>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/crypto/crypto.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::kernel {

RECORD_FIELDS(CallBase, result, errorCode)
DERIVED_RECORD_FIELDS(SessionCall, CallBase)
DERIVED_RECORD_FIELDS(CallSessionBinded, CallBase)

void CallBase::AddParameterOnce(std::string_view name, Value value) {
  // A parameter that was set to none counts as not set, so it may be set again.
  if (!_callParameters[name].IsNone()) {
    throw std::invalid_argument("The parameter " + std::string(name) + " is set twice");
  }
  AddParameter(name, std::move(value));
}

std::string CallBase::NewRequestId() {
  return crypto::ToHex(crypto::RandomBytes(8));
}

void CallBase::Call(Action actionOnOk, Action actionOnFail) {
  AddParameter("version", _gameSettings->APP_VERSION);
  AddParameter("protocol_version", 2);
  AddParameter("os", "ANDROID");
  AddParameter("time_zone_diff", _serverTimeController->GetHoursDifferenceWithServer());
  std::string id = std::exchange(requestId, "");
  // The exchange empties `requestId`, so another `Call` on this object gets a new id unless one is
  // set again.
  AddParameter("request_id", id.empty() ? NewRequestId() : id);  // the same in each try
  _actionOnOk = std::move(actionOnOk);
  _actionOnFail = std::move(actionOnFail);
  _hasEnded = false;
  if (_serverEventsListener) _serverEventsListener->OnServerCallStart(*this);
  _callEngine->AddNewCall(shared_from_this());
}

void CallBase::ProcessResult() {
  if (result == RESULT_OK) return OnTerminatedOk();
  // Without a session among the parameters, the same error code is an ordinary failure.
  bool isBlocked =
      errorCode == ErrorCodes::ResultSessionAnotherDevice && !_callParameters["session"].IsNone();
  Guarded("The report of a failed request", [&] {
    Value sent = Value::Object();
    for (const Value::Member& parameter : _callParameters.Members()) {
      bool isText = parameter.value.IsText();
      // Values other than text are reported as their JSON, so the number 2 becomes the text "2".
      sent.Set(parameter.name, isText ? parameter.value : Value(ToJson(parameter.value)));
    }
    std::string message = MaskSession(ToJson(sent));
    std::string name = "RESULT 2 ON CALL " + command;
    if (isBlocked) {
      _messageBus->Notify(OnCallAnotherDeviceError(shared_from_this()));
      name = "RESULT 2 ANOTHER DEVICE SESSION";
    }
    _analyticsProvider->SendEvent(
        core::ErrorEvent(name, core::ErrorEvent::ESeverity::Warning, message));
  });
  // With the blocking setting on, a blocked request gets no end: the listener and the call-back
  // hear nothing, and `HasEnded` stays false.
  if (!isBlocked || !_kernelSettings->BlockCallOnInvalidSession()) OnTerminatedFail();
}

void CallBase::OnTerminatedOk() {
  _messageBus->Notify(OnCallBaseOk(shared_from_this()));
  if (_serverEventsListener) _serverEventsListener->OnServerCallFinished(*this, true);
  // Set before the call-back, so `HasEnded` is true inside it, but still false for the listener
  // above.
  _hasEnded = true;
  if (_actionOnOk) _actionOnOk(*this);
}

void CallBase::OnTerminatedFail() {
  if (_serverEventsListener) _serverEventsListener->OnServerCallFinished(*this, false);
  _hasEnded = true;
  if (_actionOnFail) _actionOnFail(*this);
}

void SessionCall::OnInject() {
  AddParameter("session", _serverSettings->session());
}

void CallSessionBinded::Call(Action actionOnOk, Action actionOnFail) {
  // Must come before the base call, which queues the request.
  AddParameter("session", _serverSettings->session());
  CallBase::Call(std::move(actionOnOk), std::move(actionOnFail));
}

}  // namespace ambervine::kernel
