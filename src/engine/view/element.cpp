#include "engine/view/element.h"

#include <algorithm>

#include "engine/objects/scene_object.h"

namespace ambervine {

Rect Element::GetRect(const Vector2& screenSize) const {
  Ref<SceneObject> above = Object().Parent();
  Ref<Element> parent = above ? above->GetInParents<Element>() : nullptr;
  Rect outer = parent ? parent->GetRect(screenSize) : Rect{{0, 0}, screenSize};
  Vector2 own = (anchorMax - anchorMin) * outer.size + size;
  Vector2 anchor = outer.position + outer.size * (anchorMin + (anchorMax - anchorMin) * pivot);
  Vector2 scale(Object().Local().scale.x, Object().Local().scale.y);
  return {anchor + position - own * pivot * scale, own * scale};
}

void Element::Stretch() {
  anchorMin = {0, 0};
  anchorMax = {1, 1};
  position = size = {0, 0};
}

float ElementGroup::OpacityOf(const Element& element) {
  float opacity = 1;
  for (Ref<SceneObject> object = element.Object(); object; object = object->Parent()) {
    if (Ref<ElementGroup> group = object->Get<ElementGroup>()) opacity *= group->opacity;
  }
  return opacity;
}

bool ElementGroup::All(const Element& element, bool ElementGroup::*flag) {
  for (Ref<SceneObject> object = element.Object(); object; object = object->Parent()) {
    Ref<ElementGroup> group = object->Get<ElementGroup>();
    if (group && !(group.Get()->*flag)) return false;
  }
  return true;
}

void Panel::Draw(Painter& painter, const Rect& rect) const {
  if (color.a > 0) painter.FillRect(rect, color, radius);
}

void Label::Draw(Painter& painter, const Rect& rect) const {
  float x = align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
  painter.DrawText(text, rect.position + rect.size * Vector2(x, 0.5f), height, color, align);
}

void Image::Draw(Painter& painter, const Rect& rect) const {
  if (picture) {
    painter.DrawPicture(picture, rect, color);
  } else if (!emoji.empty()) {
    painter.DrawIcon(emoji, rect.Center(), std::min(rect.size.x, rect.size.y), color.a);
  }
}

void ProgressBar::Draw(Painter& painter, const Rect& rect) const {
  Panel::Draw(painter, rect);
  Rect filled = rect;
  filled.size.x *= std::clamp(value, 0.0f, 1.0f);
  if (filled.size.x > 0) painter.FillRect(filled, fill, radius);
}

}  // namespace ambervine
