/*
 * Moves one hand, with its ring and trail, over an element, along a path on the screen or to a
 * point of the world. Each Show method clears the previous target, stores the new one and builds a
 * real-time sequence that makes the hand visible and then calls back. OnUpdate only advances the
 * time of the tap; OnPlaced reads the stored target whenever it runs and lays out the picture, so
 * a moving target is followed without new tweens.
 */
#include "ui/pointers/hand_pointer.h"

#include <cmath>
#include <numbers>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {

constexpr int kHandOrder = 2000;  // over everything
constexpr float kTapSeconds = 0.9f, kTapWay = 8;
constexpr float kInside = 8;  // from the edges of what it touches
constexpr double kFade = 0.25, kBetween = 0.5, kWait = 0.3, kBeforeDrag = 1, kDrag = 2;
constexpr double kWorld = 1;  // a hand in the world takes its time

// Lets callers pass no callback, as calling an empty std::function would throw.
std::function<void()> Once(std::function<void()> action) {
  return [action = std::move(action)] {
    if (action) action();
  };
}

}  // namespace

HandPointer::HandPointer() {
  Wear("Pointer");
  order = kHandOrder;
  _hand.name = "hand";
  _group.blocksPointers = false;
  _group.opacity = 0;
}

// Leaves the opacity alone, because Appear reads it to decide whether an earlier hand must vanish
// first.
void HandPointer::StopFollowing() {
  _tweens->KillAllOf(this);
  _element = nullptr;
  _object = nullptr;
  _isInWorld = false;
}

/// Hides first what it showed before.
Tween HandPointer::Appear(Gesture gesture) {
  Tween appear = _tweens->Sequence().SetTarget(this).OnRealTime();
  if (_group.opacity > 0) {
    appear.Call([this] { _group.opacity = 0; }).Wait(kBetween);
  }
  return appear.Call([this, gesture] {
    Object().SetActive(true);
    _gesture = gesture;
    _seconds = 0;
    _group.opacity = 1;
  });
}

void HandPointer::ShowScreenPointer(const Ref<const Element>& element, const Vector2& offset,
                                    bool isStatic, std::function<void()> onFinished) {
  // A null element returns before anything is cleared, so the current hand stays and onFinished
  // isn't called.
  if (!element) return Log::Error("Unable to show pointer over null object.");
  StopFollowing();
  Object().SetActive(true);
  _element = element;
  _offset = {offset.x, -offset.y};
  Appear(isStatic ? Gesture::Rest : Gesture::Tap).Call(Once(std::move(onFinished)));
}

void HandPointer::ShowPointerAcross(const Vector2& from, const Vector2& to,
                                    std::function<void()> onFinished) {
  StopFollowing();
  Object().SetActive(true);
  // The parts count from the lower left, while y on the screen runs downwards: in a view of 1000
  // by 800, (0.25, 0.25) becomes (250, 600).
  auto point = [this](Vector2 part) { return _view->Size() * Vector2(part.x, 1 - part.y); };
  Vector2 start = point(from), end = point(to);
  _target = {start, {0, 0}};
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Wait(kWait)
      .Append(Appear(Gesture::Drag))
      .Wait(kBeforeDrag)
      .Append(_tweens->Change<Vector2>(start, end, kDrag,
                                       [this](Vector2 now) { _target.position = glm::round(now); }))
      .Wait(kWait)
      .Call([this] { _gesture = Gesture::Rest; })
      .Wait(kWait)
      .Call([this] { _group.opacity = 0; })
      .Call(Once(std::move(onFinished)));
}

void HandPointer::ShowWorldPointer(const Vector3& point, std::function<void()> onFinished) {
  StopFollowing();
  Object().SetActive(true);
  _isInWorld = true;
  _worldPoint = point;
  // Cleared at once, so that Appear finds nothing to hide and skips its pause of 0.5 seconds.
  _group.opacity = 0;
  Appear(Gesture::Tap).Wait(kWorld).Call(Once(std::move(onFinished)));
}

void HandPointer::ShowWorldPointer(const Ref<const SceneObject>& object, const Vector3& offset,
                                   std::function<void()> onFinished) {
  if (!object) return Log::Error("Unable to show pointer over null object.");
  ShowWorldPointer(object->Position() - offset, std::move(onFinished));
  // Set after the call above, since that one runs StopFollowing and would clear it.
  _object = object;
  _worldOffset = offset;
}

