/*
 * Turns amount models into what the widgets show. Filling replaces what was there, so the same
 * rows and menu serve again after each change of a slider. The amounts come in ready; nothing here
 * decides them.
 */
#include "ui/zones/amounts/amount_menus.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/storage/zone_capacity_service.h"

namespace ambervine::ui {

AmountRow::AmountRow() {
  recipe.Set("book", "");
  alarm.picture = "warning";
  badge.text = "!";
}

void AmountRow::Fill(const AmountRowModel& model) {
  _itemId = model.id;
  // An amount of 0 always gets the bad text, but the alarm and its style only where the model
  // warns at zero.
  bool isNone = model.amount < 1;
  Wear(isNone && model.warnsAtZero ? "AlarmRow" : "");
  icon.picture = model.icon;
  name.text = model.name;
  time.text = model.time;
  time.SetShown(!model.time.empty());
  amount.text = core::IntExtensions::ToDotSeparated(model.amount, "N0");
  amount.Wear(isNone ? "BadText" : "");
  slider.Object().SetName("AmountSelectionSlider_" + model.id);
  slider.Wear(model.warnsAtZero ? "WarehouseSlider" : "");
  slider.SetAmount(model.amount, model.most);
  recipe.SetShown(model.hasRecipe);
  alarm.SetShown(isNone && model.warnsAtZero);
  badge.SetShown(model.isNew);
}

void RecipeBubble::Fill(const RecipeBubbleModel& model) {
  name.text = model.name;
  time.text = model.time;
  parts.Fill(model.parts);
}

Tween RecipeBubble::ShowInternal() {
  constexpr double kSecondsHeld = 0.15;
  return _tweens->Sequence().Wait(kSecondsHeld).Append(ContainedInfoPopupWidget::ShowInternal());
}

AmountMenu::AmountMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWarehouse = true;
  close.Set("", "×");
}

void AmountMenu::Fill(const AmountMenuModel& model, bool hasChanges) {
  head.Set(model.icon, model.name, model.description);
  rows.Fill(model.rows);
  int total = 0;
  for (const AmountRowModel& row : model.rows) total += row.amount;
  // Amounts that don't share the capacity can add up to more: 215 of 180 shows as 180. The inner
  // max keeps the upper bound from falling below 0, for which clamp is undefined.
  FillStorageBar(capacity, std::clamp(total, 0, std::max(0, model.capacity)), model.capacity,
                 false);
  apply.Set("", _texts->Get("UI_APPLY", "UI"));
  // Kept for HoldsChoice, by which other screens know that closing would lose a choice.
  _hasChanges = hasChanges;
  apply.state = hasChanges ? State::None : State::Disabled;
}

}  // namespace ambervine::ui
