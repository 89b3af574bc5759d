#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"

namespace ambervine {
class Scenes;
struct PeopleRecord;
struct PersonLook;
}  // namespace ambervine
namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::people {

struct ManagerGameStaticModel;

struct ManagersConstants {
  // Types: what a manager is good for.
  static constexpr const char* OFFLINE_TYPE = "OFFLINE";  // seconds
  static constexpr const char* NO_ADS_TYPE = "NO_ADS";
  static constexpr const char* MONEY_TYPE = "MONEY";
  static constexpr const char* CONVERTER_SPEED_TYPE = "CONVERTER_SPEED";
  static constexpr const char* STORAGE_AMOUNT_TYPE = "STORAGE_AMOUNT";  // units
  static constexpr const char* PATCH_GENERATION_TYPE = "PATCH_GENERATION";
  static constexpr const char* FISHING_PATCH_GENERATION_TYPE = "FISHING_PATCH_GENERATION";
  static constexpr const char* MONEY_VIP_TYPE = "MONEY_VIP";
  static constexpr const char* EVENT_POINTS_TYPE = "EVENT_POINTS";
  // Managers who leave when an event begins anew.
  static constexpr const char* EVENT_OFFLINE_ID = "EVENT_OFFLINE";
  static constexpr const char* EVENT_MONEY_ID = "EVENT_MONEY";
  static constexpr const char* EVENT_POINTS_ID = "EVENT_POINTS";
};

struct ManagerServicePersistentModel {
  std::vector<std::string> unlockedManagers;  // in the order of hiring
};
RECORD(ManagerServicePersistentModel);

/// The same person everywhere.
PersonLook ManagerLook(const PeopleRecord& people, const std::string& managerId);

/// A manager's figure in the city. Its object has the manager's id as name.
class ManagerViewData final : public Component {
 public:
  /// Somebody who stands there once he is hired.
  static void AddTo(SceneObject& parent, const std::string& id, const Vector3& place);
  Ref<SceneObject> lockedObject, unlockedObject;
  void Show(bool isUnlocked);
};

/// The managers that the player owns. They are bought, and stay.
class IManagersSystem {
 public:
  virtual ~IManagersSystem() = default;
  /// Shows the figures of the city, once that is there.
  virtual void InitializeScene() {}
  /// Does nothing for one that is owned already, or that the game data lack.
  virtual void HireManager(const std::string& /*id*/) {}
  virtual void FireManager(const std::string& /*id*/) {}
  virtual bool HasManager(const std::string& /*id*/) const { return false; }
  virtual std::string GetManagerType(const std::string& /*id*/) const { return {}; }
  virtual float GetManagerValue(const std::string& /*id*/) const { return 0; }
  // Of one type: of those that are owned, and of all that there are.
  virtual float GetUnlockedManagerBonusByType(const std::string& /*type*/) const { return 0; }
  virtual int GetUnlockedManagerCountByType(const std::string& /*type*/) const { return 0; }
  virtual float GetManagerMaxBonusByType(const std::string& /*type*/) const { return 0; }
  virtual int GetManagerMaxCountByType(const std::string& /*type*/) const { return 0; }
};

class ManagersSystem final : public core::IGameService,
                             public core::ISavePart,
                             public IManagersSystem {
 public:
  void Initialize() override { _unlocked.clear(); }
  void Dispose() override;
  void InitializeScene() override;
  void HireManager(const std::string& id) override;
  void FireManager(const std::string& id) override;
  bool HasManager(const std::string& id) const override;
  std::string GetManagerType(const std::string& id) const override;
  float GetManagerValue(const std::string& id) const override;
  float GetUnlockedManagerBonusByType(const std::string& type) const override;
  int GetUnlockedManagerCountByType(const std::string& type) const override;
  float GetManagerMaxBonusByType(const std::string& type) const override;
  int GetManagerMaxCountByType(const std::string& type) const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  void Show(const std::string& id) const;

  std::vector<std::string> _unlocked;
  std::map<std::string, Ref<ManagerViewData>> _views;
  Inject<kernel::GameTable<ManagerGameStaticModel>> _managers{"managers"};
  Inject<Scenes> _scenes;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<shell::IGameRoot> _game;
};

/// What the owned managers do for the city in which the player is: those of events only count in
/// the cities of events, the others elsewhere.
class IAmbervineManagerMultipliersService {
 public:
  virtual ~IAmbervineManagerMultipliersService() = default;
  virtual int GetTotalExtraOfflineTime() const { return 0; }  // seconds
  virtual int GetMaxExtraOfflineTime() const { return 0; }
  virtual float GetTotalProfitsMultiplier() const { return 1; }
  /// 0 outside of an event.
  virtual float GetEventPointsMultiplier() const { return 0; }
  virtual float GetTotalConvertersSpeedMultiplier() const { return 1; }
  virtual int GetBaseStorageAmount() const { return 0; }  // units
  virtual float GetPatchGenerationMultiplier() const { return 1; }
  virtual float GetFishingPatchGenerationMultiplier() const { return 1; }
  virtual float GetMoneyVipMultiplier() const { return 1; }
};

class AmbervineManagerMultipliersService final : public IAmbervineManagerMultipliersService {
 public:
  int GetTotalExtraOfflineTime() const override;
  int GetMaxExtraOfflineTime() const override;
  float GetTotalProfitsMultiplier() const override;
  float GetEventPointsMultiplier() const override;
  float GetTotalConvertersSpeedMultiplier() const override;
  int GetBaseStorageAmount() const override;
  float GetPatchGenerationMultiplier() const override;
  float GetFishingPatchGenerationMultiplier() const override;
  float GetMoneyVipMultiplier() const override;

 private:
  float Sum(const std::string& type, bool onlyHired) const;
  Inject<kernel::GameTable<ManagerGameStaticModel>> _managers{"managers"};
  Inject<IManagersSystem> _managersSystem;
  Inject<world::CitySystem> _citySystem;
};

}  // namespace ambervine::people
