/*
 * Resolves a name from a script to an object by asking several sources in turn, where the first
 * that answers ends the search. A key whose object is inactive doesn't end it: the name goes on to
 * the zones, the interface and the other objects. Nothing is kept between calls, so an answer
 * holds for the moment it was asked for.
 */
#include "tutorial/script/target_finder_service.h"

#include <algorithm>
#include <string_view>

#include "engine/objects/naming.h"
#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/view/element_walk.h"
#include "engine/view/view.h"
#include "tutorial/script/targetable.h"
#include "zones/zone/zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

namespace {
/// Scripts name places as the first city does; the others have the same ones.
constexpr std::string_view kFirstCity = "S01_";
}  // namespace

Ref<SceneObject> TargetFinderService::FindTarget(const std::string& name) const {
  if (name.empty()) return nullptr;
  Ref<Targetable> byKey = _targetables->GetTarget(name);
  if (byKey && byKey->Object().IsActiveInTree()) return byKey->Object();
  Ref<SceneObject> found = FindZone(name);
  if (!found) found = FindElement(name);
  return found ? found : FindObject(name);
}

Ref<SceneObject> TargetFinderService::FindZone(const std::string& id) const {
  zones::ZoneController* zone = _zones ? _zones->Find(id) : nullptr;
  // The part from the underscore on is compared, so "S01_Mill" is cut to "_Mill" and finds a zone
  // "S02_Mill". The `min` keeps `substr` from throwing for an id of fewer than three letters.
  if (_zones && !zone && id.starts_with(kFirstCity)) {
    zone = _zones->FindFirst([&](const zones::ZoneController& other) {
      return other.Model().id.substr(std::min(kFirstCity.size() - 1, other.Model().id.size())) ==
             id.substr(kFirstCity.size() - 1);
    });
  }
  auto* view = zone ? dynamic_cast<Component*>(zone->BaseView().Get()) : nullptr;
  if (!view) return nullptr;
  // Others of its colliders have purposes of their own, such as the ground that tools are dragged
  // over.
  for (const Ref<Collider>& collider : view->Object().GetAllInChildren<Collider>()) {
    // Compared with the id of the zone that was found, not with the one asked for, as the two
    // differ after the search by ending.
    if (collider->Object().Name() == zone->Model().id) return collider->Object();
  }
  return nullptr;
}

Ref<SceneObject> TargetFinderService::FindElement(const std::string& path) const {
  // Read from its end, so of several elements with the same name the one the walk reaches last is
  // the answer.
  auto seen = ElementWalk::Through(*_scenes, _view->Size());
  for (auto one = seen.rbegin(); one != seen.rend(); ++one) {
    if (IsCalled(one->element->Object(), path)) return one->element->Object();
  }
  return nullptr;
}

Ref<SceneObject> TargetFinderService::FindObject(const std::string& path) const {
  Ref<SceneObject> found;
  _scenes->Visit(Inactive::Skip, [&](const SceneObject& object) {
    // Elements are passed over here, as `FindElement` has already looked through them.
    if (!object.GetElement() && IsCalled(object, path)) found = const_cast<SceneObject&>(object);
    return !found;
  });
  return found;
}

}  // namespace ambervine::tutorial
