#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"
#include "engine/records/value.h"
#include "engine/scenery/model_maker.h"
#include "world/camera/camera_scene.h"
#include "world/city/big_wheel.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_places.h"

namespace ambervine {
class Scene;
}

namespace ambervine::game {

// How a city is authored: `content/cities/<scene>.json` says what stands where. Places are metres
// along x, y and z.

struct CityZoneRecord {
  std::string id;
  std::string templateId;  // a row of the game data's zones
  std::string look;
  std::vector<float> place{0, 0, 0};    // in the zone that it stands in
  std::vector<float> sign{0, 1.7f, 0};  // where its signs stand
  std::vector<float> docking, riding;   // of fishers: where the boat lies, and where they board it
  float dockingTurn = 0;                // degrees; at 0 the boat lies ahead along z
  /// What differs from the places of its look: `zones::PlacesRecord` names them.
  Value places;
  /// The empty spot can be seen only when other zones have reached these levels.
  std::vector<zones::ZoneViewVisibilityCondition> visibilityConditions;
  std::vector<CityZoneRecord> zones;  // that stand in it
};
RECORD(CityZoneRecord);

/// Water to sail on. Pieces that overlap are one.
struct PondRecord {
  std::vector<float> place{0, 0, 0};
  std::vector<float> size{1, 1};  // along x and z
};
RECORD(PondRecord);

/// Somebody who belongs to the city's looks: he only stands there.
struct BystanderRecord {
  std::vector<float> place{0, 0, 0};
  std::string body;                // a name of `bodies` in `content/people.json`
  std::string animation = "Idle";  // another there
  float turn = 180;                // degrees; so he looks at the player
};
RECORD(BystanderRecord);

/// Over a part of the city that is still to be discovered.
struct CityCloudRecord {
  std::vector<float> place{0, 0, 0};
  float width = 6;  // metres
  int until = 0;    // the step of the tutorials after which it has gone
};
RECORD(CityCloudRecord);

/// Seen from one time of the day to another, or of the next day: 1930 is half past seven in the
/// evening.
struct ScheduledThingRecord : ThingRecord {
  int from = 0, to = 2400;
};
RECORD(ScheduledThingRecord);

struct CityRecord {
  std::vector<float> groundSize{60, 60};
  std::string groundColor;  // of the meadow: a name of the palette
  std::vector<float> walkableSize{20, 20};
  std::vector<PondRecord> ponds;
  std::vector<world::CameraRecord> cameras;       // by how far the player has come
  std::vector<float> clientsSpawnPoint{0, 0, 0};  // on foot they come from here
  std::vector<float> clientsEntryPoint{0, 0, 0};
  std::vector<float> vehiclesSpawnPoint{0, 0, 0};
  float vehiclesSpawnTurn = 90;     // 0: they come along z, 90: along x
  std::vector<ThingRecord> blocks;  // what surrounds the zones
  std::vector<BystanderRecord> bystanders;
  std::vector<world::BigWheelRecord> wheels;
  std::vector<CityCloudRecord> clouds;
  std::vector<ScheduledThingRecord> scheduled;
  std::vector<CityZoneRecord> zones;
  // Where they stand:
  Table<std::string, std::vector<float>> tipJars;   // "ROOM" and "PARKING"
  Table<std::string, std::vector<float>> managers;  // by id
  Table<std::string, zones::PlaceRecord> marks;     // by the name that tutorials call them
};
RECORD(CityRecord);

/// Fills the scene of a city.
void BuildCity(Scene& scene, const CityRecord& city);

}  // namespace ambervine::game
