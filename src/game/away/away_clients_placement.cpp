/*
 * Sets up a running restaurant at once for a returning player. It works out how many guests there
 * should be from seats and parking, has them created, and then splits the whole list of clients
 * into those in line, those about to order and those who have ordered. Creation must come first,
 * since the split works on whatever clients the system then holds. Afterwards the game ticks for
 * some frames so that new things can start.
 */
#include "game/away/away_clients_placement.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/away/away_game_use_cases.h"
#include "game/system/game_system.h"
#include "people/clients/client_controller.h"
#include "people/clients/client_order.h"
#include "people/clients/client_patience.h"
#include "people/clients/clients_system.h"
#include "people/employees/employees_system.h"
#include "people/person/people_animation.h"
#include "people/person/people_navigation.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicles_system.h"
#include "production/garden/farmer_controller.h"
#include "shell/fsm/fsm.h"
#include "shell/globals/globals_system.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/table_seats.h"
#include "zones/queue/queue_view.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/slots/slot_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::game {

namespace {

/// Halves go to the even neighbour.
int Rounded(float value) {
  // Relies on the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
  return static_cast<int>(std::nearbyint(value));
}

}  // namespace

Routine AwayClientsPlacement::SimulateAndPlaceClients() {
  // Before the opening nothing is placed, and no frame is waited for.
  if (!_tutorials->HasRestaurantOpened()) co_return;
  if (_pathfinding->IsDirty()) _pathfinding->Rebuild();  // they walk at once
  CreateSimulatedClients();
  DistributeClients();
  for (auto* fisher : _employees->FindAll<production::FisherController>(
           [](const auto& each) { return each.IsOnGround(); })) {
    fisher->ComeAshore();
  }
  // While the game isn't played yet, its ticks move nobody; but what is new starts in these frames.
  for (int i = 0, ticks = _globals->GetInt("AWAY_FILL_SECONDS"); i < ticks; ++i) {
    _game->Tick(static_cast<float>(i));
    co_await EndOfFrame();
  }
}

// How many

void AwayClientsPlacement::CreateSimulatedClients() {
  const int count = CountOfClients();
  if (_parking->IsParkingBuilt()) {
    // Where parking is built, it limits the guests: with 10 wanted and room for 6, six cars are
    // asked for, and nobody is spawned on foot for the other four.
    const int cars = std::min(count, CountOfParking());
    if (cars > 0) _vehicles->CreateSimulatedVehicles(cars);
  } else {  // everybody comes on foot
    for (int i = 0; i < count; ++i) _clients->SpawnClient();
  }
}

int AwayClientsPlacement::CountOfClients() const {
  int seats = 0;
  for (const auto* table : _zones->FindBuiltZones<zones::TableZoneController>()) {
    // Seats still locked don't count, nor do tables not yet built.
    seats += table->GetAmountOfUnlockedSeats();
  }
  return Rounded(static_cast<float>(seats) * _globals->GetFloat("AWAY_FILL_FACTOR"));
}

int AwayClientsPlacement::CountOfParking() const {
  // Only the first built parking zone that is found counts.
  const auto* parking = _zones->FindFirst<people::ParkingZoneController>(
      [](const auto& zone) { return zone.IsBuilt(); });
  if (!parking) return 0;
  return Rounded(static_cast<float>(parking->GetParkingSlotsAmount()) *
                 _globals->GetFloat("AWAY_FILL_FACTOR"));
}

// Where

void AwayClientsPlacement::DistributeClients() {
  // A list of its own, so the loop doesn't depend on the system's list while clients are being
  // moved.
  std::vector<people::ClientController*> clients = _clients->Clients();
  auto count = static_cast<float>(clients.size());
  int queued = Rounded(_globals->GetFloat("QUEUE_CLIENTS_PERCENT") * count);
  // A share of those not in line, and it is for guests who still have to order. With 10 clients
  // and shares of 0.2 and 0.5, clients 0 and 1 queue, 2 to 5 sit without an order and 6 to 9 have
  // ordered.
  int waitingToOrder =
      Rounded(_globals->GetFloat("SEATED_CLIENTS_PERCENT") * (count - static_cast<float>(queued)));
  for (int i = 0; i < static_cast<int>(clients.size()); ++i) {
    if (i < queued) {
      PutInQueue(*clients[i]);
    } else {
      SeatClient(*clients[i], i - queued >= waitingToOrder);
    }
  }
}

