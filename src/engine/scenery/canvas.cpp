/*
 * Fills convex shapes by rows: FindSpans works out which pixels of each row lie inside, and
 * FillShape clips these spans and blends the colour in. Ellipses, lines and limbs only build
 * corners for FillShape. Colours are held multiplied by their opacity, so that blending and
 * averaging work on plain sums. Each row also remembers the span that was drawn on, which lets
 * Shrunk pass over the rest. Blur works on separate values, such as those from Opacity.
 */
#include "engine/scenery/canvas.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace ambervine {

namespace {

// Also the size of the array in FillEllipse, so CornersOfEllipse must not answer more.
constexpr int kMostCorners = 64;

std::uint32_t ToByte(float part) {
  return static_cast<std::uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
}

/// Each of the four parts times a byte, divided by 255.
std::uint32_t Scaled(std::uint32_t pixel, std::uint32_t by) {
  // Works on two parts at once, each with 16 bits of room: 255 * 255 + 128 is 65153, so nothing
  // spills into its neighbour. Adding 128 and then the upper byte gives the division by 255,
  // rounded: 200 times 128 becomes 100.
  std::uint32_t odd = (pixel >> 8 & 0xff00ff) * by + 0x800080;
  std::uint32_t even = (pixel & 0xff00ff) * by + 0x800080;
  odd = (odd + (odd >> 8 & 0xff00ff)) & 0xff00ff00;
  even = (even + (even >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
  return odd | even;
}

}  // namespace

std::uint32_t Multiplied(Color color) {
  // With parts from 0 to 1, no colour byte exceeds the opacity. FillShape needs this, as its sums
  // would otherwise carry into the next part.
  return ToByte(color.a) << 24 | ToByte(color.r * color.a) << 16 | ToByte(color.g * color.a) << 8 |
         ToByte(color.b * color.a);
}

std::uint32_t Unmultiplied(std::uint32_t pixel) {
  std::uint32_t opacity = pixel >> 24;
  // Without opacity there is no colour to win back, and nothing to divide by.
  if (opacity == 0 || opacity == 255) return opacity ? pixel : 0;
  auto divided = [&](int shift) {
    // Half the opacity is added to round: 64 at an opacity of 128 becomes 16384 / 128 = 128. The
    // limit keeps a part larger than the opacity within its byte.
    return std::min(255u, ((pixel >> shift & 0xff) * 255 + opacity / 2) / opacity) << shift;
  };
  return opacity << 24 | divided(16) | divided(8) | divided(0);
}

int CornersOfEllipse(float radius) {
  // A radius of 25 gives 20 corners and one of 100 gives 36; small ones stay at 10, and from about
  // 352 on it is 64.
  return std::clamp(static_cast<int>(4 + 3.2f * std::sqrt(radius)), 10, kMostCorners);
}

Canvas::Canvas(int width, int height, std::uint32_t pixel) {
  Restart(width, height, pixel);
}

void Canvas::Restart(int width, int height, std::uint32_t pixel) {
  _width = std::max(1, width);
  _height = std::max(1, height);
  _pixels.assign(static_cast<std::size_t>(_width) * _height, pixel);
  // An empty row starts as the width and 0, so that the first Include simply takes over the new
  // span. A background other than 0 counts as drawn everywhere.
  _drawn.assign(_height, pixel ? Span{0, _width} : Span{_width, 0});
  Unclip();
}

// The corners must not be empty. The spans are shared by all calls and hold only until the next
// one.
int Canvas::FindSpans(std::span<const Vector2> corners, int& firstRow) {
  auto rowBelow = [&](float y) {
    // The first row whose middle is at y or below it: 2.5 gives row 2, 2.6 gives row 3. Limited to
    // the picture before it becomes a whole number.
    return static_cast<int>(std::ceil(std::clamp(y - 0.5f, 0.0f, static_cast<float>(_height))));
  };
  auto [highest, lowest] = std::minmax_element(
      corners.begin(), corners.end(), [](const Vector2& a, const Vector2& b) { return a.y < b.y; });
  firstRow = rowBelow(highest->y);
  int count = rowBelow(lowest->y) - firstRow;
  if (count <= 0) return 0;
  constexpr float kFar = std::numeric_limits<float>::max();
  // Ends the wrong way round, so that the first crossing replaces both.
  _ends.assign(count, {kFar, -kFar});
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vector2* upper = &corners[i];
    const Vector2* lower = &corners[i + 1 < corners.size() ? i + 1 : 0];
    if (upper->y > lower->y) std::swap(upper, lower);
    int from = rowBelow(upper->y), to = rowBelow(lower->y);
    // Such an edge passes no middle of a row. Leaving it out also keeps level edges from dividing
    // by zero.
    if (from >= to) continue;
    float slope = (lower->x - upper->x) / (lower->y - upper->y);
    // Where the edge crosses the middle of its first row; if it begins above the picture, that is
    // row 0. Each further row adds the slope.
    float x = upper->x + (static_cast<float>(from) + 0.5f - upper->y) * slope;
    for (Vector2* end = &_ends[from - firstRow]; from < to; ++from, ++end, x += slope) {
      // Taking the outermost crossings makes the direction of the corners irrelevant, but it would
      // also fill any hollow, hence the convex shapes.
      end->x = std::min(end->x, x);
      end->y = std::max(end->y, x);
    }
  }
  _spans.resize(count);
  auto width = static_cast<float>(_width);
  for (int i = 0; i < count; ++i) {
    auto column = [&](float x) {
      return static_cast<int>(std::ceil(std::clamp(x - 0.5f, 0.0f, width)));
    };
    // Both ends are rounded alike and the right one is left out: from 1.2 to 3.5 covers columns 1
    // and 2. A neighbour that begins at 3.5 takes column 3, so there is neither a gap nor an
    // overlap.
    _spans[i] = {column(_ends[i].x), column(_ends[i].y)};
  }
  return count;
}

void Canvas::ClipTo(std::span<const Vector2> corners) {
  int first = 0, count = FindSpans(corners, first);
  // Rows beyond the shape keep an empty span. The list has an entry for each row even if the shape
  // covers none, as an empty list would mean no clipping.
  _clip.assign(_height, {0, 0});
  std::copy_n(_spans.begin(), count, _clip.begin() + first);
}

void Canvas::Unclip() {
  _clip.clear();
}

void Canvas::FillShape(std::span<const Vector2> corners, Color color) {
  if (corners.size() < 3) return;
  std::uint32_t pixel = Multiplied(color);
  std::uint32_t rest = 255 - (pixel >> 24);
  // Too faint to be seen; the rows aren't marked as drawn either.
  if (rest == 255) return;
  int first = 0, count = FindSpans(corners, first);
  for (int i = 0; i < count; ++i) {
    auto [left, right] = _spans[i];
    if (!_clip.empty()) {
      left = std::max(left, _clip[first + i].left);
      right = std::min(right, _clip[first + i].right);
    }
    // Has to come before Include, which would widen the drawn span even by an empty one.
    if (left >= right) continue;
    _drawn[first + i].Include({left, right});
    std::uint32_t* row = Row(first + i);
    if (rest == 0) {
      std::fill(row + left, row + right, pixel);
    } else {
      // What was there shines through by the rest of the opacity.
      for (int x = left; x < right; ++x) row[x] = pixel + Scaled(row[x], rest);
    }
  }
}

void Canvas::FillEllipse(const Vector2& center, const Vector2& radius, Color color) {
  Vector2 corners[kMostCorners];
  int count = CornersOfEllipse(std::max(radius.x, radius.y));
  for (int i = 0; i < count; ++i) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
    corners[i] = center + radius * Vector2(std::cos(angle), std::sin(angle));
  }
  FillShape({corners, static_cast<std::size_t>(count)}, color);
}

