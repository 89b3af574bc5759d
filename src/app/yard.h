#pragma once

namespace ambervine {
class Random;
class Scene;
}  // namespace ambervine

namespace ambervine::app {

/// A piece of ground with boxes, and people who stroll around them.
void BuildYard(Scene& scene, Random& random);

}  // namespace ambervine::app
