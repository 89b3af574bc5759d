/*
 * Sends web call events over the message bus and compares the analytics lines that come out with
 * the expected text. One call serves for all the events, and both its parameter and the reply hold
 * a session, so the steps check the masking along with the route and the error name. The recorder
 * stands in the container as the analytics provider and is read back after each event.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/data/assertion_system.h"
#include "kernel/server/web_call_events_handler.h"

namespace ambervine::kernel {
namespace {

TEST(CallReports, NameTheRouteAndWhatWentWrong) {
  AnalyticsRecorder analytics;
  Container services;
  services.Install<DIMessageBusInstaller>();
  services.Install<DiAssertionSystemInstaller>();
  services.Instance<core::IAnalyticsProvider>(analytics);
  // Nothing below asks for this handler, so it has to come to life with the start to hear the
  // events.
  services.Single<WebCallJsonEngineEventsHandler>().AtOnce();
  services.Start();
  std::shared_ptr<CallBase> call = services.Make<CallBase>();
  call->command = "/Quests/Claim";
  call->AddParameter("session", "secret");
  auto& bus = services.Get<IMessageBusGlobalSubscriber>();
  // Clearing first makes the result the last line of this event alone; an empty text means that
  // nothing was reported.
  auto reportOf = [&](const auto& event) {
    analytics.lines.clear();
    bus.Notify(event);
    return analytics.lines.empty() ? "" : analytics.lines.back();
  };
  const std::string reply = R"({"session":"secret"})", masked = R"({"session":"***"})";

  EXPECT_EQ(reportOf(CallStartedEvent(call)),
            "design QUESTS_CLAIM/Server/Calls/Started Sent=" + masked);
  EXPECT_EQ(reportOf(CallSuccessEvent(call, reply)),
            "design QUESTS_CLAIM/Server/Calls/Success Received=" + masked);
  // An empty name marks a code that must leave no report, as 1901 and 300; 20001 is still
  // reported, under the fallback name.
  for (auto [code, name] : {std::pair{1103, "QuestsAlreadyClaimed"},
                            {4, "ConnectionError"},
                            {20001, "Unknown"},
                            {1901, ""},
                            {300, ""}}) {
    std::string report = reportOf(CallServerErrorEvent(call, code, reply));
    std::string wanted = std::string("design ") + name +
                         "/Server/Calls/Server Failure/QUESTS_CLAIM Received=" + masked;
    EXPECT_EQ(report, *name ? wanted : "") << code;
    EXPECT_EQ(analytics.Has("Server call /Quests/Claim failed with error " + std::to_string(code)),
              *name != '\0');
  }
  EXPECT_EQ(reportOf(CallClientErrorEvent("no number", call, reply)),
            "design QUESTS_CLAIM/Server/Calls/Client Critical Failure Received=" + masked);
  // One event writes several lines and reportOf gives only the last, so the error line is looked
  // up here.
  EXPECT_TRUE(analytics.Has("error CLIENT_ERROR_/Quests/Claim: "));
  EXPECT_FALSE(analytics.Has("secret"));
  reportOf(CallProxyErrorEvent(call));
  EXPECT_TRUE(analytics.Has("design PROXY_ERROR/Server/Calls/Proxy Error/QUESTS_CLAIM"));
}

}  // namespace
}  // namespace ambervine::kernel
