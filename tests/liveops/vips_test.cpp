/*
 * Runs the VIP system in a whole game world, with fakes in place of notifications, the water tank,
 * videos and tutorials. The fixture registers the fakes and loads decks and globals before it
 * initializes the system; the tests then move time with Tick, switch a fake between ticks and read
 * states, amounts and notifications. A VIP goes from DELAYED to READY to ACTIVE, and claiming it,
 * dismissing it or letting its time run out makes room for the next.
 */
#include <set>

#include "economy/economy_world.h"
#include "liveops/ads/videos_system.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/vips/more_vip_kinds.h"
#include "liveops/vips/vip_kinds.h"
#include "production/water/water_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::liveops {
namespace {

// Shown and dismissed notices go into one string, so that a test checks their order too:
// "-VIDEO_TOKENS +VIDEO_CROP " means that the old offer went before the new one came.
struct Notices final : ui::INotificationsService {
  bool AreNotificationsEnabled() const override { return areEnabled; }
  void Notify(const std::string& id, const std::string&) override { heard += "+" + id + " "; }
  bool Dismiss(const std::string& id, const std::string&) override {
    heard += "-" + id + " ";
    return true;
  }
  bool areEnabled = true;
  std::string heard;
};

struct Gifts final : IVideosSystem {
  bool HasVideo() const override { return isThere; }
  bool isThere = true;
};

struct Tank final : production::IWaterController {
  bool TryRemoveWater(int) override { return false; }
  void AddWater(int more) override { amount += more; }
  int GetFillAmount() const override { return amount; }
  float GetFillPercentage() const override { return static_cast<float>(amount) / 1000; }
  int GetCapacity() const override { return 1000; }
  // One above the limit: 301 of 1000 is 0.301, while the threshold of 0.3 lets water be offered
  // from 300 down.
  int amount = 301;
};

struct Guide final : tutorial::ITutorialsSystem {
  // The pointer only says that some tutorial runs. It is the address of this Guide, so it may be
  // compared with null but not followed.
  tutorial::TxtTutorialController* ActiveTutorial() const override {
    return isRunning ? static_cast<tutorial::TxtTutorialController*>(
                           const_cast<void*>(static_cast<const void*>(this)))
                     : nullptr;
  }
  bool isRunning = false;
};

class Vips : public economy::EconomyWorld {
 protected:
  Vips() : vips(Get<VipsSystem>()) {
    Container& services = engine.Services();
    services.Instance<ui::INotificationsService>(notices).Instead();
    services.Instance<production::IWaterController>(tank).Instead();
    services.Instance<IVideosSystem>(gifts).Instead();
    services.Instance<tutorial::ITutorialsSystem>(guide).Instead();
    services.Single<tutorial::ITutorialProgressService>().Instead();
    // Adds the kitchen to the other VIPs. Its delay of nine hours keeps it out of the contest for
    // the single place while the tests tick.
    services.Single<BoostKitchenVipController, BaseVipController>().WithId("MORE");
    GameData(R"({
      "decks": {
        "VIDEO_MONEY_DELAY": {"id": "VIDEO_MONEY_DELAY", "cards": ["10s"]},
        "VIDEO_MONEY_REWARDS": {"id": "VIDEO_MONEY_REWARDS", "cards": ["300"]},
        "VIDEO_TOKENS_DELAY": {"id": "VIDEO_TOKENS_DELAY", "cards": ["10s"]},
        "VIDEO_TOKENS_REWARDS": {"id": "VIDEO_TOKENS_REWARDS", "cards": ["4"]},
        "VIDEO_CROPS_DELAY": {"id": "VIDEO_CROPS_DELAY", "cards": ["10s"]},
        "VIDEO_BOOST_KITCHEN_DELAY": {"id": "VIDEO_BOOST_KITCHEN_DELAY", "cards": ["9h"]}},
      "globals": {
        "MAX_TIME_VIP_ACTIVE": {"floatValue": 180}, "MINIMUM_VIP_AMOUNT": {"floatValue": 100},
        "VIDEO_WATER_THRESHOLD": {"floatValue": 0.3}, "VIDEO_WATER_MULTIPLIER": {"floatValue": 0.25},
        "VIDEO_BOOST_CROP_DURATION": {"floatValue": 300},
        "VIDEO_BOOST_CROP_MULTIPLIER": {"floatValue": 2},
        "VIDEO_BOOST_FISH_DURATION": {"floatValue": 200},
        "VIDEO_BOOST_FISH_MULTIPLIER": {"floatValue": 3},
        "VIDEO_BOOST_KITCHEN_DURATION": {"floatValue": 100},
        "VIDEO_BOOST_KITCHEN_MULTIPLIER": {"floatValue": 1.5}},
      "zones": {
        "TANK": {"id": "TANK", "zoneType": "WaterTank", "controller_type": "WaterTank"},
        "PATCH": {"id": "PATCH", "zoneType": "Patch", "controller_type": "Patch"},
        "POND": {"id": "POND", "zoneType": "Patch", "controller_type": "FishingPatch"}}})");
    // The decks have to be read from the game data before the VIPs are initialized; tests that
    // change cards later repeat both calls in this order.
    Life("decks").Initialize();
    for (const char* id : {"TANK", "PATCH", "POND"}) {
      Get<zones::IZonesSystem>().Create(id, id)->Model().level = 1;
    }
    vips.Initialize();
  }
  eVipState StateOf(const char* id) { return vips.GetVip(id)->State(); }
  // Empties the string as it is read, so the next expectation sees only what came since.
  std::string Heard() { return std::exchange(notices.heard, ""); }

