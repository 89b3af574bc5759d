/*
 * Adds what workers contribute to a building's production. The two operations differ only in the
 * controller method that they hand to ProduceWith, which lets the controller produce first, then
 * tops up the store with the workers' share and answers how far the store has risen.
 */
#include "rules/rooms/room_operations.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "rules/buildings/buildings_controller.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using Production = int (BuildingsController::*)(const std::string&);

static int ProduceWith(std::span<const Worker> workers, BuildingsController& controller,
                       const std::string& buildingId, Production produce) {
  if (buildingId.empty()) return 0;
  kernel::BuildingDynamicModel* building = controller.GetData(buildingId);
  if (!building) return -1;
  if (building->bIsBuilding == 1 || building->level < 0) return 0;
  // Read before the controller produces, because the answer is the whole rise of the store and not
  // just the workers' part.
  int before = building->storedResources;
  int produced = (controller.*produce)(buildingId);
  double factor = 0;
  for (const Worker& worker : workers) factor += worker.production_boost_factor;
  const kernel::BuildingStaticModel* type = controller.GetTemplate(building->templateId);
  if (!type) return -1;
  // A player who has more than fits produces less than nothing; workers don't add to that.
  int extra = produced > 0 ? Limited(std::floor(factor * produced)) : 0;
  int capacity =
      EntryAt(type->resource_storage, NearestIndex(type->resource_production, building->level));
  // The sum is made in 64 bits, so it can't overflow before it is cut to the capacity. With 10 in
  // store before, 21 just added and factors of 0.5 and 0.25, extra is floor(15.75) = 15; a
  // capacity of 40 cuts 46 to 40, and the answer is 30.
  building->storedResources =
      Limited(std::min<std::int64_t>(capacity, std::int64_t{building->storedResources} + extra));
  return building->storedResources - before;
}

int RoomOperations::ProduceResources(BuildingsController& controller, const std::string& buildingId,
                                     std::span<const Worker> workers) {
  return ProduceWith(workers, controller, buildingId, &BuildingsController::ProduceResources);
}

int RoomOperations::ProduceResourcesCombined(BuildingsController& controller,
                                             const std::string& buildingId,
                                             std::span<const Worker> workers) {
  return ProduceWith(workers, controller, buildingId,
                     &BuildingsController::ProduceCombinedResources);
}

}  // namespace ambervine::rules
