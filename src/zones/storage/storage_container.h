#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "zones/storage/storage_owner.h"

namespace ambervine::zones {

class PendingTransfer;

/// The items of a storage. An item that was there once stays listed with an amount of 0, until it
/// is cleared.
class StorageRawData {
 public:
  StorageRawData(StorageContainer& container, IStorageDataProvider& dataProvider,
                 IStorageEventsListener* listener)
      : _container(container), _dataProvider(dataProvider), _listener(listener) {}

  const Table<std::string, int>& Items() const { return _items; }
  int GetItemAmount(const std::string& itemType) const;
  int GetItemCapacity(const std::string& itemType) const;
  bool IsFull(const std::string& itemType) const {
    return GetItemCapacity(itemType) == GetItemAmount(itemType);
  }
  int SharedCapacity() const { return _dataProvider.GetGlobalStorageCapacity(); }
  int SharedAmount() const;
  int SharedFreeSpace() const { return SharedCapacity() - SharedAmount(); }
  bool SharedIsFull() const { return SharedCapacity() == SharedAmount(); }
  bool IsEmpty() const { return SharedAmount() == 0; }
  /// Below 0 when the capacity has shrunk below what is stored.
  int GetEmptySpace(const std::string& itemType) const;

  /// As much as there is space for; the log tells of the rest.
  void AddAmount(const std::string& itemType, int amount);
  /// What was added.
  int TryAddAmount(const std::string& itemType, int amount);
  /// Not below 0.
  void SubtractAmount(const std::string& itemType, int amount);
  void SetAmount(const std::string& itemType, int amount, bool checkAvailableSpace);
  void ClearItem(const std::string& itemType);
  void Clear(bool notify);
  /// Lists an item of which there is none yet. Nobody is told.
  void AddInitialItemType(const std::string& itemId) { _items[itemId] = 0; }

 private:
  friend class StorageContainer;
  void TellOfChange();

  StorageContainer& _container;
  IStorageDataProvider& _dataProvider;
  IStorageEventsListener* _listener;
  Inject<IStorageEventsEmitter> _eventsEmitter;
  Table<std::string, int> _items;
};

/// What carriers have promised to bring to a storage and to fetch from it. What is on its way
/// counts at both ends until it is delivered.
class TransferOperations {
 public:
  using Transfers = std::vector<std::shared_ptr<PendingTransfer>>;
  explicit TransferOperations(const StorageRawData& rawData) : _rawData(rawData) {}

  /// What is stored and not promised to anybody.
  int SharedAvailableAmount() const;
  int GetAvailableItemAmount(const std::string& itemType) const;
  /// The capacity without what is to come. What is stored already isn't subtracted.
  int SharedAvailableSpace() const;
  int GetAvailableEmptySpace(const std::string& itemType) const;

  const Transfers& IncomingTransfers() const { return _incomingTransfers; }
  const Transfers& OutgoingTransfers() const { return _outgoingTransfers; }
  void AddIncomingTransfer(std::shared_ptr<PendingTransfer> transfer);
  void AddOutgoingTransfer(std::shared_ptr<PendingTransfer> transfer);
  void RemoveIncomingTransfer(const PendingTransfer& transfer);
  void RemoveOutgoingTransfer(const PendingTransfer& transfer);
  void CancelAllPendingTransfers();

 private:
  const StorageRawData& _rawData;
  Transfers _incomingTransfers;
  Transfers _outgoingTransfers;
};

/// A place that holds items: a shelf, the output of a kitchen station, a waiter's tray. Made by
/// `ITransferContainerSystem`.
class StorageContainer final : public Referable {
 public:
  StorageContainer(eStorageContainerType containerType, IStorageDataProvider& dataProvider,
                   IStorageEventsListener* eventsListener)
      : ContainerType(containerType),
        RawData(*this, dataProvider, eventsListener),
        TransferOps(RawData) {}
  /// Cancels what was promised; nobody is told.
  ~StorageContainer() override;

  const eStorageContainerType ContainerType;
  StorageRawData RawData;
  TransferOperations TransferOps;

  std::string OwnerId() const { return Owner().Ownership().OwnerId; }
  std::vector<std::string> ItemTypes() const;
  bool HasItemType(const std::string& itemId) const { return RawData.Items().contains(itemId); }
  bool IsAvailable() const { return Owner().IsStorageAvailable(); }
  Ref<SceneObject> BindingPoint() const { return Owner().GetStorageBindingPoint(*this); }
  SlotController* DeliverySlot() const { return Owner().DeliveryManSlot(); }
  SlotController* PickUpSlot() const { return Owner().PickUpSlot(); }

  /// Removes all items and cancels all transfers.
  void Clear();
  /// What is saved.
  const Table<std::string, int>& ToDictionary() const { return RawData.Items(); }
  /// More than any storage takes.
  static constexpr int kMostOfAnItem = 1'000'000;
  /// Restores what was saved, whatever the capacity is: it may grow again while others load.
  void Load(const Table<std::string, int>& amounts);

 private:
  const IStorageDataProvider& Owner() const { return RawData._dataProvider; }
};

}  // namespace ambervine::zones
