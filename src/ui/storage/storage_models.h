#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class IRequirementsSystem;
}
namespace ambervine::production {
class IProductsService;
struct AmbervineItemStaticModel;
}  // namespace ambervine::production
namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
class SupplierController;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::ui {

class UIIconService;
class UIItemsService;

/// An item as the warehouse has it.
struct GoodModel {
  std::string id, name, icon;
  int amount = 0;
  bool isUnlocked = false;  // something can be cooked with it
  double price = 0;         // of one
};

struct ShelfModel {
  std::string group, name;
  std::vector<GoodModel> goods;
};

/// What is ordered of an ingredient.
struct MaterialModel {
  std::string id, name, icon;
  int amount = 0, most = 0;
};

struct DeliveryModel {
  bool isDelivering = false;
  bool hasOrders = false;
  bool canSkip = false;
  float progress = 0;  // from 0 to 1
  std::string remainingTime, cooldown;
};

/// What the screens of the warehouse and of the suppliers read, and what they let them do.
class StorageModelsService final {
 public:
  /// All items that have a shelf, by shelves.
  std::vector<ShelfModel> GetShelves() const;
  GoodModel GetGood(const std::string& itemId) const;
  /// Answers false, with nothing sold, when there are fewer.
  bool SellItem(const std::string& itemId, int amount);

  /// Those that can be ordered now.
  std::vector<std::string> GetMaterialIds() const;
  MaterialModel GetMaterial(const std::string& itemId) const;
  DeliveryModel GetDelivery() const;

 private:
  zones::WarehouseController* Warehouse() const;
  GoodModel ToModel(const production::AmbervineItemStaticModel& item) const;

  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<production::IProductsService> _products;
  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
