#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {

class AmbervineUISystem;
class IAutorestockMenu;
class ICropsMenu;
class INewProductPopup;
class IOrderIngredientsPopup;
class IProductInfoPopup;
class IProductionMenu;
class IZoneMenus;
class NavigationService;
class RequirementsMenuController;
class WelcomeMenuController;

/// Opens screens by hand.
class UIShortcuts final : public DeveloperPanel {
 public:
  UIShortcuts() : DeveloperPanel("Screens") {}

 private:
  void Draw() override;
  void DrawScreens();
  void ShowExpense();

  std::string _zoneId = "S01_KITCHEN_CONVERTER__NIGIRI", _patchId = "S01_PATCH_01";
  std::string _productId = "NIGIRI_HUMBLE", _researchId = "INV_NIGIRI_KAPPA_RECIPE";
  Inject<AmbervineUISystem> _uiSystem;
  Inject<IAutorestockMenu> _restock;
  Inject<ICropsMenu> _crops;
  Inject<INewProductPopup> _newProduct;
  Inject<IOrderIngredientsPopup> _orderNeeds;
  Inject<IProductInfoPopup> _productInfo;
  Inject<IProductionMenu> _production;
  Inject<IZoneMenus> _zones;
  Inject<NavigationService> _navigation;
  Inject<RequirementsMenuController> _requirements;
  Inject<WelcomeMenuController> _welcome;
};

}  // namespace ambervine::ui
