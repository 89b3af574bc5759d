#pragma once

#include <memory>
#include <string>
#include <vector>

#include "people/employees/delivery_man_controller.h"
#include "production/products/product_models.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::people {
class PeopleAnimationUseCases;
class PeopleMovementUseCases;
}  // namespace ambervine::people
namespace ambervine::zones {
class IZonesSystem;
class WarehouseController;
class ZonesSlotsUseCases;
}  // namespace ambervine::zones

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
  /// The first one; null without.
  zones::WarehouseController* Warehouse() const;
  /// How much the cook could bring now of something that the oven lacks.
  int GetAmountToFetch(const IngredientStaticModel& missing) const;

  Inject<OvenSystem> _oven;
  Inject<zones::ZonesSlotsUseCases> _slots;
  Inject<people::PeopleMovementUseCases> _movement;
  Inject<people::PeopleAnimationUseCases> _animation;
  Inject<zones::IZonesSystem> _zones;
};
RECORD(OvenCookBaseState);

/// Strolls about until the oven can bake, or some of what it lacks is in the warehouse.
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

/// Brings what the oven lacks from the warehouse, as much as the cook can carry.
struct OvenCookResupplyState final : OvenCookBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine Resupply();
  void Reserve();
  /// To a place of that type, if the zone has one.
  Routine GoTo(std::string zoneId, zones::eSlotType type);

  std::vector<std::shared_ptr<zones::PendingTransfer>> _transfers;  // of this trip
};
RECORD(OvenCookResupplyState);

}  // namespace ambervine::production
