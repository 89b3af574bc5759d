#include <set>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kernel/save/save_encoders.h"
#include "kernel/server/error_codes.h"
#include "server/caller.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

class QuestRoutes : public testing::Test {
 protected:
  QuestRoutes() {
    auto write = [this](const char* table, const char* text) {
      WriteFile(folder.GetPath() / "game" / (std::string(table) + ".json"), text);
    };
    write("resources", R"({"gems": {"id": "gems", "initial": 5, "premium": true},
                           "money": {"id": "money"}})");
    write("questGroups", R"({
      "TUTORIAL": {"id": "TUTORIAL", "quests": ["COOK", "SELL"], "active_on_register": true},
      "UNIQUE_QUESTS_GROUP":
          {"id": "UNIQUE_QUESTS_GROUP", "quests": ["A", "B", "C"], "active_on_register": true,
           "city": "FIRST"},
      "REUSABLE_QUESTS_GROUP":
          {"id": "REUSABLE_QUESTS_GROUP", "quests": ["D", "E"], "active_on_register": true,
           "city": "FIRST"},
      "REWARDS_QUESTS_GROUP":
          {"id": "REWARDS_QUESTS_GROUP", "quests": ["PRIZE"], "active_on_register": true,
           "city": "FIRST"},
      "UNIQUE_QUESTS_GROUP_SEA":
          {"id": "UNIQUE_QUESTS_GROUP_SEA", "quests": ["FISH"], "city": "SEA"}})");
    write("quests", R"({
      "COOK": {"goal_check": ["X", "Y"], "reward_resource": ["money", "gems"],
               "reward_amount": [100, 3]},
      "SELL": {"goal_check": ["X"]}, "A": {"goal_check": ["X"]}, "B": {"goal_check": ["X"]},
      "C": {"goal_check": ["X"]}, "D": {"goal_check": ["X"]}, "E": {"goal_check": ["X"]},
      "FISH": {"goal_check": ["X"]}, "PRIZE": {"goal_check": ["X"]}})");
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
  Value NewBatch() {
    Value data;
    data.Set("unique_amount", 2);
    data.Set("dynamic_amount", 1);
    return caller.Ask("Influencers/CreateNew", data)["dynamicData"];
  }
  TemporaryFolder folder;
  GameServer server{
      {.database = folder.GetPath() / "server.sqlite", .contentFolder = folder.GetPath()}};
  Caller caller{server};
};

TEST_F(QuestRoutes, ARewardIsPaidOnceAndTheRestIsThereAtTheNextLogin) {
  std::string id = caller.LogIn()["id_user"].AsText();
  Value reply = Claim("TUTORIAL", "COOK");
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 8);
  EXPECT_EQ(reply["player"]["resources"]["money"].AsInt(), 0) << "the game pays it";
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), "TUTORIAL"), testing::ElementsAre("COOK", "SELL"));
  EXPECT_EQ(Claim("TUTORIAL", "COOK")["errorCode"].AsInt(), ErrorCodes::QuestsAlreadyClaimed);
  EXPECT_EQ(Claim("TUTORIAL", "FISH")["errorCode"].AsInt(), ErrorCodes::QuestsNotFound);
  EXPECT_EQ(caller.LogIn(id)["resources"]["gems"].AsInt(), 8);
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), "TUTORIAL"), testing::ElementsAre("SELL"));
}

TEST_F(QuestRoutes, EachBatchHasFreshQuestsOfThePlayersCity) {
  caller.LogIn();
  EXPECT_THAT(QuestsOf(caller.LastDynamicData(), "UNIQUE_QUESTS_GROUP"), testing::IsEmpty());
  std::set<std::string> ids;
  for (int i = 0; i < 3; ++i) {
    Value data = NewBatch();
    for (const char* group :
         {"UNIQUE_QUESTS_GROUP", "REUSABLE_QUESTS_GROUP", "REWARDS_QUESTS_GROUP"}) {
      for (const std::string& id : QuestsOf(data, group)) EXPECT_TRUE(ids.insert(id).second) << id;
    }
  }
  EXPECT_EQ(ids.size(), 12u);

  Value save;
  save.Set("data_name", "Save");
  save.Set("body", kernel::ZipWrapper::CompressString(R"({"cityId": "SEA"})"));
  caller.Ask("Save/SaveData", save);
  Value data = NewBatch();
  EXPECT_THAT(QuestsOf(data, "UNIQUE_QUESTS_GROUP"),
              testing::ElementsAre(testing::StartsWith("FISH")));
  EXPECT_THAT(QuestsOf(data, "REWARDS_QUESTS_GROUP"),
              testing::ElementsAre(testing::StartsWith("PRIZE")));
}

TEST_F(QuestRoutes, TokensThatLackAreBoughtWithGems) {
  caller.LogIn();
  Value data;
  data.Set("staticId", "CARD");
  EXPECT_EQ(caller.Ask("TokenEntity/LevelUp", data)["errorCode"].AsInt(), 2404);
  Value reply = caller.Ask("TokenEntity/BuyLevelUp", data);
  EXPECT_EQ(reply["dynamicData"]["tokenEntities"]["CARD"]["level"].AsInt(), 1);
  EXPECT_EQ(reply["player"]["resources"]["gems"].AsInt(), 3);
  EXPECT_EQ(caller.Ask("TokenEntity/BuyLevelUp", data)["errorCode"].AsInt(), 2404);
  data.Set("staticId", "NOTHING");
  EXPECT_EQ(caller.Ask("TokenEntity/LevelUp", data)["errorCode"].AsInt(), 2401);
}

}  // namespace
}  // namespace ambervine::server
