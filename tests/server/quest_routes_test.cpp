/*
 * Plays a client against a running GameServer and checks which quests it hands out, what a claim
 * pays and when the next batch comes. The fixture writes a small set of game data into a temporary
 * folder. A test uploads a save to say where the player is, asks for a batch, claims quests by id
 * and compares the ids in the replies. An id such as A_1 is the quest's name with a batch number,
 * so the expected ids also tell a new batch from a repeated one.
 */
#include <limits>
#include <optional>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kernel/save/save_encoders.h"
#include "kernel/server/error_codes.h"
#include "server/caller.h"
#include "server/city_quests.h"
#include "server/database.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

class QuestRoutes : public testing::Test {
 protected:
  // The members are built before this body runs, so the server already exists when its game data
  // is written. Tests count on that as well: they overwrite these files before the first LogIn and
  // expect the new content to hold.
  QuestRoutes() {
    auto write = [this](const char* table, const char* text) {
      WriteFile(folder.GetPath() / "game" / (std::string(table) + ".json"), text);
    };
    write("resources", R"({"gems": {"id": "gems", "initial": 5, "premium": true},
                           "money": {"id": "money", "is_primary": true}})");
    // The story of A, B and C has an odd length, so batches of two end with one that is not full.
    // SEA has a story but no prizes of its own.
    write("questGroups", R"({
      "TUTORIAL": {"id": "TUTORIAL", "quests": ["COOK", "SELL"], "active_on_register": true},
      "UNIQUE_QUESTS_GROUP":
          {"id": "UNIQUE_QUESTS_GROUP", "quests": ["A", "B", "C"], "active_quests": 2, "active_on_register": true,
           "city": "FIRST"},
      "REUSABLE_QUESTS_GROUP":
          {"id": "REUSABLE_QUESTS_GROUP", "quests": ["D", "E"], "active_on_register": true,
           "city": "FIRST"},
      "REWARDS_QUESTS_GROUP":
          {"id": "REWARDS_QUESTS_GROUP", "quests": ["PRIZE", "LAST"], "active_on_register": true,
           "city": "FIRST"},
      "UNIQUE_QUESTS_GROUP_SEA":
          {"id": "UNIQUE_QUESTS_GROUP_SEA", "quests": ["FISH"], "city": "SEA"}})");
    write("quests", R"({
      "COOK": {"goal_check": ["X", "Y"], "reward_resource": ["money", "gems"],
               "reward_amount": [100, 3]},
      "SELL": {"goal_check": ["X"]}, "A": {"goal_check": ["X"]}, "B": {"goal_check": ["X"]},
      "C": {"goal_check": ["X"]}, "D": {"goal_check": ["X"]}, "E": {"goal_check": ["X"]},
      "FISH": {"goal_check": ["X"]}, "PRIZE": {"goal_check": ["X"]},
      "LAST": {"goal_check": ["X"]}})");
    write("tokenEntities", R"({"CARD": {"level_up_tokens": [2, 4], "token_to_gems": 1}})");
  }
  std::vector<std::string> QuestsOf(const Value& dynamicData, const std::string& group) {
    std::vector<std::string> ids;
    for (const Value& id : dynamicData["questGroups"][group]["quests"].Items()) {
      ids.push_back(id.AsText());
      EXPECT_EQ(dynamicData["quests"][ids.back()]["id"], id) << "its state comes with it";
    }
    return ids;
  }
  Value Claim(const char* group, const std::string& quest) {
    Value data;
    data.Set("quest_group", group);
    data.Set("quest_id", quest);
    return caller.Ask("Quests/Claim", data);
  }
  // The prize group comes last, since its quest is the reward for the other two. Replies are not
  // looked at, so a refused claim shows only in the batch that follows.
  void ClaimAll(const Value& dynamicData) {
    for (const char* group : {kUniqueGroup, kReusableGroup, kRewardGroup}) {
      for (const std::string& id : QuestsOf(dynamicData, group)) Claim(group, id);
    }
  }
  /// What the client uploads when it gets there.
  void GoTo(const std::string& city) { Upload(R"({"cityId": ")" + city + R"("})"); }
  // The server learns the city, the event run and the statistics from this save, so a test has to
  // upload before it asks for a batch.
  void Upload(const std::string& document) {
    Value save;
    save.Set("data_name", "Save");
    save.Set("body", kernel::ZipWrapper::CompressString(document));
    caller.Ask("Save/SaveData", save);
  }
  // Gives none when the server refuses. With the defaults a batch has three quests beside its
  // prize: two of the story and one everyday quest.
  Value NewBatch(std::int64_t unique = 2, std::int64_t everyday = 1) {
    Value data;
    data.Set("unique_amount", unique);
    data.Set("dynamic_amount", everyday);
    return caller.Ask("Influencers/CreateNew", data)["dynamicData"];
  }
  // Declared first and so destroyed last, after the server that keeps its database in it.
  TemporaryFolder folder;
  const GameServerOptions options{.database = folder.GetPath() / "server.sqlite",
                                  .contentFolder = folder.GetPath()};
  std::optional<GameServer> server{options};
  Caller caller{*server};
};

