/*
 * Lists the fields of the advert settings for the record system and puts an AdInfo into one line
 * for the log.
 */
#include "liveops/ads/ad_records.h"

#include "engine/records/fields.h"
#include "engine/records/json.h"

namespace ambervine::liveops {

// A setting added to the struct has to be named here as well.
RECORD_FIELDS(AdMediationSettings, sdkKey, androidRewardAdUnitId, androidInterstitialAdUnitId,
              androidBannerAdUnitId, iosRewardAdUnitId, iosInterstitialAdUnitId, iosBannerAdUnitId,
              defaultBannerPosition)

std::string AdInfo::ToString() const {
  // AdProviderId, AdType and IgnoreForAnalytics are left out, so the log doesn't show why an
  // advert went unreported.
  return "[AdInfo adUnitIdentifier: " + AdUnitIdentifier + ", adFormat: " + AdFormat +
         ", networkName: " + NetworkName + ", networkPlacement: " + NetworkPlacement +
         ", creativeIdentifier: " + CreativeIdentifier + ", placement: " + Placement +
         ", REVENUE: " + ToJson(Revenue) + ", REVENUE_PRECISION: " + RevenuePrecision +
         ", latency: " + std::to_string(LatencyMillis) + ", dspName: " + DspName + "]";
}

}  // namespace ambervine::liveops
