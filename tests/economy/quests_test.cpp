/*
 * Follows quests from the server's data through counting and claiming to the payment, also across
 * cities, saves and lost replies. A test fills the server's model with groups and quests, lets the
 * quest system start from it and moves the statistics that the goals measure. Claims then wait in
 * the test server, whose answers decide what is paid. The mission systems on top choose which
 * quests are shown, and the save carries progress and debts while the player is elsewhere.
 */
#include <set>

#include "economy/data/economy_records.h"
#include "economy/economy_ports.h"
#include "economy/economy_screens.h"
#include "economy/economy_world.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/missions/task_check_quests.h"
#include "economy/quests/goal_checkers.h"
#include "economy/quests/quest_generator.h"
#include "economy/quests/quest_system.h"
#include "kernel/data/records/game_records.h"
#include "liveops/events/rotating_events_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "zones/game/zone_kinds.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::economy {
namespace {

using testing::ElementsAre;

/// A reply with quests "q1", "q2" and so on of some definitions in some groups.
std::string Quests(const std::string& groups, const std::string& quests) {
  return R"({"questGroups": {)" + groups + R"(}, "quests": {)" + quests + "}}";
}
// The quests are ids already in quotes and separated by commas; an empty string gives a group
// without any. The id serves as template_id too, so a group finds its definition under its own
// name.
std::string Group(const std::string& id, const std::string& quests, int counter = 0) {
  return '"' + id + R"(": {"id": ")" + id + R"(", "template_id": ")" + id + R"(", "quests": [)" +
         quests + R"(], "internal_counter": )" + std::to_string(counter) + "}";
}
std::string Quest(const std::string& id, const std::string& definition) {
  return '"' + id + R"(": {"id": ")" + id + R"(", "template_id": ")" + definition + R"("})";
}

// The definitions differ in what they measure: RICE counts from a captured start, ALL takes the
// whole statistic. TWO adds a check that doesn't exist, and SERVER has no goals of its own.
class QuestsTest : public EconomyWorld {
 protected:
  QuestsTest() : system(Get<AmbervineQuestSystem>()), counting(Get<IUpdateQuestsService>()) {
    GameData(R"({"quests": {
        "RICE": {"id": "RICE", "reward_resource": ["gems", "money"], "reward_amount": [5, 60],
                 "goal_check": ["CHECK_STATISTIC"], "goal_context": ["QUEST"],
                 "goal_parameter": ["RICE"], "goal_value": [10]},
        "ALL": {"id": "ALL", "goal_check": ["CHECK_STATISTIC"], "goal_context": ["GLOBAL"],
                "goal_parameter": ["RICE"], "goal_value": [10]},
        "TWO": {"id": "TWO", "goal_check": ["CHECK_STATISTIC", "CHECK_MOON"],
                "goal_context": ["QUEST", "QUEST"], "goal_parameter": ["RICE", "x"],
                "goal_value": [10, 0]},
        "SERVER": {"id": "SERVER", "resolved_at_server": true}},
      "questGroups": {"TUTORIAL_QUESTS_GROUP_1": {"id": "TUTORIAL_QUESTS_GROUP_1",
                                                  "quests": ["A", "B"], "character": "ANNA"}},
      "questsCharacters": {"ANNA": {"id": "ANNA", "min_level": 1, "max_level": 9}},
      "globals": {"QUEST_UNIQUE_AMOUNT": {"id": "QUEST_UNIQUE_AMOUNT", "intValue": 2},
                  "QUEST_DYNAMIC_AMOUNT": {"id": "QUEST_DYNAMIC_AMOUNT", "intValue": 4},
                  "QUEST_GROUPS_COOLDOWN": {"id": "QUEST_GROUPS_COOLDOWN", "floatValue": 120}}})");
  }
  // The model has to be filled first, because Initialize() starts from it. A later call fills the
  // same model, so quests of an earlier one stay in it unless a test erases them.
  void Start(const std::string& serverData) {
    ServerData(serverData);
    Life("quests").Initialize();
  }
  // Shows the first goal only, as in "5/10".
  std::string Progress(const char* id) {
    return system.GetQuest(id)->GetDynamicModel().visual_progress.at(0);
  }

  AmbervineQuestSystem& system;
  IUpdateQuestsService& counting;
};

