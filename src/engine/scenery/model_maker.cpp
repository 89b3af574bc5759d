/*
 * Builds models from authored records. Make starts an empty model, lets Add walk through the
 * thing, its parts and the props they name, and then finishes it. On the way down a context
 * carries the place, the quarter turns, the swaying and the colours that a prop takes from its
 * user. Palette and props are loaded when a name is first looked up, and unknown names are logged
 * and replaced by a fallback.
 */
#include "engine/scenery/model_maker.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/scenery/hues.h"

namespace ambervine {

RECORD_FIELDS(FlatRecord, shape, curve, ellipse, line, color, light, opacity)
RECORD_FIELDS(ThingRecord, place, size, shape, color, trim, pattern, top, icon, figure, prop, parts,
              count, step, turn, light, steam, smoke, sways, isInTheWay, barrier)

namespace {

// Icons and figures are missing here because Add knows them by their own fields, which come before
// `shape`.
constexpr std::pair<std::string_view, ShapeKind> kShapes[] = {
    {"round", ShapeKind::Round}, {"ball", ShapeKind::Ball}, {"roof", ShapeKind::Roof},
    {"disc", ShapeKind::Disc},   {"leaf", ShapeKind::Leaf},
};

constexpr std::pair<std::string_view, pattern::Pattern> kPatterns[] = {
    {"planks", pattern::Planks}, {"tiles", pattern::Tiles},     {"checker", pattern::Checker},
    {"mat", pattern::Mat},       {"gravel", pattern::Gravel},   {"grass", pattern::Grass},
    {"soil", pattern::Soil},     {"water", pattern::Water},     {"disc", pattern::Disc},
    {"spot", pattern::Spot},     {"stripes", pattern::Stripes}, {"boards", pattern::Boards},
    {"panels", pattern::Panels}, {"wall", pattern::Wall},       {"glass", pattern::Glass},
    {"panes", pattern::Panes},   {"bands", pattern::Bands},     {"filled", pattern::Filled},
    {"leaves", pattern::Leaves}, {"fruit", pattern::Fruit},
};

template <class T, std::size_t count>
T Find(const std::pair<std::string_view, T> (&known)[count], std::string_view name, T none,
       const char* what) {
  for (const auto& [key, value] : known) {
    if (key == name) return value;
  }
  // The caller's fallback keeps the rest of the thing usable, so one wrong name costs only that
  // detail.
  Log::Error("There is no " + std::string(what) + " " + std::string(name));
  return none;
}

std::uint32_t FindPatterns(std::string_view names) {
  std::uint32_t patterns = pattern::None;
  while (!names.empty()) {
    // The last word has no space after it, so the search fails and the size stands in. "tiles
    // spot" is cut after 5 letters, then 4, and gives 2 | 512 = 514.
    std::size_t end = std::min(names.find(' '), names.size());
    patterns |= Find(kPatterns, names.substr(0, end), pattern::None, "pattern");
    names.remove_prefix(std::min(end + 1, names.size()));
  }
  return patterns;
}

/// A closed curve through points.
std::vector<Vector2> Rounded(const std::vector<Vector2>& points) {
  constexpr int kSteps = 6;
  std::vector<Vector2> corners;
  const std::size_t count = points.size();
  for (std::size_t i = 0; i < count; ++i) {
    // Indexes wrap round to close the curve. Adding the count first keeps the one before point 0
    // from falling below zero.
    const Vector2 before = points[(i + count - 1) % count], from = points[i],
                  to = points[(i + 1) % count], after = points[(i + 2) % count];
    for (int step = 0; step < kSteps; ++step) {
      const float t = static_cast<float>(step) / kSteps;
      // A Catmull-Rom spline: at t = 0 only `from` is left, so the curve goes through every point.
      // t stops at 5/6, since the next point begins where 1 would be; four points make 24 corners.
      corners.push_back(0.5f * (2.0f * from + t * (to - before) +
                                t * t * (2.0f * before - 5.0f * from + 4.0f * to - after) +
                                t * t * t * (3.0f * from - before - 3.0f * to + after)));
    }
  }
  return corners;
}

// The first form that is filled in wins: shape, curve, ellipse, then line. Without a usable one
// there are no corners. Each place needs two numbers, or at() throws.
std::vector<Vector2> CornersOf(const FlatRecord& flat) {
  auto toPoints = [](const std::vector<std::vector<float>>& places) {
    std::vector<Vector2> points;
    for (const auto& place : places) points.emplace_back(place.at(0), place.at(1));
    return points;
  };
  if (!flat.shape.empty()) return toPoints(flat.shape);
  if (!flat.curve.empty()) return Rounded(toPoints(flat.curve));
  std::vector<Vector2> corners;
  if (flat.ellipse.size() >= 4) {
    constexpr int kCorners = 32;
    const auto& e = flat.ellipse;
    // The fifth number may be left out. With {0, 0.5, 0.2, 0.1, 90} the first corner lies at (0,
    // 0.7): the long radius points up.
    const float turn = e.size() > 4 ? e[4] * std::numbers::pi_v<float> / 180 : 0;
    for (int i = 0; i < kCorners; ++i) {
      const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kCorners;
      const float x = e[2] * std::cos(angle), y = e[3] * std::sin(angle);
      corners.emplace_back(e[0] + x * std::cos(turn) - y * std::sin(turn),
                           e[1] + x * std::sin(turn) + y * std::cos(turn));
    }
  } else if (flat.line.size() >= 6) {
    const auto& l = flat.line;
    const Vector2 from(l[0], l[1]), to(l[2], l[3]), way = to - from;
    // Half a unit long, so that the widths count from edge to edge: 0.2 reaches 0.1 to both sides.
    // The ends must differ, as their distance divides.
    const Vector2 side = Vector2(-way.y, way.x) / (2 * std::hypot(way.x, way.y));
    corners = {from + l[4] * side, to + l[5] * side, to - l[5] * side, from - l[4] * side};
  }
  return corners;
}

Vector3 Turned(Vector3 place, int turn) {
  // Each round takes (1, 0, 0) to (0, 0, -1).
  for (; turn > 0; --turn) place = {place.z, place.y, -place.x};
  return place;
}

}  // namespace

Vector3 ToVector(const std::vector<float>& values) {
  // Missing numbers count as zero, so an empty step repeats a part in the same place.
  auto at = [&](std::size_t index) { return index < values.size() ? values[index] : 0; };
  return {at(0), at(1), at(2)};
}

void ModelMaker::Load() {
  if (std::exchange(_isLoaded, true)) return;
  for (const auto& [name, color] :
       LoadContent<Table<std::string, std::string>>(_assets, "palette")) {
    _palette.insert_or_assign(name, ParseColor(color));
  }
  _props = LoadContent<Props>(_assets, "props");
}

Color ModelMaker::FindColor(std::string_view name) {
  // Colours written out with # don't touch the content, so they may be found before anything is
  // loaded.
  if (name.empty() || name[0] == '#') return name.empty() ? Color() : ParseColor(name);
  Load();
  if (const Color* color = _palette.Find(name)) return *color;
  Log::Error("There is no colour " + std::string(name));
  return ParseColor("");
}

Color ModelMaker::FindColor(std::string_view name, const Context& context) {
  // Outside a prop these two are looked up in the palette like any other name.
  if (context.isInProp && name == "main") return context.main;
  if (context.isInProp && name == "trim") return context.trim;
  return FindColor(name);
}

// The context is a copy, so what a thing changes reaches its parts but not its neighbours.
void ModelMaker::Add(Model& model, const ThingRecord& thing, Context context) {
  Color color = FindColor(thing.color, context);
  Color trim = thing.trim.empty() ? color : FindColor(thing.trim, context);
  context.turn = (context.turn + thing.turn) % 4;
  context.sways |= thing.sways;

  if (!thing.size.empty()) {
    Shape shape;
    shape.place = context.place;
    shape.size = ToVector(thing.size);
    // Boxes stay along the axes, so an odd number of quarter turns swaps width and depth: 2 by 0.5
    // becomes 0.5 by 2.
    if (context.turn % 2) std::swap(shape.size.x, shape.size.z);
    if (!thing.icon.empty()) {
      shape.kind = ShapeKind::Icon;
      shape.icon = thing.icon;
      // Null if no prop has this name; the icon is then an emoji.
      shape.shown = MakeProp(thing.icon);
    } else if (!thing.figure.empty()) {
      shape.kind = ShapeKind::Figure;
      for (const FlatRecord& part : thing.figure) {
        Flat flat{CornersOf(part), Lit(FindColor(part.color, context), part.light)};
        // Replaces any opacity that came with the colour.
        flat.color.a = part.opacity;
        // Corners are authored as parts of the height: at 2 metres, (0.1, 0.9) becomes (0.2, 1.8).
        // The width of the size has no say in it.
        for (Vector2& corner : flat.corners) corner *= shape.size.y;
        shape.flats.push_back(std::move(flat));
      }
    } else if (!thing.shape.empty()) {
      shape.kind = Find(kShapes, thing.shape, ShapeKind::Block, "shape");
    }
    shape.patterns = FindPatterns(thing.pattern);
    shape.top = thing.top;
    shape.color = color;
    shape.trim = trim;
    shape.sways = context.sways;
    model.shapes.push_back(std::move(shape));
  }
  if (thing.light > 0) {
    model.lamps.push_back(
        {context.place, thing.light, thing.color.empty() ? FindColor("lamplight") : color});
  }
  if (thing.steam > 0) model.puffs.push_back({context.place, thing.steam, false});
  if (thing.smoke > 0) model.puffs.push_back({context.place, thing.smoke, true});

  auto addAll = [&](const std::vector<ThingRecord>& parts, const Context& inner) {
    for (const ThingRecord& part : parts) {
      Context own = inner;
      Vector3 place = ToVector(part.place), step = ToVector(part.step);
      for (int i = 0; i < part.count; ++i, place += step) {
        // Place and steps turn with what holds the part, not with the part's own turn, which Add
        // applies further down. Under one quarter turn, a place and step of (1, 0, 0) put a row at
        // z = -1, -2, -3.
        own.place = inner.place + Turned(place, inner.turn);
        Add(model, part, own);
      }
    }
  };
  // These come before the colours change below, so "main" in them still means that of the prop
  // around the thing, if there is one.
  addAll(thing.parts, context);
  if (thing.prop.empty()) return;
  // Needed even after the colours were found, as those may all have been empty or written out.
  Load();
  const auto* prop = _props.Find(thing.prop);
  if (!prop) return Log::Error("There is no prop " + thing.prop);
  // The colour is already resolved, so a prop within a prop can pass on its own "main".
  context.main = color;
  context.trim = trim;
  context.isInProp = true;
  // A prop must not contain itself, even through others, since nothing else ends the recursion.
  addAll(*prop, context);
}

std::shared_ptr<const Model> ModelMaker::Make(const ThingRecord& thing, bool isDiagonal) {
  auto model = std::make_shared<Model>();
  model->isDiagonal = isDiagonal;
  Add(*model, thing, {});
  if (isDiagonal) {
    // Finish turns only the bounds, so the lamps have to be turned here.
    for (Lamp& lamp : model->lamps) lamp.place = Model::TurnedByAnEighth(lamp.place);
  }
  model->Finish();
  return model;
}

std::shared_ptr<const Model> ModelMaker::MakeVehicle(ThingRecord vehicle, int side) {
  // Two sides make a quarter turn and an odd one adds an eighth: side 5 is turn 2 and diagonal.
  // The turn in the record is overwritten.
  vehicle.turn = side / 2;
  return Make(vehicle, side % 2 == 1);
}

int ModelMaker::SideTowards(const Vector3& heading) {
  constexpr float kEighth = std::numbers::pi_v<float> / 4;
  // Towards -x the angle is 0 and towards +z it is two eighths, so side 2. Towards -z it is -2,
  // and adding 8 makes that 6 where the remainder alone would stay negative.
  return static_cast<int>(std::lround(std::atan2(heading.z, -heading.x) / kEighth) + 8) % 8;
}

std::shared_ptr<const Model> ModelMaker::MakeProp(std::string_view prop) {
  Load();
  // Asking first keeps names that aren't props, such as emojis, out of the log.
  return _props.contains(prop) ? Make({.prop = std::string(prop)}) : nullptr;
}

}  // namespace ambervine
