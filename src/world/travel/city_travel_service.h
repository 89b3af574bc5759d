#pragma once

#include <functional>
#include <string>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine::kernel {
class Kernel;
struct KernelSettings;
}  // namespace ambervine::kernel
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::world {

class CityPrepareService;
class CitySystem;
class ICityRotatingEventsService;
class ILastCities;
struct City;

/// Takes the player to another city. The world never changes its city while it runs: the journey
/// saves, names the city to load, and enters the game's scene anew. A journey that can't begin says
/// why in the log and ends.
class CityTravelService {
 public:
  bool HasNextCity() const { return NextCity() != nullptr; }
  /// The main city after the loaded one, or null.
  City* NextCity() const;
  /// To a main city, where the player begins anew; see `CityPrepareService`. He pays once nothing
  /// is saved any more but the end of the journey: one that fails costs him nothing.
  Routine Travel(int cityLevel, std::function<void()> pay);
  /// To the city of the event that runs, and back. Each city stays as it was left.
  Routine TravelToEventCity();
  Routine TravelToMainCity();

 private:
  /// Stops the game, and writes down where it goes on.
  void LeaveFor(int cityLevel);
  Routine TravelToScene(std::string cityId);
  /// The game goes on from what was last saved.
  Routine EnterGameScene();

  Inject<CityPrepareService> _prepare;
  Inject<CitySystem> _cities;
  Inject<ICityRotatingEventsService> _events;
  Inject<ILastCities> _lastCities;
  Inject<kernel::Kernel> _kernel;
  Inject<kernel::KernelSettings> _kernelSettings;
  Inject<shell::IGameRoot> _game;
};

}  // namespace ambervine::world
