#pragma once

#include <functional>
#include <optional>

#include "engine/tweens/tween.h"
#include "shell/screens/guide_ports.h"
#include "ui/kit/canvas.h"
#include "ui/kit/drawing.h"

namespace ambervine {
class Clock;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

/// A hand that shows the player where to tap or which way to drag: on an element of the interface,
/// on a point of the world, or on an object that moves there.
class HandPointer final : public Canvas, public IScreenPointerService, public IWorldPointerService {
 public:
  enum class Gesture { Rest, Tap, Drag };

  HandPointer();
  /// When it shows something else already, it goes there first.
  void ShowScreenPointer(const Ref<const Element>& element, const Vector2& offset, bool isStatic,
                         std::function<void()> onFinished) override;
  void ShowPointerAcross(const Vector2& from, const Vector2& to,
                         std::function<void()> onFinished) override;
  void HideScreenPointer(std::function<void()> onFinished) override;
  void ShowWorldPointer(const Vector3& point, std::function<void()> onFinished) override;
  void ShowWorldPointer(const Ref<const SceneObject>& object, const Vector3& offset,
                        std::function<void()> onFinished) override;
  void HideWorldPointer(std::function<void()> onFinished) override;
  std::optional<Vector3> PointedAt() const override;

  void OnUpdate() override;

 protected:
  void OnPlaced() override;

 private:
  Rect Target() const;
  /// Where the hand touches it: at an edge, where neither its words nor its price are.
  Vector2 Touched() const;
  Tween Appear(Gesture gesture);
  /// Calls back after so many seconds.
  void Hide(double seconds, std::function<void()> onFinished);
  void StopFollowing();

  Box& _trail = Add<Box>("trail");
  Box& _ring = Add<Box>("ring");
  Drawing& _hand = Add<Drawing>("hand");
  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<Clock> _clock;
  Inject<Tweens> _tweens;
  Inject<View> _view;

  Gesture _gesture = Gesture::Tap;
  Ref<const Element> _element;
  Ref<const SceneObject> _object;
  Vector3 _worldPoint{0, 0, 0}, _worldOffset{0, 0, 0};
  Vector2 _offset{0, 0};
  Rect _target;  // a point of the world has no size
  bool _isInWorld = false;
  float _seconds = 0;  // of the tap that it shows
};

}  // namespace ambervine::ui
