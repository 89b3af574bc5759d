/*
 * Works out luck, speed and payment for plots from patch attributes, farmer traits, global bonuses
 * and timed boosts. Which trait and bonus names apply depends on the crop's patch type, looked up
 * in one small table. Timed jobs receive a speed factor object that calls back into the service,
 * so the speed is worked out when asked for and not fixed when the job starts. The farmer's
 * current plot id links a job to its plot.
 */
#include "production/garden/garden_bonuses.h"

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "people/employees/employees_system.h"
#include "people/managers/managers_system.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/water/water_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/sounds/game_sounds.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

namespace {

/// What goes by the kind of patch.
struct PatchKind {
  // Trait added to the speed of a farmer's work; it plays no part in growing.
  const char* farmerSpeed;
  // Trait added to the chance of an extra item.
  const char* farmerLuck;
  // Id of a global bonus, added to the speed before the boost multiplies it.
  const char* growSpeed;
  // Id of a timed bonus that multiplies the finished sum, so a value of 1 changes nothing.
  const char* boost;
};

/// Null, with an error in the log, for a patch without a crop and for an unknown kind.
const PatchKind* KindOf(const PatchZoneController& patch) {
  static constexpr PatchKind kGarden = {"MODIFY_PLOT_SPEED", "ECOLOGIST", "PLANT_GROW_SPEED",
                                        "VIDEO_BOOST_CROP_MULTIPLIER"};
  static constexpr PatchKind kFishing = {"MODIFY_FISHING_SPEED", "CAPTAIN", "FISH_GROW_SPEED",
                                         "VIDEO_BOOST_FISH_MULTIPLIER"};
  // The kind hangs on the crop, not on the patch itself, so a patch without a crop has none.
  // Callers must handle null.
  const CropStaticModel* crop = patch.PatchModel().Crop;
  if (crop && crop->patchType == PatchTypes::GARDEN) return &kGarden;
  if (crop && crop->patchType == PatchTypes::FISHING) return &kFishing;
  if (crop) {
    Log::Error("#GARDEN# unhandled patchType = " + crop->patchType);
  } else {
    Log::Error("#GARDEN# patch with id = " + patch.Model().id + " does not have an assigned crop!");
  }
  return nullptr;
}

// Ties one plot and one kind of work to the service for the length of a job. The service is held
// by plain reference and must outlive every factor it hands out.
class PlotTimedJobSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  PlotTimedJobSpeedFactorService(const GardenBonusesService& bonuses, Ref<PlotZoneController> plot,
                                 GardenBonusesService::Work work)
      : _bonuses(bonuses), _plot(std::move(plot)), _work(work) {}
  float GetSpeedFactor() const override {
    // Computed on each call, so a bonus that begins during a job counts from the next time the
    // factor is read. With no plot the factor is the neutral 1.
    return _plot ? _bonuses.GetSpeedFactor(*_plot, _work) : 1;
  }

 private:
  const GardenBonusesService& _bonuses;
  Ref<PlotZoneController> _plot;
  GardenBonusesService::Work _work;
};

}  // namespace

// Luck

bool GardenBonusesService::Roll(float chance) const {
  // The first test is needed because the draw can be exactly 0, which would let a chance of 0 win.
  // A chance of 0.25 wins on a draw of 0.2 and loses on 0.3; from 1 upwards it wins every time.
  return chance > 0 && chance >= _random->Range(0.0f, 1.0f);
}

bool GardenBonusesService::TryRollPlotBonus(const PlotZoneController& plot,
                                            const std::string& bonusId) const {
  return Roll(_bonuses->GetLocalAndGlobalBonus(plot.Patch()->Model().id, bonusId));
}

float GardenBonusesService::GetFarmerBonus(int farmerId, const std::string& bonusId) const {
  const auto* farmer = _employees->Find(farmerId);
  // An unknown farmer yields 0, which adds nothing to a sum and never wins a roll.
  return farmer ? farmer->EmployeeModel().GetTraitValue(bonusId) : 0;
}

const FarmerController* GardenBonusesService::FarmerOf(const PatchZoneController& patch) const {
  return _employees->Find<FarmerController>(patch.PatchModel().FarmerId);
}

int GardenBonusesService::GetExtraItemBonus(const PatchZoneController& patch) const {
  // The patch's own chance counts even without a farmer. With 0.1 from the patch and 0.15 from the
  // farmer's luck trait, the roll is made once at 0.25 and gives one item or none.
  float chance = patch.Attributes->GetAttributePlusBonus("PRODUCE_EXTRA");
  const FarmerController* farmer = FarmerOf(patch);
  const bool hasCrop = patch.PatchModel().HasCropAssigned();
  if (farmer && !hasCrop) Log::Error("#GARDEN# garden does not have any crop assigned");
  // Asks for the kind only when there is a crop, so the missing crop is not logged a second time
  // by KindOf.
  const PatchKind* kind = farmer && hasCrop ? KindOf(patch) : nullptr;
  if (kind) chance += farmer->EmployeeModel().GetTraitValue(kind->farmerLuck);
  return Roll(chance) ? 1 : 0;
}

