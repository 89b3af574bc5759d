/*
 * Plays the gift screens in a running game: video offers, boost timers, the daily path of video
 * rewards, and a festival in another city. The save folder belongs to the fixture and not to the
 * game, so a test can quit and start again at a later hour on the same save. Tests tap by path
 * through start->player, move time with the engine or by ticking one system alone, and then
 * compare what a menu shows with what the systems hold. The game must exist and be at home before
 * a system is asked for.
 */
#include <set>

#include <gmock/gmock.h>

#include "app/start.h"
#include "core/formatting/number_formatting.h"
#include "economy/statistics/statistics_system.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "liveops/video_paths/video_paths_system.h"
#include "liveops/vips/more_vip_kinds.h"
#include "liveops/vips/vips_system.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "ui/gifts/boost_gains.h"
#include "ui/gifts/rotating_events_menu.h"
#include "ui/gifts/video_rewards_menu.h"
#include "ui/gifts/vip_area.h"
#include "ui/gifts/vip_popup.h"
#include "ui/hud/offer_tags.h"
#include "ui/menus/loading_curtain.h"
#include "world/city/city_system.h"

namespace ambervine::app {
namespace {

class GiftMenus : public testing::Test {
 protected:
  // The hours are counted from the new game's first moment, Monday at 9, so 24 is Tuesday at 9. A
  // game that is still in `start` is destroyed by emplace.
  void Enter(double hours = 0) {
    start.emplace(folder.GetPath(), hours);
    start->WaitUntilHome();
    start->engine.RunFor(1);
  }
  /// Time passes for the offers alone, until this one comes.
  liveops::IVipController& Offer(const char* vipId) {
    auto& vips = start->Get<liveops::VipsSystem>();
    liveops::IVipController& offer = *vips.GetVip(vipId);
    // At most 20 ticks of 60, and none if the offer is already there. The engine stands still
    // meanwhile, so guests, money and cooldowns don't move.
    for (int i = 0; i < 20 && offer.State() != liveops::eVipState::ACTIVE; ++i) vips.Tick(60);
    EXPECT_EQ(offer.State(), liveops::eVipState::ACTIVE) << vipId;
    return offer;
  }
  void TearDown() override {
    // The game hears of the end while its scenes still exist. The check covers a test that stops
    // before it has made a game.
    if (start) start->engine.scenes.NotifyQuit();
  }

