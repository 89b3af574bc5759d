#pragma once

#include <string>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/container/inject.h"

namespace ambervine::kernel {
class Device;
}

namespace ambervine::core {

class AnalyticsJournal;
class IConsentInformation;
struct AnalyticsSettings;
struct AttributionSettings;

/// The game-analytics service: design, resource, business, error and ad events.
class GameMetricsAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void Initialize() override;
  void SetUserId(const std::string&) override {}
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override {}
  bool SendEvent(const IEvent& analyticsEvent) override;

  /// The letters of a resource's id, which is all that the service takes.
  static std::string GenerateValidResourceId(const std::string& id);

 private:
  void SendVideo(const VideoAdEvent& event);

  Inject<AnalyticsSettings> _analyticsSettings;
  Inject<AnalyticsJournal> _service;
};

/// The app-analytics service with its crash reporter. Refuses everything until it is initialised.
class AppAnalyticsProvider final : public IAnalyticsProvider {
 public:
  static constexpr const char* USER_ID_KEY = "UserId";

  bool IsInitialized() const { return _isInitialized; }
  /// Passes on what the player has consented to.
  void Initialize() override;
  void SetUserId(const std::string& userId) override;
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override {}
  /// Leaves out design events, which are too many.
  bool SendEvent(const IEvent& analyticsEvent) override;
  /// A design event that counts here all the same, by its name and parameters.
  bool SendWithParameters(const DesignEvent& event);

 private:
  bool SendEventString(const std::string& name);

  Inject<IConsentInformation> _consent;
  Inject<AnalyticsJournal> _service;
  bool _isInitialized = false;
};

/// A social network's app events.
class SocialAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void Initialize() override;
  void SetUserId(const std::string&) override {}
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override;
  bool SendEvent(const IEvent& analyticsEvent) override;

 private:
  Inject<AnalyticsSettings> _analyticsSettings;
  Inject<AnalyticsJournal> _service;
  bool _isInitialized = false;
};

/// Hears from the attribution service where the player has come from. All of it becomes a line.
class AttributionCallbackObject final {
 public:
  void onConversionDataSuccess(const std::string& conversionData);
  void onConversionDataFail(const std::string& error);
  /// The player has followed a link into the game.
  void onAppOpenAttribution(const std::string& attributionData);
  void onAppOpenAttributionFailure(const std::string& error);

 private:
  Inject<AnalyticsJournal> _service;
};

/// The attribution service: where installs come from, and what they bring.
class AttributionAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void Initialize() override;
  void SetUserId(const std::string& userId) override;
  void SetCurrencyCode(const std::string& currencyCode) override;
  void Resume() override {}
  bool SendEvent(const IEvent& analyticsEvent) override;

  // Each starts the service as a platform's application, with the player's consent.
  void SetupAndroid();
  void SetupiOS();
  /// Lets the service tell more of what it does.
  void SetupDebug();
  /// Begins to track; later calls do nothing.
  void StartAnalytics();
  /// The device's id at the service.
  std::string GetAttributionId() const;

 private:
  void Setup(const std::string& appId);

  Inject<AttributionSettings> _settings;
  Inject<AttributionCallbackObject> _callbacks;
  Inject<AnalyticsSettings> _analyticsSettings;
  Inject<AnalyticsJournal> _service;
  Inject<kernel::Device> _device;
  bool _initialized = false;
  bool _started = false;
};

/// Puts events into words for the developers' log.
class EditorAnalyticsProvider final : public IAnalyticsProvider {
 public:
  void Initialize() override {}
  void SetUserId(const std::string&) override {}
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override {}
  bool SendEvent(const IEvent& analyticsEvent) override;

  /// Empty for a kind that it has no words for.
  static std::string LineFor(const IEvent& analyticsEvent);
};

}  // namespace ambervine::core
