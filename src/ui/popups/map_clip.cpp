/*
 * Draws a looping lesson of 3.4 seconds: a drag in the first half, an enlargement in the second.
 * OnUpdate turns the time into a shift and a zoom and picks the hands or the mouse, and OnPlaced
 * applies both to the map and the hands.
 */
#include "ui/popups/map_clip.h"

#include <cmath>
#include <numbers>
#include <string>

#include "engine/base/clock.h"
#include "ui/kit/hand.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

namespace {

constexpr float kDragSeconds = 1.7f, kPinchSeconds = 1.7f;  // both are seen before a tap counts
constexpr float kWay = 60, kLarger = 0.6f;
constexpr Vector2 kTouched{52, 6};  // the second finger touches the other side of the middle

}  // namespace

MapClip::MapClip() {
  for (const char* thing : {"house", "tree", "fir", "flower", "car"}) _map.Add<Icon>(thing);
  _finger.name = _second.name = "hand";
  _second.isMirrored = true;
  _mouse.name = "mouse";
}

void MapClip::OnUpdate() {
  constexpr float kTurn = 2 * std::numbers::pi_v<float>;
  _seconds = std::fmod(_seconds + _clock->UnscaledDeltaTime(), kDragSeconds + kPinchSeconds);
  const bool isDrag = _seconds < kDragSeconds;
  const float part = isDrag ? _seconds / kDragSeconds : (_seconds - kDragSeconds) / kPinchSeconds;
  // A whole sine wave, so the map ends where it began: -60 at a quarter of the drag, 60 at three
  // quarters.
  _shift = isDrag ? -kWay * std::sin(part * kTurn) : 0;
  // Runs from 1 up to 1.6 at the middle of the pinch and back to 1.
  _zoom = isDrag ? 1 : 1 + kLarger * (1 - std::cos(part * kTurn)) / 2;
  const bool hasWheel = !isDrag && HasMouse(*_input);
  _finger.SetShown(!hasWheel);
  _second.SetShown(!isDrag && !hasWheel);
  _mouse.SetShown(hasWheel);
  constexpr float kSteps = 16;  // of the wheel, three of which look different
  _mouse.traits["wheel"] = std::to_string(static_cast<int>(_zoom * kSteps) % 3);
}

void MapClip::OnPlaced() {
  _map.offset = {_shift, 0};
  _map.Object().SetLocal({.scale = {_zoom, _zoom, 1}});
  Put(_finger, kTouched);
  Put(_second, {-kTouched.x, kTouched.y});
}

void MapClip::Put(Drawing& hand, const Vector2& point) const {
  // From the drawing's middle to its tip; taking it away puts the tip, not the middle, on the
  // point.
  const Vector2 tip = (hand.Point("tip") - Vector2(0.5f, 0.5f)) * hand.size;
  hand.offset = Vector2(_shift, 0) + point * _zoom - tip;
}

}  // namespace ambervine::ui
