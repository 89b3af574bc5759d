/*
 * Borrows a view from a pool and keeps it in step with the items a storage lists. Refresh first
 * brings the list of ids up to date, then shows or hides the view by what ShouldBeVisible answers.
 * The list is kept even while there is no view, so the methods that change it check for one before
 * passing the change on.
 */
#include "zones/storage/storage_displayer.h"

#include <algorithm>

#include "zones/storage/storage_container.h"

namespace ambervine::zones {

void StorageDisplayer::Initialize() {
  // A second call would spawn another view and lose the only reference to the first, which then
  // never got back to the pool.
  if (_view) return;
  _view = _pool->Spawn();
  _view->SetData(_storage, _next);
  _view->Hide();
}

void StorageDisplayer::Dispose() {
  if (_view) _pool->Despawn(_view);
  _view = nullptr;
  _visibleItemIDs.clear();
}

void StorageDisplayer::SetVisibleWhenEmpty(bool isVisible) {
  _isVisibleWhenEmpty = isVisible;
  if (!_view) return;
  for (const std::string& id : _visibleItemIDs) _view->SetItemAlwaysVisible(id, isVisible);
}

void StorageDisplayer::AddVisibleItem(const std::string& itemID) {
  if (std::ranges::count(_visibleItemIDs, itemID) > 0) return;
  _visibleItemIDs.push_back(itemID);
  if (!_view) return;
  if (_isVisibleWhenEmpty) _view->SetItemAlwaysVisible(itemID, true);
  _view->Refresh();
}

void StorageDisplayer::RemoveVisibleItem(const std::string& itemID) {
  std::erase(_visibleItemIDs, itemID);
  if (_view) _view->SetItemAlwaysVisible(itemID, false);
}

void StorageDisplayer::Refresh() {
  // Walks a copy, because RemoveVisibleItem erases from the list itself.
  for (const std::string& id : std::vector(_visibleItemIDs)) {
    if (!_storage.HasItemType(id)) RemoveVisibleItem(id);
  }
  for (const std::string& id : _storage.ItemTypes()) AddVisibleItem(id);
  if (!_view) return;
  if (ShouldBeVisible()) {
    _view->Show();
    _view->Refresh();
  } else {
    _view->Hide();
  }
}

bool StorageDisplayer::ShouldBeVisible() const {
  // A condition can only hide: when it fails, not even _isVisibleWhenEmpty keeps the view up.
  if (_visibilityCondition && !_visibilityCondition()) return false;
  return _isVisibleWhenEmpty || std::ranges::any_of(_visibleItemIDs, [this](const auto& id) {
           return _storage.RawData.GetItemAmount(id) > 0;
         });
}

}  // namespace ambervine::zones
