#pragma once

namespace ambervine {
class Scene;
}

namespace ambervine::ui {

/// Builds the interface of the game scene: its menus, the header and what they stand on.
void BuildInterface(Scene& scene);

}  // namespace ambervine::ui
