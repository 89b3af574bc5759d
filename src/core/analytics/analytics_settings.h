#pragma once

#include <string>
#include <vector>

#include "core/log/debug.h"
#include "engine/records/record.h"

namespace ambervine::core {

/// `content/settings/analytics.json`. Players' builds have everything on.
struct AnalyticsSettings {
  bool _analyticsInDevelopmentEnabled = false;
  bool _testPurchaseAnalyticsEnabled = false;
  /// The currencies that the game-analytics service knows. It takes letters only.
  std::vector<std::string> _resourceCurrencies;

  bool areAnalyticsEnabled() const {
    return !Debug::isDebugBuild() || _analyticsInDevelopmentEnabled;
  }
  bool areTestPurchaseAnalyticsEnabled() const {
    return !Debug::isDebugBuild() || _testPurchaseAnalyticsEnabled;
  }
};
RECORD(AnalyticsSettings);

/// `content/settings/attribution.json`: how the attribution service knows the game.
struct AttributionSettings {
  std::string AndroidId;
  std::string AppKey;
  std::string AppleId;
};
RECORD(AttributionSettings);

}  // namespace ambervine::core