void AwayClientsPlacement::PutInQueue(people::ClientController& client) {
  auto* counter = _zones->FindFirst<zones::CounterZoneController>();
  // Without a counter or its view the client stays where he was created.
  if (!counter || !counter->Queue->View()) return;
  client.IsTeleportedToQueueClient = true;
  // Each queued client asks with the same largest index, so no particular place in the line is
  // chosen here.
  client.Navigation->Teleport(
      counter->Queue->View()->GetQueueWorldPosition(std::numeric_limits<int>::max()),
      Quaternion(1, 0, 0, 0));
}

void AwayClientsPlacement::SeatClient(people::ClientController& client, bool hasOrder) {
  zones::TableZoneController* table = FindTable();
  zones::TableSeatSlotController* slot = table ? FindTableSlot(*table) : nullptr;
  // Covers both a missing table and a table without a free seat.
  if (!slot) return PutClientInParking(client);
  // Tied to the slot before the next client is seated, because FindTableSlot offers free seats
  // only.
  slot->Associate(client.Id());
  client.TeleportToSlot(*slot);
  // Table and slot are noted before the calls and the event below, so that whatever these start
  // finds them set.
  client.Blackboard.Table = Ref(table);
  client.Blackboard.TableSlot = Ref(slot);
  client.OnReachedTable(false);
  slot->OnPersonReachesSlot();
  if (hasOrder) {
    // Choosing and finishing happen in one go, so the client is past ordering before his behaviour
    // hears of it.
    client.Order->MakeOrder();
    client.OnFinishedOrder();
  }
  auto* view = dynamic_cast<zones::SlotView*>(slot->View().Get());
  // The cast gives null for another kind of view, or for none; then no animation is started.
  if (view && view->hasAnimationAssociated) {
    client.Animation->PlayAnimation(view->animationName, nullptr);
  }
  client.Patience->Tick(_random->Range(-5.0f, 0.0f));  // not all of them lose it at once
  // Sent last, when seat, blackboard and order are complete. The names are easy to mix up:
  // LOAD_SEAT is for a guest who has ordered, LOAD_ORDER for one who hasn't.
  if (auto behaviour = client.Fsm()) behaviour->SendEvent(hasOrder ? "LOAD_SEAT" : "LOAD_ORDER");
}

void AwayClientsPlacement::PutClientInParking(people::ClientController& client) {
  // A guest who came on foot has no car and stays where he is.
  if (client.Car()) client.Navigation->Teleport(client.Car()->WalkPoint(), {1, 0, 0, 0});
}

zones::TableZoneController* AwayClientsPlacement::FindTable() const {
  auto tables = _zones->Find<zones::TableZoneController>(
      [](const auto& table) { return table.HaveSeatsAvailable(); });
  if (tables.empty()) {
    Log::Error("Error: Table not available. This should not happen.");
    return nullptr;
  }
  // Drawn at random, so guests spread over the tables instead of filling the first one. The list
  // must not be empty here.
  return _random->Pick(tables);
}

zones::TableSeatSlotController* AwayClientsPlacement::FindTableSlot(
    const zones::TableZoneController& table) const {
  std::vector<zones::TableSeatSlotController*> seats;
  for (zones::SlotController* slot : table.GetAvailableSlots()) {
    auto* seat = dynamic_cast<zones::TableSeatSlotController*>(slot);
    // A table can pass FindTable's test and still yield nothing here, as slots of other kinds and
    // taken seats are left out. The caller has to expect null.
    if (seat && seat->IsFree()) seats.push_back(seat);
  }
  return seats.empty() ? nullptr : _random->Pick(seats);
}

}  // namespace ambervine::game