  Notices notices;
  Gifts gifts;
  Tank tank;
  Guide guide;
  VipsSystem& vips;
};

TEST_F(Vips, AreOfferedOneAtATimeBesidesMoney) {
  // Time under a tutorial doesn't count: after these 100 seconds the delay of ten still has to
  // pass in full.
  guide.isRunning = true;
  vips.Tick(100);
  guide.isRunning = false;
  // Without notifications nothing becomes active, which holds the VIPs at READY where the test can
  // see them.
  notices.areEnabled = false;
  vips.Tick(9.5f);
  EXPECT_EQ(StateOf("VIDEO_MONEY"), eVipState::DELAYED);
  vips.Tick(0.5f);
  for (const char* id : {"VIDEO_MONEY", "VIDEO_TOKENS", "VIDEO_WATER", "VIDEO_CROP"}) {
    EXPECT_EQ(StateOf(id), eVipState::READY) << id;
  }
  notices.areEnabled = true;
  gifts.isThere = false;
  vips.Tick(1);
  EXPECT_EQ(Heard(), "") << "none could be taken";
  gifts.isThere = true;
  vips.Tick(1);
  EXPECT_EQ(Heard(), "+VIDEO_MONEY +VIDEO_TOKENS ");
  // The tick that made tokens active used up none of their 180 seconds, so 179 more leave 1/180.
  vips.Tick(179);
  EXPECT_NEAR(vips.GetVip("VIDEO_TOKENS")->ActiveTimeRemainingPercentage(), 1.0f / 180, 1e-4f);
  // Crops follow tokens because water is passed over with 301 in the tank.
  vips.Tick(1);
  EXPECT_EQ(Heard(), "-VIDEO_TOKENS +VIDEO_CROP ") << "money waits for the player";
  EXPECT_TRUE(analytics.Has("design TIMEOUT/Video/VIDEO_TOKENS"));
  vips.GetVip("VIDEO_CROP")->Dismiss();
  EXPECT_TRUE(analytics.Has("design DISMISS/Video/VIDEO_CROP"));
  EXPECT_EQ(StateOf("VIDEO_CROP"), eVipState::DELAYED);
  EXPECT_EQ(vips.GetVip("NOBODY"), nullptr);
}

