/*
 * Tests the life of a rotating event: it is shown, runs, ends, and leaves prizes that the player
 * collects later. Start() stands for a start of the game at a given time, so calling it again with
 * Saved() is a restart. Points earned in the event's city complete goals; after the finish these
 * turn into owed prizes, which wait until he is in a main city and takes them. Tokens are then
 * given directly, while gems and boxes go through the server, with ticks to drive the steps.
 * GoTo(3) leads to the event's city, GoTo(1) to a main one.
 */
#include "economy/economy_world.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/events/event_progress.h"
#include "liveops/events/event_rewards.h"
#include "liveops/events/rotating_events_system.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "liveops/events/simulated_events.h"
#include "people/managers/managers_system.h"
#include "shell/screens/open_screens.h"
#include "world/world_ports.h"

namespace ambervine::liveops {
namespace {

using testing::IsEmpty;
constexpr int kDay = 86400;
// Days are counted from the Unix epoch, which was a Thursday too. 20006 is 7 * 2858, so a run's
// number is its count of weeks, and three weeks later the run is 2861.
constexpr int kThursday = 20006 * kDay;  // the run with the number 2858
constexpr int kFriday = kThursday + kDay, kMonday = kFriday + 3 * kDay;

/// A festival with three prizes: gems, tokens and gems. The player has come two days ago.
class Festival : public economy::EconomyWorld {
 protected:
  Festival() : events(Get<RotatingEventsSystem>()) {
    GameData(R"({
      "globals": {"ROTATING_EVENTS_DAYS_TO_UNLOCK": {"intValue": 1}},
      "managers": {"EVENT_POINTS": {"id": "EVENT_POINTS", "type": "EVENT_POINTS", "value": 0.5,
                                    "is_event": true}},
      "rotatingEvents": {"FAIR": {"id": "FAIR", "city_id": "LOMERRY_03",
        "goals_names": ["EVENT_POINTS", "EVENT_POINTS", "EVENT_POINTS"],
        "goals_values": [40, 120, 250], "rewards": ["A", "B", "C"]}},
      "rotatingEventsRewards": {
        "A": {"id": "A", "type": "RESOURCE", "amount": 3, "internal_id": "gems"},
        "B": {"id": "B", "type": "RESOURCE", "amount": 4, "internal_id": "research_tokens"},
        "C": {"id": "C", "type": "RESOURCE", "amount": 5, "internal_id": "gems"}}})");
    // Two days are more than the one that the unlocking setting asks for, so the event is open to
    // him.
    FillFromJson(R"({"first_session": )" + std::to_string(kThursday - 2 * kDay) + "}",
                 Get<kernel::UserModel>());
    Name(2858, kThursday);
    GoTo(3);
  }
  /// The server names this run.
  void Name(int run, int thursday) {
    // Shown on Thursday, the run starts a day later and finishes four days after Thursday, on
    // Monday.
    auto text = [](int number) { return std::to_string(number); };
    ServerData(R"({"rotatingEvent": {"id": "FAIR_)" + text(run) +
               R"(", "template_id": "FAIR", "showTimestamp": )" + text(thursday) +
               R"(, "startTimestamp": )" + text(thursday + kDay) + R"(, "finishTimestamp": )" +
               text(thursday + 4 * kDay) + "}}");
  }
  void SetTime(int time) { Get<kernel::ServerTimeController>().SetServerReferenceTime(time); }
  /// Answers whether the player has to leave the event's city.
  bool Start(int time, const Value& saved = {}) {
    // The time comes first, since what Initialize() and the loading do depends on it.
    SetTime(time);
    events.Initialize();
    bool mustLeave = events.LoadPersistentModel(saved);
    events.PostLoad();
    return mustLeave;
  }
  // Goes through text and back, so a test loads what a written save would hold.
  Value Saved() { return FromJson<Value>(ToJson(events.GenerateSaveModel())); }
  void Earn(int points) { Get<RotatingEventsUseCases>().AddBaseEventPoints(points); }
  double Points() { return Get<economy::StatisticsSystem>().GetDouble("EVENT_POINTS"); }
  double Tokens() {
    return Get<economy::ICurrencyService>().ResearchTokensController().GetAmount();
  }
  const RotatingEventObjectivesSubController& Objectives() {
    return events.GetCurrentEvent()->Objectives();
  }
  /// The player takes his prizes. Answers the gems that are asked for, each granted.
  std::vector<std::string> Gems() {
    // The tick lets a finished event hand over its prizes before Take() accepts what is waiting.
    events.Tick(1);
    Get<RotatingEventsRewardsService>().Take();
    return GemsAsked();
  }
  std::vector<std::string> GemsAsked() {
    std::vector<std::string> amounts;
    // Prizes come one after another, and a tick may pass without a call, so a fixed 20 ticks are
    // run. Answering grants the call and makes room for the next.
    for (int i = 0; i < 20; ++i) {
      events.Tick(1);
      if (server.calls.empty()) continue;
      EXPECT_EQ(server.Asked(), "/User/AddPremium");
      amounts.push_back(server.Parameter("amount"));
      server.Answer(R"({"result": 1})");
    }
    return amounts;
  }

  RotatingEventsSystem& events;
};

