/*
 * Moves reserved items in two steps, from the origin to the carrier and from the carrier to the
 * destination, and works out how much may be reserved. ReserveTransfer enters a transfer in the
 * lists of all three storages, where its amount counts against what others can reserve. TryPickUp
 * and TryDeliver then alternate until nothing is left to deliver, and delivery of the last unit or
 * a cancellation takes the transfer out of the lists.
 */
#include "zones/storage/pending_transfer.h"

#include <algorithm>

#include "zones/slots/slot_view.h"
#include "zones/storage/storage_container.h"
#include "zones/storage/transfer_use_cases.h"

namespace ambervine::zones {

namespace {
SlotInfo InfoOf(const SlotController& slot) {
  SlotInfo info;
  if (!slot.View()) return info;
  info.Position = info.FinalPosition = slot.View()->Position();
  info.FinalRotation = slot.View()->Rotation();
  if (auto* view = dynamic_cast<const SlotView*>(slot.View().Get())) {
    info.AnimationName = view->animationName;
    // The carrier walks to the remote point, while FinalPosition and FinalRotation remain those of
    // the slot itself.
    if (view->isRemote && view->remotePoint) info.Position = view->remotePoint->Position();
  }
  return info;
}
}  // namespace

PendingTransfer::PendingTransfer(StorageContainer& origin, StorageContainer& deliveryMan,
                                 StorageContainer& destination, std::string itemType, int amount)
    : Origin(origin),
      DeliveryMan(deliveryMan),
      Destination(destination),
      ItemType(std::move(itemType)),
      _amount(amount) {}

void PendingTransfer::SetPickupSlot(const SlotController& slot) {
  // A copy of the present values: a slot that moves later does not change them.
  PickupSlotInfo = InfoOf(slot);
}

void PendingTransfer::SetDeliverSlot(const SlotController& slot) {
  DeliverSlotInfo = InfoOf(slot);
}

bool PendingTransfer::TryPickUp() {
  // In the wrong status this answers false and leaves the transfer alone; the cancellation happens
  // inside TryMove, when nothing can be moved.
  if (_status != eTransferStatus::PickUpPending || !TryMove(Origin, DeliveryMan)) return false;
  // From here the carried units are promised to the destination, so they do not count as available
  // in the carrier's storage.
  DeliveryMan->TransferOps.AddOutgoingTransfer(shared_from_this());
  _status = eTransferStatus::InTransit;
  return true;
}

bool PendingTransfer::TryDeliver() {
  if (_status != eTransferStatus::InTransit || !TryMove(DeliveryMan, Destination)) return false;
  DeliveryMan->TransferOps.RemoveOutgoingTransfer(*this);
  _amount -= _transferingAmount;
  // With 10 to deliver and a carrier that holds 4, the rounds leave 6, 2 and 0; the first two go
  // back to PickUpPending, the third ends as Delivered.
  _status = _amount > 0 ? eTransferStatus::PickUpPending : eTransferStatus::Delivered;
  if (_amount <= 0) LeaveLists();
  return true;
}

bool PendingTransfer::TryMove(const Ref<StorageContainer>& from, const Ref<StorageContainer>& to) {
  int amount = 0;
  if (from && to && from->IsAvailable() && to->IsAvailable()) {
    // Uses the raw figures, since the available ones already have this transfer's own reservation
    // taken off: an empty destination with room for 10 and this transfer of 10 has 0 available.
    // With 9 stored, space for 4 and 10 to go, 4 are moved.
    amount = std::min(
        {from->RawData.GetItemAmount(ItemType), to->RawData.GetEmptySpace(ItemType), _amount});
  }
  // Also reached when a storage is gone or not available, as the amount then stays 0.
  if (amount <= 0) {
    Cancel();
    return false;
  }
  _transferingAmount = amount;
  from->RawData.SubtractAmount(ItemType, amount);
  to->RawData.AddAmount(ItemType, amount);
  return true;
}

void PendingTransfer::Cancel() {
  auto self = shared_from_this();  // the lists may be the last that hold it
  LeaveLists();
  _status = eTransferStatus::Canceled;
}

void PendingTransfer::LeaveLists() {
  for (const Ref<StorageContainer>& storage : {Origin, DeliveryMan, Destination}) {
    if (!storage) continue;
    // Both lists are tried for every storage, as removing an absent transfer does nothing; the
    // carrier is in both while in transit.
    storage->TransferOps.RemoveIncomingTransfer(*this);
    storage->TransferOps.RemoveOutgoingTransfer(*this);
  }
}

// Reserving

int TransferUseCases::GetMaxTransferAmount(const StorageContainer& origin,
                                           const StorageContainer& deliveryMan,
                                           const StorageContainer& destination,
                                           const std::string& itemType) {
  // The smallest of three limits: with 8 available at the origin, room for 5 on the carrier and 3
  // at the destination, the answer is 3.
  return std::max(0, std::min(GetMaxTransferAmountForWarehouse(origin, deliveryMan, itemType),
                              destination.TransferOps.GetAvailableEmptySpace(itemType)));
}

int TransferUseCases::GetMaxTransferAmountForWarehouse(const StorageContainer& origin,
                                                       const StorageContainer& deliveryMan,
                                                       const std::string& itemType) {
  // Reservations can exceed the room: a carrier with space for 4 and 10 reserved has -6 available,
  // which becomes 0 here.
  return std::max(0, std::min(deliveryMan.TransferOps.GetAvailableEmptySpace(itemType),
                              origin.TransferOps.GetAvailableItemAmount(itemType)));
}

std::shared_ptr<PendingTransfer> TransferUseCases::ReserveTransfer(StorageContainer& origin,
                                                                   StorageContainer& deliveryMan,
                                                                   StorageContainer& destination,
                                                                   const std::string& itemType,
                                                                   int amount) {
  // The amount is taken as given, so callers should keep it within GetMaxTransferAmount. It must
  // be a shared_ptr because the transfer later calls shared_from_this.
  auto transfer =
      std::make_shared<PendingTransfer>(origin, deliveryMan, destination, itemType, amount);
  origin.TransferOps.AddOutgoingTransfer(transfer);
  deliveryMan.TransferOps.AddIncomingTransfer(transfer);
  destination.TransferOps.AddIncomingTransfer(transfer);
  return transfer;
}

}  // namespace ambervine::zones
