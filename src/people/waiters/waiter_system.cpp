/*
 * Matches orders with waiters. An order is ready when its client sits at a clean seat and the
 * converters hold all that is missing; reserving it ties client, waiter and goods together through
 * pending transfers, which the waiter's states then carry out. LeaveOrder undoes the tie from the
 * waiter's side.
 */
#include "people/waiters/waiter_system.h"

#include <algorithm>

#include "people/clients/client_controller.h"
#include "people/employees/employees_system.h"
#include "people/orders/orders_system.h"
#include "people/waiters/waiter_controller.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "shell/screens/ui_ports.h"
#include "zones/game/table_seats.h"
#include "zones/room/hall.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_use_cases.h"

namespace ambervine::people {

std::vector<WaiterController*> WaiterSystem::HiredWaiters() const {
  return _employees->FindAll<WaiterController>(
      [](const WaiterController& waiter) { return waiter.AssociatedZone->HasZone(); });
}

bool WaiterSystem::IsAnyOrderReadyToAttend(const WaiterController& waiter) const {
  // One order at a time: nothing new is ready for him while transfers are pending.
  if (waiter.IsDeliveringOrder()) return false;
  const auto orders = _orders->OrdersToServe();
  return std::any_of(orders.begin(), orders.end(),
                     [this](const OrderModel* order) { return IsOrderReadyToAttend(*order); });
}

bool WaiterSystem::IsOrderReadyToAttend(const OrderModel& order) const {
  const ClientController* client = _clients->TryGetClient(order.ClientId);
  if (!client || !client->IsStorageAvailable()) return false;
  const auto& [seat, table, reception, desk] = client->Blackboard;
  // A client without a seat and table can't be served, and a dirty seat has to be cleaned first.
  if (!seat || !table || table->Cleaning->IsElementDirty(seat->ID)) return false;
  const auto& missing = client->Order->PendingProductItemByIds();
  // All or nothing: if 2 of one item and 1 of another are missing and the outputs hold 2 and 0,
  // the order waits.
  return std::all_of(missing.begin(), missing.end(), [this](const auto& item) {
    const auto* converter = _converters->GetConverterForItemId(item.first);
    const auto* output = converter ? converter->StorageSub->OutputContainer.get() : nullptr;
    return output && output->TransferOps.GetAvailableItemAmount(item.first) >= item.second;
  });
}

void WaiterSystem::ReserveProducts(WaiterController& waiter) {
  // Drops whatever he carries, so callers first make sure that he has no transfers.
  waiter.Storage->Clear();
  for (OrderModel* order : _orders->OrdersToServe()) {
    ClientController* client = _clients->TryGetClient(order->ClientId);
    if (!client) {
      _orders->CancelOrder(order->Id);
    } else if (IsOrderReadyToAttend(*order)) {
      // Returns at the first ready order, so the sequence of OrdersToServe decides who is served
      // first.
      return MakeWaiterAttendOrder(*order, *client, waiter);
    }
  }
}

void WaiterSystem::ReassignAllDeliveries() {
  for (WaiterController* waiter : HiredWaiters()) {
    if (!waiter->IsDeliveringOrder()) ReserveProducts(*waiter);
  }
}

// Expects an order that has just passed IsOrderReadyToAttend: converters, table and storage are
// used here without a check.
void WaiterSystem::MakeWaiterAttendOrder(OrderModel& order, ClientController& client,
                                         WaiterController& waiter) {
  order.WaiterId = waiter.Id();
  waiter.ClientToServe = client.Id();
  client.Order->AddAttendingEmployee(waiter.Id(), "WAITER");
  client.Patience->OnProductOnGoing();
  client.Patience->HidePatience();
  client.ShowNumbers();
  _screens->OnClientAttended(client.Id());
  for (const auto& [itemId, amount] : client.Order->PendingProductItemByIds()) {
    const auto* converter = _converters->GetConverterForItemId(itemId);
    auto transfer = zones::TransferUseCases::ReserveTransfer(
        *converter->StorageSub->OutputContainer, *waiter.Storage, *client.Storage, itemId, amount);
    if (const auto* slot = converter->WaiterPickUpSlot()) transfer->SetPickupSlot(*slot);
    // Chosen anew for each item, though the waiter walks only to the first one's place while the
    // client stays the same. Without such a slot the transfer has none, and he delivers from where
    // he stands.
    const auto* place = client.Blackboard.Table->Slots->GetRandomSlot([](const auto& slot) {
      return slot.Type() == static_cast<int>(zones::eSlotType::DELIVER);
    });
    if (place) transfer->SetDeliverSlot(*place);
    waiter.PendingTransfers.push_back(std::move(transfer));
  }
}

void WaiterSystem::LeaveOrder(WaiterController& waiter) {
  // Forgotten before anything else, so a second call, as when he leaves both zone and world, finds
  // -1 and does nothing.
  const int clientId = std::exchange(waiter.ClientToServe, -1);
  ClientController* client = clientId == -1 ? nullptr : _clients->TryGetClient(clientId);
  if (!client || !client->IsStorageAvailable()) return;
  _orders->CancelWaiterOrder(waiter.Id());
  client->Patience->OnProductDelayed();
  client->HideNumbers();
}

}  // namespace ambervine::people
