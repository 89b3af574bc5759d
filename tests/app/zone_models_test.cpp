/*
 * Checks the texts, states and figures that the zone screens are given, without opening a screen.
 * Each test takes its services from a new game, changes bonuses, levels, statistics or money in
 * the game's systems, and asks the model services what they now say. The models are snapshots, so
 * a test has to ask again after each change.
 */
#include <gmock/gmock.h>

#include "app/new_game.h"
#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/statistics/statistics_system.h"
#include "kernel/data/record_table.h"
#include "shell/bonuses/bonuses_system.h"
#include "ui/kit/text_lines.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/requirements_ui_model_service.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "ui/zones/products/product_info_service.h"
#include "ui/zones/products/station_products_service.h"
#include "zones/data/zone_records.h"
#include "zones/energy/energy_system.h"

namespace ambervine::ui {
namespace {

constexpr const char* kTable = "S01_TABLE_02";  // stands there from the beginning
constexpr const char* kTableMoney = "S01_TABLE_02_PRODUCE_MONEY";

using ZoneModels = people::NewGame;

TEST_F(ZoneModels, CountBonusesAndSpeedsInWhatTheyWrite) {
  auto& bonuses = Get<shell::IBonusesSystem>();
  for (const auto& [id, bonus] :
       std::initializer_list<std::pair<const char*, float>>{{"SEATS_AMOUNT", 1},
                                                            {"ORDER_SPEED", 0.25f},
                                                            {"WORK_SPEED", 0.25f},
                                                            {"WATER_GENERATION_COOLDOWN", 10},
                                                            {"WATER_GENERATION_SPEED", 1}}) {
    bonuses.UpdateLocalBonus(kTable, id, "test", bonus);
  }
  struct Case {
    const char *id, *value, *change;
  };
  // The change is what the next level would add. The order time is 1.5 seconds and is written as
  // 1, so seconds are cut and not rounded. An attribute that the screens don't know gives an empty
  // value and a change of +0%, not an error.
  for (const Case& each : {
           Case{"SEATS_AMOUNT", "3", "+0"},
           Case{"ORDER_DURATION", "1<size=75%>s</size>", ""},  // 1.5 s
           Case{"WATER_GENERATION_COOLDOWN", "5<size=75%>s</size>", "5<size=75%>s</size>"},
           Case{"PRODUCE_SPEED", "", "+0%"},  // screens of zones don't know it
       }) {
    AttributeUIModel line = Get<ZoneAttributesUIModelsService>().GetAttribute(kTable, each.id);
    EXPECT_EQ(line.FormattedValue, each.value) << each.id;
    EXPECT_EQ(line.DiffFormattedValue, each.change) << each.id;
  }
}

TEST_F(ZoneModels, NameEveryFigureThatABonusCanRaise) {
  using Attributes = kernel::GameTable<zones::GameZoneAttributeStaticModel>;
  Container& services = engine.scenes.Find("Game")->Services();
  // Goes through the table itself, so a row added later without a name, an icon or a width fails
  // here under its own id.
  for (const auto& [id, row] : services.Get<Attributes>("zoneAttributes")) {
    AttributeUIModel line = Get<ZoneAttributesUIModelsService>().GetAttribute(kTable, id);
    EXPECT_FALSE(line.Name.empty() || line.Icon.empty() || line.IconPreferredWidth <= 0) << id;
  }
}

TEST_F(ZoneModels, LetAnImprovementWaitForTheNextLevelOfItsZone) {
  auto& improvements = Get<ImprovementsUIModelService>();
  EXPECT_THAT(improvements.GetInProgressImprovementsIDs(kTable), testing::ElementsAre(kTableMoney));
  ASSERT_TRUE(improvements.LevelUp(kTableMoney));
  EXPECT_THAT(improvements.GetInProgressImprovementsIDs(kTable), testing::IsEmpty());
  ZoneImprovementUIModel button = improvements.GetImprovementsForZone(kTable).at(0);
  // The state means full for this level of the table; the required type and level name what opens
  // the next step.
  EXPECT_EQ(button.state, eZoneImprovementState::MAXED);
  EXPECT_EQ(button.requiredType, "Zone");
  EXPECT_EQ(button.requiredLevel, 2);
  Get<zones::IZonesSystem>().Find(kTable)->LevelUp();
  // The button is a copy from before the new level, so it has to be fetched again.
  button = improvements.GetImprovementsForZone(kTable).at(0);
  EXPECT_EQ(button.state, eZoneImprovementState::UPGRADEABLE);
  EXPECT_EQ(button.requiredType, "");
}

TEST_F(ZoneModels, AskForTheEnergyThatAnImprovementTakesAnew) {
  auto& improvement = *Get<economy::IImprovementsSystem>().GetImprovement(kTableMoney);
  // Writes into the static data in place, so that the first step takes 12 of the 20 energy and the
  // second asks for 40.
  auto& tiers = const_cast<economy::ImprovementStaticModel&>(improvement.StaticModel()).Tiers;
  tiers[0].EnergyConsumed = 12;  // of 20
  tiers[1].EnergyConsumed = 40;
  // The energy system works with sums of its own, so it has to count again after the tiers have
  // changed.
  Get<zones::EnergySystem>().RefreshValues();
  auto needs = [this] {
    return Get<RequirementsUIModelService>().GetImprovementRequirementsInfoUIModel(kTableMoney);
  };
  EXPECT_TRUE(needs().empty());
  ASSERT_TRUE(Get<ImprovementsUIModelService>().LevelUp(kTableMoney));
  ASSERT_EQ(needs().size(), 2u);  // the next level of the table, too
  int used = Get<zones::EnergySystem>().UsedEnergy();
  // Going from 12 to 40 takes 28 more, and what is still free is taken off. With 12 of the 20 in
  // use, for example, 8 are free and 20 are missing. The figure is the gap, not the whole 40.
  EXPECT_EQ(needs()[0].ExtraRequiredEnergy, 28 - (20 - used));
}

TEST_F(ZoneModels, NameTheBuilderWhoIsFreeFirst) {
  Get<economy::ICurrencyService>().MoneyController().SetAmount(1200);
  auto& zones = Get<ZonesUIModelService>();
  EXPECT_FALSE(zones.GetBusyBuilder());
  // Both builders get work. The table is ready before the generator, so the model must name the
  // table although it began second.
  ASSERT_TRUE(zones.LevelUpZone("S01_ENERGY_GENERATOR"));
  ASSERT_TRUE(zones.LevelUpZone("S01_TABLE_01"));  // takes 5 s
  auto builder = zones.GetBusyBuilder();
  ASSERT_TRUE(builder);
  EXPECT_EQ(builder->zone.zoneId, "S01_TABLE_01");
  // None of the 2 builders is free, hence the 0 in front.
  EXPECT_EQ(builder->formattedBuilders, "0" + ui::OfWhole("honeyDeep", "2"));
  double money = Money();
  EXPECT_FALSE(zones.LevelUpZone("S01_TABLE_03")) << "nobody is free";
  EXPECT_EQ(Money(), money);
}

TEST_F(ZoneModels, SayWhatGuestsPayOnTheButtonOfADishToo) {
  auto dish = [this] {
    return Get<StationProductsService>().GetDishes("S01_KITCHEN_CONVERTER__NIGIRI").at(0);
  };
  std::string before = dish().price;
  // The bonus goes to a table and not to the counter that makes the dish, because the price on the
  // button includes what guests pay at their tables.
  Get<shell::IBonusesSystem>().UpdateLocalBonus(kTable, "PRODUCE_MONEY", "test", 10);
  EXPECT_NE(dish().price, before);
  EXPECT_EQ(dish().price, Get<ProductInfoService>().GetProduct(dish().productId)->price);
}

TEST_F(ZoneModels, SayWhatIsMissingAndWhereItIsToBeHad) {
  auto& needs = Get<RequirementsUIModelService>();
  auto& statistics = Get<economy::StatisticsSystem>();
  // Picks the need that begins with "Cook" and returns a copy. If there is none, the empty model
  // fails the comparison of the name instead of breaking the test off.
  auto sauces = [&]() -> RequirementsInfoUIModel {
    for (auto& need : needs.GetItemRequirementsInfoUIModel("MAKI_DRAGON")) {
      if (need.Name.starts_with("Cook")) return need;
    }
    return {};
  };
  EXPECT_EQ(sauces().Name, "Cook 4 × Soya sauce");
  EXPECT_EQ(sauces().RequiredRawType, "Zone");
  EXPECT_EQ(sauces().RequiredId, "S01_KITCHEN_CONVERTER__SAUCE");
  // 3 of the 4 sauces are now cooked, so the text has to ask for the 1 that is left and not for
  // the whole number.
  statistics.AddInt("PRODUCE_MANUFACTURED_OF_TYPE_SOYA_SAUCE", 3);
  EXPECT_EQ(sauces().Name, "Cook 1 × Soya sauce");
  auto elsewhere = needs.GetInvestigationsRequirementsInfoModel("INV_GUNKAN_WAKAME_RECIPE");
  ASSERT_EQ(elsewhere.size(), 1u);
  EXPECT_EQ(elsewhere[0].Name, "Build the dining room by the sea");
  // The need is named although no button can lead there from this restaurant.
  EXPECT_FALSE(elsewhere[0].HasWay());
}

}  // namespace
}  // namespace ambervine::ui
