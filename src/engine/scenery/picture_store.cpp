#include "engine/scenery/picture_store.h"

#include <cmath>

#include <SDL.h>

namespace ambervine {

namespace {
constexpr int kFramesKept = 300;
}

SDL_Texture* MakeTexture(SDL_Renderer* renderer, int width, int height, const std::uint32_t* pixels,
                         bool isOpaque) {
  if (width <= 0 || height <= 0) return nullptr;
  auto format = isOpaque ? SDL_PIXELFORMAT_RGB888 : SDL_PIXELFORMAT_ARGB8888;
  SDL_Texture* texture =
      SDL_CreateTexture(renderer, format, SDL_TEXTUREACCESS_STATIC, width, height);
  if (texture) SDL_UpdateTexture(texture, nullptr, pixels, width * 4);
  return texture;
}

PictureStore::~PictureStore() {
  for (auto& [name, entry] : _entries) {
    if (entry.texture) SDL_DestroyTexture(entry.texture);
  }
}

void PictureStore::GiveTime(double milliseconds) {
  _deadline = std::chrono::steady_clock::now() +
              std::chrono::microseconds(static_cast<std::int64_t>(1000 * milliseconds));
}

void PictureStore::EndFrame() {
  if (++_frame % 60 != 0) return;
  std::erase_if(_entries, [this](auto& named) {
    bool isOld = _frame - named.second.lastFrame > kFramesKept;
    if (isOld && named.second.texture) SDL_DestroyTexture(named.second.texture);
    return isOld;
  });
}

bool PictureStore::HasTime() const {
  return std::chrono::steady_clock::now() < _deadline;
}

const PictureStore::Entry* PictureStore::Find(std::uint64_t name) {
  auto found = _entries.find(name);
  if (found == _entries.end()) return nullptr;
  found->second.lastFrame = _frame;
  return &found->second;
}

const PictureStore::Entry* PictureStore::Get(std::uint64_t name, float metre,
                                             const std::function<MadePicture()>& make) {
  if (const Entry* known = Find(name)) return known;
  if (!HasTime()) return nullptr;
  MadePicture made = make();
  Entry& entry = _entries[name];
  entry = {MakeTexture(_renderer, made.pixels.width, made.pixels.height, made.pixels.argb.data()),
           made.left,
           made.top,
           made.pixels.width,
           made.pixels.height,
           metre,
           _frame};
  if (entry.texture) SDL_SetTextureBlendMode(entry.texture, SDL_BLENDMODE_BLEND);
  return &entry;
}

void PictureStore::Copy(const Entry& entry, const Vector2& place, float metre) const {
  if (!entry.texture) return;
  float scale = metre / entry.metre;
  auto left = static_cast<float>(entry.left), top = static_cast<float>(entry.top);
  SDL_Rect area{static_cast<int>(std::lround(place.x + left * scale)),
                static_cast<int>(std::lround(place.y + top * scale)), entry.width, entry.height};
  if (scale != 1) {
    area.w = static_cast<int>(std::lround(static_cast<float>(entry.width) * scale));
    area.h = static_cast<int>(std::lround(static_cast<float>(entry.height) * scale));
  }
  SDL_RenderCopy(_renderer, entry.texture, nullptr, &area);
}

}  // namespace ambervine
