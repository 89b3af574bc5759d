#include "engine/view/painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <vector>

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_ttf.h>

#include "engine/assets/assets.h"
#include "engine/base/log.h"

namespace ambervine {

namespace {

constexpr const char* kTextFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr const char* kEmojiFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int kEmojiSize = 109;  // the only size that the font has
constexpr int kIconHeight = 96;  // in the texture
constexpr int kFramesKept = 300;

Uint8 ToByte(float part) {
  return static_cast<Uint8>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
}
/// The colour below a cover, whose opacity says how much it hides.
SDL_Color ToSdl(Color color, Color cover, float opacity) {
  auto mix = [&](float own, float covering) { return ToByte(own + (covering - own) * cover.a); };
  return {mix(color.r, cover.r), mix(color.g, cover.g), mix(color.b, cover.b),
          ToByte(color.a * opacity)};
}

/// The font gives colours that are multiplied by their opacity already, and far larger than icons
/// are.
SDL_Surface* MakeIcon(SDL_Surface* source) {
  int width = source->w * kIconHeight / source->h;
  SDL_Surface* icon =
      SDL_CreateRGBSurfaceWithFormat(0, width, kIconHeight, 32, SDL_PIXELFORMAT_RGBA32);
  for (int y = 0; y < kIconHeight; ++y) {
    for (int x = 0; x < width; ++x) {
      // The mean of the pixels that fall together.
      int left = x * source->w / width, right = std::max(left + 1, (x + 1) * source->w / width);
      int top = y * source->h / kIconHeight;
      int bottom = std::max(top + 1, (y + 1) * source->h / kIconHeight);
      int sum[4] = {}, count = (right - left) * (bottom - top);
      for (int v = top; v < bottom; ++v) {
        for (int u = left; u < right; ++u) {
          auto* pixel = static_cast<Uint8*>(source->pixels) + v * source->pitch + u * 4;
          for (int i = 0; i < 4; ++i) sum[i] += pixel[i];
        }
      }
      auto* target = static_cast<Uint8*>(icon->pixels) + y * icon->pitch + x * 4;
      for (int i = 0; i < 3; ++i) {
        target[i] = static_cast<Uint8>(sum[3] ? std::min(255, sum[i] * 255 / sum[3]) : 0);
      }
      target[3] = static_cast<Uint8>(sum[3] / count);
    }
  }
  return icon;
}

}  // namespace

struct Painter::Cache {
  struct Entry {
    SDL_Texture* texture = nullptr;
    int width = 0, height = 0;
    int lastFrame = 0;
  };
  std::map<std::string, Entry, std::less<>> entries;
  std::map<int, TTF_Font*> fonts;
  TTF_Font* emojiFont = nullptr;
  int frame = 0;

  Cache() {
    if (!TTF_WasInit()) TTF_Init();
  }
  ~Cache() {
    for (auto& [key, entry] : entries) SDL_DestroyTexture(entry.texture);
    for (auto& [size, font] : fonts) TTF_CloseFont(font);
    if (emojiFont) TTF_CloseFont(emojiFont);
  }

  TTF_Font* FontOf(int size) {
    TTF_Font*& font = fonts[size];
    if (!font) font = TTF_OpenFont(kTextFont, size);
    return font;
  }

