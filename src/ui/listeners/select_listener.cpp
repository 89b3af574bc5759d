/*
 * Decides what a tap in the city does. Tip jars come first: a full one is emptied and the tap ends
 * there. Otherwise one zone is chosen from what was hit and its click is passed on, unless a
 * screen is still moving. `ZoneToOpen` changes nothing, so `MouseLight` uses it too, to light the
 * place that a click would open.
 */
#include "ui/listeners/select_listener.h"

#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "ui/input/filtered_input_module.h"
#include "ui/system/ambervine_ui_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/i_zone_view.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

// The ids are the outer loop, so a full room jar wins over a full parking jar whatever the order
// of the objects. One tap empties one jar: with both hit, the parking jar stays full.
bool AmbervineSelectServiceEventsListener::TryCollectTips(
    const std::vector<Ref<SceneObject>>& sceneObjects) {
  for (const char* id : {economy::ROOM_TIP_ID, economy::PARKING_TIP_ID}) {
    for (const Ref<SceneObject>& object : sceneObjects) {
      auto view = object->GetInParents<economy::TipJarView>();
      economy::ITipJarController* jar =
          view && view->Id() == id ? _tipJars->GetTipJar(id) : nullptr;
      if (!jar || !jar->HasToCollect()) continue;
      jar->Collect();
      return true;
    }
  }
  return false;
}

// For a room, then a table within it, then a zone beside them, the choice goes from room to table
// and stays there. Zones neither built nor unlocked are passed over.
zones::AmbervineZoneController* AmbervineSelectServiceEventsListener::ZoneToOpen(
    const std::vector<Ref<SceneObject>>& sceneObjects) const {
  zones::AmbervineZoneController* chosen = nullptr;
  for (const Ref<SceneObject>& object : sceneObjects) {
    auto view = object->GetInParents<zones::IZoneView>();
    auto* zone = view ? _zonesSystem->Find<zones::AmbervineZoneController>(view->Id()) : nullptr;
    if (!zone || (!zone->IsBuilt() && !zone->IsUnlocked())) continue;
    // What stands in a zone comes before the zone around it, but not what is hidden behind it.
    if (!chosen || zone->Hierarchy->IsWithin(*chosen)) chosen = zone;
  }
  return chosen;
}

// A locked zone opens nothing but still counts as known, so the error is logged only when no
// object belongs to a zone or jar.
void AmbervineSelectServiceEventsListener::OnSceneObjectSelected(
    const std::vector<Ref<SceneObject>>& sceneObjects) {
  if (!_uiSystem->HasStarted()) return;  // its screen would stand behind the welcome
  if (TryCollectTips(sceneObjects)) return;
  bool isKnown = false;
  std::string names;
  for (const Ref<SceneObject>& object : sceneObjects) {
    names += (names.empty() ? "" : ", ") + object->Name();
    isKnown |= object->GetInParents<economy::TipJarView>() != nullptr;  // an empty jar
    isKnown |= object->GetInParents<zones::IZoneView>() != nullptr;
  }
  Menu* top = _uiSystem->TopMostMenu();
  bool isAnswered = top && top->IsTransitioning();  // the tap before opens a screen
  auto* chosen = ZoneToOpen(sceneObjects);
  if (chosen && !isAnswered) _zonesEvents->OnZoneClicked(*chosen);
  if (!isKnown) Log::Error("not sure what was clicked, found  = " + names);
}

void AmbervineSelectServiceEventsListener::OnGroundSelected() {
  Menu* top = _uiSystem->TopMostMenu();
  bool isBeside = top && top->IsWide() && !_touches->isFilterEnabled();
  if (isBeside && _uiSystem->CanLeave()) _uiSystem->HideAllMenus();
}

// The jar is asked before the zone, so an empty jar gives null even when it stands in a zone.
Ref<SceneObject> AmbervineSelectServiceEventsListener::PlaceOf(const SceneObject& object) const {
  if (auto view = object.GetInParents<economy::TipJarView>()) {
    economy::ITipJarController* jar = _tipJars->GetTipJar(view->Id());
    if (!jar || !jar->HasToCollect()) return nullptr;  // an empty one is in nobody's way
    return view->Object();
  }
  auto zone = object.GetInParents<zones::ZoneView>();
  return zone ? Ref<SceneObject>(zone->Object()) : nullptr;
}

}  // namespace ambervine::ui
