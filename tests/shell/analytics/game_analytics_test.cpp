/*
 * Checks what the game's analytics send, and when. The real services are installed in an engine,
 * with a fake session count that sets the day and a recorder in place of the provider that would
 * send the events. Daily events are summed up and saved until a later day comes, while other
 * events reach the recorder at once.
 */
#include "shell/analytics/game_analytics.h"

#include <gtest/gtest.h>

#include "economy/sessions/sessions_system.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "liveops/ads/videos_system.h"

namespace ambervine::shell {
namespace {

// Lets a test choose the days since the first session through `day`; the session count stays at 1.
struct FakeSessions final : economy::ISessionsSystem {
  int day = 0;
  void AddActiveSessionToCount() override {}
  int GetSessionCount() const override { return 1; }
  int GetDaysSinceFirstSession() const override { return day; }
};

class GameAnalytics : public testing::Test {
 protected:
  GameAnalytics() {
    engine.Services().Install<AnalyticsInstaller>();
    engine.Services().Instance<economy::ISessionsSystem>(sessions);
    engine.Services().Instance<core::IAnalyticsProvider>(recorder);
    engine.Services().Single<liveops::IVideosSystem>();
  }
  template <class T>
  T& Get(const char* id = "") {
    return engine.Services().Get<T>(id);
  }
  // Declared before the engine, whose services refer to both, so that they outlive it.
  FakeSessions sessions;
  AnalyticsRecorder recorder;
  Engine engine;
};

TEST_F(GameAnalytics, ADaysTotalsAreSentOnALaterDay) {
  sessions.day = 4;
  auto& persistence = Get<core::ISavePart>("analyticsPersistentData");
  // Run on day 4 before anything is counted, so the totals that follow belong to that day.
  Get<IAnalyticsSystem>().CheckSendDailyEvents();
  Get<IAnalyticsService>().SendDailyAnalytic("ANY", {"Garden", "Irrigate"}, 2);
  Get<IAnalyticsService>().SendDailyAnalytic("ANY", {"Garden", "Irrigate"}, 3);
  Get<IAnalyticsService>().SendDailyAnalytic("ANY", {"Garden", "Harvest"}, 1);
  Value saved = persistence.GenerateSaveModel();

  // Disposing and loading stand for a restart of the game: the totals have to survive it, and the
  // same day must not send them.
  Get<core::IGameService>("analytics").Dispose();
  persistence.LoadSaveModel(saved);
  Get<IAnalyticsSystem>().CheckSendDailyEvents();
  EXPECT_EQ(persistence.GenerateSaveModel(), saved);
  EXPECT_TRUE(recorder.lines.empty());

  sessions.day = 5;
  Get<IAnalyticsSystem>().CheckSendDailyEvents();
  // The two calls for Irrigate became one line, 2 + 3 = 5. Harvest was told later and comes
  // second.
  EXPECT_EQ(recorder.lines, (std::vector<std::string>{"daily Garden/Irrigate/ANY 5",
                                                      "daily Garden/Harvest/ANY 1"}));
  EXPECT_TRUE(persistence.GenerateSaveModel()["DailyEvents"].Members().empty());
}

TEST_F(GameAnalytics, AnEventWithoutAValueTellsTheDay) {
  sessions.day = 7;
  Get<IAnalyticsService>().SendInfluencerAnalytic("BOUGHT", "INF1");
  // No value was given, so the days since the first session take its place.
  EXPECT_TRUE(recorder.Has("design INF1_BOUGHT/Influencers/INF1 value 7"));
}

TEST_F(GameAnalytics, WhatWasReportedIsNotReportedAgain) {
  auto& system = Get<IAnalyticsSystem>();
  system.SetMaxEmployeeHired(3);
  // A lower number doesn't replace the highest one reported so far.
  system.SetMaxEmployeeHired(2);
  EXPECT_EQ(system.GetMaxEmployeeHired(), 3);
  EXPECT_TRUE(system.IsPendingUnlockedRaw("RICE"));
  system.AddUnlockedRaw("RICE");
  EXPECT_FALSE(system.IsPendingUnlockedRaw("RICE"));
}

}  // namespace
}  // namespace ambervine::shell
