/*
 * Tests quests from both ends, with a client's quest system talking to a test server that runs the
 * template's content. The fixture logs a resident in and turns the callbacks of Claim and Refresh
 * into plain error codes. Replies rewrite the records, and the quest models follow them, so tests
 * look quests up again after a call instead of trusting an old pointer. The later tests cover
 * local progress, completion events and records that can't be read.
 */
#include "generic/quests/quests_system.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "generic/model/building.h"
#include "generic/resident.h"
#include "generic/statistics/statistics_system.h"
#include "kernel/server/error_codes.h"

namespace ambervine::generic {
namespace {

using kernel::ErrorCodes;

class QuestsOfTheTown : public testing::Test {
 protected:
  QuestsSystem::QuestPtr Find(const std::string& id) {
    return ana.town.Get<kernel::IWarehouse<Quest>>().Find(id);
  }
  QuestsSystem::GroupPtr Town() {
    return ana.town.Get<kernel::IWarehouse<QuestGroup>>().Find("TOWN");
  }
  // Returns 0 when the server accepts the claim, otherwise its error code. The group is looked up
  // at each call, because an earlier reply may have replaced it.
  int Claim(const QuestsSystem::QuestPtr& quest) {
    return ana.Ask([&](auto succeed, auto fail) {
      // The reply handlers copy succeed and fail, which are parameters of the outer lambda and
      // would be gone if a reply came after it had returned.
      quests.Claim(
          Town(), quest, [=](CallQuestsClaim&) { succeed(); },
          [=](const kernel::CallBase& failed) { fail(failed.errorCode); });
    });
  }
  int Refresh() {
    return ana.Ask([&](auto succeed, auto fail) {
      quests.Refresh([=](CallQuestsRefresh&) { succeed(); },
                     [=](const kernel::CallBase& failed) { fail(failed.errorCode); });
    });
  }
  // The building is registered only in the client's warehouse, without an entry in the records,
  // which is enough for progress that is counted from models.
  void AddBuilding(const std::string& id, int level) {
    auto record = std::make_shared<kernel::BuildingDynamicModel>();
    record->id = id;
    record->level = level;
    ana.town.Get<kernel::IWarehouse<Building>>().Register(
        id, std::make_shared<Building>(
                ana.client.Get<kernel::GameStaticModel>().GetBuilding("SAWMILL"), record));
  }

