/*
 * Takes the player from one city to another by entering the game's scene anew. The journeys share
 * one path: a save is requested, `LeaveFor` stops the game and records the destination, and
 * `EnterGameScene` waits for uploads before it loads the scene. `Travel` also takes payment and
 * resets the city left behind, with saves held meanwhile. The journeys to and from an event city
 * skip both steps, so each city keeps its state.
 */
#include "world/travel/city_travel_service.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_settings.h"
#include "shell/game/game_root.h"
#include "world/city/city_system.h"
#include "world/travel/city_prepare_service.h"
#include "world/world_ports.h"

namespace ambervine::world {

City* CityTravelService::NextCity() const {
  std::vector<City*> cities;
  for (const auto& city : _cities->Cities()) cities.push_back(city.get());
  std::ranges::sort(cities, {}, &City::level);
  auto next = std::ranges::find(cities, _cities->CurrentLoadedCity());
  // With no loaded city the search starts at the lowest level. If level 2 of three cities is an
  // event city, a player in 1 gets 3, and one in 3 gets null.
  next = next == cities.end() ? cities.begin() : next + 1;
  next = std::find_if(next, cities.end(), [](City* city) { return !city->staticModel.isEvent; });
  return next == cities.end() ? nullptr : *next;
}

Routine CityTravelService::Travel(int cityLevel, std::function<void()> pay) {
  City* city = _cities->FindCity(cityLevel);
  std::string level = std::to_string(cityLevel);
  if (!city) {
    Log::Error("#TRAVEL# could not find city with level = " + level);
    co_return;
  }
  if (city->staticModel.isEvent) {
    Log::Error("#TRAVEL# could not travel to city with index = " + level +
               " because it is an event city. Use the specific method");
    co_return;
  }
  _game->SaveSoon();
  bool hasLeft = Guarded("The journey", [&] {
    // Staff that goes would be worth a save, but this one would know half of the journey.
    shell::IGameRoot::SaveHold hold = _game->HoldSaves();
    pay();
    _prepare->PrepareNextCity(*city);
    // The hold has to end before `LeaveFor`, which saves the journey.
    hold = nullptr;
    LeaveFor(cityLevel);
  });
  if (!hasLeft) {
    Log::Error("#TRAVEL# something went wrong preparing the city = " + level);
    _game->Pause();  // what is left of the city isn't saved
  }
  // Reached after a failure too: the scene is then loaded from the last save, which knows nothing
  // of the payment.
  co_await EnterGameScene();
}

Routine CityTravelService::TravelToEventCity() {
  if (_cities->IsEvent()) {
    Log::Error("#TRAVEL# trying to load event city but we are already in the event city");
    co_return;
  }
  if (!_events->HasEvent()) {
    Log::Error("#TRAVEL# trying to travel to event city but there is no event at the moment");
    co_return;
  }
  _game->SaveSoon();
  co_await TravelToScene(_events->EventCityId());
}

Routine CityTravelService::TravelToMainCity() {
  if (_cities->CurrentLoadedCity() && !_cities->IsEvent()) {
    Log::Error("#TRAVEL# trying to load main city but we are already in the main city");
    co_return;
  }
  _game->SaveSoon();
  co_await TravelToScene(_lastCities->LastMainCityId());
}

Routine CityTravelService::TravelToScene(std::string cityId) {
  const City* city = _cities->FindCity(cityId);
  if (!city) {
    Log::Error("#TRAVEL# could not find city with id = " + cityId);
    co_return;
  }
  LeaveFor(city->level);
  co_await EnterGameScene();
}

// `SaveJourney` comes last, when the game stands still and the city to load is set.
void CityTravelService::LeaveFor(int cityLevel) {
  _prepare->StopGame();
  _cities->SetCityToLoad(cityLevel);
  _game->SaveJourney();
}

Routine CityTravelService::EnterGameScene() {
  // This service ends with the scene, which a restart may unload meanwhile.
  const Ref<SceneObject> world = _game->Root();
  while (world && _game->IsUploading()) co_await NextFrame();
  if (!world) co_return;
  // A local reference, so that the wait below needs no member of a service that may be gone by
  // then.
  kernel::Kernel& kernel = *_kernel;
  kernel.EnterScene(_kernelSettings->GetSceneByName("Game"));
  co_await Until([&kernel] { return !kernel.changingMainScene(); });
}

}  // namespace ambervine::world
