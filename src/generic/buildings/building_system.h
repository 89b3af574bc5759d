#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/analytics/events.h"
#include "engine/container/factory.h"
#include "generic/model/building.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/server/calls.h"
#include "kernel/user/user_controller.h"
#include "rules/buildings/buildings_controller.h"

namespace ambervine {
class Random;
class WallClock;
}  // namespace ambervine
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
class ServerTimeController;
}  // namespace ambervine::kernel

namespace ambervine::generic {

class Character;

/// The player's town. Each operation is done here at once, by the rules that the server has too,
/// and then told to the server. Nothing is taken back when that refuses: its records come with the
/// next reply, or with the next login.
///
/// Those that answer a code answer that of the rules: `BuildingsNone`, or why nothing was done.
/// Levels are those that a building has now.
class BuildingSystem : public kernel::IBuildingSystem {
 public:
  using Record = rules::BuildingOperationRecord;
  using BuildingPtr = std::shared_ptr<Building>;

  /// Takes the town from the game data. Once their models are registered; again after a login.
  void Init();
  /// Null for a building without a model.
  const std::vector<BuildingPtr>& buildings() const { return _buildings; }

  int Create(const std::string& id, const std::string& templateId, bool spendResources);
  int CreateInstantly(const std::string& id, const std::string& templateId, bool spendResources);
  int Build(const std::string& id, int level, bool spendResources);
  int BuildInstantly(const std::string& id, int level, bool spendResources);
  /// A first construction goes with all that was kept of it.
  int CancelBuild(const std::string& id);
  int FinishBuild(const std::string& id, bool spendResources);
  int FinishBuildInstantly(const std::string& id, bool spendResources);
  int BoostProduction(const std::string& id);
  // Both answer the amount. The player has it when the server has answered.
  virtual int CollectResources(const std::string& id);
  int ProduceAndCollectResources(const std::string& id);

  /// At the time of the last operation or `UpdateTime`.
  bool CheckBuildCompletion(const std::string& id) { return _rules->CheckBuildCompletion(id); }
  /// In seconds, for a level that is being built.
  int CalculateBuildRemainingTime(const std::string& id, int level);
  int CalculateRemainingBoostTime(const std::string& id);
  /// Ends a boost that is over. Answers whether it goes on.
  bool UpdateBoostState(const std::string& id);

  // These bring the rules up to date; operations do so themselves.
  void UpdateTime();
  void UpdateResources();
  void Update();

  std::string GetNewBuildingId(const std::string& templateId) const;
  int GetPremiumForResource(const std::string& resourceName, int amount) const override;
  int GetMaxCapacity(const std::string& resourceName) const;

 protected:
  // Whether the server's record is what an operation has led to. Only then analytics hear of it.
  bool CommonValidateCallCreate(const kernel::BuildingDynamicModel* record,
                                const std::string& templateId) const;
  bool ValidateCreate(const std::string& id, const std::string& templateId) const;
  bool ValidateCreateInstantly(const std::string& id, const std::string& templateId) const;
  bool ValidateBuild(const std::string& id, int newLevel) const;
  bool ValidateBuildInstantly(const std::string& id, int newLevel) const;
  bool ValidateCancelBuild(const std::string& id, int level) const;
  bool ValidateFinishBuild(const std::string& id, int newLevel) const;
  bool ValidateFinishBuildInstantly(const std::string& id, int newLevel) const;
  bool ValidateBoostProduction(const std::string& id) const;

  std::shared_ptr<Character> PlayerCharacter() const;
  void AddBuilding(const std::string& id);
  void ApplyResourceCosts(const Record& record);
  void ApplyResourceRewards(const Record& record);
  void TrackBuildEvents(const Record& record) const;
  void TrackBuildingEvents(const Record& record, core::ResourceEvent::EType type,
                           const std::string& itemType, const std::string& itemId) const;

 private:
  struct Failure {
    const char* name;
    std::string text;  // up to the code
  };
  template <class TCall>
  void Tell(const std::function<void(TCall&)>& fill, std::function<void()> onOk, Failure failure);
  template <class TCall>
  void TellOf(const std::string& id, std::function<void()> onOk, Failure failure);

  const Record& LastOperation() const { return *_rules->lastOperation; }
  const kernel::BuildingDynamicModel* Find(const std::string& id) const;
  void AddExperience(const Record& record);
  void ForgetBuilding(const std::string& id);

  std::vector<BuildingPtr> _buildings;
  Inject<rules::BuildingsController> _rules;
  Inject<kernel::IWarehouse<Building>> _registry;
  Inject<kernel::IWarehouse<Character>> _characters;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::UserController> _user;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<Random> _random;
  Inject<WallClock> _clock;
  Factory<Building> _newBuildings;
  kernel::Calls _calls;
};

/// Binds the buildings' system with its rules and requests.
struct DIBuildingInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
