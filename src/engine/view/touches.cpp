/*
 * Turns the state of the pointers into calls to the handlers found at the elements under them.
 * Send drives it: a press makes a Press through Begin, movement goes to its handler and may be
 * offered to one further out, and a release ends it as a click, a drop or neither. The Press is
 * kept by pointer id between calls, so its handler hears of the finger wherever that goes. The
 * last spot that was pressed is watched as well, to mark presses that meet something else there as
 * hasty.
 */
#include "engine/view/touches.h"

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/element_walk.h"
#include "engine/view/input.h"

namespace ambervine {

namespace {

constexpr double kBetweenClicks = 0.3;  // seconds
constexpr double kRemembers = 5;        // seconds, where a finger came down
constexpr float kFingertip = 80;        // points within which it comes down again
constexpr double kMapRests = 0.5;       // seconds

// The handler must not be null and must be a component too, or the cast throws.
SceneObject& ObjectOf(const Ref<IPointerHandler>& handler) {
  return dynamic_cast<Component&>(*handler).Object();
}

void Tell(const Ref<IPointerHandler>& handler, const Pointer& pointer,
          void (IPointerHandler::*operation)(const Pointer&)) {
  if (!handler) return;
  Guarded("The touch of " + ObjectOf(handler).Name(),
          [&] { (handler.Get()->*operation)(pointer); });
}

}  // namespace

// An element that isn't interactable still hides what lies below it: the touch finds no handler
// then, instead of the next one down.
Ref<IPointerHandler> Touches::Hit::Handler() const {
  return element && isInteractable ? element->Object().GetInParents<IPointerHandler>() : nullptr;
}

Touches::Hit Touches::HitAt(const Vector2& point, const Vector2& screenSize) const {
  auto seen = ElementWalk::Through(_scenes, screenSize, ElementWalk::Purpose::Touch);
  const SeenElement* top = ElementWalk::TopmostAt(seen, point);
  return top ? Hit{top->element, top->isInteractable} : Hit{};
}

Ref<Element> Touches::ElementAt(const Vector2& point, const Vector2& screenSize) const {
  return HitAt(point, screenSize).element;
}

// The meaning counts beside the address, so a handler that stays but comes to mean something else
// is another thing. Places without a handler are all alike.
Touches::Thing::Thing(const Ref<IPointerHandler>& itsHandler)
    : handler(itsHandler.Get()), meaning(itsHandler ? itsHandler->Meaning() : "") {}

bool Touches::IsHasty(const Vector2& point, const Vector2& screenSize) {
  WatchSpot(screenSize);
  return IsHasty(point, HitAt(point, screenSize).Handler());
}

bool Touches::IsHasty(const Vector2& point, const Ref<IPointerHandler>& handler) const {
  // What the finger met last time is never hasty, even if it has just come back.
  if (_spot && Thing(handler) == _spot->then) return false;
  if (handler && handler->HasJustCome()) return true;
  if (!_spot || _spot->now == _spot->then) return false;
  // The rest counts from the last change: if the map appeared at 10.0, a press nearby at 10.3 is
  // hasty, one at 10.5 isn't.
  double rest = handler ? handler->RestsFor() : kMapRests;
  return glm::distance(point, _spot->place) < kFingertip &&
         _clock.UnscaledTime() < _spot->changed + rest;
}

void Touches::WatchSpot(const Vector2& screenSize) {
  if (!_spot) return;
  if (_clock.UnscaledTime() > _spot->pressed + kRemembers) return _spot.reset();
  Thing now(HitAt(_spot->place, screenSize).Handler());
  if (now == _spot->now) return;
  _spot->now = std::move(now);
  _spot->changed = _clock.UnscaledTime();
}

Ref<IPointerHandler> Touches::Clickable(Ref<IPointerHandler> handler) const {
  bool isClickable = handler && (!_filter || _filter->IsClickable(ObjectOf(handler)));
  return isClickable ? handler : nullptr;
}

std::vector<Ref<IPointerHandler>> Touches::Above(const Ref<IPointerHandler>& handler) const {
  std::vector<Ref<IPointerHandler>> above;
  for (Ref<IPointerHandler> next = handler; next;) {
    Ref<SceneObject> parent = ObjectOf(next).Parent();
    // Handlers that the filter refuses are left out, but the search goes on above them.
    next = parent ? parent->GetInParents<IPointerHandler>() : nullptr;
    if (Clickable(next)) above.push_back(next);
  }
  return above;
}

int Touches::CountClick(const Ref<IPointerHandler>& pressed) {
  double now = _clock.UnscaledTime();
  // Counted from the previous press, not the first: presses at 1.0, 1.2 and 1.4 count 1, 2, 3, and
  // one at 1.8 starts again at 1.
  bool isAgain = pressed && pressed == _lastPressed && now < _lastClick + kBetweenClicks;
  _lastPressed = pressed;
  _lastClick = now;
  return _clickCount = isAgain ? _clickCount + 1 : 1;
}

Touches::Press Touches::Begin(const Pointer& pointer, const Hit& hit) {
  Ref<IPointerHandler> pressed = hit.Handler();
  Press press{pressed, Clickable(pressed)};
  // This goes outwards without stopping, so the outermost that takes the press gets it.
  for (const Ref<IPointerHandler>& outer : Above(pressed)) {
    if (outer && outer->TakesPress(pointer)) press = {outer, outer, true};
  }
  Pointer counted = pointer;
  counted.clickCount = press.clickCount = CountClick(press.pressed);
  counted.isHasty = IsHasty(pointer.position, pressed);
  // A hasty press is delivered with its mark, but doesn't become the spot: otherwise what has just
  // appeared would count as expected, and a second tap would no longer be hasty.
  if (!counted.isHasty) {
    Thing there(pressed);
    double now = _clock.UnscaledTime();
    _spot = {pointer.position, now, there, there, now};
  }
  if (pressed) press.meaning = pressed->Meaning();
  Tell(press.handler, counted, &IPointerHandler::OnPointerDown);
  return press;
}

// Tried at every move until the handler lets go, then offered just once. Here the innermost taker
// wins; the old handler is cancelled before the new one hears of a press.
void Touches::OfferDrag(Press& press, const Pointer& pointer) const {
  if (press.wasOffered || !press.handler || !press.handler->LetsGo(pointer)) return;
  press.wasOffered = true;
  for (const Ref<IPointerHandler>& outer : Above(press.handler)) {
    if (!outer || !outer->TakesDrag(pointer.position - pointer.start)) continue;
    Tell(press.handler, pointer, &IPointerHandler::OnPointerCancel);
    press.handler = outer;
    press.isDrag = true;
    Tell(outer, pointer, &IPointerHandler::OnPointerDown);
    return;
  }
}

void Touches::End(const Press& press, const Pointer& pointer, const Hit& hit) {
  // The filter is asked again, as it may have changed since the press; a refusal turns the end
  // into a cancel.
  bool isHeard = Clickable(press.handler) != nullptr;
  Tell(press.handler, pointer,
       isHeard ? &IPointerHandler::OnPointerUp : &IPointerHandler::OnPointerCancel);
  if (press.isDrag || hit.Handler() != press.pressed) {
    if (isHeard && press.handler && press.hasLeft) Drop(press, pointer, hit);
    return;
  }
  // No click if the handler took on another meaning under the finger.
  if (press.pressed && press.pressed->Meaning() != press.meaning) return;
  bool isClick = press.pressed && press.pressed->TakesClicks();
  std::function<void()> tellFilter;
  // Asked before the click, while the object is as it was pressed; what it answers runs after the
  // click.
  if (_filter) tellFilter = _filter->OnTap(isClick ? &ObjectOf(press.pressed) : nullptr);
  if (isHeard) Tell(press.handler, pointer, &IPointerHandler::OnPointerClick);
  if (tellFilter) Guarded("The filter of touches", tellFilter);
}

// Offers the dragged object outwards from what lies under the finger until somebody takes it. The
// press must have a handler.
void Touches::Drop(const Press& press, const Pointer& pointer, const Hit& hit) const {
  SceneObject& dragged = ObjectOf(press.handler);
  bool isTaken = false;
  for (Ref<IPointerHandler> target = hit.Handler(); target && !isTaken;) {
    Guarded("What was dropped on " + ObjectOf(target).Name(),
            [&] { isTaken = target->OnPointerDrop(pointer, dragged); });
    Ref<SceneObject> parent = target ? ObjectOf(target).Parent() : nullptr;
    target = parent ? parent->GetInParents<IPointerHandler>() : nullptr;
  }
}

bool Touches::TakeWheel(const Vector2& screenSize) const {
  if (_input.Wheel() == 0) return false;
  Hit hit = HitAt(_input.MousePosition(), screenSize);
  if (!hit.element) return false;
  Ref<IPointerHandler> handler = hit.Handler();
  if (Clickable(handler) && handler->TakesWheel(_input.Wheel())) return true;
  for (const Ref<IPointerHandler>& outer : Above(handler)) {
    if (outer && outer->TakesWheel(_input.Wheel())) break;
  }
  // Even if nobody wanted the wheel, the element keeps it from the map.
  return true;
}

void Touches::Send(const Vector2& screenSize) {
  WatchSpot(screenSize);
  for (Pointer pointer : std::vector<Pointer>(_input.Pointers())) {
    if (pointer.wasPressed) {
      // By the end of a slow frame the finger may be elsewhere.
      Pointer down = pointer;
      down.position = pointer.start;
      _pressed[pointer.id] = Begin(down, HitAt(down.position, screenSize));
    }
    // A copy: what changes in it lasts only once it is written back.
    Press press = _pressed[pointer.id];
    pointer.clickCount = press.clickCount;
    if (pointer.moved != Vector2(0, 0)) {
      press.hasLeft |= glm::distance(pointer.position, pointer.start) > Pointer::kSlop;
      if (press.hasLeft) _spot.reset();  // the finger has moved things itself
      Tell(press.handler, pointer, &IPointerHandler::OnPointerDrag);
      OfferDrag(press, pointer);
      _pressed[pointer.id] = press;
    }
    // A pointer pressed, moved and released within one frame passes through all three steps in
    // order.
    if (!pointer.wasReleased) continue;
    _pressed.erase(pointer.id);
    End(press, pointer, HitAt(pointer.position, screenSize));
  }
}

}  // namespace ambervine
