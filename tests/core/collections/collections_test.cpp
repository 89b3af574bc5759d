/*
 * Checks the rules of the small containers and helpers: what order they keep, which duplicates
 * they refuse, and whether a missing element leads to an exception, to false or to a default
 * value.
 */
#include <gtest/gtest.h>

#include "core/collections/binary_tree.h"
#include "core/collections/expirable_partial_unique_list.h"
#include "core/collections/extensions.h"
#include "core/collections/priority_queue.h"
#include "core/text/string_extensions.h"
#include "engine/base/table.h"

namespace ambervine::core {

// The mixed case matters below: "red" must find RED and "GREEN" must find green.
enum class eColor { NONE, RED, green };
ENUM_NAMES(eColor, NONE, RED, green);

namespace {

TEST(PriorityQueue, GivesOutTheSmallestFirst) {
  PriorityQueue<int> queue([](int a, int b) { return a - b; }, 2);
  queue.EnqueueArray({5, 3, 8, 3});
  EXPECT_EQ(queue.ToString(), "[3,3,5,8]");
  EXPECT_EQ(queue.length(), 4);
  // The fifth call meets an empty queue and gets the default value, 0.
  for (int expected : {3, 3, 5, 8, 0}) EXPECT_EQ(queue.Dequeue(), expected);
  queue.Enqueue(1).Clear();
  EXPECT_TRUE(queue.IsEmpty());
  EXPECT_EQ(queue.ToString(), "[]");
}

struct Watch : kernel::ITimeProvider {
  int now = 100;
  int Time() const override { return now; }
};

TEST(ExpirableList, KnowsHowFreshItsElementsAre) {
  Watch watch;
  ExpirablePartialUniqueList<std::string> list(watch, 60);
  list.Add("a");
  EXPECT_THROW(list.Add("a"), DuplicateItemException);
  EXPECT_EQ(list.Count(), 1);
  EXPECT_TRUE(list.IsPartial("a"));
  list.SetAsComplete("a");
  EXPECT_TRUE(list.IsComplete("a"));
  // Added at 100 with 60 to live: at 159 one is left, and at 160 the time is up. SetAsUpdated then
  // starts the 60 again from 160.
  watch.now = 159;
  EXPECT_FALSE(list.IsExpired("a"));
  watch.now = 160;
  EXPECT_TRUE(list.IsExpired("a"));
  list.SetAsUpdated("a");
  EXPECT_EQ(list.CalculateTimeToExpire("a"), 60);
  // Asking about an unknown element throws, while removing one just returns false.
  EXPECT_THROW(list.IsExpired("b"), ItemNotFoundException);
  EXPECT_FALSE(list.Remove("b"));
  list.Add("b");
  // "b" already stands at index 1, so it cannot also take index 0; putting "c" there replaces "a"
  // and moves nothing.
  EXPECT_THROW(list.Set(0, "b"), DuplicateItemException);
  list.Set(0, "c");
  EXPECT_FALSE(list.Contains("a"));
  EXPECT_EQ(list.IndexOf("b"), 1);
}

TEST(BinaryTree, RefusesDuplicates) {
  BinaryTree<int> tree;
  for (int element : {5, 3, 8}) tree.Insert(element);
  EXPECT_THROW(tree.Insert(3), DuplicateItemException);
  // 5 went in first, with a smaller and a larger element after it that must both survive. A count
  // of 2 also shows that the refused 3 was not added.
  tree.Remove(5);
  EXPECT_EQ(tree.Count(), 2);
  // Caught by hand because the message is checked as well, with the element put right behind the
  // text.
  try {
    tree.Remove(4);
    ADD_FAILURE();
  } catch (const ItemNotFoundException& error) {
    EXPECT_STREQ(error.what(), "Not found4");
  }
  tree.RemoveMin();
  EXPECT_EQ(tree.FindMin(), 8);
  EXPECT_EQ(tree.Find(7), 0);
}

TEST(Extensions, SequencesAndTables) {
  Random random(5);
  std::vector<int> numbers{1, 2, 3};
  EXPECT_EQ(EnumerableExtensions::ToReadableString(numbers, ", "), "1, 2, 3");
  EXPECT_EQ(EnumerableExtensions::ToReadableString(std::vector<int>(), ","), "[]");
  auto shuffled = EnumerableExtensions::Shuffle(numbers, random);
  std::sort(shuffled.begin(), shuffled.end());
  EXPECT_EQ(shuffled, numbers);
  EXPECT_EQ(EnumerableExtensions::GetRandom(std::vector<int>(), random), 0);
  Table<std::string, int> table{{"a", 1}, {"b", 2}, {"c", 2}};
  auto isTwo = [](int value) { return value == 2; };
  EXPECT_EQ(DictionaryExtensions::FindKey(table, isTwo), "b");
  EXPECT_EQ(DictionaryExtensions::FindAllKeys(table, isTwo).size(), 2u);
  EXPECT_TRUE(table.contains(DictionaryExtensions::GetRandomKey(table, random)));
}

TEST(Extensions, Texts) {
  EXPECT_EQ(StringExtensions::ToEnum<eColor>("red"), eColor::RED);
  EXPECT_EQ(StringExtensions::ToEnum<eColor>("GREEN"), eColor::green);
  EXPECT_EQ(StringExtensions::ToEnum("blue", eColor::RED), eColor::RED);
  // A space becomes an underscore, and a capital inside a word gets one in front, as in my_Name. A
  // capital at the very end gets none, hence my_NameX.
  for (auto [text, dashed] : {std::pair{"My Name", "My_Name"},
                              {"myName", "my_Name"},
                              {"myNameX", "my_NameX"},
                              {"ab", "ab"},
                              {"", ""},
                              {"x", "x"}}) {
    EXPECT_EQ(StringExtensions::ToDashSeparated(text), dashed);
  }
  EXPECT_EQ(StringExtensions::ToIntegersArray({"1", "-2"}), (std::vector{1, -2}));
  EXPECT_THROW(StringExtensions::ToIntegersArray({"1", "x"}), std::invalid_argument);
}

}  // namespace
}  // namespace ambervine::core
