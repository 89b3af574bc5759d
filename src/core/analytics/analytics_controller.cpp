/*
 * Spreads each analytics call over the services and binds them all in the container.
 * TaskInitAnalytics initialises whatever is bound as IAnalyticsProvider, which the installer makes
 * the AnalyticsController, and passes on each return from a pause. User id, currency and resume go
 * to every provider through ForAll, while SendEvent picks the receivers by the kind of event.
 */
#include "core/analytics/analytics_controller.h"

#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/consent.h"

namespace ambervine::core {

// Action is called with five different types, so it must take each of them; the callers here do so
// by taking the interface.
template <class Action>
void AnalyticsController::ForAll(const Action& action) {
  action(*GameMetricsAnalytics);
  action(*SocialAnalytics);
  action(*AttributionAnalytics);
  action(*AppAnalytics);
  action(*EditorAnalytics);
}

void AnalyticsController::Initialize() {
  GameMetricsAnalytics->Initialize();
  SocialAnalytics->Initialize();
  AppAnalytics->Initialize();
  EditorAnalytics->Initialize();
}

void AnalyticsController::SetUserId(const std::string& userId) {
  ForAll([&](IAnalyticsProvider& provider) { provider.SetUserId(userId); });
}

void AnalyticsController::SetCurrencyCode(const std::string& currencyCode) {
  ForAll([&](IAnalyticsProvider& provider) { provider.SetCurrencyCode(currencyCode); });
}

void AnalyticsController::Resume() {
  ForAll([&](IAnalyticsProvider& provider) { provider.Resume(); });
}

bool AnalyticsController::SendEvent(const IEvent& analyticsEvent) {
  // Switched off counts as handled, so the sender doesn't take it for a failure.
  if (!_analyticsSettings->areAnalyticsEnabled()) return true;
  // This answer doesn't count towards the result.
  GameMetricsAnalytics->SendEvent(analyticsEvent);
  bool isSent = AppAnalytics->SendEvent(analyticsEvent);
  if (dynamic_cast<const DesignEvent*>(&analyticsEvent)) return isSent;
  // Both answers are fetched before they are joined. Within one && chain a refusal by the first
  // would keep the event from the next. If only the app's analytics refuse, the other two still
  // get it and the result is false.
  bool isSocial = SocialAnalytics->SendEvent(analyticsEvent);
  bool isAttributed = AttributionAnalytics->SendEvent(analyticsEvent);
  return isSent && isSocial && isAttributed;
}

void TaskInitAnalytics::DoStart() {
  dontRunAgain = true;
  _analyticsProvider->Initialize();
  Complete();
}

void TaskInitAnalytics::OnPause(bool isPaused) {
  if (!isPaused) _analyticsProvider->Resume();
}

void DIAnalyticsControllerInstaller::InstallBindings(Container& container) const {
  container.Single<AnalyticsJournal>();
  container.Single<DesktopConsentInformation, IConsentInformation>();
  container.Single<GameMetricsAnalyticsProvider>();
  container.Single<SocialAnalyticsProvider>();
  container.Single<AttributionAnalyticsProvider>();
  container.Single<AttributionCallbackObject>();
  container.Keep(attributionSettings);
  container.Single<AppAnalyticsProvider>();
  container.Single<EditorAnalyticsProvider>();
  // The only one bound as IAnalyticsProvider too; the services go by their own types, so whoever
  // asks for the interface gets the controller.
  container.Single<AnalyticsController, AnalyticsController, IAnalyticsProvider>();
  container.Keep(analyticsSettings);
}

}  // namespace ambervine::core
