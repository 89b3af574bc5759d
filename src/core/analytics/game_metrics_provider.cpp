/*
 * Writes analytics events to the journal under "game-metrics", in the naming that this service
 * uses: parts of a name joined by ":", prices in cents, currencies of letters alone. Initialize
 * corrects the currency names in the shared settings, and SendEvent puts each resource event's
 * currency through the same filter, so both sides agree. SendEvent picks the entry by the event's
 * type and leaves video ads to SendVideo, which may write two entries.
 */
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_providers.h"
#include "core/analytics/analytics_settings.h"
#include "core/log/debug.h"
#include "engine/records/json.h"
#include "engine/texts/culture.h"

namespace ambervine::core {

namespace {

constexpr const char* kGameMetrics = "game-metrics";
constexpr int kLongestMessage = 8192;

// Plain ASCII ranges, so the result doesn't depend on the locale; digits, spaces, underscores and
// accented letters don't count.
bool IsLetter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

/// Whole cents, rounded down. A price such as 4.99 has no exact float; it counts as what was meant.
int CentsOf(float price) {
  // The small addition makes up for binary rounding before floor cuts: 0.29 * 100 is
  // 28.999999999999996 in a double and would give 28 cents instead of 29.
  return static_cast<int>(std::floor(ToDecimal(price) * 100 + 1e-6));
}

}  // namespace

// Drops whatever isn't a letter and keeps the case: "Gems_2" becomes "Gems", and "123" becomes
// empty. Names that differ only in the dropped characters end up the same.
std::string GameMetricsAnalyticsProvider::GenerateValidResourceId(const std::string& id) {
  std::string letters;
  std::copy_if(id.begin(), id.end(), std::back_inserter(letters), IsLetter);
  return letters;
}

void GameMetricsAnalyticsProvider::Initialize() {
  _service->Write(kGameMetrics, "start");
  // Taken by reference, because a corrected name replaces the one in the settings.
  for (std::string& currency : _analyticsSettings->_resourceCurrencies) {
    std::string valid = GenerateValidResourceId(currency);
    // An empty name equals its filtered form, so it needs a test of its own to show up in the log.
    if (currency.empty() || valid != currency) {
      Debug::Log("Resource " + currency + " has no valid name; " + valid + " is generated");
      currency = valid;
    }
  }
}

bool GameMetricsAnalyticsProvider::SendEvent(const IEvent& analyticsEvent) {
  if (!_analyticsSettings->areAnalyticsEnabled()) return true;
  if (auto* design = dynamic_cast<const DesignEvent*>(&analyticsEvent)) {
    std::string name;
    for (const std::string& category : design->Categories) name += category + ":";
    EventParameters details{{"name", name + design->Name}};
    // A value of 0 is present and is written; only a missing one leaves the field out.
    if (design->Value) details.emplace_back("value", ToJson(*design->Value));
    _service->Write(kGameMetrics, "design", details);
  } else if (auto* daily = dynamic_cast<const DesignDaily*>(&analyticsEvent)) {
    std::string name;
    // The name is put together again rather than taken from EventId, which uses "/" where this
    // service has ":".
    if (daily->Categories) {
      for (const std::string& category : *daily->Categories) name += category + ":";
    }
    _service->Write(kGameMetrics, "design",
                    {{"name", name + daily->Name}, {"value", ToJson(daily->Value)}});
  } else if (auto* business = dynamic_cast<const BusinessEvent*>(&analyticsEvent)) {
    _service->Write(kGameMetrics, "business",
                    {{"currency", business->Currency},
                     {"amount", std::to_string(CentsOf(business->Price))},
                     {"itemType", business->ItemType},
                     {"itemId", business->ValidItemId()},
                     {"cartType", business->Screen}});
  } else if (auto* resource = dynamic_cast<const ResourceEvent*>(&analyticsEvent)) {
    bool isSource = resource->OperationType == ResourceEvent::EType::Addition;
    // An enum can hold a number outside its enumerators, for instance after a cast; this stops it
    // from being booked as a sink.
    if (!isSource && resource->OperationType != ResourceEvent::EType::Substraction) {
      throw std::invalid_argument("Invalid resource operation: " +
                                  std::to_string(static_cast<int>(resource->OperationType)));
    }
    _service->Write(kGameMetrics, "resource",
                    {{"flow", isSource ? "source" : "sink"},
                     {"currency", GenerateValidResourceId(resource->ResourceType)},
                     {"amount", ToJson(resource->ResourceAmount)},
                     {"itemType", resource->ItemType},
                     {"itemId", resource->ItemId}});
  } else if (auto* error = dynamic_cast<const ErrorEvent*>(&analyticsEvent)) {
    std::string message = error->Message;
    // More than one piece means that the message is over the limit; then only the first piece is
    // kept and the rest is lost.
    if (Debug::Chop(message, kLongestMessage).size() > 1) {
      message = Debug::Chop(message, kLongestMessage - 1)[0];
    }
    // A severity without a name gives an empty text, which is sent as "Error" below.
    std::string severity(NameOf(error->Severity));
    _service->Write(
        kGameMetrics, "error",
        {{"severity", severity.empty() ? "Error" : severity}, {"message", std::move(message)}});
  } else if (auto* video = dynamic_cast<const VideoAdEvent*>(&analyticsEvent)) {
    SendVideo(*video);
  }
  return true;
}

void GameMetricsAnalyticsProvider::SendVideo(const VideoAdEvent& event) {
  using Action = VideoAdEvent::VIDEO_AD_EVENT_ACTION;
  // These three tell of the supply of videos rather than of one placement, so "Statistics" takes
  // the place of the zone.
  bool isStatistic = event.action == Action::Available || event.action == Action::NoVideos ||
                     event.action == Action::MaxVideos;
  std::string name(NameOf(event.action));
  // With provider "net" and zone "shop", Saw gives "Saw:net:shop:VIDEO", Cancelled gives
  // "Cancelled:shop:VIDEO" and Available gives "Available:Statistics:VIDEO".
  if (event.action == Action::Saw) name += ":" + event.adProvider;
  name += ":" + (isStatistic ? "Statistics" : event.zone) + ":" + event.Name;
  _service->Write(kGameMetrics, "design", {{"name", name}});
  // Only a video that was watched earns a reward, so only Saw goes on to the second entry.
  if (event.action != Action::Saw) return;
  _service->Write(kGameMetrics, "ad",
                  {{"action", "RewardReceived"},
                   {"type", "RewardedVideo"},
                   {"network", event.adProvider},
                   {"placement", event.zone}});
}

}  // namespace ambervine::core
