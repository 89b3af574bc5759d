/*
 * Draws shapes, texts, icons and pictures on an easel, turning points into pixels by scale, zoom
 * and shift. Round shapes, texts and icons are made once as prints, kept in a cache under a key
 * that names their kind and size, and then copied with a colour. Shapes are made in white, so one
 * print serves for many colours. Tint applies the cover and the opacity at the moment of drawing:
 * Copy and FillShape do it themselves, while Fill and CopyCorners expect a colour that is already
 * tinted. EndFrame must be called once a frame, since it counts the frames by which old prints are
 * dropped.
 */
#include "engine/view/painter.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

#include <SDL.h>
#include <SDL_image.h>
#include <glm/common.hpp>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/scenery/icons.h"
#include "engine/view/camera_picture.h"
#include "engine/view/easel.h"
#include "engine/view/fonts.h"

namespace ambervine {

namespace {

constexpr int kFramesKept = 300;

/// The same light without its colour, as icons of what can't be had now.
std::uint32_t ToGrey(std::uint32_t argb) {
  // Weighs red, green and blue by 3, 6 and 1 tenths. The next step lifts and flattens the result:
  // black becomes 110 and white 237, while the opacity stays.
  std::uint32_t light = (3 * (argb >> 16 & 255) + 6 * (argb >> 8 & 255) + (argb & 255)) / 10;
  std::uint32_t grey = std::min<std::uint32_t>(255, 110 + light / 2);
  return (argb & 0xFF000000) | grey << 16 | grey << 8 | grey;
}

Pixels Greyed(Pixels pixels) {
  for (std::uint32_t& pixel : pixels.argb) pixel = ToGrey(pixel);
  return pixels;
}

/// A white picture whose opacity depends on the place, counted from its middle.
template <class Opacity>
Pixels DrawWhite(int width, int height, Opacity opacity) {
  Pixels white{width, height, {}};
  white.argb.reserve(static_cast<std::size_t>(width) * height);
  Vector2 middle = Vector2(width, height) / 2.0f;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Half a pixel is added to measure from the pixel's centre: in a width of 4 the first one
      // lies at -1.5 and the last at 1.5, so the picture is symmetric.
      float part = std::clamp(opacity(Vector2(x, y) + 0.5f - middle), 0.0f, 1.0f);
      white.argb.push_back(static_cast<std::uint32_t>(part * 255 + 0.5f) << 24 | 0xffffff);
    }
  }
  return white;
}

/// Frees the surface, which may be null.
Pixels TakePixels(SDL_Surface* surface) {
  if (!surface) return {};
  Pixels pixels{surface->w, surface->h, {}};
  pixels.argb.resize(static_cast<std::size_t>(surface->w) * surface->h);
  // The surface's rows may be longer than its width, by its pitch; the result's rows follow each
  // other without gaps.
  SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels,
                    surface->pitch, SDL_PIXELFORMAT_ARGB8888, pixels.argb.data(), surface->w * 4);
  SDL_FreeSurface(surface);
  return pixels;
}

}  // namespace

struct Painter::Area {
  int left, top, right, bottom;
  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
};

struct Painter::Cache {
  struct Entry {
    Print print;
    int lastFrame = 0;
  };
  std::unordered_map<std::string, Entry> entries;
  int frame = 0;

  /// The picture of a key; made by the maker when it isn't there. It may be empty.
  template <class Maker>
  const Print& Get(const Easel& easel, const std::string& key, Maker make) {
    // Finds or adds the entry in a single search. An empty result is kept as well, so something
    // that can't be made isn't tried again at each drawing. The returned reference outlives later
    // additions, as an unordered_map doesn't move its elements, but not the clearing in EndFrame.
    auto [found, isNew] = entries.try_emplace(key);
    Entry& entry = found->second;
    entry.lastFrame = frame;
    if (isNew) {
      entry.print = easel.Make(make());
    }
    return entry.print;
  }
};

Painter::Painter(Easel& easel, float scale, Icons& icons)
    : _easel(easel), _icons(icons), _scale(scale), _cache(std::make_unique<Cache>()) {}

// Defined here, where Cache is complete, as the unique_ptr needs for deleting it.
Painter::~Painter() = default;

void Painter::SetPlace(float zoom, Vector2 shift) {
  _zoom = zoom;
  _shift = shift;
}

// Uses the scale alone, without zoom and shift, and rounds outwards so that no touched pixel is
// lost: from 10.3 to 20.2 at scale 1 becomes 10 to 21.
void Painter::SetClip(const Rect& clip) {
  Vector2 from = clip.position * _scale, to = clip.End() * _scale;
  SDL_Rect area{static_cast<int>(std::floor(from.x)), static_cast<int>(std::floor(from.y)), 0, 0};
  area.w = static_cast<int>(std::ceil(to.x)) - area.x;
  area.h = static_cast<int>(std::ceil(to.y)) - area.y;
  _easel.SetClip(area);
}

