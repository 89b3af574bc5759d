#pragma once

#include "engine/base/math.h"

namespace ambervine::economy {

/// Where rewards come from that belong to no place of the world and to no button. It stands for the
/// middle of the screen, however large that is.
inline constexpr Vector2 kScreenMiddle(-1, -1);

}  // namespace ambervine::economy
