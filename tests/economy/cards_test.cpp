/*
 * Checks token entities, the cards tied to them and the prizes that raise a card's bonus. Tokens
 * pay for levels, the server confirms each level-up, and the level picks the bonus value of the
 * card. The fixture loads the game data, and the tests then set the player's state as if the
 * server had sent it.
 */
#include <limits>

#include "economy/cards/cards_system.h"
#include "economy/cards/gachas_system.h"
#include "economy/economy_screens.h"
#include "economy/economy_world.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "shell/bonuses/bonuses_system.h"

namespace ambervine::economy {
namespace {

class Cards : public EconomyWorld {
 protected:
  Cards() : entities(Get<TokenEntitiesSystem>()) {
    // STAR costs 2, 4 and 8 tokens for its three levels. MOON has no card, and the card NIGHT
    // names an entity that does not exist; both serve the error cases.
    GameData(R"({"tokenEntities": {
        "STAR": {"id": "STAR", "level_up_tokens": [2, 4, 8]}, "MOON": {"id": "MOON"}},
      "cards": {
        "SUN": {"id": "SUN", "rarity": "EPIC", "bonus_id": "SPEED", "bonus_value": [0.5, 0.75],
                "token_entity_id": "STAR"},
        "NIGHT": {"id": "NIGHT", "rarity": "DARK", "token_entity_id": "NONE"}}})");
    // Token entities come first, because cards look up theirs by id.
    Life("tokenEntities").Initialize();
    Life("cards").Initialize();
    star = entities.Get("STAR");
  }
  // Sets the level and the tokens of STAR through server data, replacing the earlier state.
  void Give(int level, int tokens) {
    ServerData(R"({"tokenEntities": {"STAR": {"templateId": "STAR", "level": )" +
               std::to_string(level) + R"(, "tokens": )" + std::to_string(tokens) + "}}}");
  }
  float Speed() { return Get<shell::IBonusesSystem>().GetGlobalBonus("SPEED"); }

  TokenEntitiesSystem& entities;
  TokenEntityController* star;
};

TEST_F(Cards, TokensOfWhatIsGoneAreTold) {
  // The player owns an entity that the game data do not know.
  Get<shell::AmbervineGameDynamicModel>().TokenEntities.Put(
      "COMET", std::make_shared<shell::TokenEntityDynamicModel>());
  Life("tokenEntities").Initialize();
  EXPECT_TRUE(log.Has(LogLevel::Error,
                      "#TokenEntities# Did not find game static model for token entity COMET"));
}

TEST_F(Cards, TokensLeadToLevels) {
  EXPECT_EQ(star->Level(), 0);
  Give(0, 3);
  // From level 0, level 2 costs 2 + 4 = 6 tokens; with 3 in hand another 3 are needed. Level 1
  // costs 2, so nothing is missing and progress stops at 1.
  EXPECT_EQ(star->TokensRequiredForLevel(2), 6);
  EXPECT_EQ(star->TokensNeededToReach(2), 3);
  EXPECT_EQ(star->TokensNeededToReach(1), 0);
  EXPECT_EQ(star->GetCurrentProgress(), 1);
  Give(2, 1);
  // Takes 6 tokens back from level 2 with 1 token: 2 + 4 + 1 = 7 in all, less 6 leaves 1, which is
  // too few for level 1.
  auto before = star->CalculatePreviousData(6);
  EXPECT_EQ(before.level, 0);
  EXPECT_EQ(before.tokens, 1);
  // The lowest int marks a level that has been reached already.
  EXPECT_EQ(star->TokensRequiredForLevel(2), std::numeric_limits<int>::min());
  // Level 3 is the last one, so any number of tokens is of no use.
  Give(3, 99);
  EXPECT_FALSE(star->CanLevelUp());
}

TEST_F(Cards, TheServerLevelsThemUp) {
  std::string heard;
  // Makes a callback that notes a sign and the id: plus for success, minus for an error.
  auto tell = [&](const char* what) {
    return [&heard, what](const std::string& id) { heard += what + id + " "; };
  };
  entities.LevelUp("STAR", tell("+"), tell("-"));  // too few tokens
  entities.LevelUp("NONE", tell("+"), tell("-"));
  // Both failures were found locally, without a request.
  EXPECT_EQ(server.Asked(), "");
  Give(0, 2);
  entities.LevelUp("STAR", tell("+"), tell("-"));
  EXPECT_EQ(server.Asked(), "/TokenEntity/LevelUp");
  server.Answer(
      R"({"result": 1, "dynamicData": {"tokenEntities": {"STAR": {"level": 1, "tokens": 0}}}})");
  EXPECT_EQ(star->Level(), 1);
  // Needs no tokens: STAR has 0 left after the answer, and the server is asked all the same.
  entities.PremiumLevelUp("STAR", tell("+"), tell("-"));
  EXPECT_EQ(server.Asked(), "/TokenEntity/BuyLevelUp");
  server.Refuse();
  EXPECT_EQ(heard, "-STAR -NONE +STAR -STAR ");
}

TEST_F(Cards, PrizesRaiseTheBonusOfTheirCard) {
  struct Screens final : IUIGachaEventsListener {
    void OnTokenEntitiesGiven() override { ++told; }
    int told = 0;
  } screens;
  engine.Services().Instance<IUIGachaEventsListener>(screens).AsListener();
  // Comes from the card NIGHT.
  EXPECT_TRUE(log.Has(LogLevel::Error, "Couldn't find token entity with id NONE"));
  EXPECT_EQ(Speed(), 0);
  Give(1, 0);
  auto prize = [](const char* type, const char* what) {
    kernel::GachaPrizesModel model;
    model.type = type;
    model.json = what;
    return model;
  };
  auto& gachas = Get<AmbervineGachasSystem>();
  // STAR at level 1 gets the first bonus value. The other kind of prize is passed over, and an
  // entity without a card or an unknown one is logged without stopping the rest.
  gachas.ProcessGachaPrizes({prize("TOKENENTITY", "STAR"), prize("RESOURCES", ""),
                             prize("TOKENENTITY", "MOON"), prize("TOKENENTITY", "MARS")});
  EXPECT_EQ(Speed(), 0.5f);
  EXPECT_TRUE(log.Has(LogLevel::Error, "card with token entity MOON"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "token entity with id MARS"));
  Give(3, 0);
  gachas.ProcessGachaPrizes({prize("TOKENENTITY", "STAR")});
  EXPECT_EQ(Speed(), 0.75f) << "the last value counts for all later levels";
  gachas.ProcessGachaPrizes({});
  // The empty list does not reach the screens, but the three saves below show that it is saved
  // like the others.
  EXPECT_EQ(screens.told, 2);
  EXPECT_EQ(game.saved, "soon soon soon ");
  const CardController* sun = Get<CardsSystem>().FindCardById("SUN");
  EXPECT_EQ(sun->Rarity(), eCardRarity::EPIC);
  // The highest level follows from the three token costs, not from the two bonus values.
  EXPECT_TRUE(sun->IsAtMaxLevel());
}

}  // namespace
}  // namespace ambervine::economy
