/*
 * Passes on what happens on patches and plots to the farmer, the quests, the daily analytics and
 * the open screens. Each handler picks the helpers that apply: seeding uses all three, growth only
 * counts for quests, and a harvest leaves the farmer at his work. Nothing is kept here; crop and
 * patch are read from the plot during the call, so a handler must run while the plot still has
 * them. The second class reports crops to analytics when an investigation reaches the level they
 * ask for.
 */
#include "production/garden/crop_events.h"

#include "core/text/string_extensions.h"
#include "economy/economy_ports.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigation_controller.h"
#include "people/employees/employees_system.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/garden_repository.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "shell/analytics/game_analytics.h"

namespace ambervine::production {

namespace {

// A patch without a crop counts as garden, not as fishing.
bool GrowsFish(const PlotZoneController& plot) {
  const CropStaticModel* crop = plot.Patch()->PatchModel().Crop;
  return crop && crop->patchType == PatchTypes::FISHING;
}

std::string CropOf(const PlotZoneController& plot) {
  return plot.Patch()->PatchModel().CropId();
}

}  // namespace

void CropEventsEmitter::SendFarmerToIdle(const PatchZoneController& patch,
                                         const PlotZoneController* onlyAt) const {
  if (!patch.HasFarmerAssigned()) return;
  auto* farmer = _employees->Find<FarmerController>(patch.PatchModel().FarmerId);
  if (!farmer) return;
  // With a plot given, only a farmer busy at that very plot is disturbed: one at plot B goes on
  // when plot A is seeded. Null means wherever he is on the patch.
  if (onlyAt && farmer->FarmerData().CurrentPlotId != onlyAt->Model().id) return;
  farmer->SendEvent("IDLE");
}

// The statistic is a prefix that ends in an underscore; the amount is added once under ANY and
// once under the crop.
void CropEventsEmitter::AddToQuests(const std::string& statistic, const std::string& cropId,
                                    int amount) const {
  _quests->AddQuestStatisticValue(statistic + "ANY", amount);
  _quests->AddQuestStatisticValue(statistic + cropId, amount);
}

void CropEventsEmitter::SendDaily(const PlotZoneController& plot, const char* action, bool isAuto,
                                  int amount) const {
  const std::vector<std::string> categories = {GrowsFish(plot) ? "Fishing" : "Garden", action,
                                               isAuto ? "Auto" : "Manual"};
  // A farmer's catch of 4 is sent twice with the categories Fishing, Harvest and Auto: as ANY and
  // under its crop, each with 4.
  for (const std::string& name : {std::string("ANY"), CropOf(plot)}) {
    _analytics->SendDailyAnalytic(name, categories, static_cast<float>(amount));
  }
}

void CropEventsEmitter::OnPatchSetToProduce(const PatchZoneController& patch,
                                            const std::string& cropId) const {
  // The crop changes for the whole patch, so it doesn't matter at which plot he is.
  SendFarmerToIdle(patch, nullptr);
  _screens.Tell(&IUICropsEventsListener::OnPatchSetToProduce, patch.Model().id, cropId);
}

void CropEventsEmitter::OnPlotReset(const PlotZoneController& plot) const {
  // A plot may be reset without a patch; the other plot handlers need one.
  if (plot.Patch()) SendFarmerToIdle(*plot.Patch(), &plot);
}

void CropEventsEmitter::OnPlotSeeded(const PlotZoneController& plot, bool isAuto) const {
  SendFarmerToIdle(*plot.Patch(), &plot);
  SendDaily(plot, "Seed", isAuto, 1);
  AddToQuests("SEED_RAW_MATERIALS_", CropOf(plot), 1);
}

void CropEventsEmitter::OnPlotIrrigated(const PlotZoneController& plot, bool isAuto) const {
  SendFarmerToIdle(*plot.Patch(), &plot);
  // The farmer is still released, but on fishing patches this step counts neither for analytics
  // nor for quests.
  if (GrowsFish(plot)) return;
  SendDaily(plot, "Irrigate", isAuto, 1);
  AddToQuests("WATER_RAW_MATERIALS_", CropOf(plot), 1);
}

void CropEventsEmitter::OnPlotGrown(const PlotZoneController& plot) const {
  AddToQuests("GROW_PLANTATION_", CropOf(plot), 1);
}

void CropEventsEmitter::OnPlotHarvested(const PlotZoneController& plot, int amount,
                                        bool isAuto) const {
  SendDaily(plot, "Harvest", isAuto, amount);
  // These keys have the crop in upper case, unlike those of AddToQuests, so that helper can't be
  // used here: "wheat" would be counted under WHEAT.
  for (const std::string& crop :
       {core::StringExtensions::ToUpper(CropOf(plot)), std::string("ANY")}) {
    _quests->AddQuestStatisticValue("COLLECT_RAW_MATERIALS_" + crop, amount);
  }
}

void GardenUnlockedCheckUseCases::CheckGardenAvailability(
    const economy::InvestigationController& investigation) const {
  for (const std::string& cropId : _repository->CropIds()) {
    if (!_repository->CanCrop(cropId)) continue;
    for (const auto* requirement : _requirements->GetTotalLevelRequirements(cropId, 1)) {
      const auto& data = requirement->StaticModel();
      // The level must match exactly. A crop that asks for level 2 is reported when the
      // investigation stands at 2, and not again at 3.
      if (data.RequiredId != investigation.Id() || data.RequiredLevel != investigation.Level()) {
        continue;
      }
      _analytics->SendAnalytic(cropId, {"RawMaterials", "Cultivable"});
    }
  }
}

}  // namespace ambervine::production
