#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace ambervine {

class Assets;

/// Pixels in rows from the top, each 0xAARRGGBB; the colours are not multiplied by the opacity.
struct Pixels {
  int width = 0, height = 0;
  std::vector<std::uint32_t> argb;
};

/// One thing of `content/props.json` as the city draws it, cut out: `DrawThing(assets,
/// "dish_nigiri_sake", 40, 45)`. It is as large as fits into so many pixels; empty when the name is
/// unknown. Takes up to a millisecond, so keep what it gives.
Pixels DrawThing(Assets& assets, std::string_view prop, int height, int maxWidth);

}  // namespace ambervine
