#include "world/selection/select_service.h"

#include "engine/objects/scenes.h"
#include "engine/space/colliders.h"
#include "engine/view/gestures.h"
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
  if (object.GetElement()) {
    _filteredInputModule->SetClickableObject(object);
  } else {
    _filteredInputModule->SetClickableObject(_objectNameFilter);
  }
}

void SelectService::OnSimpleTap(const Gesture& gesture) const {
  Ref<Camera> camera = _view->MainCamera();
  if (!camera || _view->IsOverInterface(gesture.position)) return;
  std::vector<Ref<SceneObject>> selected;
  for (const RayHit& hit :
       CastRay(*_scenes, camera->ScreenToRay(gesture.position), LAYER_MASK_NAME)) {
    SceneObject& object = hit.collider->Object();
    if (_objectNameFilter.empty() || object.Name() == _objectNameFilter) selected.push_back(object);
  }
  if (!selected.empty()) _listener->OnSceneObjectSelected(selected);
}

}  // namespace ambervine::world
