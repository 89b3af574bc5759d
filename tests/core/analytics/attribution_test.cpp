/*
 * Tests two tasks that run when the game starts: one has the server asked for the player's
 * campaign, the other reports the player's resources to analytics. There is no shared fixture, so
 * each test puts together an engine with the services that its task needs and fills the models
 * before the task starts. The results are read from outside, as the number of questions a fake
 * server has counted and as lines in the analytics journal.
 */
#include "core/analytics/attribution.h"

#include <gtest/gtest.h>

#include "core/analytics/analytics_controller.h"
#include "core/analytics/analytics_journal.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/bus/message_bus.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/device.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_controller.h"

namespace ambervine::core {
namespace {

/// Knows the campaign when it is asked for the n-th time.
struct Server final : kernel::IWebCallEngine {
  int asked = 0, answered = 0;
  void AddNewCall(std::shared_ptr<kernel::CallBase> call) override {
    EXPECT_NE(call->callParameters()["appsflyer_id"].AsText(), "");
    // The count is raised before the comparison and so begins at 1; an answered of 0 is never met
    // and stands for a server that doesn't know the campaign. Such calls are left without any
    // result.
    if (++asked != answered) return;
    FillFromJson(R"({"result": 1, "player": {"campaign": "spring"}})", *call);
    call->ProcessResult();
  }
  void InitEngine() override {}
  void Stop() override {}
};

TEST(Attribution, IsAskedForInTheFirstSessionUntilItIsKnown) {
  struct Case {
    int sessions, seconds, answered, asked;
  };
  // A limit of 95 seconds leaves time for four questions and one of 60 for two. An answer to the
  // first question ends the asking. With a limit of 0, or with a session already counted, nothing
  // is asked.
  for (auto [sessions, seconds, answered, asked] :
       {Case{0, 95, 0, 4}, {0, 60, 0, 2}, {0, 60, 1, 1}, {0, 0, 0, 0}, {1, 95, 0, 0}}) {
    SCOPED_TRACE(std::to_string(sessions) + " sessions, " + std::to_string(seconds) + " seconds");
    // Declared before the engine, so it outlives the services that send their calls to it.
    Server server;
    server.answered = answered;
    Engine engine;
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Install<kernel::DITaskManagerInstaller>();
    services.Install(DIAnalyticsControllerInstaller{});
    services.Instance<kernel::IWebCallEngine>(server);
    services.Keep(kernel::GameSettings());
    services.Keep(kernel::CoreServerSettings());
    services.Single<kernel::Device>();
    services.Single<kernel::ServerTimeController>();
    services.Single<kernel::CallFactory>();
    services.Single<kernel::UserModel>();
    services.Single<kernel::GameDynamicModel>();
    kernel::BindCalls<kernel::CallResolveAttribution>(services);
    SceneObject& world = engine.scenes.Lasting().Create("World");
    services.Instance(world.Add<AttributionSystem>());
    services.Start();
    // The number of sessions is a statistic and the time limit a game variable, written as text
    // although its type is long. Both have to be in the model before the task starts, since they
    // decide whether anything is asked.
    FillFromJson(R"({"statistics": {"NUM_SESSIONS": {"int_value": )" + std::to_string(sessions) +
                     R"(}}, "gameVariables": {"try_to_attribute": {"type": "long", "value": ")" +
                     std::to_string(seconds) + R"("}}})",
                 services.Get<kernel::GameDynamicModel>());

    auto& task = world.Add<TaskAttribution>();
    task.DoStart();
    // The task is complete at once, before the questions are over, so a slow server doesn't hold
    // up the launch.
    EXPECT_TRUE(task.IsCompleted);
    // Runs well past the longest limit of 95 seconds, so a question that comes too late would be
    // counted as well.
    engine.RunFor(200);
    EXPECT_EQ(server.asked, asked);
  }
}

TEST(LaunchTracking, TellsOnceADayWhatThePlayerHas) {
  Engine engine;
  Container& services = engine.Services();
  services.Install<kernel::DIMessageBusInstaller>();
  services.Install<kernel::DITaskManagerInstaller>();
  services.Install(DIAnalyticsControllerInstaller{{._analyticsInDevelopmentEnabled = true}});
  services.Single<kernel::Device>();
  services.Single<kernel::GameStaticModel>();
  services.Single<kernel::UserModel>();
  services.Install(kernel::DIUserControllerInstaller{
      engine.scenes.Lasting().Create("User").Add<kernel::UserController>()});
  services.Start();
  services.Get<IAnalyticsProvider>().Initialize();
  auto& user = services.Get<kernel::UserModel>();
  services.Get<kernel::UserController>().Show(&user);
  // The game knows both resources but the player is given gold alone; wood must still be reported,
  // as 0.
  for (const char* id : {"gold", "wood"}) {
    services.Get<kernel::GameStaticModel>().resources.Put(
        id, std::make_shared<kernel::ResourceStaticModel>());
  }
  user.resources["gold"].Set(30);
  auto& task = engine.scenes.Lasting().Create("Launch").Add<TaskTrackAppLaunch>();
  // The second start stands for a later session on the same day, which must not add a summary.
  for (bool isFirst : {true, false}) {
    user.isfirstSessionOfDay = isFirst;
    task.DoStart();
  }
  std::string journal = *ReadFile(engine.DataFolder() / AnalyticsJournal::kFileName);
  auto summary = journal.find("app-analytics SESSION gold=30 wood=0\n");
  EXPECT_NE(summary, journal.npos) << journal;
  // The search goes on 20 characters after the start of the match, which is the last letter of its
  // own SESSION, so a hit can only be a second summary.
  EXPECT_EQ(journal.find("SESSION", summary + 20), journal.npos);
}

}  // namespace
}  // namespace ambervine::core
