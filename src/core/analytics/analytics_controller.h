#pragma once

#include "core/analytics/analytics_provider.h"
#include "core/analytics/analytics_settings.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "kernel/boot/task.h"

namespace ambervine::core {

class AppAnalyticsProvider;
class AttributionAnalyticsProvider;
class EditorAnalyticsProvider;
class GameMetricsAnalyticsProvider;
class SocialAnalyticsProvider;

/// The provider that everybody sends to: it passes events on to the services.
class AnalyticsController final : public IAnalyticsProvider {
 public:
  /// Attribution has start-up tasks of its own.
  void Initialize() override;
  void SetUserId(const std::string& userId) override;
  void SetCurrencyCode(const std::string& currencyCode) override;
  void Resume() override;
  /// Design events go to the game's and the app's analytics only.
  bool SendEvent(const IEvent& analyticsEvent) override;

 private:
  template <class Action>
  void ForAll(const Action& action);

  Inject<GameMetricsAnalyticsProvider> GameMetricsAnalytics;
  Inject<SocialAnalyticsProvider> SocialAnalytics;
  Inject<AttributionAnalyticsProvider> AttributionAnalytics;
  Inject<AppAnalyticsProvider> AppAnalytics;
  Inject<EditorAnalyticsProvider> EditorAnalytics;
  Inject<AnalyticsSettings> _analyticsSettings;
};

/// Starts the services, and tells them whenever the game comes back from a pause.
class TaskInitAnalytics final : public kernel::Task {
 public:
  void DoStart() override;
  void OnPause(bool isPaused) override;

 private:
  Inject<IAnalyticsProvider> _analyticsProvider;
};

struct DIAnalyticsControllerInstaller {
  AnalyticsSettings analyticsSettings;
  AttributionSettings attributionSettings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::core