void HandPointer::HideScreenPointer(std::function<void()> onFinished) {
  Hide(kFade, std::move(onFinished));
}

void HandPointer::HideWorldPointer(std::function<void()> onFinished) {
  Hide(kWorld, std::move(onFinished));
}

std::optional<Vector3> HandPointer::PointedAt() const {
  const bool isSeen = Object().IsActive() && _group.opacity > 0;
  return isSeen && _isInWorld ? std::optional(_worldPoint) : std::nullopt;
}

void HandPointer::Hide(double seconds, std::function<void()> onFinished) {
  // Stops the tweens but keeps the target, so the hand goes on following while it fades. The fade
  // takes 0.25 seconds either way; in the world 0.75 more pass before the callback.
  _tweens->KillAllOf(this);
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(_tweens->Change<float>(_group.opacity, 0, kFade,
                                     [this](float opacity) { _group.opacity = opacity; }))
      .Wait(seconds - kFade)
      .Call([this] { Object().SetActive(false); })
      .Call(Once(std::move(onFinished)));
}

Rect HandPointer::Target() const {
  if (_element) {
    const Rect rect = _element->GetRect(_view->Size());
    return {rect.position + _offset, rect.size};
  }
  Ref<Camera> camera = _isInWorld ? _view->MainCamera() : nullptr;
  if (!camera) return _target;
  return {camera->WorldToScreen(_worldPoint), {0, 0}};
}

Vector2 HandPointer::Touched() const {
  const Vector2 middle = _target.Center(), tip = _hand.Point("tip") * _hand.size;
  const Vector2 before = middle - tip, behind = _view->Size() - middle - (_hand.size - tip);
  const Vector2 room(_hand.isMirrored ? before.x : behind.x,
                     _hand.isUpsideDown ? before.y : behind.y);
  // Half the size less 8 keeps the touch inside the edge: 200 by 100 gives 92 and 42. The room
  // cuts this down so that the picture of the hand fits on the screen. For a point the result is
  // negative, and the clamp to 0 below leaves it touched at its middle.
  const Vector2 aside = glm::min(_target.size / 2.0f - kInside, room);
  return middle + glm::max(aside, Vector2(0)) *
                      Vector2(_hand.isMirrored ? -1 : 1, _hand.isUpsideDown ? -1 : 1);
}

void HandPointer::OnUpdate() {
  // The remainder carries over: 0.88 plus 0.05 seconds starts the next tap at 0.03.
  _seconds = std::fmod(_seconds + _clock->UnscaledDeltaTime(), kTapSeconds);
}

/// Here, when the camera and all that moves have come to where they are drawn. It is as large at
/// every zoom.
void HandPointer::OnPlaced() {
  if (_object) _worldPoint = _object->Position() - _worldOffset;
  _target = Target();
  float part = _seconds / kTapSeconds;
  bool isTap = _gesture == Gesture::Tap;
  // Both flags must be set before Touched is called, which reads them together with _target.
  _hand.isMirrored = _target.Center().x > _view->Size().x / 2;
  _hand.isUpsideDown = _target.End().y + _hand.size.y > _view->Size().y;  // it comes from above
  Vector2 tip = _hand.Point("tip") * _hand.size;
  // Towards its tip and back, once in a tap.
  float pressed = isTap ? std::sin(part * std::numbers::pi_v<float>) * kTapWay : 0;
  Vector2 place = FromScreen(Touched());
  float below = _hand.isUpsideDown ? -1.0f : 1.0f;
  // A tap starts with the hand 8 below its place, or above it when upside down; halfway through,
  // it is level with that place and 8 to the side.
  Vector2 away(_hand.isMirrored ? pressed : -pressed, (kTapWay - pressed) * below);
  _hand.offset = place - tip - (_hand.position - _hand.size / 2.0f) + away;
  for (Box* around : {&_ring, &_trail}) around->offset = place - around->position;
  _trail.SetShown(_gesture == Gesture::Drag);
  float scale = isTap ? 0.6f + 0.7f * part : 1;
  _ring.Object().SetLocal({.scale = {scale, scale, scale}});
}

}  // namespace ambervine::ui