TEST_F(QuestRoutes, ARewardIsPaidOnceAndTheRestIsThereAtTheNextLogin) {
  std::string id = caller.LogIn()["id_user"].AsText();
  Value reply = Claim("TUTORIAL", "COOK");
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 8);
  EXPECT_EQ(reply["player"]["resources"]["money"].AsInt(), 0) << "the game pays it";
  // A claimed quest stays listed until the next login, so COOK is still here now and gone at the
  // end.
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), "TUTORIAL"), testing::ElementsAre("COOK", "SELL"));
  EXPECT_EQ(Claim("TUTORIAL", "COOK")["errorCode"].AsInt(), ErrorCodes::QuestsAlreadyClaimed);
  EXPECT_EQ(Claim("TUTORIAL", "FISH")["errorCode"].AsInt(), ErrorCodes::QuestsNotFound);
  EXPECT_EQ(caller.LogIn(id)["resources"]["gems"].AsInt(), 8);
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), "TUTORIAL"), testing::ElementsAre("SELL"));
}

TEST_F(QuestRoutes, ARewardMayBeALottery) {
  // The range 7-7 leaves nothing to chance, so the sum can be checked exactly: 5 + 7 = 12 gems,
  // without COOK's 3 because that claim is refused.
  WriteFile(folder.GetPath() / "server/gachas.json", R"({
    "categories": {"GEMS": [{"type": "RESOURCES", "json": "gems"}]},
    "gachas": {"SMALL": [{"id": "SMALL", "weight": 1,
                          "prizes": [{"category": "GEMS", "qty": 1, "force_qty": "7-7"}]}]}})");
  WriteFile(folder.GetPath() / "game/quests.json", R"({"SELL": {"reward_gacha": "SMALL"},
    "COOK": {"resolved_at_server": true, "reward_resource": ["gems"], "reward_amount": [3]}})");
  caller.LogIn();
  EXPECT_EQ(Claim("TUTORIAL", "COOK")["errorCode"].AsInt(), ErrorCodes::QuestsNotComplete);
  Value reply = Claim("TUTORIAL", "SELL");
  ASSERT_EQ(reply["questGachaReward"]["gacha"].Items().size(), 1u);
  EXPECT_EQ(reply["questGachaReward"]["gacha"].Items()[0]["value"].AsInt(), 7);
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 12);
}

TEST_F(QuestRoutes, ACitysStoryIsToldOnceAndEverydayQuestsFollow) {
  caller.LogIn();
  // The group says active_on_register, yet its quests come only once a batch is asked for.
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), kUniqueGroup), testing::IsEmpty());
  struct Batch {
    std::vector<std::string> unique, everyday, prize;
  };
  // The second batch finds only C left of the story, so another everyday quest makes up the three.
  // The third would need three everyday quests, but there are just D and E. Prizes go down their
  // list in the same way, and LAST, at its end, repeats.
  const Batch batches[] = {{{"A_1", "B_1"}, {"D_1"}, {"PRIZE_1"}},
                           {{"C_2"}, {"D_2", "E_2"}, {"LAST_2"}},
                           {{}, {"D_3", "E_3"}, {"LAST_3"}}};
  for (const Batch& batch : batches) {
    Value data = NewBatch();
    EXPECT_EQ(QuestsOf(NewBatch(), kRewardGroup), batch.prize) << "a reply may be lost";
    EXPECT_EQ(QuestsOf(data, kUniqueGroup), batch.unique);
    EXPECT_EQ(QuestsOf(data, kReusableGroup), batch.everyday);
    EXPECT_EQ(QuestsOf(data, kRewardGroup), batch.prize);
    ClaimAll(data);
  }
}

TEST_F(QuestRoutes, ABatchOfAnyAmountIsNeitherNegativeNorEndless) {
  caller.LogIn();
  EXPECT_TRUE(NewBatch(-1, -1).IsNone()) << "its prize would be due at once";
  // The sum of two such amounts does not fit into 64 bits. The number is still _1, so the refused
  // request before it used none up.
  constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();
  EXPECT_THAT(QuestsOf(NewBatch(kMost, kMost), kReusableGroup),
              testing::UnorderedElementsAre("D_1", "E_1"));
}

