/*
 * Holds a storage's item amounts and, apart from them, the transfers that have reserved items or
 * space in it. The raw data knows what is physically there and tells the listener and the events
 * emitter about changes. The transfer operations subtract the undelivered amounts of listed
 * transfers from the raw figures, which gives what is still available to new ones. The container
 * joins both and cancels its transfers when it is cleared or destroyed.
 */
#include "zones/storage/storage_container.h"

#include <algorithm>

#include "engine/base/log.h"
#include "zones/storage/pending_transfer.h"

namespace ambervine::zones {

// Items

int StorageRawData::GetItemAmount(const std::string& itemType) const {
  const int* amount = _items.Find(itemType);
  // An item without an entry counts as 0.
  return amount ? *amount : 0;
}

int StorageRawData::GetItemCapacity(const std::string& itemType) const {
  return _dataProvider.GetStorageCapacity(itemType, _container);
}

int StorageRawData::SharedAmount() const {
  int sum = 0;
  for (const auto& [item, amount] : _items) sum += amount;
  return sum;
}

int StorageRawData::GetEmptySpace(const std::string& itemType) const {
  // The tighter of two limits: with 5 free in all, and 8 stored of an item that may have 10, the
  // answer is 2. It can be negative when more is stored than the capacity allows, so the adding
  // methods raise it to 0.
  return std::min(SharedFreeSpace(), GetItemCapacity(itemType) - GetItemAmount(itemType));
}

void StorageRawData::AddAmount(const std::string& itemType, int amount) {
  int space = std::max(0, GetEmptySpace(itemType));
  if (space < amount) {
    Log::Error("Error: Trying to exceed the capacity of " + itemType + ". Available space is " +
               std::to_string(space) + " and trying to add " + std::to_string(amount) + ".");
    // The surplus is dropped and not returned: adding 5 with space for 2 stores 2, and the
    // listener hears 2. Use TryAddAmount to learn how much went in.
    amount = space;
  }
  _items[itemType] += amount;
  if (_listener) _listener->OnAmountAdded(_container, itemType, amount);
  TellOfChange();
}

int StorageRawData::TryAddAmount(const std::string& itemType, int amount) {
  // Limited beforehand, so a full storage is no error here: 5 offered with space for 3 adds and
  // returns 3.
  int added = std::min(std::max(0, GetEmptySpace(itemType)), amount);
  AddAmount(itemType, added);
  return added;
}

void StorageRawData::SubtractAmount(const std::string& itemType, int amount) {
  // An item that falls to 0 keeps its entry, so ItemTypes still names it; ClearItem removes the
  // entry.
  int* stored = _items.Find(itemType);
  if (!stored) {
    Log::Warning("Error: Impossible to remove. The item do not exist int the container.");
    return;
  }
  *stored -= amount;
  if (*stored < 0) {
    Log::Warning("Error: Trying to remove more items than the available actually.");
    *stored = 0;
  }
  if (_listener) _listener->OnAmountRemoved(_container, itemType, amount);
  TellOfChange();
}

void StorageRawData::SetAmount(const std::string& itemType, int amount, bool checkAvailableSpace) {
  if (int space = GetEmptySpace(itemType); checkAvailableSpace && space < amount) {
    Log::Error("Error: Trying to exceed the capacity of " + itemType + ". Available space is " +
               std::to_string(space) + " and trying to set " + std::to_string(amount) + ".");
    amount = space;
  }
  // Negative amounts are stored as 0. Listeners hear of a change in general, not of an amount
  // added or removed.
  _items[itemType] = std::max(0, amount);
  TellOfChange();
}

void StorageRawData::ClearItem(const std::string& itemType) {
  // Stays silent when there was no such entry.
  if (_items.erase(itemType)) TellOfChange();
}

void StorageRawData::Clear(bool notify) {
  _items.clear();
  // Without notify neither the listener nor the emitter learns that the items are gone.
  if (!notify) return;
  if (_listener) _listener->OnClear(_container);
  TellOfChange();
}

void StorageRawData::TellOfChange() {
  // The listener may be missing; the emitter is used without a check.
  if (_listener) _listener->OnContainerChanged(_container);
  _eventsEmitter->OnStorageUpdated(_dataProvider.Ownership());
}

// Transfers

namespace {
int Sum(const TransferOperations::Transfers& transfers, const std::string* itemType = nullptr) {
  int sum = 0;
  for (const auto& transfer : transfers) {
    // Without an item type all transfers count. Amount() is what is still to be delivered, so a
    // transfer of 10 counts as 6 after 4 have arrived.
    if (!itemType || transfer->ItemType == *itemType) sum += transfer->Amount();
  }
  return sum;
}

void Remove(TransferOperations::Transfers& transfers, const PendingTransfer& transfer) {
  // Compared by address, so two transfers with equal contents stay distinct. An absent one is
  // ignored, which LeaveLists relies on.
  auto found = std::find_if(transfers.begin(), transfers.end(),
                            [&](const auto& other) { return other.get() == &transfer; });
  if (found != transfers.end()) transfers.erase(found);
}
}  // namespace

int TransferOperations::SharedAvailableAmount() const {
  return _rawData.SharedAmount() - Sum(_outgoingTransfers);
}

int TransferOperations::GetAvailableItemAmount(const std::string& itemType) const {
  return _rawData.GetItemAmount(itemType) - Sum(_outgoingTransfers, &itemType);
}

int TransferOperations::SharedAvailableSpace() const {
  return _rawData.SharedCapacity() - Sum(_incomingTransfers);
}

int TransferOperations::GetAvailableEmptySpace(const std::string& itemType) const {
  // Incoming units count against both limits. With 10 free in all, 6 incoming of which 4 are this
  // item, and 3 stored of at most 8, it is the smaller of 10 - 6 = 4 and 8 - 3 - 4 = 1.
  return std::min(_rawData.SharedFreeSpace() - Sum(_incomingTransfers),
                  _rawData.GetItemCapacity(itemType) - _rawData.GetItemAmount(itemType) -
                      Sum(_incomingTransfers, &itemType));
}

void TransferOperations::AddIncomingTransfer(std::shared_ptr<PendingTransfer> transfer) {
  _incomingTransfers.push_back(std::move(transfer));
}

void TransferOperations::AddOutgoingTransfer(std::shared_ptr<PendingTransfer> transfer) {
  _outgoingTransfers.push_back(std::move(transfer));
}

void TransferOperations::RemoveIncomingTransfer(const PendingTransfer& transfer) {
  Remove(_incomingTransfers, transfer);
}

void TransferOperations::RemoveOutgoingTransfer(const PendingTransfer& transfer) {
  Remove(_outgoingTransfers, transfer);
}

void TransferOperations::CancelAllPendingTransfers() {
  // A cancelled transfer leaves the lists.
  for (const auto& transfer : Transfers(_incomingTransfers)) transfer->Cancel();
  // Each loop walks a copy, since Cancel erases from the very list. This one is copied after the
  // first loop, so a transfer that was in both lists is not cancelled twice.
  for (const auto& transfer : Transfers(_outgoingTransfers)) transfer->Cancel();
}

// The storage

StorageContainer::~StorageContainer() {
  // Otherwise the other storages of these transfers would go on counting them as reserved.
  TransferOps.CancelAllPendingTransfers();
}

std::vector<std::string> StorageContainer::ItemTypes() const {
  std::vector<std::string> types;
  for (const auto& [item, amount] : RawData.Items()) types.push_back(item);
  return types;
}

void StorageContainer::Clear() {
  RawData.Clear(true);
  // Emptying the raw data leaves reservations in place, so they are cancelled separately, incoming
  // ones included.
  TransferOps.CancelAllPendingTransfers();
}

void StorageContainer::Load(const Table<std::string, int>& amounts) {
  const Table<std::string, int> saved = amounts;  // perhaps this storage's own
  RawData.Clear(true);
  for (const auto& [item, amount] : saved) {
    // Capacity is not checked, just the general limit per item: 15 saved for a capacity of 10 stay
    // 15, as long as kMostOfAnItem allows it, and the empty space is then -5. Pending transfers
    // are left as they are, unlike in Clear.
    RawData.SetAmount(item, std::min(amount, kMostOfAnItem), false);
  }
  RawData.TellOfChange();
}

}  // namespace ambervine::zones
