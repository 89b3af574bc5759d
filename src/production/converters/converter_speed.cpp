/*
 * Works out the speed of kitchen stations and of the workers at them. Bonuses of the worker and
 * the station are added to a base of 1, and the sum is then multiplied by the factors of the
 * managers and the kitchen. GetSpeedFactor starts from the worker's traits and hands its sum to
 * GetProductionBonusWithoutWorker, while production times without a worker start from a plain 1.
 */
#include "production/converters/converter_speed.h"

#include "people/managers/managers_system.h"
#include "production/converters/converter_parent_zone.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/game/ambervine_zone_build.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

namespace {

// Lets a timed job ask for its worker's speed anew at each call, so changed bonuses count in the
// middle of a run. Once the worker is gone, the factor is 1. The bonuses service is held by plain
// reference and must outlive the job.
class ConvertersTimedJobSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  ConvertersTimedJobSpeedFactorService(const ConverterBonusesService& bonuses,
                                       Ref<ConverterWorkerController> worker)
      : _bonuses(bonuses), _worker(std::move(worker)) {}
  float GetSpeedFactor() const override { return _worker ? _bonuses.GetSpeedFactor(*_worker) : 1; }

 private:
  const ConverterBonusesService& _bonuses;
  Ref<ConverterWorkerController> _worker;
};

}  // namespace

float ConverterBonusesService::GetProductionBonusWithoutWorker(
    const ConverterZoneController* converter, float accumulatedBonus) const {
  float bonus = accumulatedBonus;
  const ConverterParentZoneController* kitchen = nullptr;
  if (converter) {
    for (const char* speed : {"WORK_SPEED", "JOB_SPEED", "PRODUCE_SPEED"}) {
      // These add up before anything multiplies: from 1, attributes of 0.5, 0.25 and 0 give 1.75.
      // With managers at 2 and a kitchen at 2, the result is 7.
      bonus += converter->Attributes->GetAttributePlusBonus(speed);
    }
    kitchen =
        dynamic_cast<const ConverterParentZoneController*>(converter->Hierarchy->ParentZone());
  }
  if (!kitchen) {
    // Without a converter, or with one whose parent is no kitchen, the first kitchen found lends
    // its boost. If there is none, that factor is 1.
    kitchen = _zones->FindFirst<ConverterParentZoneController>();
  }
  return bonus * _managers->GetTotalConvertersSpeedMultiplier() *
         (kitchen ? kitchen->BoosterMultiplier() : 1);
}

int ConverterBonusesService::GetBonusOutputStorageAmount(const std::string& zoneId) const {
  return _zoneBonuses->GetStorageAmountBonus(zoneId);
}

float ConverterBonusesService::GetRecipeProductionTimeWithoutWorkerBonus(
    const RecipeStaticModel& recipe, const ConverterZoneController& converter) const {
  // A recipe of 60 at a factor of 1.5 takes 40.
  return static_cast<float>(recipe.ProductionTime) / GetProductionBonusWithoutWorker(&converter, 1);
}

std::shared_ptr<zones::ITimedJobSpeedFactorService>
ConverterBonusesService::CreateSpeedFactorService(ConverterWorkerController& worker) const {
  return std::make_shared<ConvertersTimedJobSpeedFactorService>(*this, worker);
}

float ConverterBonusesService::GetSpeedFactor(const ConverterWorkerController& worker) const {
  float speed = 1 + worker.GetCoworkersTraitBonus("MODIFY_COWORKER_SPEED");
  for (const char* trait : {"MODIFY_JOB_SPEED", "MODIFY_WORK_SPEED", "MODIFY_CONVERTER_SPEED"}) {
    speed += worker.EmployeeModel().GetTraitValue(trait);
  }
  const ConverterZoneController* converter = worker.AssociatedConverterZone();
  // A worker without a station gets only his own and his coworkers' bonuses; managers and the
  // kitchen boost don't count for him.
  return converter ? GetProductionBonusWithoutWorker(converter, speed) : speed;
}

}  // namespace ambervine::production
