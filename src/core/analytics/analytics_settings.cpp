/*
 * Lists which members of the two settings structs the record code treats as their fields.
 */
#include "core/analytics/analytics_settings.h"

#include "engine/records/fields.h"

namespace ambervine::core {

RECORD_FIELDS(AnalyticsSettings, _analyticsInDevelopmentEnabled, _testPurchaseAnalyticsEnabled,
              _resourceCurrencies)
RECORD_FIELDS(AttributionSettings, AndroidId, AppKey, AppleId)

}  // namespace ambervine::core
