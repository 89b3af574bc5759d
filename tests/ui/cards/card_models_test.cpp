/*
 * Checks what the player is told about cards that come out of a box and about the whole
 * collection. Game data and server data are set in the economy world, UIGachasService is asked for
 * its UI models, and these are boiled down to short strings for comparison. The server data
 * already holds the state after a prize, so the service has to work back to the state before it.
 * Boxes answers in place of the shop, so that the rarity of a box needs no shop data.
 */
#include "economy/cards/cards_system.h"
#include "economy/economy_world.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "ui/cards/ui_gachas_service.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {
namespace {

struct Boxes final : IShopUIModelsService {
  std::optional<SpinUIModel> GetSpinModel(const std::string& id) const override {
    if (id != "FINE") return {};
    return SpinUIModel{.rarity = economy::eCardRarity::EPIC};
  }
};

class CardModels : public economy::EconomyWorld {
 protected:
  CardModels() {
    engine.Services().Single<UIGachasService>();
    engine.Services().Instance<IShopUIModelsService>(boxes);
    GameData(R"({"tokenEntities": {"STAR": {"id": "STAR", "level_up_tokens": [2, 4, 8]},
                                   "MOON": {"id": "MOON", "level_up_tokens": [2]}},
      "cards": {
        "SUN": {"id": "SUN", "rarity": "EPIC", "bonus_value": [0.1, 0.2, 0.3],
                "token_entity_id": "STAR", "bonus_format": "+{0:P0}"},
        "NIGHT": {"id": "NIGHT", "rarity": "COMMON", "token_entity_id": "MOON"}}})");
    Life("tokenEntities").Initialize();
    Life("cards").Initialize();
  }
  /// The server has given a prize, after which the card stands there.
  GachaItemBigAnimatedUIModel Win(int value, int spare, int level, int tokens) {
    // The state after the prize has to stand before the models are asked for, since the steps
    // shown are counted back from it.
    ServerData(R"({"tokenEntities": {"STAR": {"templateId": "STAR", "level": )" +
               std::to_string(level) + R"(, "tokens": )" + std::to_string(tokens) + "}}}");
    kernel::GachaPrizesModel money, prize;
    money.json = "money";
    prize.json = "STAR";
    prize.value = value;
    prize.leftoverTokens = spare;
    prize.leftoverTokensResourceAmount = 2 * spare;
    // Money goes in as a prize too but gives no card, hence the single card expected below.
    GachaOpenUIModel opening = Models().GetGachaOpenUIModel({money, prize}, "FINE");
    EXPECT_EQ(opening.chest, economy::eCardRarity::EPIC);
    EXPECT_EQ(opening.cards.size(), 1u);
    return opening.cards.at(0);
  }
  // An exclamation mark tells that the progress has reached 1, so a filled step reads "1:4/4! ". A
  // maxed card has no counts to show and reads "full ", or "?" if its progress is anything but 1.
  static std::string Told(const GachaItemUIModel& item) {
    if (item.state == eGachaItemState::MAXED) return item.progress == 1 ? "full " : "?";
    return std::to_string(item.level) + ":" + std::to_string(item.currentCards) + "/" +
           std::to_string(item.nextLevelCards) + (item.progress < 1 ? " " : "! ");
  }
  UIGachasService& Models() { return Get<UIGachasService>(); }

  Boxes boxes;
};

TEST_F(CardModels, TellWhatAPrizeHasDoneToItsCard) {
  // STAR asks 2, 4 and 8 tokens for its levels, 14 in all. In the row {20, 7, 3, 0}, 20 - 7 = 13
  // tokens went into the card, so it must have held 1 before, which gives "0:1/2 " as the old
  // state.
  const struct {
    int value, spare, level, tokens;
    const char* way;
  } kPrizes[] = {
      {1, 0, 0, 1, "0:0/2 0:1/2 "},                // too few for a level
      {4, 0, 1, 3, "0:1/2 1:3/4 "},                // one level
      {7, 0, 2, 1, "0:0/2 1:4/4! 2:1/8 "},         // two
      {20, 7, 3, 0, "0:1/2 1:4/4! 2:8/8! full "},  // to the highest one, with some to spare
      {5, 5, 3, 0, "full full "},                  // it had that before
  };
  for (const auto& [value, spare, level, tokens, way] : kPrizes) {
    GachaItemBigAnimatedUIModel card = Win(value, spare, level, tokens);
    std::string told = Told(card.oldState);
    for (const GachaItemUIModel& state : card.newStates) told += Told(state);
    EXPECT_EQ(told, way);
    EXPECT_EQ(card.fragments, value);
    EXPECT_EQ(card.recycled.resourceAmount, 2 * spare);
    EXPECT_EQ(card.IsNew(), way[0] == '0');
  }
}

TEST_F(CardModels, GroupTheCollectionByRarity) {
  std::string told;
  for (const GachaItemGroupUIModel& group : Models().GetGachaCollectionMenuUIModel()) {
    told += group.name + ":";
    for (const GachaItemUIModel& item : group.items) told += " " + item.id;
    told += "\n";
  }
  // The groups run from the rarest down, and one without cards is still listed.
  EXPECT_EQ(told, "Legendary cards:\nEpic cards: SUN\nRare cards:\nCommon cards: NIGHT\n");
  EXPECT_EQ(Models().GetGachaItemInfoPopupUIModel("SUN")->desc.bonus, "+10%")
      << "its first level will";
  // Level 2 takes the second entry of bonus_value, 0.2, which bonus_format turns into "+20%".
  Win(1, 0, 2, 1);
  EXPECT_EQ(Models().GetGachaItemInfoPopupUIModel("SUN")->desc.bonus, "+20%");
  EXPECT_FALSE(Models().GetGachaItemInfoPopupUIModel("MARS"));
}

}  // namespace
}  // namespace ambervine::ui
