/*
 * Keeps a waiter's two bookings, the seat to attend and the slot to clean, in step with what the
 * seat and the table's cleaning record about him. Each booking is written on both sides and has to
 * be undone on both. Leaving the zone or the world also gives up the order he had taken over.
 */
#include "people/waiters/waiter_controller.h"

#include "engine/base/log.h"
#include "people/cleaning/cleaning_system.h"
#include "people/waiters/waiter_system.h"
#include "zones/game/table_seats.h"
#include "zones/room/hall.h"

namespace ambervine::people {

// The seat where he takes an order

void WaiterController::SetSlotToAttend(zones::TableZoneController& table,
                                       zones::TableSeatSlotController& seat) {
  // A seat already booked for this same waiter passes: it is freed and booked again below.
  const int booked = seat.WaiterID();
  if (booked != zones::TableSeatSlotController::kNoWaiter && booked != Id()) {
    return Log::Error("#WAITERS# Tried to assign seat " + seat.ID + " to waiter " +
                      std::to_string(Id()) + " but it was already assigned to " +
                      std::to_string(booked));
  }
  // Has to come before the new values are stored, since it empties both fields.
  FreeSlotToAttend();
  _tableToAttend = table;
  _slotToAttend = seat;
  seat.AssignWaiter(Id());
}

void WaiterController::FreeSlotToAttend() {
  _tableToAttend = nullptr;
  const auto seat = std::exchange(_slotToAttend, nullptr);
  // The seat may have passed to another waiter by now, whose booking must stay.
  if (seat && seat->WaiterID() == Id()) seat->FreeWaiter();
}

// The seat that he cleans

void WaiterController::SetSlotToClean(zones::CleanableAmbervineSlotController& slot) {
  _slotToClean = slot;
  // A slot that no table owns is only remembered here; there is no cleaning record to update.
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

void WaiterController::DespawnFromWorldInternal() {
  DeliveryManController::DespawnFromWorldInternal();
  _waiters->LeaveOrder(*this);
  // Finds the job through the slot that the next call forgets, so the two can't change places.
  CancelCleaningJob();
  RemoveSlotToClean();
}

void WaiterController::OnEmployeeFreeFromZone(const std::string& zoneId) {
  DeliveryManController::OnEmployeeFreeFromZone(zoneId);
  _waiters->LeaveOrder(*this);
  FreeSlotToAttend();
}

void BaristaController::OnEmployeeFreeFromZone(const std::string& zoneId) {
  EmployeeController::OnEmployeeFreeFromZone(zoneId);
  BaristaModel().AssignedDeskId.clear();
}

}  // namespace ambervine::people
