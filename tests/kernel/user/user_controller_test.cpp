/*
 * Drives the user controller over a user model that is filled from login replies. The fixture
 * gives it fixed prices and levels and collects the calls it sends, so that a test can answer them
 * itself. A conversion changes the amounts locally at once and then tells the server; an error in
 * the answer comes back over the bus as a sync error.
 */
#include "kernel/user/user_controller.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/bus/events.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"

namespace ambervine::kernel {
namespace {

struct Prices final : IBuildingSystem {
  // Ten units cost one premium, rounded down, so 100 costs 10 and 90 costs 9.
  int GetPremiumForResource(const std::string&, int amount) const override { return amount / 10; }
};
struct Levels final : ICharacterLevels {
  // Only this id has a level, so the 7 expected below proves that the controller builds it from
  // the prefix and the user id.
  int GetLevel(const std::string& id) const override { return id == "MAIN_PLAYER-u1" ? 7 : -1; }
};
struct Sent final : IWebCallEngine {
  std::vector<std::shared_ptr<CallBase>> calls;
  void AddNewCall(std::shared_ptr<CallBase> call) override { calls.push_back(std::move(call)); }
  void InitEngine() override {}
  void Stop() override {}
};

class Users : public testing::Test {
 protected:
  Users() {
    Container& services = engine.Services();
    services.Install<DIMessageBusInstaller>();
    services.Instance<IBuildingSystem>(prices);
    services.Instance<ICharacterLevels>(levels);
    services.Instance<IWebCallEngine>(sent);
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Keep(KernelSettings());
    services.Keep(GameSettings());
    services.Keep(CoreServerSettings());
    services.Single<ServerTimeController>();
    services.Single<CallFactory>();
    services.Single<CallCreator<CallUserConvertResource>>().AtOnce();
    services.Single<UserModel>();
    services.Start();
    controller = engine.scenes.Lasting().Create("user").Add<UserController>();
    controller->Initialize();
  }
  // Fills the same model in place, so whatever a later reply leaves out keeps its value.
  void LogIn(const char* reply) { FillFromJson(reply, engine.Services().Get<UserModel>()); }

  // These are declared before the engine because its container refers to them and must be gone
  // first.
  Prices prices;
  Levels levels;
  Sent sent;
  AnalyticsRecorder analytics;
  Engine engine;
  Ref<UserController> controller;
};

TEST_F(Users, BeforeALoginThereIsNothing) {
  // Show has not been called yet. Spending then returns 0 rather than -5, and subscribing gives a
  // null token instead of failing.
  EXPECT_EQ(controller->GetResourceAmount("gems"), 0);
  EXPECT_EQ(controller->SpendResource("gems", 5), 0);
  EXPECT_EQ(controller->SubscribeLocal("gems", [](int) {}), nullptr);
}

TEST_F(Users, ASubscriptionOutlivesTheNextLogin) {
  controller->Show(&engine.Services().Get<UserModel>());
  LogIn(R"({"id_user": "u1", "resources": {"gems": 4, "money": 9}})");
  std::vector<int> heard;
  auto token = controller->SubscribeLocal("gems", [&](int amount) { heard.push_back(amount); });
  LogIn(R"({"resources": {"gems": 6}})");
  EXPECT_EQ(controller->SpendResource("gems", 10), -4);
  controller->UnSubscribeLocal(token);
  controller->AddResourceAmount("gems", 1);
  // The listener hears the present amount 4 on subscribing, 6 from the second login and -4 after
  // the spending, which may go below zero. The gem added after unsubscribing is not heard.
  EXPECT_EQ(heard, (std::vector<int>{4, 6, -4}));
  // The second reply named neither the money nor the user id, so both still come from the first.
  EXPECT_EQ(controller->GetResourceAmount("money"), 9);
  EXPECT_EQ(controller->GetUserCurrentLevel(), 7);
}

TEST_F(Users, ConvertingWantsMoreThanItsPriceAndTellsTheServer) {
  controller->Show(&engine.Services().Get<UserModel>());
  LogIn(R"({"resources": {"gems": 10, "money": 0}})");
  // The price of 10 equals the gems at hand, and that is not enough; a refusal sends no call.
  EXPECT_FALSE(controller->ConvertResourcesFromPremium("gems", "money", 100));
  EXPECT_TRUE(sent.calls.empty());
  EXPECT_TRUE(controller->ConvertResourcesFromPremium("gems", "money", 90));
  // The amounts have changed although no answer has come: 10 - 9 = 1 gem, and 90 money.
  EXPECT_EQ(controller->GetResourceAmount("gems"), 1);
  EXPECT_EQ(controller->GetResourceAmount("money"), 90);
  ASSERT_EQ(sent.calls.size(), 1u);

  int syncErrors = 0;
  auto subscription =
      engine.Services().Get<IMessageBusGlobalSubscriber>().Subscribe<SyncErrorEvent>(
          [&](const SyncErrorEvent&) { ++syncErrors; });
  // Plays the server's refusal: the result must be set before ProcessResult, which reads it to
  // choose the failure path.
  sent.calls[0]->result = CallBase::RESULT_CALL_ERROR;
  sent.calls[0]->ProcessResult();
  EXPECT_EQ(syncErrors, 1);
}

}  // namespace
}  // namespace ambervine::kernel
