/*
 * Turns widths from metres into pixels and hands each shape to the function for its kind.
 */
#include "engine/scenery/brush.h"

#include <algorithm>

namespace ambervine {

float Brush::Width(float metres, float least, float most) const {
  // With 10 pixels to a metre and 2 to a point, 0.022 m is 0.22 pixels; a least width of 0.35
  // points raises it to 0.7.
  return std::clamp(metres * projection.metre, least * projection.point, most * projection.point);
}

void DrawShape(const Brush& brush, const Shape& shape) {
  Brush own = brush;
  // Only the copy is stilled, so later shapes still sway.
  if (!shape.sways) own.sway = 0;
  switch (shape.kind) {
    case ShapeKind::Block:
      return detail::DrawBlock(own, shape);
    case ShapeKind::Round:
      return detail::DrawRound(own, shape);
    case ShapeKind::Ball:
      return detail::DrawBall(own, shape);
    case ShapeKind::Roof:
      return detail::DrawRoof(own, shape);
    case ShapeKind::Disc:
      return detail::DrawDisc(own, shape);
    case ShapeKind::Leaf:
      return detail::DrawLeaf(own, shape);
    case ShapeKind::Icon:
      return detail::DrawIcon(own, shape);
    case ShapeKind::Figure:
      return detail::DrawFigure(own, shape);
  }
}

void DrawModel(const Brush& brush, const Model& model) {
  for (const Shape& shape : model.shapes) {
    if (shape.IsFloor()) {
      // The floor's own bounds count as visible, so nothing is left out.
      DrawFloor(brush, shape, shape.GetBounds());
    } else {
      DrawShape(brush, shape);
    }
  }
}

}  // namespace ambervine
