#include "engine/scenery/light_painter.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>

#include <SDL.h>

#include "engine/scenery/canvas.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/picture_store.h"

namespace ambervine {

namespace {

constexpr float kTile = 120;        // points
constexpr int kCells = 6;           // to each side of a tile; light goes evenly across them
constexpr float kStepsOfHour = 45;  // a tile is made anew when the hour's colour has gone on by one
constexpr int kLightFramesKept = 300;

/// A lamp as the picture has it, relative to a tile.
struct Shine {
  Vector2 middle, reach;
  Color color;
};

}  // namespace

float DarknessOf(Color hour) {
  return std::clamp(1.25f - 1.25f * (0.3f * hour.r + 0.5f * hour.g + 0.2f * hour.b), 0.0f, 1.0f);
}

LightPainter::~LightPainter() {
  for (auto& [key, tile] : _tiles) {
    if (tile.texture) SDL_DestroyTexture(tile.texture);
  }
}

void LightPainter::SetLamps(std::vector<Lamp> lamps) {
  _lamps = std::move(lamps);
  ++_version;
}

void LightPainter::Prepare(Tile& tile, const Projection& projection, int column, int row,
                           Color hour) {
  // Each has a fraction of its own, so that not all change at once.
  int step = static_cast<int>((hour.r + hour.g + hour.b) * kStepsOfHour + Variety(column, row));
  if (tile.texture && tile.version == _version && tile.step == step) return;
  int size = std::max(kCells, static_cast<int>(std::lround(kTile * projection.point)));
  Vector2 corner = Vector2(column, row) * static_cast<float>(size);
  auto width = static_cast<float>(size);
  std::vector<Shine> shines;
  std::uint64_t name =
      Hashed(static_cast<std::uint64_t>(step), std::bit_cast<std::uint32_t>(projection.metre));
  for (const Lamp& lamp : _lamps) {
    Vector2 middle = projection({lamp.place.x, 0.45f * lamp.place.y, lamp.place.z}) - corner;
    Vector2 reach = Vector2(1, 0.72f) * (1.3f * projection.Height(lamp.radius));
    if (middle.x + reach.x < 0 || middle.x - reach.x > width || middle.y + reach.y < 0 ||
        middle.y - reach.y > width) {
      continue;
    }
    shines.push_back({middle, reach, lamp.color});
    name = Hashed(Hashed(Hashed(name, lamp.place), lamp.color),
                  std::bit_cast<std::uint32_t>(lamp.radius));
  }
  tile.version = _version;
  tile.step = step;
  if (tile.texture && tile.name == name) return;
  tile.name = name;

  float dark = DarknessOf(hour);
  Vector3 corners[kCells + 1][kCells + 1];
  for (int j = 0; j <= kCells; ++j) {
    for (int i = 0; i <= kCells; ++i) {
      Vector2 point = Vector2(i, j) * (width / kCells);
      Vector3 light(hour.r, hour.g, hour.b);
      for (const Shine& shine : shines) {
        Vector2 way = (point - shine.middle) / shine.reach;
        float rest = std::max(0.0f, 1 - way.x * way.x - way.y * way.y);
        light += 1.5f * dark * rest * rest * Vector3(shine.color.r, shine.color.g, shine.color.b);
      }
      corners[j][i] =
          Vector3(std::min(light.x, 1.0f), std::min(light.y, 1.0f), std::min(light.z, 1.0f)) *
          255.0f;
    }
  }
  _pixels.resize(static_cast<std::size_t>(size) * size);
  for (int y = 0; y < size; ++y) {
    std::uint32_t* pixel = &_pixels[static_cast<std::size_t>(y) * size];
    if (y % 2 == 1) {  // light changes so slowly that two rows can be alike
      std::copy_n(pixel - size, size, pixel);
      continue;
    }
    float down = static_cast<float>(y * kCells) / width;
    int j = static_cast<int>(down);
    Vector3 sides[kCells + 1];
    for (int i = 0; i <= kCells; ++i) {
      sides[i] =
          corners[j][i] + (corners[j + 1][i] - corners[j][i]) * (down - static_cast<float>(j));
    }
    for (int i = 0; i < kCells; ++i) {
      int from = i * size / kCells, to = (i + 1) * size / kCells;
      // Whole numbers, 1/65536 of a step: much faster than fractions.
      auto fixed = [](const Vector3& value) {
        return std::array{static_cast<int>(65536 * value.x), static_cast<int>(65536 * value.y),
                          static_cast<int>(65536 * value.z)};
      };
      auto light = fixed(sides[i]);
      auto more = fixed((sides[i + 1] - sides[i]) / static_cast<float>(to - from));
      for (int x = from; x < to; ++x) {
        pixel[x] = 0xff000000 | (light[0] & 0xff0000) | (light[1] >> 8 & 0xff00) | light[2] >> 16;
        for (int part = 0; part < 3; ++part) light[part] += more[part];
      }
    }
  }
  if (tile.texture) {
    SDL_UpdateTexture(tile.texture, nullptr, _pixels.data(), size * 4);
  } else {
    tile.texture = MakeTexture(_renderer, size, size, _pixels.data());
    if (tile.texture) SDL_SetTextureBlendMode(tile.texture, SDL_BLENDMODE_MOD);
  }
}

void LightPainter::Draw(const Projection& projection, const Vector2& origin, const Vector2& screen,
                        Color hour) {
  if (hour.r >= 1 && hour.g >= 1 && hour.b >= 1) return;
  if (_metre != projection.metre) ++_version;
  _metre = projection.metre;
  ++_frame;
  int size = std::max(kCells, static_cast<int>(std::lround(kTile * projection.point)));
  auto cell = [&](float at) { return static_cast<int>(std::floor(at / static_cast<float>(size))); };
  for (int row = cell(-origin.y); row <= cell(screen.y - 1 - origin.y); ++row) {
    for (int column = cell(-origin.x); column <= cell(screen.x - 1 - origin.x); ++column) {
      Tile& tile = _tiles[static_cast<std::uint64_t>(static_cast<std::uint32_t>(column)) << 32 |
                          static_cast<std::uint32_t>(row)];
      tile.lastFrame = _frame;
      Prepare(tile, projection, column, row, hour);
      SDL_Rect area{static_cast<int>(origin.x) + column * size,
                    static_cast<int>(origin.y) + row * size, size, size};
      SDL_RenderCopy(_renderer, tile.texture, nullptr, &area);
    }
  }
  if (_frame % 60 != 0) return;
  std::erase_if(_tiles, [this](auto& named) {
    bool isOld = _frame - named.second.lastFrame > kLightFramesKept;
    if (isOld && named.second.texture) SDL_DestroyTexture(named.second.texture);
    return isOld;
  });
}

}  // namespace ambervine