TEST_F(QuestsTest, CountFromWhenTheyAreShownOrFromTheBeginning) {
  counting.AddQuestStatisticValue("RICE", 30);
  Start(Quests(Group("G", R"("q1", "q2", "q3", "q4")"),
               Quest("q1", "RICE") + "," + Quest("q2", "ALL") + "," + Quest("q3", "TWO") + "," +
                   Quest("q4", "GONE")));
  EXPECT_TRUE(log.Has(LogLevel::Error, "GoalChecker CHECK_MOON can't be initialized"));
  EXPECT_TRUE(analytics.Has("error MISSING_STATIC: Missing static of type Quest with id GONE"));
  // Captures the statistic, now 30, as the start. So q1 shows 30 - 30 = 0, while q2 measures all
  // 30 and is shown capped at its goal of 10.
  for (const char* id : {"q1", "q2", "q3"}) system.GetQuest(id)->SetGoalsStartAmount();
  EXPECT_EQ(Progress("q1"), "0/10");
  EXPECT_EQ(Progress("q2"), "10/10");
  counting.AddQuestStatisticValue("RICE", 12);
  EXPECT_TRUE(system.GetQuest("q1")->IsCompleted());
  EXPECT_TRUE(system.GetQuest("q3")->IsCompleted()) << "a goal of 0 is reached";
  EXPECT_TRUE(log.Has(LogLevel::Info, "#QUESTS# Quest with id RICE completed"));
  // 35 - 30 = 5: a quest that isn't claimed yet loses its completion when the statistic falls.
  counting.SetQuestStatisticValue("RICE", 35);
  EXPECT_EQ(Progress("q1"), "5/10");
  EXPECT_FALSE(system.GetQuest("q1")->IsCompleted());
}

TEST_F(QuestsTest, AGoalMayMeasureAZone) {
  GameData(R"({"zones": {
      "BAR": {"id": "BAR", "controller_type": "Staffed", "maxLevel": 1},
      "PLACE": {"id": "PLACE", "controller_type": "Workstation", "maxLevel": 1}},
    "zoneAttributes": {"SEATS": {"id": "SEATS"}},
    "zonesProgress": {"1": {"id": "1", "owner": "HALL", "level": 1, "attributes": ["SEATS"],
                            "values": [2.9], "visibleAttributes": [true]}}})");
  // The kind has to be known before Create() makes a zone whose controller_type is Staffed.
  Get<zones::ZoneKinds>().Add<zones::EmployeeZoneController, zones::AmbervineZoneModel>("Staffed");
  auto& zones = Get<zones::IZonesSystem>();
  zones::ZoneController& room = Zone("ROOM", 1);
  for (const char* id : {"BUILT", "UNBUILT"}) {
    zones::ZoneController* bar = zones.Create(id, "BAR");
    auto* place = dynamic_cast<zones::WorkstationZoneController*>(
        zones.Create(id + std::string("_PLACE"), "PLACE"));
    room.Hierarchy->Add(bar);
    bar->Hierarchy->Add(place);
    place->Model().level = 1;
    place->AssignWorker(7);
  }
  // Only this bar gets a level. A worker was assigned below each of them, yet ROOM, which holds
  // both, counts 1.
  zones.Find("BUILT")->Model().level = 1;
  // Goals are whole numbers: 2.9 counts as 2, not 3. An unknown zone gives 0, and so does a
  // parameter without exactly one slash, which is also logged with the expected format.
  struct {
    const char *check, *parameter;
    int value;
  } goals[] = {
      {"CHECK_ZONE_ATTRIBUTE", "ROOM/SEATS", 2}, {"CHECK_ZONE_ATTRIBUTE", "NOWHERE/SEATS", 0},
      {"CHECK_ZONE_ATTRIBUTE", "ROOM", 0},       {"CHECK_ZONE_ATTRIBUTE", "ROOM/SEATS/1", 0},
      {"CHECK_ASSIGNED_EMPLOYEES", "BUILT", 1},  {"CHECK_ASSIGNED_EMPLOYEES", "ROOM", 1},
      {"CHECK_ASSIGNED_EMPLOYEES", "NOWHERE", 0}};
  for (const auto& [check, parameter, value] : goals) {
    const auto& checker = engine.Services().Get<IGoalChecker>(std::string(check));
    EXPECT_EQ(checker.GetActualValue(parameter), value) << parameter;
  }
  EXPECT_TRUE(log.Has(LogLevel::Error, "Expected format is ZoneID/AttributeName"));
}

