#pragma once

#include "engine/base/ref.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::people {

class AmbervinePeopleController;

/// The one slot of a zone that a person holds.
class PeopleSlotSubController final {
 public:
  explicit PeopleSlotSubController(AmbervinePeopleController& owner) : _owner(owner) {}
  ~PeopleSlotSubController() { FreeCurrentSlot(); }

  /// Frees the one that it held.
  void LockSlot(zones::SlotController& slot);
  void FreeCurrentSlot();
  /// Null without one, and when its zone has gone.
  zones::SlotController* CurrentLockedSlot() const { return _currentLockedSlot.Get(); }

 private:
  AmbervinePeopleController& _owner;
  Ref<zones::SlotController> _currentLockedSlot;
};

}  // namespace ambervine::people
