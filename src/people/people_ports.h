#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/objects/scene_object.h"
#include "engine/records/value.h"
#include "people/orders/orders_system.h"

namespace ambervine::people {

// What the world root, the save document and other domains use of the people. A port does nothing
// until its owner binds the real one.

struct IPeopleGameService : core::IGameService {};
struct IEmployeesGameService : core::IGameService {};
struct IClientsGameService : core::IGameService {};
struct IWaitersGameService : core::IGameService {};
struct IEmployeeDraftGameService : core::IGameService {};
struct IVehiclesGameService : core::IGameService {};
struct IPremiumEmployeesGameService : core::IGameService {};
struct ICleaningGameService : core::IGameService {};
struct PeopleRandomizerGameUseCases : core::IGameService {};
struct IOrdersGameService : core::IGameService {
  virtual void UpdateProducts() {}
  virtual void PostLoad() {}
};
struct IManagersGameService : core::IGameService {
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

class IManagersSaveService {
 public:
  virtual ~IManagersSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};
class IEmployeesPersistenceService {
 public:
  virtual ~IEmployeesPersistenceService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
  virtual void PostLoad() {}
};
class IEmployeeDraftPersistenceService {
 public:
  virtual ~IEmployeeDraftPersistenceService() = default;
  virtual void LoadSaveModel(const Value&) {}
  virtual Value GenerateSaveModel() const { return {}; }
};
class IPremiumEmployeesSaveService {
 public:
  virtual ~IPremiumEmployeesSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};
class IClientsSaveService {
 public:
  virtual ~IClientsSaveService() = default;
  virtual void PostLoad() {}
};

}  // namespace ambervine::people
