#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/view/rect.h"

struct SDL_FRect;

namespace ambervine {

class CameraPicture;
class Easel;
class Icons;
class Print;
struct Picture;
struct Pixels;

enum class Align { Left, Center, Right };

/// Draws on the screen. Shapes, texts and icons are kept while they are in use, as large as they
/// are seen.
class Painter {
 public:
  /// The scale is the number of pixels that make a point.
  Painter(Easel& easel, float scale, Icons& icons);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  // Of everything that is drawn from now on.
  void SetOpacity(float opacity) { _opacity = opacity; }
  /// Lies over all colours; its opacity is how much of them it hides.
  void SetCover(Color cover) { _cover = cover; }
  /// Draws so much larger, and then moved by so much.
  void SetPlace(float zoom, Vector2 shift);
  /// Nothing outside this part of the screen is drawn.
  void SetClip(const Rect& clip);

  void FillRect(const Rect& rect, Color color, float radius = 0);
  /// A soft shadow around a rectangle, but not below it.
  void DrawShadow(const Rect& rect, float radius, float reach, Color color);
  /// A convex shape, corner by corner.
  void FillShape(std::span<const Vector2> corners, Color color);
  void FillEllipse(const Vector2& center, const Vector2& radius, Color color);
  void DrawLine(const Vector2& from, const Vector2& to, float width, Color color);

  /// A line of text, placed by the middle of its left end, its centre, or its right end. Only its
  /// left part may be visible. Answers how wide the whole is: as letters stand on whole pixels,
  /// that is rarely what was measured.
  float DrawText(std::string_view text, const Vector2& place, float height, Color color,
                 Align align = Align::Left, bool isStrong = false, float visible = 1);
  /// A thing of the city, such as "rice", or an emoji: see `Icons`.
  void DrawIcon(std::string_view name, const Vector2& center, float height, float opacity = 1,
                bool isGrey = false);
  /// Pixels that are made for the height in which they are seen. The name tells them apart.
  using Maker = std::function<Pixels(int height)>;
  void DrawMade(std::string_view name, const Maker& make, const Vector2& center, float height);
  void DrawPicture(const std::shared_ptr<const Picture>& picture, const Rect& rect,
                   Color tint = {});
  void DrawSeen(const CameraPicture& picture, const Rect& rect);

  /// Forgets what was not drawn for a while. Called after every frame.
  void EndFrame();

 private:
  struct Cache;
  struct Area;  // in whole pixels
  Vector2 ToPixels(const Vector2& point) const { return (point * _zoom + _shift) * _scale; }
  float PixelsOf(float length) const { return length * _zoom * _scale; }
  Area AreaOf(const Rect& rect) const;
  Color Tint(Color color) const;
  void Fill(const Area& area, Color color);
  void Copy(const Print& print, const SDL_FRect& target, Color color, float visible = 1);
  /// The quarters of a round picture at the corners of an area. Answers how far they reach in.
  void CopyCorners(const Print& round, const Area& area, Color color);

  Easel& _easel;
  Icons& _icons;
  float _scale;
  float _zoom = 1;
  Vector2 _shift{0, 0};
  float _opacity = 1;
  Color _cover{0, 0, 0, 0};
  std::unique_ptr<Cache> _cache;
};

}  // namespace ambervine
