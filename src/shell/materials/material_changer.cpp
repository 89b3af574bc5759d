/*
 * Swaps the materials of a set of drawables and puts back those they had when the changer was
 * made.
 */
#include "shell/materials/material_changer.h"

#include <algorithm>

#include "engine/view/drawable.h"
#include "engine/view/material.h"

namespace ambervine::shell {

namespace {

// Case counts, and part of a name is enough. A drawable without a material is never excluded.
bool ShouldBeExcluded(const Material* material, const std::vector<std::string>& excludeWords) {
  return material && std::ranges::any_of(excludeWords, [&](const std::string& word) {
           return material->name.find(word) != std::string::npos;
         });
}

}  // namespace

MaterialChanger::MaterialChanger(std::vector<Ref<Drawable>> renderers) {
  for (Ref<Drawable>& drawable : renderers) {
    if (drawable) _renderers.push_back({drawable, drawable->material});
  }
}

void MaterialChanger::ChangeMaterial(const std::shared_ptr<const Material>& material,
                                     const std::vector<std::string>& excludeWords) {
  for (const Renderer& renderer : _renderers) {
    // A drawable may have gone since the constructor.
    if (!renderer.drawable) continue;
    // Tests the material worn now, not the original one.
    if (ShouldBeExcluded(renderer.drawable->material.get(), excludeWords)) continue;
    renderer.drawable->material = material;
  }
}

void MaterialChanger::ResetMaterial() {
  for (const Renderer& renderer : _renderers) {
    if (renderer.drawable) renderer.drawable->material = renderer.originalMaterial;
  }
}

}  // namespace ambervine::shell
