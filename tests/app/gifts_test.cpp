/*
 * Checks gifts mostly by calling their systems directly: the day's path of rewards, an offer of
 * money, and offers that finish work somebody waits for. The first test plays three games in turn
 * on one folder, each in a scope of its own, so that one is gone before the next reads the save.
 * The others make one game and prepare the need that a claim has to meet.
 */
#include <gmock/gmock.h>

#include "app/start.h"
#include "liveops/video_paths/video_paths_shortcuts.h"
#include "liveops/video_paths/video_paths_system.h"
#include "liveops/vips/more_vip_kinds.h"
#include "people/draft/employee_draft_system.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::app {
namespace {

TEST(Gifts, OfTheDayEndWithGemsAndStayTakenAfterARestart) {
  TemporaryFolder folder;
  auto path = [](Start& start) { return start.Get<liveops::IVideoPathsSystem>().CurrentPath(); };
  {
    Start start(folder.GetPath(), 0);
    start.WaitUntilHome();
    start.engine.scenes.FindAll<liveops::VideoPathsShortcuts>().at(0)->ShowPath();
    EXPECT_TRUE(start.log.Has(LogLevel::Answer, "Step 5: Reward type = Gems"));
    // Read before the steps, since these gems are credited with the last of them.
    const auto present = static_cast<int>(path(start)->GetRewardAmountForStep(5));
    int gems = start.Get<economy::ICurrencyService>().GetGems();
    for (int step = 1; step <= 5; ++step) EXPECT_TRUE(path(start)->CompleteStep()) << step;
    start.player.WaitUntil(
        [&] { return start.Get<economy::ICurrencyService>().GetGems() == gems + present; });
    EXPECT_FALSE(path(start)->CompleteStep());
    start.engine.scenes.NotifyQuit();
  }
  // Six minutes later it is the same day and the path must still be complete; 24 hours later a new
  // one must have begun.
  for (double hours : {0.1, 24.0}) {
    Start start(folder.GetPath(), hours);
    constexpr const char* kWelcome = "WelcomeMenu/claim";
    start.player.WaitUntil([&] { return start.player.CanTap(kWelcome) || start.player.IsHome(); },
                           30);
    if (start.player.CanTap(kWelcome)) start.player.Tap(kWelcome);
    start.WaitUntilHome();
    start.engine.RunFor(0.1);
    EXPECT_EQ(path(start)->Model().IsCompleted(), hours < 1);
  }
}

TEST(Gifts, AreOfferedAfterAWhile) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  auto& vips = start.Get<liveops::VipsSystem>();
  start.engine.RunFor(1);
  vips.Tick(8 * 60);
  liveops::IVipController& offer = *vips.GetVip("VIDEO_MONEY");
  ASSERT_EQ(offer.State(), liveops::eVipState::ACTIVE);
  double money = start.Money();
  offer.Claim();
  EXPECT_GE(offer.Amount(), 100);
  // Nothing runs between the claim and this check, so the offer has to pay at once.
  EXPECT_NEAR(start.Money(), money + offer.Amount(), 1);
}

/// Offers that designers may add one day.
TEST(Gifts, SaveTimeWhereSomebodyWaits) {
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave());
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  Container& services = start.engine.scenes.Find("Game")->Services();

  // Made straight from the scene's container, so the offer can be claimed without the offers'
  // system ever bringing it.
  auto crops = services.Make<liveops::InstantCropsVipController>();
  start.player.WaitUntil([&] { return !crops->AffectedPlots().empty(); }, 120);
  crops->Claim();
  EXPECT_TRUE(crops->AffectedPlots().empty());

  auto& draft = start.Get<people::IEmployeeDraftSystem>();
  // A place is emptied first, otherwise the claim would have nothing to fill and the last check
  // would prove nothing.
  draft.RemoveCandidate(draft.Candidates().at(0)->Id());
  EXPECT_GT(draft.EmptySlotCount(), 0);
  services.Make<liveops::MoreEmployeesVipController>()->Claim();
  EXPECT_EQ(draft.EmptySlotCount(), 0);

  auto& suppliers = start.Get<zones::ISuppliersSystem>();
  suppliers.MakeOrUpdateRequest(suppliers.GetAvailableProducts().at(0)->Product(), 2);
  services.Make<liveops::InstantSuppliersVipController>()->Claim();
  start.engine.RunFor(0.1);
  EXPECT_TRUE(suppliers.IsDelivering());
}

}  // namespace
}  // namespace ambervine::app
