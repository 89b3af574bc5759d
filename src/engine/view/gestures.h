#pragma once

#include "engine/base/math.h"
#include "engine/base/observable.h"

namespace ambervine {

class Input;

/// What the fingers do together. Positions are in points from the upper left corner.
struct Gesture {
  Vector2 start{0, 0};
  Vector2 position{0, 0};
  float pinch = 0;  // how much nearer or farther two fingers have come, never negative
  int touchCount = 1;
};

/// Makes taps, swipes and pinches of touches. The mouse wheel pinches, too.
class Gestures {
 public:
  static constexpr float kPinchPerNotch = 100;  // points that a notch of the wheel stands for

  explicit Gestures(const Input& input) : _input(input) {}

  Signal<const Gesture&> OnTap;
  Signal<const Gesture&> OnSwipeStart, OnSwipe, OnSwipeEnd;
  Signal<const Gesture&> OnPinch, OnPinchIn, OnPinchOut, OnPinchEnd;  // `OnPinch` before the others

  void Update();

 private:
  void UpdateFirstFinger();
  void UpdatePinch();
  void SendPinch(float nearer);

  const Input& _input;
  int _finger = -1;
  Gesture _gesture;
  bool _isSwipe = false;
  bool _isPinch = false;
  bool _hadPinch = false;  // since the first finger came; it taps no more
  float _distance = 0;     // between the fingers
};

}  // namespace ambervine
