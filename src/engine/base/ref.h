#pragma once

#include <concepts>
#include <cstddef>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace ambervine {

/// Thrown when a reference that reads as none is used. The engine logs it and goes on with the
/// next call-back, so one lost object never ends the program.
class NoneError : public std::logic_error {
 public:
  using std::logic_error::logic_error;
};

[[noreturn]] void ThrowNone(const std::type_info& type);

namespace detail {
/// Outlives its object for as long as somebody refers to it. Not atomic: main thread only.
struct Life {
  int references = 1;
  bool alive = true;
  void Release() {
    if (--references == 0) delete this;
  }
};
}  // namespace detail

/// Base of everything that others may point at without owning it: scene objects, components, and
/// whatever else gives out `Ref`s. Its end turns every `Ref` to it into none.
class Referable {
 public:
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

 protected:
  Referable() = default;
  virtual ~Referable() {
    Forget();
    _life->Release();
  }

  /// Turns every `Ref` to this into none, ahead of the destructor.
  void Forget() { _life->alive = false; }

 private:
  template <class T>
  friend class Ref;
  detail::Life* _life = new detail::Life;
};

/// A checked reference: it reads as none once its target was destroyed, and using it then throws
/// `NoneError`. T may be an interface, as long as the object behind it is Referable.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : _target(target), _life(target ? Hold(AsReferable(target)._life) : nullptr) {}
  Ref(T& target) : Ref(&target) {}
  Ref(const Ref& other) : _target(other._target), _life(Hold(other._life)) {}
  Ref(Ref&& other) noexcept
      : _target(std::exchange(other._target, nullptr)),
        _life(std::exchange(other._life, nullptr)) {}
  /// A reference to a base of the target.
  template <class U>
  requires(std::convertible_to<U*, T*> && !std::same_as<U, T>) Ref(const Ref<U>& other)
      : _target(other._target), _life(Hold(other._life)) {}
  Ref& operator=(Ref other) noexcept {
    std::swap(_target, other._target);
    std::swap(_life, other._life);
    return *this;
  }
  ~Ref() {
    if (_life) _life->Release();
  }

  /// The target, or null when there is none (any more).
  T* Get() const { return _life && _life->alive ? _target : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return Checked(); }
  T& operator*() const { return *Checked(); }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  template <class U>
  friend class Ref;

  static detail::Life* Hold(detail::Life* life) {
    if (life) ++life->references;
    return life;
  }
  static const Referable& AsReferable(T* target) {
    if constexpr (std::is_base_of_v<Referable, T>) {
      return *target;
    } else {
      auto* referable = dynamic_cast<const Referable*>(target);
      if (!referable) ThrowNone(typeid(T));
      return *referable;
    }
  }
  T* Checked() const {
    T* target = Get();
    if (!target) ThrowNone(typeid(T));
    return target;
  }

  T* _target = nullptr;
  detail::Life* _life = nullptr;
};

}  // namespace ambervine
