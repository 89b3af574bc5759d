/*
 * Checks the rules in the game's data records: what a pack gives, when a sale runs, and how a
 * server reply is merged into the player's data.
 */
#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "shell/data/game_static_model.h"

namespace ambervine::shell {
namespace {

TEST(Packs, SumUpWhatTheyGiveOfAResource) {
  auto pack = FromJson<AmbervineInAppStaticModel>(R"({"resource1": "gems", "amount1": 10,
      "resource2": "money", "amount2": 7, "resource3": "gems", "amount3": 5})");
  // The same resource may stand in several slots, here 10 + 5. One that is in no slot gives 0.
  EXPECT_EQ(pack.GetResourceReward("gems"), 15);
  EXPECT_EQ(pack.GetResourceReward("money"), 7);
  EXPECT_EQ(pack.GetResourceReward("wood"), 0);
}

TEST(Sales, EndWithTheirLastSecond) {
  auto sale = FromJson<AmbervineSaleDynamicModel>(R"({"start_time": 100, "end_time": 200})");
  EXPECT_FALSE(sale.IsActive(99));
  EXPECT_TRUE(sale.IsActive(100));
  EXPECT_TRUE(sale.IsActive(199));
  // The end time itself no longer belongs to the sale.
  EXPECT_FALSE(sale.IsActive(200));
}

TEST(PlayerData, KeepWhatAReplyLeavesOut) {
  AmbervineGameDynamicModel data;
  FillFromJson(R"({"rotatingEvent": {"id": "A", "template_id": "FAIR", "startTimestamp": 5},
      "tokenEntities": {"CARD": {"templateId": "CARD_1", "level": 2, "tokens": 3}, "OLD": {}}})",
               data);
  // Null counts like a missing field. Entries of a map are merged by key, so "CARD" is updated,
  // "NEW" is added and "OLD" stays.
  FillFromJson(R"({"rotatingEvent": null,
      "tokenEntities": {"CARD": {"templateId": null, "level": 3, "tokens": 1}, "NEW": {}}})",
               data);
  EXPECT_EQ(data.rotatingEvent->templateID, "FAIR");
  const auto* card = data.TokenEntities.Get("CARD");
  EXPECT_EQ(card->templateId, "CARD_1");
  EXPECT_EQ(card->level, 3);
  EXPECT_TRUE(data.TokenEntities.Get("OLD") && data.TokenEntities.Get("NEW"));

  // An event with another id starts afresh, so fields that the reply leaves out are empty and not
  // kept.
  FillFromJson(R"({"rotatingEvent": {"id": "B"}})", data);
  EXPECT_EQ(data.rotatingEvent->templateID, "") << "a new event has nothing of the old one";
}

}  // namespace
}  // namespace ambervine::shell
