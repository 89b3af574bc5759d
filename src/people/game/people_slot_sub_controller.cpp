/*
 * Holds at most one slot for a person and ties it to the owner's id.
 */
#include "people/game/people_slot_sub_controller.h"

#include "people/game/ambervine_people_controller.h"

namespace ambervine::people {

void PeopleSlotSubController::LockSlot(zones::SlotController& slot) {
  // Comes first, so that locking the slot already held leaves it associated, not freed.
  FreeCurrentSlot();
  _currentLockedSlot = slot;
  slot.Associate(_owner.Id());
}

void PeopleSlotSubController::FreeCurrentSlot() {
  if (_currentLockedSlot) _currentLockedSlot->Free();
  _currentLockedSlot = nullptr;
}

}  // namespace ambervine::people
