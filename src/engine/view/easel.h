#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/scenery/pixels.h"

struct SDL_FRect;
struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace ambervine {

/// How a picture joins what is below it.
enum class Mixing { Over, Add };
/// How a picture is copied: its colours are multiplied by this one.
struct Ink {
  Color color{};
  Mixing mixing = Mixing::Over;
};

/// Colours at the corners of square cells; they go over into each other evenly.
struct Shades {
  int left = 0, top = 0, size = 1;  // of the first cell, in pixels
  int columns = 0, rows = 0;        // of corners
  std::vector<Color> corners;
};

/// A picture that is ready to be copied onto one easel, which must outlive it.
class Print {
 public:
  Print() = default;
  /// For an easel without a graphics card, on any thread.
  explicit Print(Pixels pixels);
  int Width() const { return _width; }
  int Height() const { return _height; }
  /// Whether anything is to be seen.
  explicit operator bool() const { return _width > 0; }

 private:
  friend class Easel;
  /// Where something is to be seen in a row, and where that hides all below it.
  struct Row {
    int left = 0, solidLeft = 0, solidRight = 0, right = 0;
  };
  struct Destroy {
    void operator()(SDL_Texture* texture) const;
  };
  int _width = 0, _height = 0;
  std::unique_ptr<SDL_Texture, Destroy> _texture;  // with a graphics card
  std::vector<std::uint32_t> _pixels;              // without; multiplied by their opacity
  std::vector<Row> _rows;
};

/// What pictures are drawn on: a renderer. Where no graphics card does its work, loops of our own
/// draw on its surface, several times faster than it does.
class Easel {
 public:
  /// A renderer for a surface without a window can't tell which one it is.
  explicit Easel(SDL_Renderer* renderer, SDL_Surface* surface = nullptr);

  /// Before each frame: where the screen lies on the surface, which a window may have renewed.
  void Begin(const SDL_Rect& screen);
  /// Nothing outside this part of the screen is drawn from now on.
  void SetClip(const SDL_Rect& clip);

  bool HasCard() const { return !_surface; }
  Print Make(Pixels pixels) const;

  /// Stretched when the sizes differ.
  void Copy(const Print& print, const SDL_FRect& to, Ink ink = {});
  void CopyPart(const Print& print, const SDL_Rect& from, const SDL_FRect& to, Ink ink = {});
  void Fill(const SDL_Rect& area, Color color);
  /// A convex shape, corner by corner.
  void FillShape(std::span<const Vector2> corners, Color color);
  /// All of another one without a graphics card: each pixel becomes four.
  void CopyDoubled(const Easel& half);
  /// Multiplies what is drawn by colours.
  void Shade(const Shades& shades);

 private:
  /// The part of an area that is drawn on, both on the surface. It may be empty.
  SDL_Rect Visible(const SDL_Rect& area) const;
  std::uint32_t* PixelsAt(int x, int y) const;
  void CopyWhole(const Print& print, const SDL_Rect& from, const SDL_Rect& target,
                 const SDL_Rect& seen, const Ink& ink) const;
  void CopyStretched(const Print& print, const SDL_Rect& from, const SDL_Rect& target,
                     const SDL_Rect& seen, const Ink& ink) const;

  SDL_Renderer* _renderer;
  SDL_Surface* _surface;  // none with a graphics card
  bool _hasWindow = false;
  struct Area {
    int left = 0, top = 0, right = 0, bottom = 0;
  };
  Area _screen, _clip;  // on the surface
};

}  // namespace ambervine
