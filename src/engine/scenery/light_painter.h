#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/scenery/model.h"
#include "engine/scenery/projection.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace ambervine {

/// How much the lamps are needed at an hour of this colour, from 0 to 1.
float DarknessOf(Color hour);

/// Multiplies the picture by the colour of the hour and brightens it around lamps, with square
/// tiles that are fixed to the world.
class LightPainter {
 public:
  explicit LightPainter(SDL_Renderer* renderer) : _renderer(renderer) {}
  ~LightPainter();
  LightPainter(const LightPainter&) = delete;
  LightPainter& operator=(const LightPainter&) = delete;

  /// With places in the world.
  void SetLamps(std::vector<Lamp> lamps);
  void Draw(const Projection& projection, const Vector2& origin, const Vector2& screen, Color hour);

 private:
  struct Tile {
    SDL_Texture* texture = nullptr;
    std::uint64_t name = 0;  // of the light in it
    int version = 0;         // of the lamps, when the name was made
    int step = 0;            // of the hour
    int lastFrame = 0;
  };
  void Prepare(Tile& tile, const Projection& projection, int column, int row, Color hour);

  SDL_Renderer* _renderer;
  std::vector<Lamp> _lamps;
  std::unordered_map<std::uint64_t, Tile> _tiles;
  std::vector<std::uint32_t> _pixels;
  float _metre = 0;  // that of the tiles
  int _version = 1;
  int _frame = 0;
};

}  // namespace ambervine
