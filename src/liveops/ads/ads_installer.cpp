/*
 * Binds the adverts in two layers. AdvertsInstaller brings the settings, the provider, the ad
 * system and the reporting services; AdsInstaller installs that layer itself and adds the
 * interstitial rules and the videos, so it needs no AdvertsInstaller beside it.
 */
#include "liveops/ads/ads_installer.h"

#include "engine/container/container.h"
#include "liveops/ads/ad_emitters.h"
#include "liveops/ads/ad_events.h"
#include "liveops/ads/interstitials.h"
#include "liveops/ads/mediation_sdk.h"
#include "liveops/ads/video_ad_provider.h"
#include "liveops/ads/video_ad_system.h"
#include "liveops/ads/videos_system.h"

namespace ambervine::liveops {

void AdvertsInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  // The plain base class does nothing and never signals that it is ready.
  container.Defaults<IMediationSdk>();
  container.Single<MediationVideoProvider, VideoAdProvider>().WithId("MediationSdk");
  container.Single<VideoAdSystem>();
  container.Single<VideoAdRewardedEventsService>();
  container.Single<AdRevenueEventsService>();
  container.Single<AdEmitters>();
}

void AdsInstaller::InstallBindings(Container& container) const {
  // InterstitialConstraintsService injects the VideoAdSystem that is bound in here.
  container.Install(AdvertsInstaller{settings});
  container.Single<InterstitialConstraintsService, IInterstitialConstraintsService>();
  container.Single<VideosSystem, VideosSystem, IVideosSystem>();
  container.Role<VideosSystem, core::IGameService>("videos");
}

}  // namespace ambervine::liveops
