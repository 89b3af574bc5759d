#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/base/type_key.h"
#include "engine/container/binding_id.h"

namespace ambervine {

class Container;

/// Thrown when a service is used that nobody bound.
class MissingBinding : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

enum class Need { Required, Optional };

namespace detail {

/// One look-up that an object will make: what it wants, under which id, for whom.
class Dependency {
 public:
  Dependency(TypeKey wanted, BindingId id, Need need);
  Dependency(const Dependency&) = delete;
  Dependency& operator=(const Dependency&) = delete;

  void* Get() const { return _found ? _found : Find(); }
  void* GetRequired() const { return _found ? _found : FindRequired(); }

  TypeKey wanted;
  TypeKey consumer;
  BindingId id;
  Need need;

 private:
  void* Find() const;
  void* FindRequired() const;
  Container* _container;
  mutable void* _found = nullptr;
};

/// All listeners of one type; found on first use.
class ListenersOfType {
 public:
  explicit ListenersOfType(TypeKey type);
  const std::vector<void*>& All() const;

 private:
  TypeKey _type;
  Container* _container;
  mutable std::vector<void*> _found;
};

/// The container of the object under construction; throws where there is none.
Container& ContainerUnderConstruction();

}  // namespace detail

/// A service that this object uses. Declared as a member and found on first use, so services may
/// refer to each other in circles. Not usable inside constructors. T may be only declared.
///
///     Inject<IBank> _bank;
///     Inject<IPool> _cars{"cars"};                    // bound under an id
///     Inject<ISounds> _sounds{Need::Optional};        // if (_sounds) _sounds->Play(...)
template <class T>
class Inject {
 public:
  explicit Inject(BindingId id = {}, Need need = Need::Required)
      : _dependency(KeyOf<T>(), std::move(id), need) {}
  explicit Inject(Need need) : Inject(BindingId(), need) {}

  /// The service, or null when nothing is bound.
  T* Get() const { return static_cast<T*>(_dependency.Get()); }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return static_cast<T*>(_dependency.GetRequired()); }
  T& operator*() const { return *operator->(); }

 private:
  detail::Dependency _dependency;
};

/// Everybody who was bound with `Container::Listener` to hear of these events; maybe nobody. A
/// member like `Inject`.
///
///     Listeners<ICurrencyEventsListener> _listeners;
///     _listeners.Tell(&ICurrencyEventsListener::OnCurrencyAdded, id, amount);
template <class T>
class Listeners {
 public:
  Listeners() : _all(KeyOf<T>()) {}

  template <class... Parameters, class... Args>
  void Tell(void (T::*event)(Parameters...), const Args&... args) const {
    for (void* listener : _all.All()) (static_cast<T*>(listener)->*event)(args...);
  }

 private:
  detail::ListenersOfType _all;
};

}  // namespace ambervine
