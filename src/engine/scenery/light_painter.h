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

  /// With places in the world.
  void SetLamps(std::vector<Lamp> lamps) { _lamps = std::move(lamps); }
  void Draw(const Projection& projection, const Vector2& origin, const Vector2& screen, Color hour);

 private:
  Easel& _easel;
  std::vector<Lamp> _lamps;
};

}  // namespace ambervine
