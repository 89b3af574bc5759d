#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine::kernel {
class ISaveService;
class Kernel;
class KernelSettings;
}  // namespace ambervine::kernel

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
  /// To a main city, where the player begins anew; see `CityPrepareService`.
  Routine Travel(int cityLevel);
  /// To the city of the event that runs, and back. Each city stays as it was left.
  Routine TravelToEventCity();
  Routine TravelToMainCity();

 private:
  Routine TravelToScene(std::string cityId);
  Routine TravelToScene(int cityLevel);
  /// After a journey that failed: the game goes on from what was last saved.
  void ReturnToLastSave();
  void EnterGameScene();

  Inject<CityPrepareService> _prepare;
  Inject<CitySystem> _cities;
  Inject<ICityRotatingEventsService> _events;
  Inject<ILastCities> _lastCities;
  Inject<kernel::ISaveService> _saveService;
  Inject<kernel::Kernel> _kernel;
  Inject<kernel::KernelSettings> _kernelSettings;
};

}  // namespace ambervine::world
