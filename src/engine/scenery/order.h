#pragma once

#include <vector>

#include "engine/scenery/model.h"

namespace ambervine {

/// Whether something has to be drawn before something else that it touches on the screen.
bool ComesBefore(const Bounds& one, const Bounds& other);
bool TouchOnScreen(const Bounds& one, const Bounds& other);

/// In which order boxes are drawn: their indices, the farthest first.
std::vector<int> DrawingOrder(const std::vector<Bounds>& boxes);

}  // namespace ambervine
