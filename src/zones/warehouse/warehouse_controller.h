#pragma once

#include <memory>
#include <string>
#include <vector>

#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/storage_container.h"
#include "zones/warehouse/smart_storage.h"

namespace ambervine {
class Random;
}
namespace ambervine::economy {
class IInvestigationsSystem;
}
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::production {
class IProductsService;
}
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::zones {

class IItemSellService;
class ITransferContainerSystem;
struct WarehouseZoneViewSettings;

/// What becomes of items that are brought to the warehouse.
struct WarehouseAddAmountResult {
  int AmountRequested = 0;
  int AmountReturned = 0;  // there is no space for them
  int AmountSold = 0;      // more than the player wants to keep
  double MoneyObtained = 0;
  int AmountConsumed() const { return AmountRequested - AmountReturned; }
  int AmountAdded() const { return AmountRequested - AmountReturned - AmountSold; }
};

/// Holds the ingredients for the kitchen. Once smart storage is researched the player may limit
/// each item, and what comes beyond is sold at once.
class WarehouseController final : public AmbervineZoneController,
                                  public IStorageDataProvider,
                                  public IStorageEventsListener,
                                  public ISmartStorageZone,
                                  public ISmartStorageSubController::IListener {
 public:
  explicit WarehouseController(std::unique_ptr<ZoneModel> model);
  ~WarehouseController() override;

  // Both are there from `Initialize` to `Dispose`.
  std::unique_ptr<StorageContainer> Storage;
  std::unique_ptr<ISmartStorageSubController> SmartStorageSub;

  int Amount() const { return Storage->RawData.SharedAmount(); }
  int Capacity() const { return Storage->RawData.SharedCapacity(); }
  int AvailableSpace() const;
  bool IsEmpty() const { return Storage->RawData.IsEmpty(); }
  bool IsFull() const { return Storage->RawData.SharedIsFull(); }
  int GetItemAmount(const std::string& itemId) const {
    return Storage->RawData.GetItemAmount(itemId);
  }
  int GetItemAvailableSpace(const std::string& itemId) const;

  /// What `TryAddAmount` would do.
  WarehouseAddAmountResult SimulateAddAmount(const std::string& itemId, int amount) const;
  WarehouseAddAmountResult TryAddAmount(const std::string& itemId, int amount);
  /// Does nothing for 0.
  void SetAmount(const std::string& itemId, int amount, bool checkAvailableSpace);
  void ClearStorage() { Storage->Clear(); }
  /// False when there are fewer.
  bool SellItem(const std::string& itemId, int sellAmount);
  /// A thief takes up to so many units of one item that nobody has reserved.
  void RemoveRandomItem(int amount);
  /// How full it is, and what there is most of.
  void RefreshCapacityView();

  void Initialize() override;
  void Dispose() override;
  void ShowViewCurrentLevel() override;

  const std::string& ZoneId() const override { return Model().id; }
  bool IsSmartStorageEnabled() const override { return true; }
  ISmartStorageSubController& SmartStorage() const override { return *SmartStorageSub; }

  StorageOwnership Ownership() const override { return {Model().id, StorageOwnership::ZONE}; }
  SlotController* DeliveryManSlot() const override;
  SlotController* PickUpSlot() const override;
  int GetGlobalStorageCapacity() const override;
  int GetStorageCapacity(const std::string&, const StorageContainer&) const override {
    return GetGlobalStorageCapacity();
  }
  bool IsStorageAvailable() const override { return IsBuilt(); }
  Ref<SceneObject> GetStorageBindingPoint(const StorageContainer& storage) const override;
  void OnAmountAdded(StorageContainer& storage, const std::string& itemId, int amount) override;
  void OnContainerChanged(StorageContainer& storage) override;
  /// Sells what is above the new amount.
  void OnAmountSet(const std::string& itemId, int amount) override;

 protected:
  std::unique_ptr<AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  void LoadInternal(const ZoneSaveModel& saveModel) override;
  void RefreshZoneLogicInternal() override;

 private:
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<ITransferContainerSystem> _transfersContainerSystem;
  Inject<IItemSellService> _sellService;
  Inject<WarehouseZoneViewSettings> _shelves;
  Inject<tutorial::ITutorialsSystem> _tutorialsSystem;
  Inject<Random> _random;
  Factory<class WarehouseSmartStorageSubController> _smartStorageSubFactory;
};

/// The most that the player wants of each item. To begin with, no good takes the place of the
/// others.
class WarehouseSmartStorageSubController final : public SmartStorageBaseSubController {
 public:
  static constexpr const char* SMART_STORAGE_INVESTIGATION_ID = "INV_WAREHOUSE_SMART_STORAGE";
  explicit WarehouseSmartStorageSubController(const WarehouseController& warehouse)
      : _warehouse(warehouse) {}
  bool IsFeatureUnlocked() const override;
  std::string InvestigationRequiredID() const override { return SMART_STORAGE_INVESTIGATION_ID; }
  int MaxAmount() const override { return _warehouse.Capacity(); }
  /// Ingredients of what can be cooked, but for those that are made.
  std::vector<std::string> AvailableItemIds() const override;
  int GetAmountForItem(const std::string& itemId) const override;
  void SetAmountForItem(const std::string& itemId, int amount) override;

 private:
  static constexpr int kAllThatFits = StorageContainer::kMostOfAnItem;
  int EqualShare() const;

  const WarehouseController& _warehouse;
  Inject<production::IProductsService> _products;
  Inject<economy::IInvestigationsSystem> _investigations;
};

}  // namespace ambervine::zones