TEST_F(QuestsTest, GoOnAfterLoadingAlsoWhenTheyBeganAtZero) {
  std::string data = Quests(Group("G", R"("q1")"), Quest("q1", "RICE"));
  Start(data);
  system.GetQuest("q1")->SetGoalsStartAmount();
  counting.AddQuestStatisticValue("RICE", 10);
  SaveAndLoad("quests");
  // This must not capture again. The start is 0, which is easily taken for "not captured", and a
  // new capture at 10 would show 0/10.
  system.GetQuest("q1")->SetGoalsStartAmount();
  EXPECT_EQ(Progress("q1"), "10/10");
  // A record of an earlier version doesn't say that it was captured.
  Part("quests").LoadSaveModel(FromJson<Value>(
      R"({"quests": {"q1": {"id": "q1", "templateId": "RICE", "goalStartAmount": [0]}}})"));
  // Without the captured flag the start is taken now, at 10, whatever the record says.
  system.GetQuest("q1")->SetGoalsStartAmount();
  EXPECT_EQ(Progress("q1"), "0/10");
  // Nor can a damaged one do harm.
  Part("quests").LoadSaveModel(FromJson<Value>(R"({"quests": {"q1": {
      "id": "q1", "templateId": "RICE", "goalStartAmount": [-2147483648], "captured": true}}})"));
  // 10 - (-2147483648) is 2147483658, more than a 32-bit int can hold. The progress has to end at
  // the goal instead of wrapping round to a negative number.
  system.GetQuest("q1")->Save();
  EXPECT_EQ(Progress("q1"), "10/10");
}

TEST_F(QuestsTest, WaitInTheirCityWhileThePlayerCountsElsewhere) {
  const std::string home = Quests(Group("G", R"("q1")"), Quest("q1", "RICE"));
  // The save is taken before Dispose(), and the new city starts from its own server data before
  // the save is loaded. Passing it as text makes sure that only what is in the JSON comes along.
  auto travel = [&](int city, const std::string& data) {
    Value saved = Part("quests").GenerateSaveModel();
    Life("quests").Dispose();
    GoTo(city);
    Start(data);
    Part("quests").LoadSaveModel(FromJson<Value>(ToJson(saved)));
  };
  counting.AddQuestStatisticValue("RICE", 30);
  Start(home);
  system.GetQuest("q1")->SetGoalsStartAmount();
  counting.AddQuestStatisticValue("RICE", 4);
  travel(3, Quests(Group("G", R"("q2")"), Quest("q2", "RICE")));
  system.GetQuest("q2")->SetGoalsStartAmount();
  counting.AddQuestStatisticValue("RICE", 7);
  travel(3, Quests(Group("G", R"("q2")"), Quest("q2", "RICE")));  // he plays there twice
  EXPECT_EQ(Progress("q2"), "7/10");
  // The record of q1 has passed through two saves made in city 3, where the group lists only q2.
  // The 7 counted there must not reach it: it shows 4, not 11.
  travel(1, home);
  system.GetQuest("q1")->SetGoalsStartAmount();
  EXPECT_EQ(Progress("q1"), "4/10");
  counting.AddQuestStatisticValue("RICE", 6);
  EXPECT_TRUE(system.GetQuest("q1")->IsCompleted());
}

TEST_F(QuestsTest, AReplyThatNamesThemTakesNothingFromThem) {
  std::string data = Quests(Group("G", R"("q1")"), Quest("q1", "RICE"));
  counting.AddQuestStatisticValue("RICE", 5);
  Start(data);
  system.GetQuest("q1")->SetGoalsStartAmount();
  counting.AddQuestStatisticValue("RICE", 10);
  auto completed = [&] {
    const std::string text = "Quest with id RICE completed";
    int count = 0;
    for (const auto& entry : log.Entries()) {
      count += entry.message.find(text) != std::string::npos;
    }
    return count;
  };
  EXPECT_EQ(completed(), 1);
  // The same data again hold neither a start nor a completion, so both have to stay as they are. A
  // new capture at 15 would throw the progress back to 0, and a completion found anew would be
  // logged a second time.
  ServerData(data);
  system.GetQuestGroup("G")->SyncWithServer();
  const kernel::QuestDynamicModel& state = system.GetQuest("q1")->GetDynamicModel();
  EXPECT_THAT(state.GoalStartAmount, ElementsAre(5));
  EXPECT_TRUE(state.is_completed.Value());
  counting.RefreshQuestGroups();
  EXPECT_EQ(completed(), 1);
}

