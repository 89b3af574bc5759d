/*
 * Declares the listener that stands between the message bus and analytics. It is driven by events
 * alone: nothing calls its handlers directly, and it reports from Initialize until Dispose.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/container/container.h"
#include "kernel/server/call_events.h"

namespace ambervine::kernel {

class AssertionSystem;

/// Reports every request, every reply and every failure to analytics, by route.
class WebCallJsonEngineEventsHandler final : public Initializable, public Disposable {
 public:
  void Initialize() override;
  void Dispose() override { _subscriptions.clear(); }

 private:
  void OnCallStarted(const CallStartedEvent& event);
  void OnCallSuccess(const CallSuccessEvent& event);
  void OnCallServerError(const CallServerErrorEvent& event);
  void OnCallClientError(const CallClientErrorEvent& event);
  void OnProxyErrorEvent(const CallProxyErrorEvent& event);

  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
  Inject<AssertionSystem> _assertion;
  // The subscribed functions hold a plain pointer to this object, so the subscriptions must be
  // dropped before it goes; Dispose does so.
  std::vector<Subscription> _subscriptions;
};

}  // namespace ambervine::kernel
