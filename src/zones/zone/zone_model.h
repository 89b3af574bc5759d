#pragma once

#include <memory>
#include <string>

#include "engine/records/record.h"
#include "zones/zone/zone_static_model.h"

namespace ambervine::zones {

/// The state of one zone of the city.
class ZoneModel {
 public:
  static constexpr int NOT_BUILT_LEVEL = 0;

  ZoneModel(std::string id, const ZoneStaticModel& staticModel)
      : id(std::move(id)), staticModel(staticModel) {}
  virtual ~ZoneModel() = default;

  const std::string id;
  const ZoneStaticModel& staticModel;
  int level = NOT_BUILT_LEVEL;
  bool readyToCompleteBuild = false;  // built, and waiting for the player

  float GetBuildDuration(int forLevel) const {
    return GetValueFromArray(staticModel.buildDuration, forLevel);
  }
  virtual float GetJobDuration(int forLevel) const {
    return GetValueFromArray(staticModel.jobDuration, forLevel);
  }
};

struct BuildJobSaveModel {
  float duration = 0;
  float timeElapsed = 0;
  int speedLevel = 0;
};
RECORD(BuildJobSaveModel);

/// What is saved of a zone. Kinds of zones derive their own.
struct ZoneSaveModel {
  virtual ~ZoneSaveModel() = default;
  std::string id;
  std::string templateId;
  int level = 0;
  bool readyToCompleteBuild = false;
  std::unique_ptr<BuildJobSaveModel> buildJob;  // while something is built
};
RECORD(ZoneSaveModel);

}  // namespace ambervine::zones