TEST_F(QuestsTest, TheServerJudgesSomeItself) {
  Start(Quests(Group("G", R"("q1")"), Quest("q1", "SERVER")));
  EXPECT_FALSE(system.GetQuest("q1")->IsCompleted());
  // Names only the completion; the other fields of the quest stay as they were filled before.
  ServerData(R"({"quests": {"q1": {"is_completed": true}}})");
  system.GetQuestGroup("G")->SyncWithServer();
  EXPECT_TRUE(system.GetQuest("q1")->IsCompleted());
  EXPECT_TRUE(log.Has(LogLevel::Info, "Quest with id SERVER completed"));
  // The server keeps the state of such a quest, so the save has no record of it.
  EXPECT_EQ(ToJson(Part("quests").GenerateSaveModel()), R"({"quests":{}})");
}

// Writes what it is told in order, so a test can compare a whole course of claims with one string.
struct Claimer final : Referable, IQuestsClaimEventsListener {
  void OnClaimQuestSuccess(const QuestController& quest,
                           const generic::QuestClaimCallData*) override {
    heard += quest.Id() + " ";
  }
  void OnClaimQuestError() override { heard += "error "; }
  std::string heard;
};

TEST_F(QuestsTest, TheFirstGroupsComeOneAfterTheOther) {
  Start(Quests(Group("TUTORIAL_QUESTS_GROUP_1", R"("q1", "q2", "q3", "q4")", 4) + "," +
                   Group("TUTORIAL_REWARDS_QUESTS_GROUP_1", R"("r1")") + "," +
                   Group("TUTORIAL_QUESTS_GROUP_2", R"("q9")") + "," +
                   Group("TUTORIAL_REWARDS_QUESTS_GROUP_2", ""),
               Quest("q1", "ALL") + "," + Quest("q2", "ALL") + "," + Quest("q3", "ALL") + "," +
                   Quest("q4", "ALL") + "," + Quest("r1", "ALL") + "," + Quest("q9", "ALL")));
  auto& missions = Get<OrderedMissionsSystem>();
  Life("orderedMissions").Initialize();
  // Three of the four quests are shown at a time. The total of 2 comes from the game data, which
  // list A and B, and not from the server's four.
  EXPECT_EQ(missions.CurrentQuests().size(), 3u);
  EXPECT_EQ(missions.GetTotalQuests(), 2);
  EXPECT_NE(missions.CharacterStaticModel(), nullptr);
  EXPECT_FALSE(missions.IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_1"));

  Claimer claimer;
  // The reward has to wait for the quests, so this fails without a request. If one were sent, r1
  // would be the first quest_id read in the loop below.
  missions.ClaimRewardQuest(&claimer);
  EXPECT_EQ(std::exchange(claimer.heard, ""), "error ");
  for (const char* id : {"q1", "q2", "q3", "q4"}) {
    missions.ClaimQuest(id, &claimer);
    EXPECT_EQ(server.Asked(), "/Quests/Claim");
    EXPECT_EQ(server.Parameter("quest_id"), id);
    // Each reply already gives the group as empty, yet the quests not claimed so far have to stay
    // claimable; otherwise the loop would hear errors from q2 on.
    server.Answer(R"({"result": 1, "dynamicData": {"questGroups": {)" +
                  Group("TUTORIAL_QUESTS_GROUP_1", "", 4) + "}}}");
  }
  EXPECT_EQ(std::exchange(claimer.heard, ""), "q1 q2 q3 q4 ");
  missions.ClaimQuest("q1", &claimer);
  EXPECT_EQ(std::exchange(claimer.heard, ""), "error ") << "it is gone";
  EXPECT_EQ(missions.GetClaimedQuests(), 4);
  missions.ClaimRewardQuest(&claimer);
  // A refusal leaves the reward open for another try. Only the claim that succeeds moves on to the
  // second group.
  server.Refuse();
  EXPECT_TRUE(missions.CanClaimRewardQuest());
  missions.ClaimRewardQuest(&claimer);
  server.Answer(R"({"result": 1, "dynamicData": {"questGroups": {)" +
                Group("TUTORIAL_REWARDS_QUESTS_GROUP_1", "") + "}}}");
  EXPECT_EQ(claimer.heard, "error r1 ");
  EXPECT_EQ(missions.ActiveQuestGroup()->StaticId(), "TUTORIAL_QUESTS_GROUP_2");
}

TEST_F(QuestsTest, TheFirstGroupsWaitAtHome) {
  GameData(R"({"questGroups": {"TUTORIAL_QUESTS_GROUP_1": {"city": "VANTRY_01"}}})");
  Start(Quests(Group("TUTORIAL_QUESTS_GROUP_1", R"("q1")") + "," +
                   Group("TUTORIAL_REWARDS_QUESTS_GROUP_1", ""),
               Quest("q1", "ALL")));
  auto& missions = Get<OrderedMissionsSystem>();
  // The server's data are the same in both cities; only the city in the group's definition decides
  // whether there is an active group.
  for (int city : {3, 1}) {
    GoTo(city);
    missions.RefreshActiveQuestGroup();
    EXPECT_EQ(missions.ActiveQuestGroup() != nullptr, city == 1);
  }
}

TEST_F(QuestsTest, ClaimingPaysAllButTheGems) {
  Start(Quests(Group("G", R"("q1")"), Quest("q1", "RICE")));
  // The call data may be null here, as the 60 come from the quest's definition. The gems are left
  // out because their balance is the one that the server reports.
  Get<QuestRewards>().OnClaimQuestSuccess(*system.GetQuest("q1"), nullptr);
  EXPECT_EQ(Money().GetAmount(), 60);
}

TEST_F(QuestsTest, AClaimWhoseReplyWasLostPaysAllTheSame) {
  Start(Quests(Group("G", R"("q1", "q2")"), Quest("q1", "RICE") + "," + Quest("q2", "RICE")));
  auto claim = [&](const char* id) {
    // The text "nothing" would mean that the callback never ran, and "none" that it ran without a
    // quest.
    std::string claimed = "nothing";
    system.GetQuestGroup("G")->ClaimWithRewards(
        id, [&](auto quest, auto*) { claimed = quest ? quest->Id() : "none"; });
    server.Answer(R"({"result": 2, "errorCode": 1103})");  // an earlier try has arrived
    return claimed;
  };
  EXPECT_EQ(claim("q1"), "q1");
  EXPECT_FALSE(system.GetQuest("q1"));

  // The program ends before the reply to the next claim.
  Value saved = Part("quests").GenerateSaveModel();
  Life("quests").Dispose();
  // For the server both are claimed, while the save still has q2 as open. That difference is the
  // debt of 60. A save made after the payment no longer shows it, so loading that one pays nothing
  // more.
  ServerData(Quests(Group("G", ""), R"("q1": {"is_claimed": true}, "q2": {"is_claimed": true})"));
  Life("quests").Initialize();
  Part("quests").LoadSaveModel(saved);
  EXPECT_EQ(Money().GetAmount(), 60) << "for the second one; the first was in the save";
  Part("quests").LoadSaveModel(Part("quests").GenerateSaveModel());
  EXPECT_EQ(Money().GetAmount(), 60);
}

TEST_F(QuestsTest, WhatIsOwedAtHomeIsPaidThere) {
  const std::string claimed = R"("q1": {"is_claimed": true})";
  Start(Quests(Group("G", R"("q1")"), Quest("q1", "RICE")));
  Value saved = Part("quests").GenerateSaveModel();
  // Each journey replaces the save with a new one, so a debt has to survive the saves made on the
  // way.
  auto moneyAt = [&](int city) {  // the server forgets the quest after the first journey
    Life("quests").Dispose();
    GoTo(city);
    Life("quests").Initialize();
    Part("quests").LoadSaveModel(FromJson<Value>(ToJson(saved)));
    saved = Part("quests").GenerateSaveModel();
    return Money().GetAmount();
  };
  // There he still has the batch of home at first.
  GameData(R"({"questGroups": {"UNIQUE_QUESTS_GROUP": {"city": "VANTRY_01"},
                               "UNIQUE_QUESTS_GROUP_2": {"city": "LOMERRY_03"}}})");
  ServerData(Quests(Group("G", "") + "," + Group("UNIQUE_QUESTS_GROUP", ""), claimed));
  EXPECT_EQ(moneyAt(3), 0) << "the festival has a purse of its own";
  // Filling the model doesn't remove records, so the quest is erased by hand. From here on the
  // debt of 60 is known from the save alone, through another stay in city 3 until it is paid in
  // city 1.
  Get<kernel::GameDynamicModel>().quests.erase("q1");
  EXPECT_EQ(moneyAt(3), 0);
  EXPECT_EQ(moneyAt(1), 60);
  EXPECT_EQ(moneyAt(1), 60);
}

