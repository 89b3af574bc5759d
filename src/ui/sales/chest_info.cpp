/*
 * Fills two popups that show what a box of cards holds, and passes their button presses on. Both
 * take title, amount and odds through FillCards; the shop chest then adds its picture and claim
 * area, the sale pack its price button. Each controller looks its model up first, fills the menu
 * and then opens it. A shop chest is filled again with each tick, while a sale pack keeps what it
 * was opened with.
 */
#include "ui/sales/chest_info.h"

#include <utility>

#include "engine/texts/texts.h"
#include "ui/shop/shop_menu.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/staff/rarity_looks.h"

namespace ambervine::ui {

namespace {

std::string CardAmount(int amount) {
  return "<size=80%>x</size>" + std::to_string(amount);
}

}  // namespace

void CardOdds::Fill(const CardOddsModel& model) {
  ShowRarity(rarity, model.rarity, *_texts);
  chance.text = model.chance;
  sure.text = CardAmount(model.guaranteed);
  // With a guarantee of 0 the label still reads x0, but in the Locked state.
  sure.state = model.guaranteed > 0 ? State::None : State::Locked;
}

ChestInfo::ChestInfo() {
  _givesWay = true;
  Wear("ChestInfo");
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
}

void ChestInfo::FillCards(std::string name, economy::eCardRarity cloth, int amount,
                          const std::vector<CardOddsModel>& itsOdds) {
  title.text = std::move(name);
  title.Wear(RarityLook("Rarity", cloth));
  chest.Set(cloth);
  cards.text = CardAmount(amount);
  chance.text = _texts->Get("UI_CHANCE", "UI");
  sure.text = _texts->Get("UI_AT_LEAST", "UI");
  rarities.Fill(itsOdds);
}

void ChestInfoPopup::Fill(const SpinUIModel& model) {
  FillCards(model.title, model.rarity, model.cardsAmount, model.odds);
  // Comes after FillCards, which has set the chest by rarity alone; in the other order the picture
  // would be set first and then overridden.
  chest.Set(model.rarity, false, model.picture);
  claim.Fill(model, _texts->Get("UI_OPEN", "UI"));
}

void SaleChestInfoPopup::Fill(const InAppUIModel& model) {
  FillCards(model.title, economy::eCardRarity::LEGENDARY, model.cardsAmount,
            GetCardOdds(model.cardsAmount, model.raritiesProbability, model.guaranteedAmount));
  buy.SetInApp(model.price, model.originalPrice);
}

// What they do

Tween ChestInfoPopupController::ShowMenu(const std::string& spinId) {
  auto model = _models->GetSpinModel(spinId);
  // An unknown id returns before _spinId changes, so ticks and claims go on with the chest shown
  // before.
  if (!model) return {};
  _spinId = spinId;
  menu->Fill(*model);
  return AmbervineMenuController::ShowMenu();
}

void ChestInfoPopupController::SubscribeToEventsInternal() {
  Listen(menu->claim.onClaim, [this](const std::string&) { ClaimChest(); });
}

void ChestInfoPopupController::ClaimChest() {
  // The callback fills this popup at once, without waiting for the next tick, and then has the
  // shop behind it do the same.
  _shop->LaunchSpin(_spinId, [this] {
    TickInternal(0);
    _shopMenu->TryRefresh();
  });
}

/// Another chest may be ready, or another day begin.
void ChestInfoPopupController::TickInternal(float) {
  if (auto model = _models->GetSpinModel(_spinId)) menu->Fill(*model);
}

Tween SalesChestInfoPopupController::ShowMenu(const std::string& packId,
                                              std::function<void()> onBuy) {
  auto model = _models->GetInAppModel(packId);
  if (!model) return {};
  _onBuy = std::move(onBuy);
  menu->Fill(*model);
  return AmbervineMenuController::ShowMenu();
}

void SalesChestInfoPopupController::SubscribeToEventsInternal() {
  Listen(menu->buy, [this] {
    // The action may be empty. It runs before the popup hides, and stays stored until the next
    // ShowMenu replaces it.
    if (_onBuy) _onBuy();
    HideMenu();
  });
}

}  // namespace ambervine::ui
