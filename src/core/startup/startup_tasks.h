#pragma once

#include "engine/base/observable.h"
#include "kernel/boot/task.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {
class CoreServerSettings;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::core {

class IAuthenticationSystem;
class IConsentInformation;
class PooledByTypeController;

/// Signs the player in to the platform's game services: at the very first start, and later while he
/// counts as signed in but is not. After the login it links that account to the server's user.
class TaskAuthenticate final : public kernel::Task {
 public:
  static constexpr int SOCIAL_AUTH_TIMEOUT_SECONDS = 5;
  static constexpr const char* kHasTriedAuthentication = "HasTriedAuthentication";
  void DoStart() override;

 private:
  void Authenticate();
  Routine PerformTimeout();
  void OnAuthenticateSuccess();
  void OnAuthenticateFailed();
  void OnLoginOk();
  void Link();

  Inject<IAuthenticationSystem> _authenticateSystem;
  Inject<kernel::UserModel> _userModel;
  kernel::Calls _calls;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<kernel::CoreServerSettings> _serverSettings;
  Inject<Preferences> _preferences;
  Subscription _loginOk;
  bool _timeout = false;
};

/// Asks what the player lets advertisers know, where the law wants it. Completes in any case.
class TaskConsentForm final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<IConsentInformation> _consent;
};

/// Prepares the views that are pooled by type, once for all runs.
class TaskInitControllers final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<PooledByTypeController> _pooledByTypeController;
};

}  // namespace ambervine::core
