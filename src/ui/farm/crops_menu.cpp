/*
 * Shows a patch with its tools, its crop and the fill of its storage, and animates what happens to
 * them. Fill takes a whole model, keeps a copy and spreads it over the widgets; Arrange, ShowTip
 * and ShowGain later read that copy, so they depend on a Fill before them. Tools are matched with
 * their models by position alone. The tip and the storage bar take turns on the screen, and a tool
 * in the player's hand is not refilled. On hiding, tip and tools are put back before listeners are
 * told.
 */
#include "ui/farm/crops_menu.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/effects/particle_receivers.h"
#include "ui/storage/zone_capacity_service.h"

namespace ambervine::ui {

namespace {
constexpr float kPopSeconds = 0.15f;
constexpr double kLackSeconds = 0.8;
constexpr float kRiseSeconds = 0.9f, kRise = 46;  // points
constexpr float kJump = 1.05f, kHalfJump = 0.1f;  // it has little room at its sides

/// Harvests fly to the bar on which it stands.
class CropReceiver final : public Component, public IParticlesReceiverWidget {
 public:
  eParticleEffectType ParticleType() const override { return eParticleEffectType::CROP; }
  Vector2 GetFinishPosition() const override {
    // Worked out at each call, so it follows the bar if that has moved.
    return Object().GetElement()->GetRect({View::kWidth, View::kHeight}).Center();
  }
  void OnUpgraded() override {
    auto grow = [this](float scale) {
      return _tweens->Scale(Object(), {scale, scale, 1}, kHalfJump);
    };
    // A harvest that arrives during a jump cuts it short. The new jump starts from the scale
    // reached so far and still ends at 1, so the bar can't stay enlarged.
    _tweens->KillAllOf(this);
    _tweens->Sequence().SetTarget(this).OnRealTime().Append(grow(kJump)).Append(grow(1));
  }

