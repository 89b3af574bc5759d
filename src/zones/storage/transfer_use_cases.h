#pragma once

#include <memory>
#include <string>

namespace ambervine::zones {

class PendingTransfer;
class SlotController;
class StorageContainer;

/// Zones from which waiters and workers fetch.
class IPickUpSlotsZone {
 public:
  virtual ~IPickUpSlotsZone() = default;
  virtual SlotController* PickUpSlot() const = 0;
  virtual SlotController* WaiterPickUpSlot() const = 0;
};

struct TransferUseCases {
  /// How many units could be carried now; 0 for none.
  static int GetMaxTransferAmount(const StorageContainer& origin,
                                  const StorageContainer& deliveryMan,
                                  const StorageContainer& destination, const std::string& itemType);
  /// The same whatever space the destination has.
  static int GetMaxTransferAmountForWarehouse(const StorageContainer& origin,
                                              const StorageContainer& deliveryMan,
                                              const std::string& itemType);
  /// Promises the amount at all three storages. Checks nothing.
  static std::shared_ptr<PendingTransfer> ReserveTransfer(StorageContainer& origin,
                                                          StorageContainer& deliveryMan,
                                                          StorageContainer& destination,
                                                          const std::string& itemType, int amount);
};

}  // namespace ambervine::zones
