#pragma once

#include <string>

#include "people/employees/delivery_man_controller.h"

namespace ambervine::zones {
class CleanableAmbervineSlotController;
class TableSeatSlotController;
class TableZoneController;
}  // namespace ambervine::zones

namespace ambervine::people {

class CleaningSystem;
class WaiterSystem;

/// One of the dining room's staff. He is booked for one seat to take an order at, for one to clean,
/// and carries one order at a time on his tray.
class WaiterController final : public DeliveryManController {
 public:
  using DeliveryManController::DeliveryManController;

  // None: free.
  const Ref<zones::TableSeatSlotController>& SlotToAttend() const { return _slotToAttend; }
  const Ref<zones::TableZoneController>& TableToAttend() const { return _tableToAttend; }
  const Ref<zones::CleanableAmbervineSlotController>& SlotToClean() const { return _slotToClean; }
  bool IsDeliveringOrder() const { return !PendingTransfers.empty(); }
  /// The client whose order he has taken over; -1 for none.
  int ClientToServe = -1;

  /// Refused when somebody else is booked there.
  void SetSlotToAttend(zones::TableZoneController& table, zones::TableSeatSlotController& seat);
  void FreeSlotToAttend();
  void OnSeatAttended() { FreeSlotToAttend(); }
  void SetSlotToClean(zones::CleanableAmbervineSlotController& slot);
  void RemoveSlotToClean();
  void CancelCleaningJob();

  zones::SlotController* DeliveryManSlot() const override { return nullptr; }
  zones::SlotController* PickUpSlot() const override { return nullptr; }
  void OnEmployeeFreeFromZone(const std::string& zoneId) override;

 protected:
  int GetBaseGlobalStorageCapacity() const override { return Attributes->CarryCapacityProducts(); }
  int MostInSight() const override { return 4; }  // on the tray
  void DespawnFromWorldInternal() override;

 private:
  Inject<CleaningSystem> _cleaning;
  Inject<WaiterSystem> _waiters;
  Ref<zones::TableSeatSlotController> _slotToAttend;
  Ref<zones::TableZoneController> _tableToAttend;
  Ref<zones::CleanableAmbervineSlotController> _slotToClean;
};

class BaristaModel final : public EmployeeModel {
 public:
  using EmployeeModel::EmployeeModel;
  std::string AssignedDeskId;  // empty: none
};

/// Stands behind a counter; nothing in the game gives him a desk.
class BaristaController final : public EmployeeController {
 public:
  using EmployeeController::EmployeeController;
  people::BaristaModel& BaristaModel() const { return static_cast<people::BaristaModel&>(Model()); }
  void AssignDesk(const std::string& deskId) { BaristaModel().AssignedDeskId = deskId; }
  void OnEmployeeFreeFromZone(const std::string& zoneId) override;
};

}  // namespace ambervine::people
