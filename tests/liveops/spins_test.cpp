/*
 * Checks when a spin may be claimed and how its claims are counted. The fixture loads six spins
 * and sets the clock and the gems. A claim either runs the refusal callback or leaves a call at
 * the fake server, and it takes effect once that call is answered. Ticks make waiting spins ready,
 * while a new day of the server clock starts the count anew.
 */
#include "economy/economy_world.h"
#include "economy/tokens/token_entities_system.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/spins/spins_system.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {
namespace {

constexpr int kDay = 86400;

class Spins : public economy::EconomyWorld {
 protected:
  Spins() : spins(Get<SpinsSystem>()) {
    GameData(R"({"spins": {
      "FREE": {"id": "FREE", "active": true, "end_date": 4102444800, "controller_type": "daily"},
      "HOURLY": {"id": "HOURLY", "active": true, "end_date": 4102444800, "free_every_minutes": 240,
                 "controller_type": "periodic"},
      "GEMS": {"id": "GEMS", "active": true, "end_date": 4102444800, "resource": "gems",
               "amount": 30, "controller_type": "alwaysAvailable"},
      "OFF": {"id": "OFF", "end_date": 4102444800, "controller_type": "alwaysAvailable"},
      "OLD": {"id": "OLD", "active": true, "end_date": 1700000000,
              "controller_type": "alwaysAvailable"},
      "ODD": {"id": "ODD", "controller_type": "yearly"}}})");
    // It is 23:00 on day 20000, so the daily spin has 3600 seconds left until midnight.
    SetTime(20000 * kDay + 23 * 3600);
    SetGems(30);
    Life("spins").Initialize();
  }
  void SetTime(int time) { Get<kernel::ServerTimeController>().SetServerReferenceTime(time); }
  void SetGems(int gems) {
    FillFromJson(
        R"({"first_session": 1728000000, "resources": {"gems": )" + std::to_string(gems) + "}}",
        Get<kernel::UserModel>());
  }
  // The save is taken before Initialize, then goes through JSON text and back, so that what is
  // loaded is what text can hold.
  void Restart() {
    Value saved = FromJson<Value>(ToJson(Part("spinsPersistentData").GenerateSaveModel()));
    Life("spins").Initialize();
    Part("spinsPersistentData").LoadSaveModel(saved);
  }
  /// "refused", or what the server is asked.
  std::string Claim(const std::string& id) {
    heard.clear();
    spins.ClaimSpin(
        id, [](const auto&) {}, [&] { heard = "refused"; });
    // A refusal comes before ClaimSpin returns and leaves no call, so an empty call list means
    // that the heard word is the answer.
    return server.calls.empty() ? heard : server.Asked() + " " + server.Parameter("spin");
  }
  void Open(const std::string& id) {
    EXPECT_EQ(Claim(id), "/Spin/Launch " + id);
    server.Answer(R"({"result": 1})");
  }
  float TimeLeft(const char* id) { return spins.GetSpin(id)->TimeLeftForAvailability(); }
  int ClaimedToday(const char* id) { return spins.GetSpin(id)->TimesClaimedToday(); }

  SpinsSystem& spins;
  std::string heard;
};

TEST_F(Spins, AreThereAgainAfterTheirTime) {
  EXPECT_EQ(spins.GetSpin("ODD"), nullptr);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Didnt find controller for type yearly"));
  Open("FREE");
  EXPECT_NEAR(TimeLeft("FREE"), 3600, 2) << "at midnight";
  EXPECT_EQ(Claim("FREE"), "refused");
  Open("HOURLY");
  spins.Tick(3590);
  EXPECT_FALSE(spins.GetSpin("FREE")->IsAvailable());
  // The two ticks add up to 14400 seconds, the 240 minutes of HOURLY, and carry FREE past its
  // midnight, which was ten seconds away.
  spins.Tick(14400 - 3590);
  EXPECT_TRUE(spins.GetSpin("FREE")->IsAvailable());
  Open("HOURLY");
}

TEST_F(Spins, CountTheClaimsOfADay) {
  for (int i = 0; i < 3; ++i) Open("GEMS");
  Open("FREE");
  EXPECT_EQ(ClaimedToday("GEMS"), 3);
  Restart();
  EXPECT_EQ(ClaimedToday("GEMS"), 3);
  EXPECT_NEAR(TimeLeft("FREE"), 3600, 2);
  // Day 20001 has just begun: the three claims of yesterday no longer count, and the new one makes
  // 1.
  SetTime(20001 * kDay);
  Open("GEMS");
  EXPECT_EQ(ClaimedToday("GEMS"), 1);
  SetTime(20002 * kDay);
  // The save holds one claim of day 20001, but it is loaded on day 20002 and so counts as 0.
  Restart();
  EXPECT_EQ(ClaimedToday("GEMS"), 0);
}

TEST_F(Spins, AreRefusedBeforeTheServerIsAsked) {
  for (const char* id : {"NOTHING", "OFF", "OLD"}) EXPECT_EQ(Claim(id), "refused") << id;
  SetGems(29);
  EXPECT_EQ(Claim("GEMS"), "refused");
  SetGems(30);
  EXPECT_EQ(Claim("GEMS"), "/Spin/Launch GEMS");
  server.Refuse();
  EXPECT_EQ(heard, "refused");
  EXPECT_EQ(ClaimedToday("GEMS"), 0);
}

}  // namespace
}  // namespace ambervine::liveops
