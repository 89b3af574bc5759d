/*
 * Checks values and signals that tell their subscribers of changes, and a random source that
 * repeats itself for equal seeds.
 */
#include <set>

#include <gtest/gtest.h>

#include "engine/base/observable.h"
#include "engine/base/random.h"

namespace ambervine {
namespace {

TEST(Observable, TellsItsValueAtOnceAndThenEveryChange) {
  Observable<int> gold(5);
  std::vector<int> heard;
  Subscription subscription = gold.Subscribe([&](int value) { heard.push_back(value); });
  // Setting the value it already has tells nobody, so 5 is heard once, from subscribing.
  gold.Set(5);
  gold.Set(7);
  subscription.End();
  gold.Set(9);
  EXPECT_EQ(heard, (std::vector{5, 7}));
}

TEST(Signal, HandlersMayComeAndGoWhileItIsHeard) {
  Signal<> bell;
  std::string heard;
  Subscription second, late;
  Subscription first = bell.Subscribe([&] {
    // The first handler ends the second before its turn, ends itself and adds a third, all during
    // one Notify. The second is then skipped, and the third is first heard at the next Notify.
    heard += "1";
    second.End();
    first.End();
    late = bell.Subscribe([&] { heard += "3"; });
  });
  second = bell.Subscribe([&] { heard += "2"; });
  bell.Notify();
  EXPECT_EQ(heard, "1");
  bell.Notify();
  EXPECT_EQ(heard, "13");
}

TEST(Random, WholeNumbersExcludeTheUpperBoundAndFractionsIncludeBothEnds) {
  Random random(7);
  std::set<int> seen;
  for (int i = 0; i < 1000; ++i) seen.insert(random.Range(-1, 2));
  EXPECT_EQ(seen, (std::set{-1, 0, 1}));
  // An empty range answers its lower bound.
  EXPECT_EQ(random.Range(4, 4), 4);
  EXPECT_EQ(random.Range(2.0f, 2.0f), 2.0f);
  Random again(7), other(8);
  // Seeding again must forget the thousand numbers drawn before, so that this source agrees with a
  // new one of the same seed.
  random.Seed(7);
  int first = random.Range(0, 1 << 30);
  EXPECT_EQ(first, again.Range(0, 1 << 30));
  EXPECT_NE(first, other.Range(0, 1 << 30));
}

}  // namespace
}  // namespace ambervine
