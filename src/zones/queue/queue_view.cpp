/*
 * Turns the children of a scene object into the places of a queue. `Initialize` has to run first:
 * until then `Capacity` is 0, places come back as the invalid constants and the entry is the
 * object itself.
 */
#include "zones/queue/queue_view.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/objects/scene_object.h"

namespace ambervine::zones {

void QueueView::Initialize() {
  _points.clear();
  _entryPoint = nullptr;
  for (int i = 0; i < Object().ChildCount(); ++i) {
    Ref<SceneObject> child = Object().Child(i);
    // Of four children three become places and the fourth the entry; a single child is only the
    // entry and leaves no places.
    if (i + 1 == Object().ChildCount()) {
      child->SetName("Entry");
      _entryPoint = child;
    } else {
      child->SetName(core::IntExtensions::ToTwoDigits(i + 1));
      _points.push_back(child);
    }
  }
}

Ref<SceneObject> QueueView::PointAt(int slotIndex) const {
  // Without points the range would be 0 to -1, which `std::clamp` doesn't allow. With three
  // points, slot 5 gives index 2.
  return _points.empty() ? nullptr : _points[std::clamp(slotIndex, 0, Capacity() - 1)];
}

Vector3 QueueView::GetQueueWorldPosition(int slotIndex) const {
  Ref<SceneObject> point = PointAt(slotIndex);
  return point ? point->Position() : QueueConstants::INVALID_QUEUE_POSITION;
}

Quaternion QueueView::GetQueueWorldRotation(int slotIndex) const {
  Ref<SceneObject> point = PointAt(slotIndex);
  return point ? point->World().rotation : QueueConstants::INVALID_QUEUE_ROTATION;
}

Vector3 QueueView::GetEntryWorldPoint() const {
  return _entryPoint ? _entryPoint->Position() : Object().Position();
}

Quaternion QueueView::GetEntryWorldRotation() const {
  return _entryPoint ? _entryPoint->World().rotation : Object().World().rotation;
}

}  // namespace ambervine::zones
