#pragma once

#include <cstdint>
#include <string>

#include "engine/base/enum_names.h"
#include "engine/records/record.h"

namespace ambervine::liveops {

enum class EAdType { Rewarded = 0, Interstitial = 1, Banner = 2 };
ENUM_NAMES(EAdType, Rewarded, Interstitial, Banner);

enum class EBannerPosition { TOP = 0, BOTTOM = 1 };
ENUM_NAMES(EBannerPosition, TOP, BOTTOM);

/// Who provides adverts, as the server's list writes it. Of the networks, none has a provider.
enum class EProvider {
  None = -1,
  NetworkA = 0,
  NetworkB = 1,
  NetworkC = 2,
  NetworkD = 3,
  NetworkE = 4,
  NetworkF = 5,
  MediationSdk = 6,
  MediationServiceId = 7  // nobody
};
ENUM_NAMES(EProvider, None, NetworkA, NetworkB, NetworkC, NetworkD, NetworkE, NetworkF,
           MediationSdk, MediationServiceId);

/// `content/settings/adverts.json`: how the mediation service knows the game.
struct AdMediationSettings {
  std::string sdkKey;
  std::string androidRewardAdUnitId, androidInterstitialAdUnitId, androidBannerAdUnitId;
  std::string iosRewardAdUnitId, iosInterstitialAdUnitId, iosBannerAdUnitId;
  EBannerPosition defaultBannerPosition = EBannerPosition::BOTTOM;

  const std::string& RewardVideoAdUnitId() const { return androidRewardAdUnitId; }
  const std::string& InterstitialAdUnitId() const { return androidInterstitialAdUnitId; }
  const std::string& BannerAdUnitId() const { return androidBannerAdUnitId; }
};
RECORD(AdMediationSettings);

/// What the mediation service tells of an advert.
struct AdInfo {
  static constexpr const char* PROVIDER = "mediationsdk";
  std::string AdProviderId = PROVIDER;
  std::string AdUnitIdentifier, AdType, AdFormat, NetworkName, NetworkPlacement, Placement,
      CreativeIdentifier;
  double Revenue = 0;  // US dollars
  std::string RevenuePrecision;
  std::int64_t LatencyMillis = 0;
  std::string DspName;
  bool IgnoreForAnalytics = false;  // the service told nothing else

  std::string ToString() const;
};

struct AdErrorInfo {
  static constexpr const char* PROVIDER = "MediationSdk";
  std::string AdProviderId = PROVIDER;
  int Code = 0;
  std::string Message;
  int MediatedNetworkErrorCode = 0;
  std::string MediatedNetworkErrorMessage;
  std::string AdLoadFailureInfo;
  std::int64_t LatencyMillis = 0;
};

}  // namespace ambervine::liveops
