/*
 * Opens lunch boxes, goes through their cards and checks what the opening screen, the card popup
 * and the collection show. Boxes come from the purchase service and the shop, or go straight to
 * the purchase screens with prizes made by Prize. Where growth is checked, the test first writes
 * the player's cards into the dynamic model as they are after the prize, and the screen counts up
 * to that state. TakeCards taps a box to its end, while WaysOf just watches and leaves the box
 * open for its caller.
 */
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
  // Both leftover fields get the same number, so one spare card is worth one unit in these tests.
  prize.leftoverTokens = prize.leftoverTokensResourceAmount = spare;
  return prize;
}

/// Goes through a lunch box that is open.
void TakeCards(Start& start) {
  auto& opening = start.Get<ui::ChestOpening>();
  start.player.WaitFor("GachaOpenMenu/next");
  // Reads the last character alone: "1/3" gives 3. A box here may therefore hold nine cards at
  // most.
  int all = opening.count.text.back() - '0';
  for (int i = 1; i <= all; ++i) {
    std::string count = std::to_string(i) + "/" + std::to_string(all);
    // Each card must show its own count before it is tapped, "2/3" after "1/3", so a card skipped
    // by the second tap of the round before would be noticed.
    start.player.WaitUntil([&] { return opening.count.text == count; });
    start.player.Tap("GachaOpenMenu/next");
    start.player.Tap("GachaOpenMenu/next");  // the card is leaving already
  }
}

/// All that were ever won, as the collection shows them.
int Collected(Start& start) {
  int cards = 0;
  const auto& groups = start.Get<ui::CardsMenu>().groups;
  for (int i = 0; i < groups.Count(); ++i) {
    for (int j = 0; j < groups[i].cards.Count(); ++j) {
      const ui::CardTile& tile = groups[i].cards[j];
      // Cards used up to reach each level, added up: 2, then 2 + 4 = 6, then 6 + 8 = 14. A tile at
      // level 2 that holds 1 stands for 7 cards.
      constexpr int kForLevel[] = {0, 2, 6, 14};
      cards += kForLevel[std::stoi(tile.level.text)] + std::stoi(tile.held.text);
    }
  }
  return cards;
}

TEST(Cards, ComeOutOfLunchesAndStandInTheCollection) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  start.Get<liveops::IPurchaseService>().LaunchSpin("DAILY_CHEST", {}, {});
  TakeCards(start);
  start.WaitUntilHome();

  start.player.Tap("MainMenu/chests");
  start.player.WaitFor("GachaCollectionMenu/shop");
  // The daily box holds three cards, and a new player has no others.
  EXPECT_EQ(Collected(start), 3);
  start.player.Drag("GachaCollectionMenu/sheet/scroll", {0, -400});
  start.engine.RunFor(1);  // it comes to rest at the end
  start.player.Tap("groups/cards/line");
  start.player.WaitFor("GachaItemInfoPopup/close");
  const auto& groups = start.Get<ui::CardsMenu>().groups;
  // After the scrolling, the tapped line is expected to be the last card of the last group.
  const auto& last = groups[groups.Count() - 1].cards;
  EXPECT_THAT(start.Get<ui::CardInfo>().card.name.text,
              testing::HasSubstr(last[last.Count() - 1].name.text));
  start.player.PressBack();

  // The shop stands over the collection, which knows of what is bought there.
  start.player.Tap("GachaCollectionMenu/shop");
  start.player.Tap("claim/gems");
  start.player.Tap("TwoButtonsGenericPopup/accept");
  start.player.WaitFor("GachaOpenMenu/next");
  // The eight new cards, 11 - 3, count as soon as the box is open, before any of them is taken.
  EXPECT_EQ(Collected(start), 11);
  TakeCards(start);
  start.player.Tap("ShopMenu/close");
  start.player.Tap("GachaCollectionMenu/close");
  start.WaitUntilHome();
}

