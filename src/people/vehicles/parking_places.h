#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/records/record.h"
#include "engine/scenery/model_maker.h"

namespace ambervine::people {

using Point = std::vector<float>;  // within the car park, in metres

/// Where one car stands.
struct ParkingSpotRecord {
  Point in;                        // where it leaves the lane
  Point parked;                    // where it stands
  Point out;                       // where it comes back to the lane
  Point walk;                      // where its guest gets in and out
  std::vector<ThingRecord> marks;  // seen as soon as the car park has this spot
};
RECORD(ParkingSpotRecord);

/// Spots side by side.
struct ParkingLaneRecord {
  // Where cars come into it, and leave it.
  Point in, out;
  std::vector<Point> walkway;  // from its spots to the sidewalk
  std::vector<ParkingSpotRecord> spots;
};
RECORD(ParkingLaneRecord);

/// The ways of a car park: `parking` in the places of its look, or of its zone in the city.
struct ParkingRecord {
  /// Where cars turn into the street with the line: those whose z is larger are past it. None: all.
  Point entry;
  std::vector<Point> ways;  // from the head of the line to the lanes
  std::vector<ParkingLaneRecord> lanes;
  std::vector<Point> exit;  // from the lanes to where cars vanish
  /// In the first lane: all cars that the spots have no room for. They can't be seen there.
  ParkingSpotRecord underground;
  std::vector<Point> displays;  // where the number of free spots is shown
};
RECORD(ParkingRecord);

}  // namespace ambervine::people
