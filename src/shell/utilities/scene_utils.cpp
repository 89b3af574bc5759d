/*
 * Plays animator states as routines that wait for their end, and finds or names objects by
 * recursion through the scene tree.
 */
#include "shell/utilities/scene_utils.h"

#include "engine/animation/animator.h"
#include "engine/base/random.h"
#include "engine/objects/scene_object.h"

namespace ambervine::shell {

namespace {

constexpr float kBlendPart = 0.2f;  // of the state that is left
constexpr float kWait = 0.2f;       // seconds

}  // namespace

Routine AnimatorUtils::PlayAnimationState(Ref<Animator> animator, std::string stateName) {
  if (!animator) co_return;
  // The fade grows with the state that is left: a length of 2 gives 0.2 * 2 = 0.4.
  animator->CrossFade(stateName, kBlendPart * animator->Current().length);
  co_await Seconds(kWait);
  // The routine was suspended, so the animator may be gone by now and has to be tested again.
  if (!animator) co_return;
  // During the blend the new state is still the next one, and afterwards the current one. A length
  // of 1.5 leaves 1.3 seconds to wait, as 0.2 have passed.
  float length = (animator->IsBlending() ? animator->Next() : animator->Current()).length;
  if (length > kWait) co_await Seconds(length - kWait);
}

Routine AnimatorUtils::PlayRandomStatesInLoop(Ref<Animator> animator,
                                              std::vector<std::string> stateNames, Random& random,
                                              std::function<bool()> check) {
  // The random source is held by reference and must outlive the routine.
  while (animator && !stateNames.empty()) {
    if (!check || check()) {
      co_await PlayAnimationState(animator, random.Pick(stateNames));
    } else {
      // Without this wait a check that says no would spin here and never give the frame back.
      co_await EndOfFrame();
    }
  }
}

Ref<SceneObject> TransformExtensions::FindChildRecursive(const SceneObject& parent,
                                                         const std::string& childName) {
  for (int i = 0; i < parent.ChildCount(); ++i) {
    Ref<SceneObject> child = parent.Child(i);
    if (child->Name() == childName) return child;
    if (Ref<SceneObject> found = FindChildRecursive(*child, childName)) return found;
  }
  return nullptr;
}

std::string TransformExtensions::GetPath(const SceneObject& current) {
  Ref<SceneObject> parent = current.Parent();
  return (parent ? GetPath(*parent) : "") + "/" + current.Name();
}

}  // namespace ambervine::shell
