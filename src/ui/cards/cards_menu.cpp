/*
 * Fills the collection group by group and tile by tile, and drives it together with the popup for
 * one card. The collection is read anew before it is shown and whenever tokens are given. A tap on
 * a tile hands the card's id to the popup's controller, which fetches a model of its own.
 */
#include "ui/cards/cards_menu.h"

#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/cards/ui_gachas_service.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/other_screens.h"
#include "ui/staff/rarity_looks.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void CardTile::Fill(const GachaItemUIModel& model) {
  using enum eGachaItemState;
  _cardId = model.id;
  state = model.state == LOCKED ? State::Locked : State::None;
  stage.Wear(model.state == LOCKED ? "" : RarityLook("Stage", model.rarity));
  icon.picture = model.icon;
  name.text = model.name;
  bonus.text = model.bonus;
  level.text = std::to_string(model.level);
  // Level and bar go with UNLOCKED, the bare count with LOCKED. A MAXED card shows none of the
  // three.
  level.SetShown(model.state == UNLOCKED);
  progress.value = model.progress;
  progress.caption.text = CardsOf(model.currentCards, model.nextLevelCards);
  progress.SetShown(model.state == UNLOCKED);
  held.text = CardsOf(model.currentCards, model.nextLevelCards);
  held.SetShown(model.state == LOCKED);
}

void CardGroup::Fill(const GachaItemGroupUIModel& model) {
  rarity.text = model.name;
  rarity.Wear(RarityLook("Rarity", model.rarity));
  cards.Fill(model.items);
}

CardsMenu::CardsMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  shop.chest.Set(economy::eCardRarity::LEGENDARY);
}

void CardsMenu::Fill(const std::vector<GachaItemGroupUIModel>& models) {
  title.text = _texts->Get("UI_CARDS", "UI");
  shop.label.text = _texts->Get("UI_GET_CARDS", "UI");
  groups.Fill(models);
  // The first group is plain, the second odd, the third plain again; the empty look undoes what an
  // earlier fill put on.
  for (int i = 0; i < groups.Count(); ++i) groups[i].Wear(i % 2 == 0 ? "" : "OddCardGroup");
}

CardInfo::CardInfo() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
}

// What they do

Tween GachaItemInfoPopupController::ShowMenu(const std::string& cardId) {
  auto model = _models->GetGachaItemInfoPopupUIModel(cardId);
  // An id without a model opens nothing, and the caller gets an empty tween.
  if (!model) return {};
  menu->card.Fill(*model);
  return AmbervineMenuController::ShowMenu();
}

void GachaCollectionMenuController::InitializeInternal() {
  _uiSystem->MainMenu()->SetOpener("chests", [this] { Show(); });
  // Each group passes the hook on to its own list, so that the tiles made inside it can be tapped
  // too.
  menu->groups.onMade = [this](CardGroup& group) {
    group.cards.onMade = [this](CardTile& card) {
      // The id is read at the tap and not when the tile is made, because a later Fill may give the
      // tile another card.
      Listen(card, [this, &card] { _info->ShowMenu(card.CardId()); });
    };
  };
}

void GachaCollectionMenuController::SubscribeToEventsInternal() {
  Listen(menu->shop, [this] { _shop->ShowMenu(eShopCategoryType::CHESTS); });
}

Tween GachaCollectionMenuController::Show() {
  Refresh();
  return ShowMenu();
}

void GachaCollectionMenuController::Refresh() {
  menu->Fill(_models->GetGachaCollectionMenuUIModel());
}

}  // namespace ambervine::ui
