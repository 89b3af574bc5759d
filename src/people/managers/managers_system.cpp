/*
 * Keeps the managers that the player owns, shows their figures in the city and turns them into
 * bonuses. `_unlocked` alone decides who is owned: hiring, firing and loading change it, and Show
 * reads it through HasManager to switch a figure. InitializeScene collects the figures by object
 * name; loading does not touch them, so a list loaded before that call is shown by it. The
 * multipliers service asks the same HasManager, but counts only managers whose event flag fits the
 * current city, whereas the totals by type in ManagersSystem ignore that flag.
 */
#include "people/managers/managers_system.h"

#include <algorithm>
#include <numeric>

#include "economy/statistics/statistics_system.h"
#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/varied_look.h"
#include "people/data/people_records.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"

namespace ambervine::people {

RECORD_FIELDS(ManagerServicePersistentModel, unlockedManagers)

PersonLook ManagerLook(const PeopleRecord& people, const std::string& managerId) {
  // The sum of the id's character codes picks the look, so it needs no saving: "AB" gives 65 + 66
  // = 131 each time. Ids with the same letters in another order share a look.
  return MakeVariedLook(people, "premium", std::accumulate(managerId.begin(), managerId.end(), 0));
}

void ManagerViewData::AddTo(SceneObject& parent, const std::string& id, const Vector3& place) {
  SceneObject& object = parent.AddChild(id);
  object.SetLocal({.position = place, .rotation = {0, 0, 1, 0}});  // he looks at the player
  SceneObject& person = object.AddChild("Unlocked");
  const PeopleRecord& people = parent.GetScene().Services().Get<PeopleArtist>().Data();
  person.Add<PersonFigure>().look = ManagerLook(people, id);
  // Hidden until Show finds the manager hired. `lockedObject` stays unset for figures made here,
  // which is why Show tests both references.
  person.SetActive(false);
  object.Add<ManagerViewData>().unlockedObject = person;
}

void ManagerViewData::Show(bool isUnlocked) {
  if (lockedObject) lockedObject->SetActive(!isUnlocked);
  if (unlockedObject) unlockedObject->SetActive(isUnlocked);
}

void ManagersSystem::Show(const std::string& id) const {
  auto view = _views.find(id);
  // A figure may be absent from this city, or its reference may be empty; ownership does not
  // depend on it.
  if (view != _views.end() && view->second) view->second->Show(HasManager(id));
}

void ManagersSystem::InitializeScene() {
  _views.clear();
  for (const auto& view : _scenes->FindAll<ManagerViewData>()) {
    // When two figures bear the same name, the one found last is kept.
    _views[view->Object().Name()] = view;
  }
  for (const auto& [id, view] : _views) Show(id);
}

void ManagersSystem::Dispose() {
  // The list is emptied first, so that Show finds nobody hired and turns each figure back to
  // locked before the references are dropped.
  _unlocked.clear();
  for (const auto& [id, view] : _views) Show(id);
  _views.clear();
}

void ManagersSystem::HireManager(const std::string& id) {
  // Keeps the ids in `_unlocked` known and unique, so that no bonus is counted twice through
  // hiring.
  if (!_managers->Get(id) || HasManager(id)) return;
  _unlocked.push_back(id);
  Show(id);
  // Asked after the id was added, so the hire that brings the first such manager already sets the
  // statistic.
  if (GetUnlockedManagerCountByType(ManagersConstants::NO_ADS_TYPE) > 0) {
    _statistics->SetInt("NO_ADS", 1);
  }
  _game->SaveSoon();
}

void ManagersSystem::FireManager(const std::string& id) {
  // The figure changes only if somebody was really removed.
  if (std::erase(_unlocked, id) > 0) Show(id);
}

bool ManagersSystem::HasManager(const std::string& id) const {
  return std::ranges::find(_unlocked, id) != _unlocked.end();
}

std::string ManagersSystem::GetManagerType(const std::string& id) const {
  const ManagerGameStaticModel* manager = _managers->Get(id);
  return manager ? manager->type : "";
}

float ManagersSystem::GetManagerValue(const std::string& id) const {
  const ManagerGameStaticModel* manager = _managers->Get(id);
  return manager ? manager->value : 0;
}

// Owned ids that the table lacks have the type "", so they add nothing to a named type.
float ManagersSystem::GetUnlockedManagerBonusByType(const std::string& type) const {
  float bonus = 0;
  for (const std::string& id : _unlocked) {
    if (GetManagerType(id) == type) bonus += GetManagerValue(id);
  }
  return bonus;
}

int ManagersSystem::GetUnlockedManagerCountByType(const std::string& type) const {
  return static_cast<int>(std::ranges::count_if(
      _unlocked, [&](const std::string& id) { return GetManagerType(id) == type; }));
}

// The ceiling for a type: it goes through the whole table, owned or not, with event managers
// included.
float ManagersSystem::GetManagerMaxBonusByType(const std::string& type) const {
  float bonus = 0;
  for (const auto& [id, manager] : *_managers) bonus += manager->type == type ? manager->value : 0;
  return bonus;
}

int ManagersSystem::GetManagerMaxCountByType(const std::string& type) const {
  return static_cast<int>(std::ranges::count_if(
      *_managers, [&](const auto& entry) { return entry.second->type == type; }));
}

Value ManagersSystem::GenerateSaveModel() const {
  return ToValue(ManagerServicePersistentModel{_unlocked});
}

void ManagersSystem::LoadSaveModel(const Value& saved) {
  // Nothing saved leaves the present list as it is. Otherwise the saved list replaces it whole,
  // without a look at the table.
  if (saved.IsNone()) return;
  ManagerServicePersistentModel saveModel;
  FillFromSaved(saved, saveModel);
  _unlocked = std::move(saveModel.unlockedManagers);
}

// What they do

float AmbervineManagerMultipliersService::Sum(const std::string& type, bool onlyHired) const {
  // The base of all the multipliers below. In an ordinary city, a hired MONEY manager of 0.5
  // counts and a hired event one of 1.0 does not, so the sum is 0.5; in an event city it is 1.0.
  // With `onlyHired` false, ownership is ignored and the result is the most that can be reached
  // there.
  float sum = 0;
  for (const auto& [id, manager] : *_managers) {
    if (manager->type != type || manager->isEvent != _citySystem->IsEvent()) continue;
    if (!onlyHired || _managersSystem->HasManager(id)) sum += manager->value;
  }
  return sum;
}

int AmbervineManagerMultipliersService::GetTotalExtraOfflineTime() const {
  // The cast cuts off the fraction after summing, so two values of 1.5 give 3, not 2.
  return static_cast<int>(Sum(ManagersConstants::OFFLINE_TYPE, true));
}
int AmbervineManagerMultipliersService::GetMaxExtraOfflineTime() const {
  return static_cast<int>(Sum(ManagersConstants::OFFLINE_TYPE, false));
}
float AmbervineManagerMultipliersService::GetTotalProfitsMultiplier() const {
  // Bonuses add up before the 1 is added: 0.5 and 0.25 give 1.75, not 1.5 times 1.25. With nobody
  // hired it is 1, which changes nothing.
  return 1 + Sum(ManagersConstants::MONEY_TYPE, true);
}
float AmbervineManagerMultipliersService::GetEventPointsMultiplier() const {
  return _citySystem->IsEvent() ? 1 + Sum(ManagersConstants::EVENT_POINTS_TYPE, true) : 0;
}
float AmbervineManagerMultipliersService::GetTotalConvertersSpeedMultiplier() const {
  return 1 + Sum(ManagersConstants::CONVERTER_SPEED_TYPE, true);
}
int AmbervineManagerMultipliersService::GetBaseStorageAmount() const {
  return static_cast<int>(Sum(ManagersConstants::STORAGE_AMOUNT_TYPE, true));
}
float AmbervineManagerMultipliersService::GetPatchGenerationMultiplier() const {
  return 1 + Sum(ManagersConstants::PATCH_GENERATION_TYPE, true);
}
float AmbervineManagerMultipliersService::GetFishingPatchGenerationMultiplier() const {
  return 1 + Sum(ManagersConstants::FISHING_PATCH_GENERATION_TYPE, true);
}
float AmbervineManagerMultipliersService::GetMoneyVipMultiplier() const {
  return 1 + Sum(ManagersConstants::MONEY_VIP_TYPE, true);
}

}  // namespace ambervine::people
