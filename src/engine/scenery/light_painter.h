#pragma once

#include <vector>

#include "engine/scenery/model.h"
#include "engine/scenery/projection.h"

namespace ambervine {

class Easel;

/// How much the lamps are needed at an hour of this colour, from 0 to 1.
float DarknessOf(Color hour);

/// Multiplies the picture by the colour of the hour and brightens it around lamps.
class LightPainter {
 public:
  explicit LightPainter(Easel& easel) : _easel(easel) {}

  /// The lamps have places in the world.
  void Draw(const Projection& projection, const Vector2& origin, const Vector2& screen, Color hour,
            const std::vector<Lamp>& lamps);

 private:
  Easel& _easel;
};

}  // namespace ambervine
