#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/zones/products/dish_button.h"
#include "ui/zones/products/goods_panel.h"

namespace ambervine::economy {
class IRequirementsSystem;
}
namespace ambervine::production {
class ConverterZoneController;
class IProductsService;
struct RecipeStaticModel;
}  // namespace ambervine::production
namespace ambervine::shell {
class PrettifierService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class INewsService;
class UIInvestigationsService;
class UIIconService;
class UIItemsService;

/// What the screens show of the products of a kitchen station: all that are unlocked, and the next
/// one that isn't.
class StationProductsService final {
 public:
  /// None for a station that doesn't cook to order.
  std::vector<DishModel> GetDishes(const std::string& zoneId) const;
  /// The first dish there that the player hasn't been told of yet, or empty.
  std::string FindNewDish(const std::string& zoneId) const;
  /// None for a station that doesn't keep a stock.
  std::optional<StationGoodsModel> GetGoods(const std::string& zoneId) const;

 private:
  const production::ConverterZoneController* Station(const std::string& zoneId) const;
  std::vector<const production::RecipeStaticModel*> SeenRecipes(
      const production::ConverterZoneController& station) const;
  StationGoodModel GetGood(const production::ConverterZoneController& station,
                           const production::RecipeStaticModel& recipe) const;
  /// Research, or a level of its zone.
  std::string WhatOpens(const std::string& productId) const;

  Inject<INewsService> _news;
  Inject<UIInvestigationsService> _research;
  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<production::IProductsService> _products;
  Inject<shell::PrettifierService> _numbers;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
