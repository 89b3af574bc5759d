/*
 * Drives the loading and showing of rewarded videos, interstitials and banners through one
 * mediation SDK. Requests go out through Load and the show methods; results come back through the
 * subscription made in Initialize, which passes those of the controller's own type to OnCallback
 * and then to the emitters. Full-screen adverts load the next one after closing, retry failed
 * loads with growing delays and switch the inactivity check off while they cover the game.
 * Rewarded call-backs are used up by one answer, whereas interstitial and banner ones stay and may
 * be called again.
 */
#include "liveops/ads/ad_controllers.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "kernel/boot/restart_manager.h"
#include "liveops/ads/ad_emitters.h"
#include "liveops/ads/ad_events.h"
#include "liveops/ads/video_ad_system.h"

namespace ambervine::liveops {

namespace {

using What = AdCallback::What;
// Caps the exponent of the delay, not the number of tries: after the sixth failure in a row,
// loading is still tried again every 64 seconds.
constexpr int kMostRetries = 6;  // 64 seconds

/// Once: the call-back goes, and may ask for the next advert.
void Answer(AdProviderController::OnAd& onAd, bool answer) {
  // The slot is emptied first. Clearing it after the call would wipe out a call-back that a nested
  // LoadAd or ShowAd had just stored.
  if (auto call = std::exchange(onAd, nullptr)) call(answer);
}
void Tell(const AdProviderController::OnAd& onAd, bool answer) {
  // Calls a copy and leaves the slot filled, so later results reach the same call-back, and it may
  // replace the slot while it runs.
  if (auto call = onAd) call(answer);
}

}  // namespace

void AdProviderController::Initialize() {
  // Subscribed before the first Load, so that its result isn't missed. Results are matched by
  // advert type, not by unit id.
  _callbacks = _sdk->onCallback.Subscribe([this](const AdCallback& callback) {
    if (callback.type != AdTypeControlled()) return;
    OnCallback(callback);
    // WasRewarded is read after OnCallback has run, so the emitters get the state that this result
    // has led to.
    _emitters->Tell(callback, WasRewarded());
  });
  Load();
}

void AdProviderController::LoadAd(OnAd onAdLoaded) {
  // Stored before loading starts. A call-back still waiting here is replaced without being told.
  _onAdLoaded = std::move(onAdLoaded);
  Load();
}

// What covers the game

void FullScreenAdController::ShowAd(const std::string& context, OnAd onAdShown) {
  Log::Info("#Video# Showing " + std::string(NameOf(AdTypeControlled())) + " from " + context);
  _onAdShown = std::move(onAdShown);
  _context = context;
  // State and call-back are in place before the SDK is asked, so a result finds them ready.
  // IsAdAvailable isn't checked here.
  _isShowingAd = true;
  SetInactivityCheck(false);
  _sdk->Show(AdTypeControlled(), _adUnitId);
}

void FullScreenAdController::Load() {
  Log::Info("#Video# Loading " + std::string(NameOf(AdTypeControlled())) +
            ". Attempt: " + std::to_string(_retryAttempt));
  _isAdAvailable = false;
  // Drops a waiting retry, so a load asked for in the meantime isn't followed by a second one.
  _delayedLoad.Stop();
  _sdk->Load(AdTypeControlled(), _adUnitId);
}

void FullScreenAdController::LoadLater() {
  ++_retryAttempt;
  _delayedLoad.Stop();
  // The counter has just gone up, so the delays run 2, 4, 8, 16, 32 and 64 seconds, then stay at
  // 64. A successful load sets the counter back to 0.
  _delayedLoad = _routines->Start(LoadAfter(1 << std::min(kMostRetries, _retryAttempt)));
}

Routine FullScreenAdController::LoadAfter(double seconds) {
  co_await Seconds(seconds);
  // Load stops whatever this handle refers to, which would be the routine now running. Emptying
  // the handle first prevents that.
  _delayedLoad = {};
  Load();
}

void FullScreenAdController::SetInactivityCheck(bool isOn) const {
  _restartManager->SetInactivityCheckDisabled(!isOn);
}

// Rewarded videos

void MediationRewardedAdProviderController::OnCallback(const AdCallback& callback) {
  switch (callback.what) {
    case What::Loaded:
      Log::Info("#Video# Video loaded");
      _isAdAvailable = true;
      _isShowingAd = false;
      _retryAttempt = 0;
      Answer(_onAdLoaded, true);
      return _events->OnVideoLoadSuccess();
    case What::LoadFailed:
      return OnLoadFailed(callback.error);
    case What::Displayed:
      // Cleared at the start of a showing and not when it ends, so the flag still holds when the
      // emitters are told of Hidden.
      _rewarded = false;
      return _events->OnVideoDisplayed(callback.info);
    case What::RewardReceived:
      _events->OnVideoRewardReceived(callback.info);
      // Only noted here. The player's call-back gets its answer when the video is hidden: true
      // after a reward, false without one.
      _rewarded = true;
      return;
    case What::Hidden:
      return OnHidden(callback.info);
    case What::DisplayFailed:
      return OnDisplayFailed(callback.error);
    case What::RevenuePaid:
      return _revenue->OnRevenuePaid("Rewarded", callback.info);
    default:
      return;
  }
}

void MediationRewardedAdProviderController::OnLoadFailed(const AdErrorInfo& error) {
  Log::Warning("#Video# Failed to load video: " + error.Message);
  _isAdAvailable = false;
  // The retry is scheduled before the call-back is told. If that call-back asks for a load itself,
  // Load cancels the retry.
  LoadLater();
  bool wasShowing = std::exchange(_isShowingAd, false);
  if (wasShowing) SetInactivityCheck(true);
  // A load failure during a showing ends the showing, so it answers the show request and leaves
  // the load call-back waiting.
  Answer(wasShowing ? _onAdShown : _onAdLoaded, false);
  _events->OnVideoLoadFailed(error);
}

void MediationRewardedAdProviderController::OnHidden(const AdInfo& info) {
  _isShowingAd = false;
  // Taken before the call-back runs, so that the analytics below get the same result as the
  // call-back did.
  bool wasRewarded = _rewarded;
  std::string context = _context;  // who is told may ask for the next one
  Answer(_onAdShown, wasRewarded);
  _events->OnVideoHidden(info, context, wasRewarded);
  Load();
  SetInactivityCheck(true);
}

void MediationRewardedAdProviderController::OnDisplayFailed(const AdErrorInfo& error) {
  Log::Warning("#Video# The video can't be shown: error " +
               std::to_string(error.MediatedNetworkErrorCode));
  _isShowingAd = false;
  Answer(_onAdShown, false);
  _events->OnVideoDisplayFailed(error);
  Load();
  SetInactivityCheck(true);
}

// Interstitials

void MediationInterstitialAdProviderController::Load() {
  // Any load, including one asked for through LoadAd, marks the interstitial as no longer showing.
  _isShowingAd = false;
  FullScreenAdController::Load();
}

void MediationInterstitialAdProviderController::OnCallback(const AdCallback& callback) {
  switch (callback.what) {
    case What::Loaded:
      Log::Info("#Video# Interstitial loaded");
      _isAdAvailable = true;
      _retryAttempt = 0;
      return Tell(_onAdLoaded, true);
    case What::LoadFailed:
      Log::Warning("#Video# Failed to load interstitial" + callback.error.Message);
      _isAdAvailable = false;
      LoadLater();
      return Tell(_onAdLoaded, false);
    case What::Displayed:
      Log::Info("#Video# Interstitial displayed");
      _isAdAvailable = false;
      _isShowingAd = true;
      return;
    case What::Clicked:
      return Log::Info("#Video# Interstitial clicked");
    case What::Hidden:
      Log::Info("#Video# Interstitial hidden");
      OnClosed(true);
      // Only a closed interstitial moves the timestamp, not one that failed to display. The show
      // call-back has already run by then.
      return _ads->UpdateLastVideoWatchedTimestamp();
    case What::DisplayFailed:
      Log::Warning("#Video# Interstitial failed to display");
      return OnClosed(false);
    case What::RevenuePaid:
      return _revenue->OnRevenuePaid("Interstitial ad", callback.info);
    default:
      return;
  }
}

void MediationInterstitialAdProviderController::OnClosed(bool wasShown) {
  _isShowingAd = false;
  Load();
  SetInactivityCheck(true);
  // Told last, so that a call-back which shows another advert keeps its own showing flag and its
  // disabled inactivity check.
  Tell(_onAdShown, wasShown);
}

// Banners

void MediationBannerAdProviderController::Load() {
  // The banner is created at the default position; ShowBanner moves it to the one asked for.
  _sdk->CreateBanner(_adUnitId, _defaultBannerPosition);
  _sdk->SetBannerExtraParameter(_adUnitId, "adaptive_banner", "true");
}

void MediationBannerAdProviderController::ShowAd(const std::string& context, OnAd onAdShown) {
  ShowBanner(context, _defaultBannerPosition, std::move(onAdShown));
}

void MediationBannerAdProviderController::ShowBanner(const std::string& context,
                                                     EBannerPosition position, OnAd onBannerShown) {
  Log::Info("#Video# Showing banner from " + context);
  _context = context;
  _onAdShown = std::move(onBannerShown);
  _isShowingAd = true;
  // Answers true at once, before the SDK is asked, since OnCallback has no banner result that
  // would answer a show request.
  Tell(_onAdShown, true);
  _sdk->MoveBanner(_adUnitId, position);
  _sdk->SetBannerBackgroundColor(_adUnitId, {0, 0, 0, 1});
  _sdk->ShowBanner(_adUnitId);
}

void MediationBannerAdProviderController::HideBanner() {
  Log::Info("#Video# Hiding banner");
  // Availability is left alone, and the banner can be shown again without another Load.
  _isShowingAd = false;
  _sdk->HideBanner(_adUnitId);
}

void MediationBannerAdProviderController::OnCallback(const AdCallback& callback) {
  switch (callback.what) {
    case What::Loaded:
      Log::Info("#Video# Banner loaded");
      _isAdAvailable = true;
      return Tell(_onAdLoaded, true);
    case What::LoadFailed:
      Log::Warning("#Video# Banner load failed " + callback.error.Message);
      // Unlike the full-screen controllers, this one schedules no retry.
      _isAdAvailable = false;
      return Tell(_onAdLoaded, false);
    case What::Clicked:
      return Log::Info("#Video# Banner clicked");
    case What::Expanded:
      Log::Info("#Video# Banner expanded");
      _isShowingAd = true;
      return;
    case What::Collapsed:
      Log::Info("#Video# Banner collapsed");
      _isShowingAd = false;
      return;
    case What::RevenuePaid:
      return _revenue->OnRevenuePaid("Banner", callback.info);
    default:
      return;
  }
}

}  // namespace ambervine::liveops
