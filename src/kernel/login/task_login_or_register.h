#pragma once

#include "kernel/boot/task.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {

class CoreServerSettings;
class GameStaticModel;
class ICallGeoIp;
class ICallUserController;
class ISaveService;

/// Logs the player in or, on a device that never did and has no save of his, registers him. Tells
/// the outcome on the bus; a login that fails leaves the task open, and with it the start-up. So
/// does a file that may say who he is, but can't be read for now. It is tried again now and then,
/// or when the player asks for it (`LoginRetryEvent`), unless he needs another program.
class TaskLoginOrRegister final : public Task {
 public:
  static constexpr int kSecondsBetweenTries = 5;  // real ones

  void OnInject() override;
  void DoStart() override;

 private:
  void AfterGeoIp();
  void Register();
  void OnDone();
  void OnError(int result, int errorCode);
  Routine TryAgain();

  Inject<GameStaticModel> _gameData;
  Inject<ICallUserController> _callUserController;
  Inject<Preferences> _preferences;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<CoreServerSettings> _serverSettings;
  Inject<ICallGeoIp> _geoIp;
  Inject<ISaveService> _saveService{Need::Optional};
  Subscription _retryWanted;
  RoutineHandle _waiting;  // for the next try
};

}  // namespace ambervine::kernel
