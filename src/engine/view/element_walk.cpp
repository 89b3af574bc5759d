/*
 * Lists the elements to be seen, from the lowest to the topmost, with their place, clip and
 * opacity. `FindRoots` collects the outermost elements of all scenes, which are sorted by `order`
 * and then walked one by one, each child inheriting what its parents pass down. `TopmostAt`
 * searches such a list from its end.
 */
#include "engine/view/element_walk.h"

#include <algorithm>

#include "engine/objects/scenes.h"

namespace ambervine {

std::vector<SeenElement> ElementWalk::Through(const Scenes& scenes, const Vector2& screenSize,
                                              Purpose purpose) {
  ElementWalk walk({{0, 0}, screenSize}, purpose);
  SeenElement outside{nullptr, walk._screen, 1, {0, 0}, 1, walk._screen, true, true};
  for (const auto& scene : scenes.All()) {
    for (int i = 0; i < scene->RootCount(); ++i) walk.FindRoots(*scene->Root(i), outside);
  }
  // Stable, so that roots of equal order keep the order of the tree.
  std::stable_sort(walk._roots.begin(), walk._roots.end(), [](const Root& a, const Root& b) {
    return a.object->GetElement()->order < b.object->GetElement()->order;
  });
  for (Root& root : walk._roots) {
    root.outside.root = root.object;
    walk.Walk(*root.object, root.outside);
    // Lifted elements come after all others of their root, but still before the next root.
    walk._seen.insert(walk._seen.end(), walk._lifted.begin(), walk._lifted.end());
    walk._lifted.clear();
  }
  return std::move(walk._seen);
}

const SeenElement* ElementWalk::TopmostAt(const std::vector<SeenElement>& seen,
                                          const Vector2& point) {
  auto found = std::find_if(seen.rbegin(), seen.rend(), [&](const SeenElement& one) {
    // Whether it is interactable isn't asked: such an element still stops the touch.
    return one.isTouchable && one.element->CatchesPointers() && one.OnScreen().Contains(point) &&
           one.clip.Contains(point);
  });
  return found == seen.rend() ? nullptr : &*found;
}

void ElementWalk::EnterGroup(const SceneObject& object, SeenElement& outside) {
  const ElementGroup* group = object.GetElementGroup();
  if (!group) return;
  // Opacities multiply, 0.5 within 0.5 giving 0.25, and a switch that is off stays off for all
  // inside.
  outside.opacity *= group->opacity;
  outside.isTouchable &= group->blocksPointers;
  outside.isInteractable &= group->isInteractable;
}

void ElementWalk::FindRoots(const SceneObject& object, const SeenElement& outside) {
  if (!object.IsActiveInTree() || object.IsDoomed()) return;
  if (object.GetElement()) {
    // Its own group is left to `Walk`, or it would count twice. Elements further inside belong to
    // this root.
    _roots.push_back({&object, outside});
    return;
  }
  if (object._children.empty()) return;  // as most of a city
  if (object.GetElementGroup()) {
    SeenElement inside = outside;
    EnterGroup(object, inside);
    for (const auto& child : object._children) FindRoots(*child, inside);
  } else {
    for (const auto& child : object._children) FindRoots(*child, outside);
  }
}

void ElementWalk::Walk(const SceneObject& object, SeenElement outside) {
  if (!object.IsActive() || object.IsDoomed()) return;
  EnterGroup(object, outside);
  // Nothing inside can become visible again, so the whole branch is left out, for touches too.
  if (outside.opacity <= 0) return;
  Element* element = object.GetElement();
  bool isLifted = element && element->isLifted;
  // A disabled element isn't listed, but its children are still walked, within the rectangle
  // around it.
  if (element && element->IsEnabled()) {
    SeenElement seen = outside;
    seen.element = element;
    seen.rect = element->RectIn(outside.rect);
    float scale = object.Local().scale.x;
    if (_purpose == Purpose::Draw) scale *= element->shrunkTo;
    seen.shift += (seen.rect.position + seen.rect.size * element->pivot) * seen.zoom * (1 - scale);
    seen.zoom *= scale;
    if (isLifted) {
      seen.clip = _screen;
      seen.opening = SeenElement().opening;
    }
    (isLifted || _liftedDepth > 0 ? _lifted : _seen).push_back(seen);
    outside = seen;
    outside.rect.position += element->contentOffset;
    if (element->clipsChildren) {
      // Cuts only what is inside, not the element itself.
      outside.clip = seen.clip.Overlap(seen.OnScreen());
      outside.opening = seen.opening.Overlap(seen.OnScreen());
    }
  }
  // A depth rather than a switch, since lifted elements may stand within each other; all inside
  // them is lifted along.
  _liftedDepth += isLifted;
  for (const auto& child : object._children) Walk(*child, outside);
  _liftedDepth -= isLifted;
}

}  // namespace ambervine
