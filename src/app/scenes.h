#pragma once

namespace ambervine {
class Engine;
}

namespace ambervine::app {

/// Makes the scenes of `content/settings/kernel.json` loadable.
void RegisterScenes(Engine& engine);

}  // namespace ambervine::app
