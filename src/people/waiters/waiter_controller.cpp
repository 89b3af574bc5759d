#include "people/waiters/waiter_controller.h"

#include "engine/base/log.h"
#include "people/cleaning/cleaning_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/waiters/waiter_system.h"
#include "world/world_ports.h"
#include "zones/game/table_seats.h"
#include "zones/room/hall.h"
#include "zones/storage/storage_container.h"

namespace ambervine::people {

// The seat where he takes an order

void WaiterController::SetSlotToAttend(zones::TableZoneController& table,
                                       zones::TableSeatSlotController& seat) {
  const int booked = seat.WaiterID();
  if (booked != zones::TableSeatSlotController::kNoWaiter && booked != Id()) {
    return Log::Error("#WAITERS# Tried to assign seat " + seat.ID + " to waiter " +
                      std::to_string(Id()) + " but it was already assigned to " +
                      std::to_string(booked));
  }
  FreeSlotToAttend();
  _tableToAttend = table;
  _slotToAttend = seat;
  seat.AssignWaiter(Id());
}

void WaiterController::FreeSlotToAttend() {
  _tableToAttend = nullptr;
  const auto seat = std::exchange(_slotToAttend, nullptr);
  if (seat && seat->WaiterID() == Id()) seat->FreeWaiter();
}

// The seat that he cleans

void WaiterController::SetSlotToClean(zones::CleanableAmbervineSlotController& slot) {
  _slotToClean = slot;
  if (auto* table = dynamic_cast<zones::TableZoneController*>(&slot.OwnerZone())) {
    table->Cleaning->AssignWaiterToCleaningSlot(slot.ID, Id());
  }
}

void WaiterController::RemoveSlotToClean() {
  const auto slot = std::exchange(_slotToClean, nullptr);
  auto* table = slot ? dynamic_cast<zones::TableZoneController*>(&slot->OwnerZone()) : nullptr;
  if (table) table->Cleaning->FreeCleaningSlot(slot->ID);
}

void WaiterController::CancelCleaningJob() {
  if (_slotToClean) _cleaning->CancelCleaningProcess(_slotToClean->ID);
}

// His life

void WaiterController::SpawnInWorldInternal() {
  DeliveryManController::SpawnInWorldInternal();
  if (AmbervineView()) {
    _trayVisual = _storageVisuals->Create(AmbervineView()->AlertsPivot(), "default");
  }
}

void WaiterController::DespawnFromWorldInternal() {
  DeliveryManController::DespawnFromWorldInternal();
  _waiters->LeaveOrder(*this);
  CancelCleaningJob();
  RemoveSlotToClean();
  if (_trayVisual != -1) _storageVisuals->Remove(std::exchange(_trayVisual, -1));
}

void WaiterController::OnEmployeeFreeFromZone(const std::string& zoneId) {
  DeliveryManController::OnEmployeeFreeFromZone(zoneId);
  _waiters->LeaveOrder(*this);
  FreeSlotToAttend();
}

void WaiterController::OnContainerChanged(zones::StorageContainer& container) {
  DeliveryManController::OnContainerChanged(container);
  if (_trayVisual != -1) {
    _storageVisuals->RefreshStorageVisual(_trayVisual, "TRAY", container.RawData.SharedAmount());
  }
}

}  // namespace ambervine::people
