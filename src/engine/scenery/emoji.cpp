/*
 * Turns an emoji into a canvas through SDL_ttf and keeps the result by its text, so that it is
 * rendered again only after the map was emptied. EmojiCanvas takes its lock before it searches or
 * renders, which lets Render share one font among threads.
 */
#include "engine/scenery/emoji.h"

#include <map>
#include <memory>
#include <mutex>

#include <SDL.h>
#include <SDL_ttf.h>

#include "engine/view/fonts.h"

namespace ambervine {

namespace {

constexpr const char* kFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int kSize = 109;              // the only one that the font has
constexpr std::size_t kMostKept = 100;  // of 70 KB each

TTF_Font* Open() {
  std::lock_guard lock(Fonts::Opening());
  if (!TTF_WasInit()) TTF_Init();
  return TTF_OpenFont(kFont, kSize);
}

Canvas Render(const std::string& emoji) {
  static const std::unique_ptr<TTF_Font, void (*)(TTF_Font*)> font(Open(), TTF_CloseFont);
  SDL_Surface* drawn =
      font ? TTF_RenderUTF8_Blended(font.get(), emoji.c_str(), {255, 255, 255, 255}) : nullptr;
  // One pixel rather than none, so that callers can divide by the height.
  if (!drawn) return {1, 1};
  // The font gives colours that are multiplied by their opacity already.
  SDL_Surface* argb = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_ARGB8888, 0);
  SDL_FreeSurface(drawn);
  Canvas canvas(argb->w, argb->h);
  // Row by row, since a surface's pitch may be more than four bytes for each pixel of its width.
  for (int y = 0; y < argb->h; ++y) {
    const auto* row = reinterpret_cast<const std::uint32_t*>(
        static_cast<const Uint8*>(argb->pixels) + y * argb->pitch);
    std::copy_n(row, argb->w, canvas.Row(y));
  }
  SDL_FreeSurface(argb);
  return canvas;
}

}  // namespace

std::shared_ptr<const Canvas> EmojiCanvas(const std::string& emoji) {
  static std::mutex mutex;  // of the font, too
  static std::map<std::string, std::shared_ptr<const Canvas>> canvases;
  std::lock_guard lock(mutex);
  auto found = canvases.find(emoji);
  if (found == canvases.end()) {
    // All go at once; canvases handed out before live on through their shared pointers.
    if (canvases.size() >= kMostKept) canvases.clear();
    found = canvases.emplace(emoji, std::make_shared<const Canvas>(Render(emoji))).first;
  }
  return found->second;
}

}  // namespace ambervine
