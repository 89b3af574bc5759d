#pragma once

namespace ambervine {

/// From so many points on, a screen has room for the town beside a list: that takes 540 points and
/// 24 at its side, and leaves 540 of the town.
inline constexpr float kWideScreen = 1104;

}  // namespace ambervine
