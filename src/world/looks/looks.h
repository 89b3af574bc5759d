#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/scenery/model_maker.h"

namespace ambervine {
class Assets;
class SceneObject;
class Templates;
}  // namespace ambervine

namespace ambervine::world {

/// The bar of what is built stands there.
inline constexpr const char* kBuildPivot = "build";

/// A thing of a look. It may also take over all things of another level, moved by its place, or
/// be the place of a builder.
struct LookThingRecord : ThingRecord {
  /// A level of this look, "03", or of another one, "building_site/small". "present" is the level
  /// that is being enlarged.
  std::string like;
  std::vector<std::string> without;  // but not these props
  std::string builder;       // what one does who builds here; with `turn` 0 he looks along z
  int full = 0;              // seen only while the zone's storage is so full, in percent
  int from = 0, to = 0;      // seen only between these times of the day: 1930 is half past seven
  bool isBuildMark = false;  // seen only once the next level needs nothing but its price
  std::string pivot;     // no thing: a point with this name, such as `kBuildPivot`; `turn` counts
  bool isShelf = false;  // no thing: one of the goods that a warehouse has most of lies here
};
RECORD(LookThingRecord);

/// What a kind of zone looks like, by level: `content/looks/<look>.json`. "00" is the empty spot,
/// "01" the look of level 1 and so on. "01_building" is seen while that level is enlarged, without
/// it "building"; "01_opening" while the next level waits for the player; "Hidden" is a spot that
/// can't be seen yet. A level without a look has that of the one below.
using LookRecord = Table<std::string, std::vector<LookThingRecord>>;

/// All looks of the content.
class Looks {
 public:
  explicit Looks(Assets& assets);

  const Table<std::string, LookRecord>& All() const { return _looks; }
  /// The things of a level with all that it takes over. Unknown levels are logged. `present` is
  /// what a building site keeps.
  std::vector<LookThingRecord> Resolve(const std::string& look, const std::string& level,
                                       const std::string& present = "") const;

 private:
  void Add(std::vector<LookThingRecord>& things, const std::string& look, const std::string& level,
           const std::string& present, int depth) const;

  Table<std::string, LookRecord> _looks;
};

/// Makes the looks templates: "looks/table_01", "looks/table_01_building", "looks/crop_rice_35".
/// What a look lacks is logged when it is first made.
void RegisterLooks(Templates& templates, Assets& assets, ModelMaker& models);

/// Adds a thing, or all of its row, to the scene.
void AddThings(SceneObject& parent, const ThingRecord& thing, ModelMaker& maker);

}  // namespace ambervine::world
