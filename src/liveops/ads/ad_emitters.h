/*
 * Defines one listener interface for each advert type and the class that passes SDK results on to
 * them. AdProviderController hands over each result of its type once its own handling is done. The
 * methods have empty bodies, so a listener overrides only those it needs.
 */
#pragma once

#include "engine/container/inject.h"
#include "liveops/ads/mediation_sdk.h"

namespace ambervine::liveops {

// Whoever wants to hear what happens to adverts binds one of these. The restaurant binds none.

class IVideoAdRewardedEventsEmitter {
 public:
  virtual ~IVideoAdRewardedEventsEmitter() = default;
  virtual void OnVideoReceived(const AdInfo&) {}
  virtual void OnVideoNotReceived(const AdErrorInfo&) {}
  // The flag is true if a reward arrived after the video was last displayed; for example,
  // Displayed and then Hidden gives false.
  virtual void OnVideoFinished(const AdInfo&, bool /*videoWasRewarded*/) {}
  virtual void OnVideoClicked(const AdInfo&) {}
  virtual void OnVideoDisplayed(const AdInfo&) {}
  virtual void OnVideoDisplayFailed(const AdErrorInfo&) {}
  virtual void OnVideoRewardReceived(const AdInfo&) {}
  virtual void OnVideoRevenuePaid(const AdInfo&) {}
};

class IVideoAdInterstitialEventsEmitter {
 public:
  virtual ~IVideoAdInterstitialEventsEmitter() = default;
  virtual void OnInterstitialLoaded(const AdInfo&) {}
  virtual void OnInterstitialLoadFailed(const AdErrorInfo&) {}
  virtual void OnInterstitialDisplayed(const AdInfo&) {}
  virtual void OnInterstitialDisplayFailed(const AdErrorInfo&) {}
  virtual void OnInterstitialClicked(const AdInfo&) {}
  virtual void OnInterstitialHidden(const AdInfo&) {}
  virtual void OnInterstitialRevenuePaid(const AdInfo&) {}
};

class IVideoAdBannerEventsEmitter {
 public:
  // A banner has no displayed or hidden event here, only expanding and collapsing.
  virtual ~IVideoAdBannerEventsEmitter() = default;
  virtual void OnBannerLoaded(const AdInfo&) {}
  virtual void OnBannerLoadFailed(const AdErrorInfo&) {}
  virtual void OnBannerClicked(const AdInfo&) {}
  virtual void OnBannerExpanded(const AdInfo&) {}
  virtual void OnBannerCollapsed(const AdInfo&) {}
  virtual void OnBannerRevenuePaid(const AdInfo&) {}
};

/// Tells them, after the game has done its part.
class AdEmitters final {
 public:
  // The flag matters for rewarded videos only; the other types ignore it.
  void Tell(const AdCallback& callback, bool wasRewarded) const;

 private:
  // Optional, so an unbound listener is an ordinary case, and Tell checks for it before each use.
  Inject<IVideoAdRewardedEventsEmitter> _rewarded{Need::Optional};
  Inject<IVideoAdInterstitialEventsEmitter> _interstitials{Need::Optional};
  Inject<IVideoAdBannerEventsEmitter> _banners{Need::Optional};
};

}  // namespace ambervine::liveops
