#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine {
class Random;
}
namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::liveops {
class ITimedBonusesSystem;
}
namespace ambervine::people {
class IAmbervineManagerMultipliersService;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::shell {
class IBonusesSystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

class FarmerController;
class PatchZoneController;
class PlotZoneController;
class WaterSystem;

/// What research, managers, boosts and farmers change of the plots.
class GardenBonusesService final {
 public:
  using Speed = std::shared_ptr<zones::ITimedJobSpeedFactorService>;
  enum class Work { Seed, Irrigate, Harvest, Grow };

  /// Chance decides.
  bool TryRollPlotBonus(const PlotZoneController& plot, const std::string& bonusId) const;
  /// 0 without a farmer.
  float GetFarmerBonus(int farmerId, const std::string& bonusId) const;
  /// 1 with luck, else 0.
  int GetExtraItemBonus(const PatchZoneController& patch) const;
  /// By the zone type of the patch.
  float GetCropGenerationMultiplier(const std::string& patchType) const;

  // Of the farmer's work at his current plot.
  Speed CreateSeedAutoSpeedFactor(const FarmerController& farmer) const;
  Speed CreateIrrigateAutoSpeedFactor(const FarmerController& farmer) const;
  Speed CreateHarvestAutoSpeedFactor(const FarmerController& farmer) const;
  Speed CreateGrowSpeedFactor(PlotZoneController& plot) const;
  float GetSpeedFactor(const PlotZoneController& plot, Work work) const;
  /// How fast the patch's crops grow; 1 before it is built.
  float GetGrowSpeed(const PatchZoneController& patch) const;

 private:
  Speed CreateSpeedFactor(const FarmerController& farmer, Work work) const;
  /// Null without one.
  const FarmerController* FarmerOf(const PatchZoneController& patch) const;
  bool Roll(float chance) const;

  Inject<zones::IZonesSystem> _zones;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<liveops::ITimedBonusesSystem> _timedBonuses;
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<people::IEmployeesSystem> _employees;
  Inject<Random> _random;
};

/// Takes the money for seeds and the water. Each answers false, and takes nothing, when there isn't
/// enough.
class GardenPaymentsService final {
 public:
  bool TrySpendMoneyCost(const PlotZoneController& plot, bool isAuto, double& cost) const;
  bool TrySpendWaterCost(const PlotZoneController& plot, bool isAuto, int& cost) const;

 private:
  Inject<economy::ICurrencyService> _currencies;
  Inject<WaterSystem> _water;
};

}  // namespace ambervine::production
