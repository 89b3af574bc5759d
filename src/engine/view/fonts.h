#pragma once

#include <mutex>
#include <string>
#include <string_view>

#include "engine/scenery/pixels.h"

namespace ambervine {

/// The fonts of the interface, which are the same for every screen. Main thread only, but for
/// `Opening`.
class Fonts {
 public:
  static constexpr float kLineHeight = 1.22f;  // of a line, in ems

  /// How wide a line is when its em is so high, in the same unit. Strong text is a little wider.
  static float Width(std::string_view text, float height, bool isStrong = false);
  /// The letters of a text that the font lacks, without those that are emoji.
  static std::string Missing(std::string_view text);

  /// Held by whoever opens a font, since that can't be done on two threads at once.
  static std::mutex& Opening();

  /// In white, with an em of so many halves of a pixel. Empty for what can't be drawn.
  static Pixels DrawText(std::string_view text, int halves, bool isStrong);
};

}  // namespace ambervine
