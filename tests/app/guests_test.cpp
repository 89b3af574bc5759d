/*
 * Follows guests through a new restaurant: they queue, order, eat, pay, tip and leave, while
 * waiters are dismissed, seats get dirty and the game is loaded again. The tests run the engine
 * until something holds or the time is up, then read money, statistics and the objects in the
 * scene. SelfService gives the guests another behaviour before the scene loads, and FullRoom
 * builds all tables and adds staff, to save and load under full load. Where money is compared
 * exactly, nothing else may earn any during the test.
 */
#include <algorithm>
#include <cstdlib>
#include <map>
#include <random>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/new_game.h"
#include "economy/improvements/improvements_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio.h"
#include "engine/behaviour/behaviour_graph.h"
#include "engine/objects/templates.h"
#include "engine/records/json.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/view/marks.h"
#include "kernel/boot/restart_manager.h"
#include "people/appearance/people_randomizer.h"
#include "people/clients/client_view.h"
#include "people/game/people_fsm.h"
#include "people/game/people_views_pool.h"
#include "people/orders/orders_system.h"
#include "production/products/products_service.h"
#include "shell/game/game_root.h"
#include "ui/other_screens.h"
#include "ui/zones/products/product_menu.h"
#include "world/bubbles/alert_bubble.h"
#include "zones/game/table_seats.h"
#include "zones/game/zone_cleaning.h"
#include "zones/room/counter.h"
#include "zones/slots/zone_slots_sub_controller.h"

