/*
 * Reads drawings from content files and paints them from discs, blocks and curves. A file is
 * parsed once into layers, points and colours, and Drawings keeps it for the widgets that share
 * it. At painting, a widget's traits choose the layers and, unless it has its own, the colours.
 * Coordinates in a file go from 0 to 100 and are mirrored, narrowed and scaled only then, so one
 * parsed file serves widgets of different sizes.
 */
#include "ui/kit/drawing.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "engine/assets/content.h"
#include "engine/records/value.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {

constexpr int kDiscsOfCurve = 25;

// Light above 1 brightens up to full: 0.8 * 1.5 gives 1, not 1.2. The opacity stays.
Color Scaled(Color color, float light) {
  auto part = [light](float value) { return std::min(1.0f, value * light); };
  return {part(color.r), part(color.g), part(color.b), color.a};
}

}  // namespace

class DrawingFile {
 public:
  struct Shape {
    enum class Kind { Disc, Block, Curve } kind;
    // A disc has its middle and two sizes; a block its corner, two sizes and the radius of its
    // corners; a curve its start, bend and end, then its thickness. Numbers that the file leaves
    // out are 0.
    std::array<float, 7> numbers{};
    std::string colorName;  // of the drawing; empty: `color`
    Color color;
    float light = 1;
  };
  struct Layer {
    // A trait's name, with the values of it that will do.
    std::vector<std::pair<std::string, std::vector<std::string>>> conditions;
    std::vector<Shape> shapes;
  };
  std::vector<Layer> layers;
  std::map<std::string, Vector2, std::less<>> points;
  // By part, then by the value of the trait with the same name as the part.
  std::map<std::string, std::map<std::string, Color, std::less<>>, std::less<>> colors;

  DrawingFile(const Value& file, Style& style) {
    for (const auto& [name, value] : file.Members()) {
      const auto& items = value.Items();
      if (name == "layers") {
        for (const Value& layer : items) ReadLayer(layer, style);
      } else if (name == "colors") {
        for (const auto& [part, choices] : value.Members()) {
          for (const auto& [trait, color] : choices.Members()) {
            colors[part][trait] = style.ColorOf(color.AsText());
          }
        }
      } else if (items.size() == 2 && items[0].IsNumber()) {
        // Another member with two numbers is a point: [50, 20] becomes 0.5, 0.2.
        points[name] = Vector2(items[0].AsDouble(), items[1].AsDouble()) / 100.0f;
      }
    }
  }

 private:
  // Traits are kept as text, so a plain true in the file has to become "true" to match.
  static std::string Word(const Value& value) {
    return value.IsText() ? value.AsText() : value.AsBool() ? "true" : "false";
  }

  void ReadLayer(const Value& value, Style& style) {
    Layer& layer = layers.emplace_back();
    for (const auto& [name, condition] : value.Members()) {
      if (name == "shapes") {
        for (const Value& shape : condition.Items())
          layer.shapes.push_back(ReadShape(shape, style));
        continue;
      }
      std::vector<std::string> words;
      for (const Value& word : condition.Items()) words.push_back(Word(word));
      // A single word counts as a list of one.
      if (!condition.IsList()) words.push_back(Word(condition));
      layer.conditions.emplace_back(name, std::move(words));
    }
  }

  static Shape ReadShape(const Value& value, Style& style) {
    const auto& items = value.Items();
    std::string kind = items.at(0).AsText(), color = items.back().AsText();
    // A kind that is neither "disc" nor "block" is taken for a curve.
    Shape shape{kind == "disc"    ? Shape::Kind::Disc
                : kind == "block" ? Shape::Kind::Block
                                  : Shape::Kind::Curve};
    // The first item is the kind and the last the colour; between them at most seven numbers are
    // read.
    for (std::size_t i = 1; i + 1 < items.size() && i <= shape.numbers.size(); ++i) {
      shape.numbers[i - 1] = static_cast<float>(items[i].AsDouble());
    }
    if (color.starts_with('#')) {
      // Such a colour is settled while reading. A named one waits for painting, as it depends on
      // the widget.
      shape.color = style.ColorOf(color);
      return shape;
    }
    auto star = color.find('*');
    shape.colorName = color.substr(0, star);
    if (star != std::string::npos) {
      // "skin*0.8" gives the name "skin" and the light 0.8. If no number follows the star, the
      // light stays 1.
      std::from_chars(color.data() + star + 1, color.data() + color.size(), shape.light);
    }
    return shape;
  }
};

Drawings::Drawings() = default;
// Defined here because the map's unique_ptr needs the whole DrawingFile to delete it, and the
// header only declares that.
Drawings::~Drawings() = default;

const DrawingFile& Drawings::Get(const std::string& name) {
  auto& file = _files[name];
  // Entries are never taken out, so the reference stays good as long as this object lives. The
  // style's colours are fixed at this moment too.
  if (!file) {
    file = std::make_unique<DrawingFile>(LoadContent<Value>(*_assets, "style/drawings/" + name),
                                         *_style);
  }
  return *file;
}

