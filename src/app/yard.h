#pragma once

namespace ambervine {
class Engine;
}

namespace ambervine::app {

/// Registers the scene "Yard": a piece of ground with boxes, and people who stroll around them.
void RegisterYard(Engine& engine);

}  // namespace ambervine::app
