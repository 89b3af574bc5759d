/*
 * Follows a call from a service of the city to the wire and back to the callbacks of its sender.
 * The engine's container holds what outlasts a city, such as the user model and the call factory,
 * while a child container holds the shop and the binding of its call. The test plays the server by
 * answering the call that the wire has caught. That way it can let the answer come late, come
 * after the city has gone, or not come at all.
 */
#include "kernel/server/calls.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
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
#include "kernel/user/user_calls.h"

namespace ambervine::kernel {
namespace {

struct Wire final : IWebCallEngine {
  // Holds only the latest call. Resetting it lets go of the wire's share, which is how a test
  // drops a call without an answer.
  std::shared_ptr<CallBase> call;
  void AddNewCall(std::shared_ptr<CallBase> sent) override { call = std::move(sent); }
  void InitEngine() override {}
  void Stop() override {}
  // Needs a call that has been sent before. The reply is written into the call's own fields first,
  // because ProcessResult decides by them which callback runs, and it runs before this returns.
  void Answer(const char* reply) {
    FillFromJson(reply, *call);
    call->ProcessResult();
  }
};

/// A service of the city that spends gems.
struct Shop {
  void Buy() {
    calls.Send<CallUsePremium>([](auto& call) { call.amount(3); },
                               [this](auto&) { heard += "ok "; },
                               [this](const CallBase& failed) {
                                 heard += "failed " + std::to_string(failed.errorCode) + " ";
                               });
  }
  Calls calls;
  // Every answer is appended, so a second one for the same purchase would show as "ok ok ".
  std::string heard;
};

class Requests : public testing::Test {
 protected:
  Requests() {
    Container& services = engine.Services();
    services.Install<DIMessageBusInstaller>();
    services.Instance<IWebCallEngine>(wire);
    services.Instance<core::IAnalyticsProvider>(analytics);
    services.Keep(KernelSettings());
    services.Keep(GameSettings());
    services.Keep(CoreServerSettings());
    services.Single<ServerTimeController>();
    services.Single<CallFactory>();
    services.Single<UserModel>();
    services.Start();
    EnterCity();
  }
  void EnterCity() {
    city = std::make_unique<Container>(&engine.Services());
    BindCalls<CallUsePremium>(*city);
    city->Single<Shop>();
    city->Start();
  }
  Shop& TheShop() { return city->Get<Shop>(); }

  // Members die in reverse order: the city goes before the engine whose container is its parent,
  // and the wire and the analytics outlive the container they were handed to.
  LogCapture log;
  Wire wire;
  AnalyticsRecorder analytics;
  Engine engine;
  std::unique_ptr<Container> city;
};

TEST_F(Requests, AnswerOnce) {
  TheShop().Buy();
  EXPECT_EQ(wire.call->callParameters()["amount"].AsInt(), 3);
  EXPECT_EQ(TheShop().heard, "");
  EXPECT_TRUE(TheShop().calls.IsWaiting());
  wire.Answer(R"({"result": 1})");
  EXPECT_FALSE(TheShop().calls.IsWaiting());
  // The exchange empties the text, so the next check sees the second purchase alone.
  EXPECT_EQ(std::exchange(TheShop().heard, ""), "ok ");
  TheShop().Buy();
  wire.Answer(R"({"result": 2, "errorCode": 20000})");
  EXPECT_EQ(TheShop().heard, "failed 20000 ");
  TheShop().Buy();
  wire.call.reset();
  EXPECT_FALSE(TheShop().calls.IsWaiting()) << "a restart has dropped it";
}

TEST_F(Requests, AnswerAlsoWhereNobodyHasBoundThem) {
  Container elsewhere(&engine.Services());
  city.reset();
  elsewhere.Single<Shop>();
  elsewhere.Get<Shop>().Buy();
  // No answer came over the wire: without a binding the failure is heard within Buy itself, with
  // code -1.
  EXPECT_EQ(elsewhere.Get<Shop>().heard, "failed -1 ");
  EXPECT_TRUE(log.Has(LogLevel::Error, "CallUsePremium"));
}

TEST_F(Requests, BringWhatThePlayerHasAlsoWhenTheCityHasGone) {
  TheShop().Buy();
  // The shop goes while its call is still waiting. The reply must then reach the user model
  // without touching the callbacks that pointed into the shop.
  city.reset();
  wire.Answer(R"({"result": 1, "player": {"resources": {"gems": 7}}})");
  EXPECT_EQ(engine.Services().Get<UserModel>().resources.Find("gems")->Value(), 7);
  EnterCity();  // binds them again, and nobody complains
  TheShop().Buy();
  wire.Answer(R"({"result": 1})");
  EXPECT_EQ(TheShop().heard, "ok ");
  EXPECT_FALSE(log.Has(LogLevel::Warning, "Overwriting call"));
}

}  // namespace
}  // namespace ambervine::kernel