  /// The texture of a key; made by the maker when it isn't there. It may be empty.
  template <class Maker>
  const Entry& Get(SDL_Renderer* renderer, const std::string& key, Maker make) {
    auto [found, isNew] = entries.try_emplace(key);
    Entry& entry = found->second;
    entry.lastFrame = frame;
    if (!isNew) return entry;
    SDL_Surface* surface = make();
    if (!surface) return entry;
    entry.texture = SDL_CreateTextureFromSurface(renderer, surface);
    SDL_SetTextureBlendMode(entry.texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(entry.texture, SDL_ScaleModeLinear);
    entry.width = surface->w;
    entry.height = surface->h;
    SDL_FreeSurface(surface);
    return entry;
  }

  const Entry& Text(SDL_Renderer* renderer, std::string_view text, int pixels) {
    std::string key = std::to_string(pixels) + ":" + std::string(text);
    return Get(renderer, key, [&]() -> SDL_Surface* {
      TTF_Font* font = FontOf(pixels);
      if (!font || text.empty()) return nullptr;
      return TTF_RenderUTF8_Blended(font, std::string(text).c_str(), {255, 255, 255, 255});
    });
  }
};

Painter::Painter(SDL_Renderer* renderer, float scale)
    : _renderer(renderer), _scale(scale), _cache(std::make_unique<Cache>()) {}

Painter::~Painter() = default;

void Painter::FillShape(std::span<const Vector2> corners, Color color) {
  if (corners.size() < 3) return;
  static std::vector<SDL_Vertex> vertices;
  static std::vector<int> indices;
  vertices.clear();
  indices.clear();
  for (const Vector2& corner : corners) {
    vertices.push_back(
        {{corner.x * _scale, corner.y * _scale}, ToSdl(color, _cover, _opacity), {0, 0}});
  }
  for (int i = 2; i < static_cast<int>(corners.size()); ++i) {
    indices.insert(indices.end(), {0, i - 1, i});
  }
  SDL_RenderGeometry(_renderer, nullptr, vertices.data(), static_cast<int>(vertices.size()),
                     indices.data(), static_cast<int>(indices.size()));
}

void Painter::FillRect(const Rect& rect, Color color, float radius) {
  radius = std::min({radius, rect.size.x / 2, rect.size.y / 2});
  if (radius <= 0) {
    SDL_FRect area{rect.position.x * _scale, rect.position.y * _scale, rect.size.x * _scale,
                   rect.size.y * _scale};
    SDL_Color sdl = ToSdl(color, _cover, _opacity);
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(_renderer, sdl.r, sdl.g, sdl.b, sdl.a);
    SDL_RenderFillRectF(_renderer, &area);
    return;
  }
  Vector2 corners[28];
  constexpr float quarter = std::numbers::pi_v<float> / 2;
  for (int corner = 0; corner < 4; ++corner) {
    Vector2 middle =
        rect.position + Vector2(corner == 0 || corner == 3 ? rect.size.x - radius : radius,
                                corner < 2 ? rect.size.y - radius : radius);
    for (int i = 0; i < 7; ++i) {
      float angle = quarter * (static_cast<float>(corner) + static_cast<float>(i) / 6);
      corners[corner * 7 + i] = middle + radius * Vector2(std::cos(angle), std::sin(angle));
    }
  }
  FillShape(corners, color);
}

void Painter::FillEllipse(const Vector2& center, const Vector2& radius, Color color) {
  Vector2 corners[24];
  for (int i = 0; i < 24; ++i) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / 24;
    corners[i] = center + radius * Vector2(std::cos(angle), std::sin(angle));
  }
  FillShape(corners, color);
}

void Painter::DrawLine(const Vector2& from, const Vector2& to, float width, Color color) {
  Vector2 along = to - from;
  float length = std::hypot(along.x, along.y);
  if (length == 0) return;
  Vector2 side = Vector2(-along.y, along.x) * (width / 2 / length);
  Vector2 corners[] = {from + side, to + side, to - side, from - side};
  FillShape(corners, color);
}

void Painter::DrawText(std::string_view text, const Vector2& place, float height, Color color,
                       Align align) {
  const Cache::Entry& entry =
      _cache->Text(_renderer, text, std::max(4, static_cast<int>(std::lround(height * _scale))));
  if (!entry.texture) return;
  auto width = static_cast<float>(entry.width), tall = static_cast<float>(entry.height);
  float shift = align == Align::Left ? 0 : align == Align::Center ? width / 2 : width;
  SDL_FRect area{place.x * _scale - shift, place.y * _scale - tall / 2, width, tall};
  SDL_Color sdl = ToSdl(color, _cover, _opacity);
  SDL_SetTextureColorMod(entry.texture, sdl.r, sdl.g, sdl.b);
  SDL_SetTextureAlphaMod(entry.texture, sdl.a);
  SDL_RenderCopyF(_renderer, entry.texture, nullptr, &area);
}

float Painter::TextWidth(std::string_view text, float height) {
  TTF_Font* font = _cache->FontOf(std::max(4, static_cast<int>(std::lround(height * _scale))));
  int width = 0;
  if (font) TTF_SizeUTF8(font, std::string(text).c_str(), &width, nullptr);
  return static_cast<float>(width) / _scale;
}

void Painter::DrawIcon(std::string_view emoji, const Vector2& center, float height, float opacity) {
  const Cache::Entry& entry =
      _cache->Get(_renderer, "icon:" + std::string(emoji), [&]() -> SDL_Surface* {
        if (!_cache->emojiFont) _cache->emojiFont = TTF_OpenFont(kEmojiFont, kEmojiSize);
        if (!_cache->emojiFont) return nullptr;
        SDL_Surface* drawn = TTF_RenderUTF8_Blended(_cache->emojiFont, std::string(emoji).c_str(),
                                                    {255, 255, 255, 255});
        if (!drawn) return nullptr;
        SDL_Surface* rgba = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(drawn);
        SDL_Surface* icon = MakeIcon(rgba);
        SDL_FreeSurface(rgba);
        return icon;
      });
  if (!entry.texture) return;
  float width = height * static_cast<float>(entry.width) / static_cast<float>(entry.height);
  SDL_FRect area{(center.x - width / 2) * _scale, (center.y - height / 2) * _scale, width * _scale,
                 height * _scale};
  SDL_Color sdl = ToSdl({1, 1, 1, opacity}, _cover, _opacity);
  SDL_SetTextureColorMod(entry.texture, sdl.r, sdl.g, sdl.b);
  SDL_SetTextureAlphaMod(entry.texture, sdl.a);
  SDL_RenderCopyF(_renderer, entry.texture, nullptr, &area);
}

void Painter::DrawPicture(const std::shared_ptr<const Picture>& picture, const Rect& rect,
                          Color tint) {
  if (!picture) return;
  if (!picture->emoji.empty()) {
    return DrawIcon(picture->emoji, rect.Center(), std::min(rect.size.x, rect.size.y), tint.a);
  }
  const Cache::Entry& entry =
      _cache->Get(_renderer, "picture:" + picture->path, [&]() -> SDL_Surface* {
        SDL_Surface* surface = IMG_Load_RW(
            SDL_RWFromConstMem(picture->bytes.data(), static_cast<int>(picture->bytes.size())), 1);
        if (!surface) Log::Error("The picture " + picture->path + " can't be read");
        return surface;
      });
  if (!entry.texture) return;
  SDL_FRect area{rect.position.x * _scale, rect.position.y * _scale, rect.size.x * _scale,
                 rect.size.y * _scale};
  SDL_Color sdl = ToSdl(tint, _cover, _opacity);
  SDL_SetTextureColorMod(entry.texture, sdl.r, sdl.g, sdl.b);
  SDL_SetTextureAlphaMod(entry.texture, sdl.a);
  SDL_RenderCopyF(_renderer, entry.texture, nullptr, &area);
}

void Painter::EndFrame() {
  if (++_cache->frame % 60 != 0) return;
  std::erase_if(_cache->entries, [this](auto& entry) {
    bool isOld = _cache->frame - entry.second.lastFrame > kFramesKept;
    if (isOld) SDL_DestroyTexture(entry.second.texture);
    return isOld;
  });
}

}  // namespace ambervine
