#include "engine/view/painter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <unordered_map>
#include <vector>

#include <SDL.h>
#include <SDL_image.h>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/scenery/picture_store.h"
#include "engine/view/camera_picture.h"
#include "engine/view/fonts.h"

namespace ambervine {

namespace {

constexpr int kFramesKept = 300;
constexpr int kEllipse = 256;  // pixels of the disc that all ellipses are made of

Uint8 ToByte(float part) {
  return static_cast<Uint8>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
}

/// The same light without its colour, as icons of what can't be had now.
std::uint32_t ToGrey(std::uint32_t argb) {
  std::uint32_t light = (3 * (argb >> 16 & 255) + 6 * (argb >> 8 & 255) + (argb & 255)) / 10;
  std::uint32_t grey = std::min<std::uint32_t>(255, 110 + light / 2);
  return (argb & 0xFF000000) | grey << 16 | grey << 8 | grey;
}

/// A round white picture whose opacity depends on the distance from its centre.
template <class Opacity>
SDL_Surface* DrawDisc(int width, Opacity opacity) {
  SDL_Surface* disc = SDL_CreateRGBSurfaceWithFormat(0, width, width, 32, SDL_PIXELFORMAT_RGBA32);
  float middle = static_cast<float>(width) / 2;
  for (int y = 0; y < width; ++y) {
    auto* row = static_cast<Uint8*>(disc->pixels) + y * disc->pitch;
    for (int x = 0; x < width; ++x) {
      float distance =
          std::hypot(static_cast<float>(x) + 0.5f - middle, static_cast<float>(y) + 0.5f - middle);
      row[x * 4] = row[x * 4 + 1] = row[x * 4 + 2] = 255;
      row[x * 4 + 3] = ToByte(opacity(distance));
    }
  }
  return disc;
}

}  // namespace

struct Painter::Texture {
  SDL_Texture* texture = nullptr;
  int width = 0, height = 0;
  int lastFrame = 0;
};

struct Painter::Area {
  int left, top, right, bottom;
  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
};

struct Painter::Cache {
  std::unordered_map<std::string, Texture> textures;
  int frame = 0;

  ~Cache() {
    for (auto& [key, texture] : textures) SDL_DestroyTexture(texture.texture);
  }

