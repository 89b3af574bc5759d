// Constructions: in time, at once, cancelled.

#include <algorithm>
#include <cstdint>

#include "kernel/server/error_codes.h"
#include "rules/buildings/buildings_controller.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using kernel::BuildingDynamicModel;
using kernel::BuildingStaticModel;
using kernel::ErrorCodes;

// Passed to FindUnless by address as well, so its signature has to match the predicate type that
// method takes.
static bool IsUnderConstruction(const BuildingDynamicModel& building) {
  return building.bIsBuilding == 1;
}

static bool NeedsWorker(const BuildingStaticModel& type) {
  return type.worker_required != "none";
}

// The shorter of the cost and duration lists sets how many levels exist, because a level needs
// both entries. With three costs and two durations only levels 0 and 1 count.
static bool HasLevel(const BuildingStaticModel& type, int level) {
  int levels = static_cast<int>(std::min(type.build_cost_1.size(), type.build_duration.size()));
  return level >= 0 && level < levels;
}

// Steps

const BuildingStaticModel* BuildingsController::FindToCreate(const std::string& id,
                                                             const std::string& templateId) {
  // The template is looked up first, but a null one is reported only after both id checks. The
  // order of the branches decides which error the caller sees when several apply, and the later
  // branches rely on the earlier ones having passed.
  const BuildingStaticModel* type = GetTemplate(templateId);
  int refusal = 0;
  if (!IsValidId(id)) {
    refusal = ErrorCodes::BuildingsInvalidId;
  } else if (!IsIdAvailable(id)) {
    refusal = ErrorCodes::BuildingUsedId;
  } else if (!type) {
    // The main building is exempt from the next three checks: they ask about a main building that
    // can't be there yet while it is itself being created.
    refusal = ErrorCodes::BuildingsInvalidTemplateId;
  } else if (id != main_building_id && !GetData(main_building_id)) {
    refusal = ErrorCodes::BuildingsMainBuildingMissing;
  } else if (id != main_building_id && !CanBeBuiltByQuantity(templateId)) {
    refusal = ErrorCodes::BuildingsMaxQuantityReached;
  } else if (id != main_building_id && !CanBeBuiltByLevel(templateId, 0)) {
    // HasLevel has to stand on the left: it proves that the duration list has an entry 0 before
    // that entry is read.
    refusal = ErrorCodes::BuildingsInvalidMainBuildingLevel;
  } else if (!HasLevel(*type, 0) || type->build_duration[0] < 0) {
    refusal = ErrorCodes::BuildingsInvalidDefinition;
  }
  // 0 stands for no refusal. Nothing has been changed up to here, so a refused creation leaves
  // only its record in lastOperation.
  if (!refusal) return type;
  Refuse(refusal, id, templateId);
  return nullptr;
}

// FindUnless turns away a building that is already under construction, so one building never has
// two constructions running. The remaining checks look at the level that was asked for, not at the
// one the building has.
BuildingsController::Found BuildingsController::FindToBuild(const std::string& id, int level) {
  Found found = FindUnless(&IsUnderConstruction, id);
  if (!found) return {};
  int refusal = 0;
  if (id != main_building_id && !GetData(main_building_id)) {
    refusal = ErrorCodes::BuildingsMainBuildingMissing;
  } else if (id != main_building_id && !CanBeBuiltByLevel(found.building->templateId, level)) {
    refusal = ErrorCodes::BuildingsInvalidMainBuildingLevel;
  } else if (!HasLevel(*found.type, level)) {
    refusal = ErrorCodes::BuildingsMaxLevelReached;
  } else if (EntryAt(found.type->build_duration, level) < 0) {
    refusal = ErrorCodes::BuildingsInvalidDefinition;
  }
  if (!refusal) return found;
  Refuse(refusal, found);
  return {};
}

BuildingsController::Found BuildingsController::Add(const std::string& id,
                                                    const std::string& templateId) {
  auto building = std::make_shared<BuildingDynamicModel>();
  building->id = id;
  building->templateId = templateId;
  // -1 means that nothing is finished yet. The first completion raises it to 0, and CancelBuild
  // recognises a first construction by it.
  building->level = -1;
  buildings_data[id] = building;
  ++buildings_type_quantities[templateId];
  // The raw pointer stays good as long as buildings_data holds the record, so a Found must not be
  // used after Remove.
  return {building.get(), GetTemplate(templateId)};
}

void BuildingsController::Remove(const std::string& id, const std::string& templateId) {
  // Counted down before the erase, so the count no longer depends on the record when that goes
  // away.
  --buildings_type_quantities[templateId];
  buildings_data.erase(id);
}

void BuildingsController::RestartClocks(const Found& found) {
  BuildingDynamicModel& building = *found.building;
  // What the old level made is put into the store before the clocks move; RestartProduction would
  // otherwise drop it. A building below level 0 has made nothing yet.
  if (building.level >= 0) Produce(found);
  building.startBuildTime = time;
  RestartProduction(building);
  building.bIsBoosted = 0;
}

