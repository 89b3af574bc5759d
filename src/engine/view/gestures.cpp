/*
 * Turns the pointers of each frame into taps, swipes and pinches and tells the listeners. The
 * pinch is worked out first, because the part for the first finger reads `_isPinch` to end a
 * running swipe and to keep that finger from tapping afterwards. Both parts compare the frame with
 * what they kept from earlier ones, so `Update` has to follow each `Input::BeginFrame` once.
 */
#include "engine/view/gestures.h"

#include <cmath>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/view/input.h"

namespace ambervine {

namespace {
void Tell(const Signal<const Gesture&>& listeners, const Gesture& gesture) {
  Guarded("A gesture", [&] { listeners.Notify(gesture); });
}
}  // namespace

void Gestures::Update() {
  UpdatePinch();
  UpdateFirstFinger();
}

void Gestures::UpdateFirstFinger() {
  const Pointer* finger = _input.Primary();
  if (!finger) {
    _finger = -1;
    return;
  }
  if (finger->id != _finger || finger->wasPressed) {
    // A finger that stays when another one leaves begins anew, from where it is.
    if (finger->wasPressed) _hadPinch = false;
    _finger = finger->id;
    _gesture.start = finger->wasPressed ? finger->start : finger->position;
    _isSwipe = false;
  }
  _gesture.position = finger->position;
  _gesture.touchCount = static_cast<int>(_input.Pointers().size());
  // The start follows the finger during a pinch, so the distance measured below is 0 and no swipe
  // begins.
  if (_isPinch) {  // whichever finger stays begins a swipe of its own
    _hadPinch = true;
    _gesture.start = finger->position;
    if (std::exchange(_isSwipe, false)) Tell(OnSwipeEnd, _gesture);
  }

  if (!_isSwipe && glm::distance(_gesture.start, _gesture.position) > Pointer::kSlop) {
    _isSwipe = true;
    Tell(OnSwipeStart, _gesture);
  } else if (_isSwipe && finger->moved != Vector2(0, 0)) {
    Tell(OnSwipe, _gesture);
  }
  if (!finger->wasReleased) return;
  if (std::exchange(_isSwipe, false)) {
    Tell(OnSwipeEnd, _gesture);
  } else if (!_hadPinch) {
    Tell(OnTap, _gesture);
  }
  _finger = -1;
}

void Gestures::UpdatePinch() {
  const auto& fingers = _input.Pointers();
  bool areTwo = fingers.size() == 2 && !fingers[0].wasReleased && !fingers[1].wasReleased;
  float distance = areTwo ? glm::distance(fingers[0].position, fingers[1].position) : 0;
  // Fingers that come from 200 to 180 points apart send 20, a pinch in. The first frame of a pinch
  // only notes the distance.
  if (areTwo && _isPinch && distance != _distance) SendPinch(_distance - distance);
  _distance = distance;
  bool wasPinch = std::exchange(_isPinch, areTwo);
  if (wasPinch && !areTwo) Tell(OnPinchEnd, {});

  // A turn of the wheel is a whole pinch, ended at once: one notch gives -100, a pinch out.
  if (float notches = _input.Wheel(); notches != 0 && !_isPinch) {
    SendPinch(-notches * kPinchPerNotch);
    Tell(OnPinchEnd, {});
  }
}

void Gestures::SendPinch(float nearer) {
  // The wheel touches nothing.
  Gesture gesture{.position = _isPinch ? Vector2(0) : _input.MousePosition(),
                  .pinch = std::abs(nearer),
                  .touchCount = _isPinch ? 2 : 0};
  Tell(OnPinch, gesture);
  Tell(nearer > 0 ? OnPinchIn : OnPinchOut, gesture);
}

}  // namespace ambervine
