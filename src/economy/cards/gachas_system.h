#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine::kernel {
struct GachaPrizesModel;
}
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::economy {

class CardsSystem;
class IUIGachaEventsListener;
class TokenEntitiesSystem;

/// Does what the game itself has to do for prizes. The server has given them already: of all kinds
/// only tokens change anything here, the bonus of their card.
class AmbervineGachasSystem final {
 public:
  void ProcessGachaPrizes(const std::vector<kernel::GachaPrizesModel>& prizes) const;

 private:
  void GiveTokenEntity(const std::string& id) const;

  Inject<TokenEntitiesSystem> _entities;
  Inject<CardsSystem> _cards;
  Listeners<IUIGachaEventsListener> _screens;
  Inject<shell::IGameRoot> _game;
};

struct GachasModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
