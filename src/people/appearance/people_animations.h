#pragma once

#include <memory>

#include "engine/animation/animation_graph.h"

namespace ambervine {
class Assets;
}

namespace ambervine::people {

/// What every person's body can do: stand still with and without something in its hands
/// (`content/animations/people.json`), and each animation that people are drawn with.
std::shared_ptr<const AnimationGraph> LoadPeopleAnimations(Assets& assets);

}  // namespace ambervine::people
