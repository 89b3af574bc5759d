/*
 * Checks how a stat adds up its base value and the modifiers of named sources, and how a modifier
 * is written as text.
 */
#include "shell/bonuses/stat.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace ambervine::shell {
namespace {

TEST(Stats, EachSourceHasOneShare) {
  LogCapture log;
  StatsController stats;
  Stat& stat = stats.GetStat("SPEED");
  int changes = 0;
  // Four calls count: A added, A replaced, B added, A removed. The refused A, the unknown C and
  // the base value don't.
  auto changed = stat.onModifierChanged.Subscribe([&](auto&, auto&, auto) { ++changes; });
  stat.AddOrReplaceModifier("A", 0.1f);
  stat.AddOrReplaceModifier("A", 0.3f);
  stat.AddModifier("A", 9);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#STATS# tried to add a modifier that already existed"));
  stat.AddModifier("B", 0.2f);
  stat.RemoveModifier("A");
  stat.RemoveModifier("C");
  stat.SetBaseValue(1);
  // 1 + 0.2, as just B is left.
  EXPECT_FLOAT_EQ(stats.GetStat("SPEED").TotalValue(), 1.2f);
  EXPECT_FLOAT_EQ(stat.CalculateTotal(2), 2.2f);
  EXPECT_EQ(changes, 4);
}

TEST(Stats, ModifiersShowTheirSign) {
  EXPECT_EQ(FormatModifier(0.5f), "+0.5");
  EXPECT_EQ(FormatModifier(-0.5f), "-0.5");
  EXPECT_EQ(FormatModifier(0), "0");
}

}  // namespace
}  // namespace ambervine::shell
