#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/records/record.h"

namespace ambervine::people {

/// How a person looks. All but the skin describe what is under the skin.
struct AmbervinePeopleVisualSaveModel {
  std::string skinColor;
  int gender = 0;  // an eGender
  std::string skinId;
  std::string groupId;
  std::string bodyId;
  std::vector<std::string> complementIds;
};
RECORD(AmbervinePeopleVisualSaveModel);

struct AmbervinePeopleSaveModel {
  virtual ~AmbervinePeopleSaveModel() = default;
  std::string peopleType;
  bool hasPosition = false;  // it was in the world
  Vector3 position{0, 0, 0};
  std::shared_ptr<AmbervinePeopleVisualSaveModel> visualSaveModel;
};
RECORD(AmbervinePeopleSaveModel);

}  // namespace ambervine::people
