/*
 * Checks the store of resource amounts and the tables that turn an amount into a price. Init loads
 * definitions, sets the amounts they begin with and settles which resource is the premium one;
 * Store, Spend and Set then change amounts by id. The price functions are static and need only a
 * table, which CalculateConversionToPremium takes from the resource's definition.
 */
#include <gtest/gtest.h>

#include "engine/records/json_node.h"
#include "rules/resources/resources_warehouse.h"

namespace ambervine::rules {
namespace {

constexpr int kMost = 2147483647;

TEST(Resources, AmountsChangeOnlyByWhatIsThere) {
  ResourcesWarehouse store;
  EXPECT_EQ(store.Get("wood"), 0);
  EXPECT_FALSE(store.Spend("wood", 1));
  // An unknown resource counts as 0, so spending nothing of it succeeds.
  EXPECT_TRUE(store.Spend("wood", 0));
  EXPECT_TRUE(store.Store("wood", 5));
  // Negative amounts are refused both ways, otherwise spending -1 would add one.
  EXPECT_FALSE(store.Spend("wood", -1));
  EXPECT_FALSE(store.Store("wood", -1));
  EXPECT_FALSE(store.Spend("wood", 6));
  EXPECT_EQ(store.Get("wood"), 5);
  EXPECT_TRUE(store.Store("wood", kMost));
  EXPECT_EQ(store.Get("wood"), kMost) << "a sum stops at the limit";
}

TEST(Resources, LoadingDefinitionsBeginsAnew) {
  ResourcesWarehouse store;
  EXPECT_EQ(store.GetPremiumId(), "");
  store.Init(R"([{"id": "gems", "initial": 7, "premium": true}, {"id": "wood", "initial": 3}])");
  store.Set("gems", 100);
  store.Set("stone", 9);
  EXPECT_EQ(store.GetPremium(), 100);
  // Gems go back from 100 to their initial 8, while stone, which has no definition, keeps its 9.
  store.Init(R"([{"id": "gems", "initial": 8, "premium": true}])");
  EXPECT_EQ(store.GetPremium(), 8);
  EXPECT_EQ(store.Get("stone"), 9);
  EXPECT_TRUE(store.GetDefinition("wood"));
  // The first entry is valid, but the second spoils the whole load, so gems stay at 8 and don't
  // become 1.
  EXPECT_THROW(store.Init(R"([{"id": "gems", "initial": 1}, 5])"), JsonError);
  EXPECT_EQ(store.GetPremium(), 8);
}

TEST(Resources, PricesFollowTheirTables) {
  const std::vector<int> times{60, 3600, 86400}, prices{1, 20, 200};
  struct Case {
    int amount, stepped, interpolated;
  };
  // Stepped prices are those of the last threshold reached. Interpolated ones are rounded up: 1830
  // lies halfway from 60 to 3600, so 1 + 19 / 2 = 10.5 gives 11. Past the end the last slope goes
  // on: 200 + 180 * 3600 / 82800 is about 207.8, which gives 208.
  for (const Case& one : std::initializer_list<Case>{{30, 0, 1},
                                                     {59, 0, 1},
                                                     {60, 1, 1},
                                                     {61, 1, 2},
                                                     {1830, 1, 11},
                                                     {3600, 20, 20},
                                                     {3601, 20, 21},
                                                     {45000, 20, 110},
                                                     {86400, 200, 200},
                                                     {90000, 200, 208}}) {
    EXPECT_EQ(ResourcesWarehouse::ValueByRange(one.amount, times, prices), one.stepped)
        << one.amount;
    EXPECT_EQ(ResourcesWarehouse::InterpolatedValueByRange(one.amount, times, prices),
              one.interpolated)
        << one.amount;
  }
  // Of equal thresholds the last one counts.
  EXPECT_EQ(ResourcesWarehouse::ValueByRange(150, {0, 100, 100}, {1, 2, 3}), 3);
  EXPECT_EQ(ResourcesWarehouse::ValueByRange(50, {100, 0}, {5, 7}), 0);
  EXPECT_EQ(ResourcesWarehouse::ValueByRange(9, {1, 2}, {5}), 0);
  EXPECT_EQ(ResourcesWarehouse::InterpolatedValueByRange(30, {60}, {5}), 3);
  EXPECT_EQ(ResourcesWarehouse::InterpolatedValueByRange(60, {60}, {5}), 0);
  EXPECT_EQ(ResourcesWarehouse::InterpolatedValueByRange(kMost, {1, 2}, {1, kMost}), kMost);
}

TEST(Resources, WhatIsUnknownCantBeBought) {
  ResourcesWarehouse store;
  store.Init(R"([{"id": "wood", "premium_conversion_range": [1], "premium_conversion_value": [4]},
                 {"id": "money"}])");
  EXPECT_EQ(store.CalculateConversionToPremium("wood", 500), 4);
  EXPECT_EQ(store.CalculateConversionToPremium("wood", -1), 0);
  EXPECT_EQ(store.CalculateConversionToPremium("none", 500), 0);
  EXPECT_EQ(store.CalculateConversionToPremium("money", 500), 0);
  // An undefined resource costs the most there is instead of nothing.
  EXPECT_EQ(store.CalculateConversionToPremium("stone", 500), kMost);
}

}  // namespace
}  // namespace ambervine::rules
