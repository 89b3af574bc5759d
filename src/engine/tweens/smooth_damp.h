#pragma once

#include "engine/base/math.h"

namespace ambervine {

/// One step towards a target that may move, like a spring that never swings over. The velocity is
/// the caller's to keep; it needs about the smoothing time to get there.
Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity,
                   float smoothTime, float deltaTime);

}  // namespace ambervine
