/*
 * Darkens the picture to the colour of the hour and lightens it around lamps, by way of a coarse
 * grid of colours. Draw lays the grid over the screen, starts its corners at the hour's colour,
 * adds to them what the lamps in reach give and hands the grid to the easel. DarknessOf sets how
 * strong the lamps are.
 */
#include "engine/scenery/light_painter.h"

#include <algorithm>
#include <cmath>

#include "engine/view/easel.h"

namespace ambervine {

namespace {
constexpr float kMostCell = 20;  // points
constexpr float kCell = 0.5f;    // metres: from afar, small lights stay round
}  // namespace

float DarknessOf(Color hour) {
  // A grey of 0.6 gives 1.25 - 0.75 = 0.5; from 0.2 down the result stays 1.
  return std::clamp(1.25f - 1.25f * (0.3f * hour.r + 0.5f * hour.g + 0.2f * hour.b), 0.0f, 1.0f);
}

void LightPainter::Draw(const Projection& projection, const Vector2& origin, const Vector2& screen,
                        Color hour, const std::vector<Lamp>& lamps) {
  if (hour.r >= 1 && hour.g >= 1 && hour.b >= 1) return;
  // The corners are fixed to the world, so that nothing flickers when it moves.
  int size = std::max(2, static_cast<int>(std::lround(
                             std::min(kMostCell * projection.point, kCell * projection.metre))));
  auto cell = [&](float at) { return static_cast<int>(std::floor(at / static_cast<float>(size))); };
  int firstColumn = cell(-origin.x), firstRow = cell(-origin.y);
  // With origin.x 130 and size 30 the first column is floor(-130 / 30) = -5, so the grid starts at
  // 130 - 150 = -20, just left of the screen.
  Shades light{static_cast<int>(origin.x) + firstColumn * size,
               static_cast<int>(origin.y) + firstRow * size,
               size,
               cell(screen.x - 1 - origin.x) - firstColumn + 2,
               cell(screen.y - 1 - origin.y) - firstRow + 2,
               {}};
  light.corners.assign(static_cast<std::size_t>(light.columns) * light.rows, hour);
  Vector2 first = Vector2(light.left, light.top);
  float bright = 1.5f * DarknessOf(hour);
  for (const Lamp& lamp : lamps) {
    Vector2 middle =
        (origin + projection({lamp.place.x, 0.45f * lamp.place.y, lamp.place.z}) - first) /
        static_cast<float>(size);
    Vector2 reach =
        Vector2(1, 0.72f) * (1.3f * projection.Height(lamp.radius) / static_cast<float>(size));
    auto from = [](float at) { return std::max(0, static_cast<int>(std::ceil(at))); };
    auto to = [](float at, int count) {
      return std::min(count - 1, static_cast<int>(std::floor(at)));
    };
    for (int j = from(middle.y - reach.y); j <= to(middle.y + reach.y, light.rows); ++j) {
      for (int i = from(middle.x - reach.x); i <= to(middle.x + reach.x, light.columns); ++i) {
        Vector2 way = (Vector2(i, j) - middle) / reach;
        // Corners of the box that lie outside the ellipse would be below zero here, and squaring
        // would turn that into light. The square also makes the edge fade softly: halfway out the
        // light is 0.75 * 0.75 = 0.56 of the full one.
        float rest = std::max(0.0f, 1 - way.x * way.x - way.y * way.y);
        float more = bright * rest * rest;
        Color& corner = light.corners[static_cast<std::size_t>(j) * light.columns + i];
        corner.r += more * lamp.color.r;
        corner.g += more * lamp.color.g;
        corner.b += more * lamp.color.b;
      }
    }
  }
  _easel.Shade(light);
}

}  // namespace ambervine
