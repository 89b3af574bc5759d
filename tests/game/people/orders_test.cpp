/*
 * Checks how the orders system draws what guests want from decks, holds it against the kitchen's
 * stock and hands ready orders to waiters. The fixture installs the game's services over a small
 * table, with a stub kitchen whose stock the tests set. An order shows up in OrdersToServe once
 * the stock covers it, leaves that list when it gets a waiter and comes back when he is cancelled
 * while still busy with it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "people/orders/orders_products.h"
#include "people/orders/orders_system.h"
#include "shell/data/game_static_model.h"
#include "shell/decks/deck_system.h"

namespace ambervine::people {
namespace {

using testing::ElementsAre;

// UNKNOWN has neither item nor recipe and SOUP needs SAUCES at level 1, so only the weights 3 and
// 6 remain for the deck. Equal minimum and maximum amounts make every dish come in threes.
constexpr const char* kData = R"({
  "kitchenItems": {"NIGIRI": {"id": "NIGIRI"}, "MAKI": {"id": "MAKI"}, "SOUP": {"id": "SOUP"}},
  "productsRequirements": {"S": {"id": "S", "owner_id": "SOUP", "level": 1, "type": "Statistic",
                                 "required_id": "SAUCES", "required_level": 1}},
  "recipes": {"N": {"id": "N", "output": "NIGIRI"}, "M": {"id": "M", "output": "MAKI"},
              "S": {"id": "S", "output": "SOUP"}},
  "decks": {"CLIENT_ORDERS": {"id": "CLIENT_ORDERS", "dynamic": true},
            "ORDER_TYPE_COUNT": {"id": "ORDER_TYPE_COUNT", "dynamic": true}},
  "levelingOrders": {
    "ORDERS_LEVEL_1": {"id": "ORDERS_LEVEL_1", "products": ["NIGIRI", "MAKI", "UNKNOWN", "SOUP"],
      "product_weight": [3, 6, 3, 3], "amount_min": [3, 3, 3, 3], "amount_max": [3, 3, 3, 3],
      "type_count": [1, 5], "type_count_weight": [4]}
  }
})";

struct Kitchen final : IOrdersConvertersService {
  int GetOutputStoredAmountForItemId(const std::string&) const override { return stock; }
  bool TryGetConverterIdForItemId(const std::string&, std::string& id) const override {
    id = "STATION";
    return true;
  }
  int stock = 0;
};

class Orders : public testing::Test {
 protected:
  // The tables are filled before anything is initialised, and the decks are ready before the
  // orders system, which deals its products into them.
  Orders() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<IOrdersConvertersService>(kitchen);
    FillFromJson(kData, services.Get<kernel::GameStaticModel>());
    services.Get<core::IGameService>("requirements").Initialize();
    decks = &services.Get<shell::DeckSystem>();
    decks->Initialize();
    orders = &services.Get<OrdersSystem>();
    orders->Initialize();
  }
  /// Guests who all want three of the same.
  void OrderNigiri(int guests) {
    decks->PrepareCustomDeck({"CLIENT_ORDERS", {{"NIGIRI", 1}}});
    for (int i = 0; i < guests; ++i) orders->CreateNewOrder(100 + i);
  }
  std::vector<int> ToServe() const {
    std::vector<int> clients;
    for (const OrderModel* order : orders->OrdersToServe()) clients.push_back(order->ClientId);
    return clients;
  }

  LogCapture log;
  Engine engine;
  Kitchen kitchen;
  shell::DeckSystem* decks;
  OrdersSystem* orders;
};

TEST_F(Orders, ComeFromWhatIsUnlockedAsOftenAsTheLevelSays) {
  // Weights 3 and 6 come down to one card and two, the smallest row with the same odds.
  EXPECT_EQ(decks->Find("CLIENT_ORDERS")->Cards(),
            (std::vector<std::string>{"NIGIRI", "MAKI", "MAKI"}));
  EXPECT_THAT(decks->Find("ORDER_TYPE_COUNT")->Cards(), ElementsAre("1"));
  decks->PrepareCustomDeck({"CLIENT_ORDERS", {}});
  // An empty deck still yields one item, under an id that is in none of the tables above.
  const OrderModel* order = orders->CreateNewOrder(1);
  ASSERT_EQ(order->Items.size(), 1u) << "nobody orders nothing";
  EXPECT_EQ(order->Items[0].Id, "NIGIRI_HUMBLE");
}

TEST_F(Orders, IncludeADishAsSoonAsItIsOpen) {
  engine.Services().Get<economy::StatisticsSystem>().SetInt("SAUCES", 1);
  orders->CreateNewOrder(1);
  EXPECT_THAT(decks->Find("CLIENT_ORDERS")->Cards(), testing::Contains("SOUP"));
}

TEST_F(Orders, AreShuffledAnewWithTheDeck) {
  auto left = [this] { return decks->Find("CLIENT_ORDERS")->GetRemainingCards().size(); };
  // Of three cards one is drawn here and one by the order, which leaves 1.
  decks->DrawCard("CLIENT_ORDERS");
  orders->CreateNewOrder(1);
  orders->PostLoad();
  EXPECT_EQ(left(), 1u) << "a load changes nothing";
  orders->UpdateProductsAvailable();
  EXPECT_EQ(left(), 3u);
}

TEST_F(Orders, AreReadyWhenTheKitchenHasEnoughForOneOfThem) {
  // Each order wants 3, so with 2 in stock each misses 1; the same 2 are counted for both.
  kitchen.stock = 2;
  OrderNigiri(2);
  EXPECT_THAT(ToServe(), ElementsAre());
  std::vector<int> missing;
  for (const auto& each : orders->GetPendingSubOrdersForConverterId("STATION")) {
    missing.push_back(each.Amount);
  }
  EXPECT_THAT(missing, ElementsAre(1, 1));
  // Four cover 3 for either order but not 6 for both. The stub announces nothing, so the test
  // reports the change itself.
  kitchen.stock = 4;
  orders->UpdateConverterOrders("STATION");
  EXPECT_THAT(ToServe(), ElementsAre(100, 101)) << "the stock counts for each of them";
}

TEST_F(Orders, GoToAnotherWaiterWhenTheirsLeaves) {
  kitchen.stock = 9;
  OrderNigiri(3);
  // He has just served the first guest, whose order ends soon, and is on his way for the second.
  orders->OrdersToServe().front()->WaiterId = 7;
  orders->WaiterPickUpOrderItem(7, "NIGIRI");
  orders->OrdersToServe().front()->WaiterId = 7;
  EXPECT_THAT(ToServe(), ElementsAre(102));
  // Cancelling gives back the order he is on his way for, 101; 100, which he had picked up before
  // that, stays out.
  orders->CancelWaiterOrder(7);
  EXPECT_THAT(ToServe(), ElementsAre(101, 102));
  orders->OrdersToServe().front()->WaiterId = 7;
  orders->WaiterPickUpOrderItem(7, "NIGIRI");
  orders->CancelWaiterOrder(7);
  EXPECT_THAT(ToServe(), ElementsAre(101, 102)) << "also once it is on his tray";
  orders->CompleteClientOrder(100);
  orders->OrdersToServe().front()->WaiterId = 7;
  orders->WaiterPickUpOrderItem(7, "NIGIRI");
  orders->CancelWaiterOrder(7);
  EXPECT_THAT(ToServe(), ElementsAre(101, 102));
  EXPECT_FALSE(orders->OrdersToServe().front()->Items[0].PickedUp);
  orders->CancelClientOrder(101);
  orders->Tick(0);
  EXPECT_THAT(ToServe(), ElementsAre(102));
  // Neither 100 nor 101 is left and 102 has no waiter, so there is nothing for 7 to pick up; that
  // must end in a logged error.
  orders->WaiterPickUpOrderItem(7, "NIGIRI");
  EXPECT_TRUE(log.Has(LogLevel::Error, "#ORDERS# could not find order for waiter id = 7"));
}

}  // namespace
}  // namespace ambervine::people
