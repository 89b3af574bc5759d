#pragma once

#include <vector>

#include "ui/kit/widget.h"

namespace ambervine::ui {

/// Finds the place of every part of a screen, from the outside in, after all parts were measured.
class Layout {
 public:
  /// Dresses the widget and all in it, puts it there and places its parts within it.
  static void Arrange(Widget& root, Style& style, const Rect& area);
  /// How large a widget wants to be when there is so much width.
  static Vector2 Measure(const Widget& widget, float width);

 private:
  struct Line;  // the parts of a row or column, in their order
  static Vector2 MeasureParts(const Widget& widget, float width);
  static Line Fit(const Widget& widget, const Vector2& room);
  static void Place(Widget& widget, const Rect& rect);
  static void PlaceLine(const Widget& widget, const Rect& room);
  static void PlaceGrid(const Widget& widget, const Rect& room);
  static void PlaceStack(const Widget& widget, const Rect& room);
  static std::vector<Widget*> InFlow(const Widget& widget);
  /// Of a grid with so much width.
  static int ColumnsOf(const Widget& widget, float width);
};

}  // namespace ambervine::ui
