#pragma once

#include <memory>
#include <string>
#include <vector>

#include "people/employees/employee_controller.h"
#include "people/game/held_items.h"
#include "zones/storage/storage_owner.h"

namespace ambervine::zones {
class ITransferContainerSystem;
class ITransferStorageItemsView;
class ITransferStorageItemsViewsPool;
class PendingTransfer;
class StorageContainer;
}  // namespace ambervine::zones

namespace ambervine::people {

/// An employee who carries things. What it holds is its own storage, through which transfers go;
/// out of the world it holds nothing.
class DeliveryManController : public EmployeeController,
                              public zones::IStorageDataProvider,
                              public zones::IStorageEventsListener {
 public:
  explicit DeliveryManController(std::unique_ptr<PeopleModel> model);
  ~DeliveryManController() override;

  /// Null before `Initialize`.
  std::unique_ptr<zones::StorageContainer> Storage;
  /// What it has promised to carry. The states of its behaviour fill and clear the list.
  std::vector<std::shared_ptr<zones::PendingTransfer>> PendingTransfers;
  std::shared_ptr<zones::PendingTransfer> CurrentDelivery;

  /// What is seen in its hands, and how fast it goes.
  void Refresh();
  void UpdateMovementSpeed() override;
  void CancelPendingTransfers();

  zones::StorageOwnership Ownership() const override;
  zones::SlotController* DeliveryManSlot() const override = 0;
  zones::SlotController* PickUpSlot() const override = 0;
  int GetGlobalStorageCapacity() const override;
  int GetStorageCapacity(const std::string& itemTypeId,
                         const zones::StorageContainer& container) const override;
  Ref<SceneObject> GetStorageBindingPoint(const zones::StorageContainer& container) const override;
  void OnContainerChanged(zones::StorageContainer& container) override;
  void OnEmployeeFreeFromZone(const std::string& zoneId) override;

 protected:
  /// That of its role, before bonuses and traits.
  virtual int GetBaseGlobalStorageCapacity() const = 0;
  /// How many of the things that it carries are seen, at most.
  virtual int MostInSight() const { return 1; }
  void InitializeInternal() override;
  void DisposeInternal() override;
  void SpawnInWorldInternal() override;
  void DespawnFromWorldInternal() override;

 private:
  void RefreshStorageView();
  void ShowCarriedItems();
  void DespawnStorageView();
  void UpdateCoworkersMovementSpeed();

  Inject<zones::ITransferContainerSystem> _transferContainerSystem;
  Inject<zones::ITransferStorageItemsViewsPool> _storageViewsPool{"NUMBERS"};
  Inject<IEmployeesBonusesService> _bonusesService;
  HeldItems _heldItems;
  Ref<zones::ITransferStorageItemsView> _storageView;
};

}  // namespace ambervine::people
