#pragma once

#include <functional>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine {
class Element;
class SceneObject;
}  // namespace ambervine

namespace ambervine::ui {
class IScreenPointerService;
class IWorldPointerService;
}  // namespace ambervine::ui

namespace ambervine::tutorial {

/// The hands that scripts point with. Each action is called when the hand is in its place.
class PointerServiceAdapter final {
 public:
  /// A type other than 0 doesn't tap.
  void PointToInterface(const Ref<const Element>& element, const Vector2& offset, int type,
                        std::function<void()> onFinished) const;
  /// Drags once between two points of the screen; both from 0 to 1, from its lower left corner.
  void PointAcross(const Vector2& from, const Vector2& to, std::function<void()> onFinished) const;
  void PointToWorld(const SceneObject& object, const Vector3& offset,
                    std::function<void()> onFinished) const;
  void FollowWorldObject(const Ref<const SceneObject>& object, const Vector3& offset,
                         std::function<void()> onFinished) const;
  /// Calls the action twice: once for each hand.
  void HidePointers(const std::function<void()>& onFinished) const;

 private:
  Inject<ui::IScreenPointerService> _screenPointer;
  Inject<ui::IWorldPointerService> _worldPointer;
};

}  // namespace ambervine::tutorial
