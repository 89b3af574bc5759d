/*
 * Carries out the use of a tool: finds the plot by id, asks it whether it needs the work, settles
 * the cost, then lets it change its state and plays the sound. The plot is asked before the
 * payment, so a refused use costs nothing. Payment has to happen here, because the plot's own Seed
 * and Irrigate don't charge.
 */
#include "production/garden/manual_tools.h"

#include <algorithm>
#include <limits>

#include "engine/base/log.h"
#include "people/employees/employees_system.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/plot_zone.h"
#include "shell/sounds/game_sounds.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

using shell::eSound;

namespace {

bool IsFishing(const PlotZoneController& plot) {
  return dynamic_cast<const FishingPlotZoneController*>(&plot) != nullptr;
}

}  // namespace

PlotZoneController* ManualToolsUseCases::FindPlot(const std::string& plotId) const {
  return _zones->Find<PlotZoneController>(plotId);
}

bool ManualToolsUseCases::IsFarmerWorkingOnJob(const PlotZoneController& plot) const {
  // The plot must have a patch; Seed and Irrigate come here after the plot has said that it needs
  // the work.
  const auto* farmer = _employees->Find<FarmerController>(plot.Patch()->PatchModel().FarmerId);
  return farmer && farmer->FarmerData().IsWorkingOnJob;
}

ManualToolsUseCases::Result ManualToolsUseCases::Seed(const std::string& plotId) const {
  PlotZoneController* plot = FindPlot(plotId);
  if (!plot || !plot->RequiresSeeding()) return Result::Refused;
  // While the farmer works, the payment isn't even tried, so no cost indicator appears either.
  if (!IsFarmerWorkingOnJob(*plot) && !plot->TryPayMoneyCost(false)) {
    Log::Info("NOT ENOUGH MONEY FOR SEED.");
    return Result::CantAfford;
  }
  plot->Seed(false);
  _sounds->PlaySound(IsFishing(*plot) ? eSound::FishingFarmToolSeedUse : eSound::GardenToolSeedUse);
  return Result::Done;
}

ManualToolsUseCases::Result ManualToolsUseCases::Irrigate(const std::string& plotId) const {
  PlotZoneController* plot = FindPlot(plotId);
  if (!plot || !plot->RequiresIrrigation()) return Result::Refused;
  if (!IsFarmerWorkingOnJob(*plot) && !plot->TryPayWaterCost(false)) return Result::CantAfford;
  plot->Irrigate(false);
  _sounds->PlaySound(eSound::GardenToolWaterUse);
  return Result::Done;
}

bool ManualToolsUseCases::TryHarvest(const std::string& plotId, int& harvestedAmount) const {
  harvestedAmount = 0;
  PlotZoneController* plot = FindPlot(plotId);
  if (!plot || !plot->RequiresHarvesting()) return false;
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  int room = 0;
  if (warehouse) {
    // Without a warehouse the room stays 0. An overfull one counts as 0 too. With 3 places free
    // and 5 units ripe, 3 are taken and 2 stay on the plot.
    room = warehouse->SmartStorage().IsFeatureUnlocked() ? std::numeric_limits<int>::max()
                                                         : std::max(0, warehouse->AvailableSpace());
  }
  harvestedAmount = plot->Harvest(room, false);
  if (harvestedAmount > 0) {
    _sounds->PlaySound(IsFishing(*plot) ? eSound::FishingFarmToolHarvestUse
                                        : eSound::GardenToolHarvestUse);
  }
  // True even when nothing fitted: the caller tells a full warehouse from an unripe plot by the
  // amount of 0.
  return true;
}

}  // namespace ambervine::production
