#pragma once

#include "generic/model/character.h"
#include "generic/model/sale.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/user/user_controller.h"

namespace ambervine {
class Container;
}

namespace ambervine::generic {

// The registries of the models. Each is found as `kernel::IWarehouse<Item>` and so on, and as
// `kernel::DataWarehouse<Item>` by those who go through all of it. These have links to resolve.

/// Links characters to those that they may become.
class CharacterWarehouse final : public kernel::DataWarehouse<Character>,
                                 public kernel::ICharacterLevels {
 public:
  int GetLevel(const std::string& characterId) const override;

 protected:
  bool ResolveReferences(Character& character) override;
};

/// Links players to their characters.
class PlayerWarehouse final : public kernel::DataWarehouse<Player> {
 protected:
  bool ResolveReferences(Player& player) override;

 private:
  Inject<kernel::IWarehouse<Character>> _characters;
};

/// Links sales to their packs.
class SalesWarehouse final : public kernel::DataWarehouse<Sale> {
 protected:
  bool ResolveReferences(Sale& sale) override;

 private:
  Inject<kernel::GameStaticModel> _gameData;
};

/// Binds the game data themselves, for a game that adds nothing to them.
struct DIGameDataInstaller {
  void InstallBindings(Container& container) const;
};

/// Binds the registries and what makes characters.
struct DIWarehousesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
