#pragma once

#include "generic/model/model.h"
#include "kernel/data/records/player_records.h"

namespace ambervine::generic {

/// What screens and quests ask of one of the player's buildings. The buildings' rules change its
/// record.
class Building final
    : public TemplateModel<kernel::BuildingStaticModel, kernel::BuildingDynamicModel> {
 public:
  using TemplateModel::TemplateModel;

  /// -1 until the first construction completes.
  int Level() const { return Data().level; }
  int StoredResources() const { return Data().storedResources; }
  int LastProductionTime() const { return Data().lastProductionTime; }
  int StartBuildTime() const { return Data().startBuildTime; }
  bool IsBuilding() const { return Data().bIsBuilding != 0; }
  bool IsBoosted() const { return Data().bIsBoosted != 0; }
  int BoostStartTime() const { return Data().boostStartTime; }

  const std::string& Name() const { return Template().name; }
  int Width() const { return Template().width; }
  int Height() const { return Template().height; }
  const std::string& Category() const { return Template().category; }
  const std::string& WorkerRequired() const { return Template().worker_required; }
  int MaxLevel() const { return static_cast<int>(Template().build_duration.size()) - 1; }
  int BoostDuration() const { return Template().boost_duration; }
  double BoostFactor() const { return Template().boost_factor; }

  // By level; one outside of the template's list reads its nearest entry.
  int GetBuildDuration(int level) const { return AtLevel(Template().build_duration, level); }
  int GetExperienceReward(int level) const { return AtLevel(Template().experience_reward, level); }
  int GetMainBuildingRequirement(int level) const {
    return AtLevel(Template().main_building_requeriment, level);
  }
  int GetMaxPerMainBuildingLevel(int mainBuildingLevel) const {
    return AtLevel(Template().max_per_main_building_level, mainBuildingLevel);
  }
  std::string GetResourceProduced(int level) const {
    return AtLevel(Template().resource_produced, level);
  }
  int GetResourceProduction(int level) const {
    return AtLevel(Template().resource_production, level);
  }
  int GetResourceStorage(int level) const { return AtLevel(Template().resource_storage, level); }
  int GetBoostCost(int level) const { return AtLevel(Template().boost_cost, level); }

  // A level has two cost slots, 0 and 1. Any other one, like a free one, takes "none".
  std::string GetBuildResource(int level, int slot) const;
  int GetBuildCost(int level, int slot) const;
};

}  // namespace ambervine::generic
