/*
 * Decides whether an advert may be shown and passes the request to the controller of its kind. The
 * base class checks the server's switches and the pause between adverts, then calls the provider's
 * internal method, which checks that an advert is there. The mediation provider starts in two
 * steps: Initialize hands the SDK its key, user and ad units, and the controllers are created only
 * when the SDK signals that it is ready. Until then no kind is found, so nothing is available or
 * showing.
 */
#include "liveops/ads/video_ad_provider.h"

#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/ads/ad_controllers.h"
#include "liveops/ads/video_ad_system.h"

namespace ambervine::liveops {

namespace {

// Gives the refusal both ways, by call-back and by return value. The test is needed because
// calling an empty std::function throws.
bool Refuse(const VideoAdProvider::OnAd& onAd) {
  if (onAd) onAd(false);
  return false;
}

}  // namespace

// Any provider

bool VideoAdProvider::IsBannerEnabled() const {
  return _variables->GetVariableLong("SHOW_BANNER", DEFAULT_BANNER_ENABLED) != 0;
}
bool VideoAdProvider::IsInterstitialEnabled() const {
  return _variables->GetVariableLong("SHOW_INTERSTITIAL", DEFAULT_INTERSTITIAL_ENABLED) != 0;
}

bool VideoAdProvider::ShowInterstitial(const std::string& context,
                                       const OnAd& onInterstitialShown) {
  if (!IsInterstitialEnabled()) {
    Log::Warning("#Video# Interstitials not enabled!");
    return Refuse(onInterstitialShown);
  }
  int passed = _serverTime->Time() - _ads->LastVideoWatchedTimestamp();
  auto minimum =
      _variables->GetVariableLong("min_interstitial_time", DEFAULT_MIN_INTERSTITIAL_TIME);
  // The limit itself is enough: with a minimum of 45 and the last video at 100, a request at 130
  // is refused (30 < 45) and one at 145 goes through.
  if (passed >= minimum) return ShowInterstitialInternal(context, onInterstitialShown);
  Log::Warning(
      "#Video# Not enough time has passed since last video watched! Cancelling interstitial "
      "visualization from " +
      context + ". Time passed: " + std::to_string(passed) +
      " < min time: " + std::to_string(minimum));
  return Refuse(onInterstitialShown);
}

bool VideoAdProvider::ShowBanner(const std::string& context, EBannerPosition position,
                                 const OnAd& onBannerShown) {
  if (IsBannerEnabled()) return ShowBannerInternal(context, position, onBannerShown);
  Log::Warning("#Video# Banners not enabled!");
  return Refuse(onBannerShown);
}

float VideoAdProvider::GetCurrentBannerHeight() const {
  return IsBannerEnabled() && IsShowingAd(EAdType::Banner) ? GetCurrentBannerHeightInternal() : 0;
}

// The mediation service

MediationVideoProvider::MediationVideoProvider() = default;
MediationVideoProvider::~MediationVideoProvider() = default;

void MediationVideoProvider::SetUserId(const std::string& userId) {
  _sdk->SetUserId(userId);
}

void MediationVideoProvider::Initialize() {
  if (_isInitialized) return Log::Error("#Video# The video provider is already initialized");
  _providerByType.clear();
  // Must come before _sdk->Initialize: an SDK may signal from within that call, as
  // GiftsWithoutFilm does, and the signal would be missed.
  _initialized = _sdk->onInitialized.Subscribe([this] { OnSdkInitialized(); });
  _sdk->SetSdkKey(_settings->sdkKey);
  _sdk->SetUserId(_user->id_user);
  std::vector<std::string> units = {_settings->RewardVideoAdUnitId()};
  // The same switches choose the controllers in OnSdkInitialized; a kind added to one place
  // belongs in the other.
  if (IsBannerEnabled()) units.push_back(_settings->BannerAdUnitId());
  if (IsInterstitialEnabled()) units.push_back(_settings->InterstitialAdUnitId());
  _sdk->Initialize(units);
}

void MediationVideoProvider::OnSdkInitialized() {
  // The SDK may signal again; starting empty leaves no controller for a kind switched off since.
  _providerByType.clear();
  _providerByType[EAdType::Rewarded] = _rewardedFactory.Create(_settings->RewardVideoAdUnitId());
  if (IsInterstitialEnabled()) {
    _providerByType[EAdType::Interstitial] =
        _interstitialFactory.Create(_settings->InterstitialAdUnitId());
  }
  if (IsBannerEnabled()) {
    _providerByType[EAdType::Banner] =
        _bannerFactory.Create(_settings->BannerAdUnitId(), _settings->defaultBannerPosition);
  }
  // All controllers are in the map before the first one starts, so Find knows each enabled kind by
  // then.
  for (auto& [type, controller] : _providerByType) controller->Initialize();
  _isInitialized = true;
}

void MediationVideoProvider::Dispose() {
  if (!_isInitialized) return Log::Error("#Video# The video provider isn't initialized");
  // Destroys the controllers, so pointers got from Find are dead after this. Clearing the flag
  // lets Initialize run again.
  _providerByType.clear();
  _initialized.End();
  _isInitialized = false;
}

// Null when the kind was off as the SDK got ready, or the SDK isn't ready. The map keeps
// ownership.
AdProviderController* MediationVideoProvider::Find(EAdType type) const {
  auto found = _providerByType.find(type);
  return found == _providerByType.end() ? nullptr : found->second.get();
}

bool MediationVideoProvider::IsAdAvailable(EAdType type) const {
  AdProviderController* controller = Find(type);
  return controller && controller->IsAdAvailable();
}

bool MediationVideoProvider::IsShowingAd(EAdType type) const {
  AdProviderController* controller = Find(type);
  return controller && controller->IsShowingAd();
}

void MediationVideoProvider::PreloadVideo(OnAd onVideoReceived) {
  AdProviderController* controller = Find(EAdType::Rewarded);
  // Only a controller without an advert loads one and takes the call-back along. Otherwise the
  // answer comes at once: true when an advert is already there, false when there is no controller.
  if (controller && !controller->IsAdAvailable()) {
    return controller->LoadAd(std::move(onVideoReceived));
  }
  if (onVideoReceived) onVideoReceived(controller != nullptr);
}

bool MediationVideoProvider::ShowVideo(const std::string& context, OnAd onVideoShown) {
  if (!IsAdAvailable(EAdType::Rewarded)) {
    Log::Info("#Video# There is no video to be shown");
    return false;
  }
  // Find can't give null here, because IsAdAvailable is true only where a controller exists.
  Find(EAdType::Rewarded)->ShowAd(context, std::move(onVideoShown));
  return true;
}

bool MediationVideoProvider::ShowInterstitialInternal(const std::string& context,
                                                      const OnAd& onShown) {
  if (!IsAdAvailable(EAdType::Interstitial)) {
    Log::Info("#Video# There is no interstitial to be shown");
    return Refuse(onShown);
  }
  Find(EAdType::Interstitial)->ShowAd(context, onShown);
  return true;
}

bool MediationVideoProvider::ShowBannerInternal(const std::string& context,
                                                EBannerPosition position, const OnAd& onShown) {
  if (!IsAdAvailable(EAdType::Banner)) {
    Log::Info("#Video# There is no banner to be shown");
    return Refuse(onShown);
  }
  // The cast holds because OnSdkInitialized puts nothing but the banner factory's controller under
  // Banner.
  static_cast<MediationBannerAdProviderController*>(Find(EAdType::Banner))
      ->ShowBanner(context, position, onShown);
  return true;
}

void MediationVideoProvider::HideBanner() {
  // Also covers a missing controller, for which IsShowingAd is false.
  if (!IsShowingAd(EAdType::Banner)) return;
  static_cast<MediationBannerAdProviderController*>(Find(EAdType::Banner))->HideBanner();
}

}  // namespace ambervine::liveops
