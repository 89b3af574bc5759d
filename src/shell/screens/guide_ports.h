#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Element;
class SceneObject;
}  // namespace ambervine

namespace ambervine::ui {

// What guides the player, over all screens. Each action is called once, when it is done.

/// A hand on the interface.
class IScreenPointerService {
 public:
  virtual ~IScreenPointerService() = default;
  /// Over the middle of an element, and so many points to the right and up from there. A static one
  /// rests; else it taps.
  virtual void ShowScreenPointer(const Ref<const Element>& element, const Vector2& offset,
                                 bool isStatic, std::function<void()> onFinished) = 0;
  /// Drags once from one point of the screen to another; both from 0 to 1, from its lower left
  /// corner.
  virtual void ShowPointerAcross(const Vector2& from, const Vector2& to,
                                 std::function<void()> onFinished) = 0;
  virtual void HideScreenPointer(std::function<void()> onFinished) = 0;
};

/// A hand in the city.
class IWorldPointerService {
 public:
  virtual ~IWorldPointerService() = default;
  virtual void ShowWorldPointer(const Vector3& point, std::function<void()> onFinished) = 0;
  /// Follows an object, which it points at from beyond the offset.
  virtual void ShowWorldPointer(const Ref<const SceneObject>& object, const Vector3& offset,
                                std::function<void()> onFinished) = 0;
  virtual void HideWorldPointer(std::function<void()> onFinished) = 0;
  /// The place that it shows; none while it is hidden.
  virtual std::optional<Vector3> PointedAt() const { return std::nullopt; }
};

/// Marks a place of the city for a moment, while somebody speaks of it.
class IPlaceMarker {
 public:
  virtual ~IPlaceMarker() = default;
  virtual void MarkZone(const std::string& zoneId) = 0;
};

/// Shows a short clip over everything, until the player taps: "tap_continue_event".
class IGifPopup {
 public:
  virtual ~IGifPopup() = default;
  /// A template by its path.
  virtual void SetContent(const std::string& path) = 0;
  /// The player can go on when it is complete.
  virtual Tween Show() = 0;
  virtual Tween Hide() = 0;
};

/// Makes the screen black. Nothing below it can be touched.
class IBlackOverlay {
 public:
  virtual ~IBlackOverlay() = default;
  virtual Tween ShowSequence(double seconds) = 0;
  virtual Tween HideSequence(double seconds) = 0;
};

}  // namespace ambervine::ui
