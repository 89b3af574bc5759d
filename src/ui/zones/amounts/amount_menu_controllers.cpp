/*
 * Carries amounts from the zone into the menu and back. Open reads a model and starts a choice
 * from its rows; each move of a slider changes the choice, and Refresh copies it into the rows and
 * refills the menu. Apply hands over just the changes, after a question, while leaving drops them.
 * The subclasses supply where amounts are read from and written to.
 */
#include "ui/zones/amounts/amount_menu_controllers.h"

#include <algorithm>

#include "engine/texts/texts.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::ui {

template <class MENU>
Tween AmountMenuController<MENU>::Open(const std::string& zoneId) {
  // Must be set before Read, which asks for this zone. If there is nothing to read, the menu isn't
  // shown and the earlier model and choice remain.
  _zoneId = zoneId;
  auto model = Read();
  if (!model) return {};
  _model = std::move(*model);
  AmountChoice::Amounts stored;
  for (const AmountRowModel& row : _model.rows) stored.emplace_back(row.id, row.amount);
  _choice = AmountChoice(stored, _model.capacity, _model.isShared);
  Refresh();
  this->menu->scroll.SetPosition(0);
  return Base::ShowMenu();
}

template <class MENU>
void AmountMenuController<MENU>::OnZoneStorageUpdated(const std::string& zoneId,
                                                      const std::string&) {
  if (zoneId != _zoneId) return;
  auto now = Read();
  if (!now) return;
  // Only the times are taken over. Amounts come from _choice in Refresh, and a row missing from
  // the new model keeps its old time.
  for (AmountRowModel& row : _model.rows) {
    auto same = std::ranges::find(now->rows, row.id, &AmountRowModel::id);
    if (same != now->rows.end()) row.time = same->time;
  }
  Refresh();
}

template <class MENU>
void AmountMenuController<MENU>::InitializeInternal() {
  this->menu->rows.onMade = [this](AmountRow& row) {
    // The item is asked for when the slider moves, not when the row is made, because Fill can give
    // a row another item.
    this->Listen(row.slider.onChanged,
                 [this, &row](float) { Choose(row.ItemId(), row.slider.Amount()); });
    OnRowMade(row);
  };
}

template <class MENU>
void AmountMenuController<MENU>::SubscribeToEventsInternal() {
  this->Listen(this->menu->apply, [this] {
    Ask(_model.applyWarning, [this] {
      Apply(_choice.GetChanges());
      this->HideMenu();
    });
  });
  this->Listen(this->menu->close, [this] { Leave(); });
}

template <class MENU>
void AmountMenuController<MENU>::Choose(const std::string& itemId, int amount) {
  // Set may also lower other items, so Refresh goes over all rows. Marking the item as seen comes
  // before it, as Refresh asks again what is new.
  _choice.Set(itemId, amount);
  _news->SetAsSeen(itemId);
  Refresh();
  OnChosen(amount);
}

template <class MENU>
void AmountMenuController<MENU>::Refresh() {
  for (AmountRowModel& row : _model.rows) {
    row.amount = _choice.Get(row.id);
    row.isNew = _news->IsNew(row.id);
  }
  this->menu->Fill(_model, _choice.HasChanges());
}

template <class MENU>
void AmountMenuController<MENU>::Leave() {
  if (!_choice.HasChanges()) {
    this->HideMenu();
  } else {
    Ask(_model.exitWarning, [this] { this->HideMenu(); });
  }
}

template <class MENU>
void AmountMenuController<MENU>::Ask(const std::string& question, std::function<void()> onAccept) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  _question->ShowMenu(text("UI_EXCLAMATION_WARNING"), question, text("UI_BUTTON_ACCEPT"),
                      text("UI_CANCEL"), std::move(onAccept));
}

// The template's methods are defined in this file, so each menu type used with it needs a line
// here, or linking fails.
template class AmountMenuController<RestockMenu>;
template class AmountMenuController<ProductionMenu>;

void RestockMenuController::Apply(const AmountChoice::Amounts& changes) {
  _models->ApplyRestock(_zoneId, changes);
}

void ProductionMenuController::OnRowMade(AmountRow& row) {
  Listen(row.recipe.onPress, [this, &row] {
    menu->bubble.parts.Fill(_models->GetRecipe(_zoneId, row.ItemId()).parts);
    menu->bubble.Show(row.recipe);
  });
  Listen(row.recipe.onRelease, [this] { menu->bubble.Hide(); });
}

void ProductionMenuController::OnChosen(int amount) {
  if (amount > 0) _events->SendEvent("ContinuousConverterAmountSelected");
}

void ProductionMenuController::Apply(const AmountChoice::Amounts& changes) {
  _models->ApplyProduction(_zoneId, changes);
}

}  // namespace ambervine::ui
