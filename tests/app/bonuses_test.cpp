/*
 * Checks that each bonus moves the figure it is meant for, and in the right direction. SetUp plays
 * until a guest has an order, a table and somebody attending him, because pay, tips and patience
 * are read from that guest. Tables pair a bonus with a way to read its figure, and loops read it
 * before and after the bonus is set. The remaining tests look at cases with a rule of their own:
 * first levels, the price of a larger team, and tips from unhappy guests.
 */
#include "app/new_game.h"
#include "economy/salaries/salaries_service.h"
#include "economy/statistics/statistics_system.h"
#include "people/clients/clients_services.h"
#include "people/draft/employee_draft_system.h"
#include "people/vehicles/vehicles_system.h"
#include "production/products/products_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/energy/energy_system.h"
#include "zones/room/counter.h"
#include "zones/suppliers/suppliers_zone.h"

namespace ambervine::people {
namespace {

/// Every bonus with the figure that it is there for, while a guest is being served.
class EachBonus : public NewGame {
 protected:
  // Factors for the change: a price that falls from 100 to 80 gives -20 times LESS, which is 20
  // and passes as above zero.
  static constexpr int LESS = -1, MORE = 1;
  struct Figure {
    const char* bonus;
    int way;
    std::function<double()> get;
  };

  void SetUp() override {
    NewGame::SetUp();
    ASSERT_TRUE(engine.RunUntil([this] { return FindServedGuest() != nullptr; }, 120));
    // RunUntil only tells that there is such a guest, so he is looked for once more. No frame runs
    // in between.
    guest = FindServedGuest();
  }
  ClientController* FindServedGuest() {
    for (ClientController* each : Guests()) {
      const auto& order = *each->Order;
      // GetPaid and GetTip dereference the order, so a guest without one must not be chosen.
      if (order.ClientOrder() && !order.AttendingEmployees().empty() && each->Blackboard.Table) {
        return each;
      }
    }
    return nullptr;
  }
  // Really makes the guest pay and returns the difference, so it can be called again and again
  // although the money keeps growing.
  double GetPaid() {
    double before = Money();
    Get<ClientsOrderService>().Pay(*guest, *guest->Order->ClientOrder());
    return Money() - before;
  }
  double GetTip() {
    return Get<ClientsOrderService>().CalculateTip(*guest, *guest->Order->ClientOrder());
  }
  double GetSalaries() { return Get<economy::SalariesCalculatorService>().GetTotalSalariesPrice(); }
  double GetPrice() { return Get<production::IProductsService>().GetItemPrice("NIGIRI_HUMBLE"); }

