/*
 * Declares a developer panel titled "Screens". Everything after the constructor is private, so the
 * panel is reached through DeveloperPanel and its virtual Draw.
 */
#pragma once

#include <string>

#include "engine/base/random.h"
#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {

// Declaring the names is enough for the Inject fields below, and keeps the headers of these
// screens and services out of whoever includes this one.
class AmbervineUISystem;
class LoadingScreenService;
class NeededMenuController;
class NewsService;
class OrdersUIService;
class SafeAreaFitter;
class WelcomeMenuController;

/// Opens screens by hand.
class UIShortcuts final : public DeveloperPanel {
 public:
  UIShortcuts() : DeveloperPanel("Screens") {}

 private:
  template <class Service>
  Service& Get() const;
  void Draw() override;
  void DrawScreens();
  void DrawMainMenu();
  void DrawWelcome();
  void DrawLoadingScreen();
  void DrawOrders();
  void DrawNews();
  void DrawSafeArea();

  // These are members rather than locals of the drawing methods, so their values last from one
  // Draw to the next for as long as the panel lives.
  float _hoursAway = 2, _hoursPaid = 4, _mostHours = 8;
  std::string _zoneId = "S01_KITCHEN_CONVERTER__NIGIRI", _patchId = "S01_PATCH_01";
  std::string _productId = "NIGIRI_HUMBLE", _researchId = "INV_NIGIRI_KAPPA_RECIPE";
  std::string _cardId = "CARD_GARDENER";
  Inject<AmbervineUISystem> _uiSystem;
  Inject<Random> _random;
  Inject<LoadingScreenService> _loadingScreen;
  Inject<NeededMenuController> _needed;
  Inject<NewsService> _news;
  Inject<OrdersUIService> _ordersService;
  Inject<SafeAreaFitter> _safeArea;
  Inject<View> _view;
  Inject<WelcomeMenuController> _welcome;
};

}  // namespace ambervine::ui
