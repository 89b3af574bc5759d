#pragma once

#include <array>

#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/tweens/ease.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Gestures;
class Input;
class Tweens;
class View;
struct Gesture;
}  // namespace ambervine

namespace ambervine::world {

/// Two fingers bring the camera beside it nearer or farther, unless one of them came down on the
/// interface. While they do, one finger doesn't move it.
class CameraBounds3dZoom final : public Component {
 public:
  // Set by whoever builds the scene.
  float ReducePinchFactor = 7500;  // points of a pinch that change the zoom by 1
  float maximumZoom = 1.2f;        // the farthest
  float minimumZoom = 0.8f;
  /// Metres from side to side that are seen at the most, however wide the screen is; 0: endless.
  /// The farthest zoom is then nearer, and all between come nearer with it.
  float mostAcross = 0;

  /// How much more is seen than at the start, on a screen that isn't too wide for that.
  float CurrentZoom() const { return _currentZoom; }
  /// From 0, the nearest, to 1. Everybody else speaks of this one.
  float ZoomFactor() const;
  void ApplyZoom(float zoomFactor);
  void ApplyZoomTween(float zoomFactor, float seconds, Ease ease = Ease::OutQuad);
  /// At which so many metres are seen between the middle and the upper edge.
  float FactorToSee(float metres) const;
  /// Where the tween leads, while one runs.
  float FinalZoomFactor() const { return _zooming.IsActive() ? _finalZoomFactor : ZoomFactor(); }
  void ResetZoomLimits();
  /// The end of a pinch that runs leaves the camera's movement off.
  void ForgetMovement() { _wasCameraMovementEnabled = false; }

  void OnEnable() override;
  void OnDisable() override;
  void OnUpdate() override;

 private:
  void OnPinch();
  void OnPinchEnd();
  bool AreFingersOnWorld() const;
  void ChangeZoom(const Gesture& gesture, float delta);
  void ApplyZoomFactor(float zoom);
  /// Half the height of what is seen, in metres.
  float SizeAt(float zoom) const;
  bool CanZoom() const { return minimumZoom != maximumZoom; }

  Inject<Gestures> _gestures;
  Inject<Input> _input;
  Inject<Tweens> _tweens;
  Inject<View> _view;
  float _currentZoom = 1;
  float _originalOrthoSize = 0;  // 0 until it was enabled first
  float _originalDistance = 0;   // with perspective it moves instead
  Vector2 _screenSize{0, 0};     // that the zoom was applied to
  float _originalMinZoom = 0, _originalMaxZoom = 0;
  Tween _zooming;
  float _finalZoomFactor = 0;
  bool _wasCameraMovementEnabled = false;
  bool _isPinch = false;
  bool _isPinchAccepted = false;
  std::array<Subscription, 4> _subscriptions;
};

}  // namespace ambervine::world