// Checks nothing itself: callers must have settled resources and worker first, since the results
// of spending are not looked at here.
void BuildingsController::StartConstruction(const Found& found, int level, bool spendResources) {
  auto [building, type] = found;
  // Has to come before the spending. Produce may measure room against what the player holds: with
  // a store of 500 and 480 held there is room for 20, but after spending 100 there would seem to
  // be room for 120.
  RestartClocks(found);
  if (NeedsWorker(*type)) UseWorker(type->worker_required);
  // A free construction walks an empty list. CostsOf fills an unused slot with "none", which is
  // skipped below.
  for (const Cost& cost : spendResources ? CostsOf(*type, level) : Costs()) {
    if (cost.resource != "none") resources.Spend(cost.resource, cost.amount);
  }
  building->bIsBuilding = 1;
  // A duration of 0 completes within the same call, so the worker taken above is given back at
  // once and no FinishBuild is needed.
  if (EntryAt(type->build_duration, level) == 0) CompleteConstruction(found);
}

// Expects a building under construction; the flag, the level and the worker change together.
// Production restarts from the present time, so the time spent building yields nothing.
void BuildingsController::CompleteConstruction(const Found& found) {
  auto [building, type] = found;
  building->bIsBuilding = 0;
  RestartProduction(*building);
  ++building->level;
  if (NeedsWorker(*type)) FreeWorker(type->worker_required);
}

int BuildingsController::RemainingTime(const Found& found, int level) const {
  // Added in 64 bits so that a late start plus a long duration can't overflow. Started at 1000
  // with a duration of 60, it gives 15 at time 1045 and -10 at time 1070.
  return Limited(std::int64_t{found.building->startBuildTime} +
                 EntryAt(found.type->build_duration, level) - time);
}

// In time

bool BuildingsController::Create(const std::string& id, const std::string& templateId,
                                 bool spendResources) {
  const BuildingStaticModel* type = FindToCreate(id, templateId);
  if (!type) return false;
  // Resources are checked before the worker here, while Build asks for the worker first. This
  // matters only for which error is reported when both are lacking.
  if (spendResources && !HoldsCosts(*type, 0)) {
    return Refuse(ErrorCodes::BuildingsNoResources, id, templateId);
  }
  if (NeedsWorker(*type) && !IsWorkerAvailable(type->worker_required)) {
    return Refuse(ErrorCodes::BuildingsWorkerNotAvailable, id, templateId);
  }
  // From here on the town changes, so everything that can refuse has to stand above.
  Found created = Add(id, templateId);
  StartConstruction(created, 0, spendResources);
  Succeed(created, CostsOf(*type, 0));
  return true;
}

bool BuildingsController::Build(const std::string& id, int level, bool spendResources) {
  Found found = FindToBuild(id, level);
  if (!found) return false;
  if (NeedsWorker(*found.type) && !IsWorkerAvailable(found.type->worker_required)) {
    return Refuse(ErrorCodes::BuildingsWorkerNotAvailable, found);
  }
  if (spendResources && !HoldsCosts(*found.type, level)) {
    return Refuse(ErrorCodes::BuildingsNoResources, found);
  }
  StartConstruction(found, level, spendResources);
  Succeed(found, spendResources ? CostsOf(*found.type, level) : Costs());
  return true;
}

bool BuildingsController::FinishBuild(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  if (!IsUnderConstruction(*found.building)) return Refuse(ErrorCodes::BuildingStateInvalid, found);
  // The level under construction is one above the present one. Exactly 0 seconds left is enough:
  // started at 100 with a duration of 30, the building can be finished from 130 on, though
  // CheckBuildCompletion answers true only from 131.
  if (RemainingTime(found, found.building->level + 1) > 0) {
    return Refuse(ErrorCodes::BuildingsInvalidOperation, found);
  }
  CompleteConstruction(found);
  // The level has already risen, so this reads the experience for the level just reached.
  Succeed(found, {}, EntryAt(found.type->experience_reward, found.building->level));
  return true;
}

bool BuildingsController::CancelBuild(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  auto [building, type] = found;
  if (!IsUnderConstruction(*building)) return Refuse(ErrorCodes::BuildingStateInvalid, found);
  // The refund is worked out from the next level, not from a note of what was paid. A building at
  // level 2 gets the costs of entry 3 back.
  Costs costs = CostsOf(*type, building->level + 1);
  for (const Cost& cost : costs) resources.Store(cost.resource, cost.amount);
  building->bIsBuilding = 0;
  // The level stays, and the time spent on the cancelled construction doesn't count as production.
  RestartProduction(*building);
  if (NeedsWorker(*type)) FreeWorker(type->worker_required);
  Succeed(found, costs);
  // Succeed had to run first, as it reads the record that is erased here. The template id is taken
  // from lastOperation, whose copy outlives the building.
  if (building->level < 0) Remove(id, lastOperation->buildingTemplateId);
  return true;
}

bool BuildingsController::Destroy(const std::string& id) {
  // Uses GetData rather than Find, so a building whose template is unknown can still be destroyed.
  const BuildingDynamicModel* building = GetData(id);
  if (!building) return Refuse(ErrorCodes::BuildingsInvalidInstanceId, id, "");
  Succeed(id, building->templateId);
  Remove(id, lastOperation->buildingTemplateId);
  return true;
}

