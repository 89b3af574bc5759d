#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"
#include "kernel/data/record_table.h"
#include "world/city/city_static_model.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::shell {
class IPathfindingSystem;
class ITimeService;
}  // namespace ambervine::shell

namespace ambervine::zones {
class ZonesCreationService;
}

namespace ambervine::world {

class CityView;
class SceneFinderService;
class IAmbervineCameraGameService;

/// A city of the game data. It has a view while its scene is loaded.
struct City {
  int level;
  const CityStaticModel& staticModel;
  Ref<CityView> View;
  /// "C01" and so on.
  std::string CityCode() const;
};

/// The number in a city's id: 1 for "VANTRY_01"; 0 when there is none.
int LevelOfCity(const std::string& id);

/// Hears of the steps of loading and leaving a city.
class ICityEventListener {
 public:
  virtual ~ICityEventListener() = default;
  virtual void BeforeCitySceneLoaded(const City&) {}
  virtual void OnCitySceneLoaded(const City&) {}
  virtual void BeforeCitySceneUnloaded(const City&) {}
  virtual void OnCitySceneUnloaded(const City&) {}
  virtual void OnCitySceneTick(float /*deltaTime*/) {}
};

/// The cities, of which one at a time is loaded, beside the game's scene.
class CitySystem final : public core::IGameService {
 public:
  static constexpr const char* CITY_TAG = "CityView";

  /// Main cities first, each kind by level.
  const std::vector<std::unique_ptr<City>>& Cities() const { return _cities; }
  City* CurrentLoadedCity() const { return _current; }
  /// The one that was chosen to be loaded next, also after it was.
  City* CityToLoad() const { return FindCity(_cityToLoad); }
  City* FindCity(int cityLevel) const;
  City* FindCity(const std::string& id) const;
  bool IsCurrentCity(int cityLevel) const { return _current && _current->level == cityLevel; }
  bool IsCityUnlocked(int) const { return true; }
  bool CanUnlockCity(int) const { return true; }
  /// Whether the player is in the city of an event.
  bool IsEvent() const { return _current && _current->staticModel.isEvent; }

  void Initialize() override;
  void Tick(float deltaTime) override;
  /// Unloads the city's scene, then forgets the cities.
  Routine DisposeAndWait();
  /// Loads a city with its zones; the one before goes. An unknown one is logged.
  Routine LoadCity(int cityLevel);
  /// Chooses the city that is loaded next.
  void SetCityToLoad(int cityLevel);

 private:
  Routine InitializeScene(City& city);
  Routine DisposeScene();

  Inject<Scenes> _scenes;
  Inject<SceneFinderService> _sceneFinder;
  Inject<kernel::GameTable<CityStaticModel>> _cityTable{"cities"};
  Inject<shell::IPathfindingSystem> _pathfinding;
  Inject<zones::ZonesCreationService> _zonesCreation;
  Inject<shell::ITimeService> _timeService;
  Inject<IAmbervineCameraGameService> _cameraService;
  Inject<ICityEventListener> _listener;
  std::vector<std::unique_ptr<City>> _cities;
  City* _current = nullptr;
  int _cityToLoad = 0;          // its level; 0: none
  std::weak_ptr<int> _loading;  // lives as long as a load runs; the next one waits for it
};

/// The city's part in loading and saving.
class CityPersistenceUseCases {
 public:
  /// The id of the city to load next, else of the loaded one.
  std::string GeneratePersistentData() const;
  Routine LoadPersistentData(int cityLevel);
  /// Throws when the game data lack it: in another one the player would lose his own.
  Routine LoadPersistentData(std::string cityId);
  std::string GetCurrentLoadedMainCity() const;

 private:
  Inject<CitySystem> _citySystem;
};

}  // namespace ambervine::world
