#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/tweens/tween.h"

namespace ambervine {
class Element;
class ElementGroup;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

/// The stock ways in which a group of elements comes and goes. Positions are
/// distances from where its element belongs, in points; durations are seconds of real time.
class UIAnimations {
 public:
  explicit UIAnimations(Tweens& tweens) : _tweens(tweens) {}

  Tween FadeIn(Ref<ElementGroup> group, float duration) const;
  Tween FadeOut(Ref<ElementGroup> group, float duration) const;
  Tween AppearVertical(Ref<ElementGroup> group, float startY, float finalY, float duration) const;
  Tween AppearHorizontal(Ref<ElementGroup> group, float startX, float finalX, float duration) const;
  // These two take distances from where the group is when they are made.
  Tween DisappearVertical(Ref<ElementGroup> group, float startY, float finalY,
                          float duration) const;
  Tween DisappearHorizontal(Ref<ElementGroup> group, float startX, float finalX,
                            float duration) const;
  Tween BouncyScaleIn(Ref<ElementGroup> group, float bounciness, float duration) const;
  Tween BouncyScaleOut(Ref<ElementGroup> group, float bounciness, float duration) const;
  // These take sizes in points.
  Tween ResizeHorizontal(Ref<ElementGroup> group, float startWidth, float finalWidth,
                         float duration) const;
  Tween ResizeVertical(Ref<ElementGroup> group, float startHeight, float finalHeight,
                       float duration) const;
  Tween AppearResizingHorizontal(Ref<ElementGroup> group, float startWidth, float finalWidth,
                                 float duration) const;
  Tween DisappearResizingHorizontal(Ref<ElementGroup> group, float startWidth, float finalWidth,
                                    float duration) const;
  // The same for a part of a layout, which gives its parts their sizes anew in each frame.
  Tween ResizeHorizontalLayout(Ref<ElementGroup> group, float startWidth, float finalWidth,
                               float duration) const;
  Tween ResizeVerticalLayout(Ref<ElementGroup> group, float startHeight, float finalHeight,
                             float duration) const;

 private:
  using Resize = void (*)(Element& element, float length);
  Tween ResizeTo(const Ref<ElementGroup>& group, float from, float to, float duration,
                 Resize resize) const;
  Tween Sequence(const Ref<ElementGroup>& group) const;
  Tween Fade(const Ref<ElementGroup>& group, float opacity, float duration) const;
  Tween MoveTo(const Ref<ElementGroup>& group, Vector2 position, float duration) const;
  Tween ScaleTo(const Ref<ElementGroup>& group, float scale, float duration) const;
  Tween Appear(const Ref<ElementGroup>& group, Vector2 from, Vector2 to, float duration) const;
  Tween Disappear(const Ref<ElementGroup>& group, Vector2 from, Vector2 to, float duration) const;

  Tweens& _tweens;
};

}  // namespace ambervine::ui
