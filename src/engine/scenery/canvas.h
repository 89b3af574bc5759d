#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/math.h"

namespace ambervine {

/// A picture in memory that is drawn by filling convex shapes. Rows go from the top; pixels are
/// 0xAARRGGBB, their colours multiplied by their opacity.
class Canvas {
 public:
  Canvas(int width, int height, std::uint32_t pixel = 0);
  /// As if it were new, but its memory stays.
  void Restart(int width, int height, std::uint32_t pixel = 0);

  /// Pixels of a row, without the right one.
  struct Span {
    int left, right;
    bool IsEmpty() const { return left >= right; }
    void Include(const Span& other) {
      left = std::min(left, other.left);
      right = std::max(right, other.right);
    }
  };

  int Width() const { return _width; }
  int Height() const { return _height; }
  std::uint32_t* Row(int y) { return &_pixels[static_cast<std::size_t>(y) * _width]; }
  const std::uint32_t* Row(int y) const { return &_pixels[static_cast<std::size_t>(y) * _width]; }

  /// Where something may have been drawn.
  const Span& Drawn(int y) const { return _drawn[y]; }

  /// From now on nothing is drawn outside a convex shape.
  void ClipTo(std::span<const Vector2> corners);
  void Unclip();

  // Pixels are filled when their middles lie within.
  void FillShape(std::span<const Vector2> corners, Color color);
  void FillEllipse(const Vector2& center, const Vector2& radius, Color color);
  void DrawLine(const Vector2& from, const Vector2& to, float width, Color color);
  /// A line with round ends.
  void DrawLimb(const Vector2& from, const Vector2& to, float width, Color color);
  /// Another picture, shrunk to a height.
  void DrawCanvas(const Canvas& other, const Vector2& center, float height);

  /// That of each pixel, from 0 to 1.
  std::vector<float> Opacity() const;
  /// The mean of each so many by so many pixels: two or three.
  template <int factor>
  Canvas Shrunk() const;

 private:
  /// Fills `_spans` from the first row on, and answers how many there are.
  int FindSpans(std::span<const Vector2> corners, int& firstRow);

  int _width = 0, _height = 0;
  std::vector<std::uint32_t> _pixels;
  std::vector<Span> _drawn;  // by row
  std::vector<Span> _clip;   // by row; empty: everything
  std::vector<Span> _spans;
  std::vector<Vector2> _ends;  // the leftmost and the rightmost crossing of a row
};

std::uint32_t Multiplied(Color color);
/// The colour of a pixel without its opacity in it.
std::uint32_t Unmultiplied(std::uint32_t pixel);

/// How round an ellipse with this larger radius, in pixels, has to be.
int CornersOfEllipse(float radius);

/// Softens values that lie in rows, there and back, with the mean over so many pixels to each side.
void Blur(std::vector<float>& values, int width, int height, float radius);

}  // namespace ambervine
