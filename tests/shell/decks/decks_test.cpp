/*
 * Checks how decks are built, shuffled, dealt, modified and saved. A deck definition gives cards
 * and amounts, from which the controller builds its cards and a shuffled pile; drawing empties the
 * pile, and the next round shuffles it again. Modifications come from a service and take effect
 * with a shuffle. Most tests feed the system from a plain data object, while the one on the game's
 * own decks uses the real repository and lets statistics trigger the changes. Saves are loaded
 * into the same definitions and have to fit them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/json.h"
#include "shell/data/game_static_model.h"
#include "shell/decks/deck_modifiers.h"
#include "shell/decks/deck_repository.h"
#include "shell/decks/deck_system.h"

namespace ambervine::shell {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// Stands in for both sources of the deck system. Modifications are given for "orders" alone.
struct Data final : IDeckStaticRepository, IDeckModifierService {
  std::vector<DeckStaticModel> GetDeckStaticModels() const override { return models; }
  DeckModifications GetDeckModifications(const std::string& id) const override {
    return id == "orders" ? modifications : DeckModifications();
  }
  // Every modification gets the same id, and yet those for X and A both count. So the id alone
  // doesn't decide which ones are the same.
  void Modify(std::string card, int delta) {
    modifications.push_back(
        std::make_shared<DeckModification>(DeckModification{"id", std::move(card), delta}));
  }
  std::vector<DeckStaticModel> models{{"orders", {"A", "B"}, {2, 1}},
                                      {.id = "custom", .dynamic = true}};
  DeckModifications modifications;
};

/// The decks "orders" (A, A, B) and "custom" (dynamic).
class Decks : public testing::Test {
 protected:
  Decks() { decks.Initialize(); }
  DeckSystem& InstallDecks() {
    container.Install<DeckModuleInstaller>();
    container.Instance<IDeckStaticRepository, IDeckModifierService>(data);
    container.Instance(random);
    return container.Get<DeckSystem>();
  }
  std::vector<std::string> Draw(const std::string& deck, int count) {
    std::vector<std::string> cards;
    for (int i = 0; i < count; ++i) cards.push_back(decks.DrawCard(deck));
    return cards;
  }
  LogCapture log;
  Data data;
  Random random;
  Container container;
  // Must stay last: `InstallDecks` uses the data, the random numbers and the container above.
  DeckSystem& decks = InstallDecks();
};

TEST_F(Decks, DealEveryCardBeforeTheyAreShuffledAgain) {
  for (int pass = 0; pass < 20; ++pass) {
    // Peeking leaves the card on the pile, so it has to be the first one drawn.
    std::string next = decks.PeekCard("orders");
    auto drawn = Draw("orders", 3);
    EXPECT_EQ(drawn.front(), next);
    EXPECT_THAT(drawn, UnorderedElementsAre("A", "A", "B"));
  }
}

TEST_F(Decks, HaveTheirAmountsOfCards) {
  // A card without an amount is there once, and so are both for a lone 0. In a longer list 0
  // leaves its card out, as {0, 3} shows, and a negative amount does so too.
  const struct {
    std::vector<int> amount;
    std::vector<std::string> built;
  } cases[] = {{{}, {"A", "B"}}, {{0}, {"A", "B"}},         {{2}, {"A", "A", "B"}},
               {{-1}, {"B"}},    {{0, 3}, {"B", "B", "B"}}, {{0, 0}, {}}};
  for (const auto& [amount, built] : cases) {
    data.models = {{"orders", {"A", "B"}, amount}};
    // The definitions are read in `Initialize`, so new ones need the system to be taken down
    // first.
    decks.Dispose();
    decks.Initialize();
    EXPECT_EQ(decks.Find("orders")->Cards(), built);
    EXPECT_EQ(decks.GetDeckSize("orders"), static_cast<int>(built.size()));
    // A known deck without cards draws an empty name and has the size 0, while an unknown deck has
    // the size -1.
    EXPECT_EQ(decks.DrawCard("orders").empty(), built.empty());
  }
}

TEST_F(Decks, FollowTheModificationsFromTheNextShuffleOn) {
  DeckController& orders = *decks.Find("orders");
  data.Modify("X", 2);
  data.Modify("A", -1);
  data.Modify("Z", -5);
  data.modifications.push_back(data.modifications[0]);  // the same one counts once
  EXPECT_FALSE(orders.IsDeckModificationApplied(*data.modifications[0]));
  // The pile that was already shuffled is dealt to its end without the changes.
  EXPECT_THAT(Draw("orders", 3), UnorderedElementsAre("A", "A", "B"));
  // A goes from 2 to 1, B stays at 1 and X comes in twice. Z isn't in the deck, so taking five
  // away changes nothing.
  EXPECT_THAT(Draw("orders", 4), UnorderedElementsAre("A", "B", "X", "X"));
  EXPECT_TRUE(orders.IsDeckModificationApplied(*data.modifications[0]));
  data.modifications.clear();
  orders.ShuffleDeck();
  // `Cards` gives the deck in the order it was built and not as shuffled, which is why the order
  // can be checked here.
  EXPECT_THAT(orders.Cards(), ElementsAre("A", "A", "B"));
}

TEST_F(Decks, TakeCardsWhileTheGameRuns) {
  // A dynamic deck is empty until it is prepared.
  EXPECT_EQ(decks.DrawCard("custom"), "");
  decks.PrepareCustomDeck({"custom", {{"tea", 2}, {"cake", 1}, {"none", 0}}});
  EXPECT_THAT(Draw("custom", 3), UnorderedElementsAre("tea", "tea", "cake"));
  // The second round shows that a prepared deck is shuffled again like the others.
  EXPECT_THAT(Draw("custom", 3), UnorderedElementsAre("tea", "tea", "cake"));

  decks.PrepareCustomDeck({"orders", {{"tea", 2}}});
  EXPECT_TRUE(log.Has(LogLevel::Error, "deck with id orders is not dynamic"));
  EXPECT_EQ(decks.GetDeckSize("orders"), 3);
}

TEST_F(Decks, SayWhichDeckIsUnknown) {
  EXPECT_EQ(decks.GetDeckSize("x"), -1);
  decks.PrepareCustomDeck({"x", {}});
  // The two calls may run in either order; both log the same message, so the list below holds
  // anyway.
  EXPECT_EQ(decks.PeekCard("x") + decks.DrawCard("x"), "");
  std::vector<std::string> messages;
  for (const auto& entry : log.Entries()) messages.push_back(entry.message);
  EXPECT_THAT(messages,
              ElementsAre("could not find deck definition with id x",
                          "could not find deck definition with id x",
                          "Could not find deck with id = x", "Could not find deck with id = x"));
}

TEST_F(Decks, GoOnFromASave) {
  while (decks.PeekCard("orders") != "A") decks.Find("orders")->ShuffleDeck();
  // With an A on top for certain, one A and one B are left and the discarded card is known.
  decks.DrawCard("orders");
  Value saved = decks.GenerateSaveModel();
  auto record = FromJson<DecksSaveModel>(ToJson(saved)).decks2["orders"];
  EXPECT_EQ(record.cardsToDraw["A"] + record.cardsToDraw["B"], 2);
  EXPECT_EQ(ToJson(record.discardedCards), R"({"A":1})");

  decks.Dispose();
  decks.Initialize();
  // Loading comes after `Initialize`, which would otherwise replace the loaded pile with a new
  // one.
  decks.LoadSaveModel(saved);
  EXPECT_THAT(Draw("orders", 2), UnorderedElementsAre("A", "B"));
}

// A save counts the cards and doesn't keep their order, so loading has to shuffle what is left.
// Without that, the order of the record would decide when B comes.
TEST_F(Decks, DealARareCardNoSoonerAfterALoad) {
  int timesFirst = 0;
  for (int i = 0; i < 300; ++i) {
    decks.Find("orders")->ShuffleDeck();
    decks.LoadSaveModel(decks.GenerateSaveModel());
    if (decks.DrawCard("orders") == "B") ++timesFirst;
  }
  // 300 / 3 = 100 is expected. The standard deviation is about 8, so 40 leaves chance plenty of
  // room.
  EXPECT_NEAR(timesFirst, 100, 40);  // it is one of three
}

// The first save has two B where the deck has one, the second has two cards in all instead of
// three, and the third names a card that the deck doesn't have. Each is turned down as a whole,
// and the unknown deck "gone" does no harm.
TEST_F(Decks, KeepTheirPileWhenASaveDoesNotFit) {
  for (const char* saved :
       {R"({"decks2": {"orders": {"cardsToDraw": {"B": 2}, "discardedCards": {"A": 1}}}})",
        R"({"decks2": {"orders": {"cardsToDraw": {"B": 1}, "discardedCards": {"A": 1}}}})",
        R"({"decks2": {"orders": {"cardsToDraw": {"B": 1, "C": 1}}, "gone": {}}})"}) {
    auto pile = decks.Find("orders")->GetRemainingCards();
    decks.LoadSaveModel(FromJson<Value>(saved));
    EXPECT_EQ(decks.Find("orders")->GetRemainingCards(), pile) << saved;
  }
}

TEST_F(Decks, ReadOldSaves) {
  // Old saves list the cards of a pile one by one under "decks", where newer ones count them under
  // "decks2". Here two of the three cards are accepted as what is left.
  decks.LoadSaveModel(FromJson<Value>(R"({"decks": {"orders": ["B", "A"], "gone": ["A"]}})"));
  EXPECT_THAT(decks.Find("orders")->GetRemainingCards(), ElementsAre("A", "B"));
}

TEST(DecksOfTheGame, ChangeWhenThePlayerHasComeFarEnough) {
  LogCapture log;
  Random random;
  Container container;
  container.Instance(random);
  container.Install<DeckModuleInstaller>();
  container.Single<DeckRepository, IDeckStaticRepository>();
  container.Single<DeckModifiers, IDeckModifierService, economy::IDecksShufflerService>();
  container.Install<economy::StatisticsInstaller>();
  container.Install<GameDataInstaller>();
  // The data are filled in before `Initialize`, which builds the decks from them.
  FillFromJson(R"({"decks": {"orders": {"id": "orders", "cards": ["A"], "amount": [2]}},
      "decksModifiers": {
        "more": {"id": "more", "deck": "orders", "statistic": "SERVED", "value": 3, "card": "B",
                 "amount": 2},
        "less": {"id": "less", "deck": "orders", "statistic": "DAYS", "value": 1, "card": "A",
                 "amount": -1}}})",
               container.Get<AmbervineGameStaticModel>());
  auto& decks = container.Get<DeckSystem>();
  decks.Initialize();
  DeckController& orders = *decks.Find("orders");
  auto& statistics = container.Get<economy::StatisticsSystem>();
  // One short of the 3 that "more" asks for, so the deck stays as it is.
  statistics.SetInt("SERVED", 2);
  EXPECT_THAT(orders.Cards(), ElementsAre("A", "A"));
  statistics.AddInt("SERVED", 1);
  // With its condition met, the modifier changes the deck at once and doesn't wait for the pile to
  // run out.
  EXPECT_THAT(orders.Cards(), ElementsAre("A", "A", "B", "B"));
  EXPECT_TRUE(log.Has(LogLevel::Info, "Deck orders should be shuffled"));

  decks.DrawCard("orders");
  statistics.AddInt("SERVED", 1);
  EXPECT_EQ(orders.GetRemainingCards().size(), 3u) << "nothing is new: the pile stays";
  while (!orders.GetRemainingCards().empty()) decks.DrawCard("orders");
  // No modifier is new this time, but the pile is empty, so the change of a statistic fills it
  // with all 4 cards.
  statistics.AddInt("SERVED", 1);
  EXPECT_EQ(orders.GetRemainingCards().size(), 4u);
  statistics.SetInt("DAYS", 1);
  // "less" takes one A away, and "more" still holds.
  EXPECT_THAT(orders.Cards(), ElementsAre("A", "B", "B"));
}

TEST(DeckTexts, CountTheCards) {
  // Cards are listed in the order of their first appearance.
  EXPECT_EQ(PrintDeck({"A", "B", "A"}), "[ A x2  B x1  ]");
  // Three texts in a row: "+2", "0" and "-2". Zero has no sign.
  EXPECT_EQ(FormatDelta(2) + FormatDelta(0) + FormatDelta(-2), "+20-2");
}

}  // namespace
}  // namespace ambervine::shell
