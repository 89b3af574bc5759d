/*
 * Tests how offers get into slots and out again, how they are bought, and when weekly ones are on.
 * Begin() loads the tables, starts the offers' system and gives it a first tick; from then on
 * Pass() moves its time, and Shown() tells which offer a slot holds. A changed statistic or a
 * used-up offer shows in the slot after the next look, so the tests tick before they read it.
 * Purchases go through the scripted store and then the server, whose answer completes them.
 */
#include "economy/economy_world.h"
#include "liveops/offers/conditions_processor.h"
#include "liveops/offers/liveops_offers_system.h"

namespace ambervine::liveops {
namespace {

class Offers : public economy::EconomyWorld {
 protected:
  Offers() : system(Get<LiveopsOffersSystem>()) {
    auto& statistics = Get<economy::StatisticsSystem>();
    statistics.SetInt("LEVEL", 5);
    statistics.SetFloat("TIMES", 2);
  }
  void Begin(const std::string& tables) {
    GameData(tables);
    Life("liveopsOffers").Initialize();
    Pass(0.1f);
  }
  void Pass(float seconds) { Life("liveopsOffers").Tick(seconds); }
  std::string Shown(const char* slot = "TOP") {
    LiveopsOffer* offer = system.GetOfferOf(slot);
    return offer ? offer->Model().id : "";
  }
  LiveopsOffersSystem& system;
};

TEST_F(Offers, AreMeantForPlayersWhomTheirConditionsFit) {
  // Conditions are read from left to right without precedence: true or true and false gives false
  // here, where C++ would give true. A not applies to the next comparison alone, so not LEVEL = 5
  // or LEVEL = 5 holds. A missing statistic is not taken for 0. A bare word like LATER holds,
  // while notable gives what not gives before such a word.
  const struct {
    const char* text;
    bool holds;
  } kCases[] = {
      {"", true},
      {"LEVEL = 5", true},
      {" LEVEL \t >=\n 5 ", true},
      {"TIMES < 2.5", true},
      {"NONE = 0", false},
      {"NONE < 5", false},
      {"LEVEL = 5 or LEVEL = 5 and LEVEL = 1", false},
      {"LEVEL = 1 and LEVEL = 1 or LEVEL = 5", true},
      {"not LEVEL = 1 and LEVEL = 5", true},
      {"not LEVEL = 5 or LEVEL = 5", true},
      {"not", false},
      {"LATER", true},
      {"notable", false},
      {"LEVEL =", false},
      {"LEVEL ~ 5", false},
      {"LEVEL = five", false},
  };
  for (const auto& each : kCases) {
    EXPECT_EQ(Get<ConditionsProcessor>().Process(each.text), each.holds) << each.text;
  }
  EXPECT_EQ(log.Count(LogLevel::Error), 5) << "two names, and three that can't be read";
}

TEST_F(Offers, TakeTheFirstPlaceThatIsFree) {
  Begin(R"({
    "liveopsOffers": {
      "NEVER": {"id": "NEVER", "type": "plain", "times_can_be_purchased": 0},
      "FIRST": {"id": "FIRST", "type": "plain", "conditions": "LEVEL > 4", "times_can_be_purchased": 9},
      "SECOND": {"id": "SECOND", "type": "bundle", "times_can_be_purchased": 9}},
    "liveopsOffersSlots": {
      "TOP": {"id": "TOP", "offers": ["NEVER", "NONE", "FIRST", "SECOND"], "enabled": true},
      "SIDE": {"id": "SIDE", "offers": ["FIRST", "SECOND"], "enabled": true},
      "OFF": {"id": "OFF", "offers": ["SECOND"], "enabled": false}}})");
  // NEVER can't be bought even once and NONE is not in the table, so TOP passes over both. SIDE
  // lists FIRST as well, but an offer in one slot is not given to a second.
  EXPECT_EQ(Shown(), "FIRST");
  EXPECT_EQ(Shown("SIDE"), "SECOND");
  EXPECT_EQ(Shown("OFF"), "");
  Get<economy::StatisticsSystem>().SetInt("LEVEL", 3);
  // 0.1 + 0.5 seconds is still short of the next look; the full second after it is not.
  Pass(0.5f);
  EXPECT_EQ(Shown(), "FIRST") << "they are looked at every second";
  Pass(1);
  EXPECT_EQ(Shown(), "");
  Get<economy::StatisticsSystem>().SetInt("LEVEL", 5);
  Pass(1);
  EXPECT_EQ(Shown(), "FIRST");
}

TEST_F(Offers, OfOneShotComeOnce) {
  const char* tables = R"({
    "liveopsOffers": {
      "ONCE": {"id": "ONCE", "type": "oneshot", "duration": 60, "times_can_be_purchased": 1},
      "GONE": {"id": "GONE", "type": "oneshot", "duration": 60, "times_can_be_purchased": 1}},
    "liveopsOffersSlots": {"TOP": {"id": "TOP", "offers": ["ONCE"], "enabled": true}}})";
  Begin(tables);
  // Elapsed time is saved with the offer: 0.1 + 50 + 9 is 59.1, inside the 60 seconds, and two
  // more end it.
  Pass(50);
  SaveAndLoad("liveopsOffers");
  EXPECT_EQ(Shown(), "ONCE");
  Pass(9);
  EXPECT_EQ(Shown(), "ONCE");
  Pass(2);
  EXPECT_EQ(Shown(), "");
  SaveAndLoad("liveopsOffers");
  Pass(2);
  EXPECT_EQ(Shown(), "");

  // GONE leaves the table, but its saved state has to pass through loading and saving unchanged.
  Value saved = Part("liveopsOffers").GenerateSaveModel();
  engine.Services()
      .Get<kernel::GameTable<LiveopsOffersGameOfferStaticModel>>("liveopsOffers")
      .erase("GONE");
  Life("liveopsOffers").Initialize();
  Part("liveopsOffers").LoadSaveModel(saved);
  EXPECT_EQ(ToJson(Part("liveopsOffers").GenerateSaveModel()["Offers"]["GONE"]),
            ToJson(saved["Offers"]["GONE"]));
}

