#pragma once

#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class IOrderIngredientsPopup;

class Dish final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  void Fill(const OrderedDishModel& model);
};

/// What a guest waits for, and how he feels about that.
class OrderCard final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Icon& mood = top.Add<Icon>("mood");
  Bar& patience = top.Add<Bar>("patience");
  List<Dish>& dishes = Add<List<Dish>>("dishes");
  void Fill(const WaitingOrderModel& model);
};

class OrdersMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Box& head = sheet.Add<Box>("head");
  Label& title = head.Add<Label>("title");
  Label& count = head.Add<Label>("count");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<OrderCard>& orders = scroll.Add<List<OrderCard>>("orders");
  EmptyNote& none = sheet.Add<EmptyNote>("none");
  Box& foot = sheet.Add<Box>("foot");
  TextButton& ingredients = foot.Add<TextButton>("ingredients");
  TextButton& products = foot.Add<TextButton>("products");
  TextButton& close = AddCross(sheet);

  OrdersMenu();
  /// Cards of orders that are no longer waiting may still be leaving.
  void Fill(const std::vector<WaitingOrderModel>& cards, int waiting);

 private:
  Inject<Texts> _texts;
};

/// Gives each order a card as it comes, and takes that away a moment after a waiter took it or the
/// guest has lost his patience.
class OrdersMenuController final : public AmbervineMenuController<OrdersMenu>,
                                   public IOrdersRefreshMenu {
 public:
  Tween ShowMenu();
  void OnOrderCreated(int) override { AddNewOrders(); }
  void OnOrderServed(int clientId) override { Leave(clientId); }
  void OnOrderCanceled(int clientId) override { Leave(clientId); }
  void OnClientAttended(int clientId) override { Leave(clientId); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  struct Leaving {
    int clientId;
    float seconds;  // that are left
  };
  void AddNewOrders();
  void Leave(int clientId);

  std::vector<WaitingOrderModel> _cards;
  std::vector<Leaving> _leaving;
  Inject<IOrderIngredientsPopup> _needs;
  Inject<OrdersUIService> _orders;
};

}  // namespace ambervine::ui
