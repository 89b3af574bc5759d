/*
 * Checks who is told what when videos, interstitials and banners are asked for, with an advert SDK
 * that the tests play by hand. A request goes through the videos system to the advert system and
 * the SDK, and the SDK's callbacks bring the outcome back to the watcher or callback. Wall-clock
 * shifts decide whether a film was long enough or an interstitial may come, while running the
 * engine brings the reloads. The last test reads the analytics journal instead.
 */
#include "core/analytics/analytics_journal.h"
#include "economy/economy_world.h"
#include "engine/storage/files.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/ads/ad_events.h"
#include "liveops/ads/adverts_shortcuts.h"
#include "liveops/ads/gifts_without_film.h"
#include "liveops/ads/interstitials.h"
#include "liveops/ads/video_ad_provider.h"
#include "liveops/ads/video_ad_system.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "people/managers/managers_system.h"

namespace ambervine::liveops {
namespace {

using What = AdCallback::What;

/// Shows films that end when a test says so.
struct Films final : IMediationSdk {
  void Initialize(const std::vector<std::string>&) override { onInitialized.Notify(); }
  // Counts rewarded loads alone, so interstitials and banners do not disturb the reload tests.
  void Load(EAdType type, const std::string&) override { loads += type == EAdType::Rewarded; }
  void Tell(What what, EAdType type = EAdType::Rewarded) { onCallback.Notify({type, what}); }
  // Tells the callbacks in the order of a film: shown, rewarded if it was, then closed. The reward
  // has to come before Hidden, which ends the watching.
  void End(bool isRewarded) {
    Tell(What::Displayed);
    if (isRewarded) Tell(What::RewardReceived);
    Tell(What::Hidden);
  }
  int loads = 0;
};

struct Watcher final : Referable, IVideoEventsListener {
  void OnVideoFinished() override { heard += "finished "; }
  void OnVideoCanceled() override { heard += "canceled "; }
  void OnVideoError() override { heard += "error "; }
  std::string heard;
};

// Replaces the purchase system, so a test can open and close the store with one flag.
struct Store final : INativeInAppSystem {
  bool areNativeInAppsLoaded() const override { return isLoaded; }
  bool isLoaded = true;
};

class Videos : public economy::EconomyWorld {
 protected:
  Videos() : videos(Get<IVideosSystem>()), ads(Get<VideoAdSystem>()) {
    Container& services = engine.Services();
    services.Single<core::AnalyticsJournal>();
    services.Instance(engine.scenes.Lasting().Create("restart").Add<kernel::RestartManager>());
    services.Instance<INativeInAppSystem>(store).Instead();
    GameData(R"({"config": {"config": {"video_ads_enabled": true, "no_ads_visible": 2}}})");
    Get<people::IManagersSystem>();
  }
  void Begin(IMediationSdk& sdk) {
    // The SDK must be in the container before the adverts are initialized, so each test picks its
    // own here.
    engine.Services().Instance<IMediationSdk>(sdk);
    ads.Initialize();
  }
  // Shifts the wall clock without running the engine, so no frame passes and no reload comes
  // meanwhile.
  void Wait(int seconds) { engine.wallClock.Shift(std::chrono::seconds(seconds)); }
  /// How it ended, for the player.
  std::string Heard() { return std::exchange(watcher.heard, ""); }

