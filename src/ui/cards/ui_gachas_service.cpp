/*
 * Builds the models that the card screens draw, out of the cards' present state, their texts and
 * the shop's chests; nothing is kept between calls. The menu and the info popup show a card as it
 * stands, through GetGachaItemUIModel. The opening works backwards: the cards have their prizes
 * already, so earlier states are reckoned from the present one and the tokens that were used.
 */
#include "ui/cards/ui_gachas_service.h"

#include <algorithm>

#include "core/formatting/number_text.h"
#include "economy/data/economy_records.h"
#include "engine/texts/texts.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {

using economy::CardController;
using economy::eCardRarity;

namespace {

// Level 0 takes the bonus of level 1, so a locked card shows what its first level gives.
std::string BonusOf(const CardController& card) {
  return core::FillNumber(card.StaticModel().bonusFormat,
                          card.GetBonusForLevel(std::max(card.Level(), 1)));
}

}  // namespace

std::vector<GachaItemGroupUIModel> UIGachasService::GetGachaCollectionMenuUIModel() const {
  using enum eCardRarity;
  std::vector<GachaItemGroupUIModel> groups;
  for (eCardRarity rarity : {LEGENDARY, EPIC, RARE, COMMON}) {
    std::string key = "RARITY_" + std::string(NameOf(rarity)) + "_GROUP_NAME";
    // The reference holds only until the next emplace_back, which may move the groups.
    auto& group = groups.emplace_back(rarity, _texts->Get(key, "CARDS"));
    for (const CardController* card :
         _cards->Find([&](const CardController& each) { return each.Rarity() == rarity; })) {
      group.items.push_back(GetGachaItemUIModel(*card));
    }
  }
  return groups;
}

std::optional<GachaItemInfoPopupUIModel> UIGachasService::GetGachaItemInfoPopupUIModel(
    const std::string& cardId) const {
  const CardController* card = _cards->FindCardById(cardId);
  if (!card) return {};
  return GachaItemInfoPopupUIModel{GetGachaItemUIModel(*card), GetGachaDescUIModel(*card)};
}

GachaItemUIModel UIGachasService::GetGachaItemUIModel(const CardController& card) const {
  using enum eGachaItemState;
  // Level 0 is tested first, so such a card is LOCKED whatever IsAtMaxLevel says.
  return {.id = card.Id(),
          .name = _texts->Get(card.StaticModel().localizationKey + "_NAME", "CARDS"),
          .icon = card.StaticModel().icon,
          .rarity = card.Rarity(),
          .state = card.Level() == 0     ? LOCKED
                   : card.IsAtMaxLevel() ? MAXED
                                         : UNLOCKED,
          .level = card.Level(),
          .progress = card.GetCurrentProgress(),
          .currentCards = card.Tokens(),
          .nextLevelCards = card.GetRequiredFragmentsAtLevel(card.Level()),
          .bonus = BonusOf(card)};
}

GachaDescUIModel UIGachasService::GetGachaDescUIModel(const CardController& card) const {
  const economy::CardGameStaticModel& row = card.StaticModel();
  return {.description = _texts->Get(row.localizationKey + "_DESC", "CARDS"),
          .bonusIcon = row.bonusIcon,
          .bonus = BonusOf(card)};
}

GachaOpenUIModel UIGachasService::GetGachaOpenUIModel(
    const std::vector<kernel::GachaPrizesModel>& prizes, const std::string& chestId) const {
  GachaOpenUIModel opening;
  auto chest = _shop->GetSpinModel(chestId);
  opening.chest = chest ? chest->rarity : eCardRarity::LEGENDARY;  // as packs for money look
  if (chest) opening.chestPicture = chest->picture;
  for (const kernel::GachaPrizesModel& prize : prizes) {
    // A prize that fits no card's token adds nothing, so there may be fewer cards than prizes.
    const CardController* card = _cards->FindFirst(
        [&](const CardController& each) { return each.StaticModel().tokenEntityId == prize.json; });
    if (card) opening.cards.push_back(GetGachaItemBigAnimatedUIModel(*card, prize));
  }
  return opening;
}

GachaItemBigAnimatedUIModel UIGachasService::GetGachaItemBigAnimatedUIModel(
    const CardController& card, const kernel::GachaPrizesModel& prize) const {
  using enum eGachaItemState;
  const GachaItemUIModel now = GetGachaItemUIModel(card);
  // The card as it was with that level and those tokens. With 3 of 12 cards the progress is 0.25;
  // a level that requires none counts as full, which also avoids a division by zero.
  auto at = [&](int level, int cards) {
    GachaItemUIModel state = now;
    state.state = level == 0 ? LOCKED : UNLOCKED;
    state.level = level;
    state.currentCards = cards;
    state.nextLevelCards = card.GetRequiredFragmentsAtLevel(level);
    state.progress = state.nextLevelCards > 0
                         ? static_cast<float>(cards) / static_cast<float>(state.nextLevelCards)
                         : 1;
    return state;
  };
  GachaItemBigAnimatedUIModel model{
      .oldState = now,
      .desc = GetGachaDescUIModel(card),
      .fragments = prize.value,
      .recycled = {prize.leftoverTokens, prize.leftoverTokensResourceAmount}};
  // Only tokens that went into the card are taken back: a prize of 10 with 3 left over undoes 7.
  // If none was used, the old state equals the new one.
  if (int used = prize.value - prize.leftoverTokens; used > 0) {
    auto before = card.CalculatePreviousData(used);
    model.oldState = at(before.level, before.tokens);
    // Each level passed on the way shows a full bar. From 2 to 5 these are 3 and 4, so with the
    // present state newStates gets three entries.
    for (int level = before.level + 1; level < now.level; ++level) {
      model.newStates.push_back(at(level, card.GetRequiredFragmentsAtLevel(level)));
    }
  }
  model.newStates.push_back(now);
  return model;
}

}  // namespace ambervine::ui