TEST_F(Festival, IsShownThenRunsAndThenIsOver) {
  Start(kThursday - 5);
  ASSERT_TRUE(events.GetCurrentEvent());
  EXPECT_EQ(events.GetCurrentEvent()->TimeToShow(), 5);
  EXPECT_FALSE(events.HasAnyActiveEvent());
  Earn(10);
  EXPECT_TRUE(log.Has(LogLevel::Error, "there is no active event"));
  SetTime(kFriday);
  // The clock has jumped over the showing, so one tick has to pass through both stages.
  events.Tick(1);
  EXPECT_TRUE(log.Has(LogLevel::Info, "id = FAIR ready to show"));
  EXPECT_TRUE(log.Has(LogLevel::Info, "id = FAIR started"));
  EXPECT_TRUE(events.HasAnyActiveEvent());
  auto& city = Get<world::ICityRotatingEventsService>();
  EXPECT_TRUE(city.HasEvent());
  EXPECT_EQ(city.EventCityId(), "LOMERRY_03");
  EXPECT_EQ(events.GetCurrentEvent()->TimeToFinish(), 3 * kDay);
  SetTime(kMonday);
  events.Tick(1);
  EXPECT_TRUE(log.Has(LogLevel::Info, "id = FAIR finished"));
  EXPECT_FALSE(city.HasEvent());
  EXPECT_EQ(events.GetCurrentEventID(), "");
}

TEST_F(Festival, WaitsForTheSecondDay) {
  FillFromJson(R"({"first_session": )" + std::to_string(kFriday) + "}", Get<kernel::UserModel>());
  // One second short of a full day since the first session, and then exactly a day.
  Start(kFriday + kDay - 1);
  EXPECT_FALSE(events.HasAnyActiveEvent());
  Start(kFriday + kDay);
  EXPECT_TRUE(events.HasAnyActiveEvent());
}

TEST_F(Festival, IsSimulatedForDevelopers) {
  auto& settings = Get<RotatingEventsSettings>();
  // OTHER has no entry in the tables and must not keep FAIR_1 from being made.
  FillFromJson(R"({"simulateEvent": true, "eventsToSimulate": [
    {"staticID": "OTHER", "dynamicID": "OTHER_1"},
    {"staticID": "FAIR", "dynamicID": "FAIR_1", "enterTimeRelative": true,
     "relativeDate": {"showEventTime": 10, "startEventTime": 20, "finishEventTime": 30},
     "absoluteDate": {"day": 8, "month": 10, "year": 2024, "hour": 1, "minute": 1, "second": 1,
                      "eventShowTime": 4, "startEventTime": 5, "finishEventTime": 6}}]})",
               settings);
  Start(kThursday);
  const RotatingEventController* soon = events.FindEvent("FAIR_1");
  ASSERT_TRUE(soon);
  EXPECT_FALSE(events.FindEvent("FAIR_2858")) << "the server's";
  EXPECT_EQ(soon->ShowTime(), kThursday + 10);
  EXPECT_EQ(soon->StartTime(), kThursday + 20);
  EXPECT_EQ(soon->FinishTime(), kThursday + 30);
  settings.eventsToSimulate[1].enterTimeRelative = false;
  Start(kThursday);
  // Day 20004 is 8 October 2024, and 1:01:01 is 3600 + 60 + 1 = 3661 seconds.
  const int date = 20004 * kDay + 3661;
  EXPECT_EQ(events.FindEvent("FAIR_1")->ShowTime(), date + 4);
  EXPECT_EQ(events.FindEvent("FAIR_1")->StartTime(), date + 5);
  EXPECT_EQ(events.FindEvent("FAIR_1")->FinishTime(), date + 6);
}