  Films films;
  Store store;
  Watcher watcher;
  IVideosSystem& videos;
  VideoAdSystem& ads;
};

TEST_F(Videos, CountWhenTheyWereWatchedLongEnough) {
  Begin(films);
  const struct {
    int seconds;
    bool isRewarded;
    const char* heard;
  } kCases[] = {{5, true, "finished "}, {14, false, "canceled "}, {15, false, "finished "}};
  // A reward counts even after 5 seconds. Without one the film must have lasted 15: 14 are too
  // few.
  for (const auto& each : kCases) {
    films.Tell(What::Loaded);
    EXPECT_TRUE(videos.HasVideo());
    videos.WatchVideo("HIRE", watcher);
    EXPECT_TRUE(videos.IsVideoBeingWatched());
    Wait(each.seconds);
    films.End(each.isRewarded);
    EXPECT_EQ(Heard(), each.heard);
    EXPECT_FALSE(videos.IsVideoBeingWatched());
    EXPECT_FALSE(videos.HasVideo());
  }
  EXPECT_EQ(videos.TotalVideosWatched(), 2);
  // The videos system counts both finished films, the advert system just the one with a reward.
  EXPECT_EQ(ads.TotalVideosWatched(), 1);
  EXPECT_EQ(analytics.Count("design Ended/Video/mediationsdk/Rewarded Video"), 3);
}

TEST_F(Videos, NobodyWaitsForOneThatDoesNotCome) {
  Begin(films);
  videos.WatchVideo("HIRE", watcher);
  EXPECT_EQ(Heard(), "canceled ") << "none is loaded";

  films.Tell(What::Loaded);
  videos.WatchVideo("HIRE", watcher);
  Watcher second;
  // One film is on already, so the second watcher is sent away at once and the first stays bound
  // to the film.
  videos.WatchVideo("SUPPLIERS", second);
  EXPECT_EQ(second.heard, "canceled ");
  films.End(true);
  EXPECT_EQ(Heard(), "finished ") << "the first one keeps its listener";

  auto& restarts = Get<kernel::RestartManager>();
  // Both failures must also switch the inactivity check on again, or it would stay off after a
  // film that did not end properly.
  for (What failure : {What::DisplayFailed, What::LoadFailed}) {
    films.Tell(What::Loaded);
    videos.WatchVideo("HIRE", watcher);
    EXPECT_TRUE(restarts.isInactivityCheckDisabled());
    films.Tell(failure);
    EXPECT_EQ(Heard(), "canceled ");
    EXPECT_FALSE(restarts.isInactivityCheckDisabled());
  }

  films.Tell(What::Loaded);
  {
    // This watcher is destroyed while its film is on, so the end of the film has nobody to tell.
    Watcher gone;
    videos.WatchVideo("HIRE", gone);
  }
  films.End(true);

  films.Tell(What::Loaded);
  // A film is loaded, but the switch in the game data counts for more and the watcher is
  // cancelled.
  GameData(R"({"config": {"config": {"video_ads_enabled": false}}})");
  videos.WatchVideo("HIRE", watcher);
  EXPECT_EQ(Heard(), "canceled ");
}

TEST_F(Videos, AreLoadedAgainLaterAfterEachFailure) {
  Begin(films);
  // The wait doubles with each failure and stops growing at 64 seconds. Looking half a second
  // before and after the time pins it down from both sides.
  for (int seconds : {2, 4, 8, 16, 32, 64, 64}) {
    films.loads = 0;
    films.Tell(What::LoadFailed);
    engine.RunFor(seconds - 0.5);
    EXPECT_EQ(films.loads, 0) << seconds;
    engine.RunFor(1);
    EXPECT_EQ(films.loads, 1) << seconds;
  }
  // A loaded film resets the wait to 2 seconds. The count goes from the 1 left by the loop to 2.
  films.Tell(What::Loaded);
  films.Tell(What::LoadFailed);
  engine.RunFor(2.5);
  EXPECT_EQ(films.loads, 2);
}

TEST_F(Videos, WithoutAFilmAreGiftsOfWhichOneIsReadyEveryTwoMinutes) {
  auto gifts = engine.Services().Make<GiftsWithoutFilm>();
  Begin(*gifts);
  EXPECT_FALSE(videos.HasFilm());
  // The first gift is ready at once. Taking it starts the wait of 120 seconds.
  videos.WatchVideo("HIRE", watcher);
  EXPECT_EQ(Heard(), "finished ");
  EXPECT_FALSE(videos.HasVideo());
  videos.WatchVideo("HIRE", watcher);
  EXPECT_EQ(Heard(), "canceled ");
  engine.RunFor(60);
  // Ending and starting the adverts must not restart the wait: 60 seconds before it and 59 after
  // leave 1, and the next 1.5 bring the gift.
  ads.Dispose();  // a journey
  ads.Initialize();
  for (int i = 0; i < 59; ++i) {
    engine.RunFor(1);
    gifts->Tick();
  }
  EXPECT_FALSE(videos.HasVideo());
  EXPECT_NEAR(videos.SecondsToVideo(), 1, 0.1);
  engine.RunFor(1.5);
  gifts->Tick();
  EXPECT_TRUE(videos.HasVideo());

  videos.WatchVideo("HIRE", watcher);
  engine.RunFor(20);
  // A new object knows of the gift taken 20 seconds ago and has 100 left, so that time is kept
  // outside the object.
  auto afterANewStart = engine.Services().Make<GiftsWithoutFilm>();
  EXPECT_NEAR(afterANewStart->SecondsToNext(), 100, 1);
  // The last gift now lies in the future. The wait becomes 0 instead of growing by the 1000
  // seconds.
  Wait(-1000);
  EXPECT_EQ(afterANewStart->SecondsToNext(), 0) << "the clock was put back";
}

TEST_F(Videos, AGameWithoutAdvertsIsOfferedByAStoreThatIsOpen) {
  // The game data set no_ads_visible to 2, so one watched video is too few and two are enough.
  engine.preferences.SetInt(VideosSystem::KEY_TOTAL_VIDEOS_WATCHED, 1);
  EXPECT_FALSE(videos.HasNoAdsVisible());
  engine.preferences.SetInt(VideosSystem::KEY_TOTAL_VIDEOS_WATCHED, 2);
  EXPECT_TRUE(videos.HasNoAdsVisible());
  store.isLoaded = false;
  EXPECT_FALSE(videos.HasNoAdsVisible());

  store.isLoaded = true;
  GameData(R"({"managers": {"FRIEND": {"id": "FRIEND", "type": "NO_ADS"}}})");
  Get<people::IManagersSystem>().HireManager("FRIEND");
  EXPECT_FALSE(videos.HasNoAdsVisible());
  // With the NO_ADS manager the watcher hears the end at once, and the count of videos stays at 2.
  videos.WatchVideo("HIRE", watcher);
  EXPECT_EQ(Heard(), "finished ") << "without any video";
  EXPECT_EQ(videos.TotalVideosWatched(), 2);
}

TEST_F(Videos, BetweenScreensComeWhenTheServerWantsThemAndNotTooOften) {
  // Sets the two values of the server that decide here: whether interstitials are wanted, and how
  // many sessions there were.
  auto variables = [this](int show, int sessions) {
    ServerData(R"({"gameVariables": {"SHOW_INTERSTITIAL":
                     {"name": "SHOW_INTERSTITIAL", "type": "long", "value": ")" +
               std::to_string(show) + R"("}},
                   "statistics": {"NUM_SESSIONS": {"id": "NUM_SESSIONS", "int_value": )" +
               std::to_string(sessions) + "}}}");
  };
  variables(1, 2);
  Begin(films);
  films.Tell(What::Loaded, EAdType::Interstitial);
  auto& constraints = Get<IInterstitialConstraintsService>();
  std::string answers;
  auto show = [&] {
    videos.WatchInterstitial("QUEST", [&](bool isShown) { answers += isShown ? "yes " : "no "; });
    // When nothing is shown there are no callbacks to play. The caller has then heard no, or
    // nothing if interstitials are not due at all.
    if (!ads.IsShowingInterstitial()) return;
    films.Tell(What::Displayed, EAdType::Interstitial);
    films.Tell(What::Hidden, EAdType::Interstitial);
  };
  Wait(100);
  EXPECT_FALSE(constraints.ShouldTryShowInterstitial()) << "it is the second session";
  show();
  EXPECT_EQ(answers, "");
  variables(1, 3);
  show();
  EXPECT_EQ(std::exchange(answers, ""), "yes ");

  films.Tell(What::Loaded, EAdType::Interstitial);
  Wait(29);
  // 29 seconds gone and 16 left make a pause of 45 between interstitials. The warning begins at 15
  // left, one second later.
  EXPECT_EQ(constraints.RemainingTime(), 16);
  EXPECT_FALSE(constraints.ShouldShowInterstitialWarning());
  Wait(1);
  EXPECT_TRUE(constraints.ShouldShowInterstitialWarning());
  // 44 seconds have passed, one too few, so the answer is no. The next second completes the pause.
  Wait(14);
  show();
  EXPECT_EQ(std::exchange(answers, ""), "no ");
  Wait(1);
  show();
  EXPECT_EQ(answers, "yes ");
}

TEST_F(Videos, AndBannersAreShownOnceTheyAreSwitchedOn) {
  Begin(films);
  auto& panel = engine.scenes.Lasting().Create("panel").Add<AdvertsShortcuts>();
  auto& provider = engine.Services().Get<VideoAdProvider>("MediationSdk");
  std::string answers;
  auto show = [&] {
    films.Tell(What::Loaded, EAdType::Banner);
    ads.ShowBanner("MENU", EBannerPosition::TOP,
                   [&](bool isShown) { answers += isShown ? "yes " : "no "; });
  };
  show();
  panel.SetOn(true);
  show();
  // The banner asked for while the panel was off is answered no, the one after it was switched on
  // yes.
  EXPECT_EQ(answers, "no yes ") << "at once";
  EXPECT_EQ(provider.GetCurrentBannerHeight(), 170);
  ads.HideBanner();
  EXPECT_EQ(provider.GetCurrentBannerHeight(), 0);
  // A banner that the SDK reports as expanded takes up its height again, even after it was hidden.
  // Switching the panel off brings it back to 0.
  films.Tell(What::Expanded, EAdType::Banner);
  EXPECT_EQ(provider.GetCurrentBannerHeight(), 170);
  panel.SetOn(false);
  EXPECT_EQ(provider.GetCurrentBannerHeight(), 0);
}

TEST_F(Videos, TellTheAnalyticsServicesOfGoalsAndRevenue) {
  Begin(films);
  // Ten watched films pass the goals of 5 and 10 but not that of 20.
  for (int i = 0; i < 10; ++i) {
    ads.UpdateRewardedsWatched();
  }
  AdInfo info;
  info.Revenue = 0.5;
  info.NetworkName = "N";
  Get<AdRevenueEventsService>().OnRevenuePaid("Rewarded", info);
  // The second payment is marked to be ignored, so the journal must show the revenue once, not
  // twice.
  info.IgnoreForAnalytics = true;
  Get<AdRevenueEventsService>().OnRevenuePaid("Rewarded", info);
  std::string journal = *ReadFile(engine.DataFolder() / core::AnalyticsJournal::kFileName);
  auto count = [&](const std::string& text) {
    int found = 0;
    // The search goes on one character after the last match, so it ends when no further match is
    // found.
    for (auto at = journal.find(text); at != journal.npos; at = journal.find(text, at + 1)) ++found;
    return found;
  };
  EXPECT_EQ(count("ad_watched_5"), 3) << "one for each service";
  EXPECT_EQ(count("ad_watched_10"), 3);
  EXPECT_EQ(count("ad_watched_20"), 0);
  // The space at the end keeps ad_watched_5 and ad_watched_10 out of this count.
  EXPECT_EQ(count("ad_watch "), 1);
  EXPECT_EQ(count("ad_revenue"), 1);
  EXPECT_EQ(count("game-metrics impression network=N"), 1);
}

}  // namespace
}  // namespace ambervine::liveops