TEST_F(QuestRoutes, WhatWasBegunInACityWaitsThere) {
  const std::string id = caller.LogIn()["id_user"].AsText();
  GoTo("FIRST");
  Claim(kUniqueGroup, QuestsOf(NewBatch(), kUniqueGroup)[0]);
  GoTo("SEA");
  caller.LogIn(id);
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), kUniqueGroup), testing::IsEmpty());
  // Batches are numbered for each city on its own, so SEA starts at 1 although FIRST has had one.
  Value sea = NewBatch();
  EXPECT_THAT(QuestsOf(sea, kUniqueGroup), testing::ElementsAre("FISH_1"));
  EXPECT_THAT(QuestsOf(sea, kRewardGroup), testing::ElementsAre("PRIZE_1")) << "it has none itself";
  EXPECT_EQ(sea["questGroups"][kUniqueGroup]["template_id"].AsText(), "UNIQUE_QUESTS_GROUP_SEA");

  GoTo("FIRST");
  caller.LogIn(id);
  const Value& home = caller.LastDynamicData();
  EXPECT_THAT(QuestsOf(home, kUniqueGroup), testing::ElementsAre("B_1"));
  EXPECT_TRUE(home["quests"]["FISH_1"].IsNone());
  GoTo("SEA");
  EXPECT_EQ(QuestsOf(NewBatch(), kUniqueGroup), QuestsOf(sea, kUniqueGroup)) << "without a login";
  EXPECT_EQ(Claim(kUniqueGroup, "B_1")["result"].AsInt(), 1) << "he had finished it there";
  EXPECT_EQ(Claim(kUniqueGroup, "B_1")["errorCode"].AsInt(), ErrorCodes::QuestsAlreadyClaimed);
  GoTo("FIRST");
  // Both story quests are claimed, but D_1 and PRIZE_1 are not, so the batch stays and C does not
  // come yet.
  EXPECT_THAT(QuestsOf(NewBatch(), kUniqueGroup), testing::IsEmpty());
}

TEST_F(QuestRoutes, EachRunOfAnEventTellsItsStoryAnew) {
  WriteFile(folder.GetPath() / "game/cities.json", R"({"FIRST": {"isEvent": true}})");
  caller.LogIn();
  auto arrive = [&](const char* run) {
    Upload(R"({"cityId": "FIRST", "rotatingEventProgress": {"eventID": ")" + std::string(run) +
           R"("}})");
    return NewBatch();
  };
  // The rows are visits in order. JUNE drops the unfinished batch of MAY and starts again with A
  // and PRIZE, but the numbers go on from A_1 to A_2. An empty run leaves the batch of JUNE as it
  // was. Two finished batches in JULY use up the story, so the third has no story quest, and
  // AUGUST begins it again as A_7.
  struct {
    const char *run, *quest, *prize;
    bool isFinished;
  } batches[] = {{"MAY", "A_1", "PRIZE_1", false},  {"MAY", "A_1", "PRIZE_1", false},
                 {"JUNE", "A_2", "PRIZE_2", true},  {"JUNE", "C_3", "LAST_3", false},
                 {"", "C_3", "LAST_3", false},  // it is over
                 {"JULY", "A_4", "PRIZE_4", true},  {"JULY", "C_5", "LAST_5", true},
                 {"JULY", "", "LAST_6", true},  // it was told to its end
                 {"AUGUST", "A_7", "PRIZE_7", true}};
  for (const auto& [run, quest, prize, isFinished] : batches) {
    const Value batch = arrive(run);
    const std::vector<std::string> story = QuestsOf(batch, kUniqueGroup);
    EXPECT_EQ(story.empty() ? "" : story[0], quest) << run;
    EXPECT_THAT(QuestsOf(batch, kRewardGroup), testing::ElementsAre(prize));
    if (isFinished) ClaimAll(batch);
  }
}

