#pragma once

#include "engine/view/marks.h"

namespace ambervine::world {

/// Flat, soft and half transparent, as if it hung over the town. It is as dark as the hour.
class Cloud final : public Mark {
 public:
  explicit Cloud(float width) : _width(width) { staysInMenus = true; }
  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;

 private:
  float _width;  // metres
};

}  // namespace ambervine::world