void Canvas::DrawLine(const Vector2& from, const Vector2& to, float width, Color color) {
  Vector2 along = to - from;
  float length = std::hypot(along.x, along.y);
  // A line without length has no direction, and the division below would fail.
  if (length == 0) return;
  Vector2 side = Vector2(-along.y, along.x) * (width / 2 / length);
  Vector2 corners[] = {from + side, to + side, to - side, from - side};
  FillShape(corners, color);
}

void Canvas::DrawLimb(const Vector2& from, const Vector2& to, float width, Color color) {
  Vector2 along = to - from;
  // The half circle begins at one side of the line, goes round behind its start and ends at the
  // other side.
  float start = std::atan2(along.x, -along.y);  // of the side, from where a half circle goes round
  constexpr int kSteps = 9;
  Vector2 corners[2 * kSteps];
  for (int i = 0; i < kSteps; ++i) {
    float angle = start + std::numbers::pi_v<float> * static_cast<float>(i) / (kSteps - 1);
    Vector2 around = Vector2(std::cos(angle), std::sin(angle)) * (width / 2);
    corners[i] = from + around;
    // Mirrored around the other end, the same steps go on from there, so that all 18 corners form
    // one convex outline. If both ends are the same point, it is a circle.
    corners[kSteps + i] = to - around;
  }
  FillShape(corners, color);
}

