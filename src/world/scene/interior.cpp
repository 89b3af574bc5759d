/*
 * Keeps a list of the interior areas that the object touches and shows the inside material while
 * it has entries. Each fixed step compares the object's position with the areas found in the
 * scenes. Initialize must run first: without its changer the steps do nothing.
 */
#include "world/scene/interior.h"

#include <algorithm>

#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/view/drawable.h"

namespace ambervine::world {

void InteriorMaterialChanger::Initialize() {
  _areasInside.clear();
  _materialChanger = std::make_unique<shell::MaterialChanger>(
      Object().GetAllInChildren<Drawable>(Inactive::Include));
  Refresh();
}

void InteriorMaterialChanger::Dispose() {
  if (_materialChanger) _materialChanger->ResetMaterial();
  _materialChanger = nullptr;
  _areasInside.clear();
}

void InteriorMaterialChanger::Refresh() {
  IsInside() ? ShowInsideMaterial() : ShowOutsideMaterial();
}

void InteriorMaterialChanger::ShowInsideMaterial() {
  if (_materialChanger) _materialChanger->ChangeMaterial(insideMaterial, materialExcludeWords);
}

void InteriorMaterialChanger::ShowOutsideMaterial() {
  if (_materialChanger) _materialChanger->ChangeMaterial(outsideMaterial, materialExcludeWords);
}

void InteriorMaterialChanger::OnEnterArea(const Ref<InteriorArea>& area) {
  if (std::ranges::find(_areasInside, area) != _areasInside.end()) return;
  _areasInside.push_back(area);
  ShowInsideMaterial();
}

void InteriorMaterialChanger::OnExitArea(const Ref<InteriorArea>& area) {
  // Areas may overlap: leaving one of two keeps the inside material, and only leaving the last
  // brings back the outside one.
  if (std::erase(_areasInside, area) > 0 && _areasInside.empty()) ShowOutsideMaterial();
}

void InteriorMaterialChanger::ForceOverlap() {
  _areasInside.clear();
  OnFixedStep();
  // The cleared list gives OnExitArea nothing to remove, so without this an object placed outside
  // would keep its inside material.
  Refresh();
}

void InteriorMaterialChanger::OnFixedStep() {
  if (!_materialChanger) return;
  // An area that has gone isn't left by anybody.
  if (std::erase_if(_areasInside, [](const auto& area) { return !area; }) > 0) Refresh();
  for (const Ref<InteriorArea>& area : _scenes->FindAll<InteriorArea>()) {
    bool isInside = area->areaCollider && area->areaCollider->Touches(Object().Position(), reach);
    isInside ? OnEnterArea(area) : OnExitArea(area);
  }
}

}  // namespace ambervine::world
