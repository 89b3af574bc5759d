#pragma once

#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/observable.h"

namespace ambervine::ui {

class Button;

/// Listens without a thought of the end: what `Listen` begins in `SubscribeToEventsInternal` ends
/// when it unsubscribes; what it begins elsewhere, such as in `InitializeInternal` or for a list's
/// new entries, ends with the subscriber.
class EventSubscriber {
 public:
  virtual ~EventSubscriber() = default;
  bool IsSubscribedToEvents() const { return _isSubscribedToEvents; }
  void SubscribeToEvents();
  void UnSubscribeToEvents();

 protected:
  /// What all of a kind listen to, before what is special about one.
  virtual void SubscribeToCommonEvents() {}
  virtual void SubscribeToEventsInternal() {}
  /// For what has to be told of the end.
  virtual void UnSubscribeToEventsInternal() {}

  /// To its clicks.
  void Listen(Button& button, std::function<void()> act);
  template <class... Args>
  void Listen(Signal<Args...>& signal, std::type_identity_t<std::function<void(Args...)>> act) {
    Keep(signal.Subscribe(std::move(act)));
  }

 private:
  void Keep(Subscription subscription);

  std::vector<Subscription> _untilUnsubscribed, _untilTheEnd;
  bool _isSubscribing = false;
  bool _isSubscribedToEvents = false;
};

}  // namespace ambervine::ui
