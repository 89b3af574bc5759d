#pragma once

#include <string_view>

namespace ambervine {

class SceneObject;

/// Whether the object goes by these names: its own, and before that as many of the objects above it
/// as it takes to tell it from others, with or without those between: "SettingsMenu/close".
bool IsCalled(const SceneObject& object, std::string_view path);

}  // namespace ambervine
