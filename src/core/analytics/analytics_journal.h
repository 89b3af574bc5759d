#pragma once

#include <fstream>
#include <string>
#include <string_view>

#include "core/analytics/events.h"
#include "engine/container/inject.h"

namespace ambervine {
class Engine;
}

namespace ambervine::core {

/// Stands in for the phone's analytics services. Whatever each of them is told becomes a line of
/// `analytics.log` in the data folder:
///
///     12.5 attribution af_purchase af_currency=EUR af_revenue=4.99
class AnalyticsJournal {
 public:
  static constexpr const char* kFileName = "analytics.log";

  /// Answers whether the disk has taken it. What it refuses now doesn't hold up later lines.
  bool Write(std::string_view service, std::string_view call, const EventParameters& details = {});

 private:
  Inject<Engine> _engine;
  std::ofstream _file;
};

}  // namespace ambervine::core
