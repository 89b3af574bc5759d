/*
 * Turns what happens to adverts into reports. Revenue passes through one gate, which an advert's
 * own flag can close, and then goes to three services in turn, each with its own field names. The
 * call-backs of a rewarded video follow it from loading to hiding: from display on, each sends a
 * design event first and then a bus message. The end of a video decides between a cancelled and a
 * watched one, and here only a watched one moves the counters of VideoAdSystem. The two classes
 * hold nothing but injected services, so no call depends on state kept here.
 */
#include "liveops/ads/ad_events.h"

#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "liveops/ads/video_ad_system.h"

namespace ambervine::liveops {

using core::DesignEvent;
using core::VideoAdEvent;

// What adverts earn

void AdRevenueEventsService::OnRevenuePaid(const std::string& what, const AdInfo& info) {
  Log::Info("#Video# " + what + " revenue paid: " + info.ToString());
  LogRevenueEvents(info);
}

// The flag is tested here and not in OnRevenuePaid, so an ignored advert still leaves its line in
// the log, and callers who come straight here are filtered as well.
void AdRevenueEventsService::LogRevenueEvents(const AdInfo& info) {
  if (info.IgnoreForAnalytics) return;
  SendAnalyticsSdkEvents(info);
  SendAttributionEvents(info);
  SendGameMetricsEvents(info);
}

void AdRevenueEventsService::SendAnalyticsSdkEvents(const AdInfo& info) {
  constexpr const char* kService = "app-analytics";
  // Made into text once, so that both events below carry exactly the same figure. Each has the
  // whole revenue: a sum over both names would count the advert twice.
  std::string revenue = ToJson(info.Revenue);
  Log::Info("#Video# Sending ad_watch");
  _services->Write(kService, "ad_watch",
                   {{"currency", "USD"},
                    {"value", revenue},
                    {"source", info.RevenuePrecision},
                    {"aclid", info.NetworkName}});
  Log::Info("#Video# Sending ad_impression");
  _services->Write(kService, "ad_impression",
                   {{"ad_platform", info.AdProviderId},
                    {"ad_source", info.NetworkName},
                    {"ad_unit_name", info.AdUnitIdentifier},
                    {"ad_format", info.AdFormat},
                    {"currency", "USD"},
                    {"value", revenue}});
}

void AdRevenueEventsService::SendAttributionEvents(const AdInfo& info) {
  // As the attribution service numbers them.
  constexpr const char *kThisMediation = "3", *kCustomMediation = "12";
  // Compares the text, upper and lower case included. An info that keeps its default id,
  // "mediationsdk", is sent as "3"; any other id, even "MediationSdk", is sent as "12".
  bool isOurs = info.AdProviderId == AdInfo::PROVIDER;
  Log::Info("#Video# Sending the revenue to the attribution service");
  _services->Write("attribution", "ad_revenue",
                   {{"monetization_network", info.NetworkName},
                    {"mediation_network", isOurs ? kThisMediation : kCustomMediation},
                    {"revenue", ToJson(info.Revenue)},
                    {"currency", "USD"},
                    {"country", "US"},
                    {"ad_unit", info.AdUnitIdentifier},
                    {"ad_type", info.AdFormat},
                    {"placement", info.Placement}});
}

void AdRevenueEventsService::SendGameMetricsEvents(const AdInfo& info) {
  // No currency goes with this event; the figure is in US dollars, as AdInfo holds it.
  _services->Write("game-metrics", "impression",
                   {{"network", info.NetworkName},
                    {"unit", info.AdUnitIdentifier},
                    {"format", info.AdFormat},
                    {"placement", info.Placement},
                    {"revenue", ToJson(info.Revenue)}});
}

// Rewarded videos

void VideoAdRewardedEventsService::SendDesign(const char* name, const AdInfo& info) {
  _analytics->SendEvent(DesignEvent(name, {}, {"Video", info.AdProviderId, "Rewarded Video"}));
}

void VideoAdRewardedEventsService::SendFailure(const AdErrorInfo& error) {
  // The name carries the network's own code, not Code: a network error 204 becomes "Error code:
  // 204", and where the network gave none the default makes it "Error code: 0".
  _analytics->SendEvent(DesignEvent("Error code: " + std::to_string(error.MediatedNetworkErrorCode),
                                    {}, {"Video", error.AdProviderId, "Rewarded Video", "Failed"}));
  // Failures to load and to display both end here, and the message has no fields, so listeners
  // can't tell the two apart.
  _messageBus->Notify(FailedVideo());
}

void VideoAdRewardedEventsService::OnVideoLoadSuccess() {
  _ads->CheckAdProvidersTracked(true);
}

void VideoAdRewardedEventsService::OnVideoLoadFailed(const AdErrorInfo& error) {
  // VideoAdSystem is told before the failure goes out to analytics and the bus.
  _ads->CheckAdProvidersTracked(false);
  SendFailure(error);
}

void VideoAdRewardedEventsService::OnVideoDisplayFailed(const AdErrorInfo& error) {
  Log::Info("#Video# Video failed to be shown.");
  SendFailure(error);
}

void VideoAdRewardedEventsService::OnVideoDisplayed(const AdInfo& info) {
  SendDesign("Started", info);
  _messageBus->Notify(StartedVideo("Video"));
}

void VideoAdRewardedEventsService::OnVideoRewardReceived(const AdInfo& info) {
  SendDesign("Rewarded", info);
  _messageBus->Notify(RewardedVideo());
}

void VideoAdRewardedEventsService::OnVideoHidden(const AdInfo& info, const std::string& context,
                                                 bool videoWasRewarded) {
  using Action = VideoAdEvent::VIDEO_AD_EVENT_ACTION;
  Log::Info("#Video# Video has finished. Rewarded: " +
            std::string(videoWasRewarded ? "True" : "False"));
  // The design event and EndedVideo go out for a cancelled video too; listeners who care about the
  // reward need RewardedVideo.
  SendDesign("Ended", info);
  _messageBus->Notify(EndedVideo());
  // Returning here leaves the count and the timestamp alone. Interstitials measure their wait from
  // that timestamp, so a video broken off doesn't postpone them from here.
  if (!videoWasRewarded) {
    _analytics->SendEvent(VideoAdEvent(Action::Cancelled, context, ""));
    return;
  }
  _analytics->SendEvent(VideoAdEvent(Action::Saw, context, info.AdProviderId));
  _ads->UpdateRewardedsWatched();
  _ads->UpdateLastVideoWatchedTimestamp();
}

}  // namespace ambervine::liveops