void Canvas::DrawCanvas(const Canvas& other, const Vector2& center, float height) {
  // Pixels of the other picture for each one here: 300 rows shrunk to a height of 100 give 3.
  float scale = static_cast<float>(other._height) / height;
  float left = center.x - static_cast<float>(other._width) / scale / 2, top = center.y - height / 2;
  auto width = static_cast<float>(other._width) / scale;
  for (int y = std::max(0, static_cast<int>(top));
       y < _height && static_cast<float>(y) < top + height; ++y) {
    auto sourceRow = [&](int row) {
      return std::clamp(static_cast<int>((static_cast<float>(row) - top) * scale), 0,
                        other._height);
    };
    // At least one row is read, even when the picture is enlarged and two rows here fall on the
    // same one.
    int above = sourceRow(y), below = std::max(above + 1, sourceRow(y + 1));
    if (below > other._height) continue;
    _drawn[y] = {0, _width};
    for (int x = std::max(0, static_cast<int>(left));
         x < _width && static_cast<float>(x) < left + width; ++x) {
      auto sourceColumn = [&](int column) {
        return std::clamp(static_cast<int>((static_cast<float>(column) - left) * scale), 0,
                          other._width);
      };
      int from = sourceColumn(x), to = std::max(from + 1, sourceColumn(x + 1));
      if (to > other._width) continue;
      std::uint32_t sums[4] = {}, count = (below - above) * (to - from);
      for (int v = above; v < below; ++v) {
        for (int u = from; u < to; ++u) {
          std::uint32_t pixel = other.Row(v)[u];
          for (int part = 0; part < 4; ++part) sums[part] += pixel >> 8 * part & 0xff;
        }
      }
      std::uint32_t mean = 0;
      // The mean of multiplied colours stays multiplied, so clear pixels don't tint the edges.
      for (int part = 0; part < 4; ++part) mean |= sums[part] / count << 8 * part;
      std::uint32_t& target = Row(y)[x];
      target = mean + Scaled(target, 255 - (mean >> 24));
    }
  }
}

std::vector<float> Canvas::Opacity() const {
  std::vector<float> opacity(_pixels.size());
  std::transform(_pixels.begin(), _pixels.end(), opacity.begin(),
                 [](std::uint32_t pixel) { return static_cast<float>(pixel >> 24) / 255; });
  return opacity;
}