TEST_F(Vips, GiveWhatTheySay) {
  auto& bonuses = Get<ITimedBonusesSystem>();
  auto& tokens = Get<economy::ICurrencyService>().ResearchTokensController();
  // Half as much again: the card's 4 tokens become 6.
  Get<shell::IBonusesSystem>().UpdateGlobalBonus("VIDEO_TOKENS_AMOUNT", "card", 0.5f);
  // A quarter of the capacity, 250, comes on top of these 300 and makes 550.
  tank.amount = 300;
  for (IVipController* vip : vips.GetVips()) {
    // No tick has offered these VIPs, so their amounts must be worked out before they are claimed.
    vip->Calculate();
    vip->Claim();
  }
  EXPECT_EQ(vips.GetVip<MoneyVipController>()->Amount(), 100) << "nobody comes here to eat yet";
  EXPECT_EQ(Money().GetAmount(), 100);
  EXPECT_EQ(vips.GetVip<TokenVipController>()->Amount(), 6);
  EXPECT_EQ(tokens.GetAmount(), 6);
  EXPECT_EQ(tank.amount, 550);
  EXPECT_EQ(bonuses.GetTimedBonusValue(ITimedBonusesSystem::CROPS), 2);
  EXPECT_EQ(bonuses.GetTimedBonusDuration(ITimedBonusesSystem::CROPS), 300);
  EXPECT_EQ(bonuses.GetTimedBonusDuration(ITimedBonusesSystem::FISH), 200);
  EXPECT_EQ(bonuses.GetTimedBonusValue(ITimedBonusesSystem::KITCHEN), 1.5f);
}

TEST_F(Vips, OfferWaterOnceTheTankIsNearlyEmpty) {
  vips.Tick(1);
  EXPECT_EQ(StateOf("VIDEO_WATER"), eVipState::READY);
  tank.amount = 300;
  vips.Tick(1);
  EXPECT_EQ(StateOf("VIDEO_WATER"), eVipState::ACTIVE);
  vips.GetVip("VIDEO_WATER")->Dismiss();
  // Water is still delayed 179 seconds after it was dismissed and returns with the next one.
  // Tokens took the free place meanwhile and must be claimed first.
  vips.Tick(179);
  EXPECT_EQ(StateOf("VIDEO_WATER"), eVipState::DELAYED) << "who wants none is left in peace";
  vips.GetVip("VIDEO_TOKENS")->Claim();
  vips.Tick(1);
  EXPECT_EQ(StateOf("VIDEO_WATER"), eVipState::ACTIVE);
}

TEST_F(Vips, KeepTheAmountWithWhichTheyWereOffered) {
  auto& money = *vips.GetVip<MoneyVipController>();
  vips.Tick(10);
  // The amount was fixed when money became active; the new minimum counts only for the offer after
  // the dismissal.
  GameData(R"({"globals": {"MINIMUM_VIP_AMOUNT": {"floatValue": 5678}}})");
  vips.Tick(100);
  EXPECT_EQ(money.Amount(), 100);
  money.Dismiss();
  vips.Tick(10);
  EXPECT_EQ(money.Amount(), 5678);
}

TEST_F(Vips, BringAnotherCardEachTime) {
  GameData(R"({"decks": {"VIDEO_TOKENS_REWARDS": {"cards": ["4", "7"]}}})");
  Life("decks").Initialize();
  vips.Initialize();
  // A set, because the cards may come in either order; two rounds must show both.
  std::set<double> amounts;
  for (int i = 0; i < 2; ++i) {
    while (StateOf("VIDEO_TOKENS") != eVipState::ACTIVE) vips.Tick(5);
    amounts.insert(vips.GetVip("VIDEO_TOKENS")->Amount());
    vips.GetVip("VIDEO_TOKENS")->Claim();
  }
  EXPECT_EQ(amounts, (std::set<double>{4, 7}));
}

TEST_F(Vips, GoOnWithCardsThatCannotBeRead) {
  // An unreadable delay becomes 5 seconds, hence the ticks of 4.5 and 0.5, and a negative reward
  // becomes 1.
  GameData(R"({"decks": {"VIDEO_TOKENS_DELAY": {"cards": ["soon"]},
                         "VIDEO_TOKENS_REWARDS": {"cards": ["-3"]}}})");
  Life("decks").Initialize();
  vips.Initialize();
  vips.Tick(4.5f);
  EXPECT_EQ(StateOf("VIDEO_TOKENS"), eVipState::DELAYED);
  vips.Tick(0.5f);
  EXPECT_EQ(StateOf("VIDEO_TOKENS"), eVipState::ACTIVE);
  EXPECT_EQ(vips.GetVip("VIDEO_TOKENS")->Amount(), 1);
}

}  // namespace
}  // namespace ambervine::liveops