TEST_F(Festival, CountsThePointsTowardsTheNextPrize) {
  Start(kFriday);
  Get<people::IManagersSystem>().HireManager("EVENT_POINTS");
  Earn(10);
  // The manager's value of 0.5 adds half: 10 points become 15, and the next 30 become 45, which
  // makes 60. That passes the first goal, 40, and is (60 - 40) / (120 - 40) = 0.25 of the way to
  // the second.
  EXPECT_EQ(Points(), 15);
  EXPECT_EQ(Objectives().ObjectivesCompleted(), 0);
  Earn(30);
  EXPECT_EQ(Objectives().ObjectivesCompleted(), 1);
  EXPECT_EQ(Objectives().CurrentObjectiveGoalAmount(), 120);
  EXPECT_FLOAT_EQ(Objectives().CurrentObjectiveProgress(), 0.25f);
  Start(kFriday, Saved());
  EXPECT_FLOAT_EQ(Objectives().CurrentObjectiveProgress(), 0.25f);
  EXPECT_TRUE(Get<people::IManagersSystem>().HasManager("EVENT_POINTS"));
  Earn(1000);
  EXPECT_TRUE(Objectives().AreAllObjectivesCompleted());
  EXPECT_EQ(Objectives().CurrentObjectiveProgress(), 0);
  // The last amount completes two goals at once, and one event reports the new count, so 2 is
  // missing.
  EXPECT_EQ(analytics.Count("Event_Milestone_"), 3) << "0, 1 and 3";
  GoTo(1);
  Earn(1);
  EXPECT_TRUE(log.Has(LogLevel::Error, "the current city is not an event city"));
}

TEST_F(Festival, KeepsItsPrizesUntilThePlayerTakesThem) {
  using testing::Pair;
  Start(kFriday);
  Earn(250);
  GoTo(1);
  SetTime(kMonday);
  auto& prizes = Get<RotatingEventsRewardsService>();
  // Nothing is given unasked, however often he restarts. 250 points reach all three goals, and the
  // gems of A and C are shown as one sum, 3 + 5 = 8.
  for (int day = 0; day < 3; ++day) {
    EXPECT_THAT(GemsAsked(), IsEmpty());
    EXPECT_EQ(Tokens(), 0);
    EXPECT_THAT(prizes.Waiting(),
                testing::ElementsAre(Pair("gems", 8), Pair("research_tokens", 4)));
    Start(kMonday + day * kDay, Saved());
  }
  prizes.Take();
  events.Tick(1);
  ASSERT_EQ(server.Asked(), "/User/AddPremium");
  EXPECT_THAT(prizes.Waiting(), IsEmpty());
  // The prizes he took were saved as taken, so they are paid without being offered a second time.
  Start(kMonday + 3 * kDay, Saved());  // he has quit before the answer
  EXPECT_THAT(prizes.Waiting(), IsEmpty()) << "he has taken them";
  EXPECT_THAT(GemsAsked(), testing::ElementsAre("3", "5"));
  EXPECT_EQ(Tokens(), 4);
}

/// They gave without asking the player.
TEST_F(Festival, PromisesNothingTwiceAfterAnOlderSave) {
  // A was already asked for when this was saved, so it counts as taken and C alone still waits.
  Value saved = FromJson<Value>(R"({"owedRewards": {"rewards": ["A", "C"], "asked": "A"}})");
  GoTo(1);
  Start(kMonday, saved);
  EXPECT_THAT(Get<RotatingEventsRewardsService>().Waiting(),
              testing::ElementsAre(testing::Pair("gems", 5)));
  events.Tick(1);
  server.Answer(R"({"result": 2, "errorCode": 20002})");  // given already
  EXPECT_THAT(Gems(), testing::ElementsAre("5"));
}

struct Screens final : ui::IOpenScreens {
  std::string top = "StaffMenu";
  std::string TopMostMenu() const override { return top; }
};