  /// The texture of a key; made by the maker when it isn't there. It may be empty.
  template <class Maker>
  const Texture& Get(SDL_Renderer* renderer, const std::string& key, Maker make) {
    auto [found, isNew] = textures.try_emplace(key);
    Texture& texture = found->second;
    texture.lastFrame = frame;
    if (!isNew) return texture;
    SDL_Surface* surface = make();
    if (!surface) return texture;
    texture.texture = SDL_CreateTextureFromSurface(renderer, surface);
    SDL_SetTextureBlendMode(texture.texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture.texture, SDL_ScaleModeLinear);
    texture.width = surface->w;
    texture.height = surface->h;
    SDL_FreeSurface(surface);
    return texture;
  }
};

Painter::Painter(SDL_Renderer* renderer, float scale)
    : _renderer(renderer), _scale(scale), _cache(std::make_unique<Cache>()) {}

Painter::~Painter() = default;

void Painter::SetPlace(float zoom, Vector2 shift) {
  _zoom = zoom;
  _shift = shift;
}

void Painter::SetClip(const Rect& clip) {
  Vector2 from = clip.position * _scale, to = clip.End() * _scale;
  SDL_Rect area{static_cast<int>(std::floor(from.x)), static_cast<int>(std::floor(from.y)), 0, 0};
  area.w = static_cast<int>(std::ceil(to.x)) - area.x;
  area.h = static_cast<int>(std::ceil(to.y)) - area.y;
  SDL_RenderSetClipRect(_renderer, &area);
}

/// The colour below the cover, whose opacity says how much it hides.
SDL_Color Painter::Tint(Color color) const {
  auto mix = [&](float own, float covering) { return ToByte(own + (covering - own) * _cover.a); };
  return {mix(color.r, _cover.r), mix(color.g, _cover.g), mix(color.b, _cover.b),
          ToByte(color.a * _opacity)};
}

Painter::Area Painter::AreaOf(const Rect& rect) const {
  Vector2 from = ToPixels(rect.position), to = ToPixels(rect.End());
  auto round = [](float value) { return static_cast<int>(std::lround(value)); };
  return {round(from.x), round(from.y), round(to.x), round(to.y)};
}

void Painter::Fill(const Area& area, SDL_Color color) {
  if (area.Width() <= 0 || area.Height() <= 0) return;
  SDL_Rect rect{area.left, area.top, area.Width(), area.Height()};
  SDL_SetRenderDrawColor(_renderer, color.r, color.g, color.b, color.a);
  SDL_SetRenderDrawBlendMode(_renderer, color.a == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  SDL_RenderFillRect(_renderer, &rect);
  SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);  // other shapes rely on it
}

void Painter::CopyCorners(const Texture& texture, const Area& area, SDL_Color color) {
  SDL_SetTextureColorMod(texture.texture, color.r, color.g, color.b);
  SDL_SetTextureAlphaMod(texture.texture, color.a);
  // The middle line of an odd width belongs to the left and upper quarters.
  int first = (texture.width + 1) / 2, second = texture.width / 2;
  for (int corner = 0; corner < 4; ++corner) {
    bool isRight = corner % 2 == 1, isBelow = corner >= 2;
    int width = isRight ? second : first, height = isBelow ? second : first;
    SDL_Rect from{isRight ? first : 0, isBelow ? first : 0, width, height};
    SDL_Rect to{isRight ? area.right - width : area.left, isBelow ? area.bottom - height : area.top,
                width, height};
    SDL_RenderCopy(_renderer, texture.texture, &from, &to);
  }
}

void Painter::FillRect(const Rect& rect, Color color, float radius) {
  SDL_Color tint = Tint(color);
  if (tint.a == 0) return;
  Area area = AreaOf(rect);
  int width = static_cast<int>(std::lround(2 * PixelsOf(radius)));
  width = std::min({width, area.Width(), area.Height()});
  if (width <= 1) return Fill(area, tint);
  const Texture& disc = _cache->Get(_renderer, "disc:" + std::to_string(width), [&] {
    float half = static_cast<float>(width) / 2;
    return DrawDisc(width, [half](float distance) { return half - distance + 0.5f; });
  });
  CopyCorners(disc, area, tint);
  int first = (width + 1) / 2, second = width / 2;
  Fill({area.left + first, area.top, area.right - second, area.top + first}, tint);
  Fill({area.left, area.top + first, area.right, area.bottom - second}, tint);
  Fill({area.left + first, area.bottom - second, area.right - second, area.bottom}, tint);
}

void Painter::DrawShadow(const Rect& rect, float radius, float reach, Color color) {
  SDL_Color tint = Tint(color);
  if (tint.a == 0 || reach <= 0) return;
  Area area = AreaOf(rect.Shrunk(-reach / 2));
  radius = std::min({radius, rect.size.x / 2, rect.size.y / 2}) + reach / 2;
  int width = static_cast<int>(std::lround(2 * PixelsOf(radius)));
  width = std::min({width, area.Width(), area.Height()});
  if (width <= 1) return;
  int soft = std::max(1, static_cast<int>(std::lround(PixelsOf(reach))));
  std::string key = "shadow:" + std::to_string(width) + ":" + std::to_string(soft);
  const Texture& shadow = _cache->Get(_renderer, key, [&] {
    float half = static_cast<float>(width) / 2;
    return DrawDisc(width, [half, soft](float distance) {
      float part = std::clamp((half - distance) / static_cast<float>(soft), 0.0f, 1.0f);
      return part * part * (3 - 2 * part);
    });
  });
  CopyCorners(shadow, area, tint);
  // The sides are the texture's middle, stretched.
  int first = (width + 1) / 2, second = width / 2, middle = width / 2;
  int across = area.Width() - width, down = area.Height() - width;
  auto copy = [&](SDL_Rect from, SDL_Rect to) {
    if (to.w > 0 && to.h > 0) SDL_RenderCopy(_renderer, shadow.texture, &from, &to);
  };
  copy({middle, 0, 1, first}, {area.left + first, area.top, across, first});
  copy({middle, first, 1, second}, {area.left + first, area.bottom - second, across, second});
  copy({0, middle, first, 1}, {area.left, area.top + first, first, down});
  copy({first, middle, second, 1}, {area.right - second, area.top + first, second, down});
}

void Painter::FillShape(std::span<const Vector2> corners, Color color) {
  if (corners.size() < 3) return;
  static std::vector<SDL_Vertex> vertices;
  static std::vector<int> indices;
  vertices.clear();
  indices.clear();
  for (const Vector2& corner : corners) {
    Vector2 place = ToPixels(corner);
    vertices.push_back({{place.x, place.y}, Tint(color), {0, 0}});
  }
  for (int i = 2; i < static_cast<int>(corners.size()); ++i) {
    indices.insert(indices.end(), {0, i - 1, i});
  }
  SDL_RenderGeometry(_renderer, nullptr, vertices.data(), static_cast<int>(vertices.size()),
                     indices.data(), static_cast<int>(indices.size()));
}

void Painter::FillEllipse(const Vector2& center, const Vector2& radius, Color color) {
  const Texture& disc = _cache->Get(_renderer, "ellipse", [] {
    return DrawDisc(kEllipse, [](float distance) { return (127 - distance) / 2; });
  });
  Vector2 from = ToPixels(center - radius), size = radius * (2 * _zoom * _scale);
  Copy(disc, {from.x, from.y, size.x, size.y}, color);
}

void Painter::DrawLine(const Vector2& from, const Vector2& to, float width, Color color) {
  Vector2 along = to - from;
  float length = std::hypot(along.x, along.y);
  if (length == 0) return;
  Vector2 side = Vector2(-along.y, along.x) * (width / 2 / length);
  Vector2 corners[] = {from + side, to + side, to - side, from - side};
  FillShape(corners, color);
}

void Painter::Copy(const Texture& texture, const SDL_FRect& target, Color color, float visible) {
  SDL_Color tint = Tint(color);
  if (!texture.texture || tint.a == 0) return;
  SDL_SetTextureColorMod(texture.texture, tint.r, tint.g, tint.b);
  SDL_SetTextureAlphaMod(texture.texture, tint.a);
  if (visible >= 1) {
    SDL_RenderCopyF(_renderer, texture.texture, nullptr, &target);
    return;
  }
  SDL_Rect from{0, 0, static_cast<int>(static_cast<float>(texture.width) * visible),
                texture.height};
  float scale = target.w / static_cast<float>(texture.width);
  SDL_FRect to{target.x, target.y, static_cast<float>(from.w) * scale, target.h};
  if (from.w > 0) SDL_RenderCopyF(_renderer, texture.texture, &from, &to);
}

float Painter::DrawText(std::string_view text, const Vector2& place, float height, Color color,
                        Align align, bool isStrong, float visible) {
  // While it grows or shrinks, it keeps the texture of its own size.
  int pixels = std::max(4, static_cast<int>(std::lround(height * _scale)));
  std::string key = (isStrong ? "strong:" : "text:") + std::to_string(pixels) + ":";
  key += text;
  const Texture& drawn =
      _cache->Get(_renderer, key, [&] { return Fonts::DrawText(text, pixels, isStrong); });
  if (!drawn.texture) return 0;
  Vector2 size = Vector2(drawn.width, drawn.height) * _zoom;
  float part = align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
  Vector2 from = ToPixels(place) - size * Vector2(part, 0.5f);
  if (_zoom == 1) from = {std::round(from.x), std::round(from.y)};
  Copy(drawn, {from.x, from.y, size.x, size.y}, color, visible);
  return static_cast<float>(drawn.width) / _scale;
}

void Painter::DrawIcon(std::string_view emoji, const Vector2& center, float height, float opacity,
                       bool isGrey) {
  std::string key = isGrey ? "grey:" : "icon:";
  key += emoji;
  const Texture& icon = _cache->Get(_renderer, key, [&] { return Fonts::DrawIcon(emoji, isGrey); });
  if (!icon.texture) return;
  float width = height * static_cast<float>(icon.width) / static_cast<float>(icon.height);
  Vector2 from = ToPixels(center - Vector2(width, height) / 2.0f);
  Copy(icon, {from.x, from.y, PixelsOf(width), PixelsOf(height)}, {1, 1, 1, opacity});
}

void Painter::DrawMade(std::string_view name, const Maker& make, const Vector2& center,
                       Vector2 largest, float opacity, bool isGrey) {
  int height = static_cast<int>(std::ceil(PixelsOf(largest.y)));
  int width = static_cast<int>(std::ceil(PixelsOf(largest.x)));
  std::string key = (isGrey ? "grey:" : "made:") + std::to_string(height) + ":";
  key += name;
  const Texture& made = _cache->Get(_renderer, key, [&]() -> SDL_Surface* {
    Pixels pixels = make(height, width);
    if (pixels.argb.empty()) return nullptr;
    if (isGrey) {
      for (std::uint32_t& pixel : pixels.argb) pixel = ToGrey(pixel);
    }
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, pixels.width, pixels.height, 32,
                                                          SDL_PIXELFORMAT_ARGB8888);
    SDL_ConvertPixels(pixels.width, pixels.height, SDL_PIXELFORMAT_ARGB8888, pixels.argb.data(),
                      pixels.width * 4, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch);
    return surface;
  });
  if (!made.texture) return;
  Vector2 size(made.width, made.height);
  Vector2 from = ToPixels(center) - size / 2.0f;
  Copy(made, {std::round(from.x), std::round(from.y), size.x, size.y}, {1, 1, 1, opacity});
}

