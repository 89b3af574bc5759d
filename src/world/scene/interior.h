#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "shell/materials/material_changer.h"

namespace ambervine {
class Collider;
class Scenes;
}  // namespace ambervine

namespace ambervine::world {

/// The inside of something, as large as its collider.
class InteriorArea final : public Component {
 public:
  Ref<Collider> areaCollider;
};

/// Gives a moving object another material while it is in an interior area.
class InteriorMaterialChanger final : public Component {
 public:
  std::shared_ptr<const Material> outsideMaterial, insideMaterial;
  std::vector<std::string> materialExcludeWords;  // what has one in its name keeps its material
  float reach = 0.2f;                             // metres around its position

  void Initialize();
  /// Back to the materials that it had.
  void Dispose();
  void Refresh();
  /// Looks anew at where it is, as after it was placed somewhere.
  void ForceOverlap();
  bool IsInside() const { return !_areasInside.empty(); }

  void OnFixedStep() override;

 private:
  void OnEnterArea(const Ref<InteriorArea>& area);
  void OnExitArea(const Ref<InteriorArea>& area);
  void ShowInsideMaterial();
  void ShowOutsideMaterial();

  Inject<Scenes> _scenes;
  std::vector<Ref<InteriorArea>> _areasInside;
  std::unique_ptr<shell::MaterialChanger> _materialChanger;
};

}  // namespace ambervine::world
