/*
 * Writes analytics events to the journal under "social", with the parameter names of that service.
 * Initialize records the first activation of the app and Resume the later ones, linked by the
 * _isInitialized flag. SendEvent chooses an entry by the event's type, and answers false for the
 * kinds it declines.
 */
#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/analytics_settings.h"
#include "engine/records/json.h"

namespace ambervine::core {

namespace {

constexpr const char* kSocial = "social";
constexpr const char* kActivation = "app-activation";

}  // namespace

void SocialAnalyticsProvider::Initialize() {
  // From here on Resume may write; the entry below already covers the launch itself.
  _isInitialized = true;
  _service->Write(kSocial, kActivation);
}

void SocialAnalyticsProvider::Resume() {
  // A resume that comes before Initialize leaves no trace, so an activation can't precede the
  // setup.
  if (_isInitialized) _service->Write(kSocial, kActivation);
}

bool SocialAnalyticsProvider::SendEvent(const IEvent& analyticsEvent) {
  // True although nothing is written: analytics being off isn't the same as declining the kind.
  if (!_analyticsSettings->areAnalyticsEnabled()) return true;
  if (auto* business = dynamic_cast<const BusinessEvent*>(&analyticsEvent)) {
    // The currency goes out twice, once beside the amount and once among the purchase's own
    // parameters.
    _service->Write(kSocial, "purchase",
                    {{"amount", ToJson(business->Price)},
                     {"currency", business->Currency},
                     {"fb_num_items", "1"},
                     {"fb_content_type", business->ItemType},
                     {"fb_content_id", business->ItemId},
                     {"fb_currency", business->Currency}});
  } else if (dynamic_cast<const DesignEvent*>(&analyticsEvent) ||
             dynamic_cast<const ResourceEvent*>(&analyticsEvent) ||
             dynamic_cast<const LevelAchievedEvent*>(&analyticsEvent)) {
    // Tutorials and achievements aren't in this list, unlike in the attribution provider, since
    // they have entries of their own below.
    return false;
  } else if (dynamic_cast<const CompleteRegistrationEvent*>(&analyticsEvent)) {
    _service->Write(kSocial, "fb_mobile_complete_registration");
  } else if (auto* tutorial = dynamic_cast<const TutorialCompletionEvent*>(&analyticsEvent)) {
    // Flags travel as the texts "1" and "0", because entry parameters are strings.
    _service->Write(
        kSocial, "fb_mobile_tutorial_completion",
        {{"fb_success", tutorial->success ? "1" : "0"}, {"fb_content_id", tutorial->tutorialId}});
  } else if (auto* checkout = dynamic_cast<const CheckoutInitiatedEvent*>(&analyticsEvent)) {
    _service->Write(kSocial, "fb_mobile_initiated_checkout",
                    {{"value", ToJson(checkout->price)},
                     {"fb_num_items", "1"},
                     {"fb_content_type", checkout->itemType},
                     {"fb_content_id", checkout->itemId},
                     {"fb_currency", checkout->currency},
                     {"fb_payment_info_available", checkout->isPaymentInfoAvailable ? "1" : "0"}});
  } else if (auto* rate = dynamic_cast<const RateEvent*>(&analyticsEvent)) {
    _service->Write(kSocial, "fb_mobile_rate",
                    {{"value", ToJson(rate->ratingValue)},
                     {"fb_content_type", rate->contentType},
                     {"fb_content_id", rate->contentId},
                     {"fb_max_rating_value", ToJson(rate->maxRatingValue)}});
  } else if (auto* unlocked = dynamic_cast<const AchievementUnlockedEvent*>(&analyticsEvent)) {
    _service->Write(kSocial, "fb_mobile_achievement_unlocked",
                    {{"fb_description", unlocked->description}});
  }
  // Kinds without a branch, such as LoginEvent, end here too and leave no entry.
  return true;
}

}  // namespace ambervine::core
