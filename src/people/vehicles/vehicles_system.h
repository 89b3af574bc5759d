#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/pools/internal_pool.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "people/clients/clients_system.h"
#include "people/data/people_records.h"
#include "people/vehicles/vehicle_view.h"

namespace ambervine {
class Templates;
}
namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::shell {
class DynamicIdsSystem;
class IBonusesSystem;
class IGameRoot;
class UnitWalkSystem;
}  // namespace ambervine::shell
namespace ambervine::world {
class CitySystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class IEmployeesSystem;
class IPeopleSystem;
class ParkingZoneController;
class VehicleController;

/// All cars. Once there is a car park, they bring the clients.
class IVehiclesSystem {
 public:
  virtual ~IVehiclesSystem() = default;
  virtual float CarsPerMinute() const = 0;
  /// It comes along the street and queues, unless it is for the simulation of time away: that one
  /// isn't in the world yet.
  virtual VehicleController& CreateVehicle(bool fromSimulation) = 0;
  /// One that only stands where cars come from.
  virtual VehicleController& SpawnVehicle() = 0;
  /// At the next tick.
  virtual void RemoveVehicle(const std::string& id) = 0;
  /// Fills the car park up to so many cars, with a client for each, who stands somewhere.
  virtual void CreateSimulatedVehicles(int amount) = 0;
};

/// The bodies of the cars.
class IVehicleViewsPoolService {
 public:
  virtual ~IVehicleViewsPoolService() = default;
  virtual Ref<VehicleView> Spawn() = 0;
  virtual void Despawn(const Ref<VehicleView>& view) = 0;
};

class VehiclesSystem final : public core::IGameService,
                             public IVehiclesSystem,
                             public IVehicleViewsPoolService,
                             public IParkingBuiltService {
 public:
  VehiclesSystem();
  ~VehiclesSystem() override;

  void Tick(float deltaTime) override;
  void Dispose() override;
  float CarsPerMinute() const override;
  int Count() const { return static_cast<int>(_vehicles.size()); }
  VehicleController& CreateVehicle(bool fromSimulation) override;
  VehicleController& SpawnVehicle() override;
  void RemoveVehicle(const std::string& id) override { _toRemove.push_back(id); }
  void CreateSimulatedVehicles(int amount) override;
  Ref<VehicleView> Spawn() override;
  void Despawn(const Ref<VehicleView>& view) override;
  bool IsParkingBuilt() const override { return FindParking() != nullptr; }

 private:
  /// Null until one is built.
  ParkingZoneController* FindParking() const;
  void OnVehicleCreated(VehicleController& vehicle);
  /// Cars stop for people, and for a car that has stopped.
  void WatchStreet(float deltaTime);
  void PutInStreet(VehicleController& vehicle) const;

  std::unique_ptr<core::InternalPool<VehicleView>> _pool;  // outlives the cars
  std::map<std::string, std::unique_ptr<VehicleController>> _vehicles;
  std::vector<std::string> _toRemove;
  float _accumulatedTime = 0;
  float _spawnInterval = -1;  // seconds; not read yet
  Factory<VehicleController> _factory;
  Inject<AffluenceTable> _affluence{"affluence"};
  Inject<Templates> _templates;
  Inject<shell::IGameRoot> _game;
  Inject<shell::UnitWalkSystem> _walkSystem;
  Inject<shell::DynamicIdsSystem> _dynamicIds;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<world::CitySystem> _citySystem;
  Inject<zones::IZonesSystem> _zonesSystem;
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<IClientsSystem> _clients;
  Inject<IPeopleSystem> _people;
};

}  // namespace ambervine::people
