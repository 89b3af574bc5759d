/*
 * Declares the two views of a storage's items, their common base and the pool that lends them out.
 * The base looks after the storage, the place and the visibility, while each final class builds
 * its own visuals in Build and fills them in Refresh. Build has to run before the other methods,
 * since it sets the references they use without a check.
 */
#pragma once

#include <string>
#include <vector>

#include "shell/game/world_views.h"
#include "zones/storage/storage_items_view.h"

namespace ambervine {
class Amounts;
class Sign;
}  // namespace ambervine
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::zones {

class IZonesSystem;

/// The common part of both views.
class StorageItemsView : public Component, public ITransferStorageItemsView {
 public:
  void SetData(StorageContainer& storage) override;
  void SetData(StorageContainer& storage, eStorageContainerType containerType) override;
  void Show() override;
  void Hide() override;
  void OnLateUpdate() override;
  // Ignored by default: a view that shows only totals has no single items to keep visible.
  void SetItemAlwaysVisible(const std::string&, bool) override {}

 protected:
  // Empty until SetData, which is why Refresh and FollowBindingPoint check it.
  Ref<StorageContainer> _storage;
  // Survives a SetData with one argument, so a reused view keeps the former kind unless a new one
  // is given.
  eStorageContainerType _destinationContainerType = eStorageContainerType::Input;
  // A child that is switched on and off instead of the view's own object.
  Ref<SceneObject> _visuals;

 private:
  void FollowBindingPoint();
};

class TransferStorageItemsIconsView final : public StorageItemsView {
 public:
  static constexpr const char* NAME = "StorageItemsIconsView";
  static void Build(SceneObject& root);
  // Overriding one overload hides the other by name; the using declaration below brings it back.
  void SetData(StorageContainer& storage) override;
  using StorageItemsView::SetData;
  void Refresh() override;
  void SetItemAlwaysVisible(const std::string& itemID, bool alwaysVisible) override;

 private:
  bool IsWarehouseFull() const;

  Inject<production::IProductsService> _products;
  Inject<IZonesSystem> _zones;
  Ref<Amounts> _row;
  std::vector<std::string> _alwaysVisibleItemIDs;
};

class TransferStorageItemsNumbersView final : public StorageItemsView {
 public:
  static constexpr const char* NAME = "StorageItemsNumbersView";
  static void Build(SceneObject& root);
  void Refresh() override;

 private:
  Ref<Sign> _sign;
};

template <class View>
class TransferStorageItemsViewsPool final : public ITransferStorageItemsViewsPool {
 public:
  Ref<ITransferStorageItemsView> Spawn() override { return _views.Spawn(); }
  void Despawn(const Ref<ITransferStorageItemsView>& view) override { _views.Despawn(view); }

 private:
  shell::WorldViews<View> _views{View::NAME, 10};
};

}  // namespace ambervine::zones
