/*
 * Turns gestures on the patch screen into uses of tools on plots. A drag is cut into short steps,
 * each step casts a ray from the screen into the scene, and a plot of the open patch that is hit
 * gets the tool; a key applies it to the whole patch instead. Both ways end in `Use`, which shows
 * the outcome. The alerts of the patch are off from `ShowMenu` until the menu signals that it is
 * left.
 */
#include <algorithm>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "core/text/string_extensions.h"
#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/view/view.h"
#include "production/garden/plot_visuals.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/farm/crops_menu.h"

namespace ambervine::ui {

using shell::eSound;

namespace {
constexpr float kAboveTheFinger = 56, kLabelRise = 46;  // points
constexpr float kStride = 12;                           // points, less than a plot is wide
}  // namespace

// The zone id must be set first, since `Refresh` reads it, and the menu is filled before it is
// shown, so it does not open with the patch of the last visit.
Tween CropsMenuController::ShowMenu(const std::string& zoneId) {
  _zoneId = zoneId;
  Refresh();
  Tween show = AmbervineMenuController::ShowMenu();
  _crops->DisableAlerts(zoneId);
  return show;
}

void CropsMenuController::Refresh() {
  menu->people.Refresh();
  // Without a model the menu keeps what it showed before.
  if (auto model = _crops->GetCropUIModel(_zoneId)) menu->Fill(*model);
}

void CropsMenuController::InitializeInternal() {
  Listen(menu->onLeave, [this] {
    if (!_zoneId.empty()) _crops->EnableAlerts(_zoneId);
  });
}

void CropsMenuController::SubscribeToEventsInternal() {
  Listen(menu->staff, [this] { _employees->ShowMenu(""); });
  Listen(menu->zone, [this] {
    menu->ResetToolsPositions();
    _zoneMenus->Open("ZoneMenu", _zoneId);
  });
  Listen(menu->change, [this] { _chooseCrop->ShowMenu(_zoneId); });
  for (ToolButton* tool : menu->Tools()) {
    Listen(tool->onPointerDown, [this, tool] {
      _isGrabbed = false;
      menu->ShowTip(*tool);
    });
    Listen(tool->onPointerUp, [this] { menu->tip.Hide(); });
    tool->onKey = [this, tool] { UseEverywhere(*tool); };
    Listen(tool->onDrag, [this, tool](const Vector2& place) { OnDrag(*tool, place); });
  }
}

/// A swipe is quick, and a frame may be slow: no plot on the way is left out.
void CropsMenuController::OnDrag(ToolButton& tool, const Vector2& place) {
  menu->tip.Hide();
  // `std::exchange` gives the old value, so this runs once per grab. The last place is moved to
  // the finger, or the first stroke would start where the previous grab ended.
  if (!std::exchange(_isGrabbed, true)) {
    PlayGrabSound(tool);
    _toolPlace = place;
  }
  Vector2 from = std::exchange(_toolPlace, place);
  // For a stroke of 40 points, 40 / 12 is cut to 3, and the tool is used at about 13.3, 26.7 and
  // 40 points. A finger that rests gives 0, raised to 1, which also avoids a division by zero
  // below.
  int steps = std::max(1, static_cast<int>(glm::distance(from, place) / kStride));
  // Starts at 1 because `from` was covered by the previous call; the last step falls exactly on
  // `place`.
  for (int step = 1; step <= steps; ++step) {
    UseAt(tool, glm::mix(from, place, static_cast<float>(step) / static_cast<float>(steps)));
  }
}

void CropsMenuController::UseAt(ToolButton& tool, const Vector2& place) {
  Ref<Camera> camera = _view->MainCamera();
  if (!camera) return;
  auto hits = CastRay(*_scenes, camera->ScreenToRay(place), production::PlotZoneView::DRAG_LAYER);
  if (hits.empty()) return;
  auto plot = hits.front().collider->Object().GetInParents<zones::IZoneView>();
  // Plots of a neighbouring patch can lie under the finger too, and they are left alone.
  if (plot && plot->ParentId() == _zoneId) Use(tool, plot->Id(), place);
}

void CropsMenuController::UseEverywhere(ToolButton& tool) {
  Ref<Camera> camera = _view->MainCamera();
  if (!camera) return;
  PlayGrabSound(tool);
  // The list is a copy made before the first use, so what the uses do to the plots cannot disturb
  // the loop.
  for (const auto& [plotId, place] : _tools->PlotsOf(_zoneId)) {
    Use(tool, plotId, camera->WorldToScreen(place));
  }
}

/// The finger comes by many times, but one lack is told once.
void CropsMenuController::Use(ToolButton& tool, const std::string& plotId, const Vector2& place) {
  // Stored and lack can come together, when only a part of a harvest fits. For a finger at (200,
  // 300) the gain rises from (200, 244), and the label goes from there to (200, 198).
  auto outcome = _tools->Use(core::StringExtensions::ToEnum<eManualTool>(tool.id), plotId);
  if (outcome.stored > 0) menu->ShowGain(outcome.stored, place - Vector2(0, kAboveTheFinger));
  if (!outcome.lack || tool.IsShowingLack()) return;
  tool.ShowLack();
  Vector2 above = place - Vector2(0, kAboveTheFinger);
  _particles->SpawnLabelParticle(outcome.lack, above, above - Vector2(0, kLabelRise));
  _sounds->PlaySound(eSound::GardenToolError);
}

void CropsMenuController::PlayGrabSound(const ToolButton& tool) const {
  auto model = _crops->GetCropUIModel(_zoneId);
  bool isFish = model && model->toolsLayout == eCropVisualType::FISH;
  if (&tool == &menu->seeds) {
    _sounds->PlaySound(isFish ? eSound::FishingFarmToolSeedGrab : eSound::GardenToolSeedGrab);
  } else if (&tool == &menu->water) {
    _sounds->PlaySound(eSound::GardenToolWaterGrab);
  } else {
    _sounds->PlaySound(isFish ? eSound::FishingFarmToolHarverstGrab
                              : eSound::GardenToolHarvestGrab);
  }
}

}  // namespace ambervine::ui
