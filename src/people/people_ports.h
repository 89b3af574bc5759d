#pragma once

#include "core/game/game_service.h"
#include "engine/records/value.h"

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

class IOrdersSystem {
 public:
  virtual ~IOrdersSystem() = default;
  virtual void UpdateProductsAvailable() {}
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
