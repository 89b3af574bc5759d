#include "ui/quests/quests_menu.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/missions/ordered_missions_system.h"
#include "engine/base/log.h"
#include "production/converters/converter_zone_controller.h"
#include "ui/orders/orders_menu.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

class QuestsByHand : public ByHand {
 protected:
  void BringRice() {
    Get<zones::IZonesSystem>()
        .FindFirst<production::ConverterZoneController>([](auto& zone) { return zone.IsBuilt(); })
        ->StorageSub->InputContainer->RawData.SetAmount("RICE", 10, false);
  }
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

}  // namespace
}  // namespace ambervine::app
