#include "kernel/bus/message_bus.h"

#include <algorithm>

namespace ambervine::kernel {

void MessageBus::State::Remove(TypeKey event, const Entry& entry) {
  auto found = handlers.find(event);
  if (found == handlers.end()) return;
  std::erase(found->second, entry);
  if (found->second.empty()) handlers.erase(found);
}

Subscription MessageBus::Subscribe(TypeKey event, Handler handler) {
  if (_state->isDisposed) return {};
  auto entry = std::make_shared<Handler>(std::move(handler));
  _state->handlers[event].push_back(entry);
  return Subscription([state = std::weak_ptr(_state), event, entry] {
    if (auto held = state.lock()) held->Remove(event, entry);
  });
}

void MessageBus::Notify(TypeKey event, const IMessageBusEvent& data) {
  std::shared_ptr<State> state = _state;  // a handler may end the bus
  auto found = state->handlers.find(event);
  if (found == state->handlers.end()) return;
  const std::vector<Entry> subscribed = found->second;
  for (const Entry& entry : subscribed) {
    try {
      (*entry)(data);
    } catch (...) {
      state->Remove(event, entry);
    }
  }
}

void MessageBus::Dispose() {
  Clear();
  _state->isDisposed = true;
}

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
