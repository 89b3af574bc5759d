#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/math.h"
#include "engine/base/observable.h"
#include "liveops/ads/ad_records.h"

namespace ambervine::liveops {

/// What happens to an advert.
struct AdCallback {
  enum class What {
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,
    RewardReceived,
    Hidden,
    RevenuePaid,
    Expanded,
    Collapsed
  };
  EAdType type = EAdType::Rewarded;
  What what = What::Loaded;
  AdInfo info = {};
  AdErrorInfo error = {};  // of failures
};
ENUM_NAMES(AdCallback::What, Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, RewardReceived,
           Hidden, RevenuePaid, Expanded, Collapsed);

/// The service that brings adverts of many networks. By itself it never gets ready.
class IMediationSdk {
 public:
  Signal<> onInitialized;
  Signal<const AdCallback&> onCallback;

  virtual ~IMediationSdk() = default;
  /// Something plays before the reward.
  virtual bool HasFilm() const { return true; }
  /// Until the next reward, as far as that is known.
  virtual double SecondsToNext() const { return 0; }
  virtual void SetSdkKey(const std::string& /*key*/) {}
  virtual void SetUserId(const std::string& /*userId*/) {}
  virtual void Initialize(const std::vector<std::string>& /*adUnitIds*/) {}

  // Rewarded videos and interstitials.
  virtual void Load(EAdType /*type*/, const std::string& /*adUnitId*/) {}
  virtual void Show(EAdType /*type*/, const std::string& /*adUnitId*/) {}

  virtual void CreateBanner(const std::string& /*adUnitId*/, EBannerPosition) {}
  virtual void SetBannerExtraParameter(const std::string& /*adUnitId*/, const std::string& /*key*/,
                                       const std::string& /*value*/) {}
  virtual void MoveBanner(const std::string& /*adUnitId*/, EBannerPosition) {}
  virtual void SetBannerBackgroundColor(const std::string& /*adUnitId*/, Color) {}
  virtual void ShowBanner(const std::string& /*adUnitId*/) {}
  virtual void HideBanner(const std::string& /*adUnitId*/) {}
};

}  // namespace ambervine::liveops