TEST_F(QuestsTest, TwoClaimsAtOncePayOnce) {
  Start(Quests(Group("G", R"("q1")"), Quest("q1", "RICE")));
  std::string claimed;
  // Both requests are under way before either reply comes. The first reply, though an error, hands
  // over the quest; the second is a success but finds the quest gone and hands over none. A
  // payment that hangs on the quest is therefore made once.
  for (int i = 0; i < 2; ++i) {
    system.GetQuestGroup("G")->ClaimWithRewards(
        "q1", [&](auto quest, auto*) { claimed += quest ? quest->Id() + " " : "none "; });
  }
  ServerData(Quests(Group("G", ""), ""));
  server.Answer(R"({"result": 2, "errorCode": 1103})");  // the other one has arrived first
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(claimed, "q1 none ");
}

struct News final : ui::INewsService {
  void Forget(const std::string& id) override { forgotten += id + " "; }
  std::string forgotten;
};

/// The endless quests: no ordered ones are left.
class Batches : public QuestsTest {
 protected:
  Batches() : missions(Get<ReusableMissionsSystem>()) {
    engine.Services().Instance<ui::INewsService>(news);
    // The three groups exist but are empty, which is the state in which a new batch is asked for.
    Start(Quests(Batch("", "", ""), ""));
    Life("orderedMissions").Initialize();
    Life("reusableMissions").Initialize();
  }
  static std::string Batch(const char* unique, const char* reusable, const char* reward) {
    return Group("UNIQUE_QUESTS_GROUP", unique) + "," + Group("REUSABLE_QUESTS_GROUP", reusable) +
           "," + Group("REWARDS_QUESTS_GROUP", reward);
  }
  static std::string Reply(const std::string& dynamicData) {
    return R"({"result": 1, "dynamicData": )" + dynamicData + "}";
  }
  // All seven follow the definition ALL: two unique and four reusable ones, as many as the globals
  // of the fixture name, and the prize p1.
  std::string NewBatch() {
    std::string quests;
    for (const char* id : {"u1", "u2", "r1", "r2", "r3", "r4", "p1"}) {
      quests += (quests.empty() ? "" : ",") + Quest(id, "ALL");
    }
    return Reply(Quests(Batch(R"("u1", "u2")", R"("r1", "r2", "r3", "r4")", R"("p1")"), quests));
  }
  std::string Visible() {
    std::string ids;
    for (const auto& quest : missions.CurrentQuests()) ids += quest->Id() + " ";
    return ids;
  }
  // The reply brings no data, so a test has to put the groups as they are after the claim into the
  // server's model beforehand.
  void Claim(const char* id) {
    missions.ClaimQuest(id, nullptr);
    server.Answer(R"({"result": 1})");
  }

