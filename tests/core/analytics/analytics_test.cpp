/*
 * Sends events through the analytics controller and reads what the providers wrote into the
 * journal file, one line for each thing they were told. The fixture builds an engine of its own,
 * initializes the controller and reads past the lines of the start, so a test sees what it caused
 * itself. Lines goes on from where the last call stopped, which lets one test check several events
 * in turn. One test works with a provider directly and another limits the file size of the whole
 * process.
 */
#include <csignal>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "core/analytics/analytics_controller.h"
#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/settings/device.h"

namespace ambervine::core {
namespace {

using testing::ElementsAre;

class Analytics : public testing::Test {
 protected:
  Analytics() {
    engine.Services().Install(DIAnalyticsControllerInstaller{
        {._analyticsInDevelopmentEnabled = true, ._resourceCurrencies = {"soft_cash", "gems"}},
        {.AndroidId = "game", .AppleId = "123"}});
    engine.Services().Single<kernel::Device>();
    controller = &engine.Services().Get<AnalyticsController>();
    controller->Initialize();
    // Reads and drops what the initialization wrote, so the first call in a test starts after it.
    Lines();
  }
  /// What the services were told since the last time, without the seconds.
  std::vector<std::string> Lines() {
    // Before anything is written there may be no file, which reads as an empty journal.
    std::string text = ReadFile(engine.DataFolder() / AnalyticsJournal::kFileName).value_or("");
    std::vector<std::string> lines;
    while (read < text.size()) {
      // Each line must have the seconds, a space and a line break at its end; the text begins
      // after that first space.
      std::size_t end = text.find('\n', read), begin = text.find(' ', read) + 1;
      lines.push_back(text.substr(begin, end - begin));
      read = end + 1;
    }
    return lines;
  }
  // Declared before the engine and therefore destroyed after it, so it is still there while the
  // engine shuts down.
  LogCapture log;
  Engine engine;
  AnalyticsController* controller;
  std::size_t read = 0;
};

// One service gets the price in cents, 1099.95 as 109995, and others get it as it is. The product
// id loses its spaces and the ampersand in the first two lines, while the last two keep it in
// quotation marks.
TEST_F(Analytics, APurchaseReachesEveryServiceWithItsExactPrice) {
  EXPECT_TRUE(controller->SendEvent(
      BusinessEvent("GEMS", "Gem Pack & More", 1099.95f, "1.099,95 €", "EUR", "SHOP")));
  EXPECT_THAT(
      Lines(),
      ElementsAre("game-metrics business currency=EUR amount=109995 itemType=GEMS "
                  "itemId=GemPackAndMore cartType=SHOP",
                  "app-analytics BUSSINESS_GEMS_GemPackAndMore",
                  "social purchase amount=1099.95 currency=EUR fb_num_items=1 fb_content_type=GEMS "
                  "fb_content_id=\"Gem Pack & More\" fb_currency=EUR",
                  "attribution af_purchase af_content_type=GEMS "
                  "af_content_id=\"Gem Pack & More\" af_currency=EUR af_quantity=1 "
                  "af_revenue=1099.95"));
}

// A price of 0.999 gives 99 cents and not 100, so fractions are cut. But 2.3 and 19.99 are stored
// as floats slightly below their value, and simply cutting 100 times that would give 229 and 1998.
// The expected 230 and 1999 demand that the written price is restored first.
TEST_F(Analytics, CentsAreRoundedDownFromThePriceThatWasMeant) {
  struct {
    float price;
    const char* cents;
  } cases[] = {{0, "=0 "},      {0.999f, "=99 "},   {1.1f, "=110 "},
               {2.3f, "=230 "}, {19.99f, "=1999 "}, {99.99f, "=9999 "}};
  for (const auto& [price, cents] : cases) {
    controller->SendEvent(BusinessEvent("", "X", price, "", "EUR", ""));
    EXPECT_THAT(Lines()[0], testing::HasSubstr(std::string("amount") + cents)) << price;
  }
}

TEST_F(Analytics, EachKindOfEventGoesWhereItBelongs) {
  using Action = VideoAdEvent::VIDEO_AD_EVENT_ACTION;
  EXPECT_TRUE(controller->SendEvent(DesignEvent("SHOWN", {}, {"Video", "V12"}, 3)));
  EXPECT_THAT(Lines(), ElementsAre("game-metrics design name=Video:V12:SHOWN value=3.0"));
  // The result is false although the journal has the line, so it doesn't tell whether any service
  // took the event. The currency loses its underscore on the way.
  EXPECT_FALSE(controller->SendEvent(
      ResourceEvent(ResourceEvent::EType::Substraction, "SHOP", "TABLE", 5, "soft_cash")));
  EXPECT_THAT(Lines(), ElementsAre("game-metrics resource flow=sink currency=softcash amount=5.0 "
                                   "itemType=SHOP itemId=TABLE"));
  EXPECT_TRUE(controller->SendEvent(VideoAdEvent(Action::Saw, "Z", "P")));
  EXPECT_THAT(Lines(), ElementsAre("game-metrics design name=Saw:P:Z:VIDEO",
                                   "game-metrics ad action=RewardReceived type=RewardedVideo "
                                   "network=P placement=Z",
                                   "app-analytics V_Saw_P_Z_VIDEO"));
  // Without a video the network and the placement are left out, and there is no line for an ad.
  controller->SendEvent(VideoAdEvent(Action::NoVideos, "Z", "P"));
  EXPECT_THAT(Lines(), ElementsAre("game-metrics design name=NoVideos:Statistics:VIDEO",
                                   "app-analytics V_NoVideos_Stat_VIDEO"));
  EXPECT_FALSE(controller->SendEvent(TutorialCompletionEvent("FIRST")));
  EXPECT_THAT(Lines(),
              ElementsAre("app-analytics TUTORIAL_COMPLETE",
                          "social fb_mobile_tutorial_completion fb_success=1 fb_content_id=FIRST"));
  controller->SetUserId("u1");
  EXPECT_THAT(Lines(), ElementsAre("attribution user id=u1", "crash-reporter key UserId=u1"));
  // 7 is none of the named severities and has to be written as Error.
  controller->SendEvent(ErrorEvent("x", static_cast<ErrorEvent::ESeverity>(7), ""));
  // One long message of 8193 characters is cut to 8191; the check below adds that number to the
  // length of the text in front.
  controller->SendEvent(ErrorEvent("x", ErrorEvent::ESeverity::Info, std::string(8193, 'm')));
  auto errors = Lines();
  EXPECT_THAT(errors[0], testing::HasSubstr("severity=Error"));
  EXPECT_EQ(errors[1].size(),
            std::string("game-metrics error severity=Info message=").size() + 8191);
}

TEST_F(Analytics, AttributionIsToldWhoseProgramItIsAndAnswersOnce) {
  auto& attribution = engine.Services().Get<AttributionAnalyticsProvider>();
  attribution.SetupAndroid();
  attribution.SetupiOS();
  attribution.StartAnalytics();
  // The second start must add nothing: the expected lines have one track and one answer with
  // conversion data.
  attribution.StartAnalytics();
  engine.Services().Get<AttributionCallbackObject>().onAppOpenAttribution("link");
  EXPECT_THAT(
      Lines(),
      ElementsAre("attribution start app=game consent=collected",
                  "attribution start app=123 consent=collected", "attribution track",
                  R"(attribution didReceiveConversionData data="{\"campaign\": \"organic\"}")",
                  "attribution onAppOpenAttribution data=link"));
}

/// A full disk refuses what is written; here it is the process' own limit.
TEST_F(Analytics, WhatTheDiskRefusesIsNoSuccessAndHoldsNothingUp) {
  auto limit = [](rlim_t bytes) {
    rlimit limits;
    getrlimit(RLIMIT_FSIZE, &limits);
    // Changes the soft limit alone. A lowered hard limit couldn't be raised again by an ordinary
    // process.
    limits.rlim_cur = bytes;
    setrlimit(RLIMIT_FSIZE, &limits);
  };
  // A write beyond the limit raises SIGXFSZ, which ends the process unless it is ignored; ignored,
  // the write just fails.
  auto handler = std::signal(SIGXFSZ, SIG_IGN);
  auto& app = engine.Services().Get<AppAnalyticsProvider>();
  limit(1);
  EXPECT_FALSE(app.SendEvent(TutorialCompletionEvent("FIRST")));
  // Lifted right after the refused event, because the limit holds for every file that the process
  // writes. The next event has to get through as if nothing had happened.
  limit(RLIM_INFINITY);
  EXPECT_TRUE(app.SendEvent(TutorialCompletionEvent("SECOND")));
  std::signal(SIGXFSZ, handler);
  EXPECT_THAT(Lines(), testing::Contains("app-analytics TUTORIAL_COMPLETE"));
}

TEST_F(Analytics, SwitchedOffNothingIsSent) {
  engine.Services().Get<AnalyticsSettings>()._analyticsInDevelopmentEnabled = false;
  // Switched off counts as success, so callers don't take the silence for a failure.
  EXPECT_TRUE(controller->SendEvent(ResourceEvent(ResourceEvent::EType::Addition, "", "", 1, "")));
  EXPECT_TRUE(Lines().empty());
}

TEST(EditorAnalytics, PutsEventsIntoWords) {
  // The categories come first and the event's name last, joined by slashes, followed by the
  // parameters and the value on lines of their own.
  EXPECT_EQ(EditorAnalyticsProvider::LineFor(DesignEvent("X", {{"k", "v"}}, {"A", "B"}, 2)),
            "#Analytics# [Design -> A/B/X]\nk:v\n2");
  EXPECT_FALSE(EditorAnalyticsProvider().SendEvent(LoginEvent()));
}

}  // namespace
}  // namespace ambervine::core