/// The colour below the cover, whose opacity says how much it hides.
Color Painter::Tint(Color color) const {
  // The cover's opacity only mixes the colours and never changes the result's own: a red of 1
  // under a black cover of 0.25 gives 0.75.
  auto mix = [&](float own, float covering) { return own + (covering - own) * _cover.a; };
  return {mix(color.r, _cover.r), mix(color.g, _cover.g), mix(color.b, _cover.b),
          color.a * _opacity};
}

// Rounds the edges and not the size, so rectangles that touch still do so in pixels: 0 to 1.4 and
// 1.4 to 2.8 become 0 to 1 and 1 to 3, with neither gap nor overlap.
Painter::Area Painter::AreaOf(const Rect& rect) const {
  Vector2 from = ToPixels(rect.position), to = ToPixels(rect.End());
  auto round = [](float value) { return static_cast<int>(std::lround(value)); };
  return {round(from.x), round(from.y), round(to.x), round(to.y)};
}

void Painter::Fill(const Area& area, Color color) {
  _easel.Fill({area.left, area.top, area.Width(), area.Height()}, color);
}

void Painter::CopyCorners(const Print& round, const Area& area, Color color) {
  // The middle line of an odd width belongs to the left and upper quarters.
  int first = (round.Width() + 1) / 2, second = round.Width() / 2;
  // The order is upper left, upper right, lower left, lower right. Of a print 5 wide, the upper
  // left gets 3 by 3 pixels and the lower right the 2 by 2 that begin at 3, 3.
  for (int corner = 0; corner < 4; ++corner) {
    bool isRight = corner % 2 == 1, isBelow = corner >= 2;
    int width = isRight ? second : first, height = isBelow ? second : first;
    SDL_FRect to{static_cast<float>(isRight ? area.right - width : area.left),
                 static_cast<float>(isBelow ? area.bottom - height : area.top),
                 static_cast<float>(width), static_cast<float>(height)};
    _easel.CopyPart(round, {isRight ? first : 0, isBelow ? first : 0, width, height}, to, {color});
  }
}

// Composed of four quarters of a disc and three bars. None of them overlap, or a translucent
// colour would be darker where two meet.
void Painter::FillRect(const Rect& rect, Color color, float radius) {
  Color tint = Tint(color);
  if (tint.a <= 0) return;
  Area area = AreaOf(rect);
  int width = static_cast<int>(std::lround(2 * PixelsOf(radius)));
  // A radius that is too large gives a pill: for 100 by 20 pixels, a diameter of 100 is cut to 20.
  width = std::min({width, area.Width(), area.Height()});
  if (width <= 1) return Fill(area, tint);
  const Print& disc = _cache->Get(_easel, "disc:" + std::to_string(width), [&] {
    float half = static_cast<float>(width) / 2;
    // The opacity is a half on the rim and goes from 1 to 0 within one pixel across it, which
    // smooths the edge.
    return DrawWhite(width, width,
                     [half](Vector2 from) { return half - std::hypot(from.x, from.y) + 0.5f; });
  });
  CopyCorners(disc, area, tint);
  int first = (width + 1) / 2, second = width / 2;
  Fill({area.left + first, area.top, area.right - second, area.top + first}, tint);
  Fill({area.left, area.top + first, area.right, area.bottom - second}, tint);
  Fill({area.left + first, area.bottom - second, area.right - second, area.bottom}, tint);
}