  // Declared before the game, and so destroyed after it: the folder is there as long as somebody
  // may write to it.
  TemporaryFolder folder;
  std::optional<Start> start;
};

TEST_F(GiftMenus, GiveAnOfferOnce) {
  Enter();
  liveops::IVipController& tip = Offer("VIDEO_MONEY");
  // Both offers are active before one is taken, to see later that claiming the first leaves the
  // second alone.
  liveops::IVipController& idea = Offer("VIDEO_TOKENS");
  start->Get<ui::VipPopupController>().ShowMenu("VIDEO_MONEY");
  start->player.WaitFor("VipPopup/watch");
  // This reference is used again after the popup has been closed and reopened from the tag, so
  // both must show the same menu object.
  auto& popup = *start->Get<ui::VipPopupController>().menu;
  EXPECT_THAT(start->engine.audio.Played(), testing::Contains("VideoForRewardPopupOpen"));
  EXPECT_EQ(popup.watch.icon.picture, "present");
  double money = start->Money(), amount = tip.Amount();
  start->player.Tap("VipPopup/watch");
  // A second tap at the same spot, sent as raw input without asking whether the button can be
  // tapped. It must not pay again: with an amount of 100 the check below accepts a gain of 50 to
  // 150, which leaves room for other income but not for 200.
  start->engine.input.Tap(popup.watch.GetRect({View::kWidth, View::kHeight}).Center());
  start->player.WaitUntilHome();
  start->engine.RunFor(3);
  EXPECT_NEAR(start->Money(), money + amount, amount / 2);
  EXPECT_NE(tip.State(), liveops::eVipState::ACTIVE);
  auto tag = start->engine.scenes.FindAll<ui::OfferTag>().front();
  EXPECT_TRUE(tag->amount.text.starts_with("1<size=75%>m")) << "it says that he has to wait";
  start->player.Tap("MainMenu/offers/line");
  start->player.WaitFor("VipPopup/close");
  EXPECT_TRUE(popup.watch.label.text.starts_with("Next gift in 1<size=75%>m"))
      << popup.watch.label.text;
  start->player.PressBack();
  start->player.WaitUntilHome();
  EXPECT_EQ(idea.State(), liveops::eVipState::ACTIVE) << "he can come back for it";
  // The offers age by 7200 while the engine runs for two seconds. The wait for the next gift
  // follows the engine's time, so neither tag nor badge may come back yet.
  for (int i = 0; i < 2; ++i) start->Get<liveops::VipsSystem>().Tick(3600);
  start->engine.RunFor(2);
  EXPECT_FALSE(start->player.CanTap("MainMenu/offers/line")) << "no other comes meanwhile";
  auto& hud = *start->Get<ui::AmbervineUISystem>().MainMenu();
  EXPECT_FALSE(hud.GetButton("video").badge.IsShown());
  // Just over the two minutes that a gift takes.
  start->engine.RunFor(122);
  EXPECT_TRUE(hud.GetButton("video").badge.IsShown()) << "the next gift calls by itself";

  // The long ticks may have ended this offer, so it is called again; if it is still active, this
  // returns at once.
  Offer("VIDEO_TOKENS");
  // The order matters: the tap in the corner leaves the offer active, so that the second round can
  // show it once more. The other way round it would be gone.
  for (bool isClosed : {false, true}) {
    start->Get<ui::VipPopupController>().ShowMenu("VIDEO_TOKENS");
    start->player.WaitFor("VipPopup/close");
    isClosed ? start->player.PressBack() : start->engine.input.Tap({9, 9});
    start->player.WaitUntilHome();
    EXPECT_EQ(idea.State() == liveops::eVipState::ACTIVE, !isClosed)
        << "who closes it doesn't want it, but a tap beside it says nothing";
  }
}

TEST_F(GiftMenus, TellWhatABoostAdds) {
  // As floats, 1.3 and 1.29 lie slightly below their decimal values, so cutting off the fraction
  // would give 29% and 28%. These cases hold the rounding; 1.5 and 2 are exact.
  for (auto [multiplier, text] :
       {std::pair(1.3f, "30%"), {1.29f, "29%"}, {1.5f, "50%"}, {2, "100%"}}) {
    EXPECT_EQ(ui::BoostPercentage(multiplier), text);
  }
  Enter();
  start->Get<liveops::ITimedBonusesSystem>().ActivateTimedBonus(liveops::ITimedBonusesSystem::CROPS,
                                                                100, 2);
  // Half of the 100 seconds, so the progress should be 0.5; the tolerance of 0.02 is two seconds.
  start->engine.RunFor(50);
  auto models = start->Get<ui::IVipsUIModelsService>().GetCurrentlyActiveVipEffectTimerModels();
  ASSERT_EQ(models.size(), 1u);
  EXPECT_THAT(models[0].description, testing::HasSubstr("%"));
  EXPECT_NEAR(models[0].remainingTimeProgress, 0.5f, 0.02f);
  start->player.Tap("MainMenu/effects/line");
  start->engine.RunFor(0.5);
  const auto& hud = *start->Get<ui::AmbervineUISystem>().MainMenu();
  EXPECT_TRUE(hud.IsShowingEffect());
  start->player.PressBack();
  start->engine.RunFor(0.5);
  EXPECT_FALSE(hud.IsShowingEffect());
  EXPECT_TRUE(start->player.IsHome()) << "he doesn't want to leave the game";
}

TEST_F(GiftMenus, BringTheDaysRewardsAndNewOnesAtMidnight) {
  Enter();
  start->player.Tap("MainMenu/video");
  start->player.WaitFor("VideoRewardsMenu/watch");
  auto& menu = *start->Get<ui::VideoRewardsMenuController>().menu;
  // One sign for each step of the path: + is taken, ? is the next one, - is still to come. It
  // reads the menu at the moment of the call.
  auto states = [&] {
    std::string all;
    for (int i = 0; i < menu.path.Count(); ++i) {
      ui::State state = menu.path[i].state;
      all += state == ui::State::Done ? "+" : state == ui::State::Selected ? "?" : "-";
    }
    return all;
  };
  EXPECT_EQ(states(), "?---");
  start->player.Tap("VideoRewardsMenu/watch");
  start->engine.RunFor(0.5);
  EXPECT_EQ(states(), "+?--");
  EXPECT_EQ(menu.watch.state, ui::State::Disabled) << "the next gift takes two minutes";
  start->engine.RunFor(120);
  start->player.Tap("VideoRewardsMenu/watch");
  start->engine.RunFor(0.5);
  EXPECT_EQ(states(), "++?-");

  // A whole day contains a midnight whatever the hour. The menu stays open throughout, so it has
  // to start the path again by itself.
  start->player.StayFor(24);
  start->engine.RunFor(3);
  EXPECT_EQ(states(), "?---") << "another day has begun";
  start->player.Tap("VideoRewardsMenu/close");
  start->player.WaitUntilHome();
}

/// An offer that designers may add one day.
TEST_F(GiftMenus, CountEachCropOnce) {
  using liveops::InstantCropsVipController;
  // Enter doesn't fit here: the save must lie in the folder before the game is made, and the scene
  // must be extended after that but before it loads.
  PutSave(folder.GetPath(), PlayedSave());
  start.emplace(folder.GetPath(), 0);
  start->engine.scenes.Extend("Game", [](Scene& scene) {
    scene.Services().Single<InstantCropsVipController, liveops::BaseVipController>().WithId("NEW");
  });
  start->WaitUntilHome();
  auto* crops = start->Get<liveops::VipsSystem>().GetVip<InstantCropsVipController>();
  // With more than two plots, some may share a crop: two of one kind and one of another must give
  // two elements, not three.
  start->player.WaitUntil([&] { return crops->AffectedPlots().size() > 2; }, 300);
  std::set<std::string> kinds;
  for (auto* plot : crops->AffectedPlots()) kinds.insert(plot->Patch()->PatchModel().CropId());
  auto& areas = start->Get<ui::VipAreaUIModelsService>();
  EXPECT_EQ(areas.GetModel(InstantCropsVipController::ID)->elements.size(), kinds.size());
  EXPECT_FALSE(areas.GetModel("MOON"));
}

TEST_F(GiftMenus, LeadToTheFestivalAndHome) {
  Enter();
  EXPECT_FALSE(start->player.CanTap("MainMenu/event")) << "not on the first day";
  // Monday at 9 plus 72 hours is Thursday at 9, and 14.9 hours more make it 23:54.
  constexpr double kThursday = 3 * 24 + 14.9;  // six minutes before Friday: he came on Monday at 9
  start->engine.scenes.NotifyQuit();
  start.reset();

  start.emplace(folder.GetPath(), kThursday);
  ui::Player& player = start->player;
  player.WaitFor("WelcomeMenu/claim", 30);
  player.Tap("WelcomeMenu/claim");
  start->WaitUntilHome();
  player.Tap("MainMenu/event");
  player.WaitFor("RotatingEventsMenu/close");
  EXPECT_FALSE(start->Get<ui::RotatingEventsMenuController>().menu->travel.IsInteractable())
      << "it begins on Friday";
  // Twelve minutes, which carries the clock over midnight into Friday.
  player.StayFor(0.2);
  start->engine.RunFor(2);

  auto travel = [&](const char* city) {
    player.Tap("RotatingEventsMenu/travel");
    // Waits for the button to go first, so that the old city isn't taken for the new one. After
    // that either a welcome or a home without any curtain, even an inactive one, ends the trip.
    player.WaitUntil([&] { return !player.CanTap("RotatingEventsMenu/travel"); });
    auto isGreeted = [&] { return player.CanTap("WelcomeMenu/claim"); };
    auto hasCurtain = [&] {
      return !start->engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty();
    };
    player.WaitUntil([&] { return isGreeted() || (player.IsHome() && !hasCurtain()); }, 30);
    if (isGreeted()) player.Tap("WelcomeMenu/claim");
    start->WaitUntilHome();
    EXPECT_EQ(start->Get<world::CitySystem>().CurrentLoadedCity()->staticModel.id, city);
  };
  travel("LOMERRY_03");
  player.Tap("MainMenu/event");
  player.WaitFor("RotatingEventsMenu/travel");
  // Fetched after the trip and last read before the way back, so it is the menu of this city.
  auto* menu = &*start->Get<ui::RotatingEventsMenuController>().menu;
  EXPECT_EQ(menu->amount.text, "0");
  start->Get<liveops::RotatingEventsUseCases>().AddBaseEventPoints(60);
  start->engine.RunFor(2);
  EXPECT_EQ(menu->amount.text, "60");
  // The bar counts goals and not points: 1.25 of 11 is about 0.114.
  EXPECT_NEAR(menu->bar.value, 1.25f / 11, 0.001f)
      << "one goal of eleven, and a quarter of the next";
  // More than a signed 32-bit integer can hold, and with a fraction that must be cut: rounding
  // would show one point more.
  start->Get<economy::StatisticsSystem>().SetDouble("EVENT_POINTS", 4'000'000'000.9);
  start->engine.RunFor(2);
  EXPECT_EQ(menu->amount.text, core::DoubleExtensions::ToDotSeparated(4e9, "N0"));

  start->Wait(3 * 24 + 1);  // it is over
  start->engine.RunFor(5);
  EXPECT_EQ(menu->head.description.text, start->Get<Texts>().Get("UI_FESTIVAL_OVER", "UI"));
  travel("VANTRY_01");
  player.WaitFor("RotatingEventsMenu/close");
  player.Tap("RotatingEventsMenu/close");  // that takes them, too
  player.WaitFor("GachaOpenMenu/next");    // a box of cards is one of them
  player.PressBack();
  start->engine.RunFor(5);
  EXPECT_TRUE(player.IsHome());
  EXPECT_FALSE(player.CanTap("MainMenu/event"));
  EXPECT_EQ(start->log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
