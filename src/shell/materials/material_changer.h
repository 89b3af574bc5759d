#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"

namespace ambervine {
class Drawable;
struct Material;
}  // namespace ambervine

namespace ambervine::shell {

/// Covers drawables with one material, and gives them back those that they had when it was made.
class MaterialChanger {
 public:
  explicit MaterialChanger(std::vector<Ref<Drawable>> renderers);

  /// Leaves alone what now has a material whose name contains one of the words.
  void ChangeMaterial(const std::shared_ptr<const Material>& material,
                      const std::vector<std::string>& excludeWords = {});
  void ResetMaterial();

 private:
  struct Renderer {
    Ref<Drawable> drawable;
    std::shared_ptr<const Material> originalMaterial;
  };
  std::vector<Renderer> _renderers;
};

}  // namespace ambervine::shell
