#pragma once

#include <functional>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/enum_names.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::people {

class ClientController;
class ClientsDataProvider;
class IAmbervinePeopleSystem;

enum class eClientState {
  IDLE = 0,
  WAITING_QUEUE = 1,
  ATTENDED_IN_HALL = 2,
  WAITING_ORDER = 3,  // sits, and wants to order
  MAKING_ORDER = 4,
  HEADING_TO_TABLE = 5,
  WAITING_PRODUCTS = 6,
  LEAVING = 7,
};
ENUM_NAMES(eClientState, IDLE, WAITING_QUEUE, ATTENDED_IN_HALL, WAITING_ORDER, MAKING_ORDER,
           HEADING_TO_TABLE, WAITING_PRODUCTS, LEAVING);

/// Whether the clients come by car.
class IParkingBuiltService {
 public:
  virtual ~IParkingBuiltService() = default;
  virtual bool IsParkingBuilt() const { return false; }
};

/// The guests. Without a car park they come on foot, one after the other. They aren't saved.
class IClientsSystem {
 public:
  virtual ~IClientsSystem() = default;
  virtual float ClientsPerMinute() const { return 0; }
  virtual std::vector<ClientController*> Clients() const { return {}; }
  /// The first that passes; null for none.
  ClientController* Find(const std::function<bool(const ClientController&)>& filter) const;
  /// Where they come from, and where they go.
  virtual Vector3 SpawnPoint() const { return {}; }
  /// Null when he has gone.
  virtual ClientController* TryGetClient(int /*id*/) const { return nullptr; }
  /// Not in the world yet. Null without the game data of clients.
  virtual ClientController* CreateClient() { return nullptr; }
  /// In the world, at the spawn point.
  virtual ClientController* SpawnClient() { return nullptr; }
  /// He goes at the end of the people's next tick.
  virtual void RemoveClient(ClientController&) {}
  /// The first one who has a seat and whom no waiter attends.
  virtual ClientController* FindClientWaitingForWaiterInTable() const { return nullptr; }
};

class ClientsSystem final : public core::IGameService, public IClientsSystem {
 public:
  void Tick(float deltaTime) override;
  void Dispose() override;

  float ClientsPerMinute() const override;
  std::vector<ClientController*> Clients() const override;
  Vector3 SpawnPoint() const override;
  ClientController* TryGetClient(int id) const override;
  ClientController* CreateClient() override;
  ClientController* SpawnClient() override;
  void RemoveClient(ClientController& client) override;
  ClientController* FindClientWaitingForWaiterInTable() const override;

 private:
  Inject<IParkingBuiltService> _parking;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<ClientsDataProvider> _dataProvider;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  std::vector<Ref<ClientController>> _clients;  // in the order of their coming
  float _accumulatedTime = 0;                   // seconds since the last one came
};

}  // namespace ambervine::people