 private:
  Inject<Tweens> _tweens;
};

}  // namespace

void ToolButton::Fill(const ToolModel& model) {
  SetShown(!model.icon.empty());
  // While the tool is held only its visibility changes. _isUsable is left alone too, so a change
  // in the meantime still makes the icon pop at the first Fill after the release.
  if (IsBeingHandled()) return;
  icon.picture = model.icon;
  name.text = model.name;
  coin.picture = model.coin;
  coin.SetShown(!model.coin.empty());
  amount.text = model.amount;
  state = model.isUsable ? State::None : State::Disabled;
  // The first Fill has nothing to compare with and so causes no pop.
  bool isChanged = _isUsable && *_isUsable != model.isUsable;
  _isUsable = model.isUsable;
  if (!isChanged) return;
  _tweens->KillAllOf(&icon);
  // Begins from nothing, even if an earlier pop was cut short, and grows a little beyond full size
  // before it settles.
  icon.Object().SetLocal({.scale = {0, 0, 0}});
  _tweens->Scale(icon.Object(), {1, 1, 1}, kPopSeconds)
      .SetEase(Ease::OutBack)
      .SetTarget(&icon)
      .OnRealTime();
}

void ToolButton::ShowLack() {
  face.Wear("LackingTool");
  // The marked look goes by itself after 0.8 seconds.
  _lack = _tweens->CallAfter(kLackSeconds, [this] { face.Wear(""); }).SetTarget(this).OnRealTime();
}

void ToolTip::Fill(const ToolModel& model) {
  what.text = model.tip;
  coin.picture = model.coin;
  price.text = model.amount;
  coin.SetShown(!model.coin.empty());
  // The price depends on the coin, not on its own text: without a coin, an amount is not shown.
  price.SetShown(!model.coin.empty());
}

CropsMenu::CropsMenu() {
  _above.zoom = 0.15f;  // a finger needs room over each bed
  _above.canShine = false;
  _showHeaderWater = true;
  _showHeaderEnergy = _showHeaderWarehouse = false;
  seeds.id = NameOf(eManualTool::SEEDS_TOOL);
  water.id = NameOf(eManualTool::WATER_TOOL);
  harvest.id = NameOf(eManualTool::HARVEST_TOOL);
  gain.SetShown(false);
  // Sits on the strip, so gains fly to the centre of the strip and the whole strip jumps.
  strip.Object().Add<CropReceiver>();
}

void CropsMenu::Fill(const CropsModel& model) {
  _model = model;
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  bool hasCrop = !model.crop.empty();
  hint.text = text("UI_DRAG_TOOL");
  staff.Set("farmer", text("UI_STAFF"));
  zone.Set("hammer", text("UI_UPGRADE"));
  zone.SetBadge(model.canBeImproved ? -1 : 0);
  head.Set(hasCrop ? model.cropIcon : "unknown", model.name);
  level.text = core::StringExtensions::Fill(text("UI_LEVEL_FORMAT"), std::to_string(model.level));
  growing.text = hasCrop ? core::StringExtensions::Fill(text("UI_GROWING_DOTS"), model.crop)
                         : text("UI_NO_CROP_YET");
  change.Set(hasCrop ? "swap" : "", text(hasCrop ? "UI_CHANGE" : "UI_CHOOSE"));
  change.SetBadge(model.hasNewCrops ? -1 : 0);
  // Cut off at 1 and kept at 0 when there is no capacity to divide by. With 120 stored of 100 the
  // bar is just full, while the caption still says 120 / 100.
  storage.value =
      model.capacity > 0
          ? std::min(1.0f, static_cast<float>(model.stored) / static_cast<float>(model.capacity))
          : 0;
  std::string stored = core::IntExtensions::ToDotSeparated(model.stored, "N0");
  std::string capacity = core::IntExtensions::ToDotSeparated(model.capacity, "N0");
  storage.caption.text =
      model.isOfCrop && hasCrop
          ? core::StringExtensions::Fill(text("UI_CROP_FILL"), model.crop,
                                         stored + " / " + capacity)
          : core::StringExtensions::Fill(text("UI_WAREHOUSE_FILL"), stored, capacity);
  storage.Wear(storage.value >= kNearlyFull ? "FullBar" : "");
  // ShowTip hides the bar; the first Fill after the tip has gone brings it back.
  storage.SetShown(!tip.IsVisible());
  // Model i goes to button i, so the model must list the tools in the order of Tools().
  for (std::size_t i = 0; i < model.tools.size(); ++i) Tools().at(i)->Fill(model.tools[i]);
}

void CropsMenu::Arrange() {
  bool isRefused = std::ranges::any_of(Tools(), &ToolButton::IsShowingLack);    // told there, too
  bool isForbidden = std::ranges::all_of(Tools(), &ToolButton::looksDisabled);  // by a lesson
  // The hint to drag a tool shows only when at least one is usable, none is being refused and not
  // all look disabled.
  hint.SetShown(!isRefused && !isForbidden &&
                std::ranges::any_of(_model.tools, &ToolModel::isUsable));
  AmbervineZoneMenu::Arrange();
  PutOverZone(hint);
}

bool CropsMenu::IsUsingAnyTool() const {
  return std::ranges::any_of(Tools(), &ToolButton::IsBeingHandled);
}

void CropsMenu::ResetToolsPositions() {
  for (ToolButton* tool : Tools()) tool->HideDragInstantly();
}

void CropsMenu::ShowTip(const ToolButton& tool) {
  auto tools = Tools();
  // Finds the button by its address, so it must be one of the menu's own. The same index then
  // picks its model.
  auto index = std::ranges::find(tools, &tool) - tools.begin();
  // The old tip goes without an animation, as its text is about to change.
  tip.HideInstantly();
  tip.Fill(_model.tools.at(static_cast<std::size_t>(index)));
  tip.Show(tool);
  storage.SetShown(false);
}

void CropsMenu::ShowGain(int amount, const Vector2& place) {
  plus.text = "+" + std::to_string(amount);
  crop.picture = _model.cropIcon;
  gain.isLifted = true;
  gain.SetShown(true);
  // One label serves all gains. A former run has to stop here, or its end would hide the new gain
  // too early.
  _tweens->KillAllOf(&gain);
  auto moveTo = [this, place](float risen) {
    // Centres the label on the place and sets it one height above, then lifts it further. For a
    // size of 80 by 30 and a converted place of 200, 300 it starts at 160, 270 and ends at 160,
    // 224.
    gain.offset = FromScreen(place) - gain.size / 2.0f - Vector2(0, gain.size.y / 2 + risen);
  };
  // Placed at once, so it does not show for a moment where the last gain ended.
  moveTo(0);
  _tweens->Change<float>(0, kRise, kRiseSeconds, moveTo)
      .SetEase(Ease::OutCubic)
      .SetTarget(&gain)
      .OnRealTime()
      .OnComplete([this] { gain.SetShown(false); });
}

void CropsMenu::PreHide() {
  AmbervineZoneMenu::PreHide();
  tip.Hide();
  ResetToolsPositions();
  // Comes last, so listeners find no tool still being dragged.
  onLeave.Notify();
}

}  // namespace ambervine::ui
