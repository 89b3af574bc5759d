#pragma once

#include <string>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"

namespace ambervine::people {
class IClientsSystem;
class IVehiclesSystem;
struct GameLevelingOrderStaticModel;
}  // namespace ambervine::people
namespace ambervine::production {
class IProductsService;
}
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

class IPlayerLevelSystem;

/// What an order is worth on average, at the player's level.
class SimulationLevelingService final {
 public:
  double GetAveragePricePerOrders() const;
  /// How many different products are in an order.
  float GetAverageTypesAmount() const;

 private:
  /// Null, with an error in the log, when the game data have none for the level.
  const people::GameLevelingOrderStaticModel* CurrentOrder() const;

  Inject<kernel::GameTable<people::GameLevelingOrderStaticModel>> _orders{"levelingOrders"};
  Inject<IPlayerLevelSystem> _playerLevel;
  Inject<production::IProductsService> _products;
};

/// Estimates what the restaurant earns in some time, without a single guest.
class ISimulationService {
 public:
  virtual ~ISimulationService() = default;
  virtual double CalculateIncomeForSeconds(int /*seconds*/) const { return 0; }
};

class SimulationService final : public ISimulationService {
 public:
  double CalculateIncomeForSeconds(int seconds) const override;

 private:
  /// As many as there is room for.
  float GetClientsPerMinute() const;
  int SumUp(const std::string& zoneType, const std::string& attribute) const;
  float GetFactor() const;

  Inject<SimulationLevelingService> _leveling;
  Inject<people::IClientsSystem> _clients;
  Inject<people::IVehiclesSystem> _vehicles;
  Inject<zones::IZonesSystem> _zones;
  Inject<shell::GlobalsSystem> _globals;
};

struct SimulationModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
