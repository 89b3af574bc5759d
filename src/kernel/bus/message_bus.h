#pragma once

#include <functional>
#include <unordered_map>

#include "engine/base/observable.h"
#include "engine/base/type_key.h"
#include "engine/container/container.h"

namespace ambervine::kernel {

/// Base of every event that travels on a message bus. Events are small records.
struct IMessageBusEvent {
  virtual ~IMessageBusEvent() = default;
};

/// Carries events from publishers to whoever subscribed to their type, at once and in the order of
/// subscription. Handlers may come and go meanwhile: an event reaches those that were subscribed
/// when it was published and still are. A handler that fails loses its subscription; the others
/// still run.
class IMessageBus {
 public:
  virtual ~IMessageBus() = default;

  /// Handles events of type E until the subscription ends.
  template <class E>
  [[nodiscard]] Subscription Subscribe(std::function<void(const E&)> handler) {
    return Subscribe(KeyOf<E>(), Untyped<E>(std::move(handler)));
  }
  template <class E>
  void Notify(const E& event) {
    Notify(KeyOf<E>(), event);
  }

 protected:
  using Handler = std::function<void(const IMessageBusEvent&)>;
  template <class E>
  static Handler Untyped(std::function<void(const E&)> handler) {
    return [handler = std::move(handler)](const IMessageBusEvent& event) {
      handler(static_cast<const E&>(event));
    };
  }
  friend class MessageBusController;
  virtual Subscription Subscribe(TypeKey event, Handler handler) = 0;
  virtual void Notify(TypeKey event, const IMessageBusEvent& data) = 0;
};

/// Subscribes to the local bus, or to the global one; what it publishes reaches both, the global
/// one first.
class IMessageBusGlobalSubscriber : public IMessageBus {
 public:
  template <class E>
  [[nodiscard]] Subscription SubscribeToGlobalBus(std::function<void(const E&)> handler) {
    return SubscribeToGlobalBus(KeyOf<E>(), Untyped<E>(std::move(handler)));
  }

 protected:
  virtual Subscription SubscribeToGlobalBus(TypeKey event, Handler handler) = 0;
};

class MessageBus final : public IMessageBus, public Disposable {
 public:
  /// Whether somebody handles events of type E.
  template <class E>
  bool Contains() const {
    auto found = _handlers.find(KeyOf<E>());
    return found != _handlers.end() && !found->second.IsEmpty();
  }
  /// How many types of event somebody handles.
  int Count() const;
  void Clear();
  /// Ends all subscriptions; later ones are ignored.
  void Dispose() override;

  using IMessageBus::Notify;
  using IMessageBus::Subscribe;

 protected:
  Subscription Subscribe(TypeKey event, Handler handler) override;
  void Notify(TypeKey event, const IMessageBusEvent& data) override;

 private:
  std::unordered_map<TypeKey, Signal<const IMessageBusEvent&>> _handlers;
  bool _isDisposed = false;
};

class MessageBusController final : public IMessageBusGlobalSubscriber, public Disposable {
 public:
  void ClearLocalBus() { _localBus->Dispose(); }
  void Dispose() override;

  using IMessageBus::Notify;
  using IMessageBus::Subscribe;
  using IMessageBusGlobalSubscriber::SubscribeToGlobalBus;

 protected:
  Subscription Subscribe(TypeKey event, Handler handler) override;
  Subscription SubscribeToGlobalBus(TypeKey event, Handler handler) override;
  void Notify(TypeKey event, const IMessageBusEvent& data) override;

 private:
  MessageBus _globalBus;
  Inject<MessageBus> _localBus;
};

struct DIMessageBusInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
