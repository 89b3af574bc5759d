/*
 * Makes a zone for each zone view found in the scenes, then links the zones as their views are
 * nested. Create has to run before ResolveHierarchy, which finds a parent by comparing the views
 * that were bound.
 */
#include "zones/zone/zones_creation_service.h"

#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::zones {

std::vector<Ref<IZoneView>> ZonesInSceneDefaultService::FindZoneViewsInScene() {
  return _scenes->FindAll<IZoneView>();
}

void ZonesCreationService::Create() {
  for (const Ref<IZoneView>& view : _zonesInScene->FindZoneViewsInScene()) {
    view->Initialize();
    ZoneController* zone = _zonesSystem->Create(view->Id(), view->TemplateId());
    // Comes back null for an empty id or a template without a model; the other views are still
    // handled.
    if (!zone) {
      Log::Error("Failed to create controller for zone view " + view->Id());
      continue;
    }
    // Set before BindView, which may show the level at once. An initial level of 0 leaves the
    // model as it is.
    if (view->InitialLevel() > 0) zone->Model().level = view->InitialLevel();
    zone->BindView(view);
  }
}

ZoneController* ZonesCreationService::FindParentZoneInScene(const ZoneController& zone) const {
  const Ref<IZoneView> parentView = zone.BaseView() ? zone.BaseView()->ParentZoneView() : nullptr;
  if (!parentView) return nullptr;
  return _zonesSystem->FindFirst(
      [&](const ZoneController& other) { return other.BaseView() == parentView; });
}

void ZonesCreationService::ResolveHierarchy() {
  for (ZoneController* zone : _zonesSystem->All()) {
    if (ZoneController* parent = FindParentZoneInScene(*zone)) parent->Hierarchy->Add(zone);
    // Without a parent a zone counts as standing in a built one, so what BindView showed may no
    // longer hold once the link is made.
    if (!zone->Model().staticModel.manualLoad) zone->ShowViewCurrentLevel();
  }
}

}  // namespace ambervine::zones
