#pragma once

#include <string>

namespace ambervine::core {

struct IEvent;

/// Where analytics events go. Senders hold the one that is bound, which passes them on to the
/// others.
class IAnalyticsProvider {
 public:
  virtual ~IAnalyticsProvider() = default;
  virtual void Initialize() = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetCurrencyCode(const std::string& currencyCode) = 0;
  virtual void Resume() = 0;
  /// Whether the event was handled or may be ignored; false when a provider refused or failed it.
  virtual bool SendEvent(const IEvent& analyticsEvent) = 0;
};

}  // namespace ambervine::core
