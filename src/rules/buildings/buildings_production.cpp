// What buildings yield, and boosts.

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <numeric>

#include "kernel/server/error_codes.h"
#include "rules/buildings/buildings_controller.h"
#include "rules/buildings/production.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using kernel::BuildingDynamicModel;
using kernel::BuildingStaticModel;
using kernel::ErrorCodes;

namespace {

/// What a template says of production at a building's level.
struct ProductionLevel {
  // The index is declared first because members are initialised in the order of declaration and
  // the other three read it. Moving it below them would have them use an unset value.
  ProductionLevel(const BuildingDynamicModel& building, const BuildingStaticModel& type)
      : index(NearestIndex(type.resource_production, building.level)),
        resource(EntryAt(type.resource_produced, index)),
        hourly(EntryAt(type.resource_production, index)),
        storage(EntryAt(type.resource_storage, index)) {}
  int index;
  std::string resource;
  int hourly;
  int storage;
};

// Covers both a first construction, where the level is still below 0, and the raising of a
// finished building.
bool IsUnfinished(const BuildingDynamicModel& building) {
  return building.bIsBuilding == 1 || building.level < 0;
}

}  // namespace

void BuildingsController::RestartProduction(BuildingDynamicModel& building) const {
  // Both fields are reset together: the rest is an amount on top of the time since
  // lastProductionTime and means nothing without it.
  building.lastProductionTime = time;
  building.productionRest = 0;
}

// Works out everything made since the last time, moves whole units that find room into the store
// and sets the clock back by what remains. At 1000 an hour, 10 seconds make 10000 parts: 2 units
// go to the store and 2800 parts wait, kept as 2 seconds and a rest of 800.
std::optional<int> BuildingsController::Produce(const Found& found) {
  auto [building, type] = found;
  ProductionLevel level(*building, *type);
  // In 3600ths of a unit, which hold what a second gives without an error.
  constexpr double unit = 3600;
  auto madeSince = [&, building = building, type = type](int start) {
    return CalculateProduction(unit * level.hourly, start, building->boostStartTime,
                               type->boost_duration, type->boost_factor, time);
  };
  double total = madeSince(building->lastProductionTime) + building->productionRest;
  // No value means that nothing was there to count, which callers can tell from 0, where time
  // passed but no unit was gained.
  if (level.hourly <= 0 || total <= 0) return std::nullopt;
  // May be negative. With a store of 100, 10 in the building and 120 held by the player it is -30,
  // and that is what the caller gets.
  std::int64_t room = std::int64_t{level.storage} - building->storedResources;
  if (!type->produce_when_full) room -= resources.Get(level.resource);
  // Compared as doubles, since the total may be too large for an int before the room limits it.
  int produced = Limited(std::min(std::floor(total / unit), static_cast<double>(room)));
  // A combined building without a gain keeps its store and clock untouched, so a negative result
  // is only reported. The other kind is always written, which also brings a store that is over its
  // limit back down to it.
  if (produced > 0 || type->produce_when_full) {
    building->storedResources = Limited(std::int64_t{building->storedResources} + produced);
    // Parts of units, and what found no room, wait as the time in which they were made, and beside
    // it what whole seconds can't hold.
    double waiting = total - unit * std::max(produced, 0);
    // Searches for the earliest second from which no more than the waiting amount would have been
    // made. It relies on a later start never giving more. The middle is rounded towards start and
    // so stays below end, which makes the range shrink in each round.
    int start = building->lastProductionTime;
    for (int end = time; start < end;) {
      int middle = std::midpoint(start, end);
      if (madeSince(middle) <= waiting) {
        end = middle;
      } else {
        start = middle + 1;
      }
    }
    building->lastProductionTime = start;
    // What the chosen whole seconds don't cover, so that no part of a unit is lost between calls.
    building->productionRest = waiting - madeSince(start);
  }
  EndBoostWhenOver(found);
  return produced;
}

int BuildingsController::ProduceResources(const std::string& id) {
  Found found = Find(id);
  if (!found) return 0;
  ProductionLevel level(*found.building, *found.type);
  int refusal = 0;
  if (!found.type->produce_when_full) {
    refusal = ErrorCodes::BuildingsInvalidOperation;
  } else if (IsUnfinished(*found.building)) {
    refusal = ErrorCodes::BuildingStateInvalid;
  } else if (level.hourly <= 0) {
    refusal = ErrorCodes::BuildingsNoProduction;
  }
  // Refuse answers false, which turns into 0 units here.
  if (refusal) return Refuse(refusal, found);
  std::optional<int> produced = Produce(found);
  Succeed(found, {{level.resource, produced ? level.hourly : 0}});
  return produced.value_or(0);
}

int BuildingsController::ProduceCombinedResources(const std::string& id) {
  // The unfinished state is refused by the lookup itself, before the template is asked for.
  Found found = FindUnless(&IsUnfinished, id);
  if (!found) return 0;
  ProductionLevel level(*found.building, *found.type);
  if (level.hourly <= 0) return Refuse(ErrorCodes::BuildingsNoProduction, found);
  if (found.type->produce_when_full) return Refuse(ErrorCodes::BuildingsInvalidOperation, found);
  std::optional<int> produced = Produce(found);
  Succeed(found, {{level.resource, produced.value_or(level.hourly)}});
  return produced.value_or(0);
}

