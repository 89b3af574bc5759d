/*
 * Gives the seats at a table their id, their job and the waiter who serves them. A seat makes its
 * job in Initialize and gives it up in Dispose, each time after the base class has done its part.
 */
#include "zones/game/table_seats.h"

#include "zones/game/zone_job.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

// The id joins zone and slot: slot 2 of a zone "cafe" becomes "cafe_2".
CleanableAmbervineSlotController::CleanableAmbervineSlotController(ZoneController& ownerZone,
                                                                   SlotModel model)
    : SlotController(ownerZone, model), ID(ownerZone.Model().id + "_" + std::to_string(model.id)) {}

// Null when there is no view or it is of another kind.
Ref<CleanableAmbervineSlotView> CleanableAmbervineSlotController::CleanableView() const {
  return dynamic_cast<CleanableAmbervineSlotView*>(View().Get());
}

TableSeatSlotController::TableSeatSlotController(ZoneController& ownerZone, SlotModel model)
    : CleanableAmbervineSlotController(ownerZone, model) {}
TableSeatSlotController::~TableSeatSlotController() = default;

Ref<TableSeatSlotView> TableSeatSlotController::SeatView() const {
  return dynamic_cast<TableSeatSlotView*>(View().Get());
}

void TableSeatSlotController::Initialize() {
  CleanableAmbervineSlotController::Initialize();
  _job = _jobFactory.Create(OwnerZone());
}

void TableSeatSlotController::Dispose() {
  CleanableAmbervineSlotController::Dispose();
  // The check allows for a seat that has no job, be it never initialized or already disposed.
  if (_job) _job->Dispose();
  _job.reset();
  _waiterId = kNoWaiter;
}

void TableSeatSlotController::FreeWaiter() {
  _waiterId = kNoWaiter;
  // The arrival belongs to the waiter who leaves; kept, it would make the next one count as
  // already there.
  _hasWaiterReachedSlot = false;
}

}  // namespace ambervine::zones
