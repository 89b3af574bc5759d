#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "engine/records/value.h"
#include "kernel/bus/message_bus.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {

class CallBase;
class CoreServerSettings;
class IWebCallEngine;
class ServerTimeController;
struct GameSettings;
struct KernelSettings;

/// Watches every request. Bound by a game that wants it.
class IServerCallEventsListener {
 public:
  virtual ~IServerCallEventsListener() = default;
  virtual void OnServerCallStart(CallBase& call) = 0;
  virtual void OnServerCallFinished(CallBase& call, bool hasSucceed) = 0;
};

/// One request to the game server, made by `CallFactory` for one exchange. A request type sets its
/// route, has a setter for each parameter, and lists the members of the reply that it wants: its
/// record fields are filled from the reply, and shared objects among them are updated in place.
class CallBase : public std::enable_shared_from_this<CallBase> {
 public:
  enum class ePriority { PRIORITY_NORMAL = 0, PRIORITY_URGENT = 1, PRIORITY_NOW = 2 };
  enum eResult { RESULT_FATAL_ERROR = 0, RESULT_OK = 1, RESULT_CALL_ERROR = 2 };
  using Action = std::function<void(CallBase&)>;

  virtual ~CallBase() = default;

  // From the reply; a request that failed on the way has the result 0.
  int result = RESULT_FATAL_ERROR;
  int errorCode = -1;  // see ErrorCodes; -1 while none is known

  /// The route below the server's address.
  std::string command;
  ePriority priority = ePriority::PRIORITY_NORMAL;
  int leftTries = 0;
  /// The server does once what is asked under one id, and repeats its answer. Empty: a new one.
  std::string requestId;
  static std::string NewRequestId();

  /// What the request sends, in the order in which it was first set.
  const Value& callParameters() const { return _callParameters; }
  void AddParameter(std::string_view name, Value value) {
    _callParameters.Set(name, std::move(value));
  }
  /// False while a parameter is still being made. The engine asks in each frame, and sends it then.
  virtual bool IsReady() { return true; }
  /// For a parameter that may be set only once; throws the second time.
  void AddParameterOnce(std::string_view name, Value value);

  /// Sets the route and the parameters that never change. Called once when the request is made.
  virtual void OnInject() {}
  /// Before the reply is read into this request.
  virtual void PrepareForReply(const std::string& /*reply*/) {}
  /// Sends the request. One of the call-backs runs when it has ended; either may be missing.
  virtual void Call(Action actionOnOk, Action actionOnFail);
  /// Ends the request by its `result`. For the engine.
  void ProcessResult();
  /// Whether its caller has been told.
  bool HasEnded() const { return _hasEnded; }

 protected:
  /// Acts on the reply. Types that override it call this one last.
  virtual void OnTerminatedOk();
  virtual void OnTerminatedFail();

  Inject<IMessageBusGlobalSubscriber> _messageBus;

 private:
  Value _callParameters = Value::Object();
  Action _actionOnOk, _actionOnFail;
  bool _hasEnded = false;
  Inject<IWebCallEngine> _callEngine;
  Inject<GameSettings> _gameSettings;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
  Inject<ServerTimeController> _serverTimeController;
  Inject<KernelSettings> _kernelSettings;
  Inject<IServerCallEventsListener> _serverEventsListener{Need::Optional};
};
RECORD(CallBase);

/// A request that carries the session that was current when it was made.
class SessionCall : public CallBase {
 public:
  void OnInject() override;

 protected:
  Inject<CoreServerSettings> _serverSettings;
};
RECORD(SessionCall);

/// A request that carries the session that is current when it is sent.
class CallSessionBinded : public CallBase {
 public:
  void Call(Action actionOnOk, Action actionOnFail) override;

 private:
  Inject<CoreServerSettings> _serverSettings;
};
RECORD(CallSessionBinded);

/// A request has succeeded.
struct OnCallBaseOk : IMessageBusEvent {
  explicit OnCallBaseOk(std::shared_ptr<CallBase> call) : CallObject(std::move(call)) {}
  std::shared_ptr<CallBase> CallObject;
};

/// The server says that the session belongs to another device by now.
struct OnCallAnotherDeviceError : IMessageBusEvent {
  explicit OnCallAnotherDeviceError(std::shared_ptr<CallBase> call) : CallObject(std::move(call)) {}
  std::shared_ptr<CallBase> CallObject;
};

}  // namespace ambervine::kernel
