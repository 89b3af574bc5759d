#include "engine/view/touches.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/element_walk.h"
#include "engine/view/input.h"

namespace ambervine {

namespace {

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

Ref<IPointerHandler> Touches::Hit::Handler() const {
  return element && isInteractable ? element->Object().GetInParents<IPointerHandler>() : nullptr;
}

Touches::Hit Touches::HitAt(const Vector2& point, const Vector2& screenSize) const {
  auto seen = ElementWalk::Through(_scenes, screenSize);
  for (auto one = seen.rbegin(); one != seen.rend(); ++one) {
    if (one->isTouchable && one->element->CatchesPointers() && one->OnScreen().Contains(point) &&
        one->clip.Contains(point)) {
      return {one->element, one->isInteractable};
    }
  }
  return {};
}

Ref<Element> Touches::ElementAt(const Vector2& point, const Vector2& screenSize) const {
  return HitAt(point, screenSize).element;
}

Ref<IPointerHandler> Touches::Clickable(Ref<IPointerHandler> handler) const {
  bool isClickable = handler && (!_filter || _filter->IsClickable(ObjectOf(handler)));
  return isClickable ? handler : nullptr;
}

std::vector<Ref<IPointerHandler>> Touches::Above(const Ref<IPointerHandler>& handler) const {
  std::vector<Ref<IPointerHandler>> above;
  for (Ref<IPointerHandler> next = handler; next;) {
    Ref<SceneObject> parent = ObjectOf(next).Parent();
    next = parent ? parent->GetInParents<IPointerHandler>() : nullptr;
    if (Clickable(next)) above.push_back(next);
  }
  return above;
}

Touches::Press Touches::Begin(const Pointer& pointer, const Hit& hit) const {
  Ref<IPointerHandler> pressed = hit.Handler();
  Press press{pressed, Clickable(pressed)};
  for (const Ref<IPointerHandler>& outer : Above(pressed)) {
    if (outer && outer->TakesPress(pointer)) press = {outer, outer, true};
  }
  Tell(press.handler, pointer, &IPointerHandler::OnPointerDown);
  return press;
}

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
  bool isHeard = Clickable(press.handler) != nullptr;
  Tell(press.handler, pointer,
       isHeard ? &IPointerHandler::OnPointerUp : &IPointerHandler::OnPointerCancel);
  if (press.isDrag || hit.Handler() != press.pressed) return;
  std::function<void()> tellFilter;
  if (_filter) tellFilter = _filter->OnTap(press.pressed ? &ObjectOf(press.pressed) : nullptr);
  if (isHeard) Tell(press.handler, pointer, &IPointerHandler::OnPointerClick);
  if (tellFilter) Guarded("The filter of touches", tellFilter);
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
  return true;
}

void Touches::Send(const Vector2& screenSize) {
  for (const Pointer& pointer : std::vector<Pointer>(_input.Pointers())) {
    if (pointer.wasPressed) {
      _pressed[pointer.id] = Begin(pointer, HitAt(pointer.position, screenSize));
    }
    Press press = _pressed[pointer.id];
    if (pointer.moved != Vector2(0, 0)) {
      Tell(press.handler, pointer, &IPointerHandler::OnPointerDrag);
      OfferDrag(press, pointer);
      _pressed[pointer.id] = press;
    }
    if (!pointer.wasReleased) continue;
    _pressed.erase(pointer.id);
    End(press, pointer, HitAt(pointer.position, screenSize));
  }
}

}  // namespace ambervine