/// Whom the player has asked to keep his money.
struct Guardian final : ILiveopsOffersEventListener {
  void EnableOfferAfter(const std::string& id) override { heard += "+" + id; }
  void DisableOfferAfter(const std::string& id) override { heard += "-" + id; }
  // Answers through the reference; true stops the purchase before the store is asked.
  void PurchaseBefore(const std::string&, bool& isStopped) override { isStopped = stops; }
  void PurchaseAfter(const std::string& id) override { heard += "$" + id; }
  std::string heard;
  bool stops = true;
};

TEST_F(Offers, TellWhoeverWantsToKnowAndMayStopAPurchase) {
  // Registered before Begin(), whose tick enables the offer and tells the listener.
  engine.Services().Listener<Guardian, ILiveopsOffersEventListener>();
  auto& guardian = Get<Guardian>();
  store.Sell("pack", 1.99);
  Begin(R"({
    "inApps": {"PACK": {"id": "PACK", "sku": "pack", "resource1": "gems", "amount1": 3}},
    "liveopsOffers": {
      "PACK": {"id": "PACK", "type": "plain", "inApp": "PACK", "times_can_be_purchased": 1}},
    "liveopsOffersSlots": {"TOP": {"id": "TOP", "offers": ["PACK"], "enabled": true}}})");
  bool hasFailed = false;
  system.GetOffer("PACK")->Purchase(nullptr, [&] { hasFailed = true; });
  EXPECT_TRUE(hasFailed);
  EXPECT_TRUE(store.asked.empty()) << "nobody has paid";
  guardian.stops = false;
  system.GetOffer("PACK")->Purchase(nullptr, nullptr);
  server.Answer(R"({"result": 1})");
  Pass(2);
  // The stopped attempt left nothing here. The minus comes last because the single purchase is
  // used up and the next look takes the offer away.
  EXPECT_EQ(guardian.heard, "+PACK$PACK-PACK");
}

