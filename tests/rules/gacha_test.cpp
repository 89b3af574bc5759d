/*
 * Draws from weighted chests with seeded randomness and compares the prizes with what the
 * definitions allow. A definition goes in as JSON through SetDefinition; Draw then gives the
 * prizes as records and Launch gives them as JSON text. Drawing uses prizes up, so a test that
 * needs a full row again loads the definition again or makes a new controller.
 */
#include <map>
#include <set>

#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"
#include "rules/gacha/gacha_controller.h"

namespace ambervine::rules {
namespace {

TEST(Gacha, ChestsComeAsOftenAsTheyWeigh) {
  const auto draws =
      FromJson<GachaDefinition>(ReadFile("content/template/server/gachas.json").value_or(""));
  auto draw = [&](std::uint64_t seed) {
    Random random(seed);
    GachaController gachas(random);
    std::string prizes;
    int rich = 0;
    for (int i = 0; i < 10000; ++i) {
      gachas.SetDefinition(draws);
      rich += gachas.GetRandomChest("WOODEN")->id == "WOODEN_RICH";
      prizes += gachas.Launch("WOODEN");
    }
    // A quarter of 10000 draws is 2500, with a standard deviation of about 43, so 150 leaves some
    // three and a half deviations of room.
    EXPECT_NEAR(rich, 2500, 150);
    return prizes;
  };
  std::string first = draw(5);
  EXPECT_EQ(draw(5), first);
  EXPECT_NE(draw(6), first);
}

/// A lottery "G" of one chest, with two categories of two prizes each.
GachaController OneChest(Random& random, const std::string& chest) {
  GachaController gachas(random);
  // The chest under test comes after one of weight 0, so "G" holds two chests of which the first
  // can't be drawn.
  gachas.SetDefinition(R"({"categories": {
      "PURSE": [{"type": "R", "json": "gold"}, {"type": "R", "json": "wood"}],
      "PEOPLE": [{"type": "C", "json": "%ANA,BO"}, {"type": "NOBODY"}],
      "EMPTY": []}, "gachas": {"G": [{"id": "NEVER", "weight": 0}, )" +
                       chest + "]}}");
  return gachas;
}

TEST(Gacha, ARowGivesWhatItHasOnce) {
  Random random(3);
  GachaController gachas = OneChest(random, R"({"id": "A", "weight": 1, "prizes": [
      {"category": "PURSE", "qty": 3, "force_qty": "2-4", "hightlight": true},
      {"category": "PURSE", "qty": 5, "force_qty": "1", "probability": 0},
      {"category": "EMPTY", "qty": 1}, {"category": "UNKNOWN", "qty": 1}]})");
  std::vector<PrizeResult> prizes = gachas.Draw("G");
  // Three from the first entry, none from the entry of probability 0, none from the empty and the
  // unknown category.
  ASSERT_EQ(prizes.size(), 3u);
  EXPECT_NE(prizes[0].json, prizes[1].json) << "only the third prize has to repeat one";
  for (const PrizeResult& prize : prizes) {
    EXPECT_TRUE(prize.highlight && prize.min == 2 && prize.max == 4);
    EXPECT_TRUE(prize.value >= 2 && prize.value <= 4);
  }
  EXPECT_EQ(gachas.Launch("G"), "[]") << "the row is used up";
  // An unknown lottery gives empty text, while a known one with nothing left gives an empty JSON
  // array.
  EXPECT_EQ(gachas.Launch("UNKNOWN"), "");
}

TEST(Gacha, APrizeMayBeOneOfSeveral) {
  Random random(1);
  std::set<std::string> won;
  // The generator lives outside the loop, so the rounds differ although the chest is new in each.
  for (int i = 0; i < 100; ++i) {
    GachaController gachas = OneChest(
        random,
        R"({"id": "A", "weight": 1, "prizes": [{"category": "PEOPLE", "qty": 1, "force_qty": "1"}]})");
    won.insert(gachas.Launch("G"));
  }
  EXPECT_EQ(won,
            (std::set<std::string>{
                R"([{"min":1,"max":1,"json":"ANA","highlight":false,"value":1,"type":"C"}])",
                R"([{"min":1,"max":1,"json":"BO","highlight":false,"value":1,"type":"C"}])",
                R"([{"min":1,"max":1,"json":"","highlight":false,"value":1,"type":"NOBODY"}])"}));
}

TEST(Gacha, RowsAddUpToWhatIsForced) {
  struct Case {
    int total;
    const char *rows, *first, *second;
    int firstValue, secondValue;
  };
  // Rows are counted from 1. In the second case the other row is fixed at 5, so 8 leaves 3 for the
  // first; in the third a total of 1 can't go below the minimum of 2. Rows 0, 9 and null don't
  // exist and are passed over.
  for (const Case& one : std::initializer_list<Case>{{10, "[1, 2]", "1-5", "1-5", 5, 5},
                                                     {8, "[2, 1]", "1-5", "5", 3, 5},
                                                     {1, "[1]", "2-5", "7", 2, 7},
                                                     {3, "[0, 9, 1, null]", "1-5", "7", 3, 7},
                                                     {9, "[]", "4", "7", 4, 7}}) {
    Random random(4);
    GachaController gachas =
        OneChest(random, R"({"id": "A", "weight": 1, "force_total": )" + std::to_string(one.total) +
                             R"(, "force_total_columns": )" + one.rows +
                             R"(, "prizes": [{"category": "PURSE", "qty": 1, "force_qty": ")" +
                             one.first + R"("}, {"category": "PEOPLE", "qty": 1, "force_qty": ")" +
                             one.second + "\"}]}");
    std::vector<PrizeResult> prizes = gachas.Draw("G");
    ASSERT_EQ(prizes.size(), 2u);
    EXPECT_EQ(prizes[0].value, one.firstValue) << one.total;
    EXPECT_EQ(prizes[1].value, one.secondValue) << one.total;
  }
}

TEST(Gacha, ADefinitionIsLoadedWholeOrNotAtAll) {
  Random random;
  GachaController gachas = OneChest(random, R"({"id": "A", "weight": 0})");
  EXPECT_EQ(gachas.Launch("G"), "[]") << "no chest can be drawn";
  // "G" is valid and comes before the broken "H", so loading piece by piece would already have
  // emptied it.
  EXPECT_THROW(gachas.SetDefinition(R"({"gachas": {"G": [], "H": 5}})"), JsonError);
  EXPECT_EQ(gachas.gachas["G"].size(), 2u);
  // Lotteries that a new definition doesn't name stay as they were.
  gachas.SetDefinition(R"({"gachas": {"H": []}})");
  EXPECT_EQ(gachas.gachas["G"].size(), 2u);
  EXPECT_EQ(gachas.Launch("H"), "[]");
  gachas.RemoveJsonFromCategoriesPrizes("gold");
  EXPECT_EQ(ToJson(gachas.categories["PURSE"]), R"([{"type":"R","json":"wood"}])");
}

}  // namespace
}  // namespace ambervine::rules
