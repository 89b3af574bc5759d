#pragma once

#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Routines;
class Scenes;
}  // namespace ambervine
namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::world {
class CityTravelService;
}

namespace ambervine::ui {

/// Takes the player to another city, behind the loading curtain.
class TravelUIService final {
 public:
  bool HasNextCity() const;
  /// The price of the journey to the next city; 0 without one.
  int NextCityCost() const;
  /// Nothing happens when there is none, or too little money for it.
  void TravelToNextCity(bool ignoresCost);
  void TravelToEventCity();
  void TravelToMainCity();

 private:
  void Start(Routine journey);

  Inject<world::CityTravelService> _travel;
  Inject<economy::ICurrencyService> _currencies;
  Inject<Routines> _routines;
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::ui
