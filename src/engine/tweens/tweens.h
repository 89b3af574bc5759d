#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/tweens/tween.h"

namespace ambervine {

class Clock;
class SceneObject;

inline float Blend(float from, float to, float part) {
  return from + (to - from) * part;
}
inline double Blend(double from, double to, float part) {
  return from + (to - from) * part;
}
inline Vector2 Blend(Vector2 from, Vector2 to, float part) {
  return from + (to - from) * part;
}
inline Vector3 Blend(Vector3 from, Vector3 to, float part) {
  return from + (to - from) * part;
}
Color Blend(Color from, Color to, float part);
Quaternion Blend(Quaternion from, Quaternion to, float part);

/// Makes and runs the tweens of one engine.
class Tweens {
 public:
  explicit Tweens(const Clock& clock) : _clock(clock) {}

  /// Hands the setter every value on the way from one to the other.
  template <class T>
  Tween Change(T from, T to, double seconds, std::function<void(T)> set) {
    return Make(seconds, nullptr,
                [from, to, set = std::move(set)](float part) { set(Blend(from, to, part)); });
  }
  /// The same from the value that it has when the tween starts.
  template <class T>
  Tween Change(std::function<T()> get, T to, double seconds, std::function<void(T)> set) {
    return Make(
        seconds,
        [get = std::move(get), to, set = std::move(set)](std::function<void(float)>& apply) {
          apply = [from = get(), to, set](float part) { set(Blend(from, to, part)); };
        },
        nullptr);
  }
  /// An empty sequence, to be filled by `Append` and its like.
  Tween Sequence();
  /// Calls the action after so many seconds.
  Tween CallAfter(double seconds, std::function<void()> action);

  // The place of a scene object, relative to its parent.
  Tween Move(Ref<SceneObject> object, const Vector3& to, double seconds);
  Tween Turn(Ref<SceneObject> object, const Quaternion& to, double seconds);
  Tween Scale(Ref<SceneObject> object, const Vector3& to, double seconds);

  /// Kills all tweens that have this target.
  void KillAllOf(const void* target);
  /// Completes them.
  void CompleteAllOf(const void* target);
  void KillAll();
  int ActiveCount() const;

  void Update();

 private:
  /// `begin` runs when the tween starts and may replace what is applied from then on.
  Tween Make(double seconds, std::function<void(std::function<void(float)>&)> begin,
             std::function<void(float)> apply);

  const Clock& _clock;
  std::vector<std::shared_ptr<Tween::State>> _tweens;
};

}  // namespace ambervine