TEST_F(Offers, AreBoughtAsOftenAsTheyMay) {
  store.Sell("pack", 1.99);
  Begin(R"({
    "inApps": {"PACK": {"id": "PACK", "sku": "pack", "resource1": "research_tokens", "amount1": 3}},
    "liveopsOffers": {
      "PACK": {"id": "PACK", "type": "plain", "inApp": "PACK", "times_can_be_purchased": 2},
      "LOST": {"id": "LOST", "type": "plain", "inApp": "NONE", "times_can_be_purchased": 2}},
    "liveopsOffersSlots": {"TOP": {"id": "TOP", "offers": ["PACK", "LOST"], "enabled": true}}})");
  std::string heard;
  auto buy = [&](const char* id) {
    system.GetOffer(id)->Purchase([&] { heard += "bought "; }, [&] { heard += "failed "; });
  };
  store.answers = {ScriptedStore::Answer::Cancels};
  buy("PACK");
  buy("LOST");
  EXPECT_EQ(std::exchange(heard, ""), "failed failed ");
  for (int i = 0; i < 2; ++i) {
    // The second request fails at once, as the first still waits for the server; this is why each
    // failed comes before its bought.
    buy("PACK");
    buy("PACK");  // too early
    server.Answer(R"({"result": 1})");
  }
  EXPECT_EQ(heard, "failed bought failed bought ");
  EXPECT_EQ(Get<economy::StatisticsSystem>().GetFloat("LIVEOPS_OFFER_TIMES_PURCHASED_PACK"), 2);
  EXPECT_FALSE(system.GetOffer("PACK")->Enabled());
  Pass(2);
  EXPECT_EQ(Shown(), "LOST");
  engine.RunFor(3);
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 6);

  // The system is disposed while this purchase waits for the server. The answer must still bring
  // its three tokens, so 6 becomes 9.
  buy("PACK");
  Life("liveopsOffers").Dispose();
  server.Answer(R"({"result": 1})");
  engine.RunFor(3);
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 9);
}

TEST(WeeklyOffers, AreOnFromHourToHour) {
  using std::chrono::hours;
  using std::chrono::sys_days;
  // 2026-12-24 is a Thursday.
  DateTime thursday = sys_days(std::chrono::year(2026) / 12 / 24);
  auto at = [&](int day, int hour) { return thursday + hours(24 * day + hour); };
  // 64 hours from Friday 18:00 run to Monday 10:00, which is hour 106 after Thursday's midnight;
  // 105 is on and 107 is off.
  const struct {
    const char* day;
    int hour, length;  // hours
    int moment;        // after Thursday's first one
    bool isOn;
  } kCases[] = {
      {"FRIDAY", 18, 64, 24 + 17, false},     {"friday", 18, 64, 24 + 18, true},
      {"Friday", 18, 64, 3 * 24 + 12, true},  {"Friday", 18, 64, 4 * 24 + 9, true},
      {"Friday", 18, 64, 4 * 24 + 11, false}, {"Friday", 0, 168, 24 + 5, false},
  };
  for (const auto& each : kCases) {
    DateTime moment = at(0, each.moment);
    auto times = WeeklyTimes::From(each.day, each.hour, each.length * 3600, moment);
    ASSERT_TRUE(times);
    auto window = times->WindowAt(moment);
    EXPECT_EQ(window.start <= moment && moment < window.end, each.isOn)
        << each.day << " " << each.moment;
  }
  // 10:00 plus 5400 seconds is 11:30, and endHour holds the whole hour.
  EXPECT_EQ(WeeklyTimes::From("Monday", 10, 5400, thursday)->endHour, 11);
  EXPECT_FALSE(WeeklyTimes::From("m", 10, 5400, thursday));
}

}  // namespace
}  // namespace ambervine::liveops
