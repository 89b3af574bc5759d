/*
 * Declares what a source of adverts offers and the one built on the mediation SDK. Interstitials
 * and banners go through non-virtual methods that apply the server's rules before a provider's own
 * code runs; rewarded videos go straight to the provider. The mediation provider keeps one
 * controller for each kind that is on, and these exist from the SDK's ready signal until Dispose.
 * Callers get their answer as a bool, and for most requests through a call-back too.
 */
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/observable.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "liveops/ads/ad_records.h"

namespace ambervine::kernel {
class GameDynamicModel;
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

class AdProviderController;
class IMediationSdk;
class MediationBannerAdProviderController;
class MediationInterstitialAdProviderController;
class MediationRewardedAdProviderController;
class VideoAdSystem;

/// A source of adverts. The server decides whether interstitials and banners are on. The answers
/// tell whether something is shown; call-backs may be missing.
class VideoAdProvider {
 public:
  using OnAd = std::function<void(bool)>;
  // InterstitialConstraintsService reads the same variable with its own default of 45. The two
  // must stay equal, or its countdown would end at another moment than this gate opens.
  static constexpr int DEFAULT_MIN_INTERSTITIAL_TIME = 45;  // seconds since the last advert
  // 0 is off: without a variable from the server, neither interstitials nor banners appear.
  static constexpr int DEFAULT_INTERSTITIAL_ENABLED = 0;
  static constexpr int DEFAULT_BANNER_ENABLED = 0;

  virtual ~VideoAdProvider() = default;
  virtual EProvider AdProvider() const = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  // The call-back may run before this returns, when the answer is already known.
  virtual void PreloadVideo(OnAd onVideoReceived) = 0;
  /// No call-back when there is none to be shown.
  virtual bool ShowVideo(const std::string& context, OnAd onVideoShown) = 0;
  bool ShowInterstitial(const std::string& context, const OnAd& onInterstitialShown);
  bool ShowBanner(const std::string& context, EBannerPosition position, const OnAd& onBannerShown);
  virtual void HideBanner() = 0;
  // 0 unless banners are on and one is showing.
  float GetCurrentBannerHeight() const;
  virtual bool IsAdAvailable(EAdType type) const = 0;
  virtual bool IsShowingAd(EAdType type) const = 0;

 protected:
  // Reached through ShowInterstitial, after the switch and the pause have been checked; an
  // implementation has only to see whether an advert is there.
  virtual bool ShowInterstitialInternal(const std::string& context, const OnAd& onShown) = 0;
  virtual bool ShowBannerInternal(const std::string& context, EBannerPosition position,
                                  const OnAd& onShown) = 0;
  virtual float GetCurrentBannerHeightInternal() const { return 170; }
  bool IsBannerEnabled() const;
  bool IsInterstitialEnabled() const;

 private:
  Inject<kernel::GameDynamicModel> _variables;
  Inject<VideoAdSystem> _ads;
  Inject<kernel::ServerTimeController> _serverTime;
};

/// The adverts of the mediation service.
class MediationVideoProvider final : public VideoAdProvider {
 public:
  // Both are defined in the .cpp, where the controllers' type is complete; the unique_ptrs in the
  // map can't be destroyed with the forward declaration alone.
  MediationVideoProvider();
  ~MediationVideoProvider() override;
  EProvider AdProvider() const override { return EProvider::MediationSdk; }
  void SetUserId(const std::string& userId) override;
  void Initialize() override;
  void Dispose() override;
  void PreloadVideo(OnAd onVideoReceived) override;
  bool ShowVideo(const std::string& context, OnAd onVideoShown) override;
  void HideBanner() override;
  bool IsAdAvailable(EAdType type) const override;
  bool IsShowingAd(EAdType type) const override;

 private:
  bool ShowInterstitialInternal(const std::string& context, const OnAd& onShown) override;
  bool ShowBannerInternal(const std::string& context, EBannerPosition position,
                          const OnAd& onShown) override;
  void OnSdkInitialized();
  AdProviderController* Find(EAdType type) const;

  Inject<IMediationSdk> _sdk;
  Inject<AdMediationSettings> _settings;
  Inject<kernel::UserModel> _user;
  Factory<MediationRewardedAdProviderController> _rewardedFactory;
  Factory<MediationInterstitialAdProviderController> _interstitialFactory;
  Factory<MediationBannerAdProviderController> _bannerFactory;
  /// What was switched on when the service got ready.
  std::map<EAdType, std::unique_ptr<AdProviderController>> _providerByType;
  // The subscribed lambda holds a bare this, so the subscription must not outlive the provider.
  Subscription _initialized;
  // Set when the SDK has answered, not when Initialize is called.
  bool _isInitialized = false;
};

}  // namespace ambervine::liveops
