#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"
#include "engine/records/value.h"
#include "people/vehicles/parking_places.h"
#include "zones/game/table_seats.h"
#include "zones/slots/slot_controller.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::zones {

class AmbervineZoneView;

// Where people stand and cars drive in a kind of zone, whatever its level:
// `content/places/<look>.json`. A city may say some of it anew for a zone of its own. Places are
// metres within the zone; somebody whose `turn` is 0 looks along z, with 90 along x.

struct PlaceRecord {
  std::vector<float> place{0, 0, 0};
  float turn = 0;
};
RECORD(PlaceRecord);

struct SlotRecord : PlaceRecord {
  eSlotType type = eSlotType::UNKNOWN;
  std::string animation;           // what people do there; empty: nothing special
  bool fades = true;               // into that
  int after = -1;                  // an earlier slot of the list that must be in use first
  bool isRemote = false;           // who uses it stands elsewhere:
  std::vector<float> remotePoint;  // empty: a metre ahead
};
RECORD(SlotRecord);

/// A seat at a table. Seats are shown in their order, as many as the table's level gives.
struct SeatRecord : PlaceRecord {
  PlaceRecord waiter;                // who takes the order, and who cleans
  std::vector<float> dish{0, 0, 0};  // what was ordered stands here, and so does the dirt
};
RECORD(SeatRecord);

struct PlacesRecord {
  std::string like;        // another look: its places count instead of those here
  bool isSwapped = false;  // x for z
  std::vector<SlotRecord> slots;
  std::vector<SeatRecord> seats;
  eDirtViewType dirt = eDirtViewType::TEST_ONE;  // that guests leave on them
  /// The places in line, the first in front, then the one where it is joined.
  std::vector<PlaceRecord> queue;
  std::vector<float> job{0, 1.6f, 0};    // the bar of what is being done
  std::vector<float> eye;                // what the camera looks at; empty: the zone's place
  float zoom = 0.5f;                     // how near it comes to that: from 0, the nearest, to 1
  std::string inauguration;              // what is seen when it opens: see `worldFx.json`
  std::vector<float> inaugurationPlace;  // and where; empty: the zone's place
  std::vector<float> gate;               // where lorries come from
  std::vector<std::vector<float>> lane;  // the corners of their way from the gate into the yard
  people::ParkingRecord parking;
};
RECORD(PlacesRecord);

SceneObject& AddPoint(SceneObject& parent, const std::string& name, const std::vector<float>& place,
                      float turn = 0);
/// An object whose children are the seats.
SceneObject& AddSeats(SceneObject& zone, const PlacesRecord& places);
/// Adds them to a zone in the scene.
void AddPlaces(SceneObject& zone, AmbervineZoneView& view, const PlacesRecord& places);

/// Gives an object of the city's scene the view that zones of this row of the game data have, with
/// the places of the look and those that the city says anew.
AmbervineZoneView& AddZoneView(SceneObject& zone, const std::string& templateId,
                               const std::string& look, const Value& ownPlaces = {});

}  // namespace ambervine::zones