  ClientController* guest = nullptr;
};

TEST_F(EachBonus, MovesItsFigureTheRightWay) {
  auto& counter = Zone<zones::CounterZoneController>();
  auto& draft = Get<IEmployeeDraftSystem>();
  auto& energy = Get<zones::EnergySystem>();
  auto* station =
      Get<zones::IZonesSystem>().FindFirst<zones::AmbervineZoneController>([](const auto& zone) {
        // A price of zero could not fall, and the strict comparison below would fail.
        return zone.GetRankUpPrice() > 0 && zone.Model().staticModel.zoneType == "Workstation";
      });
  auto* suppliers = Get<zones::IZonesSystem>().FindFirst<zones::SuppliersZoneController>();
  suppliers->BuildInstantly();
  auto getDelivery = [&] {  // as its sheet tells it
    return Get<ui::ZoneAttributesUIModelsService>()
        .GetAttribute(suppliers->Model().id, "SUPPLIER_DURATION")
        .Value;
  };
  // The functions are called in the loop, not here, so each figure is reckoned anew with the bonus
  // of the moment.
  const std::vector<Figure> figures{
      {"SUPPLIER_SPEED", LESS, getDelivery},
      {"SALARIES_PRICE", LESS, [&] { return GetSalaries(); }},
      {"HIRING_PRICE", LESS, [&] { return draft.GetHireCost(draft.Candidates().front()->Id()); }},
      {"ZONE_RANK_UP_MONEY_PRICE", LESS, [&] { return counter.GetRankUpPrice(); }},
      {"WORKSTATION_MONEY_PRICE", LESS, [&] { return station->GetRankUpPrice(); }},
      {"ZONE_BUILD_SPEED", LESS, [&] { return counter.Build->Duration(); }},
      {"NIGIRI_HUMBLE_SELL_PRICE", MORE, [&] { return GetPrice(); }},
      {"WAREHOUSE_SELL_PRICE", MORE,
       [&] {
         return Get<production::IProductsService>().GetItemPriceFromWarehouseSell("NIGIRI_HUMBLE");
       }},
      {"PRODUCE_MONEY", MORE, [&] { return GetPaid(); }},
      {"TIPS_PRICE", MORE, [&] { return GetTip(); }},
      {"PATIENCE_AMOUNT", MORE,
       [&] { return Get<ClientsBonusesService>().GetPatienceBonus(*guest); }},
      {"CLIENTS_SPEED", MORE, [&] { return Get<ClientsDataProvider>().GetClientsMovementSpeed(); }},
      {"MORE_CLIENTS", MORE, [&] { return Get<IVehiclesSystem>().CarsPerMinute(); }},
      {"ENERGY", MORE,
       [&] {
         // The total is brought up to date first, so that it takes in the bonus just set or
         // removed.
         energy.RefreshValues();
         return energy.TotalEnergy();
       }},
  };
  auto& bonuses = Get<shell::IBonusesSystem>();
  for (const Figure& figure : figures) {
    double before = figure.get();
    bonuses.UpdateGlobalBonus(figure.bonus, "test", 1);
    EXPECT_GT((figure.get() - before) * figure.way, 0) << figure.bonus << " from " << before;
    // Taken back under the same name before the next turn: a bonus on prices left standing would
    // also shift what the guest pays.
    bonuses.RemoveBonus(figure.bonus, "test");
  }
}

TEST_F(EachBonus, OfTheStaffDoesSoToo) {
  const std::vector<Figure> figures{
      {"MODIFY_SALARY", MORE, [&] { return GetSalaries(); }},
      {"MODIFY_SALARY_ALL", MORE, [&] { return GetSalaries(); }},
      {"MODIFY_PRODUCE_MONEY", MORE, [&] { return GetPaid(); }},
      {"MODIFY_TIPS", MORE, [&] { return GetTip(); }},
      {"MODIFY_PATIENCE", MORE,
       [&] {
         guest->Patience->RecalculatePatience();
         return guest->Patience->InitialSeconds();
       }},
      {"MODIFY_CLIENT_GENERATION", MORE, [&] { return Get<IVehiclesSystem>().CarsPerMinute(); }},
  };
  EmployeeTraitStaticModel trait;
  trait.rarity = eEmployeeTraitRarity::COMMON;
  for (const Figure& figure : figures) {
    // The staff hold a pointer to this one trait. It is given to them with the value 0 for the
    // first reading, then raised in place to 0.5 for the second, so the trait's value is all that
    // changes between the two.
    trait.effect = figure.bonus;
    trait.value = 0;
    // Everybody gets it, so the one who attends the guest has it too.
    for (EmployeeController* each : Get<IEmployeesSystem>().Employees()) each->SetTraits({&trait});
    double before = figure.get();
    trait.value = 0.5f;
    EXPECT_GT((figure.get() - before) * figure.way, 0) << figure.bonus << " from " << before;
  }
  // The trait lives on this function's stack, so the pointers to it have to go before it does.
  for (EmployeeController* each : Get<IEmployeesSystem>().Employees()) each->SetTraits({});
}

TEST_F(EachBonus, OnBuildingBeginsWithTheSecondLevel) {
  auto* spot =
      Get<zones::IZonesSystem>().FindFirst<zones::AmbervineZoneController>([](const auto& zone) {
        return !zone.IsBuilt() && zone.GetRankUpPrice() > 0 &&
               zone.Model().staticModel.zoneType != "Workstation";
      });
  const float price = spot->GetRankUpPrice();
  Get<shell::IBonusesSystem>().UpdateGlobalBonus("ZONE_RANK_UP_MONEY_PRICE", "test", 0.5f);
  // An exact comparison is right here, as the bonus must not touch the first level's price at all.
  EXPECT_EQ(spot->GetRankUpPrice(), price) << spot->Model().id;
}

TEST_F(EachBonus, OfATeamHasItsPrice) {
  auto& draft = Get<IEmployeeDraftSystem>();
  // The id is kept so that the same candidate is priced both times, before and after the five
  // waiters.
  const int candidate = draft.Candidates().front()->Id();
  const double price = draft.GetHireCost(candidate);
  for (int i = 0; i < 5; ++i) HireWaiter();
  EXPECT_GT(draft.GetHireCost(candidate), price) << "the more work here, the dearer the next one";
}

TEST_F(EachBonus, ForTheWaitersIsLeftByHappyGuestsOnly) {
  auto tips = [&] { return Get<economy::StatisticsSystem>().GetFloat("TIPS"); };
  auto eat = [&] { Get<ClientsEventsEmitter>().OnClientConsumedProducts(*guest); };
  // Begins with fresh patience, so the first meal is that of a happy guest and must leave a tip.
  guest->Patience->RecalculatePatience();
  eat();
  const float tip = tips();
  EXPECT_GT(tip, 0);
  guest->Patience->OnProductDelayed();
  // Uses up 99 of every 100 seconds left: the guest is as good as out of patience, but his time
  // has not run out.
  guest->Patience->Tick(guest->Patience->SecondsLeft() * 0.99f);
  // Twenty meals, so that even a tip left now and then would show in the sum.
  for (int i = 0; i < 20; ++i) eat();
  EXPECT_EQ(tips(), tip);
}

}  // namespace
}  // namespace ambervine::people
