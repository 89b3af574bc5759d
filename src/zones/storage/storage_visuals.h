#pragma once

#include <string>

#include "engine/objects/scene_object.h"

namespace ambervine::zones {

/// Shows by a model how much lies somewhere: on a waiter's tray, on a guest's place at the table.
class IStorageVisualsSystem {
 public:
  virtual ~IStorageVisualsSystem() = default;
  /// Answers the id of the new visual; -1 for an unknown type of controller. There is "default".
  virtual int Create(Ref<SceneObject> parent, const std::string& controllerType) = 0;
  /// The type is that of the models: "TRAY", "TABLE".
  virtual void RefreshStorageVisual(int id, const std::string& visualType, int count) = 0;
  virtual void Remove(int id) = 0;
};

}  // namespace ambervine::zones