  News news;
  ReusableMissionsSystem& missions;
};

TEST_F(Batches, AreAskedForAgainOnlyAfterAWhile) {
  Life("reusableMissions").Tick(1);
  EXPECT_EQ(server.Asked(), "/Influencers/CreateNew");
  EXPECT_EQ(server.Parameter("unique_amount"), "2");
  server.Refuse();
  // After a refusal 30 have to pass: 29 are too few, and 1 more sends the request that is answered
  // below. A reply without a batch starts the wait again and isn't reported as a new one.
  Life("reusableMissions").Tick(29);
  EXPECT_EQ(server.Asked(), "");
  Life("reusableMissions").Tick(1);
  server.Answer(R"({"result": 1})");  // nothing new
  Life("reusableMissions").Tick(1);
  EXPECT_EQ(server.Asked(), "");
  EXPECT_EQ(analytics.Count("BATCH_1/Quests/Created"), 0);
  Life("reusableMissions").Tick(30);
  server.Answer(NewBatch());
  EXPECT_EQ(Visible(), "r1 r2 r3 ");
  EXPECT_EQ(analytics.Count("BATCH_1/Quests/Created"), 1);
}

TEST_F(Batches, OfAnotherCityBringNoPrize) {
  GameData(R"({"questGroups": {"UNIQUE_QUESTS_GROUP": {"city": "VANTRY_01"},
                               "UNIQUE_QUESTS_GROUP_2": {"city": "LOMERRY_03"}}})");
  Start(Quests(Batch("", "", R"("p1")"), Quest("p1", "ALL")));
  EXPECT_TRUE(missions.CanClaimRewardQuest());
  GoTo(3);
  EXPECT_FALSE(missions.CanClaimRewardQuest()) << "the server doesn't know yet that he has left";
}

