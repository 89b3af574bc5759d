#pragma once

#include <functional>
#include <string>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/records/value.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::kernel {
class Device;
struct GameSettings;
}  // namespace ambervine::kernel

namespace ambervine::core {

/// Brings messages of the game's makers to this device. A desktop has none: it never gives a token.
class IPushMessaging {
 public:
  virtual ~IPushMessaging() = default;
  /// Answers on the main thread what is missing on the device; empty: nothing.
  virtual void CheckDependencies(std::function<void(const std::string& problem)> onChecked) {
    onChecked("");
  }
  virtual void StartAnalytics(const std::string& /*userId*/) {}
  Signal<const std::string&> onToken;   // this device's address
  Signal<const std::string&> onSender;  // of a message that has come
  Signal<const Value&> onMessage;       // its data: texts by name
};

/// Starts the service and tells the game server the device's token, once for each version.
class PushMessagingController final {
 public:
  static constexpr const char* kLastToken = "last_token";
  static constexpr const char* kLastTokenVersion = "last_token_version";

  /// Goes on whatever the outcome.
  void Initialize(std::function<void()> next);

 private:
  void InitializePushManager();
  void OnTokenReceived(const std::string& token);
  void SendTokenToServer(const std::string& token);

  Inject<IPushMessaging> _service;
  Inject<Preferences> _preferences;
  Inject<kernel::Device> _device;
  Inject<kernel::GameSettings> _settings;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  kernel::Calls _calls;
  Subscription _loginOk, _tokenRequested, _token, _sender;
};

}  // namespace ambervine::core
