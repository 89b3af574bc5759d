/*
 * Keeps the templates and buildings of a town, answers what may be built and with which costs and
 * workers, and writes the result of each command. A building record names its template by id, and
 * Find joins the two into the pair that the commands for constructions and production work on. The
 * count per template is kept beside the buildings and has to change with them. Refuse and Succeed
 * replace lastOperation as a whole, so it describes only the latest result. Templates belong in
 * place before buildings are used, since a building without one is refused by Find.
 */
#include "rules/buildings/buildings_controller.h"

#include <algorithm>
#include <cstdint>

#include "engine/records/json.h"
#include "kernel/server/error_codes.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using kernel::BuildingDynamicModel;
using kernel::BuildingStaticModel;
using kernel::ErrorCodes;

// What the town consists of

void BuildingsController::Init(std::string_view buildingsJson) {
  // The whole list is parsed before the first entry is stored, which is why a parse error leaves
  // the templates alone.
  for (auto& type : FromJson<std::vector<BuildingStaticModel>>(buildingsJson)) {
    // Sets the count back to 0 even when buildings of this type are present, so Init belongs
    // before SetData.
    buildings_type_quantities[type.id] = 0;
    buildings_templates[type.id] = std::make_shared<BuildingStaticModel>(type);
  }
}

void BuildingsController::SetTemplates(const Templates& templates) {
  for (const auto& [key, type] : templates) {
    // Filed under the template's own id, not under the key it came with. A template with the same
    // id is replaced, a null one is skipped, and counts stay as they are.
    if (type) buildings_templates[type->id] = type;
  }
}

void BuildingsController::SetData(const Data& buildings) {
  for (const auto& [key, building] : buildings) {
    // The first record with an id wins, also within the same table. Skipping repeats keeps the
    // count from rising twice for one building.
    if (!building || GetData(building->id)) continue;
    buildings_data[building->id] = building;
    ++buildings_type_quantities[building->templateId];
  }
}

void BuildingsController::Clear() {
  // Has to come first: ClearData walks the templates to learn which counts to erase, and would
  // find none after ClearTemplates.
  ClearData();
  ClearTemplates();
}

void BuildingsController::ClearData() {
  buildings_data.clear();
  for (const auto& [id, type] : buildings_templates) buildings_type_quantities.erase(id);
}

const BuildingStaticModel* BuildingsController::GetTemplate(const std::string& id) const {
  // Find gives a pointer to the stored shared_ptr, or null. The caller gets a plain pointer that
  // the table goes on owning.
  const auto* found = buildings_templates.Find(id);
  return found ? found->get() : nullptr;
}

BuildingDynamicModel* BuildingsController::GetData(const std::string& id) const {
  const auto* found = buildings_data.Find(id);
  return found ? found->get() : nullptr;
}

int BuildingsController::QuantityOf(const std::string& templateId) const {
  // Looked up without adding an entry; a type that was never counted gives 0.
  const int* quantity = buildings_type_quantities.Find(templateId);
  return quantity ? *quantity : 0;
}

std::string BuildingsController::TemplatesList() const {
  std::string list = "[";
  // Each id is followed by a comma, the last one too: templates a and b give "[a,b,]".
  for (const auto& [id, type] : buildings_templates) list += id + ",";
  return list + "]";
}

// What may be built

bool BuildingsController::IsValidId(const std::string& id) {
  // One ASCII letter anywhere is enough: "12a" passes, "12" and an empty id don't.
  return std::any_of(id.begin(), id.end(),
                     [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); });
}

bool BuildingsController::CanBeBuiltByQuantity(const std::string& templateId) const {
  const BuildingStaticModel* type = GetTemplate(templateId);
  const BuildingDynamicModel* main = GetData(main_building_id);
  if (!type || !main) return false;
  const std::vector<int>& most = type->max_per_main_building_level;
  // The main building's level picks the limit. With limits 1, 2, 3 and a main building at level 1
  // the limit is 2, so a second building is allowed and a third is not. Buildings still under
  // construction count too.
  return QuantityOf(templateId) < EntryAt(most, NearestIndex(most, main->level));
}

int BuildingsController::GetMainBuildingRequirement(const std::string& templateId,
                                                    int level) const {
  const BuildingStaticModel* type = GetTemplate(templateId);
  if (!type) return 0;
  const std::vector<int>& required = type->main_building_requeriment;
  return EntryAt(required, NearestIndex(required, level));
}

bool BuildingsController::CanBeBuiltByLevel(const std::string& templateId, int level) const {
  const BuildingDynamicModel* main = GetData(main_building_id);
  // Without a main building the answer is no, whatever the requirement. If the entries are 0 and
  // 2, level 1 needs a main building at level 2.
  return main && main->level >= GetMainBuildingRequirement(templateId, level);
}

bool BuildingsController::CanBeBuiltByResources(const std::string& templateId, int level) const {
  const BuildingStaticModel* type = GetTemplate(templateId);
  if (!type) return false;
  Costs costs = CostsOf(*type, level);
  return std::all_of(costs.begin(), costs.end(), [this](const Cost& cost) {
    return resources.Get(cost.resource) >= cost.amount;
  });
}

bool BuildingsController::HasEnoughResources(const std::string& resource, int amount) const {
  return resource == "none" || resources.Get(resource) >= amount;
}

