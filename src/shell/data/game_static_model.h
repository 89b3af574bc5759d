#pragma once

#include <memory>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "shell/data/framework_records.h"

namespace ambervine::shell {

/// The game's configuration, with what the game adds to the framework's rows. Its tables live with
/// the domains; see `GAME_TABLE`. `content/game/` holds a file for each.
class AmbervineGameStaticModel final : public kernel::GameStaticModel {
 public:
  AmbervineGameStaticModel();
};
RECORD(AmbervineGameStaticModel);

/// What the server keeps of the player, with what the game adds to it.
class AmbervineGameDynamicModel final : public kernel::GameDynamicModel {
 public:
  AmbervineGameDynamicModel();
  void Clear() override;

  std::shared_ptr<RotatingEventGameDynamicModel> rotatingEvent;  // a new one replaces the old one
  kernel::RecordTable<TokenEntityDynamicModel> TokenEntities{kernel::TableReading::Merge};
};
RECORD(AmbervineGameDynamicModel);

/// Binds the game's data and their tables.
struct GameDataInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::shell
