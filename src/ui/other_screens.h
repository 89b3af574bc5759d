#pragma once

#include <functional>
#include <string>

#include "engine/tweens/tween.h"

namespace ambervine::ui {

class Widget;

// How screens open those of another family. The controller of the screen implements it. Screens of
// zones are found by name: `Inject<IZoneScreen> _suppliers{"SuppliersMenu"};`

class IEmployeesMenu {
 public:
  virtual ~IEmployeesMenu() = default;
  /// With a zone that has a free place it goes on to who could work there.
  virtual Tween ShowMenu(const std::string& zoneId) = 0;
};

class IAutorestockMenu {
 public:
  virtual ~IAutorestockMenu() = default;
  virtual Tween Show(const std::string& zoneId) = 0;
};

class IProductionMenu {
 public:
  virtual ~IProductionMenu() = default;
  virtual Tween Show(const std::string& zoneId) = 0;
};

class IProductInfoPopup {
 public:
  virtual ~IProductInfoPopup() = default;
  /// Stands over the button of the dish, if one is given.
  virtual Tween ShowMenu(const std::string& productId, const Widget* button = nullptr) = 0;
};

class INewProductPopup {
 public:
  virtual ~INewProductPopup() = default;
  virtual Tween ShowMenu(const std::string& productId, std::function<void()> onHidden) = 0;
};

/// What the open orders still need.
class IOrderIngredientsPopup {
 public:
  virtual ~IOrderIngredientsPopup() = default;
  virtual Tween ShowMenuIngredients() = 0;
  virtual Tween ShowMenuProducts() = 0;
};

class IChooseCropMenu {
 public:
  virtual ~IChooseCropMenu() = default;
  virtual Tween ShowMenu(const std::string& patchId) = 0;
};

class IInvestigationNeededMenu {
 public:
  virtual ~IInvestigationNeededMenu() = default;
  virtual Tween ShowMenu(const std::string& ownerId, const std::string& researchId) = 0;
};

enum class eShopCategoryType {
  LIMITED = 0,
  SALES = 1,
  MANAGERS = 2,
  EMPLOYEES = 3,
  BUILDERS = 4,
  GEMS = 5,
  TOKENS = 6,
  CHESTS = 7,
  NONE = 8
};

class IShopMenu {
 public:
  virtual ~IShopMenu() = default;
  /// At the shelf of the category, or the first one when it has none.
  virtual void ShowMenu(eShopCategoryType /*category*/) {}
};

/// Sells a game without adverts.
class INoAdsSaleMenu {
 public:
  virtual ~INoAdsSaleMenu() = default;
  virtual void ShowMenu() {}
};

}  // namespace ambervine::ui
