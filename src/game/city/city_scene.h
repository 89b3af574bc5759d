#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"
#include "world/camera/camera_scene.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Assets;
class Scene;
class Templates;
}  // namespace ambervine

namespace ambervine::game {

// How a city is authored: `content/cities/<scene>.json` says what stands where, and
// `content/looks/<look>.json` what it looks like at each level. Places are metres along x, y and z.

/// A block, or with an icon an emoji of its height. Without a height it is a flat piece of ground.
struct BlockRecord {
  std::vector<float> place{0, 0, 0};
  std::vector<float> size{1, 1, 1};
  std::string color;  // "#RRGGBB"
  std::string icon;
  bool isInTheWay = false;  // people walk around it
};
RECORD(BlockRecord);

/// "00" is the empty spot, "01" the look of level 1 and so on; "01_building" that while the next
/// level is built, "01_opening" that while it waits for the player, "Hidden" a spot that can't be
/// seen yet. A level without a look has that of the one below.
using LookRecord = Table<std::string, std::vector<BlockRecord>>;

struct CityZoneRecord {
  std::string id;
  std::string templateId;  // a row of the game data's zones
  std::string look;
  std::vector<float> place{0, 0, 0};    // in the zone that it stands in
  std::vector<float> sign{0, 1.7f, 0};  // where its name stands
  /// The empty spot can be seen only when other zones have reached these levels.
  std::vector<zones::ZoneViewVisibilityCondition> visibilityConditions;
  std::vector<CityZoneRecord> zones;  // that stand in it
};
RECORD(CityZoneRecord);

struct CityRecord {
  std::vector<float> groundSize{60, 60};
  std::string groundColor;
  std::vector<float> walkableSize{20, 20};
  std::vector<world::CameraRecord> cameras;  // by how far the player has come
  std::vector<float> clientsEntryPoint{0, 0, 0};
  std::vector<float> vehiclesSpawnPoint{0, 0, 0};
  std::vector<BlockRecord> blocks;
  std::vector<CityZoneRecord> zones;
  Table<std::string, std::vector<float>> tipJars;  // where they stand: "ROOM" and "PARKING"
};
RECORD(CityRecord);

/// Makes the looks of the content templates: "looks/table_01", "looks/table_01_building".
void RegisterLooks(Templates& templates, Assets& assets);

/// Fills the scene of a city.
void BuildCity(Scene& scene, const CityRecord& city);

}  // namespace ambervine::game
