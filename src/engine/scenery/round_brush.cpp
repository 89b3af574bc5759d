/*
 * Paints the curved and free-form shapes of a model in flat colours. Each draw function takes one
 * shape measured in metres, finds its points on the canvas through the brush's projection and
 * fills ellipses or polygons there. Nothing is hidden except by later paint, so the order of the
 * fills matters: far sides, outer leaves and dark layers come first. Roundness is suggested by
 * several fills of different lightness, brighter towards the left.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <vector>

#include "engine/scenery/brush.h"
#include "engine/scenery/emoji.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/icons.h"

// Round things, leaves, figures and icons.

namespace ambervine {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

/// Around the front of a round thing, from its left end to its right end.
float LightAt(float angle) {
  // Brightest at an angle of 0.5, a little in from the left end: 0.99 there, 0.96 at angle 0 and
  // about 0.59 at the right end, where the angle is pi.
  return 0.99f - 0.2125f * (1 - std::cos(std::max(0.0f, angle - 0.5f))) -
         0.06f * std::max(0.0f, 0.5f - angle);
}

// Scatters blots over a ball that is already painted. The numbers for Variety depend on the index
// alone, so the pattern is the same on each ball.
void DrawClumps(const Brush& brush, const Shape& shape, const Vector2& middle,
                const Vector2& radius) {
  for (int i = 0; i < 16; ++i) {
    // The square root spreads the blots evenly over the area; without it they would crowd around
    // the middle.
    float angle = 2 * kPi * Variety(i, 3), distance = 0.86f * std::sqrt(Variety(i, 5));
    Vector2 place = Vector2(std::cos(angle), std::sin(angle)) * distance;
    // Lighter towards the upper left, as in DrawBall. At (-0.6, -0.6) the sum would be 1.22, so it
    // is cut to 1.1.
    float light = std::clamp(0.96f - 0.2f * place.x - 0.24f * place.y, 0.72f, 1.1f);
    brush.canvas.FillEllipse(middle + place * radius, Vector2(0.15f, 0.1f) * radius.x,
                             Lit(Mix(shape.color, shape.trim, 0.45f * Variety(i, 8)), light));
  }
}

}  // namespace

// Paints an upright barrel-like body: the foot, the front half of the side in strips, then the
// top, which covers the strips' upper ends.
void detail::DrawRound(const Brush& brush, const Shape& shape) {
  Vector2 foot = brush.At(shape.place), top = brush.At(shape.place + Vector3(0, shape.size.y, 0));
  Vector2 radius = brush.projection.Flat(shape.size.x / 2);
  brush.canvas.FillEllipse(foot, radius, Lit(shape.color, 0.78f));

  auto at = [&](float angle, float up) {  // on the side
    // Canvas y grows downwards, so angle 0 is the left end, pi / 2 the point nearest the viewer
    // and pi the right end.
    Vector2 around(-std::cos(angle), std::sin(angle));
    // The radius changes evenly with height: with a top of 0.5 it is three quarters at half
    // height.
    return foot + (top - foot) * up + radius * around * (1 + (shape.top - 1) * up);
  };
  constexpr int kStrips = 14;
  bool isFilled = (shape.patterns & pattern::Filled) != 0;
  for (int i = 0; i < kStrips; ++i) {
    float from = kPi * static_cast<float>(i) / kStrips,
          to = kPi * static_cast<float>(i + 1) / kStrips;
    float light = LightAt((from + to) / 2);
    bool isDark = shape.patterns & pattern::Boards && i % 3 == 2;
    Vector2 strip[] = {at(from, 0), at(to, 0), at(to, 1), at(from, 1)};
    brush.canvas.FillShape(strip, Lit(shape.color, isDark ? 0.86f * light : light));
    if (shape.patterns & pattern::Bands) {
      // Bands are placed by parts of the height, so dividing by it keeps them 0.05 metres high on
      // a body of whatever height.
      float half = 0.025f / shape.size.y;
      Color color = isFilled ? Lit(shape.color, 0.6f) : Lit(shape.trim, light);
      for (float up : {0.25f, 0.75f}) {
        Vector2 band[] = {at(from, up - half), at(to, up - half), at(to, up + half),
                          at(from, up + half)};
        brush.canvas.FillShape(band, color);
      }
    }
  }
  // The lighter ellipse stays visible as a rim, because the next one has 0.93 of its radius.
  brush.canvas.FillEllipse(top, radius * shape.top, Lit(shape.color, 1.3f));
  brush.canvas.FillEllipse(top, radius * (0.93f * shape.top),
                           Lit(isFilled ? shape.trim : shape.color, light::kTop));
}

void detail::DrawBall(const Brush& brush, const Shape& shape) {
  Vector2 middle = brush.At(shape.place + Vector3(0, shape.size.y / 2, 0));
  Vector2 flat = brush.projection.Flat(shape.size.x / 2);
  // This is the outline of an ellipsoid seen aslant. If it is as high as wide, the outline is a
  // circle, since kUp and kFlat squared add up to 1.
  Vector2 radius(flat.x, std::hypot(brush.projection.Height(shape.size.y / 2), flat.y));
  // More layers for larger balls, so that no steps show: a radius of 30 points gives 14. At least
  // 6 also keeps the divisor below from being zero.
  int count = std::clamp(static_cast<int>(radius.x / brush.projection.point / 3 + 4), 6, 16);
  for (int i = 0; i < count; ++i) {
    float t = static_cast<float>(i) / static_cast<float>(count - 1);
    // Each layer is smaller, lighter and further to the upper left. The last has 0.38 of the
    // radius and is moved by about 0.4 of it, so it stays inside the first.
    brush.canvas.FillEllipse(middle + Vector2(-0.27f, -0.3f) * radius * t, radius * (1 - 0.62f * t),
                             Lit(shape.color, 0.7f + 0.46f * t));
  }
  if (shape.patterns & pattern::Leaves) DrawClumps(brush, shape, middle, radius);
}

void detail::DrawDisc(const Brush& brush, const Shape& shape) {
  // The thinner side tells which way the disc faces: thin along x, it shows its face towards -x,
  // otherwise towards -z.
  bool facesLeft = shape.size.x < shape.size.z;
  float radius = (facesLeft ? shape.size.z : shape.size.x) / 2, up = shape.size.y / 2;
  // Fills the disc shrunk to a part of its size around its middle. The corners are computed in the
  // world and then projected, because a circle on a wall is seen as a slanted ellipse.
  auto fill = [&](float part, Color color) {
    Vector2 corners[40];
    for (int i = 0; i < 40; ++i) {
      float angle = 2 * kPi * static_cast<float>(i) / 40;
      float aside = part * radius * std::cos(angle), above = up + part * up * std::sin(angle);
      corners[i] = brush.At(shape.place + (facesLeft ? Vector3(-shape.size.x / 2, above, aside)
                                                     : Vector3(aside, above, -shape.size.z / 2)));
    }
    brush.canvas.FillShape(corners, color);
  };
  fill(1, Lit(shape.color, facesLeft ? light::kLeft : light::kRight));
  fill(0.5f, Lit(shape.trim, facesLeft ? 1 : 0.85f));
}

void detail::DrawLeaf(const Brush& brush, const Shape& shape) {
  Vector2 root = brush.At(shape.place);
  float tall = brush.projection.Height(shape.size.y);
  float wide = brush.projection.metre * shape.size.x / 2;
  // Taller plants get more leaves: 0.5 metres gives 6, and from 1 metre on it is 9. Never fewer
  // than 4, so partOf can divide by count - 1.
  int count = std::clamp(static_cast<int>(4 + 5 * shape.size.y), 4, 9);
  std::vector<int> outerFirst(count);
  std::iota(outerFirst.begin(), outerFirst.end(), 0);
  // Where a leaf is in the fan, from -1 on the left to 1 on the right; of five, the second is at
  // -0.5.
  auto partOf = [&](int i) {
    return 2 * static_cast<float>(i) / static_cast<float>(count - 1) - 1;
  };
  // The outer leaves are painted first, so that the middle ones lie over them.
  std::stable_sort(outerFirst.begin(), outerFirst.end(),
                   [&](int a, int b) { return std::abs(partOf(a)) > std::abs(partOf(b)); });
  float width = std::max(0.09f * tall, 0.12f * wide);
  // This moves the tips alone while the roots stay, so the leaves bend. A sway of 2 on a plant of
  // 1 metre moves them by 1.2 points.
  float bent = 0.6f * brush.sway * shape.size.y * brush.projection.point;
  for (int i : outerFirst) {
    float t = partOf(i);
    float variety = Variety(i, static_cast<int>(100 * shape.place.x));
    // The outermost leaves reach 0.55 of the height of a middle one, before variety changes each a
    // little.
    float high = tall * (1 - 0.45f * t * t) * (0.88f + 0.2f * variety);
    Vector2 tip = root + Vector2(t * wide + bent, -high);
    Vector2 bend = root + Vector2(0.75f * t * wide, -high / 2), side(width, 0);
    Vector2 leaf[] = {root, bend - side, tip, bend + side};
    brush.canvas.FillShape(leaf, Lit(shape.color, 1.06f - 0.2f * t - (i % 2 ? 0.08f : 0)));
    // Half of the leaf is painted again in a darker tone, which gives it a fold from root to tip.
    Vector2 half[] = {root, bend + side, tip};
    brush.canvas.FillShape(half, Lit(shape.color, 0.8f - 0.1f * t));
  }
  if (!(shape.patterns & pattern::Fruit)) return;
  // Fruit keeps a least radius in points, so it can still be seen when zoomed far out.
  float radius = std::max(0.2f * wide, 0.8f * brush.projection.point);
  for (int i = 0; i < 4; ++i) {
    Vector2 place = root + Vector2((1.5f * Variety(i, 2) - 0.75f) * wide,
                                   -(0.22f + 0.55f * Variety(i, 4)) * tall);
    brush.canvas.FillEllipse(place, Vector2(radius), Lit(shape.trim, 0.85f));
    brush.canvas.FillEllipse(place - Vector2(radius / 4), Vector2(0.66f * radius),
                             Lit(shape.trim, 1.1f));
  }
}

void detail::DrawFigure(const Brush& brush, const Shape& shape) {
  const Vector2 foot = brush.At(shape.place);
  // One scale serves both directions, so figures keep their proportions, facing the viewer like
  // cut-outs. Their corners have y upwards, hence the minus below.
  const float metre = brush.projection.Height(1);
  std::vector<Vector2> corners;
  for (const Flat& flat : shape.flats) {
    corners.clear();
    for (const Vector2& corner : flat.corners) {
      corners.push_back(foot + metre * Vector2(corner.x, -corner.y));
    }
    brush.canvas.FillShape(corners, flat.color);
  }
}

void detail::DrawIcon(const Brush& brush, const Shape& shape) {
  float height = 1.3f * brush.projection.Height(shape.size.y);  // emoji have borders
  // The place is where the icon stands, while both ways of drawing want its middle.
  Vector2 middle = brush.At(shape.place) - Vector2(0, height / 2);
  if (shape.shown) return DrawThing(brush, *shape.shown, middle, height);
  brush.canvas.DrawCanvas(*EmojiCanvas(shape.icon), middle, height);
}

}  // namespace ambervine
