#pragma once

#include <string_view>

#include "engine/base/math.h"

namespace ambervine {

/// A colour in a light. Below 1 shade turns it violet, above 1 light turns it warm.
Color Lit(Color color, float light);

/// Goes evenly from one colour to another.
Color Mix(Color from, Color to, float part);

/// A number from 0 to 1 that belongs to two whole numbers. Pictures vary by it, so that they look
/// the same whenever they are drawn.
float Variety(int a, int b);

/// Of "#RRGGBB"; magenta for anything else, so that it is seen.
Color ParseColor(std::string_view text);

}  // namespace ambervine
