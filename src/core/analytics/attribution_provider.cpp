/*
 * Turns analytics events and service callbacks into journal entries under the name "attribution".
 * Initialize writes the start entry and StartAnalytics the tracking entry, each guarded by its own
 * flag. SendEvent finds the event's kind by dynamic_cast and writes the matching entry with its
 * parameters as text; the answer false marks the kinds it declines. The callback object writes
 * under the same name, so conversion answers land beside the events.
 */
#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/analytics_settings.h"
#include "core/formatting/number_formatting.h"
#include "core/log/debug.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "kernel/settings/device.h"

namespace ambervine::core {

namespace {

constexpr const char* kAttribution = "attribution";

std::string RevenueText(double amount) {
  // The invariant culture keeps the decimal separator the same whatever the player's language. The
  // pattern allows up to five decimals without padding, so 4.5 stays "4.5" and 3 stays "3".
  return Culture::Invariant().Format(amount, "0.#####");
}

}  // namespace

void AttributionCallbackObject::onConversionDataSuccess(const std::string& conversionData) {
  _service->Write(kAttribution, "didReceiveConversionData", {{"data", conversionData}});
}

void AttributionCallbackObject::onConversionDataFail(const std::string& error) {
  _service->Write(kAttribution, "didReceiveConversionDataWithError", {{"data", error}});
}

void AttributionCallbackObject::onAppOpenAttribution(const std::string& attributionData) {
  _service->Write(kAttribution, "onAppOpenAttribution", {{"data", attributionData}});
}

void AttributionCallbackObject::onAppOpenAttributionFailure(const std::string& error) {
  _service->Write(kAttribution, "onAppOpenAttributionFailure", {{"data", error}});
}

void AttributionAnalyticsProvider::Initialize() {
  if (_initialized) return;
  // In a debug build the "debug" entry has to come before "start", which SetupAndroid writes.
  if (Debug::isDebugBuild()) SetupDebug();
  SetupAndroid();
  _initialized = true;
}

void AttributionAnalyticsProvider::SetupAndroid() {
  Setup(_settings->AndroidId);
}

void AttributionAnalyticsProvider::SetupiOS() {
  Setup(_settings->AppleId);
}

void AttributionAnalyticsProvider::Setup(const std::string& appId) {
  Log::Info("Initializing the attribution service");
  _service->Write(kAttribution, "start", {{"app", appId}, {"consent", "collected"}});
  Log::Info("The attribution service is initialized");
}

void AttributionAnalyticsProvider::SetupDebug() {
  _service->Write(kAttribution, "debug");
}

/// Whoever plays on a desktop has found the game by himself, so that is answered at once.
void AttributionAnalyticsProvider::StartAnalytics() {
  // The flag is set before anything is written, so a repeated call, even one made from inside the
  // callback below, ends here.
  if (_started) return;
  _started = true;
  _service->Write(kAttribution, "track");
  // The answer takes the same way as a real one, so the journal shows "track" and then
  // "didReceiveConversionData" with the campaign "organic".
  _callbacks->onConversionDataSuccess(R"({"campaign": "organic"})");
}

std::string AttributionAnalyticsProvider::GetAttributionId() const {
  // AttributionSystem sends this id to the server and skips its request when the id is empty.
  return _device->UniqueIdentifier();
}

void AttributionAnalyticsProvider::SetUserId(const std::string& userId) {
  Log::Info("The attribution service gets the user id " + userId);
  // Written whatever the analytics setting says; in this class SendEvent is what reads that
  // switch.
  _service->Write(kAttribution, "user", {{"id", userId}});
}

void AttributionAnalyticsProvider::SetCurrencyCode(const std::string& currencyCode) {
  Log::Info("The attribution service gets the currency " + currencyCode);
  _service->Write(kAttribution, "currency", {{"code", currencyCode}});
}

bool AttributionAnalyticsProvider::SendEvent(const IEvent& analyticsEvent) {
  // With analytics off the event is dropped, yet the answer is true, so the caller doesn't take it
  // for a declined kind.
  if (!_analyticsSettings->areAnalyticsEnabled()) return true;
  // The event types derive straight from IEvent, so an event matches at most one branch and the
  // order of the branches doesn't affect the result.
  if (auto* business = dynamic_cast<const BusinessEvent*>(&analyticsEvent)) {
    // Price is a float, so it passes through ToDecimal first: merely widened to double, 1999.99
    // would be written as 1999.98999.
    _service->Write(kAttribution, "af_purchase",
                    {{"af_content_type", business->ItemType},
                     {"af_content_id", business->ItemId},
                     {"af_currency", business->Currency},
                     {"af_quantity", "1"},
                     {"af_revenue", RevenueText(ToDecimal(business->Price))}});
  } else if (dynamic_cast<const DesignEvent*>(&analyticsEvent) ||
             dynamic_cast<const ResourceEvent*>(&analyticsEvent) ||
             dynamic_cast<const LevelAchievedEvent*>(&analyticsEvent) ||
             dynamic_cast<const TutorialCompletionEvent*>(&analyticsEvent) ||
             dynamic_cast<const AchievementUnlockedEvent*>(&analyticsEvent)) {
    // False tells the caller that nothing was written for these kinds.
    return false;
  } else if (dynamic_cast<const CompleteRegistrationEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_complete_registration");
  } else if (auto* rate = dynamic_cast<const RateEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_rate",
                    {{"af_rating_value", FloatExtensions::ToText(rate->ratingValue)},
                     {"af_content_type", rate->contentType},
                     {"af_content_id", rate->contentId},
                     {"af_max_rating_value", FloatExtensions::ToText(rate->maxRatingValue)}});
  } else if (auto* share = dynamic_cast<const SocialShareEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_share", {{"af_description", share->description}});
  } else if (auto* invite = dynamic_cast<const SocialInviteEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_invite", {{"af_description", invite->description}});
  } else if (dynamic_cast<const LoginEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_login");
  } else if (dynamic_cast<const OpenedFromPushNotificationEvent*>(&analyticsEvent)) {
    _service->Write(kAttribution, "af_opened_from_push_notification");
  } else if (auto* watch = dynamic_cast<const AdWatchEvent*>(&analyticsEvent)) {
    // The entry takes its name from the event, not from a fixed text as above. Value is already a
    // double and needs no ToDecimal.
    _service->Write(kAttribution, watch->Name,
                    {{"af_currency", watch->Currency},
                     {"af_revenue", RevenueText(watch->Value)},
                     {"Precision", watch->Precision},
                     {"AdNetwork", watch->AdNetwork},
                     {"Country", watch->Country}});
  }
  // Also reached by a kind that no branch names, such as ErrorEvent, which leaves no entry.
  return true;
}

}  // namespace ambervine::core