Vector2 Drawing::Point(std::string_view point) const {
  const auto& points = _drawings->Get(name).points;
  auto found = points.find(point);
  // A point that the file doesn't have is taken to be the middle.
  if (found == points.end()) return {0.5f, 0.5f};
  return {isMirrored ? 1 - found->second.x : found->second.x,
          isUpsideDown ? 1 - found->second.y : found->second.y};
}

void Drawing::DrawContent(Painter& painter, const Rect& rect) const {
  if (name.empty()) return;
  float unit = std::min(rect.size.x, rect.size.y) / 100;
  // A square of the shorter side, in the middle and down at the edge: in 200 by 300 a unit is 2,
  // and the square begins 100 left of the middle and 200 above the lower edge.
  Vector2 corner(rect.Center().x - 50 * unit, rect.End().y - 100 * unit);
  const DrawingFile& file = _drawings->Get(name);
  auto colorOf = [&](const std::string& part) -> const Color* {
    // The widget's own colour goes before the one that the file has for its trait.
    if (auto own = colors.find(part); own != colors.end()) return &own->second;
    auto choices = file.colors.find(part);
    auto trait = traits.find(part);
    if (choices == file.colors.end() || trait == traits.end()) return nullptr;
    auto found = choices->second.find(trait->second);
    return found == choices->second.end() ? nullptr : &found->second;
  };
  auto place = [&](float x, float y) {
    // Mirrored first, then drawn towards the middle at 50: with a breadth of 0.5, 80 lands at 65,
    // and mirrored at 35.
    float across = 50 + ((isMirrored ? 100 - x : x) - 50) * breadth;
    return corner + Vector2(across, isUpsideDown ? 100 - y : y) * unit;
  };
  auto sizeOf = [&](float width, float height) { return Vector2(width * breadth, height) * unit; };
  auto draw = [&](const DrawingFile::Shape& shape) {
    Color color = shape.color;
    if (!shape.colorName.empty()) {
      if (const Color* found = colorOf(shape.colorName)) color = Scaled(*found, shape.light);
    }
    // A part of 0.2 under a dim of 0 with opacity 0.5 becomes 0.1. The shape's own opacity is
    // kept, so dimming doesn't fill what is see-through.
    auto mix = [&](float own, float covering) { return own + (covering - own) * dim.a; };
    color = {mix(color.r, dim.r), mix(color.g, dim.g), mix(color.b, dim.b), color.a};
    const auto& n = shape.numbers;
    switch (shape.kind) {
      case DrawingFile::Shape::Kind::Disc:
        painter.FillEllipse(place(n[0], n[1]), sizeOf(n[2], n[3]), color);
        break;
      case DrawingFile::Shape::Kind::Block:
        // Mirroring swaps the edges, so the far one is placed as the corner: from 10 to 40 becomes
        // 60 to 90, and starts at 100 - 40.
        painter.FillRect({place(isMirrored ? n[0] + n[2] : n[0], isUpsideDown ? n[1] + n[3] : n[1]),
                          sizeOf(n[2], n[3])},
                         color, n[4] * unit);
        break;
      case DrawingFile::Shape::Kind::Curve:
        for (int i = 0; i < kDiscsOfCurve; ++i) {
          // Divided by one less than the count, so that the last disc sits right on the end.
          // Halfway, x values of 0, 40 and 100 give 0 + 20 + 25 = 45.
          float t = static_cast<float>(i) / (kDiscsOfCurve - 1), s = 1 - t;
          painter.FillEllipse(place(s * s * n[0] + 2 * s * t * n[2] + t * t * n[4],
                                    s * s * n[1] + 2 * s * t * n[3] + t * t * n[5]),
                              sizeOf(n[6] / 2, n[6] / 2), color);
        }
        break;
    }
  };
  for (const DrawingFile::Layer& layer : file.layers) {
    // A layer without conditions fits every widget; one that asks for a trait the widget lacks
    // doesn't fit.
    bool fits = std::ranges::all_of(layer.conditions, [&](const auto& condition) {
      auto trait = traits.find(condition.first);
      return trait != traits.end() &&
             std::ranges::find(condition.second, trait->second) != condition.second.end();
    });
    if (fits) std::ranges::for_each(layer.shapes, draw);
  }
}

void Portrait::Set(const PortraitLook& look) {
  name = "person";
  // Replaces the whole map, so traits added earlier, such as worn things or another face, are
  // gone.
  traits = {{"hair", look.hair},
            {"hat", look.hat},
            {"face", look.face},
            {"beard", look.hasBeard ? "true" : "false"},
            {"glasses", look.hasGlasses ? "true" : "false"}};
  for (const std::string& part : look.wears) traits[part] = "true";
  colors = {{"skin", look.skin},
            {"hair", look.hairColor},
            {"clothes", look.clothes},
            {"accent", look.accent}};
}

}  // namespace ambervine::ui
