/*
 * Follows one timed bonus through activation, extension, saving, loading and its end, by ticks
 * alone. An emitter in the container writes down the starts and ends, so their order can be
 * compared at the finish.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/records/json.h"
#include "liveops/bonuses/timed_bonuses_system.h"

namespace ambervine::liveops {
namespace {

struct Timers final : ITimedBonusesEventsEmitter {
  void OnTimedBonusStarted(const std::string& id) override { heard += "+" + id + " "; }
  void OnTimedBonusFinished(const std::string& id) override { heard += "-" + id + " "; }
  std::string heard;
};

TEST(TimedBonuses, LastLongerWhenTheyAreGivenAgain) {
  Engine engine;
  Timers timers;
  engine.Services().Install<TimedBonusesInstaller>();
  engine.Services().Instance<ITimedBonusesEventsEmitter>(timers);
  auto& bonuses = engine.Services().Get<TimedBonusesSystem>();
  EXPECT_EQ(bonuses.GetTimedBonusValue("MONEY"), 1);
  bonuses.ActivateTimedBonus("MONEY", 300, 2);
  bonuses.Tick(100);
  // 200 of the 300 seconds are left, and 300 more make a base of 500. The value stays 2, not 3.
  bonuses.ActivateTimedBonus("MONEY", 300, 3);
  EXPECT_EQ(bonuses.GetTimedBonusValue("MONEY"), 2);
  EXPECT_EQ(bonuses.GetTimedBonusBaseDuration("MONEY"), 500);
  bonuses.Tick(400);

  Value saved = FromJson<Value>(ToJson(bonuses.GenerateSaveModel()));
  bonuses.Initialize();
  bonuses.LoadSaveModel(saved);
  // An empty save leaves the bonus that was just loaded as it is, with 500 - 400 = 100 seconds
  // left.
  bonuses.LoadSaveModel({});
  EXPECT_EQ(bonuses.GetTimedBonusDuration("MONEY"), 100);
  EXPECT_EQ(bonuses.GetTimedBonusBaseDuration("MONEY"), 500) << "the bar goes on where it was";
  bonuses.Tick(100);
  EXPECT_EQ(bonuses.GetTimedBonusValue("MONEY"), 1);
  EXPECT_EQ(timers.heard, "+MONEY +MONEY +MONEY -MONEY ");
}

}  // namespace
}  // namespace ambervine::liveops
