#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine::economy {
class ISessionsSystem;
}
namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::shell {
struct AmbervineInAppStaticModel;
struct AmbervineSaleDynamicModel;
}  // namespace ambervine::shell
namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::liveops {

class INativeInAppSystem;

/// `content/settings/sales.json`
struct SalesSettings {
  int minSessionsToShowSales = 0;
};
RECORD(SalesSettings);

/// Which of the packs that the server sells for a limited time are shown. A pack that would bring
/// the player nothing new is not.
class SalesUseCases final {
 public:
  using Sale = std::shared_ptr<const shell::AmbervineSaleDynamicModel>;

  /// None for an unknown id.
  Sale TryGetSale(const std::string& saleId) const;
  std::vector<Sale> GetActiveSales() const;
  /// False on the player's first visits.
  bool ShouldSalesBeVisible() const;
  bool ShouldShowSale(const shell::AmbervineSaleDynamicModel& sale) const;

  /// For money; null for an unknown id.
  std::shared_ptr<const shell::AmbervineInAppStaticModel> Pack(const std::string& packId) const;

  // Of a pack for money, by its id; of an unknown one false.
  bool HasAllInAppManagers(const std::string& packId) const;
  bool GiveBuilders(const std::string& packId) const;
  /// The crew would grow larger than it may be.
  bool HasAllBuilders(const std::string& packId) const;
  static int GetBuildersReward(const shell::AmbervineInAppStaticModel& pack);

 private:
  Inject<SalesSettings> _settings;
  Inject<INativeInAppSystem> _store;
  Inject<economy::ISessionsSystem> _sessions;
  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<people::IManagersSystem> _managers;
  Inject<world::IBuildersService> _builders;
};

}  // namespace ambervine::liveops
