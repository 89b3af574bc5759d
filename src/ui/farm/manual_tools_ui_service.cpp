/*
 * Carries out the use of a tool on a plot and shows its effect in the world. `Use` finds the plot
 * that is really meant, passes sowing and watering to the use cases, and takes a harvest on to the
 * warehouse. What comes back is an `Outcome`: how much was stored, and the text key of what was
 * lacking. An empty one means there is nothing to tell, which is no error.
 */
#include "ui/farm/manual_tools_ui_service.h"

#include "liveops/ads/videos_system.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/manual_tools.h"
#include "production/garden/plot_zone.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "world/effects/world_fx.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::PlotZoneController;
using Result = production::ManualToolsUseCases::Result;

namespace {

bool IsFishing(const PlotZoneController& plot) {
  return dynamic_cast<const production::FishingPlotZoneController*>(&plot) != nullptr;
}

}  // namespace

const PlotZoneController* ManualToolsUIService::FindBed(const std::string& plotId) const {
  const auto* plot = _zones->Find<PlotZoneController>(plotId);
  // A plot that is not built cannot be worked on, so the nearest one of its patch stands in,
  // measured from where its view is. Without a patch or a view there is nothing to measure by, and
  // the plot, or null, is given back as found.
  if (!plot || plot->IsBuilt() || !plot->Patch() || !plot->AmbervineView()) return plot;
  return plot->Patch()->FindClosestPlot(plot->AmbervineView()->Object().Position(),
                                        [](const auto&) { return true; });
}

// Only built plots with a view are listed, since the place is read from the view. Places are in
// the world, and the caller turns them into points of the screen.
std::vector<std::pair<std::string, Vector3>> ManualToolsUIService::PlotsOf(
    const std::string& patchId) const {
  std::vector<std::pair<std::string, Vector3>> plots;
  for (const auto* plot : _zones->FindBuiltZones<PlotZoneController>()) {
    if (!plot->Patch() || plot->Patch()->Model().id != patchId || !plot->AmbervineView()) continue;
    plots.emplace_back(plot->Model().id, plot->AmbervineView()->Object().Position());
  }
  return plots;
}

ManualToolsUIService::Outcome ManualToolsUIService::Use(eManualTool tool,
                                                        const std::string& plotId) const {
  const PlotZoneController* plot = FindBed(plotId);
  if (!plot) return {};
  if (tool == eManualTool::HARVEST_TOOL) return Harvest(*plot);
  bool isSeeding = tool == eManualTool::SEEDS_TOOL;
  // The id of the plot that was found, which may differ from `plotId` when another one stands in.
  const std::string& id = plot->Model().id;
  Result result = isSeeding ? _tools->Seed(id) : _tools->Irrigate(id);
  if (result == Result::Done) {
    ShowBurst(!isSeeding         ? eParticleEffectType::WATERING
              : IsFishing(*plot) ? eParticleEffectType::FISH_EGGS
                                 : eParticleEffectType::SEEDS,
              *plot);
  }
  // A finger passes many plots that need nothing, so all results but a lack of means stay silent.
  if (result != Result::CantAfford) return {};
  return {.lack = isSeeding ? "UI_NO_MONEY" : "UI_NO_WATER"};
}

/// The harvest is in the warehouse at once, so the next plot finds only the room that is left.
ManualToolsUIService::Outcome ManualToolsUIService::Harvest(const PlotZoneController& plot) const {
  const auto* crop = plot.Patch() ? plot.Patch()->PatchModel().Crop : nullptr;
  int harvested = 0;
  // The amount comes back through `harvested`. A false result ends here without a word, while a
  // harvest of 0 goes on to the next check and is told as a full warehouse.
  if (!crop || !_tools->TryHarvest(plot.Model().id, harvested)) return {};
  auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (harvested == 0 || !warehouse) return {.lack = "UI_FULL_WAREHOUSE"};
  // If 5 are harvested, 3 added and 2 sold, the outcome has 3 stored and also the lack, and the
  // money for the 2 is shown over the plot.
  zones::WarehouseAddAmountResult result = warehouse->TryAddAmount(crop->id, harvested);
  Outcome outcome{.stored = result.AmountAdded()};
  if (result.AmountSold > 0) {
    ShowMoney(plot, result.MoneyObtained);
    outcome.lack = "UI_FULL_WAREHOUSE";
  }
  // When all was sold, nothing flies to the store and no leaves or splash appear; only the money
  // does.
  if (outcome.stored > 0) {
    ShowBurst(IsFishing(plot) ? eParticleEffectType::NET_SPLASH : eParticleEffectType::LEAVES,
              plot);
    ShowFlight(plot, *crop);
  }
  if (result.AmountConsumed() > 0) _videos->WatchInterstitial("CROP_HARVEST", {});
  return outcome;
}

void ManualToolsUIService::ShowBurst(eParticleEffectType type,
                                     const PlotZoneController& plot) const {
  // A plot may have no view, and then there is no place for an effect. The two methods below keep
  // the same rule.
  if (!plot.AmbervineView()) return;
  _particles->SpawnSimpleParticles(type, plot.AmbervineView()->Object().Position());
}

void ManualToolsUIService::ShowFlight(const PlotZoneController& plot,
                                      const production::CropGameStaticModel& crop) const {
  if (!plot.AmbervineView()) return;
  _particles->SpawnCropParticles(
      crop.icon, plot.AmbervineView()->Object().Position(),
      _uiSystem->TryGetParticlesReceiverWidget(eParticleEffectType::CROP), crop.visualType);
}

void ManualToolsUIService::ShowMoney(const PlotZoneController& plot, double amount) const {
  const auto* view = plot.AmbervineView();
  if (!view) return;
  // The pivot of the alerts is preferred, and the plot's own position serves when the view has
  // none.
  Vector3 place = view->alertsPivot ? view->alertsPivot->Position() : view->Object().Position();
  auto effect = _effects->SpawnFX("money_collect", "money_collect", place, {1, 0, 0, 0});
  if (effect) effect->SetAmount(amount);
}

}  // namespace ambervine::ui
