#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"
#include "engine/scenery/model.h"
#include "engine/space/barrier.h"

namespace ambervine {

class Assets;

/// A part of a figure: one of the shapes. Places are by the figure's height, to the right and up.
struct FlatRecord {
  std::vector<std::vector<float>> shape;  // corners; without notches at its sides
  std::vector<std::vector<float>> curve;  // the same, but round
  std::vector<float> ellipse;             // middle, radii, and how far it is turned: degrees
  std::vector<float> line;                // both ends, and their widths
  std::string color;
  float light = 1, opacity = 1;
};
RECORD(FlatRecord);

/// A thing as it is authored, or a part of one. Places are metres; colours are names of
/// `content/palette.json`.
struct ThingRecord {
  std::vector<float> place{0, 0, 0};  // the middle of its bottom
  std::vector<float> size;            // width, height, depth; without it no shape is drawn
  std::string shape;                  // "round", "ball", "roof", "disc", "leaf"; none: a block
  std::string color, trim;            // in a prop also "main" and "trim": those of who uses it
  std::string pattern;                // several with spaces between them
  float top = 1;                      // how wide the top is, by the foot
  std::string icon;                   // as high as the size says
  std::vector<FlatRecord> figure;     // flat, and as high as the size says
  std::string prop;                   // a thing of `content/props.json`
  std::vector<ThingRecord> parts;     // shapes that nobody walks between
  int count = 1;                      // so many in a row, each a step on
  std::vector<float> step;
  int turn = 0;                // quarter turns: along x becomes along -z
  float light = 0;             // radius of a lamp at the place; without a colour it is lamplight
  float steam = 0, smoke = 0;  // their size
  bool sways = false;          // with the wind, and so do its parts
  bool isInTheWay = false;     // people walk around it
  Barrier barrier = Barrier::Block;
};
RECORD(ThingRecord);

/// Makes models of what is authored. Names that the content lacks are logged.
class ModelMaker {
 public:
  explicit ModelMaker(Assets& assets) : _assets(assets) {}

  /// One thing; its place, count and step are up to the caller. It can be turned by an eighth
  /// beyond its quarter turns.
  std::shared_ptr<const Model> Make(const ThingRecord& thing, bool isDiagonal = false);
  /// A vehicle as it is seen from one of its eight sides.
  std::shared_ptr<const Model> MakeVehicle(ThingRecord vehicle, int side);
  /// Vehicles are drawn on their way to -x; each second side takes them on to +z, +x and -z.
  static int SideTowards(const Vector3& heading);
  /// A prop by itself, or null.
  std::shared_ptr<const Model> MakeProp(std::string_view prop);
  /// A name of the palette, or "#RRGGBB".
  Color FindColor(std::string_view name);

 private:
  using Props = Table<std::string, std::vector<ThingRecord>>;
  struct Context {
    Vector3 place{0, 0, 0};
    int turn = 0;
    Color main, trim;
    bool sways = false;
    bool isInProp = false;
  };
  void Add(Model& model, const ThingRecord& thing, Context context);
  Color FindColor(std::string_view name, const Context& context);
  void Load();

  Assets& _assets;
  Table<std::string, Color> _palette;
  Props _props;
  bool _isLoaded = false;
};

Vector3 ToVector(const std::vector<float>& values);

}  // namespace ambervine
