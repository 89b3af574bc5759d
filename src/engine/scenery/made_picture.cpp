/*
 * Turns drawing functions and models into pictures that can be kept and copied. DrawPicture finds
 * the box that a model needs on the screen and passes it to MakePicture, which draws enlarged in
 * bands, shrinks these and lets CutOut trim the empty rim. MakeSoftPicture goes its own way: it
 * keeps only the opacity of what was drawn, blurs it and fills it with one colour.
 */
#include "engine/scenery/made_picture.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/scenery/brush.h"

namespace ambervine {

namespace {

constexpr int kThingDetail = 3;

constexpr int kMostPixels = 600'000;  // drawn on at once: 2.4 MB

/// Rows of a picture that lie below each other, all of this height but for the last ones.
struct Bands {
  int height;
  std::vector<Canvas> canvases;
  // Rows count in finished pixels: with bands of 100 rows, row 250 is row 50 of the third canvas.
  const Canvas& Of(int y) const { return canvases[y / height]; }
  const std::uint32_t* Row(int y) const { return Of(y).Row(y % height); }
  const Canvas::Span& Drawn(int y) const { return Of(y).Drawn(y % height); }
};

/// With the colours divided by their opacity, or edges would get dark rims.
MadePicture CutOut(const Bands& bands, int width, int height, int left, int top) {
  int minX = width, maxX = -1, minY = height, maxY = -1;
  for (int y = 0; y < height; ++y) {
    const std::uint32_t* row = bands.Row(y);
    for (int x = bands.Drawn(y).left; x < bands.Drawn(y).right; ++x) {
      // The top byte is the opacity. A drawn span may hold clear pixels too, and these don't count
      // for the edges.
      if (!(row[x] >> 24)) continue;
      minX = std::min(minX, x);
      maxX = std::max(maxX, x);
      minY = std::min(minY, y);
      maxY = y;
    }
  }
  if (maxX < 0) return {};
  MadePicture picture{{maxX - minX + 1, maxY - minY + 1, {}}, left + minX, top + minY};
  // The new pixels are zero, so those outside the drawn spans stay clear without being written.
  picture.pixels.argb.resize(static_cast<std::size_t>(picture.pixels.width) *
                             picture.pixels.height);
  std::uint32_t* to = picture.pixels.argb.data();
  for (int y = minY; y <= maxY; ++y, to += picture.pixels.width) {
    const std::uint32_t* row = bands.Row(y);
    // The span can reach beyond the trimmed box on either side, and writing there would leave the
    // row.
    int first = std::max(minX, bands.Drawn(y).left), end = std::min(maxX + 1, bands.Drawn(y).right);
    for (int x = first; x < end; ++x) to[x - minX] = Unmultiplied(row[x]);
  }
  return picture;
}

}  // namespace

// The canvas is shared by all calls on a thread, so `draw` must not call this function itself:
// that would restart the canvas under it. It runs once for each band and has to draw the same
// every time.
MadePicture MakePicture(const Projection& projection, const Vector2& min, const Vector2& max,
                        const std::function<void(const Brush&)>& draw) {
  // Whole pixels outwards: from -10.4 to 12.3 the corner is -11 and the width 13 + 11 = 24.
  const Vector2 corner = glm::floor(min), size = glm::ceil(max) - corner;
  const int width = std::max(1, static_cast<int>(size.x)),
            height = std::max(1, static_cast<int>(size.y));
  // New memory would take longer than drawing on it.
  thread_local Canvas canvas(1, 1);
  // A width of 100 leaves 600000 / 900 = 666 rows for a band. A very wide picture still gets one
  // row at a time.
  Bands bands{std::clamp(kMostPixels / (width * kThingDetail * kThingDetail), 1, height), {}};
  for (int top = 0; top < height; top += bands.height) {
    canvas.Restart(width * kThingDetail, std::min(bands.height, height - top) * kThingDetail);
    // The origin moves up by the rows already done, so that each band shows its own slice of the
    // same drawing.
    draw({canvas,
          {projection.metre * kThingDetail, projection.point * kThingDetail},
          (-corner - Vector2(0, top)) * static_cast<float>(kThingDetail)});
    bands.canvases.push_back(canvas.Shrunk<kThingDetail>());
  }
  return CutOut(bands, width, height, static_cast<int>(corner.x), static_cast<int>(corner.y));
}

MadePicture MakeSoftPicture(const Projection& projection, const Vector2& min, const Vector2& max,
                            Color color, float blur,
                            const std::function<void(const Brush&)>& draw) {
  Vector2 corner = glm::floor(min), size = glm::ceil(max) - corner;
  Canvas canvas(static_cast<int>(size.x), static_cast<int>(size.y));
  draw({canvas, projection, -corner});
  std::vector<float> mask = canvas.Opacity();
  // The picture doesn't grow here, so the box from the caller needs room for the blur.
  for (int i = 0; i < 2; ++i) Blur(mask, canvas.Width(), canvas.Height(), blur);
  MadePicture picture{{canvas.Width(), canvas.Height(), {}},
                      static_cast<int>(corner.x),
                      static_cast<int>(corner.y)};
  // The colour is kept undivided by opacity, as in CutOut: it is multiplied by an opacity of 1,
  // and each pixel gets its own top byte below.
  std::uint32_t plain = Multiplied({color.r, color.g, color.b, 1}) & 0xffffff;
  picture.pixels.argb.reserve(mask.size());
  for (float part : mask) {
    picture.pixels.argb.push_back(static_cast<std::uint32_t>(255 * part * color.a + 0.5f) << 24 |
                                  plain);
  }
  return picture;
}

MadePicture DrawPicture(const Model& model, const Projection& projection, int sway) {
  Bounds box = model.bounds;
  for (const Shape& shape : model.shapes) {  // some are wider above
    // A top of 1.5 on a width of 2 gives 0.25, so 0.5 more on both sides: 3 metres, as wide as the
    // top.
    float more = std::max(0.0f, shape.top - 1) / 2;
    if (shape.IsFlat()) more = shape.size.y / 4;
    Vector3 wider(shape.size.x * more, 0, shape.size.z * more);
    Bounds own = shape.GetBounds();
    box.Include({own.min - wider, own.max + wider});
  }
  Vector2 margin(3 * projection.point);
  // On the screen x grows with x - z, so the outermost points are the corners where one is least
  // and the other greatest. The farthest upper corner gives the top edge and the nearest lower one
  // the bottom.
  Vector2 left = projection({box.min.x, box.min.y, box.max.z});
  Vector2 right = projection({box.max.x, box.min.y, box.min.z});
  Vector2 near = projection(box.min), far = projection(box.max);
  return MakePicture(projection, Vector2(left.x, far.y) - margin, Vector2(right.x, near.y) + margin,
                     [&](const Brush& brush) {
                       Brush swaying = brush;
                       swaying.sway = static_cast<float>(sway);
                       swaying.isDiagonal = model.isDiagonal;
                       DrawModel(swaying, model);
                     });
}

}  // namespace ambervine