TEST_F(Batches, ArePaidAlsoWhenThePlayerLeavesForGood) {
  GameData(R"({"questGroups": {"UNIQUE_QUESTS_GROUP": {"city": "VANTRY_01"},
                               "UNIQUE_QUESTS_GROUP_2": {"city": "PELLAVY_02"}},
               "quests": {"ALL": {"reward_resource": ["research_tokens", "gems", "money"],
                                  "reward_amount": [2, 1, 70]}}})");
  auto& tokens = Get<ICurrencyService>().ResearchTokensController();
  Life("reusableMissions").Tick(1);
  server.Answer(NewBatch());
  // Nothing is finished yet, so this call must not mark a debt. Once the statistic reaches the
  // goal of 10, the next call marks the three quests that are shown.
  missions.OweFinishedQuests();
  EXPECT_EQ(ToJson(Part("quests").GenerateSaveModel()).find("isOwed\":true"), std::string::npos);
  counting.AddQuestStatisticValue("RICE", 10);
  missions.OweFinishedQuests();
  Value saved = FromJson<Value>(ToJson(Part("quests").GenerateSaveModel()));

  GoTo(2);
  ServerData(Quests(Batch("", "", ""), ""));
  std::string claimed;
  auto start = [&] {
    Life("quests").Initialize();
    Part("quests").LoadSaveModel(saved);
  };
  start();
  server.calls.clear();  // the server is away
  // The lost requests have left the save untouched, so loading it again has to send the claims
  // once more.
  start();
  while (!server.calls.empty()) {
    // The request is noted before it is answered, so the text ends with the id in hand and the
    // answer can be chosen by it.
    claimed += server.Parameter("quest_group") + "/" + server.Parameter("quest_id") + " ";
    // The answer to an earlier try was lost.
    server.Answer(claimed.ends_with("r2 ") ? R"({"result": 2, "errorCode": 1103})"
                                           : R"({"result": 1})");
  }
  EXPECT_EQ(claimed, "REUSABLE_QUESTS_GROUP/r1 REUSABLE_QUESTS_GROUP/r2 REUSABLE_QUESTS_GROUP/r3 ");
  // All three are paid, r2 too in spite of its error code: 3 * 2 = 6. The four that weren't shown
  // bring nothing.
  EXPECT_EQ(tokens.GetAmount(), 6);
  EXPECT_EQ(Money().GetAmount(), 0) << "it stays in the city that he has left";
  saved = FromJson<Value>(ToJson(Part("quests").GenerateSaveModel()));
  start();
  EXPECT_TRUE(server.calls.empty());
}

struct Events final : liveops::IRotatingEventsPersistenceService {
  std::string GetCurrentEventID() const override { return run; }
  // The event that is running; tests change it to let one end, and leave it empty for none.
  std::string run;
};

TEST_F(Batches, OfAnEventArePaidAtHomeOnceItIsOver) {
  Events events;
  engine.Services().Instance<liveops::IRotatingEventsPersistenceService>(events).Instead();
  GameData(R"({"questGroups": {"UNIQUE_QUESTS_GROUP": {"city": "LOMERRY_03"},
                               "UNIQUE_QUESTS_GROUP_2": {"city": "VANTRY_01"}},
               "quests": {"ALL": {"reward_resource": ["research_tokens", "money"],
                                  "reward_amount": [2, 70]}}})");
  Value saved;
  auto save = [&] { saved = FromJson<Value>(ToJson(Part("quests").GenerateSaveModel())); };
  // Plays a batch in the event city. The first quest measures the whole statistic and the other
  // only what is added after its start, so the amount of rice decides whether both get finished.
  auto play = [&](const std::string& one, const std::string& other, int rice) {
    events.run = "FRIDAY";
    GoTo(3);
    Start(Quests(Batch(('"' + one + "\", \"" + other + '"').c_str(), "", R"("prize")"),
                 Quest(one, "ALL") + "," + Quest(other, "RICE") + "," + Quest("prize", "ALL")));
    for (const std::string& id : {one, other}) system.GetQuest(id)->SetGoalsStartAmount();
    counting.AddQuestStatisticValue("RICE", rice);
    save();
  };
  // Loads the save at home and answers each request, also those that an answer sets off. The save
  // is then renewed, so the next call shows whether something would be claimed twice. A set makes
  // the order of the requests irrelevant.
  auto claimedAtHome = [&](const char* run) {
    events.run = run;
    GoTo(1);
    Life("quests").Initialize();
    Part("quests").LoadSaveModel(saved);
    std::set<std::string> claimed;
    while (!server.calls.empty()) {
      claimed.insert(server.Parameter("quest_id"));
      server.Answer(R"({"result": 1})");
    }
    save();
    return claimed;
  };
  play("a", "b", 10);
  EXPECT_THAT(claimedAtHome("FRIDAY"), ElementsAre()) << "he may go back";
  EXPECT_THAT(claimedAtHome("NEXT"), ElementsAre("a", "b", "prize"));
  // Both "a" and the prize follow ALL and bring 2 tokens each; "b" follows RICE, which has none to
  // give.
  EXPECT_EQ(Get<ICurrencyService>().ResearchTokensController().GetAmount(), 4);
  EXPECT_EQ(Money().GetAmount(), 0) << "that of an event stays there";
  EXPECT_THAT(claimedAtHome("NEXT"), ElementsAre());
  // The statistic is now 10 + 5 = 15, enough for "c". But "d" started at 10 and stands at 5 of 10,
  // so the prize isn't due.
  play("c", "d", 5);
  EXPECT_THAT(claimedAtHome(""), ElementsAre("c")) << "the prize is for all of them";
}

