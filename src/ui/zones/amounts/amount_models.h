#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/kit/common.h"
#include "ui/zones/amounts/amount_choice.h"

namespace ambervine {
class Texts;
}
namespace ambervine::production {
class ConverterBonusesService;
class ConverterZoneController;
class IProductsService;
struct RecipeStaticModel;
}  // namespace ambervine::production
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class UIIconService;
class UIItemsService;

/// An item with the amount that is wanted of it.
struct AmountRowModel {
  std::string id, name, icon;
  std::string time = {};  // that one run of its recipe takes
  int amount = 0, most = 0;
  bool isNew = false;
  bool warnsAtZero = false;
  bool hasRecipe = false;
};

struct AmountMenuModel {
  std::string icon, name, description;
  std::string applyWarning, exitWarning;
  std::vector<AmountRowModel> rows;
  int capacity = 0;
  bool isShared = true;  // the capacity, by all amounts
};

struct RecipeBubbleModel {
  std::string name;
  std::string time;  // as beside the slider
  std::vector<Chip::Model> parts;
};

/// What zones keep of ingredients, and kitchen stations of their products.
class AmountModelsService final {
 public:
  /// None for a zone that keeps no such amounts.
  std::optional<AmountMenuModel> GetRestock(const std::string& zoneId) const;
  void ApplyRestock(const std::string& zoneId, const AmountChoice::Amounts& amounts) const;

  /// None for a zone that is no kitchen station.
  std::optional<AmountMenuModel> GetProduction(const std::string& zoneId) const;
  void ApplyProduction(const std::string& zoneId, const AmountChoice::Amounts& amounts) const;
  RecipeBubbleModel GetRecipe(const std::string& zoneId, const std::string& itemId) const;

 private:
  production::ConverterZoneController* Converter(const std::string& zoneId) const;
  std::string TimeOf(const production::RecipeStaticModel& recipe,
                     const production::ConverterZoneController& converter) const;

  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<production::ConverterBonusesService> _speeds;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
