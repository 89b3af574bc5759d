#pragma once

#include "kernel/boot/task.h"
#include "kernel/bus/message_bus.h"

namespace ambervine::kernel {

class CoreServerSettings;
class GameStaticModel;
class ICallGeoIp;
class ICallUserController;

/// Logs the player in or, on a device that never did, registers him. Tells the outcome on the bus;
/// a login that fails leaves the task open, and with it the start-up.
class TaskLoginOrRegister final : public Task {
 public:
  void DoStart() override;

 private:
  void AfterGeoIp();
  void Register();
  void OnDone();
  void OnError(int result, int errorCode);

  Inject<GameStaticModel> _gameData;
  Inject<ICallUserController> _callUserController;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<CoreServerSettings> _serverSettings;
  Inject<ICallGeoIp> _geoIp;
};

}  // namespace ambervine::kernel
