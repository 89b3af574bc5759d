#pragma once

#include "engine/base/math.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::shell {

class INavigationUnit;

/// The way that somebody faces who looks there; no turn for no direction.
Quaternion Facing(const Vector3& direction);

/// Turns a body as fast as it can.
Tween TurnTo(Tweens& tweens, const INavigationUnit& unit, const Quaternion& rotation);

/// Whether somebody who stands there turns for a piece of his way: not for none, and nobody does
/// for the last step to the very middle of the city.
bool IsWorthATurn(const Vector3& position, const Vector3& direction);

}  // namespace ambervine::shell
