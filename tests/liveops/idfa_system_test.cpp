/*
 * Checks that the tracking question holds a task back only while a player's answer is really
 * wanted. The fixture fills a container with kernel services and fakes, each test starts it, and
 * Start() then runs one task. The fake server replies inside AddNewCall, so its reply has to be
 * set before Start(), and what can still be open afterwards is the player's answer, which
 * StrictDevice keeps.
 */
#include "liveops/ads/idfa_system.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::liveops {
namespace {

/// A device whose players must be asked.
struct StrictDevice final : IdfaSystem {
  std::function<void()> answer;
  bool isAskedAgain = false;
  bool ShouldShowMenu() const override { return true; }
  // Keeps the callback instead of calling it, so a task that waits for the menu stays open until
  // the test answers.
  void ShowMenu(bool showPrevious, const std::function<void()>& onAnswered) override {
    isAskedAgain = showPrevious;
    answer = onAnswered;
  }
};

struct Server final : kernel::IWebCallEngine {
  std::string reply;
  int asked = 0;
  void AddNewCall(std::shared_ptr<kernel::CallBase> call) override {
    ++asked;
    EXPECT_EQ(call->command, "Config/AdvertisingTrackingRequest");
    FillFromJson(reply, *call);
    call->ProcessResult();
  }
  void InitEngine() override {}
  void Stop() override {}
};

struct Tracking : testing::Test {
  Tracking() {
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Install<kernel::DITaskManagerInstaller>();
    services.Install<IdfaInstaller>();
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Instance<kernel::IWebCallEngine>(server);
    services.Keep(kernel::CoreServerSettings());
    services.Keep(kernel::GameSettings());
    services.Keep(kernel::KernelSettings());
    services.Single<kernel::ServerTimeController>();
    services.Single<kernel::CallFactory>();
  }
  TaskIDFATracking& Start() {
    auto& task = engine.scenes.Lasting().Create("task").Add<TaskIDFATracking>();
    task.DoStart();
    return task;
  }
  AnalyticsRecorder analytics;
  Server server;
  StrictDevice device;
  // Declared last and so destroyed first, while the fakes that its container refers to still
  // exist.
  Engine engine;
};

TEST_F(Tracking, HoldsUpNobodyWhoIsNotAsked) {
  engine.Services().Start();
  EXPECT_TRUE(Start().IsCompleted);
  EXPECT_EQ(server.asked, 0);
}

TEST_F(Tracking, WaitsForTheAnswerOnlyWhenTheServerWantsOne) {
  engine.Services().Instance<IdfaSystem>(device);
  engine.Services().Start();
  // Neither reply leads to the menu: one says that isEnabled is false, the other has a result of
  // 2. StrictDevice would have left the task waiting.
  for (const char* reply : {R"({"result": 1, "isEnabled": false})", R"({"result": 2})"}) {
    server.reply = reply;
    EXPECT_TRUE(Start().IsCompleted) << reply;
  }
  server.reply = R"({"result": 1, "isEnabled": true, "showPrevious": true})";
  TaskIDFATracking& task = Start();
  EXPECT_FALSE(task.IsCompleted);
  EXPECT_TRUE(device.isAskedAgain);
  device.answer();
  EXPECT_TRUE(task.IsCompleted);
}

}  // namespace
}  // namespace ambervine::liveops
