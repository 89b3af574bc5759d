/*
 * Runs the bar with the chest, wait and sales buttons. TickInternal reads the next chest anew and
 * derives from it the price, the waiting time and which buttons can be pressed. Presses ask the
 * chest services, whose answers arrive in callbacks: prizes go to the gacha menu, and an error
 * code goes into _word, which the next tick puts on the chest button.
 */
#include "sample/screens/example_navigation_menu.h"

#include "engine/base/if_there.h"
#include "engine/tweens/tweens.h"
#include "kernel/data/records/shop_records.h"
#include "sample/chests/example_gacha_menu.h"
#include "sample/screens/example_ui_system.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::sample {

static constexpr const char* kChest = "Chest";

ExampleNavigationMenu::ExampleNavigationMenu() : _word(kChest) {
  waitButton.icon.picture = "⏳";
  salesButton.Set("🛒", "Sales");
}

void ExampleNavigationMenu::SubscribeToEventsInternal() {
  Listen(gachaButton, [this] { OpenChest(); });
  Listen(waitButton, [this] { StartWaiting(); });
  Listen(salesButton, [this] { _uiSystem->ShowSalesMenu(); });
}

void ExampleNavigationMenu::TickInternal(float) {
  const kernel::ChestDynamicModel* chest = _nextChest->Find();
  // Filled in by the price call below; without a chest it stays 0, which hides the wait button.
  std::chrono::seconds left(0);
  const int price = chest ? _chests->GetOpenInstantlyPriceQuantity(*chest, left) : 0;
  const bool canPay = !chest || _chests->ValidateResources(*chest);
  const bool canAsk = chest && !_chests->IsAsking();
  auto stateOf = [](bool isOn) { return isOn ? ui::State::None : ui::State::Disabled; };

  std::vector<ui::Price> prices;
  // A price of 0 adds no entry, so the button shows the word alone; the last value marks a price
  // the player can't pay.
  if (price > 0) prices.push_back({"💎", std::to_string(price), !canPay});
  gachaButton.Set(_word, prices);
  gachaButton.subject = chest ? chest->id : "";
  gachaButton.isAboutGems = price > 0;
  gachaButton.state = stateOf(canAsk && canPay);
  waitButton.SetShown(left.count() > 0);
  waitButton.label.text = std::to_string(left.count()) + "s";
  // Without a chest canAsk is false, so the pointer isn't followed.
  waitButton.state = stateOf(canAsk && !chest->isOpening);
}

void ExampleNavigationMenu::OpenChest() {
  // Clears an error left by an earlier try.
  _word = kChest;
  // IfThere ties the callbacks to this menu, as the answer may come after it has gone.
  _nextChest->Open(IfThere(this,
                           [this](const auto& prizes) {
                             // The prizes are handed over before the gacha menu is shown, so it
                             // has them when it opens.
                             _gachaMenu->AssociatePrizes(prizes);
                             _uiSystem->ShowGachaMenu();
                           }),
                   IfThere(this, [this](int errorCode) { ShowError(errorCode); }));
}

void ExampleNavigationMenu::StartWaiting() {
  _word = kChest;
  _chests->StartOpen(_nextChest->Find()->id, nullptr,
                     IfThere(this, [this](int errorCode) { ShowError(errorCode); }));
}

Tween ExampleNavigationMenu::ShowInternal() {
  return ui::UIAnimations(*_tweens).FadeIn(_canvasGroup, ANIMATIONS_DURATION);
}

Tween ExampleNavigationMenu::HideInternal() {
  return ui::UIAnimations(*_tweens).FadeOut(_canvasGroup, ANIMATIONS_DURATION);
}

}  // namespace ambervine::sample
