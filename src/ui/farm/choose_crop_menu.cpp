/*
 * Lets the player choose the crop of a patch. The controller keeps the zone, the order of crops
 * and the selection, turns them into fresh models on every refresh, and the menu draws tiles,
 * details and needs from those. A press on a tile changes only the selection; the button applies
 * it to the patch. The menu closes when the patch reports its new crop, not when the button is
 * pressed. Refreshes also come with every tick, so filling a tile again with the same data must
 * not restart its animation.
 */
#include "ui/farm/choose_crop_menu.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/farm/crops_menu.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

namespace {
// The pulse up and the pulse back take 0.2 seconds each, together as long as the count.
constexpr float kCountSeconds = 0.4f, kPulseSeconds = 0.2f, kPulse = 1.1f;
}

void CropTile::Fill(const CropModel& model, const std::string& selected) {
  // A tile can be given another crop; without this it would count from the stock of the former
  // one.
  if (_cropId != model.id) _amount = -1;
  _cropId = model.id;
  Wear(model.growsInWater ? "WaterCropTile" : "");
  Object().SetName((model.isAvailable ? "Crop_AVAILABLE_State_" : "Crop_LOCKED_State_") + model.id);
  State locked = model.isAvailable ? State::None : State::Locked;
  // The selection wins over the lock on the tile itself, while its icon and stock still look
  // locked.
  state = model.id == selected ? State::Selected : locked;
  icon.state = stock.state = locked;
  icon.picture = model.icon;
  badge.text = _texts->Get("UI_NEW", "UI");
  badge.SetShown(model.isNew);
  if (model.isAvailable) {
    ShowStock(model.stored);
  } else {
    stock.Set("lock", "");
    stock.Wear("");
    // Once the crop is unlocked, its stock is then written at once instead of counted.
    _amount = -1;
  }
}

void CropTile::ShowStock(int amount) {
  // Leaves a running count alone when a tick brings the same amount.
  if (amount == _amount) return;
  // A count that is interrupted goes on from its goal, not from the number on show: if 12 to 15 is
  // cut short by 20, the next runs from 15 to 20.
  int before = std::exchange(_amount, amount);
  const char* look = amount > 0 ? "" : "EmptyChip";
  _tweens->KillAllOf(&stock);
  // A killed pulse leaves the chip partly scaled and in its coloured look, so both are reset
  // first.
  stock.Object().SetLocal({});
  stock.Wear(look);
  auto write = [this](int now) {
    stock.Set("box", core::IntExtensions::ToDotSeparated(now, "N0"));
  };
  if (before < 0) return write(amount);
  stock.Wear(amount > before ? "GoodChip" : "BadChip");
  auto pulse = [this](float scale) {
    return _tweens->Scale(stock.Object(), {scale, scale, 1}, kPulseSeconds)
        .SetEase(Ease::InOutSine);
  };
  _tweens->Sequence()
      .SetTarget(&stock)
      .OnRealTime()
      .Append(_tweens->Change<float>(
          static_cast<float>(before), static_cast<float>(amount), kCountSeconds,
          [write](float now) { write(static_cast<int>(std::lround(now))); }))
      .Insert(0, pulse(kPulse))
      .Insert(kPulseSeconds, pulse(1))
      .Call([this, look] { stock.Wear(look); });
}

void CropTile::OnDisable() {
  Button::OnDisable();
  // The stock may change while the tile is off; on its return the new amount appears without a
  // count.
  _amount = -1;
}

ChooseCropMenu::ChooseCropMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
}

void ChooseCropMenu::Fill(const std::vector<CropModel>& models, const std::string& selected,
                          const std::string& growing,
                          const RequirementsUIModelService::Requirements& needs) {
  crops.Fill(models, selected);
  auto model = std::ranges::find(models, selected, &CropModel::id);
  // When the selected crop has no model, head, facts and button keep what they showed before.
  if (model != models.end()) FillSelected(*model, selected == growing);
  FillNeeds(need, *_texts, needs);
}

void ChooseCropMenu::FillSelected(const CropModel& model, bool isGrowing) {
  head.Set(model.icon, model.ColoredName());
  std::vector<Chip::Model> lines{{"coin", core::DoubleExtensions::ToText(model.moneyCost)}};
  if (model.waterCost > 0) lines.push_back({"drop", std::to_string(model.waterCost)});
  lines.push_back({"clock", core::ShortTime(*_texts, model.growTime)});
  facts.Fill(lines);
  bool isDone = model.isAvailable && isGrowing;
  // The lock comes first: a crop that grows here but is locked gives a disabled button that still
  // says "choose".
  choose.state = !model.isAvailable ? State::Disabled : isDone ? State::Done : State::None;
  choose.Set("", _texts->Get(isDone ? "UI_GROWING_HERE" : "UI_CHOOSE", "UI"));
}

// What it does

Tween ChooseCropMenuController::ShowMenu(const std::string& zoneId) {
  _zoneId = zoneId;
  _cropIds = _crops->GetCrops(zoneId);
  _selected = _crops->GetSelectedCrop(zoneId);
  // The available ones come first; when all are locked, the first of those will do.
  if (_selected.empty() && !_cropIds.empty()) _selected = _cropIds.front();
  Refresh();
  return AmbervineMenuController::ShowMenu();
}

void ChooseCropMenuController::Refresh() {
  std::vector<CropModel> models;
  // Goes by the order taken in ShowMenu, so a crop that is unlocked meanwhile keeps its place
  // under the finger. Crops without a model are left out.
  for (const std::string& id : _cropIds) {
    if (auto model = _crops->GetCrop(_zoneId, id)) models.push_back(*model);
  }
  menu->Fill(models, _selected, _crops->GetSelectedCrop(_zoneId),
             _requirements->GetCropRequirementsInfoUIModel(_selected));
}

void ChooseCropMenuController::InitializeInternal() {
  menu->crops.onMade = [this](CropTile& tile) {
    Listen(tile, [this, &tile] {
      // The id is read at the press, since the tile may have been filled with another crop after
      // it was made.
      _selected = tile.CropId();
      Refresh();
    });
  };
}

void ChooseCropMenuController::SubscribeToEventsInternal() {
  Listen(menu->choose, [this] { _crops->ApplyCrop(_zoneId, _selected); });
  Listen(menu->need.go, [this] {
    _requirementsMenu->LeadTo(_requirements->GetCropRequirementsInfoUIModel(_selected));
  });
}

void UICropsEventsListener::OnPatchSetToProduce(const std::string&, const std::string& cropId) {
  // The mark is set even when the menu is closed, because a crop counts as tried however it was
  // chosen.
  _crops->MarkCropAsChosen(cropId);
  if (!_chooseCrop->menu->IsVisible()) return;
  _chooseCrop->HideMenu();
  _cropsMenu->Refresh();
}

}  // namespace ambervine::ui
