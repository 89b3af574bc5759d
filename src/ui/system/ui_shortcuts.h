#pragma once

#include <string>

#include "engine/base/random.h"
#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {

class AmbervineUISystem;
class AskingIdfaSystem;
class GachaCollectionMenuController;
class GachaItemInfoPopupController;
class IAutorestockMenu;
class INewProductPopup;
class IOrderIngredientsPopup;
class IProductInfoPopup;
class IProductionMenu;
class IZoneMenus;
class InnovationMenuController;
class LoadingScreenService;
class NavigationService;
class NeededMenuController;
class NewIngredientMenuController;
class NewsService;
class NoCropMenuController;
class OrdersMenuController;
class OrdersUIService;
class QualityMenuController;
class QuestsRecordMenuController;
class RequirementsMenuController;
class RotatingEventsMenuController;
class SafeAreaFitter;
class SettingsMenuController;
class UIInvestigationsService;
class VideoRewardsMenuController;
class WelcomeMenuController;
class ZoneBuildingFinishedPopupController;

/// Opens screens by hand.
class UIShortcuts final : public DeveloperPanel {
 public:
  UIShortcuts() : DeveloperPanel("Screens") {}

 private:
  void Draw() override;
  void DrawScreens();
  void DrawMainMenu();
  void DrawWelcome();
  void DrawLoadingScreen();
  void DrawOrders();
  void DrawNews();
  void DrawSafeArea();

  float _hoursAway = 2, _hoursPaid = 4, _mostHours = 8;
  std::string _zoneId = "S01_KITCHEN_CONVERTER__NIGIRI", _patchId = "S01_PATCH_01";
  std::string _productId = "NIGIRI_HUMBLE", _researchId = "INV_NIGIRI_KAPPA_RECIPE";
  std::string _cardId = "CARD_GARDENER";
  Inject<AmbervineUISystem> _uiSystem;
  Inject<AskingIdfaSystem> _consent;
  Inject<GachaCollectionMenuController> _cards;
  Inject<GachaItemInfoPopupController> _cardInfo;
  Inject<Random> _random;
  Inject<IAutorestockMenu> _restock;
  Inject<INewProductPopup> _newProduct;
  Inject<IOrderIngredientsPopup> _orderNeeds;
  Inject<IProductInfoPopup> _productInfo;
  Inject<IProductionMenu> _production;
  Inject<IZoneMenus> _zones;
  Inject<InnovationMenuController> _innovation;
  Inject<LoadingScreenService> _loadingScreen;
  Inject<NavigationService> _navigation;
  Inject<NeededMenuController> _needed;
  Inject<NewIngredientMenuController> _newIngredient;
  Inject<NewsService> _news;
  Inject<NoCropMenuController> _noCrop;
  Inject<OrdersMenuController> _orders;
  Inject<OrdersUIService> _ordersService;
  Inject<QualityMenuController> _quality;
  Inject<QuestsRecordMenuController> _questsRecord;
  Inject<RequirementsMenuController> _requirements;
  Inject<RotatingEventsMenuController> _festival;
  Inject<SafeAreaFitter> _safeArea;
  Inject<SettingsMenuController> _settings;
  Inject<UIInvestigationsService> _research;
  Inject<VideoRewardsMenuController> _videos;
  Inject<View> _view;
  Inject<WelcomeMenuController> _welcome;
  Inject<ZoneBuildingFinishedPopupController> _buildFinished;
};

}  // namespace ambervine::ui
