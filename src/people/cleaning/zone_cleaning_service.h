#pragma once

#include <string>
#include <vector>

#include "engine/objects/scene_object.h"

namespace ambervine::people {

/// The dirt of the dining room, and who removes it. Elements are the seats of tables.
class IZoneCleaningService {
 public:
  virtual ~IZoneCleaningService() = default;
  /// Clean at first.
  virtual void RegisterElement(const std::string& /*elementId*/, const std::string& /*ownerId*/,
                               const std::string& /*type*/) {}
  virtual bool IsElementDirty(const std::string& /*elementId*/) const { return false; }
  virtual std::vector<std::string> GetDirtyElementsIDs(const std::string& /*zoneId*/) const {
    return {};
  }
  /// The bar of the work follows the binding point.
  virtual void StartCleaning(const std::string& /*elementId*/, Ref<SceneObject> /*bindingPoint*/) {}
  virtual void ForceSetDirty(const std::string& /*elementId*/) {}
  /// By the element's probability. Answers whether it is dirty now.
  virtual bool TrySetDirty(const std::string& /*elementId*/) { return false; }
  virtual void SetElementPosition(const std::string& /*elementId*/, Ref<SceneObject> /*place*/) {}
  /// As a save says.
  virtual void SetElementAsDirty(const std::string& /*elementId*/) {}
};

}  // namespace ambervine::people
