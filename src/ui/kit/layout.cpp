/*
 * Gives every shown widget in a tree its size and position. Arrange dresses the tree first,
 * because all else reads the looks; then Place hands each part a rect and goes on inside it,
 * asking Measure for natural sizes on the way. Fit shares out the length of a row or column and
 * serves both the measuring of rows and the placing of lines. Parts with `at` stay out of the flow
 * and are placed after it. Layout keeps no sizes between calls, so a part may be measured several
 * times in one pass.
 */
#include "ui/kit/layout.h"

#include <algorithm>
#include <cmath>

namespace ambervine::ui {

namespace {

using Flow = Look::Flow;
using Place = Look::Place;

constexpr float kEndless = 100'000;

/// Where something stands in a room that is larger.
float Aligned(Place place, float room, float size) {
  // Stretch begins at the start, since the caller has already made the size that of the room. With
  // a size of 0 this gives the shift for a whole line: 30 left over become 0, 15 or 30.
  return place == Place::Start || place == Place::Stretch ? 0
         : place == Place::Center                         ? (room - size) / 2
                                                          : room - size;
}

/// Its share of the room that is left along a line.
float Grow(const Widget& part) {
  return part.GetLook().grow * part.growth;
}

float Smaller(float natural, float room) {
  return std::min(natural, std::max(0.0f, room));
}

}  // namespace

struct Layout::Line {
  std::vector<Widget*> parts;
  std::vector<Vector2> sizes;
  float left = 0;  // room along the line that nobody takes
};

std::vector<Widget*> Layout::InFlow(const Widget& widget) {
  std::vector<Widget*> parts;
  for (Widget* part : widget.Parts()) {
    // Hidden parts take neither room nor a gap. Those with `at` are left to Place.
    if (part->IsShown() && !part->GetLook().at) parts.push_back(part);
  }
  return parts;
}

int Layout::ColumnsOf(const Widget& widget, float width) {
  const Look& look = widget.GetLook();
  if (look.columns > 0) return look.columns;
  const std::vector<Widget*> parts = InFlow(widget);
  const float cell = parts.empty() ? 0 : parts.front()->GetLook().size.x;
  if (cell <= 0) return 1;
  // Keeps a width that fits exactly from losing a column to rounding.
  constexpr float kSlack = 0.001f;
  // There is one gap fewer than columns, so one is added to the width: 320 with cells of 100 and
  // gaps of 10 gives 330 / 110 = 3.
  return std::max(1, static_cast<int>((width + look.gap + kSlack) / (cell + look.gap)));
}

void Layout::Arrange(Widget& root, Style& style, const Rect& area) {
  root.Dress({style, nullptr, State::None, false});
  root.position = area.Center();  // its parts may ask where they stand
  root.size = area.size;
  Place(root, area);
}

Vector2 Layout::Measure(const Widget& widget, float width) {
  const Look& look = widget.GetLook();
  float inside = std::max(0.0f, (look.size.x > 0 ? look.size.x : width) - look.Pads().x);
  Vector2 own = widget.MeasureContent(inside), parts = MeasureParts(widget, inside);
  Vector2 natural(std::max(own.x, parts.x), std::max(own.y, parts.y));
  natural += look.Pads() + Vector2(0, look.lipHeight);
  // A scroll without a limit asks for no height from its content; its least or fixed height, or a
  // share of the room, has to give it one.
  if (widget.Scrolls()) natural.y = look.most > 0 ? std::min(natural.y, look.most) : 0;
  natural = {std::max(natural.x, look.least.x),
             std::max({natural.y, look.least.y, widget.leastHeight})};
  // The later rule wins: the style's fixed size over the least size, and the widget's own width or
  // height over both.
  if (look.size.x > 0) natural.x = look.size.x;
  if (look.size.y > 0) natural.y = look.size.y;
  if (widget.width) natural.x = *widget.width;
  if (widget.height) natural.y = *widget.height;
  // Comes last, so that it also narrows fixed widths: 80 with a growth of 0.5 asks for 40.
  natural.x *= widget.growth;
  return natural;
}

Vector2 Layout::MeasureParts(const Widget& widget, float width) {
  const Look& look = widget.GetLook();
  std::vector<Widget*> parts = InFlow(widget);
  if (parts.empty()) return {0, 0};
  float gaps = look.gap * static_cast<float>(parts.size() - 1);
  Vector2 sum(0, 0), largest(0, 0);
  auto add = [&](Vector2 size) {
    sum += size;
    largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
  };
  if (look.flow == Flow::Row) {
    // Only the width matters along a row, so the height of the room can be 0.
    for (const Vector2& size : Fit(widget, {width, 0}).sizes) add(size);
    return {sum.x + gaps, largest.y};
  }
  if (look.flow == Flow::Grid) {
    int columns = ColumnsOf(widget, width), count = static_cast<int>(parts.size());
    float cell = (width - look.gap * static_cast<float>(columns - 1)) / static_cast<float>(columns);
    for (Widget* part : parts) add(Measure(*part, cell));
    // Rounded up: 7 parts in 3 columns need (7 + 2) / 3 = 3 rows, each as high as the highest
    // part.
    auto rows = static_cast<float>((count + columns - 1) / columns);
    return {width, rows * largest.y + (rows - 1) * look.gap};
  }
  // A column isn't fitted here, as its height is what is being asked for; growing parts count with
  // their natural height.
  for (Widget* part : parts) add(Measure(*part, width));
  return look.flow == Flow::Column ? Vector2(largest.x, sum.y + gaps) : largest;
}

/// The sizes of the parts of a row or column. Across the line they are as they need.
Layout::Line Layout::Fit(const Widget& widget, const Vector2& room) {
  const Look& look = widget.GetLook();
  bool isRow = look.flow == Flow::Row;
  int axis = isRow ? 0 : 1;
  bool isEndless = isRow && widget.Scrolls();
  float width = isEndless ? kEndless : room.x;
  Line line{InFlow(widget), {}, room[axis]};
  if (line.parts.empty()) return line;
  line.left -= look.gap * static_cast<float>(line.parts.size() - 1);
  float growing = 0;
  for (Widget* part : line.parts) {
    // A growing part gets its size below, once it is known what the others leave.
    line.sizes.push_back(Grow(*part) > 0 ? Vector2(0, 0) : Measure(*part, width));
    growing += Grow(*part);
    line.left -= line.sizes.back()[axis];
  }
  // A row that scrolls may be longer than its room, so a shortage must not narrow its parts.
  if (isEndless) line.left = std::max(0.0f, line.left);
  if (isRow && line.left < 0) {  // long words would push the others out
    int widest = -1;
    for (std::size_t i = 0; i < line.parts.size(); ++i) {
      const Look& part = line.parts[i]->GetLook();
      // Growing parts have no width yet, and fixed widths are kept.
      if (part.grow > 0 || part.size.x > 0) continue;
      if (widest < 0 || line.sizes[i].x > line.sizes[widest].x) widest = static_cast<int>(i);
    }
    if (widest >= 0) {
      // With a room of 100 and parts of 80 and 50, 30 are missing, so the wider one gets 50. It is
      // measured again, since less width may need more height.
      float width = std::max(0.0f, line.sizes[widest].x + line.left);
      line.sizes[widest] = {width, Measure(*line.parts[widest], width).y};
      line.left = 0;
    }
  }
  if (growing == 0) return line;
  float shared = std::max(0.0f, line.left);
  for (std::size_t i = 0; i < line.parts.size(); ++i) {
    float grow = Grow(*line.parts[i]);
    if (grow == 0) continue;
    // With 90 left, parts that grow by 1 and 2 get 30 and 60. When nothing is left they get 0.
    float length = shared * grow / growing;
    Vector2 natural = Measure(*line.parts[i], isRow ? length : room.x);
    line.sizes[i] = isRow ? Vector2(length, natural.y) : Vector2(natural.x, length);
  }
  line.left = 0;
  return line;
}

void Layout::Place(Widget& widget, const Rect& rect) {
  const Look& look = widget.GetLook();
  // Parts stand relative to the widget's own corner, so the rect's position isn't added. The sink
  // moves them down without making their room smaller.
  Rect room{{look.pad[0], look.pad[1] + look.sink},
            rect.size - look.Pads() - Vector2(0, look.lipHeight)};
  switch (look.flow) {
    case Flow::Row:
    case Flow::Column:
      PlaceLine(widget, room);
      break;
    case Flow::Grid:
      PlaceGrid(widget, room);
      break;
    case Flow::Stack:
      PlaceStack(widget, room);
      break;
  }
  for (Widget* part : widget.Parts()) {
    const Look& its = part->GetLook();
    if (!part->IsShown() || !its.at) continue;
    Vector2 size = Measure(*part, rect.size.x);
    // A share of what the part leaves free in the whole rect, pads included: 100 wide in 300, it
    // stands at 100 for 0.5 and at 200 for 1.
    Place(*part, {(rect.size - size) * *its.at, size});
  }
  widget.position = rect.position + rect.size / 2.0f + look.shift;
  widget.size = rect.size;
  // Called after the parts are placed and the own size is set, so an override can rely on both.
  widget.OnPlaced();
}

void Layout::PlaceLine(const Widget& widget, const Rect& room) {
  const Look& look = widget.GetLook();
  bool isRow = look.flow == Flow::Row;
  int axis = isRow ? 0 : 1, other = 1 - axis;
  Line line = Fit(widget, room.size);
  float gap = look.gap, at = 0;
  if (look.along == Look::Place::Stretch) {
    // Three parts with 30 left and a gap of 8 stand 8 + 15 = 23 apart. A single part stays at the
    // start.
    if (line.parts.size() > 1 && line.left > 0) {
      gap += line.left / static_cast<float>(line.parts.size() - 1);
    }
  } else {
    at = Aligned(look.along, line.left, 0);
  }
  for (std::size_t i = 0; i < line.parts.size(); ++i) {
    Vector2 size = line.sizes[i];
    const Look& part = line.parts[i]->GetLook();
    // A size that the style fixes across the line isn't stretched.
    bool isStretched = look.across == Look::Place::Stretch && part.size[other] == 0;
    size[other] = isStretched ? room.size[other] : Smaller(size[other], room.size[other]);
    Vector2 place(0, 0);
    place[axis] = at;
    place[other] = Aligned(look.across, room.size[other], size[other]);
    Place(*line.parts[i], {room.position + place, {size.x, std::max(0.0f, size.y)}});
    at += size[axis] + gap;
  }
}

void Layout::PlaceGrid(const Widget& widget, const Rect& room) {
  const Look& look = widget.GetLook();
  std::vector<Widget*> parts = InFlow(widget);
  int columns = ColumnsOf(widget, room.size.x), count = static_cast<int>(parts.size());
  float width =
      (room.size.x - look.gap * static_cast<float>(columns - 1)) / static_cast<float>(columns);
  float height = 0;
  for (Widget* part : parts) height = std::max(height, Measure(*part, width).y);
  // A full last row has no remainder: 6 parts in 3 columns give 3, while 7 give 1.
  int inLastRow = count % columns == 0 ? columns : count % columns;
  float free = static_cast<float>(columns - inLastRow) * (width + look.gap);
  for (int i = 0; i < count; ++i) {
    Vector2 cell(static_cast<float>(i % columns), static_cast<float>(i / columns));
    Vector2 place = cell * (Vector2(width, height) + look.gap);
    // Only the last row is moved, as the others have no free cells.
    if (i >= count - inLastRow) place.x += Aligned(look.along, free, 0);
    Place(*parts[i], {room.position + place, {width, height}});
  }
}

void Layout::PlaceStack(const Widget& widget, const Rect& room) {
  const Look& look = widget.GetLook();
  for (Widget* part : InFlow(widget)) {
    Vector2 size = Measure(*part, room.size.x);
    bool isNarrower = size.x > room.size.x && part->GetLook().size.x == 0;
    // A part without a fixed width is held to the room, with the height that it needs there.
    if (isNarrower) size = {std::max(0.0f, room.size.x), Measure(*part, room.size.x).y};
    for (int axis = 0; axis < 2; ++axis) {
      // In a stack `across` rules both axes, and each is stretched unless its own size is fixed.
      if (look.across == Look::Place::Stretch && part->GetLook().size[axis] == 0) {
        size[axis] = room.size[axis];
      }
    }
    Vector2 place(Aligned(look.across, room.size.x, size.x),
                  Aligned(look.across, room.size.y, size.y));
    Place(*part, {room.position + place, size});
  }
}

}  // namespace ambervine::ui
