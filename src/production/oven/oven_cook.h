#pragma once

#include "people/employees/delivery_man_controller.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::people {
class PeopleAnimationUseCases;
class PeopleMovementUseCases;
}  // namespace ambervine::people
namespace ambervine::zones {
class ZonesSlotsUseCases;
}

namespace ambervine::production {

class OvenSystem;
class OvenZoneController;

/// Stands at the oven while it bakes.
class OvenCookController final : public people::DeliveryManController {
 public:
  using DeliveryManController::DeliveryManController;
  void OnContainerChanged(zones::StorageContainer& container) override;
  zones::SlotController* DeliveryManSlot() const override { return nullptr; }
  zones::SlotController* PickUpSlot() const override { return nullptr; }

 protected:
  int GetBaseGlobalStorageCapacity() const override {
    return Attributes->CarryCapacityRawMaterial();
  }
};

// What it does in the states of its behaviour.

struct OvenCookBaseState : people::EmployeeGraphBaseState {
  /// Null when the person is something else.
  people::DeliveryManController* Cook() const { return PersonAs<people::DeliveryManController>(); }
  OvenZoneController* OvenZone() const;

 protected:
  Inject<OvenSystem> _oven;
  Inject<zones::ZonesSlotsUseCases> _slots;
  Inject<people::PeopleMovementUseCases> _movement;
  Inject<people::PeopleAnimationUseCases> _animation;
};
RECORD(OvenCookBaseState);

/// Strolls about until the oven can bake.
struct OvenCookIdleState final : OvenCookBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  bool CheckForJob();
  Routine Stroll();
  Routine SearchForJob();
  Ref<zones::SlotController> _lastSlot;
};
RECORD(OvenCookIdleState);

/// Lets the oven bake by standing there.
struct OvenCookOperateMachine final : OvenCookBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine Operate();
};
RECORD(OvenCookOperateMachine);

/// Looks after missing ingredients. Nobody has told yet where they come from, so it fetches none.
struct OvenCookResupplyState final : OvenCookBaseState {
  void OnEnter() override;
  void OnExit() override;
};
RECORD(OvenCookResupplyState);

}  // namespace ambervine::production
