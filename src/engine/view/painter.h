#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/math.h"

struct SDL_Renderer;

namespace ambervine {

struct Picture;

/// An upright rectangle of the screen, in points.
struct Rect {
  Vector2 position{0, 0};  // of its upper left corner
  Vector2 size{0, 0};
  Vector2 Center() const { return position + size / 2.0f; }
  bool Contains(const Vector2& point) const {
    return point.x >= position.x && point.y >= position.y && point.x < position.x + size.x &&
           point.y < position.y + size.y;
  }
};

enum class Align { Left, Center, Right };

/// Draws on the screen. Texts and icons are kept as textures while they are in use.
class Painter {
 public:
  /// The scale is the number of pixels that make a point.
  Painter(SDL_Renderer* renderer, float scale);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  // Of everything that is drawn from now on.
  void SetOpacity(float opacity) { _opacity = opacity; }
  /// Lies over all colours; its opacity is how much of them it hides.
  void SetCover(Color cover) { _cover = cover; }

  void FillRect(const Rect& rect, Color color, float radius = 0);
  /// A convex shape, corner by corner.
  void FillShape(std::span<const Vector2> corners, Color color);
  void FillEllipse(const Vector2& center, const Vector2& radius, Color color);
  void DrawLine(const Vector2& from, const Vector2& to, float width, Color color);

  /// A line of text, placed by the middle of its left end, its centre, or its right end.
  void DrawText(std::string_view text, const Vector2& place, float height, Color color,
                Align align = Align::Left);
  float TextWidth(std::string_view text, float height);
  /// One emoji, such as "🍣".
  void DrawIcon(std::string_view emoji, const Vector2& center, float height, float opacity = 1);
  void DrawPicture(const std::shared_ptr<const Picture>& picture, const Rect& rect,
                   Color tint = {});

  /// Forgets what was not drawn for a while. Called after every frame.
  void EndFrame();

 private:
  struct Cache;
  SDL_Renderer* _renderer;
  float _scale;
  float _opacity = 1;
  Color _cover{0, 0, 0, 0};
  std::unique_ptr<Cache> _cache;
};

}  // namespace ambervine
