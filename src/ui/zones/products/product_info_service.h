#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/kit/common.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::economy {
class IInvestigationsSystem;
}
namespace ambervine::liveops {
class RotatingEventsUseCases;
}
namespace ambervine::production {
class ConverterBonusesService;
class IConvertersService;
class IProductsService;
struct RecipeStaticModel;
}  // namespace ambervine::production
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class UIHideableByFeatureService;
class UIIconService;
class UIItemsService;

/// All that there is to know of a product.
struct ProductInfoModel {
  std::string name, icon;
  std::string price;              // empty for what isn't sold
  std::string tickets;            // that an order with it brings; empty outside a festival
  std::vector<Chip::Model> made;  // how long it takes, and of what
  int quality = 0, maxQuality = 0;
  int sold = 0, neededSales = 0;  // on the way to the next quality
  bool isLocked = false;
  bool canUpgrade = false;  // whether the player has come that far
  std::string researchId;   // that opens it, or makes it better
  /// What else locks it, once its research is done.
  std::optional<RequirementsInfoUIModel> need;
  bool IsMaxLevel() const { return quality == maxQuality; }
};

struct NewProductModel {
  ProductInfoModel product;
  int zoneLevel = 0;  // of its station, when that has opened it
  std::string station = {};
  std::string researchId = {};  // that has opened it
};

class ProductInfoService final {
 public:
  // None for what nobody can make.
  std::optional<ProductInfoModel> GetProduct(const std::string& productId) const;
  std::optional<NewProductModel> GetNewProduct(const std::string& productId) const;
  /// How long an ordinary cook takes, where it is made now.
  std::string CookingTime(const production::RecipeStaticModel& recipe) const;

 private:
  std::vector<Chip::Model> HowItIsMade(const production::RecipeStaticModel& recipe) const;
  void FillLock(ProductInfoModel& model, const production::RecipeStaticModel& recipe) const;

  Inject<RequirementsUIModelService> _requirements;
  Inject<Texts> _texts;
  Inject<UIHideableByFeatureService> _features;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<liveops::RotatingEventsUseCases> _festival;
  Inject<production::ConverterBonusesService> _speed;
  Inject<production::IConvertersService> _converters;
  Inject<production::IProductsService> _products;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
