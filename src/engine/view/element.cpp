/*
 * Works out where an element stands from its anchors, its parents and their scales, and ties
 * elements and groups to their objects, through which `Around` and the walk find them.
 */
#include "engine/view/element.h"

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/input.h"

namespace ambervine {

Element::Element() {
  // The newer element takes the place of the older one.
  if (Object()._element) Log::Error("A second element on " + Object().Name());
  Object()._element = this;
}

Element::~Element() {
  // An element that was replaced must not remove its successor.
  if (Object()._element == this) Object()._element = nullptr;
}

Element* Element::Around() const {
  for (SceneObject* above = Object()._parent; above; above = above->_parent) {
    if (above->_element) return above->_element;
  }
  return nullptr;
}

// With a parent 200 wide, anchors 0 and 1, a size of -20 and a pivot of 0.5, the width is 180 and
// the left edge 100 - 90 = 10.
Rect Element::RectIn(const Rect& parent) const {
  Vector2 own = (anchorMax - anchorMin) * parent.size + size;
  Vector2 anchor = parent.position + parent.size * (anchorMin + (anchorMax - anchorMin) * pivot);
  return {anchor + position + offset - own * pivot, own};
}

Rect Element::GetRect(const Vector2& screenSize) const {
  std::vector<const Element*> path;
  for (const Element* element = this; element; element = element->Around()) path.push_back(element);
  Rect rect{{0, 0}, screenSize};
  float zoom = 1;
  Vector2 shift(0, 0);
  // Goes from the outermost element inwards.
  for (auto element = path.rbegin(); element != path.rend(); ++element) {
    rect = (*element)->RectIn(rect);
    float scale = (*element)->Object().Local().scale.x;
    // Keeps the pivot in place: scaled by 0.5, a pivot at 100 needs a shift of 50.
    shift += (rect.position + rect.size * (*element)->pivot) * zoom * (1 - scale);
    zoom *= scale;
    if (*element != this) rect.position += (*element)->contentOffset;
  }
  return {rect.position * zoom + shift, rect.size * zoom};
}

void Element::Stretch() {
  anchorMin = {0, 0};
  anchorMax = {1, 1};
  position = size = {0, 0};
}

ElementGroup::ElementGroup() {
  Object()._elementGroup = this;
}

ElementGroup::~ElementGroup() {
  if (Object()._elementGroup == this) Object()._elementGroup = nullptr;
}

bool IPointerHandler::LetsGo(const Pointer& pointer) const {
  return glm::distance(pointer.position, pointer.start) > Pointer::kSlop;
}

}  // namespace ambervine
