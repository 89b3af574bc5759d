/*
 * Keeps the guests in the order of their coming and lets a new one in on foot when enough time has
 * gathered in Tick. The people's system makes and removes the controllers, while the list here
 * holds references that may die. Searches therefore run over a fresh copy with the dead ones left
 * out.
 */
#include "people/clients/clients_system.h"

#include <algorithm>

#include "people/clients/client_controller.h"
#include "people/clients/clients_services.h"
#include "people/game/ambervine_people_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/table_seats.h"
#include "zones/room/hall.h"

namespace ambervine::people {

ClientController* IClientsSystem::Find(
    const std::function<bool(const ClientController&)>& filter) const {
  const auto clients = Clients();
  const auto found = std::ranges::find_if(clients, [&](const auto* each) { return filter(*each); });
  return found == clients.end() ? nullptr : *found;
}

float ClientsSystem::ClientsPerMinute() const {
  return _dataProvider->ClientsPerMinute();
}

Vector3 ClientsSystem::SpawnPoint() const {
  return _dataProvider->SpawnPoint();
}

void ClientsSystem::Tick(float deltaTime) {
  // No time gathers while this holds, so the first guest after the opening still takes a full
  // interval.
  if (_parking->IsParkingBuilt() || !_tutorials->HasRestaurantOpened()) return;
  // The interval is 60 divided by this rate, so a rate of zero must not get that far.
  if (ClientsPerMinute() <= 0) return;
  _accumulatedTime += deltaTime;
  if (_accumulatedTime <= _dataProvider->ClientSpawnInterval()) return;
  // At 12 clients a minute the interval is 5 seconds. What goes beyond it is dropped, so one frame
  // of 11 seconds brings one guest, not two.
  _accumulatedTime = 0;
  SpawnClient();
}

void ClientsSystem::Dispose() {
  _clients.clear();
  _accumulatedTime = 0;
}

std::vector<ClientController*> ClientsSystem::Clients() const {
  std::vector<ClientController*> clients;
  for (const auto& client : _clients) {
    if (client) clients.push_back(client.Get());
  }
  return clients;
}

ClientController* ClientsSystem::TryGetClient(int id) const {
  return Find([id](const ClientController& client) { return client.Id() == id; });
}

ClientController* ClientsSystem::CreateClient() {
  auto* client = dynamic_cast<ClientController*>(
      _peopleSystem->CreateController(eAmbervinePeopleType::CLIENT));
  if (client) _clients.push_back(client);
  return client;
}

ClientController* ClientsSystem::SpawnClient() {
  ClientController* client = CreateClient();
  if (client) client->SpawnInWorld();
  return client;
}

void ClientsSystem::RemoveClient(ClientController& client) {
  // Dead references are swept out too. He leaves this list at once, so searches don't find him
  // while he waits for his removal.
  std::erase_if(_clients, [&](const auto& each) { return !each || each.Get() == &client; });
  _peopleSystem->RemovePerson(client);
}

ClientController* ClientsSystem::FindClientWaitingForWaiterInTable() const {
  return Find([](const ClientController& client) {
    const eClientState state = client.State();
    // One who is still walking to his table counts too, so a waiter can be found for him before he
    // sits down.
    const bool wantsToOrder = state == eClientState::WAITING_ORDER ||
                              state == eClientState::MAKING_ORDER ||
                              state == eClientState::HEADING_TO_TABLE;
    const auto& [seat, table, reception, desk] = client.Blackboard;
    if (!wantsToOrder || !seat || !table) return false;
    const bool hasWaiter = seat->WaiterID() != zones::TableSeatSlotController::kNoWaiter;
    const bool hasOrdered =
        table->Attending().GetCurrentState(client.Id()) == zones::eZoneAttendingState::FINISHED;
    return !hasWaiter && !hasOrdered;
  });
}

}  // namespace ambervine::people
