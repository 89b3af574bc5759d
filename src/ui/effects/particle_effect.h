#pragma once

#include <string>

#include "engine/view/element.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

/// A gain on its way, with sparks behind it, or pieces that burst apart.
class ParticleEffect final : public Element {
 public:
  std::string icon, text;
  Color sparks{1, 1, 1, 1}, textColor{1, 1, 1, 1};
  Vector2 way{0, 0};  // of length 1; none: no sparks
  float burst = 0;    // how far the pieces have come, from 0 to 1; 0: it is whole

  ParticleEffect();
  void Reset();
  void Draw(Painter& painter, const Rect& rect) const override;

 private:
  void DrawPieces(Painter& painter, const Vector2& center) const;
};

}  // namespace ambervine::ui
