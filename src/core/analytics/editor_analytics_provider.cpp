/*
 * Prints analytics events to the debug log as readable text instead of writing them to a service
 * journal. SendEvent asks LineFor for the text; an empty text is the sign that the kind has no
 * form here, and becomes the answer false.
 */
#include "core/analytics/analytics_providers.h"
#include "core/formatting/number_formatting.h"
#include "core/log/debug.h"

namespace ambervine::core {

std::string EditorAnalyticsProvider::LineFor(const IEvent& analyticsEvent) {
  if (auto* design = dynamic_cast<const DesignEvent*>(&analyticsEvent)) {
    std::string line = "#Analytics# [Design -> ";
    // Categories {"shop"} and the name "OPEN" give "shop/OPEN"; each parameter then gets a line of
    // its own.
    for (const std::string& category : design->Categories) line += category + "/";
    line += design->Name + "]";
    for (const auto& [key, value] : design->Parameters) line += "\n" + key + ":" + value;
    // This tests whether a value is present, so a value of 0 is printed too.
    if (design->Value) line += "\n" + FloatExtensions::ToText(*design->Value);
    return line;
  }
  if (auto* resource = dynamic_cast<const ResourceEvent*>(&analyticsEvent)) {
    bool isAddition = resource->OperationType == ResourceEvent::EType::Addition;
    // The sign comes from the operation, not from the amount.
    return std::string("#Analytics# [Resource -> ") + (isAddition ? "+" : "-") +
           FloatExtensions::ToText(resource->ResourceAmount) + " " + resource->ResourceType +
           " in " + resource->ItemId + " (" + resource->ItemType + ")";
  }
  if (auto* error = dynamic_cast<const ErrorEvent*>(&analyticsEvent)) {
    return "#Analytics# [Error -> " + error->Name + ": " + error->Message;
  }
  if (auto* business = dynamic_cast<const BusinessEvent*>(&analyticsEvent)) {
    return "#Analytics# [Business -> Purchased " + business->ItemId + " (" + business->ItemType +
           ") for " + business->PriceString + " ";
  }
  return {};
}

bool EditorAnalyticsProvider::SendEvent(const IEvent& analyticsEvent) {
  std::string line = LineFor(analyticsEvent);
  Debug::Log(line);
  return !line.empty();
}

}  // namespace ambervine::core
