/*
 * Checks how converter zones turn ingredients into dishes and how workers share that work. The
 * behaviour part picks a recipe, the storage part reserves its ingredients and output space for a
 * worker, and then pickup and output move the real amounts. STATION produces what orders.pending
 * asks for, while STOCK fills up to the output capacities that are set. Orders, locks and the log
 * come from the fixture, so a test can change demand between two calls.
 */
#include "game/production/production_fixture.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/data/people_records.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converters_service.h"

namespace ambervine::production {
namespace {

using testing::ElementsAre;

class Converters : public ProductionFixture {
 protected:
  // Sets the amount and doesn't add to it: after 3 and then 5 there are 5. What is reserved stays
  // reserved.
  static void Stock(ConverterZoneController& station, const std::string& item, int amount) {
    station.StorageSub->InputContainer->RawData.SetAmount(item, amount, false);
  }
  // Counts what is still free to promise, not what lies there: of 3 rice with 2 reserved it gives
  // 1.
  static int Available(ConverterZoneController& station, const std::string& item) {
    return station.StorageSub->InputContainer->TransferOps.GetAvailableItemAmount(item);
  }
  // The result is dereferenced unchecked, so the item must have a recipe at this station.
  const RecipeStaticModel& Recipe(ConverterZoneController& station, const std::string& item) {
    return *station.RecipesSub->GetRecipeForItemId(item);
  }
};

TEST_F(Converters, PromiseIngredientsAndSpaceToOneWorkerEach) {
  auto& station = AddStation("STATION");
  auto& storage = *station.StorageSub;
  auto& first = AddWorker(station);
  auto& second = AddWorker(station);
  Stock(station, "RICE", 3);
  const RecipeStaticModel& nigiri = Recipe(station, "NIGIRI");  // of two rice
  ASSERT_TRUE(storage.TryReserveRecipeConversion(nigiri, first));
  EXPECT_EQ(Available(station, "RICE"), 1);
  // One free rice is left and the recipe takes two.
  EXPECT_FALSE(storage.TryReserveRecipeConversion(nigiri, second));
  // Five less the two promised leaves three, enough for another nigiri, so a lack of rice can't be
  // the cause of the refusal.
  Stock(station, "RICE", 5);
  EXPECT_FALSE(storage.TryReserveRecipeConversion(nigiri, first)) << "it has one already";

  storage.SolvePickupIngredientsTransfers(first);
  EXPECT_EQ(storage.GetIngredientItemAmount("RICE"), 3);
  storage.SolveRecipeOutputTransfers(first);
  EXPECT_EQ(storage.GetOutputItemAmount("NIGIRI"), 1);

  // Who leaves before he has begun gives all back; afterwards it is lost.
  ASSERT_TRUE(storage.TryReserveRecipeConversion(nigiri, second));
  // The reservation had cut the free rice from 3 to 1; leaving before the pickup brings it back to
  // 3.
  station.OnEmployeeFreeFromZone(second.Id());
  EXPECT_EQ(Available(station, "RICE"), 3);
  ASSERT_TRUE(storage.TryReserveRecipeConversion(nigiri, first));
  storage.SolvePickupIngredientsTransfers(first);
  // After the pickup the two rice are used up, so 1 of 3 remains. No nigiri is added, and the
  // space kept for it must be given free as well.
  station.OnEmployeeFreeFromZone(first.Id());
  EXPECT_EQ(Available(station, "RICE"), 1);
  EXPECT_EQ(storage.GetOutputItemAmount("NIGIRI"), 1);
  EXPECT_TRUE(storage.OutputContainer->TransferOps.IncomingTransfers().empty());
}

TEST_F(Converters, KeepWhatFitsOfARecipeForSeveral) {
  auto& stock = AddStation("STOCK");
  auto& worker = AddWorker(stock);
  auto& storage = *stock.StorageSub;
  // The bonus makes the room that output capacities are shared out from; without it, a capacity of
  // 4 would be cut.
  Get<shell::IBonusesSystem>().UpdateLocalBonus("STOCK", "STORAGE_AMOUNT", "test", 10);
  stock.BehaviourSub->SetOutputCapacity("MAKI", 4, false);
  Stock(stock, "RICE", 9);
  Stock(stock, "FISH", 9);
  // The first batch brings 3. The second would make 6, but the capacity of 4 keeps one of its
  // three, and that must not count as an error.
  for (int made : {3, 4}) {  // three at a time
    ASSERT_TRUE(storage.TryReserveRecipeConversion(Recipe(stock, "MAKI"), worker));
    storage.SolvePickupIngredientsTransfers(worker);
    storage.SolveRecipeOutputTransfers(worker);
    EXPECT_EQ(storage.GetOutputItemAmount("MAKI"), made);
  }
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(Converters, OnDemandMakeWhatIsOrderedAndNobodyMakesYet) {
  auto& station = AddStation("STATION");
  auto& worker = AddWorker(station);
  auto& behaviour = *station.BehaviourSub;
  Stock(station, "RICE", 9);
  // Rice alone is no reason to work as long as nothing is ordered.
  EXPECT_FALSE(worker.ShouldProduce());
  orders.pending = {{"MAKI", 1}, {"MAKI", 1}, {"NIGIRI", 2}};
  auto next = behaviour.TryGetNextRecipeToProduce(worker);
  ASSERT_TRUE(next);
  EXPECT_EQ(next->Id, "NIGIRI_R") << "there is no fish for maki";
  // One rice and one fish for each of the two maki, then two rice for each of the two nigiri. The
  // nine rice in stock aren't taken off the list.
  EXPECT_THAT(behaviour.GetRequiredIngredientsForIncomingRecipes(worker),
              ElementsAre("RICE", "FISH", "RICE", "FISH", "RICE", "RICE", "RICE", "RICE"));

  behaviour.OnWorkerAssignedRecipeToProduce(worker, *next);
  EXPECT_TRUE(worker.ShouldProduce()) << "one of two is in production";
  auto& other = AddWorker(station);
  // Two nigiri are ordered and now two workers have one each, so nothing is left to start.
  behaviour.OnWorkerAssignedRecipeToProduce(other, *next);
  EXPECT_FALSE(worker.ShouldProduce());
  behaviour.OnWorkerFinishedProducingRecipe(worker, *next);
  EXPECT_EQ(orders.updates, 1);
  station.OnEmployeeFreeFromZone(other.Id());
  EXPECT_TRUE(worker.ShouldProduce()) << "who left won't finish his";

  // Orders for the same item are added up: 1 + 1 less the one being made leaves one.
  orders.pending = {{"NIGIRI", 1}, {"NIGIRI", 1}};
  behaviour.OnWorkerAssignedRecipeToProduce(worker, *next);
  EXPECT_TRUE(worker.ShouldProduce()) << "for the second guest";
}

TEST_F(Converters, ContinuousTakeTurnsUpToTheCapacities) {
  auto& stock = AddStation("STOCK");
  auto& worker = AddWorker(stock);
  auto& behaviour = *stock.BehaviourSub;
  Stock(stock, "RICE", 99);
  Stock(stock, "FISH", 99);
  EXPECT_FALSE(worker.ShouldProduce()) << "capacities start at 0";
  Get<shell::IBonusesSystem>().UpdateLocalBonus("STOCK", "STORAGE_AMOUNT", "test", 10);
  // Nigiri takes 6 of the 10 places, so only 4 of the 7 asked for maki remain. With true as the
  // last argument, the amount is taken as it is.
  behaviour.SetOutputCapacity("NIGIRI", 6, false);
  behaviour.SetOutputCapacity("MAKI", 7, false);
  EXPECT_EQ(behaviour.GetOutputCapacity("MAKI"), 4) << "ten in all";
  behaviour.SetOutputCapacity("MAKI", 7, true);
  EXPECT_EQ(behaviour.GetOutputCapacity("MAKI"), 7) << "saved ones come back as they were";
  // Ingredient space follows from the output capacities: 12 rice for the nigiri and 7 for the
  // maki, 19 in all.
  EXPECT_EQ(behaviour.GetIngredientCapacity("RICE"), 2 * 6 + 7);

  std::string made;
  // The recipes are only assigned and never finished, so the turns must take into account what is
  // already in production.
  for (int i = 0; i < 3; ++i) {
    auto next = behaviour.TryGetNextRecipeToProduce(worker);
    ASSERT_TRUE(next);
    made += next->Item->Id + " ";
    behaviour.OnWorkerAssignedRecipeToProduce(worker, *next);
  }
  EXPECT_EQ(made, "NIGIRI MAKI NIGIRI ");
  // A capacity of 0 takes nigiri out of the turns.
  behaviour.SetOutputCapacity("NIGIRI", 0, false);
  EXPECT_EQ(behaviour.TryGetNextRecipeToProduce(worker)->Id, "MAKI_R");
}

TEST_F(Converters, KeepStockAndCapacitiesOverASave) {
  locks.locked = {"MAKI"};  // a zone that loads later unlocks it
  auto& stock = AddStation("STOCK");
  // There is no storage bonus in this test, so the last argument has to be true for the 5 to stay.
  stock.BehaviourSub->SetOutputCapacity("NIGIRI", 5, true);
  stock.StorageSub->OutputContainer->RawData.SetAmount("NIGIRI", 4, false);
  stock.StorageSub->OutputContainer->RawData.SetAmount("MAKI", 2, false);
  Stock(stock, "RICE", 7);
  auto saved = stock.Save();
  // The zone is removed and made anew under the same id, so the amounts below can only come from
  // the save.
  Get<zones::IZonesSystem>().Remove("STOCK");
  auto& again = AddStation("STOCK");
  again.Load(*saved);
  EXPECT_EQ(again.BehaviourSub->GetOutputCapacity("NIGIRI"), 5);
  EXPECT_EQ(again.StorageSub->GetOutputItemAmount("NIGIRI"), 4);
  EXPECT_EQ(again.StorageSub->GetOutputItemAmount("MAKI"), 2);
  EXPECT_EQ(again.StorageSub->GetIngredientItemAmount("RICE"), 7);
}

TEST_F(Converters, SendWorkersForWhatNobodyBringsYet) {
  auto& station = AddStation("STATION");
  auto& first = AddWorker(station);
  auto& second = AddWorker(station);
  orders.pending = {{"NIGIRI", 2}};  // of four rice; each carries three
  Stock(station, "RICE", 1);
  // Four rice are needed and one is there. The first worker takes on all three that are missing,
  // which leaves nothing for the second.
  EXPECT_TRUE(first.ShouldResupply());
  EXPECT_THAT(first.ResupplyList, ElementsAre("RICE", "RICE", "RICE"));
  EXPECT_FALSE(second.ShouldResupply());
  // The list is emptied first, so that only the rice in the worker's hands counts as on its way.
  first.ResupplyList.clear();
  first.Storage->RawData.SetAmount("RICE", 3, false);
  EXPECT_FALSE(second.ShouldResupply()) << "it is on its way to the station";
  first.Storage->Clear();
  EXPECT_TRUE(second.ShouldResupply());
}

TEST_F(Converters, WorkAsFastAsAllThatHelpsAllows) {
  ConverterZoneController& station = AddStation("STATION");
  ConverterWorkerController& cook = AddWorker(station);
  const auto& speed = Get<ConverterBonusesService>();
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(cook), 1);

  people::EmployeeTraitGameStaticModel quick;
  quick.effect = "MODIFY_CONVERTER_SPEED";
  quick.value = 0.25f;
  cook.SetTraits({&quick});
  Get<shell::IBonusesSystem>().UpdateLocalBonus("STATION", "WORK_SPEED", "test", 0.5f);
  FillFromJson(R"({"zones": {"KITCHEN": {"id": "KITCHEN", "controller_type": "ConverterParent"}}})",
               Get<shell::AmbervineGameStaticModel>());
  Get<zones::IZonesSystem>().Create("KITCHEN", "KITCHEN");
  Get<liveops::ITimedBonusesSystem>().ActivateTimedBonus(liveops::ITimedBonusesSystem::KITCHEN, 60,
                                                         2);
  // Zone bonus and worker trait are added to 1, and the timed bonus multiplies the sum: 1.75 * 2 =
  // 3.5.
  EXPECT_FLOAT_EQ(speed.GetSpeedFactor(cook), (0.5f + 1 + 0.25f) * 2);
  const RecipeStaticModel& recipe = *station.RecipesSub->GetRecipeForItemId("NIGIRI");
  // Without the trait of the cook the factor is (1 + 0.5) * 2 = 3, which divides the 5 seconds of
  // the recipe.
  EXPECT_FLOAT_EQ(speed.GetRecipeProductionTimeWithoutWorkerBonus(recipe, station), 5 / 3.0f)
      << "whoever works there";
}

TEST_F(Converters, MakeAnItemWhereTheFirstStationDoes) {
  // Both stations can make nigiri, so the order in which they are added decides. Rice is only an
  // ingredient, and for it there is no converter.
  auto& stock = AddStation("STOCK");
  AddStation("STATION");
  auto& converters = Get<IConvertersService>();
  EXPECT_EQ(converters.GetConverterForItemId("NIGIRI"), &stock);
  EXPECT_FALSE(converters.GetConverterForItemId("RICE"));
}

}  // namespace
}  // namespace ambervine::production
