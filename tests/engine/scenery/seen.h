/*
 * Saves the engine's view to a picture file, loads it again and returns one pixel as an opaque
 * colour, so that tests can judge what is really shown.
 */
#pragma once

#include <SDL_image.h>
#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine {

/// The colour that a point of the screen has now.
inline Color SeenAt(Engine& engine, const Vector2& point) {
  Path file = engine.DataFolder() / "seen.png";
  EXPECT_TRUE(engine.view.SavePicture(file));
  SDL_Surface* loaded = IMG_Load(file.c_str());
  // The fixed pixel format is what makes the shifts by 16, 8 and 0 below give red, green and blue.
  SDL_Surface* picture = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0);
  // The pitch is in bytes, so the row is found before the cast to whole pixels.
  auto pixel = reinterpret_cast<const std::uint32_t*>(
      static_cast<const Uint8*>(picture->pixels) +
      static_cast<int>(point.y) * picture->pitch)[static_cast<int>(point.x)];
  SDL_FreeSurface(loaded);
  SDL_FreeSurface(picture);
  auto part = [&](int shift) { return static_cast<float>(pixel >> shift & 0xff) / 255; };
  return {part(16), part(8), part(0), 1};
}

}  // namespace ambervine
