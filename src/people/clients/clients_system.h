#pragma once

#include <vector>

#include "engine/base/math.h"

namespace ambervine::people {

class ClientController;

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

class IClientEventsListener {
 public:
  virtual ~IClientEventsListener() = default;
  virtual void OnClientSpawned(ClientController&) {}
  virtual void OnClientLeaves(ClientController&) {}
  virtual void OnClientDespawned(ClientController&) {}
};

/// The guests. Without a car park they come on foot, one after the other. They aren't saved.
class IClientsSystem {
 public:
  virtual ~IClientsSystem() = default;
  virtual float ClientsPerMinute() const { return 0; }
  virtual std::vector<ClientController*> Clients() const { return {}; }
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

}  // namespace ambervine::people
