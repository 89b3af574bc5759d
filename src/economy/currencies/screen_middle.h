#pragma once

#include "engine/view/view.h"

namespace ambervine::economy {

/// Where rewards come from that belong to no place of the world and to no button.
inline constexpr Vector2 kScreenMiddle(View::kWidth / 2, View::kHeight / 2);

}  // namespace ambervine::economy