BuildingsController::Costs BuildingsController::CostsOf(const BuildingStaticModel& type,
                                                        int level) {
  // Returns two entries whatever the template holds, which HoldsCosts relies on when it compares
  // the first with the second. An empty resource id becomes "none", so that later checks see one
  // marker for an unused slot.
  auto cost = [level](const std::vector<std::string>& ids, const std::vector<int>& amounts) {
    std::string id = EntryAt(ids, level);
    return Cost{id.empty() ? "none" : id, EntryAt(amounts, level)};
  };
  return {cost(type.build_resource_1, type.build_cost_1),
          cost(type.build_resource_2, type.build_cost_2)};
}

bool BuildingsController::HoldsCosts(const BuildingStaticModel& type, int level) const {
  Costs costs = CostsOf(type, level);
  // Both may be of one resource.
  if (costs[0].resource == costs[1].resource) {
    // Costs of 300 and 200 of one resource need 500. Checked one by one, 400 would satisfy both
    // and the second spending would fall short.
    return HasEnoughResources(costs[0].resource,
                              Limited(std::int64_t{costs[0].amount} + costs[1].amount));
  }
  return std::all_of(costs.begin(), costs.end(), [this](const Cost& cost) {
    return HasEnoughResources(cost.resource, cost.amount);
  });
}

// Workers

bool BuildingsController::RequiresWorker(const std::string& templateId) const {
  const BuildingStaticModel* type = GetTemplate(templateId);
  return type && type->worker_required != "none";
}

// Without the capacity check only the warehouse counts, and no record is written. With it, a full
// use of capacity is refused even when a worker is still held.
bool BuildingsController::IsWorkerAvailable(const std::string& workerId, bool checksCapacity) {
  int held = resources.Get(workerId);
  if (!checksCapacity) return held > 0;
  int used = CalculateWorkersInUse(workerId), capacity = CalculateWorkerCapacity(workerId);
  if (used < capacity) return held > 0;
  Refuse(ErrorCodes::BuildingsMaxWorkersUsed, "", "");
  // Refuse has just replaced lastOperation, so the message must be added after it or it would be
  // lost.
  lastOperation->message = "There are " + std::to_string(used) + "/" + std::to_string(capacity) +
                           " workers being used, so no more workers can be used. "
                           "(Workers in resources = " +
                           std::to_string(held);
  return false;
}

int BuildingsController::CalculateWorkersInUse(const std::string& workerId) const {
  // Counted from the constructions that are running, not from a stored number, so it follows
  // bIsBuilding by itself.
  return static_cast<int>(
      std::count_if(buildings_data.begin(), buildings_data.end(), [&](const auto& entry) {
        const BuildingStaticModel* type = GetTemplate(entry.second->templateId);
        return type && entry.second->bIsBuilding == 1 && type->worker_required == workerId;
      }));
}

int BuildingsController::CalculateWorkerCapacity(const std::string& workerId) const {
  std::int64_t capacity = 0;
  for (const auto& [id, building] : buildings_data) {
    const BuildingStaticModel* type = GetTemplate(building->templateId);
    // A house in its first construction offers nothing yet; one that is being raised further still
    // counts with its present level.
    if (!type || building->level < 0) continue;
    int level = NearestIndex(type->resource_storage, building->level);
    if (EntryAt(type->resource_produced, level) != workerId) continue;
    // A building is a house for this worker when the worker is what it produces, and its storage
    // is the number of places. Two houses storing 1 and 2 give 3.
    capacity += EntryAt(type->resource_storage, level);
  }
  return Limited(capacity);
}

// How operations end

BuildingsController::Found BuildingsController::Find(const std::string& id) {
  return FindUnless(nullptr, id);
}

BuildingsController::Found BuildingsController::FindUnless(
    bool (*isRefused)(const BuildingDynamicModel&), const std::string& id) {
  // The order is fixed: missing building, refused state, missing template. A null predicate skips
  // the second step, which is how Find uses it.
  BuildingDynamicModel* building = GetData(id);
  if (!building) {
    Refuse(ErrorCodes::BuildingsInvalidInstanceId, id, "");
    return {};
  }
  if (isRefused && isRefused(*building)) {
    Refuse(ErrorCodes::BuildingStateInvalid, id, building->templateId);
    return {};
  }
  const BuildingStaticModel* type = GetTemplate(building->templateId);
  if (!type) {
    Refuse(ErrorCodes::BuildingsInvalidTemplateId, id, building->templateId);
    return {};
  }
  return {building, type};
}

bool BuildingsController::Refuse(int errorCode, const std::string& id,
                                 const std::string& templateId) {
  lastOperation = RefusalOf(errorCode, time, id, templateId);
  return false;
}

bool BuildingsController::Refuse(int errorCode, const Found& found) {
  return Refuse(errorCode, found.building->id, found.building->templateId);
}

void BuildingsController::Succeed(const std::string& id, const std::string& templateId,
                                  const Costs& moved, int xp) {
  // Built apart and moved in at the end, so ids that refer to strings inside the old lastOperation
  // can still be read while it is filled.
  BuildingOperationRecord record;
  record.time = time;
  record.success = true;
  record.errorCode = ErrorCodes::BuildingsNone;
  record.buildingDataId = id;
  record.buildingTemplateId = templateId;
  for (const Cost& cost : moved) {
    // The two lists run in parallel: an amount belongs to the resource at the same position.
    record.resources.push_back(cost.resource);
    record.amounts.push_back(cost.amount);
  }
  record.xp = xp;
  lastOperation = std::move(record);
}

void BuildingsController::Succeed(const Found& found, const Costs& moved, int xp) {
  Succeed(found.building->id, found.building->templateId, moved, xp);
}

}  // namespace ambervine::rules