bool BuildingsController::CheckBuildCompletion(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  // The true answer leaves lastOperation as it was. A false one writes it, and its success flag
  // then separates a construction still running from an unknown building.
  if (RemainingTime(found, found.building->level + 1) < 0) return true;
  Succeed(found);
  return false;
}

int BuildingsController::CalculateBuildRemainingTime(const std::string& id, int level) {
  Found found = Find(id);
  if (!found) return -1;
  // The level asked for chooses the duration, while the start is the one stored in the building. A
  // result below 0 becomes 0, which keeps -1 free for failure.
  int remaining = RemainingTime(found, NearestIndex(found.type->build_cost_1, level));
  if (remaining < 0) return 0;
  Succeed(found);
  return remaining;
}

// At once

int BuildingsController::PremiumPrice(const BuildingStaticModel& type, int level) const {
  // The duration and both costs are converted one by one and then added in 64 bits. If they
  // convert to 10, 5 and 3, the price is 18.
  std::int64_t price =
      resources.CalculateConversionToPremium("time", EntryAt(type.build_duration, level));
  for (const Cost& cost : CostsOf(type, level)) {
    price += resources.CalculateConversionToPremium(cost.resource, cost.amount);
  }
  return Limited(price);
}

bool BuildingsController::CreateInstantly(const std::string& id, const std::string& templateId,
                                          bool spendResources) {
  const BuildingStaticModel* type = FindToCreate(id, templateId);
  if (!type) return false;
  Cost price{resources.GetPremiumId(), PremiumPrice(*type, 0)};
  if (spendResources && !HasEnoughResources(price.resource, price.amount)) {
    return Refuse(ErrorCodes::BuildingsNoResources, id, templateId);
  }
  Found created = Add(id, templateId);
  // No worker is taken and bIsBuilding is never set, because the building goes from -1 to 0 within
  // this call.
  RestartClocks(created);
  ++created.building->level;
  if (spendResources) resources.Spend(price.resource, price.amount);
  Succeed(created, {price});
  return true;
}

bool BuildingsController::BuildInstantly(const std::string& id, int level, bool spendResources) {
  Found found = FindToBuild(id, level);
  if (!found) return false;
  // A free construction is recorded with a price of 0, whereas CreateInstantly records the full
  // price either way.
  Cost price{resources.GetPremiumId(), spendResources ? PremiumPrice(*found.type, level) : 0};
  if (spendResources && !HasEnoughResources(price.resource, price.amount)) {
    return Refuse(ErrorCodes::BuildingsNoResources, found);
  }
  // Before the level rises, so that production up to now is credited at the old level's rate.
  RestartClocks(found);
  ++found.building->level;
  if (spendResources) resources.Spend(price.resource, price.amount);
  Succeed(found, {price}, EntryAt(found.type->experience_reward, found.building->level));
  return true;
}

bool BuildingsController::FinishBuildInstantly(const std::string& id, bool spendResources) {
  Found found = Find(id);
  if (!found) return false;
  if (!IsUnderConstruction(*found.building)) return Refuse(ErrorCodes::BuildingStateInvalid, found);
  int level = found.building->level + 1;
  if (EntryAt(found.type->build_duration, level) < 0) {
    return Refuse(ErrorCodes::BuildingsInvalidDefinition, found);
  }
  Cost price{resources.GetPremiumId(),
             resources.CalculateConversionToPremium("time", RemainingTime(found, level))};
  // Spending is itself the check here, so it must come before CompleteConstruction: a refusal then
  // leaves the construction running.
  if (spendResources && !resources.Spend(price.resource, price.amount)) {
    return Refuse(ErrorCodes::BuildingsNoResources, found);
  }
  CompleteConstruction(found);
  // `level` was taken before completion and now equals the building's own level.
  Succeed(found, {price}, EntryAt(found.type->experience_reward, level));
  return true;
}

int BuildingsController::CalculateCreatePremiumCost(const std::string& templateId) {
  const BuildingStaticModel* type = GetTemplate(templateId);
  if (!type) {
    Refuse(ErrorCodes::BuildingsInvalidTemplateId, "", templateId);
    return -1;
  }
  Succeed("", templateId);
  return PremiumPrice(*type, 0);
}

int BuildingsController::CalculateBuildPremiumCost(const std::string& id, int level) {
  Found found = Find(id);
  if (!found) return -1;
  Succeed(found);
  return PremiumPrice(*found.type, NearestIndex(found.type->build_cost_1, level));
}

int BuildingsController::CalculateFinishPremiumCost(const std::string& id, int level) {
  Found found = Find(id);
  if (!found) return -1;
  Succeed(found);
  // The level goes through both lists in turn, as they may differ in length.
  level = NearestIndex(found.type->build_duration, level);
  level = NearestIndex(found.type->build_cost_1, level);
  // A construction that is already over is priced as 0 seconds, not as a negative time.
  return resources.CalculateConversionToPremium("time", std::max(RemainingTime(found, level), 0));
}

}  // namespace ambervine::rules
