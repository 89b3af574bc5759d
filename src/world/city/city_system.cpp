/*
 * Keeps the list of cities from the game data and has at most one of them loaded as a scene.
 * LoadCity lets loads wait for each other, unloads the current city, loads the next and then
 * schedules the pathfinding's rebuild; the listener is told before and after each unloading and
 * loading. Initialize must have filled the list first, as every load looks its city up there. The
 * persistence part turns the city into an id for saving, and a saved level or id back into a load.
 */
#include "world/city/city_system.h"

#include <algorithm>
#include <cctype>

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/records/fields.h"
#include "kernel/data/game_table.h"
#include "shell/clock/time_service.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "world/city/city_view.h"
#include "world/scene/scene_finder_service.h"
#include "world/world_ports.h"
#include "zones/zone/zones_creation_service.h"

namespace ambervine::world {

GAME_TABLE(CityStaticModel, cities)

RECORD_FIELDS(CityStaticModel, id, icon, sceneName, initialMoney, isEvent, openCost)

std::string City::CityCode() const {
  return "C" + core::IntExtensions::ToTwoDigits(level);
}

// Reads the number after the first underscore that has a letter before it and a digit after it:
// "VANTRY_01" gives 1, and in "A_B_02" the first underscore is passed over and the result is 2. 0
// means that there is none.
int LevelOfCity(const std::string& id) {
  for (std::size_t at = id.find('_'); at != std::string::npos; at = id.find('_', at + 1)) {
    bool isNamed = at > 0 && id[at - 1] >= 'A' && id[at - 1] <= 'z';
    if (isNamed && at + 1 < id.size() && std::isdigit(static_cast<unsigned char>(id[at + 1]))) {
      return std::atoi(id.c_str() + at + 1);
    }
  }
  return 0;
}

void CitySystem::Initialize() {
  _cities.clear();
  _current = nullptr;
  for (const auto& [id, data] : *_cityTable) {
    int level = LevelOfCity(data->id);
    // Levels are the key for finding a city, so of two rows with the same level only the first one
    // met is kept.
    if (level == 0 || FindCity(level)) {
      Log::Error("#CITY# The id " + id + " gives no level of its own");
      continue;
    }
    // Each city is allocated by itself, so pointers from FindCity hold while the list is sorted,
    // until it is cleared.
    _cities.push_back(std::make_unique<City>(City{level, *data, nullptr}));
  }
  // Event cities come last, and each group goes by level: 3, event 1 and 2 become 2, 3, event 1.
  // The first one, which serves as the fallback for saved games, is thus an event city only if
  // there are no others.
  std::stable_sort(_cities.begin(), _cities.end(), [](const auto& a, const auto& b) {
    return std::pair(a->staticModel.isEvent, a->level) <
           std::pair(b->staticModel.isEvent, b->level);
  });
}

void CitySystem::Tick(float deltaTime) {
  // The city is set before its scene is loaded, so ticks can reach the listener during the loading
  // too.
  if (_current) _listener->OnCitySceneTick(deltaTime);
}

City* CitySystem::FindCity(int cityLevel) const {
  auto found = std::find_if(_cities.begin(), _cities.end(),
                            [&](const auto& city) { return city->level == cityLevel; });
  return found == _cities.end() ? nullptr : found->get();
}

City* CitySystem::FindCity(const std::string& id) const {
  auto found = std::find_if(_cities.begin(), _cities.end(),
                            [&](const auto& city) { return city->staticModel.id == id; });
  return found == _cities.end() ? nullptr : found->get();
}

void CitySystem::SetCityToLoad(int cityLevel) {
  // An unknown level leaves the earlier choice as it was.
  if (FindCity(cityLevel)) {
    _cityToLoad = cityLevel;
  } else {
    Log::Error("No city level " + std::to_string(cityLevel) + " found.");
  }
}

Routine CitySystem::LoadCity(int cityLevel) {
  while (!_loading.expired()) co_await NextFrame();
  // Lives as long as this routine. When the routine ends, by an exception too, _loading expires
  // and a waiting load can go on.
  auto loading = std::make_shared<int>(cityLevel);
  _loading = loading;
  City* city = FindCity(cityLevel);
  if (!city) {
    Log::Error("No CityController for city " + std::to_string(cityLevel) + ". Ignoring LoadCity.");
    co_return;
  }
  // Comes before the new city is set, since it works on _current and clears it. Loading the city
  // that is already there unloads it and loads it again.
  co_await DisposeScene();
  _current = city;
  co_await InitializeScene(*city);
  _pathfinding->ScheduleRebuild();
}

Routine CitySystem::InitializeScene(City& city) {
  _listener->BeforeCitySceneLoaded(city);
  auto load = _scenes->LoadOverFrames(city.staticModel.sceneName, LoadMode::Add);
  while (!load->IsDone()) co_await NextFrame();
  if (!load->Result()) {
    throw std::runtime_error("#CITY# The scene " + city.staticModel.sceneName + " can't be loaded");
  }
  _zonesCreation->Create();
  _zonesCreation->ResolveHierarchy();
  city.View = _sceneFinder->FindImplementationWithTag<CityView>(CITY_TAG);
  // Without a view the bounds and the timed elements are left out, but the listener still hears
  // that the city is loaded.
  if (city.View) {
    _cameraService->RefreshCameraBounds(true);
    for (const auto& element : city.View->TimeScheduledElements) {
      if (element) _timeService->Register(element);
    }
  }
  Log::Info("#CITY# Loaded successfully!");
  _listener->OnCitySceneLoaded(city);
}

Routine CitySystem::DisposeScene() {
  if (!_current) co_return;
  // The elements are taken off the time service while their scene still stands.
  if (_current->View) {
    for (const auto& element : _current->View->TimeScheduledElements) {
      if (element) _timeService->Unregister(element);
    }
  }
  const City& city = *_current;
  _listener->BeforeCitySceneUnloaded(city);
  const std::string& scene = city.staticModel.sceneName;
  Log::Info("SCENE NAME - " + scene);
  _scenes->Unload(scene);
  while (_scenes->IsLoaded(scene)) co_await NextFrame();
  _listener->OnCitySceneUnloaded(city);
  // Cleared last, so that it still points to the city while the listener is told of the unloading.
  _current = nullptr;
}

Routine CitySystem::DisposeAndWait() {
  // The unloading uses a city that the list owns, so the list may be cleared only afterwards.
  co_await DisposeScene();
  _cities.clear();
}

std::string CityPersistenceUseCases::GeneratePersistentData() const {
  // A city chosen for loading goes before the loaded one, so a save made in between leads to the
  // destination. With neither, the id is empty.
  City* city =
      _citySystem->CityToLoad() ? _citySystem->CityToLoad() : _citySystem->CurrentLoadedCity();
  return city ? city->staticModel.id : "";
}

/// A level that the game data no longer have is replaced by the first one.
Routine CityPersistenceUseCases::LoadPersistentData(int cityLevel) {
  // With no cities at all the level is passed on as it is, and LoadCity logs an error and ends.
  if (!_citySystem->FindCity(cityLevel) && !_citySystem->Cities().empty()) {
    Log::Error("#CITY# There is no city level " + std::to_string(cityLevel));
    cityLevel = _citySystem->Cities().front()->level;
  }
  return _citySystem->LoadCity(cityLevel);
}

Routine CityPersistenceUseCases::LoadPersistentData(std::string cityId) {
  const City* city = _citySystem->FindCity(cityId);
  // Unlike an unknown level, an unknown id has no replacement. As this isn't a coroutine itself,
  // it throws at the call, not when the result is awaited.
  if (!city) throw std::runtime_error("#CITY# The game data lack the city " + cityId);
  return _citySystem->LoadCity(city->level);
}

std::string CityPersistenceUseCases::GetCurrentLoadedMainCity() const {
  City* city = _citySystem->CurrentLoadedCity();
  // An event city is never given back as the current one; the first of the list takes its place,
  // as it does when no city is loaded.
  if (city && city->staticModel.isEvent) {
    Log::Error("current city is an event city, this method should not be called");
    city = nullptr;
  }
  if (!city && !_citySystem->Cities().empty()) city = _citySystem->Cities().front().get();
  return city ? city->staticModel.id : "";
}

}  // namespace ambervine::world
