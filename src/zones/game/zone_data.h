#pragma once

#include <optional>

#include "zones/zone/zone_model.h"

namespace ambervine::zones {

/// A row of the game data's zones.
struct AmbervineZoneStaticModel : ZoneStaticModel {
  std::string workerType;             // who works here
  std::string controllerType;         // the kind of zone; see `ZoneKinds`
  std::vector<float> buildCost;       // money, by the level that is built
  std::vector<float> buildTokenCost;  // research tokens, the same way
  float timeoutDuration = 0;
  std::string localizationKey;
  std::string uniqueLocalizationKey;
  bool initial = false;  // built by itself as soon as it can be
  std::string icon;
};
RECORD(AmbervineZoneStaticModel);

struct AmbervineZoneModel : ZoneModel {
  AmbervineZoneModel(std::string id, const AmbervineZoneStaticModel& data)
      : ZoneModel(std::move(id), data) {}

  const AmbervineZoneStaticModel& StaticModel() const {
    return static_cast<const AmbervineZoneStaticModel&>(staticModel);
  }

  int NextLevel() const { return level + 1; }
  bool IsMenuZone() const { return StaticModel().menuZone; }
  float GetBuildCost(int forLevel) const {
    return GetValueFromArray(StaticModel().buildCost, forLevel);
  }
  float GetBuildTokenCost(int forLevel) const {
    return GetValueFromArray(StaticModel().buildTokenCost, forLevel);
  }
  /// Each kind of zone has durations of its own for its jobs.
  float GetJobDuration(int) const override { return 0; }
};

struct EmployeeZoneModel : AmbervineZoneModel {
  using AmbervineZoneModel::AmbervineZoneModel;
};

struct WorkstationZoneModel : AmbervineZoneModel {
  using AmbervineZoneModel::AmbervineZoneModel;
  std::optional<int> WorkerId;
  bool HasWorker() const { return WorkerId.has_value(); }
  void AssignWorker(int workerId) { WorkerId = workerId; }
  void RemoveWorker() { WorkerId.reset(); }
};

}  // namespace ambervine::zones
