/*
 * Stands in for an analytics provider in tests and turns events into plain text. SendEvent appends
 * one line for an event and reports success, and Has and Count search the collected lines for a
 * piece of text. A test can so check what was reported without knowing the event's type.
 */
#pragma once

#include <string>
#include <vector>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"

namespace ambervine {

/// Keeps the analytics events that it is sent, one readable line each.
class AnalyticsRecorder final : public core::IAnalyticsProvider {
 public:
  void Initialize() override {}
  void SetUserId(const std::string&) override {}
  void SetCurrencyCode(const std::string&) override {}
  void Resume() override {}
  bool SendEvent(const core::IEvent& event) override {
    // The first cast that succeeds picks the format, so a type derived from another one in this
    // chain has to be tried before it.
    if (auto* error = dynamic_cast<const core::ErrorEvent*>(&event)) {
      lines.push_back("error " + error->Name + ": " + error->Message);
    } else if (auto* design = dynamic_cast<const core::DesignEvent*>(&event)) {
      std::string line = "design " + design->Name;
      for (const std::string& category : design->Categories) line += "/" + category;
      for (const auto& [key, value] : design->Parameters) line += " " + key + "=" + value;
      // The amount is cut to a whole number: 2.9 becomes "value 2". A value that isn't set adds
      // nothing.
      if (design->Value) line += " value " + std::to_string(static_cast<int>(*design->Value));
      lines.push_back(line);
    } else if (auto* resource = dynamic_cast<const core::ResourceEvent*>(&event)) {
      lines.push_back("resource " + resource->ResourceType + " " +
                      std::to_string(static_cast<int>(resource->ResourceAmount)));
    } else if (auto* daily = dynamic_cast<const core::DesignDaily*>(&event)) {
      lines.push_back("daily " + daily->EventId + " " +
                      std::to_string(static_cast<int>(daily->Value)));
    } else {
      lines.push_back("other");
    }
    return true;
  }

  bool Has(const std::string& text) const { return Count(text) > 0; }
  int Count(const std::string& text) const {
    int count = 0;
    // The comparison adds 1 for a line that holds the text, however often it occurs there.
    for (const std::string& line : lines) count += line.find(text) != std::string::npos;
    return count;
  }
  std::vector<std::string> lines;
};

}  // namespace ambervine
