#pragma once

#include <string>
#include <variant>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace ambervine {

class SceneObject;

/// A variable of a behaviour graph. Its kind is that of its first value and never changes.
using GraphVariable =
    std::variant<float, int, std::string, bool, Vector3, Quaternion, Ref<SceneObject>>;

/// A field of an action: a constant, or the name of a variable of the graph. In content it stands
/// as the plain constant or as {"variable": "name"}.
template <class T>
struct GraphValue {
  T constant{};
  std::string variable;
};

}  // namespace ambervine