  // The server is declared first so that it outlives the resident connected to it, and quests
  // refers to a service that ana owns.
  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  Resident ana{server, DIStatisticsSystemInstaller(), DIQuestsSystemInstaller()};
  QuestsSystem& quests = ana.town.Get<QuestsSystem>();
};

TEST_F(QuestsOfTheTown, ARewardIsPaidOnceAndOutlivesANewLogin) {
  // Holding the pointer keeps the quest usable after its record is gone, which allows the second
  // claim below.
  auto sword = Find("TOWN_SWORD");
  ASSERT_TRUE(sword);
  EXPECT_EQ(Town()->Quests.size(), 4u);
  EXPECT_TRUE(quests.IsQuestAvailable(*Town(), *sword));
  ASSERT_TRUE(quests.CheckQuestCompletion(*sword));
  int wood = ana.Amount("wood");
  // The login has left lines of its own; without clearing them the counts after the claim would
  // not speak for the claim alone.
  ana.client.analytics.lines.clear();
  EXPECT_EQ(Claim(sword), 0);
  EXPECT_EQ(ana.Amount("wood"), wood + 100);
  EXPECT_EQ(ana.client.analytics.Count("design TOWN_SWORD/Quests/Claimed"), 1);
  EXPECT_EQ(ana.client.analytics.Count("resource wood 100"), 1);
  EXPECT_FALSE(Find("TOWN_SWORD")) << "its record came back with the reply";
  EXPECT_FALSE(quests.IsQuestAvailable(*Town(), *sword));
  EXPECT_EQ(Town()->Quests.size(), 3u);

  // The refusal comes from the server, and the amount of wood shows that the failed call pays
  // nothing.
  EXPECT_EQ(Claim(sword), ErrorCodes::QuestsAlreadyClaimed);
  EXPECT_EQ(ana.Amount("wood"), wood + 100);
  // Resetting the flag lets the login run again. The records then come from the server, which
  // shows that reward and claim were stored there and not just on the client.
  ana.client.login->IsCompleted = false;
  ASSERT_TRUE(ana.client.LogIn());
  EXPECT_EQ(ana.Amount("wood"), wood + 100);
  EXPECT_FALSE(Find("TOWN_SWORD"));
}

TEST_F(QuestsOfTheTown, TheServerPaysNothingForGoalsThatAreAhead) {
  // The client's own check says no, yet the claim is still sent, so the error code shows the
  // server's judgement.
  for (const char* id : {"TOWN_SAWMILL", "TOWN_HALL", "TOWN_WOOD"}) {
    auto quest = Find(id);
    ASSERT_TRUE(quest);
    EXPECT_FALSE(quests.CheckQuestCompletion(*quest));
    EXPECT_EQ(Claim(quest), ErrorCodes::QuestsNotComplete) << id;
  }
  EXPECT_EQ(Refresh(), 0);
  EXPECT_EQ(ana.Amount("gold"), 500);
  EXPECT_EQ(Town()->Quests.size(), 4u) << "they are still open";
}

TEST_F(QuestsOfTheTown, ProgressIsWhatThePlayerHas) {
  using enum Quest::EContext;
  // The two sawmills have levels 2 and 4, and the expected progress is 5: the highest level
  // counts, plus one because levels begin at 0. Without a matching building the progress is 0.
  AddBuilding("SAWMILL_1", 2);
  AddBuilding("SAWMILL_2", 4);
  ana.User().elo.Set(1000);
  auto& progress = ana.Data().progress;
  // Collected amounts are kept as progress records named after the resource, so the check for gold
  // reads gold_COLLECTED and finds the same 12 as the direct check.
  progress.Put("gold_COLLECTED", std::make_shared<kernel::ProgressDynamicModel>());
  progress.Get("gold_COLLECTED")->currentLevel = 12;
  struct Case {
    const char *check, *parameter;
    Quest::EContext context;
    int start, progress;
  };
  // LOCAL counts from the start value, 500 - 30 = 470, while GLOBAL ignores it and gives 500.
  // Unknown names and checks give 0 instead of an error.
  for (const Case& it : {Case{"CHECK_RESOURCE_AMOUNT", "gold", LOCAL, 30, 470},
                         {"CHECK_RESOURCE_AMOUNT", "gold", GLOBAL, 30, 500},
                         {"CHECK_RESOURCE_COLLECTION_AMOUNT", "gold", GLOBAL, 0, 12},
                         {"CHECK_PROGRESS_AMOUNT", "gold_COLLECTED", GLOBAL, 0, 12},
                         {"CHECK_PROGRESS_AMOUNT", "UNKNOWN", GLOBAL, 0, 0},
                         {"CHECK_BUILDING_LEVEL", "SAWMILL", GLOBAL, 0, 5},
                         {"CHECK_BUILDING_LEVEL", "MARKET", GLOBAL, 0, 0},
                         {"CHECK_CHARACTER_LEVEL", "KNIGHT", GLOBAL, 0, 1},
                         {"CHECK_ITEM_QUANTITY", "ARROW", GLOBAL, 0, 1},
                         {"CHECK_STATISTIC", "CHESTS_OPENED", GLOBAL, 0, 0},
                         {"CHECK_ARENA_LEVEL", "", GLOBAL, 0, 1},
                         {"none", "gold", GLOBAL, 0, 0}}) {
    EXPECT_EQ(quests.GetCurrentProgress(it.check, it.context, it.parameter, it.start), it.progress)
        << it.check << " " << it.parameter;
  }
  // An elo below zero belongs to no arena, so the level drops from 1 to 0.
  ana.User().elo.Set(-5);
  EXPECT_EQ(quests.GetCurrentProgress("CHECK_ARENA_LEVEL", GLOBAL, "", 0), 0);
}

TEST_F(QuestsOfTheTown, WhoDecidesDependsOnTheQuest) {
  // Makes a quest with a single goal on gold that is neither registered nor recorded, so the
  // result depends on its definition and its completed flag alone.
  auto make = [](const char* check, int target, bool isOfServer) {
    auto definition = std::make_shared<kernel::QuestStaticModel>();
    definition->resolved_at_server = isOfServer;
    definition->goal_check = {check};
    definition->goal_parameter = {"gold"};
    definition->goal_value = {target};
    return Quest(definition, std::make_shared<kernel::QuestDynamicModel>());
  };
  // Reaching the target is enough: the player has 500 gold, so 500 completes the quest and 501
  // doesn't.
  EXPECT_TRUE(quests.CheckQuestCompletion(make("CHECK_RESOURCE_AMOUNT", 500, false)));
  EXPECT_FALSE(quests.CheckQuestCompletion(make("CHECK_RESOURCE_AMOUNT", 501, false)));
  // The progress 0 would reach the target 0, but a goal without a known check never completes a
  // quest.
  EXPECT_FALSE(quests.CheckQuestCompletion(make("none", 0, false)));
  // For a quest resolved at the server the client's goals don't count; only the completed flag
  // decides.
  Quest ofServer = make("none", 0, true);
  EXPECT_FALSE(quests.CheckQuestCompletion(ofServer));
  ofServer.SetCompleted(true);
  EXPECT_TRUE(quests.CheckQuestCompletion(ofServer));
  // The definition has neither contexts nor rewards, and the getters answer with neutral values
  // for positions that don't exist.
  EXPECT_EQ(ofServer.GetContext(0), Quest::EContext::NONE);
  EXPECT_EQ(ofServer.GetResourceRewardId(0), "none");
}

TEST_F(QuestsOfTheTown, ACompletedQuestIsToldOnce) {
  // The handler appends, so a second event would show up as a doubled name. The text is declared
  // before the subscription and so outlives the handler that writes to it.
  std::string told;
  Subscription subscription =
      ana.client.Get<kernel::IMessageBusGlobalSubscriber>().Subscribe<EventQuestCompleted>(
          [&](const auto& event) { told += event.IdQuestCompleted; });
  Find("TOWN_HALL")->SetCompleted(true);
  EXPECT_EQ(told, "TOWN_HALL");
  // The reply brings the quest records again, which must not count as a new completion.
  EXPECT_EQ(Refresh(), 0);
  EXPECT_EQ(told, "TOWN_HALL");
}

TEST_F(QuestsOfTheTown, WhoHearsOfACompletedQuestMayClaimIt) {
  // The claim runs inside the event, while the record is still being filled from JSON, so the
  // quest is removed in the middle of that reading.
  Subscription subscription =
      ana.client.Get<kernel::IMessageBusGlobalSubscriber>().Subscribe<EventQuestCompleted>(
          [&](const auto& event) { quests.Claim(Town(), Find(event.IdQuestCompleted)); });
  // As a reply is read.
  FillFromJson(R"({"quests": {"TOWN_HALL": {"id": "TOWN_HALL", "template_id": "TOWN_HALL",
                                            "is_completed": true, "progress": [1]}}})",
               ana.Data());
  // The model, the record and the entry in the group must all go, otherwise the quest could be
  // offered again.
  EXPECT_FALSE(Find("TOWN_HALL"));
  EXPECT_FALSE(ana.Data().quests.contains("TOWN_HALL"));
  EXPECT_EQ(Town()->Quests.size(), 3u);
}

TEST_F(QuestsOfTheTown, WhatCannotBeReadDoesNotHoldUpTheRest) {
  auto& data = ana.Data();
  auto lost = std::make_shared<kernel::QuestDynamicModel>();
  lost->id = "LOST";
  lost->template_id = "GONE";
  data.quests.Put("LOST", lost);
  // The unreadable quest goes to the front, so giving up at the first failure would lose the four
  // that follow.
  data.questGroups.Get("TOWN")->quests.insert(data.questGroups.Get("TOWN")->quests.begin(), "LOST");
  LogCapture log;
  kernel::OnCallBaseOk ok(nullptr);
  // Sends the notice of a successful call, upon which the quest system rebuilds its models from
  // the records, without asking the server.
  ana.client.Get<kernel::IMessageBusGlobalSubscriber>().Notify(ok);
  EXPECT_TRUE(log.Has(LogLevel::Error, "No template with id GONE found for quest LOST"));
  EXPECT_EQ(Town()->Quests.size(), 4u);
  EXPECT_FALSE(quests.ConsolidateQuestInWarehouses("NOBODY"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "No quest data found in game dynamic model with id NOBODY"));
}

}  // namespace
}  // namespace ambervine::generic
