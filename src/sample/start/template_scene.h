#pragma once

namespace ambervine {
class Scene;
}

namespace ambervine::sample {

/// The scene "Template". Its tasks run again after a restart, which keeps the scene.
void BuildTemplate(Scene& scene);

}  // namespace ambervine::sample