void Painter::DrawPicture(const std::shared_ptr<const Picture>& picture, const Rect& rect,
                          Color tint) {
  if (!picture) return;
  if (!picture->emoji.empty()) {
    return DrawIcon(picture->emoji, rect.Center(), std::min(rect.size.x, rect.size.y), tint.a);
  }
  const Texture& drawn = _cache->Get(_renderer, "picture:" + picture->path, [&]() -> SDL_Surface* {
    SDL_Surface* surface = IMG_Load_RW(
        SDL_RWFromConstMem(picture->bytes.data(), static_cast<int>(picture->bytes.size())), 1);
    if (!surface) Log::Error("The picture " + picture->path + " can't be read");
    return surface;
  });
  Vector2 from = ToPixels(rect.position);
  Copy(drawn, {from.x, from.y, PixelsOf(rect.size.x), PixelsOf(rect.size.y)}, tint);
}

void Painter::DrawSeen(const CameraPicture& picture, const Rect& rect) {
  const Pixels& seen = picture.Seen();
  SDL_Texture* texture = MakeTexture(_renderer, seen.width, seen.height, seen.argb.data());
  if (!texture) return;
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  Vector2 from = ToPixels(rect.position);
  Copy({texture, seen.width, seen.height},
       {from.x, from.y, PixelsOf(rect.size.x), PixelsOf(rect.size.y)}, {});
  SDL_DestroyTexture(texture);  // it may show something else in the next frame
}

void Painter::EndFrame() {
  if (++_cache->frame % 60 != 0) return;
  std::erase_if(_cache->textures, [this](auto& entry) {
    bool isOld = _cache->frame - entry.second.lastFrame > kFramesKept;
    if (isOld) SDL_DestroyTexture(entry.second.texture);
    return isOld;
  });
}

}  // namespace ambervine
