/*
 * Plays the quests menu in a running game: quests are finished by serving guests or through
 * shortcuts, then claimed, and the tests check what reaches the money, the gems, the dock badge
 * and the header. Actions go in through taps or service calls, while results are read from both
 * the services and the text on screen. The two may differ for a while, so the tests let simulated
 * time pass between a claim and its check.
 */
#include "ui/quests/quests_menu.h"

#include <utility>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quests_shortcuts.h"
#include "engine/base/log.h"
#include "kernel/server/core_server_settings.h"
#include "liveops/purchases/purchase_service.h"
#include "production/converters/converter_zone_controller.h"
#include "ui/hud/ambervine_header.h"
#include "ui/orders/orders_menu.h"
#include "ui/quests/quests_ui_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

class QuestsByHand : public ByHand {
 protected:
  // Fills the input of the first built converter directly, past deliveries. At least one converter
  // must be built, since the search result is dereferenced unchecked.
  void BringRice() {
    Get<zones::IZonesSystem>()
        .FindFirst<production::ConverterZoneController>([](auto& zone) { return zone.IsBuilt(); })
        ->StorageSub->InputContainer->RawData.SetAmount("RICE", 10, false);
  }
  // An empty result means that the button is absent or that its badge is hidden; callers can't
  // tell these apart.
  std::string Badge() {
    auto& hud = *Get<ui::AmbervineUISystem>().MainMenu();
    for (auto& button : hud.Object().GetAllInChildren<ui::DockButton>()) {
      if (button->Object().Name() == "quests" && button->badge.IsShown()) return button->badge.text;
    }
    return "";
  }
};

TEST_F(QuestsByHand, PayAtOnceWhenTheyAreClaimed) {
  auto& missions = Get<economy::OrderedMissionsSystem>();
  auto first = missions.CurrentQuests().at(0);
  BringRice();
  player.Tap("dock/orders");
  const auto& cards = Get<ui::OrdersMenu>().orders;
  player.WaitUntil([&] { return cards.Count() > 0; }, 60);
  player.WaitUntil([&] { return cards.Count() == 0; }, 90);
  player.Tap("OrdersMenu/close");
  // Rice is topped up each simulated minute so that cooking can't stall for lack of it. The loop
  // ends early once the quest is done and gives up after ten rounds, which the assertion below
  // then reports.
  for (int minute = 0; minute < 10 && !first->IsCompleted(); ++minute) {
    BringRice();
    engine.RunFor(60);
  }
  ASSERT_TRUE(first->IsCompleted()) << "five guests were served";
  EXPECT_EQ(Badge(), "1");
  player.Tap("MainMenu/quests");
  player.WaitFor("QuestsMenu/claim");
  EXPECT_THAT(Get<ui::QuestsMenu>().description.text, testing::HasSubstr("There you are!"));
  player.Tap("QuestsMenu/claim");
  double before = 0;
  // The condition notes the money at each poll until the claim counts, so the balance compared is
  // the last one before the payment. Income earned while waiting thus stays out of the 60.
  player.WaitUntil([&] {
    if (missions.GetClaimedQuests() == 1) return true;
    before = Money();
    return false;
  });
  EXPECT_EQ(Money() - before, 60);
  engine.RunFor(5);
  EXPECT_FALSE(player.CanTap("QuestsMenu/claim"));
  player.Tap("QuestsMenu/close");
  player.WaitUntilHome();
  EXPECT_EQ(Badge(), "");
  player.Tap("MainMenu/quests");
  player.Tap("QuestsMenu/go");
  player.WaitUntil([&] { return !player.CanTap("QuestsMenu/close"); });
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(QuestsByHand, StayWhereTheyAreAsLongAsTheMouseIsThere) {
  auto quests = engine.scenes.FindAll<economy::QuestsShortcuts>().at(0);
  auto group = Get<economy::OrderedMissionsSystem>().CurrentQuests();
  for (const auto& quest : group) quests->CompleteQuestObjectives(*quest);
  player.Tap("MainMenu/quests");
  const std::string first = "Quest_" + group.at(0)->Id() + "/claim";
  const std::string second = "Quest_" + group.at(1)->Id() + "/claim";
  player.WaitFor(second);
  engine.RunFor(1);
  const Vector2 place = player.PlaceOf(second);
  // The pointer rests on the first button before the claim. While it stays there the second button
  // must keep its place, so that a row doesn't slide under the mouse.
  engine.input.MoveTo(player.PlaceOf(first));
  player.Tap(first);
  engine.RunFor(10);
  EXPECT_EQ(player.PlaceOf(second), place);
  // Leaving the rows lets them close up, so the second button must now be somewhere else.
  engine.input.MoveTo({20, 300});
  engine.RunFor(4);
  EXPECT_NE(player.PlaceOf(second), place);
}

TEST_F(QuestsByHand, CountGemsOnceTheyHaveFlownToTheHeader) {
  auto& missions = Get<economy::OrderedMissionsSystem>();
  auto quests = engine.scenes.FindAll<economy::QuestsShortcuts>().at(0);
  auto group = missions.CurrentQuests();
  for (std::size_t i = 0; i < group.size(); ++i) {
    quests->CompleteQuestObjectives(*group[i]);
    quests->ClaimQuest(group[i]->Id());
    // Each claim must be counted before the next is made: with i = 0 this waits for a total of 1.
    player.WaitUntil([&] { return missions.GetClaimedQuests() == static_cast<int>(i) + 1; });
  }
  auto gems = [this] { return Get<economy::ICurrencyService>().GetGems(); };
  // A reference, so each later comparison reads the header's current text.
  const std::string& shown = Get<ui::AmbervineUISystem>().Header()->gems.value.text;

  auto& server = engine.Services().Get<kernel::CoreServerSettings>();
  std::string& address = server.serverList[server.CurrentServer()];
  // The entry is a reference into the server list, so the first claim goes to the swapped address.
  // The old one is put back before the gem is spent and the reward is claimed again.
  const std::string home = std::exchange(address, "http://127.0.0.1:9/");
  Get<ui::QuestsUIService>().ClaimActiveQuestGroupReward({270, 480});
  player.Tap("OneButtonGenericPopup/accept");
  address = home;
  Get<liveops::IPurchaseService>().TryToSpendGems(1, "Builders", "builder", {});
  // The count is captured once, as the condition is made. The wait therefore relies on the
  // spending taking effect after this point.
  player.WaitUntil([&, had = gems()] { return gems() == had - 1; });
  engine.RunFor(3);
  EXPECT_EQ(shown, std::to_string(gems())) << "though none have come";

  const int before = gems();
  Get<ui::QuestsUIService>().ClaimActiveQuestGroupReward({270, 480});
  player.WaitUntil([&] { return gems() == before + 5; });
  engine.RunFor(0.5);
  // The service already has the five gems, but the header holds the old number until they land.
  // From 20 gems, it shows 20 here and 25 three seconds later.
  EXPECT_EQ(shown, std::to_string(before));
  engine.RunFor(3);
  EXPECT_EQ(shown, std::to_string(before + 5));
}

}  // namespace
}  // namespace ambervine::app
