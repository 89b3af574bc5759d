#pragma once

#include <string>
#include <string_view>

#include "engine/scenery/thing_picture.h"

namespace ambervine {

/// The fonts of the interface, which are the same for every screen. Main thread only.
class Fonts {
 public:
  static constexpr float kLineHeight = 1.22f;  // of a line, in ems

  /// How wide a line is when its em is so high, in the same unit. Strong text is a little wider.
  static float Width(std::string_view text, float height, bool isStrong = false);
  /// The letters of a text that the font lacks, without those that are emoji.
  static std::string Missing(std::string_view text);

  /// In white. Empty for what can't be drawn.
  static Pixels DrawText(std::string_view text, int pixels, bool isStrong);
};

}  // namespace ambervine
