#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::people {
class IOrdersSystem;
}
namespace ambervine::zones {
class IZonesSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::production {

class ConverterBonusesService;
class ConverterZoneController;
class DeliverySystem;
class IProductsService;
class ManualToolsUseCases;
class OvenSystem;
class PlotZoneController;
class ProductsRepository;
class ToggleUIService;

/// The developers' panel "Kitchen and garden": goods and orders at no price.
class KitchenShortcuts final : public DeveloperPanel {
 public:
  KitchenShortcuts() : DeveloperPanel("Kitchen and garden") {}

  /// As much as the warehouse has room for.
  void Stock(const std::string& itemId, int amount) const;
  /// Whether it fits or not.
  void SetItemToWarehouse(const std::string& itemId, int amount) const;
  void ClearWarehouse() const;
  void ShowWarehouseCapacity() const;
  void RefreshCapacityView() const;
  void SendBoatToPoint(const std::string& patchId, const Vector3& point) const;
  /// Past all its beds.
  void SendBoatAround(const std::string& patchId) const;
  /// No city has an oven, so one is put there, with a place for its cook. It is gone when the game
  /// is started anew.
  void SetUpOven(const Vector3& place) const;
  /// An order of what the kitchen can make, for no client.
  void OrderDishes() const;
  /// Counts towards the item's quality, as if the kitchen had made so many.
  void IncreaseItemQuality(const std::string& itemId, int amount) const;
  /// What the plot needs next; what is harvested goes to the warehouse.
  void TendPlot(const std::string& plotId) const;

 private:
  void Draw() override;
  zones::WarehouseController* Warehouse() const;
  void DrawStation(const ConverterZoneController& station) const;
  void DrawPlot(const PlotZoneController& plot) const;
  void DrawOven();

  Inject<zones::IZonesSystem> _zones;
  Inject<people::IOrdersSystem> _orders;
  Inject<ProductsRepository> _products;
  Inject<IProductsService> _quality;
  Inject<ConverterBonusesService> _bonuses;
  Inject<ToggleUIService> _toggleUI;
  Inject<DeliverySystem> _delivery;
  Inject<OvenSystem> _oven;
  Inject<ManualToolsUseCases> _tools;
  std::string _item = "RICE";
  int _amount = 10;
  Vector3 _boatDestiny{0, 0, 0};
  Vector3 _ovenPlace{-4.4f, 0, 4};
};

}  // namespace ambervine::production
