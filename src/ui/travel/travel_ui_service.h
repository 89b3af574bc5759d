#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Routines;
}
namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::kernel {
class IMessageBusGlobalSubscriber;
class RestartManager;
}  // namespace ambervine::kernel
namespace ambervine::shell {
class IGameRoot;
class PrettifierService;
}  // namespace ambervine::shell
namespace ambervine::world {
class CityTravelService;
class ICityRotatingEventsService;
class ILastCities;
struct City;
}  // namespace ambervine::world

namespace ambervine::ui {

class LoadingScreenService;

/// Takes the player to another city, behind the loading curtain.
class TravelUIService final {
 public:
  bool HasNextCity() const;
  /// Empty without one.
  std::string NextCityId() const;
  /// The price of the journey there; 0 without one.
  int NextCityCost() const;
  /// What one begins with there.
  double NextCityMoney() const;
  /// What is left here when the journey there is paid; below 0, so much is missing.
  double MoneyLeft() const;
  /// Nothing happens when there is none, or too little money for it.
  void TravelToNextCity(bool ignoresCost);
  void TravelToEventCity();
  void TravelToMainCity();

 private:
  void Start(Routine journey, std::string cityId);

  Inject<world::CityTravelService> _travelService;
  Inject<world::ICityRotatingEventsService> _events;
  Inject<world::ILastCities> _lastCities;
  Inject<economy::ICurrencyService> _currencyService;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<kernel::RestartManager> _restartManager;
  Inject<shell::IGameRoot> _game;
  Inject<shell::PrettifierService> _prettifier;
  Inject<Routines> _routines;
  Inject<LoadingScreenService> _loadingScreen;
};

}  // namespace ambervine::ui