// Both sides need at least as many pixels as the factor. Columns and rows left over at the end are
// dropped: 101 become 50 by two. Pixels written through Row alone aren't in the drawn spans and
// may be missed.
template <int factor>
Canvas Canvas::Shrunk() const {
  Canvas small(_width / factor, _height / factor);
  constexpr std::uint32_t count = factor * factor;  // known here, so that dividing by it is quick
  for (int y = 0; y < small._height; ++y) {
    std::uint32_t* target = small.Row(y);
    Span drawn{_width, 0};
    for (int v = 0; v < factor; ++v) drawn.Include(_drawn[y * factor + v]);
    if (drawn.IsEmpty()) continue;
    // Rounded outwards, so that partly drawn blocks count: by three, columns 5 to 7 give 1 and 2.
    drawn = {drawn.left / factor, std::min(small._width, (drawn.right + factor - 1) / factor)};
    small._drawn[y] = drawn;
    for (int x = drawn.left; x < drawn.right; ++x) {
      std::uint32_t odd = 0, even = 0;  // two parts each: their sums need less than 16 bits
      for (int v = 0; v < factor; ++v) {
        const std::uint32_t* source = Row(y * factor + v) + x * factor;
        for (int u = 0; u < factor; ++u) {
          odd += source[u] >> 8 & 0xff00ff;
          even += source[u] & 0xff00ff;
        }
      }
      auto mean = [](std::uint32_t sums) {
        // Half the count is added to round: four values with the sum 510 give 128.
        return ((sums >> 16) + count / 2) / count << 16 | ((sums & 0xffff) + count / 2) / count;
      };
      target[x] = mean(odd) << 8 | mean(even);
    }
  }
  return small;
}
// The template's body is only here, so other files can use just the sizes named here.
template Canvas Canvas::Shrunk<2>() const;
template Canvas Canvas::Shrunk<3>() const;

// Keeps a running sum, so the time for each pixel doesn't grow with the radius. Beyond the borders
// everything counts as 0, so values fade there.
void Blur(std::vector<float>& values, int width, int height, float radius) {
  int reach = static_cast<int>(radius);
  // A radius of 1.5 takes three whole pixels and half of one at each end, 4 in all, which is what
  // the share divides by.
  float edge = radius - static_cast<float>(reach);  // how much the outermost pixels count
  float share = 1 / (2 * radius + 1);
  const std::vector<float> nothing(std::max(width, height));
  std::vector<float> line(width);
  for (int y = 0; y < height; ++y) {
    float* row = &values[static_cast<std::size_t>(y) * width];
    // The row is overwritten while its old values are still needed for the sum.
    std::copy_n(row, width, line.begin());
    auto at = [&](int i) { return i >= 0 && i < width ? line[i] : 0; };
    float sum = 0;
    for (int i = -reach; i <= reach; ++i) sum += at(i);
    for (int i = 0; i < width; ++i) {
      row[i] = (sum + edge * (at(i - reach - 1) + at(i + reach + 1))) * share;
      // Moves on by one: the next pixel comes in at the right, the leftmost goes out.
      sum += at(i + reach + 1) - at(i - reach);
    }
  }
  // All columns together, row by row.
  const std::vector<float> before = values;
  // Rows outside are read from a row of zeros, which spares the inner loops a check.
  auto rowAt = [&](int y) {
    return y >= 0 && y < height ? &before[static_cast<std::size_t>(y) * width] : nothing.data();
  };
  std::vector<float> sums(width);
  for (int y = -reach; y <= reach; ++y) {
    for (int x = 0; x < width; ++x) sums[x] += rowAt(y)[x];
  }
  for (int y = 0; y < height; ++y) {
    float* row = &values[static_cast<std::size_t>(y) * width];
    const float *above = rowAt(y - reach - 1), *below = rowAt(y + reach + 1),
                *first = rowAt(y - reach);
    for (int x = 0; x < width; ++x) {
      row[x] = (sums[x] + edge * (above[x] + below[x])) * share;
      sums[x] += below[x] - first[x];
    }
  }
}

}  // namespace ambervine
