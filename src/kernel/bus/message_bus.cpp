/*
 * Keeps one signal of handlers per event type and finds it by the type's key on each publish. The
 * controller stands in front of two such buses, its own global one and an injected local one:
 * subscribing picks one of them, publishing goes through both.
 */
#include "kernel/bus/message_bus.h"

#include <algorithm>

namespace ambervine::kernel {

Subscription MessageBus::Subscribe(TypeKey event, Handler handler) {
  return _isDisposed ? Subscription() : _handlers[event].Subscribe(std::move(handler));
}

void MessageBus::Notify(TypeKey event, const IMessageBusEvent& data) {
  auto found = _handlers.find(event);
  if (found == _handlers.end()) return;
  // An exception ends here as false, which marks the handler as failed, so neither the publisher
  // nor the remaining handlers see it.
  found->second.Deliver([&data](const Handler& handler) {
    try {
      handler(data);
      return true;
    } catch (...) {
      return false;
    }
  });
}

int MessageBus::Count() const {
  return static_cast<int>(std::count_if(_handlers.begin(), _handlers.end(),
                                        [](const auto& event) { return !event.second.IsEmpty(); }));
}

void MessageBus::Clear() {
  for (auto& [event, handlers] : _handlers) handlers.Clear();
}

void MessageBus::Dispose() {
  Clear();
  _isDisposed = true;
}

// The cast is needed because MessageBus keeps this overload protected; through IMessageBus, which
// names the controller a friend, it can be called.
Subscription MessageBusController::Subscribe(TypeKey event, Handler handler) {
  return static_cast<IMessageBus&>(*_localBus).Subscribe(event, std::move(handler));
}

Subscription MessageBusController::SubscribeToGlobalBus(TypeKey event, Handler handler) {
  return static_cast<IMessageBus&>(_globalBus).Subscribe(event, std::move(handler));
}

void MessageBusController::Notify(TypeKey event, const IMessageBusEvent& data) {
  static_cast<IMessageBus&>(_globalBus).Notify(event, data);
  static_cast<IMessageBus&>(*_localBus).Notify(event, data);
}

void MessageBusController::Dispose() {
  _globalBus.Dispose();
  _localBus->Dispose();
}

void DIMessageBusInstaller::InstallBindings(Container& container) const {
  container.Single<MessageBus, MessageBus, IMessageBus>();
  container.Single<MessageBusController, IMessageBusGlobalSubscriber>();
}

}  // namespace ambervine::kernel
