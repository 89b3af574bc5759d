/*
 * Follows a guest's order through the interface: its card in the orders menu, the list of what it
 * needs, the bubble over a tile, the waiter's tray and the way to the place that supplies or makes
 * something. Guests and waiters act by themselves while the engine runs, so the tests wait for a
 * state to appear and do not count on a moment. The player, the services, the engine and the log
 * come from the fixture.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/research/investigations_system.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/scenery/person_figure.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_system.h"
#include "people/employees/delivery_man_controller.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_zone_controller.h"
#include "shell/decks/deck_system.h"
#include "shell/screens/ui_ports.h"
#include "ui/orders/order_needs.h"
#include "ui/orders/orders_menu.h"
#include "ui/orders/orders_ui_service.h"
#include "zones/storage/storage_container.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

class OrdersByHand : public ByHand {
 protected:
  void WaitForAnOrder() {
    // Ends at the first order that no waiter has taken. That state passes, so callers look at what
    // they need straight afterwards.
    player.WaitUntil(
        [this] {
          return !services->Get<people::IOrdersSystem>().ActiveOrdersNotAssigned().empty();
        },
        60);
  }
  ui::OrdersMenu& Menu() { return services->Get<ui::OrdersMenu>(); }
};

TEST_F(OrdersByHand, HaveACardUntilAWaiterTakesThem) {
  player.Tap("dock/orders");
  player.WaitFor("OrdersMenu/close");
  EXPECT_EQ(Menu().orders.Count(), 0);
  EXPECT_TRUE(Menu().none.IsShown());
  EXPECT_FALSE(Menu().products.IsInteractable());

  WaitForAnOrder();
  // One frame for the open menu to take up the new order.
  engine.Frame();
  EXPECT_EQ(Menu().orders.Count(), 1);
  EXPECT_FALSE(Menu().none.IsShown());
  EXPECT_TRUE(Menu().products.IsInteractable());
  // The card goes when a waiter takes the order, which is before the dish is served; the sound of
  // serving is waited for separately below.
  player.WaitUntil([this] { return Menu().orders.Count() == 0; }, 90);
  EXPECT_TRUE(Menu().none.IsShown());
  EXPECT_EQ(Menu().count.text, "0");
  player.WaitUntil([this] { return std::ranges::count(engine.audio.Played(), "order_served") > 0; },
                   90);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(OrdersByHand, WaitAgainWhenTheirWaiterGoes) {
  player.Tap("dock/orders");
  // First one card, then none: by then a waiter has the order. Firing the staff before that would
  // not show whether a taken order comes back.
  player.WaitUntil([this] { return Menu().orders.Count() == 1; }, 60);
  player.WaitUntil([this] { return Menu().orders.Count() == 0; }, 90);
  auto& staff = services->Get<people::IEmployeesSystem>();
  for (auto* waiter : staff.FindEmployeesAtZone("S01_ROOM")) staff.FireEmployee(waiter->Id());
  engine.RunFor(0.1);
  // The order is free again, and with the room's waiters fired nobody there can take it, so the
  // card stays to be counted.
  EXPECT_EQ(Menu().orders.Count(), 1);
  EXPECT_EQ(Menu().count.text, "1");
}

TEST_F(OrdersByHand, AreSeenOnTheWaitersTray) {
  auto* waiter = dynamic_cast<people::DeliveryManController*>(
      services->Get<people::IEmployeesSystem>().FindEmployeesAtZone("S01_ROOM").at(0));
  auto shown = [&] {
    return waiter->AmbervineView()->BodyInstance()->Get<PersonFigure>()->carried;
  };
  EXPECT_THAT(shown(), testing::IsEmpty());
  waiter->Storage->RawData.SetAmount("NIGIRI_HUMBLE", 5, false);
  waiter->Storage->RawData.SetAmount("MAKI_KAPPA", 1, false);
  // The amounts were written straight into the raw data, so the view has to be told to look at
  // them.
  waiter->Refresh();
  // Six dishes are carried but four are shown, and the kinds take turns while they last: nigiri,
  // maki, then the single maki is used up and nigiri fills the two places left.
  EXPECT_THAT(shown(), testing::ElementsAre("dish_nigiri_humble", "dish_maki_kappa",
                                            "dish_nigiri_humble", "dish_nigiri_humble"));
}

TEST_F(OrdersByHand, KeepATileUntilThePlayerHasReadItsBubble) {
  WaitForAnOrder();
  player.Tap("dock/orders");
  player.Tap("OrdersMenu/products");
  player.WaitFor("OrderNeeds/close");
  auto& needs = services->Get<ui::OrderNeeds>();
  // A copy, because the tile may show another item later and the comparison needs the first one.
  std::string dish = needs.items[0].Item().itemId;
  // Opens the bubble over the first tile. While it is open the tile must stay, even when its need
  // has fallen to 0.
  player.Tap("OrderNeeds/items/line");
  player.WaitUntil([&] { return needs.items[0].need.text == "/ 0"; }, 90);
  EXPECT_EQ(needs.items[0].Item().itemId, dish) << "a waiter has taken the order";
  EXPECT_EQ(services->Get<ui::NeededMenu>().item.tile.need.text, "/ 0") << "and the bubble knows";
  player.PressBack();
  // With the bubble closed the tile may go. Either the list is empty or another item has moved up
  // into the first place.
  player.WaitUntil(
      [&] { return needs.items.Count() == 0 || needs.items[0].Item().itemId != dish; });
}

TEST_F(OrdersByHand, LeadToWhereFishCanBeHad) {
  auto& zoneMenus = services->Get<ui::IZoneMenus>();
  // Goes there and comes back home, so that each lead starts from the same place.
  auto lead = [&](const char* zoneId) {
    services->Get<ui::OrdersUIService>().NavigateToZone("SALMON");
    player.WaitUntil([&] { return zoneMenus.IsZoneMenuOpen(zoneId); }, 20);
    engine.RunFor(1);
    player.PressBack();
    player.WaitUntilHome();
  };
  services->Get<zones::IZonesSystem>().Find("S01_KITCHEN_CONVERTER__MAKI")->LevelUp();
  lead("S01_SUPPLIERS");
  // The progress adds up. With the maki station levelled the suppliers are the answer; once this
  // research is finished too, the farm takes precedence over them.
  services->Get<economy::IInvestigationsSystem>().TryFinishInvestigation("INV_NIGIRI_SAKE_RECIPE");
  lead("S01_FISHING_FARM");
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(OrdersByHand, LeadToTheStationThatMakesWhatIsNeeded) {
  services->Get<economy::IInvestigationsSystem>().TryFinishInvestigation("INV_NIGIRI_SAKE_RECIPE");
  auto& decks = services->Get<shell::IDeckSystem>();
  decks.PrepareCustomDeck({"CLIENT_ORDERS", {{"NIGIRI_HUMBLE", 1}, {"NIGIRI_SAKE", 1}}});
  // Together the two decks leave one outcome, an order of two products from the two dishes. The
  // recipe is finished first, so that the second dish is available when guests choose.
  decks.PrepareCustomDeck({"ORDER_TYPE_COUNT", {{"2", 1}}});
  WaitForAnOrder();
  const auto& order =
      *services->Get<people::IClientsSystem>().Clients().front()->Order->ClientOrder();
  ASSERT_EQ(order.Products().size(), 2u);
  auto needed = services->Get<ui::OrdersUIService>().GetAllIngredientsNeeded();
  auto rice = std::ranges::find(needed, "RICE", &ui::NeededItemModel::itemId);
  ASSERT_NE(rice, needed.end());
  // Each dish takes one rice, so the needs of both are summed in one entry: two of one dish and
  // one of the other would need 3.
  EXPECT_EQ(rice->need, order.TotalAmount()) << "for both dishes";

  player.Tap("dock/orders");
  player.Tap("OrdersMenu/products");
  player.Tap("OrderNeeds/items/line");
  player.Tap("NeededMenu/go");
  auto& zoneMenus = services->Get<ui::IZoneMenus>();
  // Both dishes are nigiri, so the same station is right whichever of them the first tile shows.
  player.WaitUntil([&] { return zoneMenus.IsZoneMenuOpen("S01_KITCHEN_CONVERTER__NIGIRI"); }, 20);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
