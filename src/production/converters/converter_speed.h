#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"

namespace ambervine::people {
class IAmbervineManagerMultipliersService;
}
namespace ambervine::zones {
class ITimedJobSpeedFactorService;
class IZonesSystem;
class ZonesBonusProvider;
}  // namespace ambervine::zones

namespace ambervine::production {

class ConverterWorkerController;
class ConverterZoneController;
struct RecipeStaticModel;

/// How fast kitchen stations work.
class ConverterBonusesService final {
 public:
  /// The factor of the station, of its kitchen and of the managers, on top of a worker's own. The
  /// converter may be null.
  float GetProductionBonusWithoutWorker(const ConverterZoneController* converter,
                                        float accumulatedBonus) const;
  /// Units that bonuses add to what the station may keep.
  int GetBonusOutputStorageAmount(const std::string& zoneId) const;
  /// Seconds of a run with an ordinary worker.
  float GetRecipeProductionTimeWithoutWorkerBonus(const RecipeStaticModel& recipe,
                                                  const ConverterZoneController& converter) const;
  /// For a job of that worker, which may leave meanwhile.
  std::shared_ptr<zones::ITimedJobSpeedFactorService> CreateSpeedFactorService(
      ConverterWorkerController& worker) const;
  float GetSpeedFactor(const ConverterWorkerController& worker) const;

 private:
  Inject<people::IAmbervineManagerMultipliersService> _managers;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZonesBonusProvider> _zoneBonuses;
};

}  // namespace ambervine::production
