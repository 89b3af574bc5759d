/*
 * Turns SDK results into calls on the optional listener for their advert type. AdEmitters::Tell
 * picks the listener by type, and an overload for that listener picks the method by what happened.
 * Failures to load or display pass on the error, while the other results pass on the advert's
 * info. Results that a listener has no method for are dropped.
 */
#include "liveops/ads/ad_emitters.h"

namespace ambervine::liveops {

namespace {

using What = AdCallback::What;

// The names differ here from the other two listeners: Loaded becomes OnVideoReceived, LoadFailed
// OnVideoNotReceived and Hidden OnVideoFinished. Only the last of these uses wasRewarded.
void Tell(IVideoAdRewardedEventsEmitter& emitter, const AdCallback& callback, bool wasRewarded) {
  switch (callback.what) {
    case What::Loaded:
      return emitter.OnVideoReceived(callback.info);
    case What::LoadFailed:
      return emitter.OnVideoNotReceived(callback.error);
    case What::Displayed:
      return emitter.OnVideoDisplayed(callback.info);
    case What::DisplayFailed:
      return emitter.OnVideoDisplayFailed(callback.error);
    case What::Clicked:
      return emitter.OnVideoClicked(callback.info);
    case What::RewardReceived:
      return emitter.OnVideoRewardReceived(callback.info);
    case What::Hidden:
      return emitter.OnVideoFinished(callback.info, wasRewarded);
    case What::RevenuePaid:
      return emitter.OnVideoRevenuePaid(callback.info);
    default:
      return;
  }
}

// RewardReceived, Expanded and Collapsed end in the default case.
void Tell(IVideoAdInterstitialEventsEmitter& emitter, const AdCallback& callback) {
  switch (callback.what) {
    case What::Loaded:
      return emitter.OnInterstitialLoaded(callback.info);
    case What::LoadFailed:
      return emitter.OnInterstitialLoadFailed(callback.error);
    case What::Displayed:
      return emitter.OnInterstitialDisplayed(callback.info);
    case What::DisplayFailed:
      return emitter.OnInterstitialDisplayFailed(callback.error);
    case What::Clicked:
      return emitter.OnInterstitialClicked(callback.info);
    case What::Hidden:
      return emitter.OnInterstitialHidden(callback.info);
    case What::RevenuePaid:
      return emitter.OnInterstitialRevenuePaid(callback.info);
    default:
      return;
  }
}

// Banners report Expanded and Collapsed, and drop Displayed, DisplayFailed and Hidden.
void Tell(IVideoAdBannerEventsEmitter& emitter, const AdCallback& callback) {
  switch (callback.what) {
    case What::Loaded:
      return emitter.OnBannerLoaded(callback.info);
    case What::LoadFailed:
      return emitter.OnBannerLoadFailed(callback.error);
    case What::Clicked:
      return emitter.OnBannerClicked(callback.info);
    case What::Expanded:
      return emitter.OnBannerExpanded(callback.info);
    case What::Collapsed:
      return emitter.OnBannerCollapsed(callback.info);
    case What::RevenuePaid:
      return emitter.OnBannerRevenuePaid(callback.info);
    default:
      return;
  }
}

}  // namespace

void AdEmitters::Tell(const AdCallback& callback, bool wasRewarded) const {
  // The listener is tested before it is dereferenced. If none is bound for the type, the other
  // branches don't match either and nothing is called.
  if (callback.type == EAdType::Rewarded && _rewarded) {
    // The qualification is needed: inside this method a plain Tell finds the member, which hides
    // the free overloads.
    liveops::Tell(*_rewarded, callback, wasRewarded);
  } else if (callback.type == EAdType::Interstitial && _interstitials) {
    liveops::Tell(*_interstitials, callback);
  } else if (callback.type == EAdType::Banner && _banners) {
    liveops::Tell(*_banners, callback);
  }
}

}  // namespace ambervine::liveops
