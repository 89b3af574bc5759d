/*
 * Works out where a model's shadow falls on the ground. FillShadow throws a low and a high outline
 * of each shape along kShadowWay and fills the hull around both. DrawShadow makes a picture of its
 * own from that, tinted and blurred, with a frame large enough for the thrown part.
 */
#include "engine/scenery/shadow.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include <glm/common.hpp>

namespace ambervine {

namespace {

/// The outline of points; it reorders them.
std::vector<Vector2> ConvexHull(std::vector<Vector2>& points) {
  // Sorted by x, then y, the points can be walked once forwards and once backwards, each walk
  // giving one side of the hull. There must be at least one point; FillShadow gives 8 or 24.
  std::sort(points.begin(), points.end(), [](const Vector2& a, const Vector2& b) {
    return a.x < b.x || (a.x == b.x && a.y < b.y);
  });
  std::vector<Vector2> hull;
  auto goRound = [&](auto from, auto to) {
    std::size_t start = hull.size();
    for (; from != to; ++from) {
      while (hull.size() >= start + 2) {
        Vector2 a = hull[hull.size() - 1] - hull[hull.size() - 2], b = *from - hull.back();
        // A corner stays only while the path turns the same way there; points on a straight line
        // and doubles are dropped as well.
        if (a.x * b.y - a.y * b.x > 0) break;
        hull.pop_back();
      }
      hull.push_back(*from);
    }
    hull.pop_back();  // the next side begins with it
  };
  goRound(points.begin(), points.end());
  goRound(points.rbegin(), points.rend());
  return hull;
}

}  // namespace

void FillShadow(const Brush& ground, const Model& model) {
  Brush brush = ground;
  brush.isDiagonal = model.isDiagonal;
  // The direction is turned together with the diagonal model, so that it goes with the brush's own
  // setting.
  const Vector3 way =
      model.isDiagonal ? Model::TurnedByAnEighth(kShadowWay, true) : Vector3(kShadowWay);
  std::vector<Vector2> points;
  for (const Shape& shape : model.shapes) {
    if (shape.size.y < 0.02f) continue;
    points.clear();
    bool isRound = shape.kind == ShapeKind::Round;
    auto add = [&](float up, float wide) {  // an outline of the shape, at a part of its height
      float height = shape.place.y + up * shape.size.y;
      // Each outline slides along the ground by its height: at 2 metres it lies 1 metre along x
      // and -0.68 along z.
      Vector3 middle = Vector3(shape.place.x, 0, shape.place.z) + height * way;
      Vector3 half(wide * shape.size.x / 2, 0, wide * shape.size.z / 2);
      if (isRound) {
        for (int i = 0; i < 12; ++i) {
          float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 6;
          points.push_back(brush.At(middle + half * Vector3(std::cos(angle), 0, std::sin(angle))));
        }
      } else {
        for (Vector2 corner : {Vector2(-1, -1), Vector2(1, -1), Vector2(1, 1), Vector2(-1, 1)}) {
          points.push_back(brush.At(middle + half * Vector3(corner.x, 0, corner.y)));
        }
      }
    };
    switch (shape.kind) {
      case ShapeKind::Ball:
      case ShapeKind::Leaf:
      case ShapeKind::Icon:
      case ShapeKind::Figure: {
        isRound = true;
        // A flat thing has hardly any depth to go by, so its height decides: 1 metre tall gives a
        // half width of 0.2 along x.
        float wide = shape.IsFlat() ? 0.4f * shape.size.y / shape.size.x : 0.8f;
        add(0.2f, wide);
        add(0.7f, wide);
        break;
      }
      case ShapeKind::Roof:
        add(0, 1);
        add(1, 0.5f);
        break;
      default:
        add(0, 1);
        add(1, shape.top);
    }
    // Full black, so overlapping shapes merge evenly; DrawShadow gives the tint and opacity.
    brush.canvas.FillShape(ConvexHull(points), {0, 0, 0, 1});
  }
}

MadePicture DrawShadow(const Model& model, const Projection& projection) {
  Bounds ground = model.bounds;
  // The box is joined with itself moved by the throw of its highest point, so the whole shadow
  // fits.
  ground.Include(ground.MovedBy(ground.max.y * kShadowWay));
  Vector2 margin(4 * projection.point);
  // On the canvas x follows x - z and y follows -(x + z), so each edge of the frame comes from
  // another corner of the box.
  Vector2 left = projection({ground.min.x, 0, ground.max.z});
  Vector2 right = projection({ground.max.x, 0, ground.min.z});
  Vector2 near = projection({ground.min.x, 0, ground.min.z});
  Vector2 far = projection({ground.max.x, 0, ground.max.z});
  return MakeSoftPicture(projection, Vector2(left.x, far.y) - margin,
                         Vector2(right.x, near.y) + margin, {0.2f, 0.1f, 0.3f, 0.35f},
                         1.2f * projection.point,
                         [&](const Brush& brush) { FillShadow(brush, model); });
}

}  // namespace ambervine
