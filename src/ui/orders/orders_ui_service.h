#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::people {
class ClientController;
class IClientsSystem;
class IOrdersSystem;
}  // namespace ambervine::people
namespace ambervine::production {
class IConvertersService;
class IProductsService;
}  // namespace ambervine::production
namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::ui {

class NavigationService;
class UIIconService;
class UIItemsService;

struct PatienceModel {
  float left = 0;  // from 0 to 1
  std::string time;
};

struct OrderedDishModel {
  std::string icon, amount;
};

/// What a guest waits for.
struct WaitingOrderModel {
  int clientId = 0;
  PatienceModel patience;
  std::vector<OrderedDishModel> dishes;
};

/// Something that the waiting guests need, all together.
struct NeededItemModel {
  std::string itemId, name, icon;
  int stock = 0, need = 0;
  bool hasNoRoom = false;  // it is on its way, and the warehouse can't take it
  bool IsEnough() const { return stock >= need; }
};

/// The orders that no waiter has taken yet.
class OrdersUIService final {
 public:
  std::vector<WaitingOrderModel> GetOrders() const;
  int OrderCount() const { return static_cast<int>(WaitingClients().size()); }
  /// For something that the warehouse lacks.
  bool IsAnyCookWaiting() const;
  /// None is left of a guest who has gone.
  PatienceModel GetPatience(int clientId) const;
  /// As the stations have them ready.
  std::vector<NeededItemModel> GetAllProductsNeeded() const;
  /// As the warehouse has them.
  std::vector<NeededItemModel> GetAllIngredientsNeeded() const;
  /// Whether an ingredient is in stock, or somebody grows or brings it.
  bool IsInHouse(const std::string& ingredientId) const;
  /// To `PlaceToGet`.
  void NavigateToZone(const std::string& itemId) const;
  /// To the first ingredient that the item waits for, or else to where it is made. For a crop to
  /// where it grows, unless the warehouse stops its harvest.
  void NavigateToWhatLacks(const std::string& itemId) const;
  /// The zone that makes an item; for a crop the patch that grows it, or one that could. As long as
  /// the warehouse has no room for what is grown or brought, that warehouse. Empty: nowhere.
  std::string PlaceToGet(const std::string& itemId) const;

 private:
  std::vector<people::ClientController*> WaitingClients() const;
  Table<std::string, int> OrderedAmounts() const;
  int StockAtStation(const std::string& itemId) const;
  /// Of an ingredient, in the warehouse and, as sauces stay there, in the kitchen.
  int InStock(const std::string& ingredientId) const;
  NeededItemModel Needed(const std::string& itemId, int stock, int need) const;
  /// Where it grows; null for what is cooked.
  const char* PatchTypeOf(const std::string& itemId) const;
  std::string PatchFor(const std::string& itemId, const char* patchType) const;
  void NavigateTo(const std::string& zoneId, const std::string& itemId) const;
  const zones::WarehouseController* Warehouse() const;
  /// Whether somebody grows or brings it.
  bool IsComing(const std::string& itemId) const;
  /// Whether he does so in vain.
  bool HasNoRoomFor(const std::string& itemId) const;

  Inject<NavigationService> _navigation;
  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<people::IClientsSystem> _clients;
  Inject<people::IOrdersSystem> _orders;
  Inject<production::IConvertersService> _converters;
  Inject<production::IProductsService> _products;
  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
