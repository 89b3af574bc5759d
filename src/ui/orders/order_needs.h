#pragma once

#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/other_screens.h"
#include "ui/popups/bubble_menu.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

/// How much there is of something, and how much of it is ordered.
class NeededTile final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& amounts = Add<Box>("amounts");
  Label& stock = amounts.Add<Label>("stock");
  Label& need = amounts.Add<Label>("need");

  void Fill(const NeededItemModel& model);
  void SetSelected(bool isSelected);
  const NeededItemModel& Item() const { return _item; }

 private:
  NeededItemModel _item;
};

enum class eOrderIngredientsPopupType { INGREDIENTS = 0, PRODUCTS = 1 };

/// All ingredients, or all dishes, that the waiting guests need.
class OrderNeeds final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  List<NeededTile>& items = sheet.Add<List<NeededTile>>("items");
  TextButton& close = AddCross(sheet);

  OrderNeeds();
  void Fill(eOrderIngredientsPopupType type, const std::vector<NeededItemModel>& models);

 private:
  Inject<Texts> _texts;
};

class NeededItem final : public InfoPopupWidget {
 public:
  NeededTile& tile = Add<NeededTile>("tile");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& note = words.Add<Label>("note");
  TextButton& go = words.Add<TextButton>("go");

  NeededItem();
  void Fill(const NeededItemModel& model);

 private:
  Inject<Texts> _texts;
};

/// One needed item, over its tile, with the way to where it is made.
class NeededMenu final : public BubbleMenu {
 public:
  NeededItem& item = Add<NeededItem>("item");

 protected:
  InfoPopupWidget& Bubble() override { return item; }
};

class NeededMenuController final : public AmbervineMenuController<NeededMenu> {
 public:
  /// Over a widget; null: at the top of the screen.
  Tween ShowMenu(const NeededItemModel& item, const Widget* over);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Inject<OrdersUIService> _orders;
};

class OrderNeedsController final : public AmbervineMenuController<OrderNeeds>,
                                   public IOrderIngredientsPopup,
                                   public IOrdersRefreshMenu {
 public:
  Tween ShowMenuIngredients() override { return Show(eOrderIngredientsPopupType::INGREDIENTS); }
  Tween ShowMenuProducts() override { return Show(eOrderIngredientsPopupType::PRODUCTS); }
  void OnClientAttended(int) override { Refresh(); }

 protected:
  void InitializeInternal() override;

 private:
  Tween Show(eOrderIngredientsPopupType type);
  /// What nobody waits for any more goes, but for the one whose bubble is open.
  void Refresh();

  eOrderIngredientsPopupType _type = eOrderIngredientsPopupType::INGREDIENTS;
  std::vector<NeededItemModel> _items;
  Inject<NeededMenuController> _item;
  Inject<OrdersUIService> _orders;
};

}  // namespace ambervine::ui