TEST_F(QuestRoutes, ThePrizeOfAFinishedBatchWaitsForTheNextRun) {
  WriteFile(folder.GetPath() / "game/cities.json", R"({"FIRST": {"isEvent": true}})");
  caller.LogIn();
  Upload(R"({"cityId": "FIRST", "rotatingEventProgress": {"eventID": "MAY"}})");
  const Value batch = NewBatch();
  // Claims all but the prize. A new run drops an unfinished batch, as the test above shows, but
  // one that lacks only its prize stays until that is claimed.
  for (const char* group : {kUniqueGroup, kReusableGroup}) {
    for (const std::string& id : QuestsOf(batch, group)) Claim(group, id);
  }
  Upload(R"({"cityId": "FIRST", "rotatingEventProgress": {"eventID": "JUNE"}})");
  EXPECT_THAT(QuestsOf(NewBatch(), kRewardGroup), testing::ElementsAre("PRIZE_1"));
  Claim(kRewardGroup, "PRIZE_1");
  EXPECT_THAT(QuestsOf(NewBatch(), kUniqueGroup), testing::ElementsAre("A_2", "B_2"));
}

TEST_F(QuestRoutes, PlayersOfBeforeTheStoriesGoOnWhereTheirsFits) {
  WriteFile(folder.GetPath() / "game/quests.json", R"({
    "A": {"goal_context": ["GLOBAL"], "goal_parameter": ["ROOM"], "goal_value": [2]},
    "B": {"goal_context": ["QUEST"], "goal_parameter": ["SALES"], "goal_value": [9]},
    "C": {"goal_context": ["GLOBAL"], "goal_parameter": ["ROOM"], "goal_value": [3]},
    "D": {"goal_parameter": ["SALES"], "goal_value": [10]},
    "E": {"goal_parameter": ["SALES"], "goal_value": [10]}, "PRIZE": {}, "LAST": {}})");
  const std::string id = caller.LogIn()["id_user"].AsText();
  // D_4 began at 20 sales and E_4 at 21. With 30 now, D_4 has reached its 10 and stays to be
  // claimed, while E_4 has 9 and goes.
  Upload(R"({"cityId": "FIRST", "statistics": {"intValues": {"ROOM": 2, "SALES": 30}},
             "quests": {"quests": {"D_4": {"goalStartAmount": [20], "captured": true},
                                   "E_4": {"goalStartAmount": [21], "captured": true}}}})");
  // The server ends before its database is changed from outside, and the block below closes the
  // database again before the next server opens it.
  server.reset();
  {
    Database database(options.database);
    database.StoreData(id, "stories", {});
    database.StoreData(id, "questBatches", 4);
    database.StoreData(id, "dynamicData", FromJson<Value>(R"({
      "questGroups": {"UNIQUE_QUESTS_GROUP": {"quests": []},
                      "REUSABLE_QUESTS_GROUP": {"quests": ["D_4", "E_4"]},
                      "REWARDS_QUESTS_GROUP": {"quests": ["PRIZE_4"]}},
      "quests": {"D_4": {"id": "D_4", "template_id": "D"}, "E_4": {"id": "E_4", "template_id": "E"},
                 "PRIZE_4": {"id": "PRIZE_4", "template_id": "PRIZE"}}})"));
  }
  server.emplace(options);
  caller.TurnTo(*server);
  caller.LogIn(id);
  const Value old = caller.LastDynamicData();
  EXPECT_THAT(QuestsOf(old, kReusableGroup), testing::ElementsAre("D_4")) << "it is finished";
  EXPECT_THAT(QuestsOf(old, kRewardGroup), testing::ElementsAre("PRIZE_4"));
  ClaimAll(old);
  // ROOM is 2 in the save, which meets A's goal of 2 but not C's of 3, so the story resumes at C
  // and passes over B. The stored count of 4 does not set the number, or this would be C_5.
  EXPECT_THAT(QuestsOf(NewBatch(), kUniqueGroup), testing::ElementsAre("C_2"));
}

TEST_F(QuestRoutes, TokensThatLackAreBoughtWithGems) {
  caller.LogIn();
  Value data;
  data.Set("staticId", "CARD");
  EXPECT_EQ(caller.Ask("TokenEntity/LevelUp", data)["errorCode"].AsInt(), 2404);
  // The first level takes 2 tokens. He has none, and at 1 gem each they cost 2 of his 5 gems.
  Value reply = caller.Ask("TokenEntity/BuyLevelUp", data);
  EXPECT_EQ(reply["dynamicData"]["tokenEntities"]["CARD"]["level"].AsInt(), 1);
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 3);
  // The second level takes 4 tokens, more than his 3 gems can buy, and ends in the same code as a
  // lack of tokens.
  EXPECT_EQ(caller.Ask("TokenEntity/BuyLevelUp", data)["errorCode"].AsInt(), 2404);
  data.Set("staticId", "NOTHING");
  EXPECT_EQ(caller.Ask("TokenEntity/LevelUp", data)["errorCode"].AsInt(), 2401);
}

}  // namespace
}  // namespace ambervine::server