void Painter::DrawShadow(const Rect& rect, float radius, float reach, Color color) {
  Color tint = Tint(color);
  if (tint.a <= 0 || reach <= 0) return;
  // Grown by half the reach on each side, so the shadow fades from half the reach outside the
  // rectangle to half the reach inside. The radius grows by the same amount below, to keep the
  // corners parallel.
  Area area = AreaOf(rect.Shrunk(-reach / 2));
  radius = std::min({radius, rect.size.x / 2, rect.size.y / 2}) + reach / 2;
  int width = static_cast<int>(std::lround(2 * PixelsOf(radius)));
  const int least = std::min(area.Width(), area.Height());
  if (width >= least - 1) width = least;  // or rounding would leave a line between the halves
  if (width <= 1) return;
  // At least one pixel, as the distance is divided by it.
  int soft = std::max(1, static_cast<int>(std::lround(PixelsOf(reach))));
  std::string key = "shadow:" + std::to_string(width) + ":" + std::to_string(soft);
  const Print& shadow = _cache->Get(_easel, key, [&] {
    float half = static_cast<float>(width) / 2;
    return DrawWhite(width, width, [half, soft](Vector2 from) {
      // The distance inward from the rim, as a part of the soft width. The curve below flattens
      // both ends: a quarter of the way in gives about 0.16, the half 0.5.
      float part = (half - std::hypot(from.x, from.y)) / static_cast<float>(soft);
      part = std::clamp(part, 0.0f, 1.0f);
      return part * part * (3 - 2 * part);
    });
  });
  CopyCorners(shadow, area, tint);
  // The sides are the picture's middle, stretched.
  int first = (width + 1) / 2, second = width / 2, middle = width / 2;
  // Zero where the corners already fill that direction; copy then skips the bands. Nothing is
  // painted inside the bands.
  int across = area.Width() - width, down = area.Height() - width;
  auto copy = [&](SDL_Rect from, SDL_Rect to) {
    if (to.w <= 0 || to.h <= 0) return;
    SDL_FRect target{static_cast<float>(to.x), static_cast<float>(to.y), static_cast<float>(to.w),
                     static_cast<float>(to.h)};
    _easel.CopyPart(shadow, from, target, {tint});
  };
  // A line one pixel thick is taken from the middle of the print and stretched along the side, so
  // a print serves for any length of rectangle.
  copy({middle, 0, 1, first}, {area.left + first, area.top, across, first});
  copy({middle, first, 1, second}, {area.left + first, area.bottom - second, across, second});
  copy({0, middle, first, 1}, {area.left, area.top + first, first, down});
  copy({first, middle, second, 1}, {area.right - second, area.top + first, second, down});
}

void Painter::FillShape(std::span<const Vector2> corners, Color color) {
  // Kept between calls to reuse its memory and overwritten by each, so shapes must be drawn from
  // one thread.
  static std::vector<Vector2> places;
  places.clear();
  for (const Vector2& corner : corners) places.push_back(ToPixels(corner));
  _easel.FillShape(places, Tint(color));
}

void Painter::FillEllipse(const Vector2& center, const Vector2& radius, Color color) {
  // Zoom is part of the size here, so an ellipse that grows gets a new print for each size in
  // pixels. It is never less than one pixel.
  Vector2 size = glm::max(glm::round(radius * (2 * _zoom * _scale)), Vector2(1));
  int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
  std::string key = "ellipse:" + std::to_string(width) + ":" + std::to_string(height);
  const Print& ellipse = _cache->Get(_easel, key, [&] {
    return DrawWhite(width, height, [half = size / 2.0f](Vector2 from) {
      Vector2 part = from / half;  // 1 long on the rim
      float reach = std::hypot(part.x, part.y);
      // How fast reach changes per pixel at this place. Dividing by it turns the rest up to the
      // rim into pixels, so flat ellipses get an even edge too. For a circle of radius 10, 9
      // pixels out: 0.1 / 0.1 = 1 pixel.
      float slope = std::hypot(part.x / half.x, part.y / half.y) / std::max(reach, 1e-6f);
      return reach == 0 ? 1 : (1 - reach) / slope + 0.5f;
    });
  });
  Vector2 from = glm::round(ToPixels(center) - size / 2.0f);
  Copy(ellipse, {from.x, from.y, size.x, size.y}, color);
}

void Painter::DrawLine(const Vector2& from, const Vector2& to, float width, Color color) {
  Vector2 along = to - from;
  float length = std::hypot(along.x, along.y);
  // Without a length there is no direction, and the division below would fail.
  if (length == 0) return;
  // Across the line, half its width long: from 0, 0 to 10, 0 with a width of 4 it is 0, 2.
  Vector2 side = Vector2(-along.y, along.x) * (width / 2 / length);
  Vector2 corners[] = {from + side, to + side, to - side, from - side};
  FillShape(corners, color);
}

void Painter::Copy(const Print& print, const SDL_FRect& target, Color color, float visible) {
  SDL_Rect from{0, 0, print.Width(), print.Height()};
  SDL_FRect to = target;
  // Shows only the left part. The target's width follows from the whole pixels taken, so nothing
  // is squeezed: of a print 10 wide on a target of 20, a part of 0.55 takes 5 pixels and fills 10.
  if (visible < 1) {
    from.w = static_cast<int>(static_cast<float>(from.w) * visible);
    to.w = target.w / static_cast<float>(print.Width()) * static_cast<float>(from.w);
  }
  _easel.CopyPart(print, from, to, {Tint(color)});
}

