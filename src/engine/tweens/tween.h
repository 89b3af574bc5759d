#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/ref.h"
#include "engine/routines/routine.h"
#include "engine/tweens/ease.h"

namespace ambervine {

class Tweens;

/// A change over time, made by `Tweens`. This is only a handle: copy it freely, keep it past the
/// end. A tween starts by itself at the next update, unless it was put into a sequence before.
///
/// A sequence is a tween of tweens:
///
///     Tween show = _tweens->Sequence();
///     show.Append(fadeIn).Join(scaleUp).Call([this] { OnShown(); });
class Tween {
 public:
  Tween() = default;

  // Set up, before it starts.
  Tween& SetEase(Ease ease, float strength = 1.70158f);
  /// Repeats it; -1 for ever. With `yoyo`, every second time runs backwards.
  Tween& SetLoops(int count, bool yoyo = false);
  /// On real time it goes on while the game stands still. In a sequence, the sequence decides.
  Tween& OnRealTime();
  /// Names what it changes, for `Tweens::KillAllOf`. When the target goes, the tween is killed.
  template <class T>
  requires std::is_base_of_v<Referable, T> Tween& SetTarget(T* target) {
    return SetTarget(Ref<Referable>(target), target);
  }
  Tween& SetTarget(const void* target) { return SetTarget(nullptr, target); }

  // Build a sequence.
  /// Plays after everything before it.
  Tween& Append(const Tween& tween);
  /// Plays beside the last one that was appended.
  Tween& Join(const Tween& tween);
  Tween& Insert(double at, const Tween& tween);
  Tween& Wait(double seconds);
  Tween& Call(std::function<void()> action);
  Tween& CallAt(double at, std::function<void()> action);

  // Hear of it. Each may be given several times.
  Tween& OnStart(std::function<void()> action);
  Tween& OnUpdate(std::function<void()> action);
  Tween& OnComplete(std::function<void()> action);

  // Steer it.
  void Pause();
  void Resume();
  /// Stops it where it is; no call-back runs any more.
  void Kill();
  /// Jumps to its end and runs the call-backs on the way there.
  void Complete();

  /// Neither complete nor killed, also while paused or not started yet.
  bool IsActive() const;
  /// Active and not paused.
  bool IsPlaying() const;
  double Duration() const;  // of one loop

  /// Waits in a routine until it is complete or killed: co_await tween.End();
  Routine End() const;

  struct State;

 private:
  friend class Tweens;
  explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}
  Tween& SetTarget(Ref<Referable> life, const void* target);

  std::shared_ptr<State> _state;
};

}  // namespace ambervine
