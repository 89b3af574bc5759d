#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/table.h"
#include "kernel/data/records/player_records.h"
#include "rules/buildings/building_operation_record.h"
#include "rules/resources/resources_warehouse.h"

namespace ambervine::rules {

/// The rules of a town: what may be built, what that costs, when it is finished and what it yields.
/// Plain state, so that the same commands at the same times end the same on both sides of a
/// connection. Before a command set the time and the amounts of the resources.
///
/// `lastOperation` tells how a command ended. One that is refused changes nothing else; a step of
/// another command leaves no record of its own.
class BuildingsController {
 public:
  using Templates = Table<std::string, std::shared_ptr<kernel::BuildingStaticModel>>;
  using Data = Table<std::string, std::shared_ptr<kernel::BuildingDynamicModel>>;

  Templates buildings_templates;
  Data buildings_data;  // the very records that were given
  Table<std::string, int> buildings_type_quantities;
  std::string main_building_id = "MAIN_BUILDING";  // its level opens the others
  int time = 0;                                    // seconds
  ResourcesWarehouse resources;
  std::optional<BuildingOperationRecord> lastOperation;

  /// Takes templates from a JSON list. Throws `JsonError`, and then has changed nothing.
  void Init(std::string_view buildingsJson);
  void SetTemplates(const Templates& templates);
  /// Takes the buildings whose ids are new.
  void SetData(const Data& buildings);
  void Clear();
  void ClearTemplates() { buildings_templates.clear(); }
  void ClearData();
  /// Leaves the quantities as they are; see `Destroy`.
  void RemoveData(const std::string& id) { buildings_data.erase(id); }
  void UpdateTime(int now) { time = now; }

  // Null when there is none.
  const kernel::BuildingStaticModel* GetTemplate(const std::string& id) const;
  kernel::BuildingDynamicModel* GetData(const std::string& id) const;
  int QuantityOf(const std::string& templateId) const;
  std::string TemplatesList() const;

  // What may be built. Levels are those to be reached: 0 is the first construction.
  static bool IsValidId(const std::string& id);
  bool IsIdAvailable(const std::string& id) const { return !GetData(id); }
  bool CanBeBuiltByQuantity(const std::string& templateId) const;
  bool CanBeBuiltByLevel(const std::string& templateId, int level) const;
  bool CanBeBuiltByResources(const std::string& templateId, int level) const;
  int GetMainBuildingRequirement(const std::string& templateId, int level) const;
  /// "none" always suffices.
  bool HasEnoughResources(const std::string& resource, int amount) const;

  // A construction may hold a worker: one unit of a resource.
  bool RequiresWorker(const std::string& templateId) const;
  /// With the check, all workers that the houses hold may be in use: a refusal.
  bool IsWorkerAvailable(const std::string& workerId, bool checksCapacity = false);
  int CalculateWorkersInUse(const std::string& workerId) const;
  int CalculateWorkerCapacity(const std::string& workerId) const;
  void UseWorker(const std::string& workerId) { resources.Spend(workerId, 1); }
  void FreeWorker(const std::string& workerId) { resources.Store(workerId, 1); }

  // Constructions. The level chooses the price and the duration; a building always rises by one.
  bool Create(const std::string& id, const std::string& templateId, bool spendResources = true);
  bool Build(const std::string& id, int level, bool spendResources = true);
  bool FinishBuild(const std::string& id);
  /// Gives the costs back, also those of a free construction. A first construction is removed.
  bool CancelBuild(const std::string& id);
  bool Destroy(const std::string& id);
  /// From one second after the end on.
  bool CheckBuildCompletion(const std::string& id);
  /// In seconds; -1 for an unknown building.
  int CalculateBuildRemainingTime(const std::string& id, int level);

  // The same at once, for the premium resource. These need no free worker.
  bool CreateInstantly(const std::string& id, const std::string& templateId,
                       bool spendResources = true);
  bool BuildInstantly(const std::string& id, int level, bool spendResources = true);
  bool FinishBuildInstantly(const std::string& id, bool spendResources = true);
  // What that costs; -1 for what is unknown.
  int CalculateCreatePremiumCost(const std::string& templateId);
  int CalculateBuildPremiumCost(const std::string& id, int level);
  int CalculateFinishPremiumCost(const std::string& id, int level);

  // Production. Each answers how many units it moved.
  /// For buildings that fill a store of their own (`produce_when_full`).
  int ProduceResources(const std::string& id);
  /// For the others, which count what the player has against their store. Negative when the player
  /// has more than fits.
  int ProduceCombinedResources(const std::string& id);
  /// The one of the two that fits the building, before something is collected there.
  int ProduceByKind(const std::string& id);
  int CollectResources(const std::string& id);
  int RemoveResources(const std::string& id, int amount);
  /// Forgets what was produced since the last call.
  bool UpdateLastProductionTime(const std::string& id);
  /// What finished stores hold of a resource at most.
  int CalculateMaxCapacity(const std::string& resource) const;
  /// Where refunds stop: there, or at what its definition grants. Without one they don't.
  int CalculateRefundLimit(const std::string& resource) const;
  /// What waits in the buildings that produce it.
  int CalculateCurrentAmount(const std::string& resource) const;

  bool BoostProduction(const std::string& id);
  /// Ends a boost that is over. Answers whether it goes on.
  bool UpdateBoostState(const std::string& id);
  int CalculateRemainingBoostTime(const std::string& id);

 private:
  struct Cost {
    std::string resource;
    int amount = 0;
  };
  using Costs = std::vector<Cost>;
  /// A building with its template, or nothing.
  struct Found {
    kernel::BuildingDynamicModel* building = nullptr;
    const kernel::BuildingStaticModel* type = nullptr;
    explicit operator bool() const { return type != nullptr; }
  };

  // Each answers nothing after a refusal.
  Found Find(const std::string& id);
  Found FindUnless(bool (*isRefused)(const kernel::BuildingDynamicModel&), const std::string& id);
  Found FindToBuild(const std::string& id, int level);
  const kernel::BuildingStaticModel* FindToCreate(const std::string& id,
                                                  const std::string& templateId);
  // Both answer false: nothing was done.
  bool Refuse(int errorCode, const std::string& id, const std::string& templateId);
  bool Refuse(int errorCode, const Found& found);
  void Succeed(const std::string& id, const std::string& templateId, const Costs& moved = {},
               int xp = 0);
  void Succeed(const Found& found, const Costs& moved = {}, int xp = 0);

  static Costs CostsOf(const kernel::BuildingStaticModel& type, int level);
  bool HoldsCosts(const kernel::BuildingStaticModel& type, int level) const;
  int PremiumPrice(const kernel::BuildingStaticModel& type, int level) const;
  int RemainingTime(const Found& found, int level) const;  // negative once it is over

  Found Add(const std::string& id, const std::string& templateId);
  void Remove(const std::string& id, const std::string& templateId);
  /// For a construction, after what was produced until then.
  void RestartClocks(const Found& found);
  /// Forgets what was produced and not handed out.
  void RestartProduction(kernel::BuildingDynamicModel& building) const;
  void StartConstruction(const Found& found, int level, bool spendResources);
  void CompleteConstruction(const Found& found);
  /// Puts what was produced since the last time into the building's store. None when that is
  /// nothing.
  std::optional<int> Produce(const Found& found);
  void EndBoostWhenOver(const Found& found) const;
};

}  // namespace ambervine::rules
