#include "engine/view/fonts.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <tuple>
#include <unordered_map>
#include <vector>

#include <SDL.h>
#include <SDL_ttf.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

constexpr const char* kTextFont = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";
constexpr const char* kSignFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr int kMeasuredSize = 64;  // widths are taken at this size, so that all screens agree
constexpr std::size_t kMeasuredTexts = 5000;  // remembered at the most

TTF_Font* Open(const char* path, int halves, int outline) {
  std::lock_guard lock(Fonts::Opening());
  if (!TTF_WasInit()) TTF_Init();
  constexpr unsigned kDotsPerInch = 36;  // at which a point is half a pixel
  TTF_Font* font = TTF_OpenFontDPI(path, halves, kDotsPerInch, kDotsPerInch);
  if (!font) {
    Log::Error("The font " + std::string(path) + " can't be opened");
    return nullptr;
  }
  TTF_SetFontHinting(font, TTF_HINTING_NONE);
  if (outline > 0) TTF_SetFontOutline(font, outline);
  return font;
}

/// Each outline has a font of its own: a font whose outline is set forgets the letters that it has
/// drawn. The size is in halves of a pixel.
TTF_Font* FindFont(const char* path, int halves, int outline = 0) {
  static std::map<std::tuple<const char*, int, int>, TTF_Font*> fonts;
  auto [found, isNew] = fonts.try_emplace({path, halves, outline});
  if (isNew) found->second = Open(path, halves, outline);
  return found->second;
}

struct Free {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

/// White, with pixels 0xAARRGGBB.
Surface Render(TTF_Font* font, const std::string& text) {
  return Surface(font ? TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}) : nullptr);
}

const std::uint32_t* RowOf(const Surface& surface, int y) {
  return reinterpret_cast<const std::uint32_t*>(static_cast<const Uint8*>(surface->pixels) +
                                                y * surface->pitch);
}

/// Drawn so many times as large and shrunk: letters then stand where they should, not at whole
/// pixels.
constexpr int kFiner = 4;

/// How far an outline reaches, in the larger pixels. More would close the small letters.
int ReachFor(int halves) {
  constexpr int kSmall = 36;
  return halves < kSmall ? kFiner / 4 : kFiner / 2 * std::max(1, (halves + 20) / 40);
}

/// A text, over its own outline when it is strong.
Pixels DrawShrunk(const char* path, const std::string& text, int halves, bool isStrong) {
  const int reach = isStrong ? ReachFor(halves) : 0;
  Surface fill = Render(FindFont(path, kFiner * halves), text);
  Surface outline = isStrong ? Render(FindFont(path, kFiner * halves, reach), text) : nullptr;
  if (!fill || (isStrong && !outline)) return {};
  const Surface& larger = isStrong ? outline : fill;
  Pixels drawn{(larger->w + kFiner - 1) / kFiner, (larger->h + kFiner - 1) / kFiner, {}};
  drawn.argb.reserve(static_cast<std::size_t>(drawn.width) * drawn.height);
  std::vector<std::uint32_t> row(kFiner * drawn.width), sums(drawn.width);  // of opacities
  const int common = std::min(fill->w, kFiner * drawn.width - reach);
  for (int y = 0; y < kFiner * drawn.height; ++y) {
    std::ranges::fill(row, 0);
    if (outline && y < outline->h) {
      std::transform(RowOf(outline, y), RowOf(outline, y) + outline->w, row.begin(),
                     [](std::uint32_t pixel) { return pixel >> 24; });
    }
    if (y >= reach && y - reach < fill->h) {
      const std::uint32_t* above = RowOf(fill, y - reach);
      for (int x = 0; x < common; ++x) {
        std::uint32_t opacity = above[x] >> 24;
        row[x + reach] = opacity + row[x + reach] * (255 - opacity) / 255;
      }
    }
    for (int x = 0; x < kFiner * drawn.width; ++x) sums[x / kFiner] += row[x];
    if (y % kFiner != kFiner - 1) continue;
    for (std::uint32_t& sum : sums) {
      constexpr std::uint32_t kPixels = kFiner * kFiner;
      drawn.argb.push_back((sum + kPixels / 2) / kPixels << 24 | 0xffffff);
      sum = 0;
    }
  }
  return drawn;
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

std::mutex& Fonts::Opening() {
  static std::mutex opening;
  return opening;
}

float Fonts::Width(std::string_view text, float height, bool isStrong) {
  static std::unordered_map<std::string, float> widths;  // in ems
  auto found = widths.find(std::string(text));
  if (found == widths.end()) {
    if (widths.size() >= kMeasuredTexts) widths.clear();
    int width = 0;
    TTF_Font* font = FindFont(kTextFont, 2 * kMeasuredSize);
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
    if (letter >= ' ' && !TTF_GlyphIsProvided32(FindFont(kTextFont, 2 * kMeasuredSize), letter)) {
      missing += text.substr(from, at - from);
    }
  }
  return missing;
}

Pixels Fonts::DrawText(std::string_view text, int halves, bool isStrong) {
  if (text.empty()) return {};
  const char* font =
      isStrong || Missing(text).empty() ? kTextFont : kSignFont;  // the arrows and stars of signs
  return DrawShrunk(font, std::string(text), halves, isStrong);
}

}  // namespace ambervine
