/*
 * Runs coroutines across frames. Each started one is a stack of handles of which only the
 * innermost is resumed: Start takes it to its first wait, and Run resumes it when IsDue says so.
 * Resume pushes awaited routines and pops ended ones until it meets a wait that takes time.
 * Stopped entries stay in `_running` until the end of a Run, so routines may start and stop others
 * while the list is walked.
 */
#include "engine/routines/routines.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace ambervine {

using Kind = detail::Wait::Kind;

/// A started routine: itself and, behind it, the routines that it awaits, innermost last.
struct RoutineHandle::Running {
  std::vector<Routine::Handle> stack;
  const void* owner = nullptr;
  std::int64_t waitsSinceFrame = 0;
  double waitsUntil = 0;
  bool isExecuting = false;
  bool isStopped = false;

  ~Running() { Unwind(); }
  // The innermost goes first, since it may refer to locals of those that await it. Each handle
  // leaves the stack before it is destroyed, so a Stop from a local's destructor can't destroy it
  // twice.
  void Unwind() {
    while (!stack.empty()) {
      Routine::Handle innermost = stack.back();
      stack.pop_back();
      innermost.destroy();
    }
  }
  void Stop() {
    isStopped = true;
    // A coroutine must not be destroyed while it runs; Resume unwinds it once it has suspended.
    if (!isExecuting) Unwind();
  }
};

bool RoutineHandle::IsRunning() const {
  auto running = _running.lock();
  return running && !running->isStopped;
}

void RoutineHandle::Stop() {
  if (auto running = _running.lock()) running->Stop();
}

Routine::promise_type::Awaiter Routine::promise_type::await_transform(
    const RoutineHandle& started) {
  // The condition must be trivially copyable, so the handle lives in a routine of its own.
  static constexpr auto untilEnd = [](RoutineHandle handle) -> Routine {
    // `handle` lives in the coroutine's frame, so its address holds across suspensions and is all
    // that the condition captures.
    const RoutineHandle* watched = &handle;
    co_await Until([watched] { return !watched->IsRunning(); });
  };
  return await_transform(untilEnd(started));
}

Routines::Routines(const Clock& clock) : _clock(clock) {}

Routines::~Routines() {
  StopAll();
}

RoutineHandle Routines::Start(Routine routine, const void* owner) {
  auto running = std::make_shared<Running>();
  running->stack.push_back(routine.Release());
  running->owner = owner;
  _running.push_back(running);
  // The entry is listed before this first step, so a StopAllOf called during the step finds it.
  Resume(*running);
  return RoutineHandle(running);
}

void Routines::StopAllOf(const void* owner) {
  for (std::size_t i = 0; i < _running.size(); ++i) {
    // Stop runs destructors that may start routines and grow the vector; hence the index and the
    // extra share.
    if (_running[i]->owner == owner) std::shared_ptr(_running[i])->Stop();
  }
}

void Routines::StopAll() {
  for (std::size_t i = 0; i < _running.size(); ++i) std::shared_ptr(_running[i])->Stop();
}

void Routines::RunFrame() {
  Run(false);
}

void Routines::RunEndOfFrame() {
  Run(true);
}

void Routines::Run(bool isEndOfFrame) {
  // Those that start meanwhile have had their first step.
  for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
    Running& running = *_running[i];
    if (running.isStopped || running.isExecuting || !IsDue(running, isEndOfFrame)) continue;
    std::shared_ptr<Running> lasting = _running[i];
    Resume(*lasting);
  }
  std::erase_if(_running, [](const auto& running) { return running->isStopped; });
}

bool Routines::IsDue(const Running& running, bool isEndOfFrame) const {
  const detail::Wait& wait = running.stack.back().promise().wait;
  if (isEndOfFrame) return wait.kind == Kind::EndOfFrame;
  switch (wait.kind) {
    case Kind::Frame:
      return _clock.FrameNumber() > running.waitsSinceFrame;
    case Kind::GameTime:
      // Seconds(0) begun in frame 10 thus goes on in frame 11.
      return _clock.FrameNumber() > running.waitsSinceFrame && _clock.Time() >= running.waitsUntil;
    case Kind::RealTime:
      return _clock.FrameNumber() > running.waitsSinceFrame &&
             _clock.RealTime() >= running.waitsUntil;
    case Kind::Condition: {
      try {
        return wait.IsConditionMet();
      } catch (...) {  // the routine gets the error
        // Being due makes Resume go on, and await_resume throws this inside the routine.
        running.stack.back().promise().error = std::current_exception();
        return true;
      }
    }
    case Kind::EndOfFrame:
    case Kind::Child:
      return false;
  }
  return false;
}

void Routines::Resume(Running& running) {
  running.isExecuting = true;
  while (!running.stack.empty() && !running.isStopped) {
    Routine::Handle innermost = running.stack.back();
    innermost.resume();
    auto& promise = innermost.promise();
    if (innermost.done()) {
      std::exception_ptr error = promise.error;
      running.stack.pop_back();
      innermost.destroy();
      if (running.stack.empty()) {
        if (error) Guarded("A routine", [&] { std::rethrow_exception(error); });
      } else {
        // With A awaiting B the stack is [A, B]; when B ends, A is resumed next and its
        // await_resume rethrows B's error, if there is one.
        running.stack.back().promise().error = error;
      }
    } else if (promise.wait.kind == Kind::Child) {
      // Pushed even after a Stop, so that Unwind destroys the child too.
      running.stack.push_back(std::exchange(promise.child, nullptr));
    } else {
      BeginWait(running);
      break;
    }
  }
  running.isExecuting = false;
  if (running.stack.empty()) running.isStopped = true;
  if (running.isStopped) running.Unwind();
}

void Routines::BeginWait(Running& running) {
  const detail::Wait& wait = running.stack.back().promise().wait;
  running.waitsSinceFrame = _clock.FrameNumber();
  // Seconds(2) begun at game time 5 is due at 7.
  running.waitsUntil =
      wait.time + (wait.kind == Kind::RealTime ? _clock.RealTime() : _clock.Time());
}

}  // namespace ambervine