TEST_F(Festival, GivesABoxOfCardsOnceItCouldBeOpened) {
  Screens screens;
  engine.Services().Instance<ui::IOpenScreens>(screens).Instead();
  GameData(R"({"spins": {"LUNCH": {"id": "LUNCH"}}, "rotatingEventsRewards": {
      "BOX": {"id": "BOX", "type": "CUSTOM", "amount": 1, "internal_id": "LUNCH"}}})");
  GoTo(1);
  Start(kMonday, FromJson<Value>(R"({"owedRewards": {"rewards": ["BOX@FAIR_1"]}})"));
  auto& prizes = Get<RotatingEventsRewardsService>();
  EXPECT_THAT(prizes.Waiting(), testing::ElementsAre(testing::Pair("LUNCH", 1)));
  prizes.Take();
  events.Tick(1);
  events.Tick(1);
  EXPECT_TRUE(server.calls.empty()) << "it would come over what he looks at";
  screens.top.clear();
  events.Tick(1);
  ASSERT_EQ(server.Asked(), "/Spin/Launch");
  EXPECT_EQ(server.Parameter("spin"), "LUNCH");
  const std::string asked = server.Parameter("request_id");
  // A box that failed stays among the taken prizes and is asked for again after a pause, under the
  // same request_id.
  server.Answer(R"({"result": 0})");
  EXPECT_THAT(prizes.Owed().taken, testing::ElementsAre("BOX@FAIR_1"));
  events.Tick(1);
  EXPECT_TRUE(server.calls.empty());
  events.Tick(RotatingEventsRewardsService::kSecondsToNextTry);
  events.Tick(1);
  EXPECT_EQ(server.Parameter("request_id"), asked) << "the server knows whether it has opened it";
  server.Answer(R"({"result": 1})");
  EXPECT_THAT(prizes.Owed().taken, IsEmpty());
}

TEST_F(Festival, PaysOnceTheWinnerIsBackInAMainCity) {
  Start(kFriday);
  Earn(250);
  events.ClaimRewards("FAIR_2858", [](const auto& claim) { EXPECT_FALSE(claim.Success); });
  Get<people::IManagersSystem>().HireManager("EVENT_POINTS");
  SetTime(kMonday);
  // He is still in the event's city, where nothing is paid, even after the finish.
  EXPECT_THAT(Gems(), IsEmpty());
  EXPECT_TRUE(Start(kMonday, Saved())) << "he is taken home";
  EXPECT_THAT(Gems(), IsEmpty());
  GoTo(1);
  EXPECT_THAT(Gems(), testing::ElementsAre("3", "5"));
  EXPECT_EQ(Tokens(), 4);
  EXPECT_EQ(Points(), 0);
  EXPECT_EQ(events.GetCurrentEvent(), nullptr);
  EXPECT_FALSE(Get<people::IManagersSystem>().HasManager("EVENT_POINTS"));
  Start(kMonday + 5, Saved());
  EXPECT_THAT(Gems(), IsEmpty());
  EXPECT_EQ(Tokens(), 4);
}

TEST_F(Festival, PaysAlsoWeeksLaterAndTheNextOneBeginsAtNothing) {
  Start(kFriday);
  // 130 points reach the goals at 40 and 120, so A and B are owed.
  Earn(130);
  Get<people::IManagersSystem>().HireManager("EVENT_POINTS");
  Value saved = Saved();
  // Puts an entry before the real ones: substr(1) drops the opening brace, so the two pieces join
  // into one object. The entry of NONE has no progress and must not keep the old run from being
  // settled.
  saved.Set("events", FromJson<Value>(R"({"NONE": {"uniqueID": "NONE", "templateID": "FAIR"}, )" +
                                      ToJson(saved["events"]).substr(1)));
  Name(2861, kThursday + 21 * kDay);
  EXPECT_TRUE(Start(kFriday + 21 * kDay, saved));
  EXPECT_FALSE(Get<people::IManagersSystem>().HasManager("EVENT_POINTS"));
  EXPECT_TRUE(events.HasAnyActiveEvent());
  EXPECT_EQ(Objectives().ObjectivesCompleted(), 0);
  EXPECT_EQ(Points(), 0);
  EXPECT_FALSE(Start(kFriday + 21 * kDay, Saved())) << "still owed, and no reason to leave";
  GoTo(1);
  EXPECT_THAT(Gems(), testing::ElementsAre("3"));
  EXPECT_EQ(Tokens(), 4);
  Start(kFriday + 21 * kDay, Saved());
  EXPECT_THAT(Gems(), IsEmpty());
}

