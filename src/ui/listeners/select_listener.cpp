#include "ui/listeners/select_listener.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/i_zone_view.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

void AmbervineSelectServiceEventsListener::OnSceneObjectSelected(
    const std::vector<Ref<SceneObject>>& sceneObjects) {
  bool isZone = false;
  zones::AmbervineZoneController* chosen = nullptr;
  std::string names;
  for (const Ref<SceneObject>& object : sceneObjects) {
    names += (names.empty() ? "" : ", ") + object->Name();
    auto view = object->GetInParents<zones::IZoneView>();
    if (!view) continue;
    isZone = true;
    auto* zone = dynamic_cast<zones::AmbervineZoneController*>(_zonesSystem->Find(view->Id()));
    if (!zone || (!zone->IsBuilt() && !zone->IsUnlocked())) continue;
    // What stands in a zone comes before the zone around it.
    if (!chosen || (!chosen->Hierarchy->ParentZone() && zone->Hierarchy->ParentZone())) {
      chosen = zone;
    }
  }
  if (chosen) _zonesEvents->OnZoneClicked(*chosen);
  if (!isZone) Log::Error("not sure what was clicked, found  = " + names);
}

}  // namespace ambervine::ui
