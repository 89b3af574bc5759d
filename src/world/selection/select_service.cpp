/*
 * Turns taps into calls of the listener. A tap on the interface or without a camera is dropped;
 * otherwise FindAt looks first for a mark and then casts a ray, and the listener gets the objects
 * or hears of the ground. A lock is a name that both searches obey and that the filtered input
 * module is told of as well.
 */
#include "world/selection/select_service.h"

#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/view/gestures.h"
#include "engine/view/mark_board.h"
#include "engine/view/view.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::world {

void SelectService::Initialize() {
  Unlock();
  _taps = _gestures->OnTap.Subscribe([this](const Gesture& gesture) { OnSimpleTap(gesture); });
}

void SelectService::Lock(const std::string& objectName) {
  _objectNameFilter = objectName;
  _filteredInputModule->SetClickableObject(objectName);
}

void SelectService::Lock(const SceneObject& object) {
  _objectNameFilter = object.Name();
  // An object with an element is handed over itself, others by name; the filter for the map goes
  // by name either way, so namesakes can be selected too.
  if (object.GetElement()) {
    _filteredInputModule->SetClickableObject(object);
  } else {
    _filteredInputModule->SetClickableObject(_objectNameFilter);
  }
}

void SelectService::OnSimpleTap(const Gesture& gesture) const {
  const Vector2& point = gesture.position;
  if (!_view->MainCamera() || _view->IsOverInterface(point) || _view->IsHasty(point)) return;
  auto selected = FindAt(point);
  if (!selected.empty()) return _listener->OnSceneObjectSelected(selected);
  // While locked, a tap that finds nothing stays unreported.
  if (_objectNameFilter.empty()) _listener->OnGroundSelected();
}

std::vector<Ref<SceneObject>> SelectService::FindAt(const Vector2& point) const {
  Ref<Camera> camera = _view->MainCamera();
  if (!camera || _view->IsOverInterface(point)) return {};
  if (Ref<SceneObject> marked = FindMarked(point, *camera)) return {marked};
  std::vector<Ref<SceneObject>> found;
  for (const RayHit& hit : CastRay(*_scenes, camera->ScreenToRay(point), LAYER_MASK_NAME)) {
    SceneObject& object = hit.collider->Object();
    if (MaySelect(object)) found.push_back(object);
  }
  return found;
}

bool SelectService::MaySelect(const SceneObject& object) const {
  return _objectNameFilter.empty() || object.Name() == _objectNameFilter;
}

Ref<SceneObject> SelectService::FindMarked(const Vector2& point, const Camera& camera) const {
  auto placeOf = [this](const Mark& mark) {
    return _listener->PlaceOf(mark.owner ? *mark.owner : mark.Object());
  };
  // The lock is tested on the place that the mark stands for, not on the mark's own object; marks
  // without a place are passed over.
  const Mark* mark = _view->Marks().FindAt(point, camera, [&](const Mark& one) {
    Ref<SceneObject> place = placeOf(one);
    return place && MaySelect(*place);
  });
  return mark ? placeOf(*mark) : nullptr;
}

}  // namespace ambervine::world
