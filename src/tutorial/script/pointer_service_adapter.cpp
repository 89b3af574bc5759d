/*
 * Passes the scripts' requests on to two services, one for the hand on the screen and one for the
 * hand in the world. It keeps no state of its own, so showing one hand doesn't hide the other
 * here.
 */
#include "tutorial/script/pointer_service_adapter.h"

#include "engine/objects/scene_object.h"
#include "shell/screens/guide_ports.h"

namespace ambervine::tutorial {

void PointerServiceAdapter::PointToInterface(const Ref<const Element>& element,
                                             const Vector2& offset, int type,
                                             std::function<void()> onFinished) const {
  _screenPointer->ShowScreenPointer(element, offset, type != 0, std::move(onFinished));
}

void PointerServiceAdapter::PointAcross(const Vector2& from, const Vector2& to,
                                        std::function<void()> onFinished) const {
  _screenPointer->ShowPointerAcross(from, to, std::move(onFinished));
}

void PointerServiceAdapter::PointToWorld(const SceneObject& object, const Vector3& offset,
                                         std::function<void()> onFinished) const {
  // The position is read once: if the object moves later, the hand stays behind. FollowWorldObject
  // passes the object itself instead.
  _worldPointer->ShowWorldPointer(object.Position() + offset, std::move(onFinished));
}

void PointerServiceAdapter::FollowWorldObject(const Ref<const SceneObject>& object,
                                              const Vector3& offset,
                                              std::function<void()> onFinished) const {
  _worldPointer->ShowWorldPointer(object, offset, std::move(onFinished));
}

void PointerServiceAdapter::HidePointers(const std::function<void()>& onFinished) const {
  // The action is handed over twice, so it can't be moved as in the other methods, and it has to
  // bear being called twice.
  _screenPointer->HideScreenPointer(onFinished);
  _worldPointer->HideWorldPointer(onFinished);
}

}  // namespace ambervine::tutorial
