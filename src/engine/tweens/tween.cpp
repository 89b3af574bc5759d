/*
 * Plays tweens by carrying their shared state to a given time. `MoveTo` starts a tween, applies
 * its value and runs its call-backs; a sequence hands the time on through `RunSequence` and
 * `PlayPart` to its items, with `MoveTo` forwards and `ApplyAt` backwards. `isDone` marks what the
 * current loop has played, until `RewindItems` clears it. The methods of `Tween` are a thin layer
 * that does nothing on an empty handle.
 */
#include "engine/tweens/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/tweens/state.h"

namespace ambervine {

using State = Tween::State;

namespace {

// Goes by index and reads the size anew, as an added action may move the storage; it then runs in
// this same pass.
void CallEach(const std::vector<std::function<void()>>& actions) {
  for (std::size_t i = 0; i < actions.size(); ++i) {
    std::function<void()> action = actions[i];  // it may add others
    Guarded("The call-back of a tween", action);
  }
}

}  // namespace

void State::Kill() {
  isActive = false;
  // Tells a killed tween from a complete one: `RewindItems` revives only the latter.
  isKilled = true;
  for (const Item& item : items) {
    if (item.tween) item.tween->Kill();
  }
}

void State::KillAllOf(const void* killed) {
  // A match ends the search here, since `Kill` takes everything within along.
  if (target == killed) return Kill();
  for (const Item& item : items) {
    if (item.tween) item.tween->KillAllOf(killed);
  }
}

double State::TotalDuration() const {
  return loops < 0 ? INFINITY : duration * loops;
}

void State::MoveTo(double time) {
  if (!isActive) return;
  // `hasLife` tells a target that has gone from one that was never given. Such a tween ends
  // without `onComplete`.
  if (hasLife && !life) {
    isActive = false;
    return;
  }
  if (!isStarted) {
    isStarted = true;
    // Must come before the first `apply`, which it may replace. It runs once: a rewind leaves
    // `isStarted` set, so later loops keep the same start value.
    if (begin) Guarded("The start of a tween", [&] { begin(apply); });
    CallEach(onStart);
    if (!isActive) return;
  }
  double total = TotalDuration();
  double end = std::min(time, total);
  if (isSequence) {
    RunSequence(end);
  } else if (apply) {
    Guarded("The setter of a tween", [&] { apply(PartAt(end)); });
  }
  // Only now, because `RunSequence` still needs the old time to find the loop it left.
  elapsed = end;
  if (!isActive) return;
  CallEach(onUpdate);
  if (isActive && end >= total) {
    // Cleared before the call-backs, so that they see the tween as ended and can't complete it
    // again.
    isActive = false;
    CallEach(onComplete);
  }
}

/// Which of the loops this is, and the time within it. The very end belongs to the last loop.
std::pair<int, double> State::LoopAt(double time) const {
  // Without a duration there is nothing to divide by; it counts as the last loop.
  if (duration <= 0) return {loops < 0 ? 0 : loops - 1, 0};
  double loop = std::floor(time / duration);
  // With duration 2 and 3 loops, time 6 would be loop 3; capped to loop 2, it leaves 2 within, the
  // full length.
  if (loops > 0) loop = std::min(loop, static_cast<double>(loops - 1));
  return {static_cast<int>(loop), time - loop * duration};
}

float State::PartAt(double time) const {
  auto [loop, within] = LoopAt(time);
  double part = duration <= 0 ? 1 : std::min(within / duration, 1.0);
  if (isYoyo && loop % 2 == 1) part = 1 - part;
  return Evaluate(ease, static_cast<float>(part), strength);
}

void State::RunSequence(double time) {
  auto [loop, within] = LoopAt(time);
  int oldLoop = LoopAt(elapsed).first;
  // Whole loops that lie between are played to their end, so that no call-back is left out.
  for (; oldLoop < loop && isActive; ++oldLoop) {
    PlayPart(oldLoop, duration);
    // Otherwise the items would still be done and the next loop would skip them. From 0.9 to 2.1
    // with duration 1, loops 0 and 1 are played out and loop 2 goes to 0.1.
    RewindItems();
  }
  if (isActive) PlayPart(loop, within);
}

// Plays the items that are due by `to`. Plain actions run in both directions, but the call-backs
// of inner tweens only forwards.
void State::PlayPart(int loop, double to) {
  bool isBackwards = isYoyo && loop % 2 == 1;
  for (std::size_t n = 0; n < items.size() && isActive; ++n) {
    std::size_t index = isBackwards ? items.size() - 1 - n : n;
    double at = items[index].at;
    std::shared_ptr<State> tween = items[index].tween;
    double length = tween ? tween->TotalDuration() : 0;
    // Seen backwards, an item begins where it ended.
    double start = isBackwards ? duration - at - length : at;
    if (to < start || items[index].isDone) continue;
    // A call-back may add items, so none is held meanwhile.
    if (!tween) {
      items[index].isDone = true;
      std::function<void()> action = items[index].action;
      Guarded("The call-back of a tween", action);
    } else if (isBackwards) {
      items[index].isDone = to >= start + length;
      tween->ApplyAt(std::max(0.0, length - (to - start)));
    } else {
      tween->MoveTo(to - start);
      // Also true of an item that was killed or whose target has gone.
      items[index].isDone = !tween->isActive;
    }
  }
}

/// Sets the values of a moment, without any call-back.
void State::ApplyAt(double time) {
  if (isKilled || (hasLife && !life)) return;
  if (isSequence) {
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
      if (item->tween) {
        // The clamp holds an item at its start before its time and at its end afterwards.
        item->tween->ApplyAt(std::clamp(time - item->at, 0.0, item->tween->TotalDuration()));
      }
    }
  } else if (apply) {
    Guarded("The setter of a tween", [&] { apply(PartAt(time)); });
  }
}

