#pragma once

#include <string>
#include <vector>

#include "ui/zones/kitchen/kitchen_ingredients.h"
#include "ui/zones/menu/improvements_menu.h"

namespace ambervine::production {
class ConverterZoneController;
struct RecipeStaticModel;
}  // namespace ambervine::production
namespace ambervine::shell {
class PrettifierService;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class UIIconService;
class UIItemsService;

/// How much of something a station has.
struct StockItemUIModel {
  std::string icon;
  int amount = 0;
  float stockProgress = 0;  // of what there is room for; 1: it is full
};

/// A dish of a station, with what it takes and what there is of all that.
struct ConverterStockUIModel {
  std::string name, price;
  std::vector<KitchenIngredientUIModel> recipe;
  StockItemUIModel result;
  std::vector<StockItemUIModel> ingredients;
  bool isCooking = false;
  float progress = 0, remainingTime = 0;  // from 0 to 1, and seconds
};

class KitchenUIModelsService final {
 public:
  /// Of the dish that a worker makes now, or else of the first one that can be made. None when
  /// there is no such dish.
  std::optional<ConverterStockUIModel> GetConverterStock(const std::string& zoneId) const;

 private:
  std::vector<StockItemUIModel> GetIngredients(const production::ConverterZoneController& station,
                                               const production::RecipeStaticModel& recipe) const;

  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<shell::PrettifierService> _numbers;
  Inject<zones::IZonesSystem> _zones;
};

class StockLine final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Bar& stock = Add<Bar>("stock");
  void Fill(const StockItemUIModel& model);

 private:
  Inject<Tweens> _tweens;
  Tween _glide;
  float _end = -1;  // where it leads; negative: nothing was shown yet
};

class ConverterStock final : public Widget {
 public:
  Box& head = Add<Box>("head");
  Label& name = head.Add<Label>("name");
  Box& price = head.Add<Box>("price");
  Icon& coin = price.Add<Icon>("coin");
  Label& amount = price.Add<Label>("amount");
  Bar& progress = Add<Bar>("progress");
  KitchenIngredients& recipe = Add<KitchenIngredients>("recipe");
  StockLine& result = Add<StockLine>("result");
  List<StockLine>& ingredients = Add<List<StockLine>>("ingredients");
  void Fill(const ConverterStockUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// The screen of a station, with its stock.
class KitchenConverterMenu final : public ImprovementsMenu {
 public:
  ConverterStock& stock = making.Add<ConverterStock>("stock");
  void FillStock(const std::optional<ConverterStockUIModel>& model);
};

class KitchenConverterMenuController final
    : public ImprovementsMenuControllerOf<KitchenConverterMenu> {
 protected:
  void Refresh() override;

 private:
  Inject<KitchenUIModelsService> _kitchen;
};

}  // namespace ambervine::ui
