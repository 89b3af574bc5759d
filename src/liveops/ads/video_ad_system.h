#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/boot/task.h"
#include "liveops/ads/ad_records.h"

namespace ambervine {
class Container;
class Preferences;
}  // namespace ambervine
namespace ambervine::core {
class AnalyticsJournal;
class IAnalyticsProvider;
}  // namespace ambervine::core
namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

class VideoAdProvider;

/// Shows adverts through the first provider that has one, and counts them. Every binding of
/// `VideoAdProvider` is a provider. Call-backs tell whether something was shown, and may be
/// missing.
class VideoAdSystem final {
 public:
  using OnAd = std::function<void(bool)>;
  static constexpr int AD_WATCHED_GOAL[] = {5, 10, 20};
  static constexpr const char* KEY_WATCHED_VIDEOS = "VIDEO/WATCHED_VIDEOS_TODAY";
  static constexpr const char* KEY_TOTAL_WATCHED_VIDEOS = "VIDEO/WATCHED_VIDEOS_TOTAL";
  static constexpr const char* KEY_LAST_WATCHED_VIDEOS_RESET_DATE =
      "VideoAdSystem_lastWatchedVideosResetDate";

  void Initialize();
  void Dispose();
  /// The context says what for. No answer when another one is shown, or when there is none.
  void ShowVideo(const std::string& context, const OnAd& onVideoShown);
  void ShowInterstitial(const std::string& context, const OnAd& onInterstitialShown);
  void ShowBanner(const std::string& context, EBannerPosition position, const OnAd& onBannerShown);
  void HideBanner();

  bool IsVideoAvailable() const { return IsAvailable(EAdType::Rewarded); }
  bool IsInterstitialAvailable() const { return IsAvailable(EAdType::Interstitial); }
  bool IsBannerAvailable() const { return IsAvailable(EAdType::Banner); }
  bool IsShowingVideo() const { return IsShowing(EAdType::Rewarded); }
  bool IsShowingInterstitial() const { return IsShowing(EAdType::Interstitial); }
  bool IsShowingBanner() const { return IsShowing(EAdType::Banner); }
  bool IsMaxWatchedVideosReached() const { return false; }

  // Those that were watched to their end.
  int VideosWatchedToday() const;
  int TotalVideosWatched() const;
  /// When the last advert ended, or this was initialised; server time, Unix seconds.
  int LastVideoWatchedTimestamp() const { return _lastVideoWatchedTimestamp; }

  // What happened to adverts.
  void CheckAdProvidersTracked(bool videoReceived);
  void UpdateRewardedsWatched();
  void UpdateLastVideoWatchedTimestamp();

 private:
  using Show = std::function<bool(VideoAdProvider&)>;
  bool IsAvailable(EAdType type) const;
  bool IsShowing(EAdType type) const;
  void ShowAd(EAdType type, const Show& show);
  void ResetOnANewDay();
  void ReadOrder();
  void CheckGoals();

  Inject<Container> _container;
  Inject<Preferences> _preferences;
  Inject<core::AnalyticsJournal> _services;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<kernel::UserModel> _user;
  std::vector<VideoAdProvider*> _adProviders;
  std::vector<EProvider> _adProvidersOrder;  // the server's; empty: that of the providers
  int _adProviderReplies = 0;
  bool _adProviderTracked = false;
  int _lastVideoWatchedTimestamp = 0;
};

class TaskInitVideoAds final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<VideoAdSystem> _ads;
};

class TaskStopVideoAds final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<VideoAdSystem> _ads;
};

}  // namespace ambervine::liveops