TEST_F(Festival, OutlastsAClockThatIsSetBack) {
  Start(kFriday);
  Earn(50);
  const Value saved = Saved();
  constexpr int kWeek = 7 * kDay;
  SetTime(kFriday - 5);
  EXPECT_EQ(events.GetCurrentEventID(), "FAIR_2858") << "also while he plays";
  Name(2857, kThursday - kWeek);
  // The server now names the run before the saved one. The saved run still wins and keeps its 50
  // points, whether the clock stands before its showing or at its start.
  for (int day : {kThursday - 2 * kDay, kFriday}) {
    EXPECT_FALSE(Start(day, saved)) << "he stays there";
    EXPECT_TRUE(events.ShouldLoadPreviousEventProgress("FAIR_2858"));
    EXPECT_EQ(Points(), 50);
  }
  // Eight weeks back lies before his first session, which would lock the event, so that is moved
  // to 0. A step this large makes the saved run give way to the server's.
  FillFromJson(R"({"first_session": 0})", Get<kernel::UserModel>());
  Name(2850, kThursday - 8 * kWeek);
  EXPECT_TRUE(Start(kFriday - 8 * kWeek, saved)) << "the clock was months ahead";
  EXPECT_EQ(events.GetCurrentEventID(), "FAIR_2850");
  EXPECT_EQ(Points(), 0);
}

TEST_F(Festival, BeginsItsQuestsAtNothing) {
  GameData(R"({"questGroups": {"FAIR": {"quests": ["RIDE", "EAT"]}},
               "quests": {"RIDE": {"goal_parameter": ["RIDES"]},
                          "EAT": {"goal_parameter": ["RIDES", "MEALS"]}}})");
  auto& statistics = Get<economy::StatisticsSystem>();
  statistics.SetDouble("RIDES", 2);
  statistics.SetInt("RIDES", 7);
  statistics.SetInt("MEALS", 3);
  Get<RotatingEventResetProgressService>().ResetEventQuestGroup("FAIR");
  // RIDES exists as a double and as an int, and the double alone is reset. MEALS exists as an int
  // only, so there the int is.
  EXPECT_EQ(statistics.GetDouble("RIDES"), 0);
  EXPECT_EQ(statistics.GetInt("RIDES"), 7) << "another one of that name";
  EXPECT_EQ(statistics.GetInt("MEALS"), 0);
}

TEST_F(Festival, StaysInThePlayersDebtUntilTheServerHasPaid) {
  Start(kFriday);
  Earn(250);
  GoTo(1);
  SetTime(kMonday);
  events.Tick(1);
  Get<RotatingEventsRewardsService>().Take();
  events.Tick(1);
  // A is refused, yet the others go on: B is given on the next tick, and C is asked for on the one
  // after.
  server.Refuse();
  events.Tick(1);
  EXPECT_EQ(Tokens(), 4) << "what needs no server is there";
  events.Tick(1);
  std::string lost = server.Parameter("request_id");
  server.Answer(R"({"result": 0})");
  events.Tick(1);
  EXPECT_TRUE(server.calls.empty());
  // The restart ends the pause after the failure. A is asked for first again, and C then goes out
  // with the request_id it had.
  Start(kMonday, Saved());
  events.Tick(1);
  EXPECT_EQ(server.Parameter("reward"), "A");
  server.Answer(R"({"result": 1})");
  events.Tick(1);
  EXPECT_EQ(server.Parameter("request_id"), lost) << "the server knows whether it gave them";
  EXPECT_THAT(Gems(), testing::ElementsAre("5"));
  EXPECT_EQ(Tokens(), 4);
}

TEST_F(Festival, HearsOfItsGemsWhenTheGameHasEnded) {
  Start(kFriday);
  Earn(40);
  GoTo(1);
  SetTime(kMonday);
  events.Tick(1);
  Get<RotatingEventsRewardsService>().Take();
  events.Tick(1);
  ASSERT_EQ(server.Asked(), "/User/AddPremium");
  // Saved while the request is open, so the save can't know that the server will grant it. The
  // answer comes after Dispose(), and the next start has to repeat the request with the same id.
  Value saved = Saved();
  std::string asked = server.Parameter("request_id");
  events.Dispose();
  server.Answer(R"({"result": 1})");
  Start(kMonday, saved);
  events.Tick(1);
  EXPECT_EQ(server.Parameter("request_id"), asked);
  EXPECT_THAT(Gems(), testing::ElementsAre("3"));
}

}  // namespace
}  // namespace ambervine::liveops
