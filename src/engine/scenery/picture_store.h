#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <unordered_map>

#include "engine/scenery/made_picture.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace ambervine {

/// Keeps made pictures as textures of one renderer while they are in use.
class PictureStore {
 public:
  struct Entry {
    SDL_Texture* texture = nullptr;  // null when nothing is to be seen
    int left = 0, top = 0, width = 0, height = 0;
    float metre = 1;  // pixels, when it was made
    int lastFrame = 0;
  };

  explicit PictureStore(SDL_Renderer* renderer) : _renderer(renderer) {}
  ~PictureStore();
  PictureStore(const PictureStore&) = delete;
  PictureStore& operator=(const PictureStore&) = delete;

  /// From now on pictures are made for so many milliseconds; the last may end later.
  void GiveTime(double milliseconds);
  /// Forgets what was unseen for long.
  void EndFrame();
  bool HasTime() const;

  /// Null when there is none.
  const Entry* Find(std::uint64_t name);
  /// Makes it when there is none yet. Null when there is no time left in this frame.
  const Entry* Get(std::uint64_t name, float metre, const std::function<MadePicture()>& make);

  /// Copies a picture to a place, in pixels; stretched when it was made for another metre.
  void Copy(const Entry& entry, const Vector2& place, float metre) const;

 private:
  SDL_Renderer* _renderer;
  std::unordered_map<std::uint64_t, Entry> _entries;
  std::chrono::steady_clock::time_point _deadline;
  int _frame = 0;
};

/// A texture of pixels; null without any. Opaque ones are copied fastest.
SDL_Texture* MakeTexture(SDL_Renderer* renderer, int width, int height, const std::uint32_t* pixels,
                         bool isOpaque = false);

}  // namespace ambervine
