/*
 * Keeps widgets in a tree, gives them their looks and paints them. The constructor enters a widget
 * with the one around it; Dress walks down the tree, handing on the owner's names, the state and
 * the press, and Draw paints with the look that Dress chose. A widget not yet dressed has the
 * plain look, and a new state or worn entry shows only after the next Dress.
 */
#include "ui/kit/widget.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>
#include <optional>
#include <typeindex>
#include <unordered_map>

#include <cxxabi.h>

#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {

const Look kPlain;
constexpr Color kShadow{0.251f, 0.129f, 0.059f, 0.28f};
constexpr Color kRing{1, 0.6f, 0, 1};
constexpr Color kWhite{1, 1, 1, 1};
constexpr float kRingWidth = 6;  // of both its colours

/// Along the rectangle, half to each side. Nothing within is covered.
void DrawRing(Painter& painter, const Rect& rect, float radius, Color color) {
  constexpr int kPieces = 8;  // of each corner
  // At most half the shorter side, so that the corners' circles don't overlap: on 100 by 40, 30
  // becomes 20.
  radius = std::min({radius, rect.size.x / 2, rect.size.y / 2});
  const Rect middles = rect.Shrunk(radius);  // of the corners' circles
  const Vector2 end = middles.End();
  const Vector2 corners[] = {
      end, {middles.position.x, end.y}, middles.position, {end.x, middles.position.y}};
  std::optional<Vector2> last;
  // Nine places for each corner; the sides are the lines from one corner to the next. The last
  // step returns to the first place and closes the ring.
  for (int i = 0; i <= 4 * (kPieces + 1); ++i) {
    const int corner = i / (kPieces + 1) % 4, piece = i % (kPieces + 1);
    const float angle = std::numbers::pi_v<float> / 2 *
                        (static_cast<float>(corner) + static_cast<float>(piece) / kPieces);
    const Vector2 place = corners[corner] + radius * Vector2(std::cos(angle), std::sin(angle));
    if (last) painter.DrawLine(*last, place, kRingWidth / 2, color);
    last = place;
  }
}

/// A class's name without namespace and template arguments.
const std::string& NameOf(const std::type_info& type) {
  static std::unordered_map<std::type_index, std::string> names;
  std::string& name = names[type];
  if (!name.empty()) return name;
  int status = 0;
  char* full = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  name = full ? full : type.name();
  std::free(full);
  // The arguments go first, as they may have colons of their own: "ui::List<ui::Zone>" becomes
  // "ui::List" and then "List".
  name = name.substr(0, name.find('<'));
  return name = name.substr(name.rfind(':') + 1);
}

}  // namespace

Widget::Widget() : _part(Object().Name()), _look(&kPlain) {
  pivot = {0.5f, 0.5f};
  _whole = dynamic_cast<Widget*>(Around());
  if (_whole) _whole->_parts.push_back(this);
}

Widget::~Widget() {
  if (_whole) std::erase(_whole->_parts, this);
}

void Widget::Wear(std::string_view name) {
  if (_worn == name) return;
  _worn = name;
  _names = nullptr;
}

void Widget::Dress(const Clothes& around) {
  _style = &around.style;
  if (!_names || _ownerNames != around.owner) {
    _ownerNames = around.owner;
    // The class can't be asked for in the constructor, where typeid would still say Widget.
    _names = &around.style.NamesOf(around.owner, _part, NameOf(typeid(*this)), _worn);
  }
  const State shown = looksDisabled && state != State::Locked ? State::Disabled : state;
  // A group hands on the owner's names instead of its own, so its parts are styled as the owner's.
  // A widget without a state takes on the one around it.
  Clothes own{around.style, OnlyGroups() ? around.owner : _names,
              shown == State::None ? around.state : shown, around.isPressed || IsPressed()};
  _look = &own.style.LookOf(*_names, own.state, own.isPressed);
  for (Widget* part : _parts) {
    if (part->IsShown()) part->Dress(own);
  }
}

State Widget::ShownState() const {
  return state != State::None || !_whole ? state : _whole->ShownState();
}

// For a height of 50, a sink of 2 and a lip of 6, the face starts at 2 and is 44 high, which
// leaves 4 of the lip below it. Without a lip it reaches down to 50. The edge then comes off all
// round.
Rect Widget::Face(const Rect& rect, float* radius) const {
  Rect face = rect;
  face.position.y += _look->sink;
  face.size.y -= _look->lip.a > 0 ? _look->lipHeight : _look->sink;
  if (radius) *radius = std::max(0.0f, _look->radius - _look->edgeWidth);
  return face.Shrunk(_look->edgeWidth);
}

void Widget::Draw(Painter& painter, const Rect& rect) const {
  const Look& look = *_look;
  const Color fill = FaceColor();
  Rect outside = rect;
  if (isLit) {
    // Each line is 3 wide: the outer one covers 3 to 6 outside the rectangle, the white one 0 to
    // 3.
    DrawRing(painter, rect.Shrunk(-0.75f * kRingWidth), look.radius + 0.75f * kRingWidth, kRing);
    DrawRing(painter, rect.Shrunk(-0.25f * kRingWidth), look.radius + 0.25f * kRingWidth, kWhite);
  }
  if (look.shadow > 0 && (fill.a > 0 || look.lip.a > 0)) {
    Color shadow = kShadow;
    shadow.a *= look.opacity;
    // Taken before the sink is added, so the shadow stays in place while the face moves down.
    Rect below{outside.position + Vector2(0, 0.45f * look.shadow), outside.size};
    painter.DrawShadow(below, look.radius, look.shadow, shadow);
  }
  outside.position.y += look.sink;
  outside.size.y -= look.sink;
  if (look.lip.a > 0) {
    painter.FillRect(outside, look.lip, look.radius);
    outside.size.y -= look.lipHeight - look.sink;
  }
  if (look.edge.a > 0) painter.FillRect(outside, look.edge, look.radius);
  float radius = 0;
  Rect face = Face(rect, &radius);
  if (fill.a > 0) {
    painter.FillRect(face, fill, radius);
    if (look.gloss.a > 0) {
      // The gloss covers the whole face and the fill then starts 2.5 lower, which leaves a strip
      // of gloss along the top.
      painter.FillRect(face, look.gloss, radius);
      painter.FillRect({face.position + Vector2(0, 2.5f), face.size - Vector2(0, 2.5f)}, fill,
                       radius);
    }
  }
  DrawContent(painter, rect);
}

}  // namespace ambervine::ui
