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
  explicit StorageDisplayer(StorageContainer& storage) : _storage(storage) {}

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
  std::vector<std::string> _visibleItemIDs;
  Ref<ITransferStorageItemsView> _view;
  bool _isVisibleWhenEmpty = false;
  std::function<bool()> _visibilityCondition;
  Inject<ITransferStorageItemsViewsPool> _pool;
};

}  // namespace ambervine::zones
