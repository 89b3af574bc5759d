#pragma once

#include <string>

#include "core/game/game_service.h"
#include "engine/records/value.h"

namespace ambervine::production {

// What the world root and the save document use of the production. A port does nothing until its
// owner binds the real one.

struct IOvenGameService : core::IGameService {};
struct IDeliveryGameService : core::IGameService {};
struct IItemInventoryGameService : core::IGameService {};
struct IWaterGameService : core::IGameService {};
struct IConvertersGameService : core::IGameService {};
struct IGardenGameService : core::IGameService {};
struct ISuppliersGameService : core::IGameService {};
struct ITransfersGameService : core::IGameService {};

class IngredientUnlockedCheckUseCases {
 public:
  virtual ~IngredientUnlockedCheckUseCases() = default;
  virtual void CheckIngredientAvailability(const std::string& /*zoneId*/, int /*level*/) {}
};

class IOvenSaveService {
 public:
  virtual ~IOvenSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
  virtual void PostLoad() {}
};
class ISuppliersSaveService {
 public:
  virtual ~ISuppliersSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};
class IWaterPersistenceSystem {
 public:
  virtual ~IWaterPersistenceSystem() = default;
  virtual Value GenerateDefaultPersistentData() const { return {}; }
  virtual Value GeneratePersistentData() const { return {}; }
  virtual void LoadPersistentData(const Value&) {}
};

}  // namespace ambervine::production
