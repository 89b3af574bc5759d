/*
 * Carries game events to the header, the open menus and the main menu. Each handler asks
 * `_uiSystem` for the header or main menu anew and skips it when the pointer is null, so events
 * may come while either is missing. Nothing is kept for later: an event that finds no header is
 * not repeated here.
 */
#include "ui/listeners/hud_listeners.h"

#include "shell/screens/ui_ports.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

// Walks the menus from the back of the stack to its front. A menu that is no `AmbervineMenu` fails
// the cast and is passed over.
void UICurrencyEventsListener::OnMoneyUpdated() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshMoney();
  auto open = _uiSystem->MenusStack();
  for (auto menu = open.rbegin(); menu != open.rend(); ++menu) {
    if (auto* listening = dynamic_cast<AmbervineMenu*>(menu->Get())) listening->OnMoneyUpdated();
  }
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->RefreshSoon();
}

void UICurrencyEventsListener::OnResearchTokensUpdated() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshResearchTokens();
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->Refresh();
}

void UICurrencyEventsListener::OnGemsSpent() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshGems();
}

void UISalariesEventsListener::OnSalariesPaid(double paid, double /*total*/) {
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->ShowExpense("money", paid);
}

void UISalariesEventsListener::OnNonPaymentTriggered() {
  _salaries->TryShowUnpaymentPopupsFlow({});
}

void UIBuildersListener::OnBuildersChanged() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshBuilders();
}

void TimedBonusesEventsEmitter::OnTimedBonusStarted(const std::string& bonusId) {
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->ShowVipEffectTimer(bonusId);
}

void TimedBonusesEventsEmitter::OnTimedBonusFinished(const std::string& bonusId) {
  if (AmbervineMainMenu* hud = _uiSystem->MainMenu()) hud->HideVipEffectTimer(bonusId);
}

// Open screens hear of every zone type, the header only of types that begin with "Warehouse".
// "WarehouseCold" would refresh it, "ColdWarehouse" or an empty type would not.
void UIStorageEventsListener::OnZoneStorageUpdated(const std::string& zoneId,
                                                   const std::string& zoneType) {
  _uiSystem->TellOpen(&IStorageRefreshMenu::OnZoneStorageUpdated, zoneId, zoneType);
  AmbervineHeader* header = _uiSystem->Header();
  if (header && zoneType.starts_with("Warehouse")) header->RefreshWarehouse();
}

void UIStorageEventsListener::OnValueChange() {
  if (AmbervineHeader* header = _uiSystem->Header()) header->RefreshWater();
}

}  // namespace ambervine::ui