TEST(Cards, OfTwoLunchesComeOneAfterTheOther) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  // One card held after a prize of one means none before, so the screen goes from "0 / 2" to "1 /
  // 2".
  FillFromJson(R"({"tokenEntities": {
      "TOKEN_CARD_CRITIC": {"templateId": "TOKEN_CARD_CRITIC", "level": 0, "tokens": 1}}})",
               start.Get<kernel::GameDynamicModel>());
  auto& screens = start.Get<liveops::IPurchaseScreens>();
  screens.OpenChest({Prize("TOKEN_CARD_RUNNER", 1), Prize("TOKEN_CARD_NIGIRI", 1)}, "GEM_CHEST");
  start.player.WaitFor("GachaOpenMenu/next");
  // These two are opened while the first box is still on the screen, so they have to wait for
  // their turn.
  screens.OpenChest({Prize("TOKEN_CARD_CRITIC", 1)}, "DAILY_CHEST");
  screens.OpenChest({Prize("TOKEN_CARD_NIGIRI", 1)}, "DAILY_CHEST");
  TakeCards(start);
  start.player.WaitUntil([&] { return start.Get<ui::ChestOpening>().count.text == "1/1"; });
  start.engine.RunFor(0.5);
  EXPECT_EQ(start.Get<ui::ChestOpening>().card.progress.caption.text, "1 / 2") << "it has grown";
  // Back ends the second box as taps would, which leaves the third for the last TakeCards.
  start.player.PressBack();
  start.engine.RunFor(0.5);
  TakeCards(start);
  start.WaitUntilHome();
}

/// All that the player reads on the card, until it changes no more.
std::vector<std::string> WaysOf(Start& start, const char* token, int value, int spare = 0) {
  start.Get<liveops::IPurchaseScreens>().OpenChest({Prize(token, value, spare)}, "GEM_CHEST");
  const ui::BigCard& card = start.Get<ui::ChestOpening>().card;
  std::vector<std::string> seen;
  // Looks after every single frame, because a text that stands briefly would be missed between
  // longer steps. The number of frames is fixed, so a longer animation would be cut off.
  for (int frame = 0; frame < 6 * 60; ++frame) {
    start.engine.Frame();
    // The level is part of the text just when the card shows it: "0 / 2" at first, then "1: 0 /
    // 4".
    std::string level = card.level.IsShown() ? card.level.text + ": " : "";
    std::string now = level + card.progress.caption.text;
    // Drops repeats that follow each other, so a text that came back later would be listed again.
    if (seen.empty() || seen.back() != now) seen.push_back(now);
  }
  return seen;
}

TEST(Cards, ShowEachLevelThatTheyGain) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  // The state after the prizes. Seven runner cards that end at level 2 with 1 held are 2 + 4 + 1,
  // so that card starts from nothing.
  FillFromJson(R"({"tokenEntities": {
      "TOKEN_CARD_RUNNER": {"templateId": "TOKEN_CARD_RUNNER", "level": 2, "tokens": 1},
      "TOKEN_CARD_NIGIRI": {"templateId": "TOKEN_CARD_NIGIRI", "level": 3, "tokens": 0},
      "TOKEN_CARD_CRITIC": {"templateId": "TOKEN_CARD_CRITIC", "level": 3, "tokens": 0}}})",
               start.Get<kernel::GameDynamicModel>());
  const ui::BigCard& card = start.Get<ui::ChestOpening>().card;
  // Money alone is no card, so the opening screen must not appear.
  start.Get<liveops::IPurchaseScreens>().OpenChest({Prize("money", 5)}, "GEM_CHEST");
  start.engine.RunFor(0.5);
  EXPECT_TRUE(start.player.IsHome()) << "there was no card in it";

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
  EXPECT_THAT(card.text.text, testing::HasSubstr("4 spare <color=leafDeep>common cards</color>"));
  start.player.Tap("GachaOpenMenu/next");
  start.WaitUntilHome();
  // Of four cards three are spare, so one was needed: the count starts at 7 of 8 and that card
  // completes the last level.
  EXPECT_THAT(WaysOf(start, "TOKEN_CARD_CRITIC", 4, 3),
              testing::ElementsAre("2: 7 / 8", "2: 8 / 8", "Highest level"));
  EXPECT_EQ(card.value.text, "+3");
}

}  // namespace
}  // namespace ambervine::app
