/*
 * Owns the people by id, from their making through their ticks to their end. Spawning makes a
 * model, then a controller for it, and initialises that; despawning disposes of it. Removal by
 * request is put off to the end of a tick, while a direct despawn acts at once but keeps the
 * object in memory until the tick is over.
 */
#include "people/game/ambervine_people_system.h"

#include <utility>

#include "engine/base/log.h"
#include "people/person/people_factories.h"

namespace ambervine::people {

void PeopleSystem::Initialize() {
  _viewsPoolService->Initialize();
}

void PeopleSystem::Dispose() {
  // People first: they give their views back.
  while (!_peopleInScene.empty()) Despawn(_peopleInScene.begin()->first);
  _viewsPoolService->Dispose();
  _toRemove.clear();
}

void PeopleSystem::Tick(float deltaTime) {
  // A copy of the ids, because a person's tick may spawn or despawn others and so change the map.
  // Somebody spawned during the loop gets the first tick in the next round.
  std::vector<int> ids;
  ids.reserve(_peopleInScene.size());
  for (const auto& [id, person] : _peopleInScene) ids.push_back(id);
  _isTicking = true;
  for (int id : ids) {
    auto found = _peopleInScene.find(id);
    if (found == _peopleInScene.end()) continue;  // somebody before it has ended it
    PeopleController& person = *found->second;
    // An exception ends the tick of this person only; the others still get theirs.
    try {
      person.Tick(deltaTime);
    } catch (...) {  // not `Guarded`, which would want the text each time
      LogCaughtException("The behaviour of person " + std::to_string(id));
    }
  }
  // The list is emptied before the loop, so a removal asked for during these despawns waits for
  // the next tick. The ticking flag is still set, so these people too go through `_gone`.
  for (int id : std::exchange(_toRemove, {})) Despawn(id);
  _isTicking = false;
  _gone.clear();
}

PeopleController* PeopleSystem::Spawn(int id, const std::string& templateId) {
  auto found = _peopleInScene.find(id);
  // An id that is already in the scene gives back the same person, and `templateId` is then
  // ignored.
  if (found == _peopleInScene.end()) {
    auto model = _modelFactory->CreateModel(id, templateId);
    if (!model) return nullptr;
    auto person = _controllerFactory->CreateController(std::move(model));
    if (!person) {
      Log::Error("Failed to create controller for people of type " + templateId);
      return nullptr;
    }
    found = _peopleInScene.emplace(id, std::move(person)).first;
    // The counter moves only when a person was made. With 4 here, `GenerateUniqueId` answers 5,
    // and answers 5 again if that spawn fails.
    _lastGeneratedId = id;
  }
  found->second->Initialize();
  return found->second.get();
}

void PeopleSystem::Despawn(int id) {
  auto found = _peopleInScene.find(id);
  if (found == _peopleInScene.end()) return;
  auto person = std::move(found->second);
  // Out of the map before `Dispose`, so that a lookup or a second despawn of this id from within
  // it finds nobody.
  _peopleInScene.erase(found);
  person->Dispose();
  if (_isTicking) _gone.push_back(std::move(person));
}

PeopleController* PeopleSystem::Find(int id) const {
  auto found = _peopleInScene.find(id);
  return found == _peopleInScene.end() ? nullptr : found->second.get();
}

std::vector<PeopleController*> PeopleSystem::Find(const Predicate& filter) const {
  std::vector<PeopleController*> people;
  people.reserve(_peopleInScene.size());
  for (const auto& [id, person] : _peopleInScene) {
    if (filter(*person)) people.push_back(person.get());
  }
  return people;
}

PeopleController* PeopleSystem::FindFirst(const Predicate& filter) const {
  for (const auto& [id, person] : _peopleInScene) {
    if (filter(*person)) return person.get();
  }
  return nullptr;
}

AmbervinePeopleController* PeopleSystem::CreateController(eAmbervinePeopleType peopleType) {
  return dynamic_cast<AmbervinePeopleController*>(
      Spawn(GenerateUniqueId(), std::string(NameOf(peopleType))));
}

AmbervinePeopleController* PeopleSystem::CreateControllerFromSaveModel(
    const AmbervinePeopleSaveModel& saveModel) {
  return dynamic_cast<AmbervinePeopleController*>(Spawn(GenerateUniqueId(), saveModel.peopleType));
}

void PeopleSystem::RemovePerson(AmbervinePeopleController& person) {
  // Keeps the id and not the pointer: if the person is gone by then, or was listed twice,
  // `Despawn` finds nothing and returns.
  _toRemove.push_back(person.Id());
}

}  // namespace ambervine::people