float GardenBonusesService::GetCropGenerationMultiplier(const std::string& patchType) const {
  if (patchType == PatchTypes::GARDEN) return _managers->GetPatchGenerationMultiplier();
  if (patchType == PatchTypes::FISHING) return _managers->GetFishingPatchGenerationMultiplier();
  Log::Error("No Multiplier defined on ManagersServices for PatchType = " + patchType);
  // Neutral for a multiplier, so an unknown type leaves the amount as it is.
  return 1;
}

// Speed

GardenBonusesService::Speed GardenBonusesService::CreateSpeedFactor(const FarmerController& farmer,
                                                                    Work work) const {
  // Finds the plot by the id that the farmer's plot state stores on entering. If there is no such
  // plot, the factor is still created and reports 1.
  auto* plot = _zones->Find<PlotZoneController>(farmer.FarmerData().CurrentPlotId);
  return std::make_shared<PlotTimedJobSpeedFactorService>(*this, plot, work);
}

// This and the two methods below share one signature, so that the farmer states can keep any of
// them as a member pointer in their Work table.
GardenBonusesService::Speed GardenBonusesService::CreateSeedAutoSpeedFactor(
    const FarmerController& farmer) const {
  return CreateSpeedFactor(farmer, Work::Seed);
}

GardenBonusesService::Speed GardenBonusesService::CreateIrrigateAutoSpeedFactor(
    const FarmerController& farmer) const {
  return CreateSpeedFactor(farmer, Work::Irrigate);
}

GardenBonusesService::Speed GardenBonusesService::CreateHarvestAutoSpeedFactor(
    const FarmerController& farmer) const {
  return CreateSpeedFactor(farmer, Work::Harvest);
}

GardenBonusesService::Speed GardenBonusesService::CreateGrowSpeedFactor(
    PlotZoneController& plot) const {
  // Growing takes its plot directly, since it has to go on without a farmer.
  return std::make_shared<PlotTimedJobSpeedFactorService>(*this, plot, Work::Grow);
}

float GardenBonusesService::GetSpeedFactor(const PlotZoneController& plot, Work work) const {
  const PatchZoneController* patch = plot.Patch();
  if (!patch) return 1;
  // Indexed by the numeric value of Work, so the names must stay in the order of its enumerators,
  // and a new kind of work needs an entry here.
  const char* const ownSpeeds[] = {"SEED_SPEED", "IRRIGATE_SPEED", "HARVEST_SPEED", "GROW_SPEED"};
  float speed = 1;
  for (const char* attribute : {ownSpeeds[static_cast<int>(work)], "WORK_SPEED", "JOB_SPEED"}) {
    // Bonuses add up on the base of 1 instead of multiplying: 0.2 and 0.1 give 1.3, not 1.32.
    speed += patch->Attributes->GetAttributePlusBonus(attribute);
  }
  const PatchKind* kind = KindOf(*patch);
  // Growth does not depend on who works there, so the farmer's and coworkers' traits are left out.
  const FarmerController* farmer = work == Work::Grow ? nullptr : FarmerOf(*patch);
  if (farmer) {
    const auto& traits = farmer->EmployeeModel();
    speed += traits.GetTraitValue("MODIFY_JOB_SPEED") + traits.GetTraitValue("MODIFY_WORK_SPEED") +
             farmer->GetCoworkersTraitBonus("MODIFY_COWORKER_SPEED");
    if (kind) speed += traits.GetTraitValue(kind->farmerSpeed);
  }
  // Without a known kind, the sum so far is returned, with neither global bonus nor boost.
  if (!kind) return speed;
  // For growing, attributes of 0.2 make 1.2, a global bonus of 0.3 makes 1.5, and a boost of 2
  // doubles it to 3.
  return (speed + _bonuses->GetGlobalBonus(kind->growSpeed)) *
         _timedBonuses->GetTimedBonusValue(kind->boost);
}

float GardenBonusesService::GetGrowSpeed(const PatchZoneController& patch) const {
  const auto plots = patch.Plots();
  // Any plot would do, because GetSpeedFactor reads nothing of the plot but its patch. A patch
  // without plots reports the neutral 1.
  return plots.empty() ? 1 : GetSpeedFactor(*plots.front(), Work::Grow);
}

// Payments

bool GardenPaymentsService::TrySpendMoneyCost(const PlotZoneController& plot, bool isAuto,
                                              double& cost) const {
  const PatchZoneController* patch = plot.Patch();
  // Set first so that the caller never reads an unset value when there is no patch or crop.
  cost = 0;
  if (!patch || !patch->PatchModel().HasCropAssigned()) return false;
  cost = isAuto ? patch->CurrentMoneyCostAuto() : patch->CurrentCropMoneyCost();
  // The price stays in cost even when the money is not spent, so only the return value tells
  // whether payment was made.
  return _currencies->MoneyController().SpendAmount(cost);
}

bool GardenPaymentsService::TrySpendWaterCost(const PlotZoneController& plot, bool isAuto,
                                              int& cost) const {
  const PatchZoneController* patch = plot.Patch();
  cost = 0;
  if (!patch || !patch->PatchModel().HasCropAssigned()) return false;
  // Follows the same rules as the money cost: the automatic price for a farmer's work, the plain
  // one otherwise, and cost is filled in before the water is taken.
  cost = isAuto ? patch->CurrentCropWaterCostAuto() : patch->CurrentCropWaterCost();
  return _water->TryRemoveWater(cost);
}

}  // namespace ambervine::production
