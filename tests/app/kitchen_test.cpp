/*
 * Plays short kitchen scenes in a running game: orders, warehouse stock and a hired cook are set
 * by hand, the engine is run for some seconds, and then dishes, stocks or gauges are compared.
 * Inputs change only between runs, so a result belongs to the stretch just played.
 */
#include <glm/geometric.hpp>

#include "app/kitchen_fixture.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/view/marks.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "ui/orders/orders_ui_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/warehouse/smart_storage.h"

namespace ambervine::app {
namespace {

TEST_F(TheKitchen, CooksWhatIsOrderedOfWhatTheWarehouseHas) {
  ASSERT_TRUE(station && warehouse);
  int cook = HireCook();
  orders.pending = {{"NIGIRI_HUMBLE", 2}};
  engine.RunFor(20);
  EXPECT_EQ(Made(), 0) << "there is no rice";
  EXPECT_TRUE(services->Get<ui::OrdersUIService>().IsAnyCookWaiting());
  warehouse->TryAddAmount("RICE", 5);
  EXPECT_TRUE(engine.RunUntil([this] { return Made() == 2; }, 120));
  orders.pending.clear();
  engine.RunFor(20);
  EXPECT_EQ(Made(), 2);
  EXPECT_FALSE(services->Get<ui::OrdersUIService>().IsAnyCookWaiting());
  // Rice may lie in the warehouse or at the station, so both are summed: 5 brought, less 1 for
  // each of 2 dishes, leaves 3.
  EXPECT_EQ(warehouse->GetItemAmount("RICE") + station->StorageSub->GetIngredientItemAmount("RICE"),
            3);
  auto* worker = dynamic_cast<production::ConverterWorkerController*>(
      services->Get<people::IEmployeesSystem>().Find(cook));
  ASSERT_TRUE(worker);
  // Rice still in his hands would be missing from the sum above.
  EXPECT_TRUE(worker->Storage->RawData.IsEmpty());
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

TEST_F(TheKitchen, ShowsNoDishThatNobodyMakes) {
  auto* cook = dynamic_cast<production::ConverterWorkerController*>(
      services->Get<people::IEmployeesSystem>().Find(HireCook()));
  orders.pending = {{"NIGIRI_HUMBLE", 2}};
  // Enough for one of the two dishes, so he runs dry with an order still open.
  warehouse->TryAddAmount("RICE", 1);
  EXPECT_TRUE(engine.RunUntil([&] { return cook->WorkerModel().RecipeToProduce != nullptr; }, 60));
  EXPECT_TRUE(engine.RunUntil([this] { return Made() == 1; }, 60));
  engine.RunFor(5);
  EXPECT_EQ(cook->WorkerModel().RecipeToProduce, nullptr) << "he waits for rice";
}

TEST_F(TheKitchen, FillsUpItsStocksOnlyWhereTheyAre) {
  auto& research = services->Get<economy::IInvestigationsSystem>();
  research.TryFinishInvestigation("INV_NIGIRI_KAPPA_RECIPE");
  services->Get<economy::StatisticsSystem>().SetInt("COLLECT_RAW_MATERIALS_CUCUMBER", 1);
  auto& stocks = *station->AutoRestockSub;
  research.TryFinishInvestigation(stocks.InvestigationRequiredID());
  const auto items = stocks.AvailableItemIds();
  ASSERT_GE(items.size(), 2u);
  for (const std::string& item : items) stocks.SetAmountForItem(item, 1);
  warehouse->TryAddAmount(items[1], 5);  // the first one is out
  auto* cook = dynamic_cast<production::ConverterWorkerController*>(
      services->Get<people::IEmployeesSystem>().Find(HireCook()));
  // The run stops as soon as he has taken something, so his distance is measured at that moment.
  ASSERT_TRUE(engine.RunUntil([&] { return warehouse->GetItemAmount(items[1]) < 5; }, 60));
  Vector3 way = cook->BaseView()->Position() - warehouse->AmbervineView()->Object().Position();
  EXPECT_LT(glm::length(way), 3) << "he takes them out of the warehouse, not from afar";
}

TEST_F(TheKitchen, ShowsHowLongItIsBoosted) {
  auto& bonuses = services->Get<liveops::ITimedBonusesSystem>();
  auto boost = [&] { bonuses.ActivateTimedBonus(liveops::ITimedBonusesSystem::KITCHEN, 10, 1.5f); };
  // Gives 0 both for an empty bar and for none; the caption is matched by the factor 1.5 of the
  // boost.
  auto shown = [&](double seconds) {
    engine.RunFor(seconds);
    for (const auto& bar : engine.scenes.FindAll<Gauge>()) {
      if (bar->IsEnabled() && bar->caption.starts_with("x1.5")) return bar->value;
    }
    return 0.0f;
  };
  EXPECT_EQ(shown(1), 0);
  boost();
  EXPECT_NEAR(shown(5), 0.5f, 0.1f);
  boost();
  // Five seconds were left and ten are added: 14 remain after this second, 4 after the next ten,
  // none after six more.
  EXPECT_GT(shown(1), 0.9f) << "it lasts longer";
  EXPECT_GT(shown(10), 0);
  EXPECT_EQ(shown(6), 0);
}

}  // namespace
}  // namespace ambervine::app
