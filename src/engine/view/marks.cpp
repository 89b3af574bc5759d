/*
 * Measures and draws the marks that stand over the world: blocks, icons, signs, amounts, gauges
 * and dials. `FindArea` turns a `MarkSight` into a rectangle on the screen, and `Draw` gets that
 * rectangle back and lays its parts out in it, so the two must use the same measures. `FindText`
 * names the part that has to stay readable when marks crowd each other. Most lengths are points
 * times `sight.unit`, while blocks and icons are sized in the world. An empty area means that the
 * mark isn't shown.
 */
#include "engine/view/marks.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <numbers>
#include <string_view>
#include <vector>

#include "engine/objects/scene_object.h"
#include "engine/scenery/pixels.h"
#include "engine/view/camera.h"
#include "engine/view/fonts.h"
#include "engine/view/painter.h"
#include "engine/view/stage.h"

namespace ambervine {

namespace {

// Points.
constexpr float kPadding = 5;   // on each side of a text
constexpr float kOverText = 4;  // by which a pill is higher than its text
constexpr float kGap = 2;       // between a symbol and its text, a bar and its caption
constexpr float kEdge = 1.5f;   // of bars and discs
constexpr float kSmallText = 12;
constexpr float kCaption = 16;    // of a bar; units in it may be smaller
constexpr float kAscent = 0.35f;  // of an em, from the middle of a line to its letters' feet
constexpr float kCrest = 16;
constexpr float kWidest = 1.2f;  // that an icon is, by its height
constexpr float kDish = 16, kDishRoom = kWidest * kDish, kCorner = 9, kTail = 5, kBetweenDishes = 4;
constexpr float kDishGap = 3.5f;                  // before its amount; round food fills its paper
constexpr float kWarning = 13, kWarningRoom = 7;  // it is narrow
constexpr float kDial = 15;
constexpr int kDialSteps = 24;

Color Shade(Color color, float factor) {
  return {color.r * factor, color.g * factor, color.b * factor, color.a};
}

/// A rectangle given by its corners in the world.
void FillQuad(Painter& painter, const Camera& camera, const std::array<Vector3, 4>& corners,
              Color color) {
  std::array<Vector2, 4> seen;
  // The corners have to come in order around the edge, as `Box::Draw` lists them, or the sides
  // would cross.
  for (int i = 0; i < 4; ++i) seen[i] = camera.WorldToScreen(corners[i]);
  painter.FillShape(seen, color);
}

/// The size is about half its height.
void DrawSymbol(Painter& painter, Sign::Symbol symbol, const Vector2& middle, float size,
                Color color) {
  if (symbol == Sign::Symbol::Arrow) {
    // On the screen y grows downwards, so the tip is the corner with `-size`. At size 10 it is 10
    // above the middle and the feet are 7 below.
    Vector2 arrow[] = {middle + Vector2(-size, 0.7f * size), middle + Vector2(0, -size),
                       middle + Vector2(size, 0.7f * size)};
    return painter.FillShape(arrow, color);
  }
  auto at = [&](int corner, float radius) {  // ten around the middle, from the top on
    // A corner is 36 degrees further clockwise than the one before; 0 is straight up and 5
    // straight down.
    float angle = std::numbers::pi_v<float> * static_cast<float>(corner) / 5;
    return middle + radius * Vector2(std::sin(angle), -std::cos(angle));
  };
  // Even corners are the tips and odd ones the notches. The star is filled as five kites that meet
  // in the middle, each of them convex, which the whole star is not. Corner -1 is the same place
  // as 9.
  for (int corner = 0; corner < 10; corner += 2) {
    Vector2 point[] = {middle, at(corner - 1, 0.5f * size), at(corner, 1.15f * size),
                       at(corner + 1, 0.5f * size)};
    painter.FillShape(point, color);
  }
}

Rect Around(const Vector2& middle, const Vector2& size) {
  return {middle - size / 2.0f, size};
}

float StrongWidth(const std::string& text, float height) {
  return text.empty() ? 0 : Fonts::Width(text, height, true);
}

/// A part of a caption such as "3<size=75%>m</size>".
struct Piece {
  std::string text;
  float height;
};

// At height 16, "3<size=75%>m</size>" gives "3" at 16 and "m" at 12. Marks can't be nested, since
// a piece ends at the first closing mark.
std::vector<Piece> PiecesOf(std::string_view caption, float height) {
  constexpr std::string_view kSmaller = "<size=", kEnd = "</size>";
  std::vector<Piece> pieces;
  while (!caption.empty()) {
    const std::size_t mark = std::min(caption.find(kSmaller), caption.size());
    if (mark > 0) pieces.push_back({std::string(caption.substr(0, mark)), height});
    caption.remove_prefix(mark);
    // The caption now begins with a mark or is empty. An empty one, or a mark that isn't closed,
    // ends the loop; what remains is dropped.
    const std::size_t text = caption.find('>'), end = caption.find(kEnd);
    if (text == std::string_view::npos || end == std::string_view::npos) break;
    int percent = 100;
    // Reading stops at the percent sign. Without digits `percent` stays 100.
    std::from_chars(caption.data() + kSmaller.size(), caption.data() + text, percent);
    pieces.push_back({std::string(caption.substr(text + 1, end - text - 1)),
                      height * static_cast<float>(percent) / 100});
    caption.remove_prefix(end + kEnd.size());
  }
  return pieces;
}

float CaptionWidth(const std::string& caption, float height) {
  float width = 0;
  for (const Piece& piece : PiecesOf(caption, height)) {
    width += StrongWidth(piece.text, piece.height);
  }
  return width;
}

void DrawCaption(Painter& painter, const std::string& caption, const Vector2& middle,
                 float height) {
  Vector2 place = middle - Vector2(CaptionWidth(caption, height) / 2, 0);
  for (const Piece& piece : PiecesOf(caption, height)) {
    // Smaller pieces are lowered so that all letters stand on one line: a piece of 12 in a caption
    // of 16 goes down by 1.4.
    painter.DrawText(piece.text, place + Vector2(0, (height - piece.height) * kAscent),
                     piece.height, marks::kWhite, Align::Left, true);
    place.x += StrongWidth(piece.text, piece.height);
  }
}

/// Of what stands beside an icon, with the gaps before it.
float TextRoom(const Amounts::Entry& entry, float unit) {
  // A gap is counted only with what it precedes, so an entry without warning and text needs no
  // room here.
  const float warning = entry.warning > 0 ? kWarningRoom * unit : 0;
  return warning +
         (entry.text.empty() ? 0 : kDishGap * unit + StrongWidth(entry.text, kSmallText * unit));
}

/// Whole, or not there at all: half a price is another price.
Rect KeptInSight(Rect area, const MarkSight& sight) {
  constexpr float kMargin = 4;
  const float width = sight.camera->screenSize.x, half = area.size.x / 2;
  // On a screen 400 wide, an area of 100 is dropped when its place is beyond 450. At 390 it would
  // begin at 340 and is pushed back to 296, which leaves the margin on the right.
  if (sight.place.x < -half || sight.place.x > width + half) return {};
  // The left margin is applied last, so an area wider than the screen shows its beginning.
  area.position.x = std::max(kMargin, std::min(area.position.x, width - kMargin - area.size.x));
  return area;
}

/// What stands on a pill.
Rect Within(const Rect& pill, float unit) {
  // Takes off what the `FindArea` methods add around their content, so both must use the same
  // padding.
  return Around(pill.Center(), pill.size - Vector2(2 * kPadding, kOverText) * unit);
}

void FillPill(Painter& painter, const Rect& rect, Color color) {
  painter.FillRect(rect, color, rect.size.y / 2);
}

/// What stands before the text of a sign, in points.
float WidthBefore(const Sign& sign) {
  // `Sign::Draw` makes the icon one point higher than the text, and this has to agree with it. At
  // height 12 an icon takes 15.6 and a symbol 13; the icon counts when both are set.
  const float high = sign.height + 1;
  return !sign.icon.empty() ? kWidest * high : sign.symbol != Sign::Symbol::None ? high : 0;
}

/// Below dishes, which may be as dark as ink.
void FillPaper(Painter& painter, const Vector2& middle, const Vector2& size) {
  painter.FillRect(Around(middle, size), marks::kPaper, size.y / 2);
}

/// A disc with so many steps of a clock's way filled.
Pixels MakeDial(int size, int step) {
  constexpr int kFine = 4;  // samples along a pixel
  Pixels pixels{size, size, {}};
  pixels.argb.reserve(static_cast<std::size_t>(size) * size);
  // The ring takes a fifth of the radius: at 30 pixels the radius is 15 and the inner disc 12.
  const float radius = static_cast<float>(size) / 2, inner = radius * (1 - 2 * kEdge / kDial);
  const float filled = static_cast<float>(step) / kDialSteps;
  for (int i = 0; i < size * size; ++i) {
    // Parts of the 16 samples in this pixel. Those outside the disc add to neither, which makes
    // the edge smooth.
    float ink = 0, honey = 0;
    for (int sample = 0; sample < kFine * kFine; ++sample) {
      float x = static_cast<float>(i % size) + (0.5f + static_cast<float>(sample % kFine)) / kFine;
      float y = static_cast<float>(i / size) + (0.5f + static_cast<float>(sample / kFine)) / kFine;
      float distance = std::hypot(x - radius, y - radius);
      if (distance > radius) continue;
      // A part of a full turn, clockwise from the top. The left half comes out negative and gets 1
      // added: nine o'clock is -0.25 and becomes 0.75. Step 6 thus fills the quarter from the top
      // to the right.
      float turn = std::atan2(x - radius, radius - y) / (2 * std::numbers::pi_v<float>);
      bool isFilled = distance < inner && (turn < 0 ? turn + 1 : turn) < filled;
      (isFilled ? honey : ink) += 1.0f / (kFine * kFine);
    }
    // Honey is opaque, while ink counts by its own opacity.
    float opacity = honey + ink * marks::kInk.a;
    auto mix = [&](float full, float empty) {
      // Divided by the opacity, since the pixel stores its colour apart from it; otherwise the
      // edge would darken. A pixel without samples would divide by 0.
      float color = opacity > 0 ? (honey * full + ink * marks::kInk.a * empty) / opacity : 0;
      return static_cast<std::uint32_t>(255 * color + 0.5f);
    };
    pixels.argb.push_back(static_cast<std::uint32_t>(255 * opacity + 0.5f) << 24 |
                          mix(marks::kHoney.r, marks::kInk.r) << 16 |
                          mix(marks::kHoney.g, marks::kInk.g) << 8 |
                          mix(marks::kHoney.b, marks::kInk.b));
  }
  return pixels;
}

}  // namespace

// Starts unseen, so that the board fades it in, and not crowded out, so that the board's milder
// limit applies to it first.
void Mark::OnEnable() {
  _visibility = 0;
  _isCrowdedOut = false;
  _stage->Enter(*this);
}

void Mark::OnDisable() {
  // The board goes through the stage's marks by pointer, so a mark that didn't leave would still
  // be measured and drawn.
  _stage->Leave(*this);
}

// Blocks and icons

Rect Box::FindArea(const MarkSight& sight) const {
  return {{0, 0}, sight.camera->screenSize};  // wherever it may reach
}

void Box::Draw(Painter& painter, const Rect&, const MarkSight& sight) const {
  const Camera& camera = *sight.camera;
  Transform place = Object().World();
  float x = size.x / 2, y = size.y, z = size.z / 2;
  auto at = [&](float px, float py, float pz) { return place.Apply(Vector3(px, py, pz)); };
  // The shadow is the foot of the block moved along the axes of the world, however the block is
  // turned. A `size.y` of 2 moves it by 0.6 along x and 0.2 along z. It is drawn first, so that
  // the faces cover it.
  Vector3 slant(0.3f * y, 0, 0.1f * y);  // the sun is low
  FillQuad(painter, camera,
           {at(-x, 0, -z) + slant, at(x, 0, -z) + slant, at(x, 0, z) + slant, at(-x, 0, z) + slant},
           {0.1f, 0.05f, 0.1f, 0.18f});

  Vector3 view = camera.ScreenToRay({0, 0}).direction;
  struct Face {
    Vector3 normal;
    std::array<Vector3, 4> corners;
    float light;
  } faces[] = {
      {{-1, 0, 0}, {at(-x, 0, -z), at(-x, 0, z), at(-x, y, z), at(-x, y, -z)}, 0.84f},
      {{1, 0, 0}, {at(x, 0, -z), at(x, 0, z), at(x, y, z), at(x, y, -z)}, 0.68f},
      {{0, 0, -1}, {at(-x, 0, -z), at(x, 0, -z), at(x, y, -z), at(-x, y, -z)}, 0.74f},
      {{0, 0, 1}, {at(-x, 0, z), at(x, 0, z), at(x, y, z), at(-x, y, z)}, 0.6f},
      {{0, 1, 0}, {at(-x, y, -z), at(x, y, -z), at(x, y, z), at(-x, y, z)}, 1},
  };
  for (const Face& face : faces) {
    Vector3 normal = place.rotation * face.normal;
    // A face is seen when its normal points against the view. Of two opposite faces at most one
    // passes, and faces of a block that look at the viewer don't hide each other, so they need no
    // sorting.
    if (normal.x * view.x + normal.y * view.y + normal.z * view.z < 0) {
      FillQuad(painter, camera, face.corners, Shade(color, face.light));
    }
  }
}

Rect Icon::FindArea(const MarkSight& sight) const {
  // The height is in metres: 0.5 at 40 pixels per metre gives 20, before the scale. The icon
  // stands with its foot on its place.
  float size = height * Object().World().scale.x * sight.metre;
  if (picture.empty() || size < 1) return {};
  return Around(sight.place - Vector2(0, size / 2), Vector2(size));
}

void Icon::Draw(Painter& painter, const Rect& area, const MarkSight&) const {
  painter.DrawIcon(picture, area.Center(), area.size.y, 1, isGrey);
}

// Signs

void Sign::RiseTo(float part) {
  constexpr float kRise = 0.9f, kFading = 0.3f;  // metres; the last part of the way
  // The way is quick at first and then slows: halfway through, the sign is already at 0.79 of 0.9
  // metres. This sets the whole local position, so an offset given earlier is lost.
  Object().SetLocalPosition({0, kRise * (1 - std::pow(1 - part, 3.0f)), 0});
  // Full until 0.7 of the way, then falling to 0 at the end; at 0.85 it is a half.
  opacity = std::min(1.0f, (1 - part) / kFading);
}

Rect Sign::FindArea(const MarkSight& sight) const {
  float unit = sight.unit;
  Vector2 middle = sight.place - Vector2(0, lift * unit);
  // Without a text a symbol gets a square, and a sign with neither has no size and isn't shown,
  // even if it has an icon.
  if (text.empty()) {
    return Around(middle, Vector2(symbol == Symbol::None ? 0 : height * unit));
  }
  float before = WidthBefore(*this);
  if (before > 0) before += kGap;
  // At unit 1 and height 12, a text 30 wide with a symbol needs 30 + 15 + 10 = 55, where 15 is the
  // symbol with its gap.
  float width = StrongWidth(text, height * unit) + (before + 2 * kPadding) * unit;
  float high = (height + kOverText) * unit;
  // At least as wide as high, so that a single digit stands on a disc.
  return KeptInSight(Around(middle, {std::max(width, high), high}), sight);
}

Rect Sign::FindText(const Rect& area, const MarkSight& sight) const {
  return text.empty() ? Rect{} : Within(area, sight.unit);
}

void Sign::Draw(Painter& painter, const Rect& area, const MarkSight& sight) const {
  FillPill(painter, area, plate);
  float size = height * sight.unit, unit = sight.unit;
  if (text.empty()) return DrawSymbol(painter, symbol, area.Center(), size * 0.3f, color);
  float textWidth = StrongWidth(text, size);
  // Laid out from the right: the text ends one padding before the edge, and the symbol goes before
  // the text.
  Vector2 place(area.End().x - kPadding * unit - textWidth, area.Center().y);
  float before = size + unit, beforeWidth = WidthBefore(*this) * unit;
  // This differs from the place above only when the pill was widened to its height.
  if (beforeWidth == 0) place.x = area.Center().x - textWidth / 2;
  Vector2 symbolPlace = place - Vector2(beforeWidth / 2 + kGap * unit, 0);
  if (!icon.empty()) {
    if (icon != marks::kCoin) FillPaper(painter, symbolPlace, {beforeWidth, before});
    painter.DrawIcon(icon, symbolPlace, before);
  } else if (symbol != Symbol::None) {
    DrawSymbol(painter, symbol, symbolPlace, before * 0.45f, color);
  }
  painter.DrawText(text, place, size, color, Align::Left, true);
  if (crest.empty()) return;
  // The crest stands one unit above the pill and outside the area, so crowding doesn't count it.
  Vector2 over = area.Center() - Vector2(0, area.size.y / 2 + (kCrest / 2 + 1) * unit);
  painter.DrawIcon(crest, over, kCrest * unit, 1, isCrestGrey);
}

// Amounts

std::vector<float> Amounts::RowWidths(float unit) const {
  std::vector<float> widths;
  for (std::size_t i = 0; i < entries.size(); ++i) {
    // A row begins at minus one gap and each entry adds one, so that gaps lie only between
    // entries. Three bare dishes need 3 * 19.2 + 2 * 4 = 65.6 at unit 1. `columns` must not be 0.
    if (i % columns == 0) widths.push_back(-kBetweenDishes * unit);
    widths.back() += (kDishRoom + kBetweenDishes) * unit + TextRoom(entries[i], unit);
  }
  return widths;
}

float Amounts::Height() const {
  // Rows are rounded up: five entries in two columns make three rows, 3 * 16 + 4 = 52 points.
  return static_cast<float>((entries.size() + columns - 1) / columns) * kDish + kOverText;
}

Rect Amounts::FindArea(const MarkSight& sight) const {
  // Has to come first, since the maximum of no rows is undefined.
  if (entries.empty()) return {};
  float unit = sight.unit;
  Vector2 size(std::ranges::max(RowWidths(unit)) + 2 * kPadding * unit, Height() * unit);
  if (!isSpeech) return Around(sight.place, size);
  // A bubble lies above its place by the height of the tail, whose tip then touches the place.
  return {sight.place - Vector2(size.x / 2, size.y + kTail * unit), size};
}

Rect Amounts::FindText(const Rect& area, const MarkSight& sight) const {
  return Within(area, sight.unit);
}

void Amounts::Draw(Painter& painter, const Rect& area, const MarkSight& sight) const {
  float unit = sight.unit;
  painter.FillRect(area, isSpeech ? marks::kPaper : marks::kInk, kCorner * unit);
  if (isSpeech) {
    Vector2 foot(area.Center().x, area.End().y);
    Vector2 tail[] = {foot - Vector2(kTail * unit, 0), foot + Vector2(kTail * unit, 0),
                      foot + Vector2(0, kTail * unit)};
    painter.FillShape(tail, marks::kPaper);
  }
  std::vector<float> rows = RowWidths(unit);
  Vector2 place = area.position;
  for (std::size_t i = 0; i < entries.size(); ++i) {
    const Entry& entry = entries[i];
    std::size_t row = i / columns;
    if (i % columns == 0) {
      // Each row is centred by its own width, so a short last row stands in the middle. At unit 1
      // the dishes' middles are 10 and 26 below the top.
      place = {area.Center().x - rows[row] / 2,
               area.position.y + (kOverText / 2 + kDish * (static_cast<float>(row) + 0.5f)) * unit};
    }
    const float dish = kDish * unit, room = kDishRoom * unit;
    const Vector2 middle = place + Vector2(room / 2, 0);
    if (!isSpeech) FillPaper(painter, middle, {room, dish});
    painter.DrawIcon(entry.icon, middle, dish * entry.size, 1, entry.isGrey);
    // Half of its colour stays, so that one still knows it.
    if (entry.isGrey) painter.DrawIcon(entry.icon, middle, dish * entry.size, 0.5f);
    place.x += room;
    // Noted before `place` moves past the warning. `TextRoom` is also what `RowWidths` adds up, so
    // the row ends where it was measured.
    const Vector2 end = place + Vector2(TextRoom(entry, unit), 0);
    if (entry.warning > 0) {
      painter.DrawIcon("alert", place + Vector2(kWarningRoom / 2 * unit, 0),
                       kWarning * unit * entry.warning);
      place.x += kWarningRoom * unit;
    }
    painter.DrawText(entry.text, place + Vector2(kDishGap * unit, 0), kSmallText * unit,
                     entry.color.value_or(isSpeech ? marks::kPaperText : marks::kWhite),
                     Align::Left, true);
    place.x = end.x + kBetweenDishes * unit;
  }
}

// Progress

Rect Gauge::FindArea(const MarkSight& sight) const {
  Rect bar = Around(sight.place, (size + 2 * kEdge) * sight.unit);
  if (caption.empty()) return bar;
  float width = CaptionWidth(caption, kCaption * sight.unit) + 2 * kPadding * sight.unit;
  width = std::max(width, bar.size.x);
  // The bar stays centred on its place, and the caption adds 20 units below it. A caption wider
  // than the bar widens the area to both sides.
  return {{sight.place.x - width / 2, bar.position.y},
          {width, bar.size.y + (kCaption + kOverText) * sight.unit}};
}

Rect Gauge::FindText(const Rect& area, const MarkSight& sight) const {
  return caption.empty() ? Rect{} : Within(FindPill(area, sight), sight.unit);
}

Rect Gauge::FindPill(const Rect& area, const MarkSight& sight) const {
  float width = CaptionWidth(caption, kCaption * sight.unit) + 2 * kPadding * sight.unit;
  float high = (kCaption + kOverText) * sight.unit;
  // The pill fills the lower end of the area, directly under the bar.
  return Around({sight.place.x, area.End().y - high / 2}, {width, high});
}

void Gauge::Draw(Painter& painter, const Rect& area, const MarkSight& sight) const {
  float unit = sight.unit;
  Rect bar = Around(sight.place, (size + 2 * kEdge) * unit);
  if (!caption.empty()) {
    Rect pill = FindPill(area, sight);
    FillPill(painter, pill, marks::kInk);
    DrawCaption(painter, caption, pill.Center(), kCaption * unit);
  }
  FillPill(painter, bar, marks::kInk);
  Rect full = bar.Shrunk(kEdge * unit);
  // Never narrower than high, so that the ends stay round and an empty bar still shows a dot. A
  // bar of 40 by 6 is filled to 20 at a half, and to 6 instead of 4 at a tenth.
  full.size.x = std::max(full.size.y, full.size.x * std::clamp(value, 0.0f, 1.0f));
  FillPill(painter, full, color);
  if (!icon) return;
  float high = kDish * unit;
  painter.DrawPicture(
      icon, Around(bar.position + Vector2(-high / 2 - kGap * unit, bar.size.y / 2), Vector2(high)));
}

Rect Dial::FindArea(const MarkSight& sight) const {
  return Around(sight.place - Vector2(0, kDial / 2 * sight.unit), Vector2(kDial * sight.unit));
}

void Dial::Draw(Painter& painter, const Rect& area, const MarkSight&) const {
  // Made once for all dials. There are 25 names, since both step 0 and step 24 occur.
  static const std::array<std::string, kDialSteps + 1> kNames = [] {
    std::array<std::string, kDialSteps + 1> names;
    for (int i = 0; i <= kDialSteps; ++i) names[i] = "dial" + std::to_string(i);
    return names;
  }();
  // Rounded to the nearest step: 0.02 gives 0 and 0.03 gives 1. Clamping keeps the step within
  // `kNames`.
  int step = static_cast<int>(std::lround(std::clamp(value, 0.0f, 1.0f) * kDialSteps));
  painter.DrawMade(
      kNames[step], [step](int height) { return MakeDial(height, step); }, area.Center(),
      area.size.y);
}

}  // namespace ambervine