TEST_F(Batches, ComeFromWhoeverCaresMostForThem) {
  GameData(R"({"questsCharacters": {
      "ANNA": {"id": "ANNA", "min_level": 1, "max_level": 9, "subjects": ["FISH"]},
      "BEN": {"id": "BEN", "min_level": 1, "max_level": 9, "subjects": ["SOYA", "RIC"]},
      "CARL": {"id": "CARL", "min_level": 7, "max_level": 9, "subjects": ["RICE"]}}})");
  // RIC is only a part of SALES_RICE, so a subject needn't be the whole name. CARL's subject would
  // fit as well, but his min_level is 7. The choice is made at random among those who fit, so nine
  // tries have to agree.
  for (int i = 0; i < 9; ++i) {
    EXPECT_EQ(Get<CharacterRepository>().GetRandomCharacter({"SALES_RICE", "GUESTS"})->id, "BEN");
  }
  Life("reusableMissions").Tick(1);
  server.Answer(NewBatch());
  // The quests of the new batch count RICE, which leads to the same character.
  EXPECT_EQ(missions.CharacterStaticModel()->id, "BEN");
}

TEST_F(Batches, UniqueQuestsHaveTheirPlacesAndTheEndIsAPause) {
  Start(Quests(Batch(R"("u1", "u2")", R"("r1", "r2", "r3", "r4")", R"("p1")"),
               Quest("u1", "ALL") + "," + Quest("u2", "ALL") + "," + Quest("r1", "ALL") + "," +
                   Quest("r2", "ALL") + "," + Quest("r3", "ALL") + "," + Quest("r4", "ALL") + "," +
                   Quest("p1", "ALL")));
  auto& check = engine.scenes.Main().Create("Start").Add<TaskCheckQuests>();
  check.DoStart();
  EXPECT_TRUE(check.IsCompleted);
  // The numbers are places in the whole row, and the reusable quests fill the rest: u1 r1 r2 u2 r3
  // r4. Three of them are shown at a time, so claiming r1 brings u2 into view.
  EXPECT_THAT(missions.UniqueQuestIndex(), ElementsAre(0, 3));
  EXPECT_EQ(Visible(), "u1 r1 r2 ");
  ServerData(Quests(Batch("", "", R"("p1")"), ""));
  Claim("r1");
  EXPECT_EQ(Visible(), "u1 r2 u2 ");
  for (const char* id : {"u1", "r2", "u2", "r3", "r4"}) Claim(id);
  EXPECT_EQ(Visible(), "");
  EXPECT_EQ(news.forgotten, "r1 u1 r2 u2 r3 r4 ") << "or the save would grow for ever";
  EXPECT_TRUE(missions.CanClaimRewardQuest());
  // With the prize claimed nothing of the batch is left, and the pause of 120 from
  // QUEST_GROUPS_COOLDOWN begins.
  ServerData(Quests(Batch("", "", ""), ""));
  missions.ClaimRewardQuest(nullptr);
  server.Answer(R"({"result": 1})");
  EXPECT_EQ(missions.CoolDown(), 120);

  SaveAndLoad("reusableMissions");
  EXPECT_EQ(missions.CoolDown(), 120);
  // The pause goes on where the save left it: 100 of 120 are too few, and 300 more lead past its
  // end to a new request.
  Life("reusableMissions").Tick(100);
  EXPECT_EQ(server.Asked(), "");
  Life("reusableMissions").Tick(300);
  EXPECT_EQ(server.Asked(), "/Influencers/CreateNew");
}

}  // namespace
}  // namespace ambervine::economy
