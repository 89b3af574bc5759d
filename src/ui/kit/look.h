#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/base/math.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

/// What a widget shows of the thing that it stands for.
enum class State { None, Disabled, Expensive, Selected, Locked, Done };

/// How a widget stands and looks, as the style files say. Lengths are points.
struct Look {
  enum class Flow { Stack, Column, Row, Grid };
  enum class Place { Start, Center, End, Stretch };
  enum class Enter { None, Rise, Drop, Pop };

  // Its parts.
  Flow flow = Flow::Stack;
  std::array<float, 4> pad{};  // left, top, right, bottom
  float gap = 0;
  int columns = 2;  // of a grid; 0: as many as fit, as wide as the first part
  Place across = Place::Center;
  Place along = Place::Start;
  // Itself among the parts around it.
  Vector2 size{0, 0};  // 0: as its content needs
  Vector2 least{0, 0};
  float most = 0;  // height of a scroll; 0: no limit
  float grow = 0;
  bool steady = false;        // a screen's part: it doesn't become lower under the player's hand
  std::optional<Vector2> at;  // free of the flow: from 0 to 1 in the widget around it
  Vector2 shift{0, 0};
  bool ofWindow = false;  // a screen's part: `at` is in the whole window, not in its middle column

  // Its face; a colour without opacity is none.
  Color fill{0, 0, 0, 0}, edge{0, 0, 0, 0}, lip{0, 0, 0, 0}, gloss{0, 0, 0, 0};
  float radius = 0, edgeWidth = 0, lipHeight = 0, sink = 0, shadow = 0;

  // Its content.
  float text = 17;  // the height of an em, or of an icon
  bool strong = false;
  bool grey = false;  // icons
  Color color{0, 0, 0, 1};
  Color shade{0, 0, 0, 0};
  int lines = 1;
  Align textAlign = Align::Left;
  std::string icon;
  float opacity = 1;  // of icons and shadows

  // How it comes with its screen.
  Enter enter = Enter::None;
  float delay = 0;  // seconds

  Vector2 Pads() const { return {pad[0] + pad[2], pad[1] + pad[3]}; }
  bool HasFace() const { return fill.a > 0 || lip.a > 0; }
};

}  // namespace ambervine::ui
