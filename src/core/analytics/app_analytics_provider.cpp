/*
 * Turns events into lines of the journal for the app-analytics service and its crash reporter.
 * Initialize has to come first: it writes down the consent and opens the gate that SendEvent and
 * SendWithParameters check. SendEvent then tells the kinds apart by their type. Purchases, videos
 * and the tutorial's end are told by a name alone, ad revenue by a name with parameters.
 */
#include <algorithm>

#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/consent.h"
#include "core/log/debug.h"
#include "engine/records/json.h"

namespace ambervine::core {

namespace {

constexpr const char* kAppAnalytics = "app-analytics";

// Packs the details into the name, as no parameters go with it. For provider P, zone Z and name N,
// Saw gives V_, the action's word and _P_Z_N. Other actions leave out P, and the three about
// supply have _Stat_N instead, without a zone. Printed has one fixed name for all.
std::string NameOfVideo(const VideoAdEvent& video) {
  using Action = VideoAdEvent::VIDEO_AD_EVENT_ACTION;
  if (video.action == Action::Printed) return "AD_IMPRESSION";
  std::string name = "V_" + std::string(NameOf(video.action));
  if (video.action == Action::Available || video.action == Action::NoVideos ||
      video.action == Action::MaxVideos) {
    name += "_Stat";
  } else {
    if (video.action == Action::Saw) name += "_" + video.adProvider;
    name += "_" + video.zone;
  }
  return name + "_" + video.Name;
}

}  // namespace

void AppAnalyticsProvider::Initialize() {
  // Any status but Obtained counts as a refusal, and the one answer holds for all four purposes.
  bool isGranted = _consent->Status() == IConsentInformation::eStatus::Obtained;
  std::string consent = isGranted ? "granted" : "denied";
  _service->Write(kAppAnalytics, "consent",
                  {{"analytics_storage", consent},
                   {"ad_storage", consent},
                   {"ad_user_data", consent},
                   {"ad_personalization", consent}});
  // Set whether or not the player has consented, since the service is told of the refusal above.
  _isInitialized = true;
}

void AppAnalyticsProvider::SetUserId(const std::string& userId) {
  // Doesn't wait for Initialize, so the id may be set earlier.
  _service->Write("crash-reporter", "key", {{USER_ID_KEY, userId}});
}

bool AppAnalyticsProvider::SendEventString(const std::string& name) {
  if (_service->Write(kAppAnalytics, name)) return true;
  Debug::LogError("#Analytics# " + name + " can't be written down");
  return false;
}

bool AppAnalyticsProvider::SendWithParameters(const DesignEvent& event) {
  // Before Initialize the && stops here, and nothing is written.
  return _isInitialized && _service->Write(kAppAnalytics, event.Name, event.Parameters);
}

bool AppAnalyticsProvider::SendEvent(const IEvent& analyticsEvent) {
  // False rather than true, so that AnalyticsController reports the event as not sent.
  if (!_isInitialized) return false;
  if (auto* business = dynamic_cast<const BusinessEvent*>(&analyticsEvent)) {
    return SendEventString("BUSSINESS_" + business->ItemType + "_" + business->ValidItemId());
  }
  if (auto* video = dynamic_cast<const VideoAdEvent*>(&analyticsEvent)) {
    return SendEventString(NameOfVideo(*video));
  }
  if (dynamic_cast<const TutorialCompletionEvent*>(&analyticsEvent)) {
    return SendEventString("TUTORIAL_COMPLETE");
  }
  if (auto* watch = dynamic_cast<const AdWatchEvent*>(&analyticsEvent)) {
    _service->Write(kAppAnalytics, watch->Name,
                    {{"currency", watch->Currency},
                     {"value", ToJson(watch->Value)},
                     {"source", watch->Precision},
                     {"aclid", watch->AdNetwork},
                     {"location", watch->Country},
                     {"item_id", watch->IDFA}});
  } else if (auto* impression = dynamic_cast<const AdImpressionEvent*>(&analyticsEvent)) {
    _service->Write(kAppAnalytics, impression->Name,
                    {{"ad_platform", impression->AdPlatform},
                     {"ad_source", impression->AdSource},
                     {"ad_unit_name", impression->AdUnit},
                     {"ad_format", impression->AdFormat},
                     {"currency", impression->Currency},
                     {"value", ToJson(impression->Value)}});
  }
  // Kinds without a branch above, such as design events, also end here: leaving them out is no
  // failure.
  return true;
}

}  // namespace ambervine::core