void State::RewindItems() {
  for (Item& item : items) {
    // Killed items stay done, so that no loop brings them back.
    item.isDone = item.tween && item.tween->isKilled;
    if (!item.tween || item.isDone) continue;
    item.tween->isActive = true;
    item.tween->elapsed = 0;
    item.tween->RewindItems();
  }
}

Tween& Tween::SetEase(Ease ease, float strength) {
  if (_state) _state->ease = ease, _state->strength = strength;
  return *this;
}

Tween& Tween::SetLoops(int count, bool yoyo) {
  if (_state) _state->loops = count == 0 ? 1 : count, _state->isYoyo = yoyo;
  return *this;
}

Tween& Tween::OnRealTime() {
  if (_state) _state->isOnRealTime = true;
  return *this;
}

Tween& Tween::SetTarget(Ref<Referable> life, const void* target) {
  if (!_state) return *this;
  _state->hasLife = life != nullptr;
  _state->life = std::move(life);
  _state->target = target;
  return *this;
}

Tween& Tween::Append(const Tween& tween) {
  if (!_state) return *this;
  // Noted before `Insert` moves the end, for `Join`: appending 2 seconds to 3 leaves `lastAt` at 3
  // and the duration at 5.
  _state->lastAt = _state->duration;
  return Insert(_state->duration, tween);
}

Tween& Tween::Join(const Tween& tween) {
  return _state ? Insert(_state->lastAt, tween) : *this;
}

Tween& Tween::Insert(double at, const Tween& tween) {
  // A sequence within itself would recurse without end.
  if (!_state || !tween._state || tween._state == _state || !tween._state->isActive) return *this;
  // From here on `Tweens::Update` passes it over, and the sequence alone moves it.
  tween._state->isNested = true;
  // Measured once, so loops that are set on the inner tween later don't lengthen the sequence.
  double length = tween._state->TotalDuration();
  if (std::isinf(length)) {
    Log::Error("A tween without end can't be a part of a sequence");
    length = tween._state->duration;
    tween._state->loops = 1;
  }
  _state->AddItem({at, tween._state, {}});
  _state->duration = std::max(_state->duration, at + length);
  return *this;
}

Tween& Tween::Wait(double seconds) {
  if (!_state) return *this;
  // A `Join` after a wait therefore starts together with the wait.
  _state->lastAt = _state->duration;
  _state->duration += std::max(0.0, seconds);
  return *this;
}

Tween& Tween::Call(std::function<void()> action) {
  return _state ? CallAt(_state->duration, std::move(action)) : *this;
}

Tween& Tween::CallAt(double at, std::function<void()> action) {
  if (!_state) return *this;
  _state->AddItem({at, nullptr, std::move(action)});
  _state->duration = std::max(_state->duration, at);
  return *this;
}

Tween& Tween::OnStart(std::function<void()> action) {
  if (_state) _state->onStart.push_back(std::move(action));
  return *this;
}

Tween& Tween::OnUpdate(std::function<void()> action) {
  if (_state) _state->onUpdate.push_back(std::move(action));
  return *this;
}

Tween& Tween::OnComplete(std::function<void()> action) {
  if (_state) _state->onComplete.push_back(std::move(action));
  return *this;
}

void Tween::Pause() {
  if (_state) _state->isPaused = true;
}

void Tween::Resume() {
  if (_state) _state->isPaused = false;
}

void Tween::Kill() {
  if (_state) _state->Kill();
}

void Tween::Complete() {
  if (!IsActive() || _state->isCompleting) return;
  // Keeps the state alive even if a call-back drops this handle.
  std::shared_ptr<State> held = _state;
  // An endless tween ends with its current loop: at 2.5 with duration 1 that is loop 2, so 3
  // loops.
  if (held->loops < 0) held->loops = held->LoopAt(held->elapsed).first + 1;
  held->isCompleting = true;
  held->MoveTo(held->TotalDuration());
  held->isCompleting = false;
}

bool Tween::IsActive() const {
  return _state && _state->isActive;
}
bool Tween::IsPlaying() const {
  return IsActive() && !_state->isPaused;
}
double Tween::Duration() const {
  return _state ? _state->duration : 0;
}

namespace {
// Taken by value, so the coroutine keeps the state alive and the pointer stays valid across the
// wait.
Routine WaitForEnd(Tween tween) {
  const Tween* waited = &tween;
  co_await Until([waited] { return !waited->IsActive(); });
}
}  // namespace

Routine Tween::End() const {
  return WaitForEnd(*this);
}

}  // namespace ambervine
