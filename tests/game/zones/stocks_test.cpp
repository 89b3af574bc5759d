/*
 * Covers what the restaurant keeps in store: goods in the warehouse, how they are shown, and tips
 * in their jars. The warehouse tests share a fixture with room for 100 goods, a research switch
 * and a shop that counts what it earns. While the research is missing, goods that do not fit are
 * given back; once it is done, limits per good apply and the surplus is sold. Other tests read the
 * displayed amounts and shelves as text, and the last ones take tips through landing, saving and
 * collecting.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/currencies/currency_service.h"
#include "economy/research/investigations_system.h"
#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/view/marks.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "liveops/ads/videos_system.h"
#include "shell/data/game_static_model.h"
#include "zones/storage/storage_displayer.h"
#include "zones/warehouse/item_sell_service.h"
#include "zones/warehouse/shelf_visuals.h"
#include "zones/warehouse/storage_zone_view.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {
namespace {

// One switch answers for every id, and a test may flip it at any time.
struct Research final : economy::IInvestigationsSystem {
  bool IsUnlocked(const std::string&) const override { return isDone; }
  bool isDone = false;
};

struct Shop final : IItemSellService {
  void SellItem(const std::string& id, int amount) override {
    earned += CalculateSellCost(id, amount);
  }
  // 2.5 has an exact binary form, so the sums can be compared without a tolerance.
  double CalculateSellCost(const std::string&, int amount) const override { return 2.5 * amount; }
  double earned = 0;
};

/// A warehouse for 100 goods, in the whole game's container.
class Stocks : public testing::Test {
 protected:
  Stocks() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    // Instead() puts the fake in the place of the game's own service, so it comes after the
    // installer.
    services.Instance<economy::IInvestigationsSystem>(research).Instead();
    services.Single<liveops::IVideosSystem>();
    services.Instance<IItemSellService>(shop).Instead();
    FillFromJson(R"({
        "resources": {"money": {"id": "money", "is_primary": true}},
        "zones": {
          "WAREHOUSE": {"id": "WAREHOUSE", "controller_type": "Warehouse", "maxLevel": 1}},
        "zoneAttributes": {"STORAGE_AMOUNT": {"id": "STORAGE_AMOUNT"}},
        "zonesProgress": {
          "W1": {"id": "W1", "owner": "WAREHOUSE", "level": 1, "attributes": ["STORAGE_AMOUNT"],
                 "values": [100], "visible_attributes": [true]}}})",
                 services.Get<shell::AmbervineGameStaticModel>());
    auto& zones = services.Get<IZonesSystem>();
    warehouse = dynamic_cast<WarehouseController*>(zones.Create("S01_WAREHOUSE", "WAREHOUSE"));
    // The capacity of 100 is given for level 1, so the level is set before a test asks for it.
    warehouse->Model().level = 1;
  }
  LogCapture log;
  Research research;
  Shop shop;
  // Declared after the fakes, so they are still there when the container that refers to them goes.
  Engine engine;
  WarehouseController* warehouse;
};

TEST_F(Stocks, TheWarehouseGivesBackOrSellsWhatItDoesNotKeep) {
  EXPECT_EQ(warehouse->Capacity(), 100);
  warehouse->TryAddAmount("RICE", 96);
  // 96 are in, so 4 of the 10 fit and 6 come back. Nothing is sold while the research is missing.
  WarehouseAddAmountResult result = warehouse->TryAddAmount("FISH", 10);
  EXPECT_EQ(result.AmountReturned, 6);
  EXPECT_EQ(result.AmountAdded(), 4);
  EXPECT_TRUE(warehouse->IsFull());

  research.isDone = true;
  // Lowering a limit sells what lies above it at once: 96 - 50 = 46.
  warehouse->SmartStorageSub->SetAmountForItem("RICE", 50);
  EXPECT_EQ(shop.earned, 2.5 * 46);
  warehouse->SmartStorageSub->SetAmountForItem("FISH", 6);
  // FISH has 4 of the 6 allowed, so 2 are added and 8 sold. Consumed means both together, hence
  // 10, and the shop has been paid for 46 + 8 = 54.
  result = warehouse->TryAddAmount("FISH", 10);
  EXPECT_EQ(result.AmountSold, 8);
  EXPECT_EQ(result.AmountConsumed(), 10);
  EXPECT_EQ(shop.earned, 2.5 * 54);
  EXPECT_EQ(warehouse->GetItemAmount("FISH"), 6);
  // More than the 6 in store is refused.
  EXPECT_FALSE(warehouse->SellItem("FISH", 7));
}

TEST_F(Stocks, OfOneGoodFillHalfTheWarehouseUntilThePlayerWantsMore) {
  research.isDone = true;
  // No limit has been set yet, so half of the capacity applies.
  EXPECT_EQ(warehouse->TryAddAmount("RICE", 80).AmountAdded(), 50);
  auto& limits = *warehouse->SmartStorageSub;
  limits.SetAmountForItem("RICE", limits.MaxAmount());
  // 50 are already in. With the limit raised the capacity decides, and 50 more fit.
  EXPECT_EQ(warehouse->TryAddAmount("RICE", 80).AmountAdded(), 50);
  auto saved = limits.GenerateSaveModel();
  // A different value, so that the check below can pass just by loading.
  limits.SetAmountForItem("RICE", 3);
  limits.LoadSaveModel(saved);
  EXPECT_EQ(limits.GetAmountForItem("RICE"), limits.MaxAmount());
}

TEST_F(Stocks, ComeBackAsTheyWereWhateverFitsNow) {
  research.isDone = true;
  // The limit is set while the warehouse is still empty. Set afterwards, it would sell the goods
  // above 70.
  warehouse->SmartStorageSub->SetAmountForItem("RICE", 70);
  warehouse->SetAmount("RICE", 130, false);  // more than fits, since a manager has left
  warehouse->SetAmount("FISH", 5, false);
  // 135 goods are in a warehouse for 100, so nothing can be added: all 3 are sold, and returned
  // once the research is off.
  EXPECT_EQ(warehouse->TryAddAmount("FISH", 3).AmountSold, 3);
  research.isDone = false;
  EXPECT_EQ(warehouse->TryAddAmount("FISH", 3).AmountReturned, 3);
  auto saved = warehouse->Save();
  warehouse->ClearStorage();
  research.isDone = true;
  // Changed while the store is empty, so nothing is sold by it and a wrong limit is there for
  // loading to replace.
  warehouse->SmartStorageSub->SetAmountForItem("RICE", 3);
  research.isDone = false;
  double earned = shop.earned;
  // Loading runs with the research still off. The 130 must come back over both capacity and limit,
  // and the shop must earn nothing by it.
  warehouse->Load(*saved);
  research.isDone = true;
  EXPECT_EQ(warehouse->GetItemAmount("RICE"), 130);
  EXPECT_EQ(warehouse->SmartStorageSub->GetAmountForItem("RICE"), 70);
  EXPECT_EQ(shop.earned, earned);
}

TEST_F(Stocks, CanBeSeenOverTheirPlace) {
  auto displayer = engine.Services().Make<StorageDisplayer>(*warehouse->Storage,
                                                            eStorageContainerType::Warehouse);
  displayer->Initialize();
  // Refreshes first, then joins the texts of all rows found in the scenes, such as "x3 x2 ".
  auto shown = [&] {
    displayer->Refresh();
    std::string text;
    for (const auto& row : engine.scenes.FindAll<Amounts>()) {
      for (const Amounts::Entry& entry : row->entries) text += entry.text + " ";
    }
    return text;
  };
  EXPECT_EQ(shown(), "");
  warehouse->SetAmount("RICE", 3, false);
  warehouse->SetAmount("FISH", 2, false);
  EXPECT_EQ(shown(), "x3 x2 ");
  warehouse->SellItem("RICE", 3);
  EXPECT_EQ(shown(), "x2 ");
  displayer->SetVisibleWhenEmpty(true);
  // RICE was sold out but keeps its place in front, so it returns as x0 before FISH.
  EXPECT_EQ(shown(), "x0 x2 ");
  // The condition outweighs the wish to show empty goods.
  displayer->SetVisibilityCondition([] { return false; });
  EXPECT_EQ(shown(), "");
  displayer->RemoveVisibilityCondition();
  // RICE is at 0 and FISH at 2, so setting RICE to the free space of 98 fills the warehouse
  // exactly.
  warehouse->SetAmount("RICE", warehouse->AvailableSpace(), false);
  displayer->Refresh();
  EXPECT_EQ(engine.scenes.FindAll<Amounts>()[0]->entries[0].icon, "forbidden") << "no more fits";
}

TEST(Shelves, LookAsFullAsTheyAre) {
  LogCapture log;
  WarehouseZoneViewSettings settings;
  settings.warehouseVisualUpgradeDatas["RICE"] = {{0.1f, "few"}, {0.5f, "many"}};
  // The highest step that is reached counts, the bound included: 0.5 is "many" already, 0.4 is
  // still "few".
  const std::pair<float, const char*> cases[] = {{0.7f, "many"}, {0.5f, "many"}, {0.4f, "few"}};
  for (const auto& [ratio, look] : cases) {
    EXPECT_EQ(settings.GetWarehouseShelvesTemplateSufix("RICE", ratio), look) << ratio;
  }
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  // Below the lowest step the first look is used all the same, but an error is logged. An unknown
  // good gives an empty text.
  EXPECT_EQ(settings.GetWarehouseShelvesTemplateSufix("RICE", 0), "few");
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
  EXPECT_EQ(settings.GetWarehouseShelvesTemplateSufix("SALT", 1), "");
}

TEST_F(Stocks, TheWarehouseShowsWhatItHasMostOf) {
  // Empty looks are enough, since the test reads the names of what hangs on the shelves.
  for (const char* look : {"rice_few", "rice_many", "tuna_few", "prawn_few", "prawn_many"}) {
    engine.templates.Register("looks/shelf_" + std::string(look), [](SceneObject&) {});
  }
  // The name is the prefix with the level in two digits, and the scene offers two shelves for the
  // goods.
  engine.templates.Register("looks/store_01", [](SceneObject& root) {
    for (int i = 0; i < 2; ++i) root.AddChild("Shelf").Add<WarehouseShelfView>();
  });
  SceneObject& object = engine.scenes.Main().Create("S01_WAREHOUSE");
  auto& view = object.Add<AmbervineStorageZoneView>();
  view.templateFolder = "looks";
  view.templatePrefix = "store_";
  view.Initialize();
  warehouse->BindView(&view);
  // Lets a frame pass, then names what is on both shelves, with "-" for an empty one.
  auto shown = [&] {
    engine.Frame();
    std::string names;
    for (int i = 0; i < 2; ++i) {
      Ref<SceneObject> shelf = view.SceneInstance()->Child(i);
      names += (shelf->ChildCount() > 0 ? shelf->Child(0)->Name() : "-") + " ";
    }
    return names;
  };
  EXPECT_EQ(shown(), "- - ");
  warehouse->SetAmount("RICE", 3, false);
  warehouse->SetAmount("TUNA", 2, false);
  EXPECT_EQ(shown(), "shelf_rice_few shelf_tuna_few ");
  // PRAWN with 50 and RICE with 3 are now the top two, so TUNA makes way. RICE keeps the first
  // shelf although there is more of PRAWN, so goods do not jump about.
  warehouse->SetAmount("PRAWN", 50, false);
  EXPECT_EQ(shown(), "shelf_rice_few shelf_prawn_many ") << "rice stays where it is";
  warehouse->SetAmount("RICE", 30, false);
  EXPECT_EQ(shown(), "shelf_rice_many shelf_prawn_many ");
  warehouse->ClearStorage();
  EXPECT_EQ(shown(), "- - ");
}

// Tips

TEST_F(Stocks, TipsWaitInTheJarUntilTheyAreCollected) {
  auto& money = engine.Services().Get<economy::CurrencyService>();
  money.Initialize();
  auto& tips = engine.Services().Get<economy::TipJarSystem>();
  tips.Initialize();
  economy::TipJarView::AddTo(engine.scenes.Main().Create("City"), "ROOM", {});
  economy::ITipJarController& jar = *tips.GetTipJar(economy::ROOM_TIP_ID);
  // A negative tip leaves the jar as it was.
  jar.Add(-1);
  jar.Expect(0.1);  // coins that fly there
  jar.Expect(20.4);
  // Landing moves 0.1 into the amount, while the other 20.4 stay expected and do not count yet.
  jar.Land(0.1);
  EXPECT_EQ(jar.Amount(), 0.1);
  // What is still in the air is saved as well, so loading gives 0.1 + 20.4 = 20.5.
  Value saved = tips.GenerateSaveModel();
  // Emptied before loading, so the old content cannot make the check pass.
  jar.Reset();
  tips.LoadSaveModel(saved);
  EXPECT_EQ(jar.Amount(), 20.5) << "the game has ended while one still flew";
  EXPECT_EQ(ToJson(tips.GenerateSaveModel()), ToJson(saved));
  jar.Collect();
  // Collecting from an empty jar is allowed and changes nothing.
  jar.Collect();
  EXPECT_EQ(jar.Amount(), 0);
}

TEST_F(Stocks, TipsOfTheCarParkCanBeCollectedInEachCity) {
  auto& tips = engine.Services().Get<economy::TipJarSystem>();
  tips.Initialize();
  const economy::ITipJarController& room = *tips.GetTipJar(economy::ROOM_TIP_ID);
  const economy::ITipJarController& parking = *tips.GetTipJar(economy::PARKING_TIP_ID);
  SceneObject& city = engine.scenes.Main().Create("City");
  economy::TipJarView::AddTo(city, "ROOM", {});
  const Value saved = FromJson<Value>(R"({"RegularAmount": 2, "ParkingAmount": 40})");
  tips.LoadSaveModel(saved);
  // Without a view for the car park its 40 go to the room's jar: 2 + 40 = 42.
  EXPECT_EQ(room.Amount(), 42) << "there is no other jar";
  auto& jar = economy::TipJarView::AddTo(city, "PARKING", {});
  auto isSeen = [&] { return jar.Object().Find("Looks")->IsActive(); };
  // The jar exists now but holds nothing, and an empty jar stays hidden.
  EXPECT_FALSE(isSeen());
  // The same save is now split between both jars. Loading replaces the amounts, so the room drops
  // from 42 to 2.
  tips.LoadSaveModel(saved);
  EXPECT_EQ(room.Amount(), 2);
  EXPECT_EQ(parking.Amount(), 40);
  EXPECT_TRUE(isSeen());
}

}  // namespace
}  // namespace ambervine::zones
