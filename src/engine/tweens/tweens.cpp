/*
 * Owns the list of running tweens and moves each one on by the clock's step in `Update`. Every
 * factory ends in `Make`, which lists the state and returns a handle that shares it. Tweens that
 * have ended or joined a sequence leave the list at the end of an update.
 */
#include "engine/tweens/tweens.h"

#include <algorithm>

#include <glm/gtc/quaternion.hpp>

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/state.h"

namespace ambervine {

Color Blend(Color from, Color to, float part) {
  return {Blend(from.r, to.r, part), Blend(from.g, to.g, part), Blend(from.b, to.b, part),
          Blend(from.a, to.a, part)};
}

Quaternion Blend(Quaternion from, Quaternion to, float part) {
  // Keeps a unit rotation at every part and turns the shorter way, unlike a blend of the
  // components.
  return glm::slerp(from, to, part);
}

Tween Tweens::Make(double seconds, std::function<void(std::function<void(float)>&)> begin,
                   std::function<void(float)> apply) {
  auto state = std::make_shared<Tween::State>();
  state->duration = std::max(0.0, seconds);
  state->begin = std::move(begin);
  state->apply = std::move(apply);
  _tweens.push_back(state);
  return Tween(std::move(state));
}

Tween Tweens::Sequence() {
  Tween sequence = Make(0, nullptr, nullptr);
  sequence._state->isSequence = true;
  return sequence;
}

Tween Tweens::CallAfter(double seconds, std::function<void()> action) {
  // The wait gives the empty sequence its length, so the action lands at its end: after `Wait(2)`
  // it is placed at 2.
  return Sequence().Wait(seconds).Call(std::move(action));
}

namespace {

template <class T>
Tween ChangeLocal(Tweens& tweens, Ref<SceneObject> object, T Transform::*part, const T& to,
                  double seconds) {
  Tween tween = tweens.Change<T>([object, part] { return object->Local().*part; }, to, seconds,
                                 [object, part](T value) {
                                   // Reads the whole transform anew and replaces one part, so that
                                   // a `Move` and a `Turn` of one object can run side by side.
                                   Transform local = object->Local();
                                   local.*part = value;
                                   object->SetLocal(local);
                                 });
  // Ties the tween to the object's life, which `MoveTo` checks before it calls the getter or the
  // setter.
  return tween.SetTarget(object.Get());
}

}  // namespace

Tween Tweens::Move(Ref<SceneObject> object, const Vector3& to, double seconds) {
  return ChangeLocal(*this, object, &Transform::position, to, seconds);
}
Tween Tweens::Turn(Ref<SceneObject> object, const Quaternion& to, double seconds) {
  return ChangeLocal(*this, object, &Transform::rotation, to, seconds);
}
Tween Tweens::Scale(Ref<SceneObject> object, const Vector3& to, double seconds) {
  return ChangeLocal(*this, object, &Transform::scale, to, seconds);
}

void Tweens::KillAllOf(const void* target) {
  for (const auto& tween : _tweens) {
    tween->KillAllOf(target);
  }
}

void Tweens::CompleteAllOf(const void* target) {
  // The count is fixed first, since call-backs may add tweens. Unlike `KillAllOf`, this doesn't
  // search within sequences.
  for (std::size_t i = 0, count = _tweens.size(); i < count; ++i) {
    if (_tweens[i]->target == target) Tween(_tweens[i]).Complete();
  }
}

void Tweens::KillAll() {
  for (const auto& tween : _tweens) tween->Kill();
}

int Tweens::ActiveCount() const {
  return static_cast<int>(std::count_if(_tweens.begin(), _tweens.end(), [](const auto& tween) {
    return tween->isActive && !tween->isNested;
  }));
}

void Tweens::Update() {
  // Those that are made meanwhile start at the next update.
  for (std::size_t i = 0, count = _tweens.size(); i < count; ++i) {
    // Held by a copy, because a call-back that makes a tween may move the vector's storage.
    std::shared_ptr<Tween::State> tween = _tweens[i];
    // Nesting is checked here because a tween is listed when made, before it can join a sequence.
    if (!tween->isActive || tween->isPaused || tween->isNested) continue;
    double step = tween->isOnRealTime ? _clock.UnscaledDeltaTime() : _clock.DeltaTime();
    tween->MoveTo(tween->elapsed + step);
  }
  // Waits until after the loop, so that the indices hold. Nested states live on in the items of
  // their sequence.
  std::erase_if(_tweens, [](const auto& tween) { return !tween->isActive || tween->isNested; });
}

}  // namespace ambervine
