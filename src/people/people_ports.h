#pragma once

#include <string>
#include <vector>

#include "engine/objects/scene_object.h"
#include "people/orders/orders_system.h"

namespace ambervine::people {

// What other domains use of the people. A port does nothing
// until its owner binds the real one.

class IManagersSystem {
 public:
  virtual ~IManagersSystem() = default;
  virtual void InitializeScene() {}
};

/// The dirt of the service floor, and who removes it. Elements are the seats of tables and the
/// like.
class IZoneCleaningService {
 public:
  virtual ~IZoneCleaningService() = default;
  virtual void RegisterElement(const std::string& /*elementId*/, const std::string& /*ownerId*/,
                               const std::string& /*type*/) {}
  virtual bool IsElementDirty(const std::string& /*elementId*/) const { return false; }
  virtual std::vector<std::string> GetDirtyElementsIDs(const std::string& /*zoneId*/) const {
    return {};
  }
  virtual void StartCleaning(const std::string& /*elementId*/, Ref<SceneObject> /*bindingPoint*/) {}
  virtual void ForceSetDirty(const std::string& /*elementId*/) {}
  /// By the element's probability.
  virtual bool TrySetDirty(const std::string& /*elementId*/) { return false; }
  virtual void SetElementPosition(const std::string& /*elementId*/, Ref<SceneObject> /*place*/) {}
  virtual void SetElementAsDirty(const std::string& /*elementId*/) {}
};

}  // namespace ambervine::people
