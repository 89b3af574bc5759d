#pragma once

#include <span>
#include <string>

namespace ambervine::rules {

class BuildingsController;

/// Somebody who works in a building.
struct Worker {
  std::string character_id;
  double production_boost_factor = 0;  // 0.1 adds a tenth of what the building produces
};

/// A building that produces with the help of workers. Each operation answers how many units came
/// into its store, or -1 for an unknown building.
struct RoomOperations {
  /// For buildings that fill a store of their own.
  static int ProduceResources(BuildingsController& controller, const std::string& buildingId,
                              std::span<const Worker> workers);
  /// For the others.
  static int ProduceResourcesCombined(BuildingsController& controller,
                                      const std::string& buildingId,
                                      std::span<const Worker> workers);
};

}  // namespace ambervine::rules
