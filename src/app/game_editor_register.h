#pragma once

namespace ambervine {
class Engine;
}

namespace ambervine::app {

/// Adds the developers' editor, for whatever scene comes. A build for players has none.
void AddGameEditor(Engine& engine);

}  // namespace ambervine::app
