#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Random;
}
namespace ambervine::people {
class ClientController;
class IClientsSystem;
class IEmployeesSystem;
class IParkingBuiltService;
class IVehiclesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class GlobalsSystem;
class IPathfindingSystem;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::zones {
class IZonesSystem;
class TableSeatSlotController;
class TableZoneController;
}  // namespace ambervine::zones

namespace ambervine::game {

class GameSystem;

/// Fills the restaurant for a player who comes back: guests sit, have ordered, or stand in line.
/// Fishers are ashore.
class AwayClientsPlacement {
 public:
  /// Returns when the world has settled, some frames later.
  Routine SimulateAndPlaceClients();

 private:
  void CreateSimulatedClients();
  int CountOfClients() const;
  int CountOfParking() const;
  void DistributeClients();
  void PutInQueue(people::ClientController& client);
  /// Where no seat is free he begins at his car.
  void SeatClient(people::ClientController& client, bool hasOrder);
  static void PutClientInParking(people::ClientController& client);
  zones::TableZoneController* FindTable() const;
  zones::TableSeatSlotController* FindTableSlot(const zones::TableZoneController& table) const;

  Inject<GameSystem> _game;
  Inject<Random> _random;
  Inject<people::IClientsSystem> _clients;
  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IParkingBuiltService> _parking;
  Inject<people::IVehiclesSystem> _vehicles;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IPathfindingSystem> _pathfinding;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::game
