#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/storage/files.h"

namespace ambervine {
class Engine;
class Http;
}  // namespace ambervine

namespace ambervine::kernel {

class CoreServerSettings;
struct GameVariableModel;

/// Gets the pictures of remote game variables. Each is downloaded once and then kept in the folder
/// "images" of the data folder; one that changes needs a new name.
class GameVariableImageHelper final : public Component {
 public:
  Routine Download(std::shared_ptr<GameVariableModel> variable);
  Routine DownloadImage(std::shared_ptr<GameVariableModel> variable);

 private:
  std::optional<Path> CachePath(const GameVariableModel& variable) const;

  Inject<CoreServerSettings> _serverSettings;
  Inject<Engine> _engine;
  Inject<Http> _http;
};

}  // namespace ambervine::kernel
