/*
 * Fills the container for this domain: it keeps settings, runs the installer of each area and
 * binds the reviews itself.
 */
#include "liveops/liveops_installer.h"

#include "engine/container/container.h"
#include "liveops/ads/ads_installer.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "liveops/offers/liveops_offers_system.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/reviews/review_system.h"
#include "liveops/spins/spins_system.h"
#include "liveops/video_paths/video_paths_system.h"
#include "liveops/vips/vips_system.h"

namespace ambervine::liveops {

void LiveopsInstaller::InstallBindings(Container& container) const {
  container.Keep(timeToGems);
  container.Install<PurchaseInstaller>();
  container.Install<TimedBonusesInstaller>();
  // This installer carries settings, so it is handed over as an object, while the others are named
  // by type alone.
  container.Install(AdsInstaller{adverts});
  container.Install<VipsInstaller>();
  container.Install<VideoPathsInstaller>();
  container.Install<LiveopsOffersInstaller>();
  container.Install<RotatingEventsInstaller>();
  container.Install<SpinsInstaller>();
  // LocalPushNotificationApi has these injected and reads both lists of reminders from them.
  container.Keep(reminders);
  container.Single<ReviewSystem, IReviewSystem>();
  container.Defaults<IReviewController, IReviewFallback>();
}

}  // namespace ambervine::liveops
