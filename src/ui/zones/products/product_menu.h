/*
 * Lays out the product bubble and declares the controller that runs it. ProductInfo is a tree of
 * widgets: a head, the list of what the product is made of, and a row about its next quality.
 * ProductMenu wraps it as a bubble, and ProductMenuController fills it with models from
 * ProductInfoService.
 */
#pragma once

#include <string>

#include "ui/kit/list.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/other_screens.h"
#include "ui/popups/bubble_menu.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/products/product_info_service.h"

namespace ambervine::ui {

class NavigationService;

class ProductInfo final : public InfoPopupWidget {
 public:
  // Members are initialised in the order in which they stand here, so a box has to come before the
  // widgets that are added to it.
  Box& head = Add<Box>("head");
  Icon& picture = head.Add<Icon>("picture");
  Box& words = head.Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Stars& stars = words.Add<Stars>("stars");
  Box& gains = head.Add<Box>("gains");
  Box& price = gains.Add<Box>("price");
  Icon& coin = price.Add<Icon>("coin");
  Label& amount = price.Add<Label>("amount");
  Chip& tickets = gains.Add<Chip>("tickets");
  List<Chip>& made = Add<List<Chip>>("made");
  Box& next = Add<Box>("next");
  Bar& sold = next.Add<Bar>("sold");
  Label& note = next.Add<Label>("note");
  TextButton& improve = next.Add<TextButton>("improve");

  ProductInfo();
  void Fill(const ProductInfoModel& model);

 private:
  /// The way to the next quality, or to the recipe.
  void FillNext(const ProductInfoModel& model);
  std::string Text(const char* key) const;
  Inject<Texts> _texts;
};

/// Tells of a product over its button.
class ProductMenu final : public BubbleMenu {
 public:
  ProductInfo& info = Add<ProductInfo>("info");

 protected:
  InfoPopupWidget& Bubble() override { return info; }
};

class ProductMenuController final : public AmbervineMenuController<ProductMenu>,
                                    public IProductInfoPopup,
                                    public IProductRefreshMenu {
 public:
  Tween ShowMenu(const std::string& productId, const Widget* button) override;
  // The zone's id isn't used: the shown product is filled in again, whichever zone it was.
  void OnItemGenerated(const std::string& zoneId) override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  /// To the research that makes it better, or that opens it.
  void Go();

  // Set by ShowMenu once the product is found; the model itself isn't kept.
  std::string _productId;
  Inject<NavigationService> _navigation;
  Inject<ProductInfoService> _products;
};

}  // namespace ambervine::ui
