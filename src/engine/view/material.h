#pragma once

#include <string>

#include "engine/base/math.h"

namespace ambervine {

/// Covers the colours of whatever has it, such as the look of something that isn't there yet.
struct Material {
  std::string name;
  Color color{1, 1, 1, 0};  // its opacity is how much of the own colours it covers
  float opacity = 1;
  float light = 0;  // that it adds, by what there is
};

}  // namespace ambervine
