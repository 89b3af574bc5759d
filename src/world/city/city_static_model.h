#pragma once

#include <string>

#include "engine/records/record.h"

namespace ambervine::world {

/// A row of the game data's cities.
struct CityStaticModel {
  std::string id;  // its number is the city's level: "VANTRY_01"
  std::string icon;
  std::string sceneName;
  double initialMoney = 0;  // what the player has when he travels there
  bool isEvent = false;     // of a rotating event
  int openCost = 0;         // the price of travelling there
};
RECORD(CityStaticModel);

}  // namespace ambervine::world
