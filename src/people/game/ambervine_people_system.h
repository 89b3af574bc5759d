#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/game/game_service.h"
#include "engine/container/inject.h"
#include "people/game/ambervine_people_controller.h"
#include "people/person/people_system.h"

namespace ambervine::people {

class IPeopleControllerFactory;
class IPeopleModelFactory;

/// Makes and ends the people of the game. They aren't in the world until `SpawnInWorld`.
class IAmbervinePeopleSystem {
 public:
  virtual ~IAmbervinePeopleSystem() = default;
  /// Null on failure.
  virtual AmbervinePeopleController* CreateController(eAmbervinePeopleType peopleType) = 0;
  /// One of the saved type; the caller then gives it the record with `Load`.
  virtual AmbervinePeopleController* CreateControllerFromSaveModel(
      const AmbervinePeopleSaveModel& saveModel) = 0;
  /// Ends the person after the next tick, so also from within its own.
  virtual void RemovePerson(AmbervinePeopleController& person) = 0;
};

class PeopleSystem final : public core::IGameService,
                           public IPeopleSystem,
                           public IAmbervinePeopleSystem {
 public:
  void Initialize() override;
  void Tick(float deltaTime) override;
  void Dispose() override;

  int GenerateUniqueId() const override { return _lastGeneratedId + 1; }
  PeopleController* Spawn(int id, const std::string& templateId) override;
  void Despawn(int id) override;
  PeopleController* Find(int id) const override;
  std::vector<PeopleController*> Find(const Predicate& filter) const override;
  PeopleController* FindFirst(const Predicate& filter) const override;

  AmbervinePeopleController* CreateController(eAmbervinePeopleType peopleType) override;
  AmbervinePeopleController* CreateControllerFromSaveModel(
      const AmbervinePeopleSaveModel& saveModel) override;
  void RemovePerson(AmbervinePeopleController& person) override;

 private:
  Inject<IPeopleModelFactory> _modelFactory;
  Inject<IPeopleControllerFactory> _controllerFactory;
  Inject<IPeopleViewsPoolService> _viewsPoolService;
  std::map<int, std::unique_ptr<PeopleController>> _peopleInScene;
  std::vector<std::unique_ptr<PeopleController>> _gone;  // whose call-backs may still run
  std::vector<int> _toRemove;
  int _lastGeneratedId = 0;
  bool _isTicking = false;
};

}  // namespace ambervine::people
