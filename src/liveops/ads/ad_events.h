#pragma once

#include <string>

#include "engine/container/inject.h"
#include "kernel/bus/message_bus.h"
#include "liveops/ads/ad_records.h"

namespace ambervine::core {
class AnalyticsJournal;
class IAnalyticsProvider;
}  // namespace ambervine::core

namespace ambervine::liveops {

class VideoAdSystem;

// What the application hears of rewarded videos.
struct StartedVideo : kernel::IMessageBusEvent {
  explicit StartedVideo(std::string type) : type(std::move(type)) {}
  std::string type;
};
struct FailedVideo : kernel::IMessageBusEvent {};
struct EndedVideo : kernel::IMessageBusEvent {};
struct RewardedVideo : kernel::IMessageBusEvent {};
struct OpenedVideo : kernel::IMessageBusEvent {};
struct ClosedVideo : kernel::IMessageBusEvent {
  explicit ClosedVideo(std::string type) : type(std::move(type)) {}
  std::string type;
};

/// Tells the analytics services what adverts have earned.
class AdRevenueEventsService final {
 public:
  /// `what` begins the line in the log: "Rewarded".
  void OnRevenuePaid(const std::string& what, const AdInfo& info);
  void LogRevenueEvents(const AdInfo& info);

 private:
  void SendAnalyticsSdkEvents(const AdInfo& info);
  void SendAttributionEvents(const AdInfo& info);
  void SendGameMetricsEvents(const AdInfo& info);

  Inject<core::AnalyticsJournal> _services;
};

/// Counts and reports what happens to rewarded videos.
class VideoAdRewardedEventsService final {
 public:
  void OnVideoLoadSuccess();
  void OnVideoLoadFailed(const AdErrorInfo& error);
  void OnVideoDisplayFailed(const AdErrorInfo& error);
  void OnVideoDisplayed(const AdInfo& info);
  void OnVideoRewardReceived(const AdInfo& info);
  /// The context says what the video was for.
  void OnVideoHidden(const AdInfo& info, const std::string& context, bool videoWasRewarded);

 private:
  void SendDesign(const char* name, const AdInfo& info);
  void SendFailure(const AdErrorInfo& error);

  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::IMessageBus> _messageBus;
  Inject<VideoAdSystem> _ads;
};

}  // namespace ambervine::liveops