int BuildingsController::ProduceByKind(const std::string& id) {
  Found found = Find(id);
  if (!found) return 0;
  // Only an unknown building or template is refused here; the chosen method looks the building up
  // again and makes its own checks.
  return found.type->produce_when_full ? ProduceResources(id) : ProduceCombinedResources(id);
}

int BuildingsController::CollectResources(const std::string& id) {
  Found found = Find(id);
  if (!found) return 0;
  auto [building, type] = found;
  ProductionLevel level(*building, *type);
  // Taken out and emptied in one step, so the same units can't be collected twice.
  int amount = std::exchange(building->storedResources, 0);
  std::int64_t filled = amount;
  // Read before the amount is stored below; afterwards it would be counted twice.
  if (!type->produce_when_full) filled += resources.Get(level.resource);
  // A full store restarts the clock, or the time that piled up while it was full would refill it
  // at once. With a store of 100, collecting 100 from a building of its own store restarts it,
  // collecting 60 keeps the waiting time.
  if (filled >= level.storage) RestartProduction(*building);
  resources.Store(level.resource, amount);
  Succeed(found, {{level.resource, amount}});
  return amount;
}

int BuildingsController::RemoveResources(const std::string& id, int amount) {
  Found found = Find(id);
  if (!found) return 0;
  // Held between 0 and what is stored: asking for 50 of 30 removes 30, a negative amount removes
  // nothing. The record shows it as a negative number.
  int removed = std::min(found.building->storedResources, std::max(amount, 0));
  found.building->storedResources -= removed;
  Succeed(found, {{ProductionLevel(*found.building, *found.type).resource, -removed}});
  return removed;
}

bool BuildingsController::UpdateLastProductionTime(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  ProductionLevel level(*found.building, *found.type);
  if (level.hourly <= 0) return Refuse(ErrorCodes::BuildingsNoProduction, found);
  RestartProduction(*found.building);
  Succeed(found, {{level.resource, level.hourly}});
  return true;
}

int BuildingsController::CalculateMaxCapacity(const std::string& resource) const {
  std::int64_t capacity = 0;
  for (const auto& [id, building] : buildings_data) {
    const BuildingStaticModel* type = GetTemplate(building->templateId);
    if (!type || building->level < 0) continue;
    ProductionLevel level(*building, *type);
    // Only buildings with an hourly rate of 0 count as stores. Two stores of 500 and 1000 beside a
    // producer that holds 200 give 1500.
    if (level.resource == resource && level.hourly == 0) capacity += level.storage;
  }
  return Limited(capacity);
}

int BuildingsController::CalculateRefundLimit(const std::string& resource) const {
  const kernel::ResourceStaticModel* definition = resources.GetDefinition(resource);
  // The larger of the two applies: stores for 300 and a granted 1000 give 1000. The largest int
  // serves as no limit.
  return definition ? std::max(CalculateMaxCapacity(resource), definition->min_warehouse_capacity)
                    : std::numeric_limits<int>::max();
}

int BuildingsController::CalculateCurrentAmount(const std::string& resource) const {
  std::int64_t amount = 0;
  for (const auto& [id, building] : buildings_data) {
    const BuildingStaticModel* type = GetTemplate(building->templateId);
    if (!type) continue;
    int level = NearestIndex(type->resource_storage, building->level);
    if (EntryAt(type->resource_produced, level) == resource) amount += building->storedResources;
  }
  return Limited(amount);
}

// Boosts

bool BuildingsController::BoostProduction(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  auto [building, type] = found;
  // Goes by the flag, not by the time: a boost that has run out still refuses a new one until
  // UpdateBoostState or Produce clears it.
  if (building->bIsBoosted == 1) return Refuse(ErrorCodes::BuildingsInvalidOperation, found);
  int level = NearestIndex(type->resource_production, building->level);
  Cost cost{resources.GetPremiumId(), EntryAt(type->boost_cost, level)};
  // Spending is the check, and the boost is marked only once it has succeeded.
  if (!resources.Spend(cost.resource, cost.amount)) {
    return Refuse(ErrorCodes::BuildingsNoResources, found);
  }
  building->bIsBoosted = 1;
  building->boostStartTime = time;
  Succeed(found, {cost});
  return true;
}

bool BuildingsController::UpdateBoostState(const std::string& id) {
  Found found = Find(id);
  if (!found) return false;
  // Brings the flag up to date first, as the answer below is read from it.
  EndBoostWhenOver(found);
  Succeed(found);
  return found.building->bIsBoosted == 1;
}

void BuildingsController::EndBoostWhenOver(const Found& found) const {
  std::int64_t end = std::int64_t{found.building->boostStartTime} + found.type->boost_duration;
  // The last second still belongs to the boost: started at 100 for 60 seconds, it holds at 160 and
  // ends at 161. A construction ends it in any case.
  if (end < time || found.building->bIsBuilding == 1) found.building->bIsBoosted = 0;
}

int BuildingsController::CalculateRemainingBoostTime(const std::string& id) {
  Found found = Find(id);
  if (!found) return 0;
  std::int64_t end = std::int64_t{found.building->boostStartTime} + found.type->boost_duration;
  // Never negative: started at 100 for 60 seconds, it gives 30 at time 130 and 0 from 160 on.
  return Limited(std::max<std::int64_t>(end - time, 0));
}

}  // namespace ambervine::rules
