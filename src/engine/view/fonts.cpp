#include "engine/view/fonts.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include <SDL.h>
#include <SDL_ttf.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

constexpr const char* kTextFont = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";
constexpr const char* kSignFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr int kMeasuredSize = 64;  // widths are taken at this size, so that all screens agree
constexpr std::size_t kMeasuredTexts = 5000;  // remembered at the most

TTF_Font* Open(const char* path, int size) {
  if (!TTF_WasInit()) TTF_Init();
  TTF_Font* font = TTF_OpenFont(path, size);
  if (!font) {
    Log::Error("The font " + std::string(path) + " can't be opened");
    return nullptr;
  }
  TTF_SetFontHinting(font, TTF_HINTING_NONE);
  return font;
}

TTF_Font* TextFont(int size, bool hasSigns = false) {
  static std::map<std::pair<int, bool>, TTF_Font*> fonts;
  auto [found, isNew] = fonts.try_emplace({size, hasSigns});
  if (isNew) found->second = Open(hasSigns ? kSignFont : kTextFont, size);
  return found->second;
}

SDL_Surface* NewSurface(int width, int height) {
  return SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
}

Uint8* PixelOf(SDL_Surface* surface, int x, int y) {
  return static_cast<Uint8*>(surface->pixels) + y * surface->pitch + x * 4;
}

/// Glyphs that come without colour have only their opacity.
Uint8 OpacityAt(SDL_Surface* surface, int x, int y) {
  bool isInside = x >= 0 && y >= 0 && x < surface->w && y < surface->h;
  return isInside ? PixelOf(surface, x, y)[3] : 0;
}

SDL_Surface* Render(TTF_Font* font, const std::string& text, int outline) {
  TTF_SetFontOutline(font, outline);
  SDL_Surface* drawn = TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255});
  TTF_SetFontOutline(font, 0);
  if (!drawn) return nullptr;
  SDL_Surface* rgba = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(drawn);
  return rgba;
}

/// The text over its own outline, at twice the size and shrunk.
SDL_Surface* DrawStrong(const std::string& text, int pixels) {
  TTF_Font* font = TextFont(pixels * 2);
  if (!font) return nullptr;
  int width = std::max(1, (pixels * 2 + 20) / 40);
  SDL_Surface* outline = Render(font, text, width);
  SDL_Surface* fill = Render(font, text, 0);
  SDL_Surface* result = nullptr;
  if (outline && fill) {
    result = NewSurface((outline->w + 1) / 2, (outline->h + 1) / 2);
    for (int y = 0; y < result->h; ++y) {
      for (int x = 0; x < result->w; ++x) {
        int sum = 0;
        for (int i = 0; i < 4; ++i) {
          int u = 2 * x + i % 2, v = 2 * y + i / 2;
          int below = OpacityAt(outline, u, v), above = OpacityAt(fill, u - width, v - width);
          sum += above + below * (255 - above) / 255;
        }
        Uint8* pixel = PixelOf(result, x, y);
        pixel[0] = pixel[1] = pixel[2] = 255;
        pixel[3] = static_cast<Uint8>((sum + 2) / 4);
      }
    }
  }
  SDL_FreeSurface(outline);
  SDL_FreeSurface(fill);
  return result;
}

/// The next letter of a UTF-8 text, whose place moves behind it.
char32_t NextLetter(std::string_view text, std::size_t& at) {
  auto first = static_cast<unsigned char>(text[at++]);
  int more = first < 0x80 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
  char32_t letter = more == 0 ? first : first & (0x3F >> more);
  for (; more > 0 && at < text.size(); --more) letter = letter << 6 | (text[at++] & 0x3F);
  return letter;
}

}  // namespace

float Fonts::Width(std::string_view text, float height, bool isStrong) {
  static std::unordered_map<std::string, float> widths;  // in ems
  auto found = widths.find(std::string(text));
  if (found == widths.end()) {
    if (widths.size() >= kMeasuredTexts) widths.clear();
    int width = 0;
    TTF_Font* font = TextFont(kMeasuredSize);
    if (font) TTF_SizeUTF8(font, std::string(text).c_str(), &width, nullptr);
    found = widths.emplace(text, static_cast<float>(width) / kMeasuredSize).first;
  }
  return (found->second + (isStrong && !text.empty() ? 0.05f : 0)) * height;
}

std::string Fonts::Missing(std::string_view text) {
  std::string missing;
  for (std::size_t at = 0; at < text.size();) {
    std::size_t from = at;
    char32_t letter = NextLetter(text, at);
    if (letter >= ' ' && !TTF_GlyphIsProvided32(TextFont(kMeasuredSize), letter)) {
      missing += text.substr(from, at - from);
    }
  }
  return missing;
}

SDL_Surface* Fonts::DrawText(std::string_view text, int pixels, bool isStrong) {
  if (text.empty()) return nullptr;
  if (isStrong) return DrawStrong(std::string(text), pixels);
  TTF_Font* font = TextFont(pixels, !Missing(text).empty());  // the arrows and stars of signs
  return font ? Render(font, std::string(text), 0) : nullptr;
}

}  // namespace ambervine
