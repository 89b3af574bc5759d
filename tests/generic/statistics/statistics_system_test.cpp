/*
 * Checks where StatisticsSystem looks for a value and how it changes one. The fixture puts a
 * record with the value 10 straight into the dynamic model before it fetches the system, and the
 * tests then ask for that record, for an unknown one, and for one registered in the warehouse
 * under the same id.
 */
#include "generic/statistics/statistics_system.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "kernel/data/game_dynamic_model.h"

namespace ambervine::generic {
namespace {

class ServerStatistics : public testing::Test {
 protected:
  static std::shared_ptr<kernel::StatisticsDynamicModel> Record(int value, const char* message) {
    auto record = std::make_shared<kernel::StatisticsDynamicModel>();
    record->int_value = value;
    record->string_value = message;
    return record;
  }
  static StatisticsSystem& StatisticsOf(Container& services) {
    services.Single<kernel::GameDynamicModel>();
    services.Install<DIStatisticsSystemInstaller>();
    services.Get<kernel::GameDynamicModel>().statistics.Put("VICTORIES", Record(10, ""));
    return services.Get<StatisticsSystem>();
  }

  Engine engine;
  StatisticsSystem& statistics = StatisticsOf(engine.Services());
};

TEST_F(ServerStatistics, ProgressOnlyGrows) {
  struct Step {
    int added, value;
  };
  // The steps build on each other. A negative amount is ignored, 10 + 7 gives 17, and 17 plus the
  // largest int stays at the largest int and doesn't overflow.
  for (const Step& it : {Step{-5, 10}, {0, 10}, {7, 17}, {2147483647, 2147483647}}) {
    statistics.AddProgress("VICTORIES", it.added);
    EXPECT_EQ(statistics.GetProgressValue("VICTORIES", 0), it.value);
  }
}

TEST_F(ServerStatistics, AnUnknownOneGivesTheDefaultAndTakesNothing) {
  EXPECT_EQ(statistics.GetProgressValue("DEFEATS", 3), 3);
  EXPECT_EQ(statistics.GetProgressMessage("DEFEATS", "none yet"), "none yet");
  // Reading an unknown statistic gives the caller's default, but adding to it throws and doesn't
  // create it.
  EXPECT_THROW(statistics.AddProgress("DEFEATS", 1), std::invalid_argument);
  // The record exists, so its own text is returned: neither the default nor its number, 10.
  EXPECT_EQ(statistics.GetProgressValueAsString("VICTORIES", "none yet"), "") << "no number either";
}

TEST_F(ServerStatistics, ARegisteredOneComesFirst) {
  // Registered after the system was made and found all the same. Its 4 hides the model's 10 under
  // the same id.
  engine.Services().Get<kernel::IWarehouse<Statistic>>().Register(
      "VICTORIES", std::make_shared<Statistic>(Record(4, "four")));
  EXPECT_EQ(statistics.GetProgressValue("VICTORIES", 0), 4);
  EXPECT_EQ(statistics.GetProgressMessage("VICTORIES", ""), "four");
}

TEST_F(ServerStatistics, ANewNameIsTheModelsOnly) {
  auto record = Record(1, "");
  record->id = "VICTORIES";
  Statistic statistic(record);
  EXPECT_EQ(statistic.GetId(), "VICTORIES");
  // The statistic holds the same record as the test, so a new id written through to it would show
  // up in the last check.
  statistic.SetId("WINS");
  EXPECT_EQ(statistic.GetId(), "WINS");
  EXPECT_EQ(record->id, "VICTORIES");
}

}  // namespace
}  // namespace ambervine::generic
