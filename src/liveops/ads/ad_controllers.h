/*
 * Declares a base that owns the call-backs, the state flags and the SDK subscription, a
 * full-screen layer that adds retries and the inactivity check, and one final class for each
 * advert type. The base calls the virtual Load, OnCallback and WasRewarded, and the final classes
 * decide what each result does to the shared flags. Initialize must run once the injected members
 * are usable, as it subscribes and loads straight away.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/routines/routine.h"
#include "liveops/ads/mediation_sdk.h"

namespace ambervine {
class Routines;
}
namespace ambervine::kernel {
class RestartManager;
}

namespace ambervine::liveops {

class AdEmitters;
class AdRevenueEventsService;
class VideoAdRewardedEventsService;
class VideoAdSystem;

/// Loads and shows the adverts of one unit. Call-backs may be missing.
class AdProviderController {
 public:
  using OnAd = std::function<void(bool)>;

  explicit AdProviderController(std::string adUnitId) : _adUnitId(std::move(adUnitId)) {}
  virtual ~AdProviderController() = default;

  // Follows the load results: true after Loaded, false after a failed load.
  bool IsAdAvailable() const { return _isAdAvailable; }
  bool IsShowingAd() const { return _isShowingAd; }
  // Serves both as the filter for incoming results and as the type passed to the SDK by
  // full-screen adverts.
  virtual EAdType AdTypeControlled() const = 0;
  /// Listens, and loads the first one. The listening ends with the controller.
  void Initialize();
  // The bool is whether the load succeeded. Only one call-back is kept, so a second request
  // replaces the first.
  void LoadAd(OnAd onAdLoaded);
  /// What for goes to the analytics.
  virtual void ShowAd(const std::string& context, OnAd onAdShown) = 0;

 protected:
  virtual void Load() = 0;
  // Gets results of the controller's own type only, and runs before the emitters hear of them.
  virtual void OnCallback(const AdCallback& callback) = 0;
  /// Whether the last one has brought the player something.
  virtual bool WasRewarded() const { return false; }

  std::string _adUnitId, _context;
  // An empty function is allowed in either slot; the helpers that call them check first.
  OnAd _onAdLoaded, _onAdShown;
  bool _isAdAvailable = false;
  bool _isShowingAd = false;
  Inject<IMediationSdk> _sdk;
  Inject<AdRevenueEventsService> _revenue;

 private:
  Inject<AdEmitters> _emitters;
  // The handler captures this, so the controller must not move while subscribed. Being declared
  // last, the subscription is destroyed before the other members of this class.
  Subscription _callbacks;
};

/// One that covers the game. After a failure it loads again, later each time.
class FullScreenAdController : public AdProviderController {
 public:
  using AdProviderController::AdProviderController;
  // A waiting retry would otherwise resume and use a controller that is gone.
  ~FullScreenAdController() override { _delayedLoad.Stop(); }
  void ShowAd(const std::string& context, OnAd onAdShown) override;

 protected:
  void Load() override;
  void LoadLater();
  /// Nobody touches the game while it is covered.
  void SetInactivityCheck(bool isOn) const;

  // Failed loads since the last successful one; it sets the length of the next delay.
  int _retryAttempt = 0;

 private:
  Routine LoadAfter(double seconds);

  Inject<kernel::RestartManager> _restartManager;
  Inject<Routines> _routines;
  // The retry that is waiting, if any. LoadLater sets it, Load stops it, and LoadAfter empties it
  // before loading.
  RoutineHandle _delayedLoad;
};

class MediationRewardedAdProviderController final : public FullScreenAdController {
 public:
  using FullScreenAdController::FullScreenAdController;
  EAdType AdTypeControlled() const override { return EAdType::Rewarded; }

 private:
  void OnCallback(const AdCallback& callback) override;
  bool WasRewarded() const override { return _rewarded; }
  void OnLoadFailed(const AdErrorInfo& error);
  void OnHidden(const AdInfo& info);
  void OnDisplayFailed(const AdErrorInfo& error);

  Inject<VideoAdRewardedEventsService> _events;
  // Whether a reward has arrived since the last video was displayed.
  bool _rewarded = false;
};

class MediationInterstitialAdProviderController final : public FullScreenAdController {
 public:
  using FullScreenAdController::FullScreenAdController;
  EAdType AdTypeControlled() const override { return EAdType::Interstitial; }

 private:
  void Load() override;
  void OnCallback(const AdCallback& callback) override;
  // Shared ending for a closed interstitial and one that failed to display; the flag is passed on
  // to the show call-back.
  void OnClosed(bool wasShown);

  Inject<VideoAdSystem> _ads;
};

class MediationBannerAdProviderController final : public AdProviderController {
 public:
  MediationBannerAdProviderController(std::string adUnitId, EBannerPosition defaultPosition)
      : AdProviderController(std::move(adUnitId)), _defaultBannerPosition(defaultPosition) {}
  EAdType AdTypeControlled() const override { return EAdType::Banner; }
  void ShowAd(const std::string& context, OnAd onAdShown) override;
  void ShowBanner(const std::string& context, EBannerPosition position, OnAd onBannerShown);
  void HideBanner();

 private:
  void Load() override;
  void OnCallback(const AdCallback& callback) override;

  // Used for creating the banner and by ShowAd. A position given to ShowBanner doesn't change it.
  EBannerPosition _defaultBannerPosition;
};

}  // namespace ambervine::liveops
