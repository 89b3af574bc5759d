/*
 * Checks guests by their parts, mostly without a figure in the world: the order and its payment,
 * the storage that takes the products, patience, and the times at which guests come. The fixture
 * creates one guest with a small order who waits for his products. Time is handed to Tick directly
 * where the rules are tested, and passes through the engine where something is shown.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/scenery/person_figure.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "people/clients/client_controller.h"
#include "people/clients/client_view.h"
#include "people/clients/clients_services.h"
#include "people/clients/clients_system.h"
#include "people/game/people_fx.h"
#include "shell/data/game_static_model.h"

namespace ambervine::people {
namespace {

// The numbers that the tests rely on: 30 guests per minute are one every 2 seconds, and guests are
// sad below half of their patience and angry below a fifth.
constexpr const char* kData = R"({
  "resources": {"money": {"id": "money", "is_primary": true}},
  "people": {"CLIENT": {"id": "CLIENT", "type": "CLIENT"}},
  "globals": {"CLIENT_PER_MINUTE": {"id": "CLIENT_PER_MINUTE", "floatValue": 30},
              "TIP_PERCENTAGE": {"id": "TIP_PERCENTAGE", "floatValue": 0.2}},
  "patienceParameters": {
    "P": {"id": "P", "city_id": "X", "sad": 0.5, "angry": 0.2, "patience_base": 30}}
})";

struct Counts final : economy::IUpdateQuestsService {
  void AddQuestStatisticValue(const std::string& id, int amount) override { counted[id] += amount; }
  std::map<std::string, int> counted;
};

/// Guests who aren't in the world: what they want, pay and bear.
class Client : public testing::Test {
 protected:
  Client() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    services.Instance<economy::IUpdateQuestsService>(quests);
    // The model must be filled before the currencies are initialised, as "money" is defined there.
    FillFromJson(kData, services.Get<kernel::GameStaticModel>());
    services.Get<economy::CurrencyService>().Initialize();
    clients = &services.Get<ClientsSystem>();
    client = clients->CreateClient();
    // Two lines of the same are one.
    client->Order->SetOrder(
        ClientOrder({{.id = "A", .amount = 2, .costPerItem = 10, .patienceBaseTime = 10},
                     {.id = "A", .amount = 1, .costPerItem = 99},
                     {.id = "B", .amount = 1, .costPerItem = 5}}));
    client->SetState(eClientState::WAITING_PRODUCTS);
  }
  LogCapture log;
  Engine engine;
  Counts quests;
  ClientsSystem* clients;
  ClientController* client;
};

TEST_F(Client, PaysForWhatHeOrdered) {
  client->Order->Pay();
  auto& money = engine.Services().Get<economy::ICurrencyService>().MoneyController();
  // Three of A at 10 and one of B at 5. The first line sets the price, so the 99 of the second has
  // no effect, and no tip is added here.
  EXPECT_EQ(money.GetAmount(), 35);
  EXPECT_EQ(quests.counted["SALES_A"], 3);
  EXPECT_EQ(quests.counted["SALES_ANY"], 4);
  EXPECT_EQ(quests.counted["MONEY_ROOM"], 35);
}

TEST_F(Client, TakesOnlyWhatHeOrdered) {
  EXPECT_TRUE(client->IsStorageAvailable());
  EXPECT_EQ(client->GetStorageCapacity("A", *client->Storage), 3);
  // Putting products into the storage is what serves the order. Of four things, one is still
  // pending after this.
  client->Storage->RawData.AddAmount("A", 3);
  EXPECT_EQ(client->Order->PendingAmount(), 1);
  // Something that wasn't ordered is reported as an error and doesn't make the order complete.
  client->Order->ReceiveProduct("C", 1);
  EXPECT_TRUE(log.Has(LogLevel::Error, "it was not part of the order"));
  client->Storage->RawData.AddAmount("B", 1);
  EXPECT_FALSE(client->IsStorageAvailable()) << "he has got everything";
}

TEST_F(Client, LosesPatienceUntilAWaiterBringsTheOrder) {
  ClientPatienceSubController& patience = *client->Patience;
  EXPECT_EQ(patience.InitialSeconds(), 60) << "30, and 10 for each of three";
  // Leaves 40 of 60 seconds, about 67 %, which is above the limit of 50 % for sad.
  patience.Tick(20);
  EXPECT_TRUE(patience.IsHappy());
  patience.OnProductOnGoing();
  // Patience stands still while the product is on its way, so this long time costs nothing.
  patience.Tick(100);
  EXPECT_EQ(patience.SecondsLeft(), 40);
  patience.OnProductDelayed();
  // Counts again after the delay: 20 of 60 seconds are 33 %, between the limits of 20 % and 50 %.
  patience.Tick(20);
  EXPECT_TRUE(patience.IsInSadRange(patience.GetCurrentPatiencePercentage()));
  patience.Tick(21);
  patience.Tick(100);
  EXPECT_EQ(patience.SecondsLeft(), -1) << "he has given up, and counts no more";
}

TEST_F(Client, ShowsHisOrderForAMomentAndHisMoodUntilHeIsServed) {
  SceneObject& person = engine.scenes.Main().Create("Guest");
  const auto& figure = person.AddChild("Body").Add<PersonFigure>();
  ClientView::AddTo(person);
  ClientView& view = *person.Get<ClientView>();
  view.ShowOrder(*client->Order->ClientOrder());
  view.ShowPatience();
  // The order is shown for about 3 seconds: at 2.9 it is still there and at 3.1 it has gone.
  engine.RunFor(2.9);
  EXPECT_TRUE(person.Find("Ordered")->IsActive());
  engine.RunFor(0.2);
  EXPECT_FALSE(person.Find("Ordered")->IsActive());
  EXPECT_EQ(figure.mood, "");
  view.SetSad();
  EXPECT_EQ(figure.mood, "sad");
  view.SetAngry();
  EXPECT_EQ(figure.mood, "angry");
  // Shown anew, so that there is something for the numbers to replace before its time is over.
  view.ShowOrder(*client->Order->ClientOrder());
  view.ShowNumbers(0, 3);
  EXPECT_FALSE(person.Find("Ordered")->IsActive()) << "never both";
  view.HidePatience();
  EXPECT_EQ(figure.mood, "");
}

TEST_F(Client, PaysWithAnAmountThatRisesAndGoes) {
  SceneObject& root = engine.scenes.Main().Create("Payment");
  PeopleFx::Build(root);
  auto height = [&] { return root.Find("Amount")->Position().y; };
  // The second payment begins while the first is still rising, and has to start from the bottom
  // again.
  for (int payment = 0; payment < 2; ++payment) {
    root.Get<PeopleFx>()->Show(453, nullptr);
    EXPECT_EQ(height(), 0);
    engine.RunFor(0.8);
    EXPECT_GT(height(), 0.7f) << "quickly at first";
  }
  // 1.5 seconds after the last Show it is still visible, and at 1.7 the object has switched itself
  // off, ready to be shown again.
  engine.RunFor(0.7);
  EXPECT_TRUE(root.IsActive());
  engine.RunFor(0.2);
  EXPECT_FALSE(root.IsActive());
}

TEST_F(Client, ComesOneAtATime) {
  const auto count = [&] { return clients->Clients().size(); };
  // Not zero, since the fixture has already created a guest.
  const std::size_t before = count();
  clients->Tick(1.9f);
  EXPECT_EQ(count(), before);
  // Adds up to 6.9 seconds, time enough for three guests, yet one comes. The rest of the time is
  // dropped, so another 1.9 seconds bring nobody.
  clients->Tick(5);
  EXPECT_EQ(count(), before + 1) << "even after a long frame";
  clients->Tick(1.9f);
  EXPECT_EQ(count(), before + 1);
}

}  // namespace
}  // namespace ambervine::people
