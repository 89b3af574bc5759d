#pragma once

#include <cstdint>
#include <vector>

namespace ambervine {

/// Pixels in rows from the top, each 0xAARRGGBB; the colours are not multiplied by the opacity.
struct Pixels {
  int width = 0, height = 0;
  std::vector<std::uint32_t> argb;
};

}  // namespace ambervine