// The place is at half the text's height, and at its left end, middle or right end by the
// alignment. Answers the width in points of the whole text, without zoom and whatever part is
// visible; 0 if there is nothing to draw.
float Painter::DrawText(std::string_view text, const Vector2& place, float height, Color color,
                        Align align, bool isStrong, float visible) {
  // While it grows or shrinks, it keeps the picture of its own size.
  int halves = std::max(8, static_cast<int>(std::lround(2 * height * _scale)));
  std::string key = (isStrong ? "strong:" : "text:") + std::to_string(halves) + ":";
  key += text;
  const Print& drawn =
      _cache->Get(_easel, key, [&] { return Fonts::DrawText(text, halves, isStrong); });
  if (!drawn) return 0;
  Vector2 size = Vector2(drawn.Width(), drawn.Height()) * _zoom;
  float part = align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
  Vector2 from = ToPixels(place) - size * Vector2(part, 0.5f);
  // Without zoom the print's pixels fall on those of the screen and stay sharp. While zooming,
  // rounding would make the text move in jerks.
  if (_zoom == 1) from = {std::round(from.x), std::round(from.y)};
  Copy(drawn, {from.x, from.y, size.x, size.y}, color, visible);
  return static_cast<float>(drawn.Width()) / _scale;
}

// The icon's print is stretched to the wanted height, whatever height it came in: one of 40 pixels
// where 60 are wanted grows by 1.5, and its width with it.
void Painter::DrawIcon(std::string_view name, const Vector2& center, float height, float opacity,
                       bool isGrey) {
  if (name.empty()) return;
  int pixels = std::max(1, static_cast<int>(std::lround(height * _scale)));
  std::string key = (isGrey ? "grey:" : "icon:") + std::to_string(pixels) + ":";
  key += name;
  const Print& icon = _cache->Get(_easel, key, [&] {
    Pixels drawn = _icons.Draw(name, pixels);
    return isGrey ? Greyed(std::move(drawn)) : drawn;
  });
  if (!icon) return;
  // The font may have an emoji smaller than it is seen.
  Vector2 size = Vector2(icon.Width(), icon.Height()) *
                 (_zoom * static_cast<float>(pixels) / static_cast<float>(icon.Height()));
  Vector2 from = ToPixels(center) - size / 2.0f;
  if (_zoom == 1) from = glm::round(from);
  // White keeps the icon's own colours; the cover still acts on them in Copy.
  Copy(icon, {from.x, from.y, size.x, size.y}, {1, 1, 1, opacity});
}

// The maker gets the height in pixels and is called only when the cache has no print. Whoever
// changes what it draws must change the name too, or the old print is shown.
void Painter::DrawMade(std::string_view name, const Maker& make, const Vector2& center,
                       float height) {
  // While it grows or shrinks, it keeps the picture of its own size.
  int pixels = static_cast<int>(std::ceil(height * _scale));
  std::string key = "made:" + std::to_string(pixels) + ":";
  key += name;
  const Print& made = _cache->Get(_easel, key, [&] { return make(pixels); });
  if (!made) return;
  Vector2 size = Vector2(made.Width(), made.Height()) * _zoom;
  Vector2 from = ToPixels(center) - size / 2.0f;
  Copy(made, {std::round(from.x), std::round(from.y), size.x, size.y}, {});
}

void Painter::DrawPicture(const std::shared_ptr<const Picture>& picture, const Rect& rect,
                          Color tint) {
  if (!picture) return;
  // For an icon only the opacity of the tint counts, and the smaller side of the rectangle gives
  // its height.
  if (!picture->icon.empty()) {
    return DrawIcon(picture->icon, rect.Center(), std::min(rect.size.x, rect.size.y), tint.a);
  }
  // The path alone is the key, so pictures of the same path share one print, whatever their bytes.
  const Print& drawn = _cache->Get(_easel, "picture:" + picture->path, [&] {
    SDL_Surface* surface = IMG_Load_RW(
        SDL_RWFromConstMem(picture->bytes.data(), static_cast<int>(picture->bytes.size())), 1);
    // Said once and not in each frame, since the empty print stays in the cache while it is in
    // use.
    if (!surface) Log::Error("The picture " + picture->path + " can't be read");
    return TakePixels(surface);
  });
  Vector2 from = ToPixels(rect.position);
  Copy(drawn, {from.x, from.y, PixelsOf(rect.size.x), PixelsOf(rect.size.y)}, tint);
}

void Painter::DrawSeen(const CameraPicture& picture, const Rect& rect) {
  Vector2 from = ToPixels(rect.position);
  Copy(_easel.Make(picture.Seen()),  // it may show something else in the next frame
       {from.x, from.y, PixelsOf(rect.size.x), PixelsOf(rect.size.y)}, {});
}

// Looks through the cache only in every 60th frame. A print last used in frame 100 survives frame
// 360, as 260 is not above 300, and goes in frame 420.
void Painter::EndFrame() {
  if (++_cache->frame % 60 != 0) return;
  std::erase_if(_cache->entries, [this](const auto& named) {
    return _cache->frame - named.second.lastFrame > kFramesKept;
  });
}

}  // namespace ambervine
