/*
 * Builds tweens that show, hide, move, scale or resize one element group. Each animation is a
 * sequence: a callback sets the start if there is one to set, changes of opacity, offset, scale or
 * size follow, and those that make the group vanish switch its object off last. The lambdas hold
 * their own copy of the Ref, so they don't depend on the caller's variable. Calling a method
 * changes nothing yet, though some read the present offset at that moment.
 */
#include "ui/menus/ui_animations.h"

#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "engine/view/element.h"
#include "ui/kit/widget.h"

namespace ambervine::ui {

namespace {

Element& ElementOf(const Ref<ElementGroup>& group) {
  // The result is dereferenced unchecked, so the group's object must have an Element.
  return *group->Object().Get<Element>();
}

void SetScale(const Ref<ElementGroup>& group, float scale) {
  // Works on a copy of the whole transform, which keeps position and rotation as they are.
  Transform place = group->Object().Local();
  place.scale = {scale, scale, scale};
  group->Object().SetLocal(place);
}

void SetWidth(Element& element, float width) {
  element.size.x = width;
}

}  // namespace

Tween UIAnimations::Sequence(const Ref<ElementGroup>& group) const {
  // The target is the group itself, not its object, so KillAllOf needs the group's pointer to find
  // these sequences. Real time keeps them independent of a slowed or paused game time.
  return _tweens.Sequence().SetTarget(group.Get()).OnRealTime();
}

Tween UIAnimations::Fade(const Ref<ElementGroup>& group, float opacity, float duration) const {
  // The start is a getter, so the fade goes on from the opacity the group has: one at 0.4 goes
  // from 0.4 to 1, over the full duration. Appear and Disappear count on this when they set the
  // start in a callback before.
  return _tweens.Change<float>([group] { return group->opacity; }, opacity, duration,
                               [group](float value) { group->opacity = value; });
}

Tween UIAnimations::MoveTo(const Ref<ElementGroup>& group, Vector2 position, float duration) const {
  return _tweens.Change<Vector2>([group] { return ElementOf(group).offset; }, position, duration,
                                 [group](Vector2 value) { ElementOf(group).offset = value; });
}

Tween UIAnimations::ScaleTo(const Ref<ElementGroup>& group, float scale, float duration) const {
  // The x axis stands for all three, since SetScale writes the same number to each. A group scaled
  // unevenly becomes even with the first value.
  return _tweens.Change<float>([group] { return group->Object().Local().scale.x; }, scale, duration,
                               [group](float value) { SetScale(group, value); });
}

Tween UIAnimations::Appear(const Ref<ElementGroup>& group, Vector2 from, Vector2 to,
                           float duration) const {
  // The callback has to come first: Fade and MoveTo take their start from what it sets. Join then
  // lets the move run beside the fade, not after it.
  return Sequence(group)
      .Call([group, from] {
        group->Object().SetActive(true);
        group->opacity = 0;
        ElementOf(group).offset = from;
      })
      .Append(Fade(group, 1, duration))
      .Join(MoveTo(group, to, duration));
}

Tween UIAnimations::Disappear(const Ref<ElementGroup>& group, Vector2 from, Vector2 to,
                              float duration) const {
  // Starts at full opacity even if the group was half faded. Afterwards the group stays at opacity
  // 0 and at `to`, switched off.
  return Sequence(group)
      .Call([group, from] {
        group->opacity = 1;
        ElementOf(group).offset = from;
      })
      .Append(Fade(group, 0, duration))
      .Join(MoveTo(group, to, duration))
      .Call([group] { group->Object().SetActive(false); });
}

Tween UIAnimations::FadeIn(Ref<ElementGroup> group, float duration) const {
  // Unlike Appear, this doesn't set the opacity to 0 first: a group that is already opaque is just
  // switched on, with no fade to be seen.
  return Sequence(group)
      .Call([group] { group->Object().SetActive(true); })
      .Append(Fade(group, 1, duration));
}

Tween UIAnimations::FadeOut(Ref<ElementGroup> group, float duration) const {
  // Switched off only after the fade, since it would vanish at once otherwise. It is left at
  // opacity 0, from which FadeIn can start.
  return Sequence(group).Append(Fade(group, 0, duration)).Call([group] {
    group->Object().SetActive(false);
  });
}

Tween UIAnimations::AppearVertical(Ref<ElementGroup> group, float startY, float finalY,
                                   float duration) const {
  // Read when the method is called, not when the tween plays, so a later change of x is
  // overwritten. startY and finalY are offsets as they stand, not distances from the present one.
  float x = ElementOf(group).offset.x;
  return Appear(group, {x, startY}, {x, finalY}, duration);
}

Tween UIAnimations::AppearHorizontal(Ref<ElementGroup> group, float startX, float finalX,
                                     float duration) const {
  // As in AppearVertical, but here y is kept and the two x values are taken as they stand.
  float y = ElementOf(group).offset.y;
  return Appear(group, {startX, y}, {finalX, y}, duration);
}

Tween UIAnimations::DisappearVertical(Ref<ElementGroup> group, float startY, float finalY,
                                      float duration) const {
  // Here startY and finalY are added to the present offset, unlike in AppearVertical. With y at
  // 30, the values 0 and -50 move the group from 30 to -20, where it stays, so a second call would
  // count from -20.
  Vector2 place = ElementOf(group).offset;
  return Disappear(group, place + Vector2(0, startY), place + Vector2(0, finalY), duration);
}

Tween UIAnimations::DisappearHorizontal(Ref<ElementGroup> group, float startX, float finalX,
                                        float duration) const {
  // Both x values are distances from the present offset, and y stays as it is.
  Vector2 place = ElementOf(group).offset;
  return Disappear(group, place + Vector2(startX, 0), place + Vector2(finalX, 0), duration);
}

Tween UIAnimations::BouncyScaleIn(Ref<ElementGroup> group, float bounciness, float duration) const {
  // OutBack shoots past 1 before it settles there, further with a greater bounciness. The opacity
  // isn't touched, so a group left at 0 by FadeOut remains unseen.
  return Sequence(group)
      .Call([group] {
        group->Object().SetActive(true);
        SetScale(group, 0);
      })
      .Append(ScaleTo(group, 1, duration).SetEase(Ease::OutBack, bounciness));
}

Tween UIAnimations::BouncyScaleOut(Ref<ElementGroup> group, float bounciness,
                                   float duration) const {
  // InBack first swells a little beyond 1, then shrinks. The scale stays 0 afterwards, and Appear
  // and FadeIn don't restore it; BouncyScaleIn does.
  return Sequence(group)
      .Call([group] { SetScale(group, 1); })
      .Append(ScaleTo(group, 0, duration).SetEase(Ease::InBack, bounciness))
      .Call([group] { group->Object().SetActive(false); });
}

Tween UIAnimations::ResizeTo(const Ref<ElementGroup>& group, float from, float to, float duration,
                             Resize resize) const {
  // The common part of all resizing: `resize` decides which length is written. The callback sets
  // the first length, and the change starts from the same number and not from the present size.
  return Sequence(group)
      .Call([=] { resize(ElementOf(group), from); })
      .Append(_tweens.Change<float>(
          from, to, duration, [group, resize](float length) { resize(ElementOf(group), length); }));
}

Tween UIAnimations::ResizeHorizontal(Ref<ElementGroup> group, float startWidth, float finalWidth,
                                     float duration) const {
  // Writes the size of the element itself, while ResizeHorizontalLayout writes the width field of
  // the widget.
  return ResizeTo(group, startWidth, finalWidth, duration, SetWidth);
}

Tween UIAnimations::ResizeVertical(Ref<ElementGroup> group, float startHeight, float finalHeight,
                                   float duration) const {
  return ResizeTo(group, startHeight, finalHeight, duration,
                  [](Element& element, float height) { element.size.y = height; });
}

Tween UIAnimations::ResizeHorizontalLayout(Ref<ElementGroup> group, float startWidth,
                                           float finalWidth, float duration) const {
  return ResizeTo(group, startWidth, finalWidth, duration, [](Element& element, float width) {
    // The cast to a reference throws std::bad_cast if the element isn't a Widget, and it does so
    // when the tween plays, not when the method is called.
    dynamic_cast<Widget&>(element).width = width;
  });
}

Tween UIAnimations::ResizeVerticalLayout(Ref<ElementGroup> group, float startHeight,
                                         float finalHeight, float duration) const {
  return ResizeTo(group, startHeight, finalHeight, duration, [](Element& element, float height) {
    // Needs a Widget just as the horizontal one does.
    dynamic_cast<Widget&>(element).height = height;
  });
}

Tween UIAnimations::AppearResizingHorizontal(Ref<ElementGroup> group, float startWidth,
                                             float finalWidth, float duration) const {
  // Only the opacity is prepared here, since ResizeTo brings its own callback for the first width.
  // Fade and resize have the same duration and so end together.
  return Sequence(group)
      .Call([group] {
        group->Object().SetActive(true);
        group->opacity = 0;
      })
      .Append(Fade(group, 1, duration))
      .Join(ResizeTo(group, startWidth, finalWidth, duration, SetWidth));
}

Tween UIAnimations::DisappearResizingHorizontal(Ref<ElementGroup> group, float startWidth,
                                                float finalWidth, float duration) const {
  // The object goes off after both changes have ended. It keeps finalWidth and opacity 0, which
  // AppearResizingHorizontal sets anew.
  return Sequence(group)
      .Call([group] { group->opacity = 1; })
      .Append(Fade(group, 0, duration))
      .Join(ResizeTo(group, startWidth, finalWidth, duration, SetWidth))
      .Call([group] { group->Object().SetActive(false); });
}

}  // namespace ambervine::ui
