#pragma once

#include <functional>

#include "engine/tweens/tween.h"
#include "ui/kit/canvas.h"
#include "ui/kit/drawing.h"

namespace ambervine {
class Clock;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

/// A hand that shows the player where to tap or which way to drag: on an element of the interface,
/// on a point of the world, or on an object that moves there.
class Pointer final : public Canvas {
 public:
  enum class Gesture { Rest, Tap, Drag };

  Pointer();
  /// Over the middle of an element. When it shows something else already, it goes there first.
  void ShowOver(const Element& element, Vector2 offset, bool isStatic,
                std::function<void()> onFinished = {});
  /// From one point of the screen to another; both from 0 to 1, from its lower left corner.
  void ShowAcross(Vector2 from, Vector2 to, std::function<void()> onFinished = {});
  void ShowInWorld(Vector3 point, std::function<void()> onFinished = {});
  void Follow(const SceneObject& object, Vector3 offset, std::function<void()> onFinished = {});
  void Hide(std::function<void()> onFinished = {});

  void OnUpdate() override;

 protected:
  void OnPlaced() override;

 private:
  Vector2 Target() const;
  Tween Appear(Gesture gesture);
  void StopFollowing();

  Box& _wide = Add<Box>("wide");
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
  Vector3 _worldPoint{0, 0, 0};
  Vector2 _offset{0, 0}, _place{0, 0};
  bool _isInWorld = false;
  float _seconds = 0;  // of the tap that it shows
};

}  // namespace ambervine::ui
