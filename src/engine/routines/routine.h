#pragma once

#include <concepts>
#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

namespace ambervine {

class Routines;
class RoutineHandle;

/// Work that waits across frames. Write it as a function that returns `Routine` and use `co_await`
/// on the waits below; run it with `Component::StartRoutine` or `Routines::Start`.
///
///     Routine Door::OpenSlowly(float seconds) {
///       co_await Seconds(seconds);
///       co_await Until([this] { return _isUnlocked; });
///       co_await PlaySound();   // another routine; ends with this one
///     }
///
/// Parameters are taken by value, since they must last as long as the routine. A routine is never a
/// lambda with captures: the lambda would be gone when the routine goes on.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  explicit Routine(Handle handle) : _handle(handle) {}
  Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(_handle, other._handle);
    return *this;
  }
  ~Routine() {
    if (_handle) _handle.destroy();
  }
  Handle Release() { return std::exchange(_handle, nullptr); }

 private:
  Handle _handle;
};

namespace detail {

/// What a suspended routine waits for. Trivially copyable, since the compiler may copy a temporary
/// of a `co_await` expression byte by byte.
struct Wait {
  enum class Kind : std::uint8_t { Frame, EndOfFrame, GameTime, RealTime, Condition, Child };
  Kind kind = Kind::Frame;
  double time = 0;
  bool (*test)(const void* condition) = nullptr;
  alignas(std::max_align_t) std::byte condition[48] = {};

  bool IsConditionMet() const { return test(condition); }
};

}  // namespace detail

/// Goes on in the next frame, after its updates.
class NextFrame : public detail::Wait {
 public:
  NextFrame() { kind = Kind::Frame; }
};

/// Goes on when this frame has been drawn.
class EndOfFrame : public detail::Wait {
 public:
  EndOfFrame() { kind = Kind::EndOfFrame; }
};

/// Goes on after so many seconds of game time, but not before the next frame.
class Seconds : public detail::Wait {
 public:
  explicit Seconds(double seconds) {
    kind = Kind::GameTime;
    time = seconds;
  }
};

/// Goes on after so many seconds of real time, also while the game stands still.
class RealSeconds : public detail::Wait {
 public:
  explicit RealSeconds(double seconds) {
    kind = Kind::RealTime;
    time = seconds;
  }
};

/// Goes on when the condition holds: at once, or in the first frame in which it does. It may
/// capture pointers and numbers only.
class Until : public detail::Wait {
 public:
  template <std::predicate Condition>
  explicit Until(Condition until) {
    static_assert(std::is_trivially_copyable_v<Condition>,
                  "Capture pointers and numbers; keep what owns memory in the routine");
    static_assert(sizeof(Condition) <= sizeof(condition), "This condition captures too much");
    kind = Kind::Condition;
    test = [](const void* stored) {
      return static_cast<bool>((*const_cast<Condition*>(static_cast<const Condition*>(stored)))());
    };
    std::memcpy(condition, &until, sizeof(until));
  }
};

/// Refers to a started routine without keeping it. Stopping one that has ended does nothing.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsRunning() const;
  /// Ends the routine and what it awaits; its local objects are destroyed. When it is the one that
  /// runs right now, it ends at its next wait.
  void Stop();

 private:
  friend class Routines;
  friend struct Routine::promise_type;
  struct Running;
  explicit RoutineHandle(std::weak_ptr<Running> running) : _running(std::move(running)) {}
  std::weak_ptr<Running> _running;
};

struct Routine::promise_type {
  detail::Wait wait;
  Handle child;  // a routine that this one just began to await
  std::exception_ptr error;

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  /// Suspends unless there is nothing to wait for; passes on the error of an awaited routine.
  struct Awaiter {
    promise_type* promise;
    bool isReady;
    bool await_ready() const noexcept { return isReady; }
    void await_suspend(Handle) const noexcept {}
    void await_resume() const {
      if (promise->error) std::rethrow_exception(std::exchange(promise->error, nullptr));
    }
  };
  template <std::derived_from<detail::Wait> W>
  Awaiter await_transform(const W& wanted) {
    wait = wanted;
    return {this, wait.kind == detail::Wait::Kind::Condition && wait.IsConditionMet()};
  }
  Awaiter await_transform(Routine&& awaited) {
    wait.kind = detail::Wait::Kind::Child;
    child = awaited.Release();
    return {this, !child};
  }
  /// Waits for a routine that was started on its own; stopping this one leaves that one running.
  Awaiter await_transform(const RoutineHandle& started);
};

}  // namespace ambervine
