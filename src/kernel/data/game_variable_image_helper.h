#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/storage/files.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Engine;
class Http;
}  // namespace ambervine

namespace ambervine::kernel {

class CoreServerSettings;
class GameDynamicModel;
struct GameVariableModel;

/// Gets the pictures of remote game variables, once a login has brought those. Each is downloaded
/// once and then kept in the folder "images" of the data folder; one that changes needs a new name.
class GameVariableImageHelper final : public Component {
 public:
  void OnInject() override;
  Routine Download(std::shared_ptr<GameVariableModel> variable);
  Routine DownloadImage(std::shared_ptr<GameVariableModel> variable);

 private:
  void DownloadAll();
  std::optional<Path> CachePath(const GameVariableModel& variable) const;

  Inject<CoreServerSettings> _serverSettings;
  Inject<Engine> _engine;
  Inject<Http> _http;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<GameDynamicModel> _data;
  Subscription _subscription;
};

}  // namespace ambervine::kernel
