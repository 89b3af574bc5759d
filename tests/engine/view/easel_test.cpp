/*
 * Draws the same things with two easels onto surfaces of 60 by 60 pixels, one easel given the
 * surface itself and one given nothing but the renderer, and compares the results pixel by pixel.
 * Drawing goes through the easel, reading back through At, which first has the renderer finish its
 * work. Places given to an easel count from the corner passed to Begin, so a point of the easel
 * lies 5 pixels further right and down on the surface.
 */
#include "engine/view/easel.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include <SDL.h>
#include <gtest/gtest.h>

namespace ambervine {
namespace {

/// A surface that is drawn on by loops of our own, or as with a graphics card.
struct Drawn {
  // A null surface is what makes the easel work through the renderer.
  explicit Drawn(bool isOwn) : easel(renderer, isOwn ? surface : nullptr) {
    // Three different channel values, so that a change to one of them or a swap of two shows in
    // the comparison.
    SDL_SetRenderDrawColor(renderer, 200, 100, 50, 255);
    SDL_RenderClear(renderer);
    easel.Begin({5, 5, 50, 50});
  }
  ~Drawn() {
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
  }
  SDL_Color At(int x, int y) {
    // SDL may queue drawing commands, so without the flush the pixels could still be those from
    // before.
    SDL_RenderFlush(renderer);
    // The pitch is in bytes, therefore the row is found with a byte pointer and then read as
    // pixels of 32 bits.
    auto* row = static_cast<Uint8*>(surface->pixels) + y * surface->pitch;
    SDL_Color color;
    SDL_GetRGB(reinterpret_cast<Uint32*>(row)[x], surface->format, &color.r, &color.g, &color.b);
    return color;
  }
  // Members are initialised in the order in which they stand here: the renderer needs the surface,
  // and the easel needs both.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 60, 60, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  Easel easel;
};

/// A disc with a soft edge, as most pictures are.
Print MakeDisc(const Easel& easel, int size) {
  Pixels pixels{size, size, {}};
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      float distance = std::hypot(x - size / 2.0f, y - size / 2.0f);
      // For a size of 21 the disc is opaque up to 7.4 pixels from the middle and fades to nothing
      // at 8.4.
      auto opacity =
          static_cast<std::uint32_t>(255 * std::clamp(size / 2.5f - distance, 0.0f, 1.0f));
      // Red grows with x, from 32 to 132 at a size of 21, so that a mirrored or shifted picture is
      // noticed. Beyond x = 44 the sum would run over into the opacity.
      pixels.argb.push_back(opacity << 24 | (0x2060f0 + (x * 5 << 16)));
    }
  }
  return easel.Make(std::move(pixels));
}

TEST(Easel, DrawsAlikeWithAndWithoutAGraphicsCard) {
  struct {
    const char* what;
    std::function<void(Easel&)> draw;
    int tolerance = 3;
  } cases[] = {
      {"a picture across the edge",
       [](Easel& easel) {
         // Reaches from -4 to 17 across and from 37 to 58 down, so it crosses both the left and
         // the lower edge of the 50 by 50 area.
         easel.Copy(MakeDisc(easel, 21), {-4, 37, 21, 21});
       }},
      {"a pale one in another colour",
       [](Easel& easel) {
         easel.Copy(MakeDisc(easel, 21), {9, 9, 21, 21}, {{1, 0.5f, 0.2f, 0.6f}});
       }},
      {"a glow",
       [](Easel& easel) {
         easel.Copy(MakeDisc(easel, 21), {9, 9, 21, 21}, {{1, 1, 1, 0.5f}, Mixing::Add});
       }},
      {"a part, stretched",
       [](Easel& easel) {
         // Sixteen columns become 40 and 21 rows become 37. Pixels in between have to be made up
         // here, hence the wider tolerance of 12.
         easel.CopyPart(MakeDisc(easel, 21), {5, 0, 16, 21}, {3, 2, 40, 37});
       },
       12},
      {"what a clip leaves of an area",
       [](Easel& easel) {
         // Cuts both areas on their left, from 2 to 10, and reaches down to 55, which is past the
         // end of the easel's own area.
         easel.SetClip({10, 10, 15, 45});
         easel.Fill({2, 12, 20, 20}, {0, 0, 1, 0.4f});
         easel.Fill({2, 35, 20, 20}, {0, 1, 1, 1});
       }},
      {"shades over a shape",
       [](Easel& easel) {
         Vector2 corners[] = {{5, 5}, {45, 5}, {5, 45}};
         easel.FillShape(corners, {1, 1, 0, 1});
         // Five by five points that are 20 apart reach from -10 to 70, so the shades cover the
         // whole area.
         easel.Shade({-10, -10, 20, 5, 5, std::vector<Color>(25, {0.5f, 0.6f, 0.9f, 1})});
       }},
  };
  for (const auto& [what, draw, tolerance] : cases) {
    SCOPED_TRACE(what);
    Drawn own(true), other(false), untouched(true);
    draw(own.easel);
    draw(other.easel);
    int changed = 0;
    for (int y = 0; y < 60; ++y) {
      for (int x = 0; x < 60; ++x) {
        SDL_Color a = own.At(x, y), b = other.At(x, y), before = untouched.At(x, y);
        // An assertion rather than an expectation, so the first differing pixel ends the test
        // instead of thousands being reported.
        ASSERT_LE(std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}),
                  tolerance)
            << x << ", " << y;
        changed += a.r != before.r || a.g != before.g || a.b != before.b;
      }
    }
    // Two easels that both draw nothing would be alike, too, so a case has to change a fair number
    // of pixels.
    EXPECT_GT(changed, 100);
  }
}

TEST(Easel, ShadesGoOverIntoEachOther) {
  Drawn drawn(true);
  drawn.easel.Fill({0, 0, 50, 50}, {1, 1, 1, 1});
  // Colours go row by row. In the middle of the four, red is (0 + 1 + 0 + 1) / 4 and green (1 + 1
  // + 0 + 0) / 4, so both are about 128, while blue is full everywhere.
  drawn.easel.Shade({0, 0, 40, 2, 2, {{0, 1, 1, 1}, {1, 1, 1, 1}, {0, 0, 1, 1}, {1, 0, 1, 1}}});
  SDL_Color middle = drawn.At(5 + 20, 5 + 20);
  EXPECT_NEAR(middle.r, 128, 3);
  EXPECT_NEAR(middle.g, 128, 8);
  EXPECT_EQ(middle.b, 255);
  // Near the lower left corner the third colour rules, which has no red. Were the colours read
  // column by column, the second one would be here and red would be high.
  EXPECT_LT(drawn.At(5 + 2, 5 + 38).r, 20);
}

}  // namespace
}  // namespace ambervine
