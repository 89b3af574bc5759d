#pragma once

#include <string>

#include "engine/base/ref.h"
#include "zones/storage/storage_owner.h"

namespace ambervine::zones {

/// Shows over its binding point what a storage holds.
class ITransferStorageItemsView {
 public:
  virtual ~ITransferStorageItemsView() = default;
  /// Which outlives the view's use.
  virtual void SetData(StorageContainer& storage) = 0;
  /// The kind is that of the storage to which the items are on their way.
  virtual void SetData(StorageContainer& storage, eStorageContainerType containerType) = 0;
  virtual void Refresh() = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  /// Shows an item even when there is none left.
  virtual void SetItemAlwaysVisible(const std::string& itemID, bool alwaysVisible) = 0;
};

/// Bound twice: icons with amounts, and under the id "NUMBERS" how many of how many there are.
class ITransferStorageItemsViewsPool {
 public:
  static constexpr const char* NUMBERS = "NUMBERS";
  virtual ~ITransferStorageItemsViewsPool() = default;
  virtual Ref<ITransferStorageItemsView> Spawn() = 0;
  virtual void Despawn(const Ref<ITransferStorageItemsView>& view) = 0;
};

}  // namespace ambervine::zones
