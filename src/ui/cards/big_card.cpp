/*
 * Fills the widget that shows one card in full, either as it stands in the collection or as it
 * comes out of a chest. Both ways go through FillAll for words and pictures, then through
 * ShowLevel for the level, the bar and its caption. What became of spare cards is written over the
 * description and the bonus, so it has to come after a fill, which also remembers the rarity that
 * it needs.
 */
#include "ui/cards/big_card.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/staff/rarity_looks.h"

namespace ambervine::ui {

using core::StringExtensions;

namespace {

/// Words on paper, in its colour.
std::string Coloured(const std::string& words, economy::eCardRarity rarity) {
  using enum economy::eCardRarity;
  // A rarity not named here, such as COMMON, falls through to leafDeep.
  const char* colour = rarity == RARE        ? "skyDeep"
                       : rarity == EPIC      ? "plumDeep"
                       : rarity == LEGENDARY ? "honeyDeep"
                                             : "leafDeep";
  return std::string("<color=") + colour + ">" + words + "</color>";
}

}  // namespace

std::string CardsOf(int cards, int neededCards) {
  return std::to_string(cards) + " / " + std::to_string(neededCards);
}

void BigCard::FillAll(const GachaItemUIModel& model, const GachaDescUIModel& desc) {
  _rarity = model.rarity;
  icon.picture = model.icon;
  name.text = Coloured(model.name, model.rarity);
  rarity.text = _texts->Get("RARITY_" + std::string(NameOf(model.rarity)) + "_NAME", "CARDS");
  rarity.Wear(RarityLook("Rarity", model.rarity));
  text.text = desc.description;
  gift.picture = desc.bonusIcon;
  value.text = desc.bonus;
  bonus.SetShown(!desc.bonus.empty());
}

void BigCard::Fill(const GachaItemInfoPopupUIModel& model) {
  using enum eGachaItemState;
  const GachaItemUIModel& item = model.item;
  FillAll(item, model.desc);
  ShowLevel(item);
  held.text = CardsOf(item.currentCards, item.nextLevelCards);
  // The empty look takes off the rarity's stage that an earlier card may have left.
  stage.Wear(item.state == LOCKED ? "" : RarityLook("Stage", item.rarity));
  icon.state = item.state == LOCKED ? State::Locked : State::None;
  // This has to follow ShowLevel, which shows the level by its number alone. A MAXED card ends
  // with neither level, bar nor held.
  level.SetShown(item.state == UNLOCKED);
  progress.SetShown(item.state == UNLOCKED);
  held.SetShown(item.state == LOCKED);
}

void BigCard::FillWon(const GachaItemUIModel& model, const GachaDescUIModel& desc) {
  FillAll(model, desc);
  stage.Wear(RarityLook("Stage", model.rarity));
  held.SetShown(false);
  ShowLevel(model);
}

void BigCard::ShowLevel(const GachaItemUIModel& model) {
  gift.state = value.state = model.level == 0 ? State::Locked : State::None;  // it will bring that
  // A complete card leaves before its counts are written: there is no next level to count towards,
  // and the caption says so instead.
  if (model.state == eGachaItemState::MAXED) return ShowComplete();
  level.text = std::to_string(model.level);
  level.SetShown(model.level > 0);
  progress.value = model.progress;
  ShowCards(model.currentCards, model.nextLevelCards);
}

void BigCard::ShowCards(int cards, int neededCards) {
  progress.caption.text = CardsOf(cards, neededCards);
}

void BigCard::ShowComplete() {
  level.SetShown(false);
  progress.value = 1;
  progress.caption.text = _texts->Get("UI_HIGHEST_LEVEL", "UI");
}

void BigCard::ShowRecycled(const GachaRecycledDescUIModel& model) {
  // One token takes the texts for a single one: UI_RECYCLING_DESC_SINGLE for 1, UI_RECYCLING_DESC
  // for 4. The same ending goes on the key for the name of the fragments.
  const std::string number = model.tokens == 1 ? "_SINGLE" : "";
  std::string cards = _texts->Get("UI_FRAGMENTS_" + std::string(NameOf(_rarity)) + number, "UI");
  text.text = StringExtensions::Fill(_texts->Get("UI_RECYCLING_DESC" + number, "UI"),
                                     std::to_string(model.tokens), Coloured(cards, _rarity));
  bonus.SetShown(true);
  gift.picture = "gem";
  value.text = "+" + std::to_string(model.resourceAmount);
}

}  // namespace ambervine::ui
