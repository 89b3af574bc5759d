/*
 * Checks how a choice of amounts keeps to its limit when one of them is set, and how it reports
 * what changed. The constructor takes the stored amounts, the limit and whether that limit is
 * shared by all.
 */
#include "ui/zones/amounts/amount_choice.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace ambervine::ui {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(AmountChoice, TakesWhatIsTooMuchFromTheLargestOthers) {
  struct Case {
    std::vector<int> stored;
    int moved, amount;
    std::vector<int> chosen;
  };
  // Setting A to 7 makes 13 of 10. The 3 too many are taken one by one from the larger of the
  // others: B, C, then B again, which leaves 1 and 2. Lowering A, as in the last case, gives
  // nothing to the others.
  const Case cases[] = {{{4, 3, 3}, 0, 7, {7, 1, 2}},
                        {{5, 5, 0}, 2, 4, {3, 3, 4}},
                        {{6, 4, 0}, 0, 8, {8, 2, 0}},
                        {{4, 3, 3}, 1, 10, {0, 10, 0}},
                        {{4, 3, 3}, 0, 1, {1, 3, 3}}};
  const std::string ids[] = {"A", "B", "C"};
  for (const Case& each : cases) {
    AmountChoice::Amounts stored;
    for (int i = 0; i < 3; ++i) stored.emplace_back(ids[i], each.stored[i]);
    AmountChoice choice(stored, 10, true);
    choice.Set(ids[each.moved], each.amount);
    EXPECT_THAT((std::vector<int>{choice.Get("A"), choice.Get("B"), choice.Get("C")}),
                testing::ElementsAreArray(each.chosen));
  }
}

TEST(AmountChoice, NamesLoweredAmountsBeforeRaisedOnes) {
  AmountChoice choice({{"A", 2}, {"B", 6}, {"C", 0}}, 8, true);
  choice.Set("A", 6);
  // Applied in this order the total goes from 8 to 4 and back to 8; with A first it would pass
  // through 12.
  EXPECT_THAT(choice.GetChanges(), ElementsAre(Pair("B", 2), Pair("A", 6)));
  choice.Set("A", 2);
  choice.Set("B", 6);
  EXPECT_FALSE(choice.HasChanges()) << "all is as it was";
}

TEST(AmountChoice, LeavesLimitsOfTheirOwnAlone) {
  AmountChoice choice({{"A", 60}, {"B", 60}}, 60, false);
  choice.Set("A", 30);
  EXPECT_EQ(choice.Total(), 90);
}

}  // namespace
}  // namespace ambervine::ui
