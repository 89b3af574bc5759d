#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace ambervine {

/// Ends what it stands for (a subscription, say) when it is destroyed. Movable, may be empty.
class Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::function<void()> end) : _end(std::move(end)) {}
  Subscription(Subscription&& other) noexcept : _end(std::exchange(other._end, nullptr)) {}
  Subscription& operator=(Subscription&& other) noexcept {
    if (this != &other) {
      End();
      _end = std::exchange(other._end, nullptr);
    }
    return *this;
  }
  ~Subscription() { End(); }
  void End() {
    if (auto end = std::exchange(_end, nullptr)) end();
  }

 private:
  std::function<void()> _end;
};

/// A list of call-backs that may subscribe and unsubscribe while they are being called. A call-back
/// that is added during a call first hears the next one; one that is removed hears no more.
template <class... Args>
class Signal {
 public:
  using Handler = std::function<void(Args...)>;

  [[nodiscard]] Subscription Subscribe(Handler handler) {
    auto entry = std::make_shared<Handler>(std::move(handler));
    _state->push_back(entry);
    return Subscription([state = std::weak_ptr<List>(_state), weak = std::weak_ptr(entry)] {
      auto list = state.lock();
      auto held = weak.lock();
      if (!list || !held) return;
      *held = nullptr;
      std::erase(*list, held);
    });
  }

  void Notify(Args... args) const {
    Deliver([&](const Handler& handler) {
      handler(args...);
      return true;
    });
  }
  /// Hands each call-back to `call`, which answers whether it stays subscribed.
  template <class Call>
  void Deliver(Call call) const {
    const std::shared_ptr<List> state = _state;  // the signal may go meanwhile
    const List called = *state;
    for (const auto& entry : called) {
      Handler handler = *entry;
      if (!handler || call(handler)) continue;
      *entry = nullptr;
      std::erase(*state, entry);
    }
  }

  bool IsEmpty() const { return _state->empty(); }
  /// Ends all subscriptions.
  void Clear() {
    for (const auto& entry : *_state) *entry = nullptr;
    _state->clear();
  }

 private:
  using List = std::vector<std::shared_ptr<Handler>>;
  std::shared_ptr<List> _state = std::make_shared<List>();
};

/// A value that tells each subscriber its value at once and every later change. Setting an equal
/// value tells nobody.
template <class T>
class Observable {
 public:
  Observable() = default;
  explicit Observable(T value) : _value(std::move(value)) {}

  const T& Value() const { return _value; }
  void Set(T value) {
    if (value == _value) return;
    _value = std::move(value);
    _changed.Notify(_value);
  }

  [[nodiscard]] Subscription Subscribe(std::function<void(const T&)> handler) {
    handler(_value);
    return _changed.Subscribe(std::move(handler));
  }

 private:
  T _value{};
  Signal<const T&> _changed;
};

}  // namespace ambervine
