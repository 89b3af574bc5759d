#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "zones/storage/storage_items_view.h"

namespace ambervine::zones {

/// Keeps a view over a storage, as long as that holds something and a condition says so. Whoever
/// has one disposes it: the view goes back to a pool.
class StorageDisplayer {
 public:
  /// The kind is that of the storage to which the items go next.
  explicit StorageDisplayer(StorageContainer& storage,
                            eStorageContainerType next = eStorageContainerType::Input)
      : _storage(storage), _next(next) {}

  void Initialize();
  void Dispose();
  /// Follows the storage's items.
  void Refresh();
  bool ShouldBeVisible() const;

  bool IsVisibleWhenEmpty() const { return _isVisibleWhenEmpty; }
  void SetVisibleWhenEmpty(bool isVisible);
  void AddVisibleItem(const std::string& itemID);
  void RemoveVisibleItem(const std::string& itemID);
  void SetVisibilityCondition(std::function<bool()> condition) {
    _visibilityCondition = std::move(condition);
  }
  void RemoveVisibilityCondition() { _visibilityCondition = nullptr; }

 private:
  StorageContainer& _storage;
  eStorageContainerType _next;
  std::vector<std::string> _visibleItemIDs;
  Ref<ITransferStorageItemsView> _view;
  bool _isVisibleWhenEmpty = false;
  std::function<bool()> _visibilityCondition;
  Inject<ITransferStorageItemsViewsPool> _pool;
};

}  // namespace ambervine::zones
