/*
 * Moves content along one axis by finger, wheel or tween. Pointer calls only note what happened;
 * once a frame OnUpdate turns it into a position, by Follow while held and by Glide otherwise.
 * OnPlaced measures the range and puts the position into the content's offset. Listeners hear only
 * of movement by the player.
 */
#include "ui/kit/scroll.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"

namespace ambervine::ui {

namespace {

// Seconds in which a speed or a way comes down to a third.
constexpr float kFollowing = 0.04f, kGliding = 0.325f, kBraking = 0.03f, kReturning = 0.08f;
constexpr float kSpeedPerNotch = 280;
constexpr float kLongestPull = 120;  // beyond an end
constexpr float kStopping = 8;       // points a second at which it stands
constexpr float kKeepsTouches = 60;  // points a second above which a tap only stops it

/// The part of a way that is done after some time.
float Part(float seconds, float constant) {
  // Does not depend on the frame rate: two short steps leave as much as one of their sum.
  return 1 - std::exp(-seconds / constant);
}

}  // namespace

void Scroll::SetPosition(float position) {
  // The range is the one from the last placing.
  _position = std::clamp(position, 0.0f, _range);
  _speed = 0;
  contentOffset[Axis()] = -_position;
}

float Scroll::Beyond() const {
  return _position - std::clamp(_position, 0.0f, _range);
}

void Scroll::OnPlaced() {
  float end = 0;
  for (const Widget* part : Parts()) {
    // A part's position is its middle, so half its size leads to its end.
    if (part->IsShown()) end = std::max(end, (part->position + part->size / 2.0f)[Axis()]);
  }
  _range = std::max(0.0f, end + GetLook().pad[2 + Axis()] - size[Axis()]);
  if (!_isHeld && _range == 0) _position = 0;
  contentOffset[Axis()] = -_position;
}

float Scroll::MiddleOf(const Widget& part) const {
  float place = part.position[Axis()];
  // Each step adds where the outer part begins: 50 in a row of 200 whose middle is at 300 gives
  // 250.
  for (const Widget* outer = part.Whole(); outer && outer != this; outer = outer->Whole()) {
    place += (outer->position - outer->size / 2.0f)[Axis()];
  }
  return place;
}

void Scroll::MoveTo(float position, float seconds) {
  // An older movement would write the same position; the target set below lets it be found here.
  _tweens->KillAllOf(this);
  _speed = 0;
  _tweens
      ->Change<float>(_position, std::clamp(position, 0.0f, _range), seconds,
                      [this](float now) { _position = now; })
      .SetEase(Ease::OutBack)
      .SetTarget(this)
      .OnRealTime();
}

void Scroll::MoveToCenterOf(const Widget& part, float seconds) {
  MoveTo(MiddleOf(part) - size[Axis()] / 2, seconds);
}

void Scroll::MoveToTopOf(const Widget& part, float seconds) {
  MoveTo(TopOf(part), seconds);
}

void Scroll::MoveToBottomOf(const Widget& part, float padding, float seconds) {
  MoveTo(MiddleOf(part) + part.size[Axis()] / 2 + padding - size[Axis()], seconds);
}

void Scroll::OnPointerDown(const Pointer&) {
  _tweens->KillAllOf(this);
  _isHeld = true;
  _speed = _moved = 0;
}

void Scroll::OnPointerDrag(const Pointer& pointer) {
  if (!isStill) _moved -= pointer.moved[Axis()];
}

void Scroll::OnPointerUp(const Pointer&) {
  _isHeld = false;
}

void Scroll::OnPointerCancel(const Pointer&) {
  _isHeld = false;
}

bool Scroll::TakesDrag(const Vector2& way) const {
  return !isStill && _range > 0 && std::abs(way[Axis()]) > std::abs(way[1 - Axis()]);
}

bool Scroll::LetsGo(const Pointer& pointer) const {
  return IPointerHandler::LetsGo(pointer) && !TakesDrag(pointer.position - pointer.start);
}

bool Scroll::TakesPress(const Pointer&) {
  // Read before it is cleared, so this must be asked before OnPointerDown, which clears it too.
  bool wasFast = std::abs(_speed) > kKeepsTouches;
  _speed = 0;
  return wasFast;
}

bool Scroll::TakesWheel(float notches) {
  if (_range == 0 || isStill) return false;
  _speed -= notches * kSpeedPerNotch;
  return true;
}

void Scroll::OnUpdate() {
  float seconds = _clock->UnscaledDeltaTime();
  // Follow divides by the time. What the finger moved is kept for the next frame.
  if (seconds <= 0) return;
  float before = _position;
  // Asked first, because Glide may clear the speed in its last step.
  bool isPlayers = _isHeld || _speed != 0;
  if (_isHeld) {
    Follow(seconds);
  } else {
    Glide(seconds);
  }
  _moved = 0;
  if (isPlayers && _position != before) onScrolled.Notify();
}

void Scroll::Follow(float seconds) {
  if (_range == 0) return;
  float beyond = Beyond();
  bool isPulledOut = beyond * _moved > 0;
  // Pulled 60 beyond an end, a drag of 10 moves it 0.25 * 10 = 2.5; at 120 it moves no more. The
  // way back is not slowed.
  float part = isPulledOut ? 0.5f * std::max(0.0f, 1 - std::abs(beyond) / kLongestPull) : 1;
  _position += part * _moved;
  // Smoothed over frames, and a finger that rests brings it down, so letting go then hardly
  // glides.
  _speed += (_moved / seconds - _speed) * Part(seconds, kFollowing);
}

void Scroll::Glide(float seconds) {
  if (isStill) _speed = 0;
  float beyond = Beyond();
  if (_speed == 0 && beyond == 0) return;
  _speed *= 1 - Part(seconds, beyond == 0 ? kGliding : kBraking);
  _position += _speed * seconds;
  if (beyond != 0) _position -= beyond * Part(seconds, kReturning);
  if (std::abs(_speed) >= kStopping) return;
  _speed = 0;
  beyond = Beyond();
  // The return gets ever slower and would not quite arrive, so the last half point is done at
  // once.
  if (std::abs(beyond) < 0.5f) _position -= beyond;
}

}  // namespace ambervine::ui
