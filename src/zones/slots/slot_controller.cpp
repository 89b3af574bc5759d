/*
 * Keeps a slot's reservation and looks up, through the owner zone's slots, whether the slot it
 * depends on is in use.
 */
#include "zones/slots/slot_controller.h"

#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

const std::string& SlotController::ZoneType() const {
  return _ownerZone.Model().staticModel.zoneType;
}

bool SlotController::HasDependenciesReady() const {
  // No view or no dependency counts as ready; a dependency outside this zone's slots does not.
  Ref<ISlotView> needed = _view ? _view->SlotDependency() : nullptr;
  if (!needed) return true;
  const SlotController* slot = _ownerZone.Slots->FindSlot(needed);
  return slot && slot->CanStartUsing();
}

void SlotController::Associate(int personId) {
  _model.personId = personId;
  if (_listener) _listener->OnSlotAssigned(*this);
}

void SlotController::Free() {
  // Both fields change first, so the listener already finds the slot free.
  _model.personId = SlotModel::NO_PERSON_ID;
  _model.isPersonInSlot = false;
  if (_listener) _listener->OnSlotFreed(*this);
}

}  // namespace ambervine::zones
