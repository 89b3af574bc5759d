#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Animator;
class Random;
class SceneObject;
}  // namespace ambervine

namespace ambervine::shell {

struct AnimatorUtils {
  /// Blends to a state and waits until it has played.
  static Routine PlayAnimationState(Ref<Animator> animator, std::string stateName);
  /// Plays one after the other for as long as the check allows it, until its owner stops it.
  static Routine PlayRandomStatesInLoop(Ref<Animator> animator, std::vector<std::string> stateNames,
                                        Random& random, std::function<bool()> check = nullptr);
};

struct TransformExtensions {
  /// The first one of that name below an object, children before their next siblings.
  static Ref<SceneObject> FindChildRecursive(const SceneObject& parent,
                                             const std::string& childName);
  /// "/City/Zone/Seat"
  static std::string GetPath(const SceneObject& current);
};

}  // namespace ambervine::shell
