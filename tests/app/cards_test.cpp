#include <gmock/gmock.h>

#include "app/start.h"
#include "kernel/data/game_dynamic_model.h"
#include "liveops/purchases/purchase_service.h"
#include "ui/cards/cards_menu.h"
#include "ui/cards/chest_opening.h"

namespace ambervine::app {
namespace {

kernel::GachaPrizesModel Prize(const char* token, int value, int spare = 0) {
  kernel::GachaPrizesModel prize;
  prize.json = token;
  prize.value = value;
  prize.leftoverTokens = prize.leftoverTokensResourceAmount = spare;
  return prize;
}

TEST(Cards, ComeOutOfTheFreeLunchAndStandInTheCollection) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  auto& opening = start.Get<ui::ChestOpening>();
  start.Get<liveops::IPurchaseService>().LaunchSpin("DAILY_CHEST", {}, {});
  start.player.WaitFor("GachaOpenMenu/next");
  int all = opening.count.text.back() - '0';
  for (int i = 1; i <= all; ++i) {
    std::string count = std::to_string(i) + "/" + std::to_string(all);
    start.player.WaitUntil([&] { return opening.count.text == count; });
    start.player.Tap("GachaOpenMenu/next");
    start.player.Tap("GachaOpenMenu/next");  // the card is leaving already
  }
  start.WaitUntilHome();

  start.player.Tap("MainMenu/chests");
  start.player.WaitFor("GachaCollectionMenu/shop");
  int tokens = 0;
  const auto& groups = start.Get<ui::CardsMenu>().groups;
  for (int i = 0; i < groups.Count(); ++i) {
    for (int j = 0; j < groups[i].cards.Count(); ++j) {
      const ui::CardTile& tile = groups[i].cards[j];
      tokens += tile.level.text == "1" ? 2 : 0;
      tokens += tile.held.text[0] - '0';
    }
  }
  EXPECT_EQ(tokens, 3);
  start.player.Tap("groups/cards/line");
  start.player.WaitFor("GachaItemInfoPopup/close");
  EXPECT_EQ(start.Get<ui::CardInfo>().card.name.text, "The critic");
}

/// All that the player reads on the card, until it changes no more.
std::vector<std::string> WaysOf(Start& start, const char* token, int value, int spare = 0) {
  start.Get<liveops::IPurchaseScreens>().OpenChest({Prize(token, value, spare)}, "GEM_CHEST");
  const ui::BigCard& card = start.Get<ui::ChestOpening>().card;
  std::vector<std::string> seen;
  for (int frame = 0; frame < 6 * 60; ++frame) {
    start.engine.Frame();
    std::string level = card.level.IsShown() ? card.level.text + ": " : "";
    std::string now = level + card.progress.caption.text;
    if (seen.empty() || seen.back() != now) seen.push_back(now);
  }
  return seen;
}

TEST(Cards, ShowEachLevelThatTheyGain) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  FillFromJson(R"({"tokenEntities": {
      "TOKEN_CARD_RUNNER": {"templateId": "TOKEN_CARD_RUNNER", "level": 2, "tokens": 1},
      "TOKEN_CARD_NIGIRI": {"templateId": "TOKEN_CARD_NIGIRI", "level": 3, "tokens": 0},
      "TOKEN_CARD_CRITIC": {"templateId": "TOKEN_CARD_CRITIC", "level": 3, "tokens": 0}}})",
               start.Get<kernel::GameDynamicModel>());
  const ui::BigCard& card = start.Get<ui::ChestOpening>().card;

  EXPECT_THAT(WaysOf(start, "TOKEN_CARD_RUNNER", 7),
              testing::ElementsAre("0 / 2", "1 / 2", "2 / 2", "1: 0 / 4", "1: 1 / 4", "1: 2 / 4",
                                   "1: 3 / 4", "1: 4 / 4", "2: 0 / 8", "2: 1 / 8"));
  EXPECT_NEAR(card.progress.value, 1.0f / 8, 0.001f);
  EXPECT_EQ(card.text.text, "Teaches your staff to walk faster.");
  start.player.PressBack();
  start.WaitUntilHome();

  // A complete one tells what its spare cards became, and one that is complete by now does, too.
  EXPECT_THAT(WaysOf(start, "TOKEN_CARD_NIGIRI", 4, 4), testing::ElementsAre("Highest level"));
  EXPECT_EQ(card.value.text, "+4");
  EXPECT_THAT(card.text.text, testing::HasSubstr("common cards</color>: 4"));
  start.player.Tap("GachaOpenMenu/next");
  start.WaitUntilHome();
  EXPECT_THAT(WaysOf(start, "TOKEN_CARD_CRITIC", 4, 3),
              testing::ElementsAre("2: 7 / 8", "2: 8 / 8", "Highest level"));
  EXPECT_EQ(card.value.text, "+3");
}

}  // namespace
}  // namespace ambervine::app
