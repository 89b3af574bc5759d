/*
 * Plain arithmetic on colours, and a hash that stands in for chance. Nothing here keeps any state.
 */
#include "engine/scenery/hues.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

namespace ambervine {

Color Lit(Color color, float light) {
  if (light >= 1) {
    // A light of 1.3 goes three tenths of the way to warm white; from 2 on it is reached.
    Color warm = Mix(color, {1, 0.97f, 0.86f, color.a}, std::min(1.0f, light - 1));
    return {warm.r, warm.g, warm.b, color.a};
  }
  float dark = 1 - light;
  // Green loses most and blue least: half light leaves 0.51, 0.45 and 0.64. Near black, green
  // would fall below zero, hence the limit.
  auto shaded = [&](float part, float loss) { return std::max(0.0f, part * (1 - loss * dark)); };
  return {shaded(color.r, 0.98f), shaded(color.g, 1.1f), shaded(color.b, 0.72f), color.a};
}

Color Mix(Color from, Color to, float part) {
  auto mix = [&](float a, float b) { return a + (b - a) * part; };
  return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

float Variety(int a, int b) {
  // Unsigned, so that overflow and negative numbers wrap in a defined way.
  auto hash =
      static_cast<std::uint32_t>(a) * 374761393u + static_cast<std::uint32_t>(b) * 668265263u;
  hash = (hash ^ (hash >> 13)) * 1274126177u;
  return static_cast<float>((hash ^ (hash >> 16)) & 65535u) / 65535;
}

Color ParseColor(std::string_view text) {
  unsigned value = 0xff00ff;
  if (text.size() == 7 && text[0] == '#')
    std::from_chars(text.data() + 1, text.data() + 7, value, 16);
  auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
  return {part(16), part(8), part(0), 1};
}

}  // namespace ambervine
