#pragma once

namespace ambervine {
class Scene;
}

namespace ambervine::sample {

/// The scene "TemplateLevel", which all levels share: the player's characters in a meadow. They are
/// those of the last login.
void BuildLevel(Scene& scene);

}  // namespace ambervine::sample