namespace ambervine::people {
namespace {

constexpr double kPrice = 14;  // of a humble nigiri

TEST_F(NewGame, TheFirstGuestPaysWithinAMinute) {
  const double before = Money();
  // RunUntil stops at the first gain, so the exact comparison below sees a single payment.
  EXPECT_TRUE(engine.RunUntil([&] { return Money() > before; }, 60));
  EXPECT_EQ(Money() - before, kPrice);
  EXPECT_THAT(engine.audio.Played(), testing::IsSupersetOf({"order_placed", "order_served"}));
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NewGame, ADishsCardSaysWhatGuestsPay) {
  Get<economy::ICurrencyService>().MoneyController().SetAmount(1e6);
  // Two tables pay more than the others, so what a dish brings depends on where the guest sits,
  // and the card has to tell the average.
  for (const char* table : {"S01_TABLE_02", "S01_TABLE_05"}) {
    const std::string improvement = std::string(table) + "_PRODUCE_MONEY";
    ASSERT_TRUE(Get<economy::ImprovementLevelUpUseCases>().TryLevelUpImprovement(improvement));
  }
  BringRice();
  // Opened before the sales, to see the caption follow them.
  Get<ui::IProductInfoPopup>().ShowMenu("NIGIRI_HUMBLE");
  auto& statistics = Get<economy::StatisticsSystem>();
  ASSERT_TRUE(engine.RunUntil([&] { return statistics.GetInt("SALES_ANY") > 3; }, 300));
  const double paid = static_cast<double>(statistics.GetInt("MONEY_ROOM")) /
                      static_cast<double>(statistics.GetInt("SALES_ANY"));
  auto card = Get<ui::ProductInfoService>().GetProduct("NIGIRI_HUMBLE");
  ASSERT_TRUE(card);
  EXPECT_NEAR(std::stod(card->price), paid, 1);
  // Without this a card that merely repeats the plain price could pass, if the improvements had no
  // effect.
  EXPECT_GT(paid, Get<production::IProductsService>().GetItemPrice("NIGIRI_HUMBLE") + 1);
  EXPECT_GT(card->sold, 3);
  EXPECT_THAT(Get<ui::ProductMenu>().info.sold.caption.text,
              testing::HasSubstr(" " + std::to_string(card->sold) + " "))
      << "it was open all the time";
}

TEST_F(NewGame, GuestsEatWhatTheyOrdered) {
  // Made the same way as the dish on the table, so that both have the same hash if it is the same
  // model.
  const auto dish = Get<ModelMaker>().MakeProp("dish_nigiri_humble");
  EXPECT_TRUE(engine.RunUntil(
      [&] {
        return std::ranges::any_of(Guests(), [&](const ClientController* guest) {
          const auto& seat = guest->Blackboard.TableSlot;
          // A guest who has no seat yet counts as one who isn't served.
          const auto served =
              seat ? seat->SeatView()->StorageVisualParent->GetInChildren<Thing>() : Ref<Thing>();
          return served && served->model->hash == dish->hash;
        });
      },
      60));
}

TEST_F(NewGame, NobodyStaysForEver) {
  const double before = Money();
  std::map<int, int> seconds;  // that each guest has been there
  std::map<int, bool> hasEaten;
  for (int second = 0; second < 900; ++second) {
    // Rice comes at the start and then each minute, so no guest waits for want of it.
    if (second % 60 == 0) BringRice();
    engine.RunFor(1);
    for (const ClientController* guest : Guests()) {
      // Counts and checks at once: a guest seen in 400 of the samples, one a second, has stayed
      // too long.
      ASSERT_LT(++seconds[guest->Id()], 400) << "in state " << static_cast<int>(guest->State());
      if (guest->State() == eClientState::LEAVING) hasEaten[guest->Id()] = true;
    }
  }
  EXPECT_GT(hasEaten.size(), 30u);
  // Whoever reaches LEAVING must have paid for one dish, and nobody else may have paid: 31 guests
  // make 434. A guest who gives up has to leave by another state.
  EXPECT_EQ(Money() - before, kPrice * static_cast<double>(hasEaten.size()));
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NewGame, GuestsWithoutAWaiterGoHome) {
  // The only waiter goes, so nobody can take an order until another is hired.
  Get<IEmployeesSystem>().FireEmployee(Waiter()->Id());
  ASSERT_TRUE(engine.RunUntil([&] { return !Guests().empty(); }, 20));
  const int first = Guests().front()->Id();
  EXPECT_TRUE(engine.RunUntil(
      [&] {
        return std::ranges::any_of(Guests(), [](const ClientController* guest) {
          // Being in the queue isn't enough, the figure must also have stopped and play one of its
          // waiting animations.
          return guest->State() == eClientState::WAITING_QUEUE &&
                 guest->BaseView()->Animator()->Current().name.find("wait_") != std::string::npos;
        });
      },
      30))
      << "nobody in line stands still";
  EXPECT_TRUE(engine.RunUntil([&] { return !Get<IClientsSystem>().TryGetClient(first); }, 120));
  EXPECT_LE(Zone<zones::CounterZoneController>().Queue->Length(), 4);
  // The queue without service must not leave anything behind that keeps the next waiter from
  // working.
  HireWaiter();
  const double before = Money();
  EXPECT_TRUE(engine.RunUntil([&] { return Money() > before; }, 60));
}

TEST_F(NewGame, AnotherWaiterTakesOverWhatOneLeaves) {
  // One round for each stage of serving, since a waiter holds something different in each: a
  // guest, an order or a dish that must become free again.
  for (const char* state : {"Hall", "Table", "PickUp", "Deliver"}) {
    ASSERT_TRUE(engine.RunUntil([&] { return IsWaiterIn(state); }, 120)) << state;
    engine.RunFor(0.3);  // less than any of it takes
    Get<IEmployeesSystem>().FireEmployee(Waiter()->Id());
    engine.RunFor(1);
    for (const ClientController* guest : Guests()) {
      // The mark that somebody attends to this guest must go out with the waiter.
      const Ref<SceneObject> served = guest->ClientView()->Object().Find("Served");
      EXPECT_FALSE(served->IsActive()) << "nobody serves him: " << state;
    }
    HireWaiter();
    BringRice();
    const double before = Money();
    EXPECT_TRUE(engine.RunUntil([&] { return Money() > before; }, 90)) << state;
  }
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NewGame, ATipIsSeenOverThePayment) {
  BringRice();
  auto& statistics = Get<economy::StatisticsSystem>();
  // Stops at the first tip, so the statistic is still that one tip and can be compared with the
  // sign.
  ASSERT_TRUE(engine.RunUntil([&] { return statistics.GetFloat("TIPS") > 0; }, 300));
  Ref<SceneObject> tips = Get<shell::IGameRoot>().Root().Find("PeopleTipFx");
  Ref<SceneObject> payments = Get<shell::IGameRoot>().Root().Find("PeopleMoneyFx");
  ASSERT_TRUE(tips && payments);
  Ref<Sign> tip = tips->GetInChildren<Sign>(), payment = payments->GetInChildren<Sign>();
  ASSERT_TRUE(tip && payment);
  // Fractions are cut: 2.8 is shown as +2.
  EXPECT_EQ(tip->text, "+" + std::to_string(static_cast<int>(statistics.GetFloat("TIPS"))));
  EXPECT_GT(tip->lift, payment->lift + payment->height) << "neither hides the other";
}

/// Guests order at the counter, and then go to a table.
class SelfService : public NewGame {
 protected:
  void SetUp() override {
    // The template must be replaced before NewGame loads the scene and the first guest is made
    // from it.
    engine.scenes.Extend("Game", [](Scene& scene) {
      // The usual way is Counter, Seat, Order, Wait, Eat, Clean, Home. FAIL at the counter and
      // FORCE_LEAVE at the table both lead to Clean, so that a guest who gives up still passes
      // through the clean-up before he goes home.
      auto graph = std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({"states": [
        {"name": "Counter", "actions": [{"$type": "ambervine::people::DoCounterQueueState"}],
         "finished": "Seat", "events": {"FAIL": "Clean"}},
        {"name": "Seat", "actions": [{"$type": "ambervine::people::SeatState"}],
         "finished": "Order"},
        {"name": "Order", "actions": [{"$type": "ambervine::people::OrderCoffeeState"}],
         "finished": "Wait"},
        {"name": "Wait", "actions": [{"$type": "ambervine::people::WaitOrderOnTableState",
                                      "checkDirtLoopTime": 5}],
         "events": {"END_WAITING": "Eat", "FORCE_LEAVE": "Clean"}},
        {"name": "Eat", "actions": [{"$type": "ambervine::people::ConsumeOrderState"}],
         "finished": "Clean"},
        {"name": "Clean", "actions": [{"$type": "ambervine::people::ClientCleanUpState"}],
         "finished": "Home"},
        {"name": "Home", "actions": [{"$type": "ambervine::people::GoHomeState"}]}]})"));
      // The graph is read once and shared by all guests; the captured pointer keeps it alive as
      // long as the template.
      scene.Services().Get<Templates>().Register("People/CLIENT", [graph](SceneObject& root) {
        root.Add<Behaviour>().SetGraph(graph);
        root.Add<PeopleFsmNode>();
        AddPersonView(root);
      });
    });
    NewGame::SetUp();
  }
};

TEST_F(SelfService, ServesWhoHasATableAndSendsTheOthersHome) {
  BringRice();
  const double before = Money();
  EXPECT_TRUE(engine.RunUntil([&] { return Money() > before; }, 90));
  std::set<int> guests;
  // Twenty guests within ten seconds, far faster than they can be served, so some must find no
  // table.
  for (int i = 0; i < 20; ++i) {
    guests.insert(Get<IClientsSystem>().SpawnClient()->Id());
    engine.RunFor(0.5);
  }
  EXPECT_TRUE(engine.RunUntil(
      [&] {
        // Those who were served and those who gave up both have to be gone; a guest stuck in any
        // state keeps this false.
        return std::ranges::none_of(
            guests, [&](int id) { return Get<IClientsSystem>().TryGetClient(id) != nullptr; });
      },
      600))
      << "somebody waits in vain";
}

TEST_F(NewGame, DirtySeatsAreCleaned) {
  auto& table = Zone<zones::TableZoneController>();
  while (auto* seat = table.GetRandomSeat(true)) table.Cleaning->ForceSetDirty(seat->ID);
  ASSERT_TRUE(engine.RunUntil([&] { return IsWaiterIn("Clean"); }, 60));
  // He is dismissed in the middle of it: work that is half done must not count as clean, and the
  // seat must be free for the next waiter to take up.
  engine.RunFor(3);
  Get<IEmployeesSystem>().FireEmployee(Waiter()->Id());
  engine.RunFor(1);
  EXPECT_TRUE(table.HasDirtyElements());
  HireWaiter();
  EXPECT_TRUE(engine.RunUntil([&] { return !table.HasDirtyElements(); }, 120));
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NewGame, AClumsyWaiterCleansUntilItIsClean) {
  EmployeeTraitStaticModel clumsy;
  clumsy.rarity = eEmployeeTraitRarity::NEGATIVE;
  clumsy.effect = "CHANCE_FAIL_JOB";
  // A chance of 1 makes each attempt fail.
  clumsy.value = 1;
  Waiter()->SetTraits({&clumsy});
  auto& table = Zone<zones::TableZoneController>();
  table.Cleaning->ForceSetDirty(table.GetRandomSeat(true)->ID);
  ASSERT_TRUE(engine.RunUntil([&] { return IsWaiterIn("Clean"); }, 60));
  engine.RunFor(30);
  EXPECT_TRUE(table.HasDirtyElements());
  // The waiter holds a pointer to this trait, so the new value works without setting it again.
  clumsy.value = 0;
  EXPECT_TRUE(engine.RunUntil([&] { return !table.HasDirtyElements(); }, 30));
  // The waiter outlives this test's local trait and must not keep a pointer to it.
  Waiter()->SetTraits({});
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(NewGame, GuestsAtDirtySeatsAreServedWhileOthersQueue) {
  // No clean seat is left in the room, so a payment can only come from a guest who sat down at a
  // dirty one.
  for (auto* table : Zone<zones::ClientsHallZoneController>().Tables()) {
    while (!table->IsAtMaxLevel()) table->BuildInstantly();
    while (auto* seat = table->GetRandomSeat(true)) table->Cleaning->ForceSetDirty(seat->ID);
  }
  const double before = Money();
  // A guest each second keeps the queue full, and cleaning has to compete with serving.
  for (int second = 0; second < 150 && Money() == before; ++second) {
    Get<IClientsSystem>().SpawnClient();
    engine.RunFor(1);
  }
  EXPECT_GT(Money(), before);
}

TEST_F(NewGame, ANewAlertTakesThePlaceOfTheOneBefore) {
  std::string gone;
  Ref<world::IAlertBubbleView> bubble = Get<world::IAlertBubbleViewPool>().Spawn();
  bubble->BindView(&engine.scenes.Find("Game")->Create("Somebody"));
  bubble->ShowOneShotAsync(world::eBubbleAlert::SAD, [&](auto&) { gone += "sad "; });
  engine.RunFor(1);
  bubble->ShowOneShotAsync(world::eBubbleAlert::ANGRY, [&](auto&) { gone += "angry "; });
  engine.RunFor(1);
  // The second alert has replaced the first without ending it: neither callback has run.
  EXPECT_EQ(gone, "");
  engine.RunFor(5);
  // If the first one's time had gone on running, or its replacement had counted as its end, "sad "
  // would be here too.
  EXPECT_EQ(gone, "angry ");
}

TEST_F(NewGame, ABubbleFades) {
  Ref<SceneObject> body = Get<PeopleBodies>().Spawn({});
  auto& bubbles = Get<world::IAlertBubbleViewPool>();
  Ref<world::IAlertBubbleView> bubble = bubbles.Spawn();
  bubble->BindView(body->AddChild("Head"));
  bubble->ShowAlert(world::eBubbleAlert::SAD);
  engine.RunFor(1);
  auto& person = *body->Get<PersonFigure>();
  EXPECT_EQ(person.bubblePresence, 1);
  bubbles.HideAndDespawn(bubble);
  engine.RunFor(0.1);
  // The picture has to stay while it fades, or there would be nothing to see. After 0.1 seconds
  // about half is left, and 0.2 seconds later it must be gone.
  EXPECT_NE(person.bubble, "");
  EXPECT_NEAR(person.bubblePresence, 0.5, 0.2);
  engine.RunFor(0.2);
  EXPECT_EQ(person.bubble, "");
}

TEST_F(NewGame, NobodyKeepsWhatAnotherHadBefore) {
  auto& bodies = Get<PeopleBodies>();
  // Measures how far the animation gets in 0.2 seconds, as a way to see its speed.
  auto stepsOf = [&](const Ref<SceneObject>& body) {
    const float before = body->Get<Animator>()->Current().normalizedTime;
    engine.RunFor(0.2);
    return body->Get<Animator>()->Current().normalizedTime - before;
  };
  Ref<SceneObject> body = bodies.Spawn({});
  const float usual = stepsOf(body);
  // Two traces are left on the body before it goes back to the pool: a triple speed and a bubble.
  body->Get<Animator>()->SetSpeed(3);
  auto& bubbles = Get<world::IAlertBubbleViewPool>();
  Ref<world::IAlertBubbleView> bubble = bubbles.Spawn();
  bubble->BindView(body->AddChild("Head"));
  bubble->ShowAlert(world::eBubbleAlert::NO_STORAGE);
  EXPECT_NE(body->Get<PersonFigure>()->bubble, "");
  bubbles.Despawn(bubble);
  bodies.Despawn(body);
  Ref<SceneObject> next = bodies.Spawn({});
  // The pool must hand out the same body again, otherwise the checks below would look at one that
  // was never used.
  ASSERT_EQ(next, body);
  EXPECT_EQ(next->Get<PersonFigure>()->bubble, "");
  EXPECT_NEAR(stepsOf(next), usual, usual / 10);
}

/// All tables, with more guests than seats.
class FullRoom : public NewGame {
 protected:
  /// What a load brings back.
  struct Kept {
    // Compared without tolerance, so a load has to restore both sums exactly.
    double money = 0, tips = 0;
    std::vector<std::string> staff, dirt;
    bool operator==(const Kept&) const = default;
  };

  void SetUp() override {
    NewGame::SetUp();
    auto& hall = Zone<zones::ClientsHallZoneController>();
    // The counter is built up together with the tables, as it would otherwise hold the guests
    // back.
    std::vector<zones::AmbervineZoneController*> zones{hall.Counter()};
    for (auto* table : hall.Tables()) zones.push_back(table);
    for (auto* zone : zones) {
      while (!zone->IsAtMaxLevel()) zone->BuildInstantly();
    }
    const std::string kitchen = Zone<production::ConverterZoneController>().Model().id;
    // Seven waiters and four cooks, on top of the staff that a new game has.
    for (int i = 1; i < 8; ++i) HireWaiter();
    for (int i = 1; i < 5; ++i) HireFor(kitchen);
  }
  void Run(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      // Fresh rice each second, so the room is never held up by an empty kitchen while the guests
      // keep coming.
      BringRice();
      Get<IClientsSystem>().SpawnClient();
      engine.RunFor(1);
    }
  }
  Kept Keep() {
    Kept kept{
        Money(), Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID)->Owned(), {}, {}};
    for (auto* employee : Get<IEmployeesSystem>().Employees()) {
      kept.staff.push_back(employee->EmployeeModel().uniqueId);
    }
    for (auto* table : Zone<zones::ClientsHallZoneController>().Tables()) {
      for (const std::string& id : table->GetDirtyElementsIDs()) kept.dirt.push_back(id);
    }
    // Sorted, because the order in which dirty seats are listed has no meaning and may change with
    // a load.
    std::ranges::sort(kept.dirt);
    return kept;
  }
  bool IsCityThere() {
    // The scene counts as loaded before its zones need to be there, so a table is looked for as
    // well.
    return engine.scenes.IsLoaded("Game") && Get<zones::IZonesSystem>().Find("S01_TABLE_01");
  }
  /// Places that belong to a guest who isn't there.
  int LostPlaces() {
    auto& hall = Zone<zones::ClientsHallZoneController>();
    std::vector<zones::SlotController*> places;
    for (auto* table : hall.Tables()) {
      for (auto* slot : table->Slots->Slots()) {
        // A table may have slots for others than guests, and their ids wouldn't be found among the
        // clients.
        if (dynamic_cast<zones::TableSeatSlotController*>(slot)) places.push_back(slot);
      }
    }
    for (auto* desk : hall.Counter()->Desks()) {
      // A desk may have no place for a client.
      if (desk->ClientSlot()) places.push_back(desk->ClientSlot());
    }
    return static_cast<int>(std::ranges::count_if(places, [this](const auto* place) {
      // A place that is taken for a guest nobody knows would stay taken for ever.
      return !place->IsFree() && !Get<IClientsSystem>().TryGetClient(place->PersonId());
    }));
  }
};

TEST_F(FullRoom, IsWholeAfterALoadAtAnyMoment) {
  const char* wanted = std::getenv("AMBERVINE_LOADS");
  // A fixed seed, so that a load that goes wrong does so again in the next run.
  std::mt19937 random(1);
  for (int load = 0; load < (wanted ? std::atoi(wanted) : 3); ++load) {
    SCOPED_TRACE("load " + std::to_string(load));
    // Between 20 and 59 seconds, and then up to 59 sixtieths of one more, so that the saves don't
    // fall on whole seconds only.
    Run(20 + static_cast<int>(random() % 40));
    engine.RunFor(static_cast<double>(random() % 60) / 60);
    EXPECT_EQ(LostPlaces(), 0);
    Get<shell::IGameRoot>().SaveNow();
    const Kept before = Keep();
    Get<shell::IGameRoot>().Pause();  // what still happened would be lost
    engine.RunFor(0.5);
    engine.Services().Get<kernel::RestartManager>().Restart();
    // The old game is still loaded at first; waiting for the splash makes sure that IsCityThere
    // means the new one.
    ASSERT_TRUE(engine.RunUntil([&] { return engine.scenes.IsLoaded("Splash"); }));
    ASSERT_TRUE(engine.RunUntil([&] { return IsCityThere(); }, 30));
    EXPECT_EQ(Keep(), before);  // at once: the waiters go on cleaning
    Enter();
    EXPECT_EQ(LostPlaces(), 0);
    for (const OrderModel* order : Get<IOrdersSystem>().ActiveOrdersNotAssigned()) {
      // An order that waits for a waiter must have its guest, or somebody would serve a person who
      // isn't there.
      EXPECT_TRUE(Get<IClientsSystem>().TryGetClient(order->ClientId));
    }
    BringRice();
    // The sums may be right and the room still stand still, so a new payment has to come in as
    // well.
    EXPECT_TRUE(engine.RunUntil([&] { return Money() > before.money; }, 60));
  }
}

}  // namespace
}  // namespace ambervine::people
