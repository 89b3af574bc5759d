/*
 * Picks an advert provider for videos, interstitials and banners, and keeps the counts of watched
 * videos in the preferences. Initialize has to come first: it collects the providers and the
 * server's order, which the other methods work from. Each Show method first looks for a reason to
 * refuse, then gives ShowAd a small function that is tried on one provider after another until one
 * returns true. Two other paths handle reports: CheckAdProvidersTracked turns the providers'
 * replies into a single analytics event, and UpdateRewardedsWatched raises the counts and
 * announces goals.
 */
#include "liveops/ads/video_ad_system.h"

#include <algorithm>
#include <chrono>

#include "core/analytics/analytics_journal.h"
#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/ads/video_ad_provider.h"

namespace ambervine::liveops {

namespace {

/// `MediationServiceId` for a name that means nobody.
EProvider ProviderOf(const std::string& name) {
  using core::StringExtensions;
  // Three spellings are tried in turn, so a known name in capitals, say "ABC", is also found from
  // "Abc" or "abc". A known name in mixed case is found only when written exactly so.
  for (const std::string& spelling :
       {name, StringExtensions::ToUpper(name), StringExtensions::ToLower(name)}) {
    for (const auto& [known, provider] : EnumNamesOf(static_cast<const EProvider*>(nullptr))) {
      if (known == spelling) return provider;
    }
  }
  return EProvider::MediationServiceId;
}

bool IsSameDay(int a, int b) {
  // Both times are rounded down to whole days since the Unix epoch, so the day changes at midnight
  // UTC and not after 24 hours: 86399 and 86400 fall on different days, 86400 and 172799 on the
  // same one.
  auto day = [](int time) { return std::chrono::floor<std::chrono::days>(FromUnixSeconds(time)); };
  return day(a) == day(b);
}

}  // namespace

void VideoAdSystem::Initialize() {
  Log::Info("#Video# Video system initializating...");
  ResetOnANewDay();
  ReadOrder();
  // Cleared before the providers start, so that a reply given during their Initialize isn't wiped
  // out afterwards.
  _adProviderReplies = 0;
  _adProviderTracked = false;
  // The list holds plain pointers to what the container hands out. Without clearing it, a second
  // Initialize would list every provider twice.
  _adProviders.clear();
  for (const BindingId& id : _container->IdsOf<VideoAdProvider>()) {
    _adProviders.push_back(&_container->Get<VideoAdProvider>(id));
  }
  // A loop of its own, after the list is complete: CheckAdProvidersTracked compares replies with
  // the size of the list, so one early failure against a list of one would pass for a failure of
  // all.
  for (VideoAdProvider* provider : _adProviders) {
    provider->SetUserId(_user->id_user);
    provider->Initialize();
  }
  UpdateLastVideoWatchedTimestamp();
  Log::Info("#Video# Video system initialization DONE.");
}

void VideoAdSystem::ResetOnANewDay() {
  int now = _serverTime->Time();
  // On the very first run the date becomes now, so the comparison below finds the same day and
  // leaves the count alone.
  if (!_preferences->Has(KEY_LAST_WATCHED_VIDEOS_RESET_DATE)) {
    _preferences->SetInt(KEY_LAST_WATCHED_VIDEOS_RESET_DATE, now);
  }
  if (IsSameDay(_preferences->GetInt(KEY_LAST_WATCHED_VIDEOS_RESET_DATE), now)) return;
  _preferences->SetInt(KEY_LAST_WATCHED_VIDEOS_RESET_DATE, now);
  _preferences->SetInt(KEY_WATCHED_VIDEOS, 0);
}

// Leaves the order empty when there is no configuration or no name in it is known; ShowAd then
// falls back to the order of the providers.
void VideoAdSystem::ReadOrder() {
  _adProvidersOrder.clear();
  auto config = _gameData->GetConfiguration();
  if (!config) return;
  for (const std::string& name : config->video_ad_providers_order) {
    EProvider provider = ProviderOf(name);
    if (provider != EProvider::MediationServiceId) _adProvidersOrder.push_back(provider);
  }
}

void VideoAdSystem::Dispose() {
  Log::Info("#Video# Video system disposing...");
  for (VideoAdProvider* provider : _adProviders) provider->Dispose();
  Log::Info("#Video# Video system dispose DONE.");
}

// Showing

void VideoAdSystem::ShowVideo(const std::string& context, const OnAd& onVideoShown) {
  Log::Info("#Video# Trying to show video");
  auto config = _gameData->GetConfiguration();
  if (!config || !config->video_ads_enabled) {
    Log::Info("#Video# Canceling visualization. Video Ads are disabled in the config file.");
    if (onVideoShown) onVideoShown(false);
  } else if (IsShowingVideo()) {
    Log::Info("#Video# Canceling visualization. Already showing a video.");
  } else {
    // The function captures by reference, which holds because ShowAd runs it before returning and
    // doesn't keep it.
    ShowAd(EAdType::Rewarded,
           [&](VideoAdProvider& provider) { return provider.ShowVideo(context, onVideoShown); });
  }
}

void VideoAdSystem::ShowInterstitial(const std::string& context, const OnAd& onInterstitialShown) {
  if (IsShowingInterstitial()) {
    return Log::Info("#Video# Canceling visualization. Already showing an interstitial.");
  }
  ShowAd(EAdType::Interstitial, [&](VideoAdProvider& provider) {
    return provider.ShowInterstitial(context, onInterstitialShown);
  });
}

void VideoAdSystem::ShowBanner(const std::string& context, EBannerPosition position,
                               const OnAd& onBannerShown) {
  if (IsShowingBanner()) {
    Log::Info("#Video# Canceling visualization. Already showing a banner.");
    // A banner that is already there answers true, unlike a video or an interstitial, which gets
    // no answer in that case.
    if (onBannerShown) onBannerShown(true);
    return;
  }
  ShowAd(EAdType::Banner, [&](VideoAdProvider& provider) {
    return provider.ShowBanner(context, position, onBannerShown);
  });
}

void VideoAdSystem::HideBanner() {
  for (VideoAdProvider* provider : _adProviders) {
    if (provider->IsShowingAd(EAdType::Banner)) provider->HideBanner();
  }
}

void VideoAdSystem::ShowAd(EAdType type, const Show& show) {
  if (_adProvidersOrder.empty()) {
    Log::Info("#Video# Showing video in default order.");
    // Used for its early stop, not its result: the first provider whose show returns true ends the
    // search.
    std::ranges::any_of(_adProviders, [&](VideoAdProvider* provider) { return show(*provider); });
    return;
  }
  Log::Info("#Video# Showing ad " + std::string(NameOf(type)) + " in server order.");
  // The server's order decides, not that of the list: with the order B, A and the providers A, B,
  // it is B that is tried first, and A only if B returns false. A provider that the order leaves
  // out isn't tried.
  for (EProvider wanted : _adProvidersOrder) {
    for (VideoAdProvider* provider : _adProviders) {
      if (provider->AdProvider() == wanted && show(*provider)) return;
    }
  }
}

bool VideoAdSystem::IsAvailable(EAdType type) const {
  return std::ranges::any_of(
      _adProviders, [&](const VideoAdProvider* each) { return each->IsAdAvailable(type); });
}

bool VideoAdSystem::IsShowing(EAdType type) const {
  return std::ranges::any_of(_adProviders,
                             [&](const VideoAdProvider* each) { return each->IsShowingAd(type); });
}

// Counting

int VideoAdSystem::VideosWatchedToday() const {
  return _preferences->GetInt(KEY_WATCHED_VIDEOS);
}

int VideoAdSystem::TotalVideosWatched() const {
  return _preferences->GetInt(KEY_TOTAL_WATCHED_VIDEOS);
}

void VideoAdSystem::CheckAdProvidersTracked(bool videoReceived) {
  using Action = core::VideoAdEvent::VIDEO_AD_EVENT_ACTION;
  ++_adProviderReplies;
  // Says only that all have replied. It amounts to failure because an earlier success would
  // already have set _adProviderTracked. With three providers, the replies false, false, false
  // send NoVideos at the third; false, true, false send Available at the second, and the third
  // sends nothing.
  bool haveAllFailed = _adProviderReplies == static_cast<int>(_adProviders.size());
  if (_adProviderTracked || !(videoReceived || haveAllFailed)) return;
  _adProviderTracked = true;
  _analytics->SendEvent(
      core::VideoAdEvent(videoReceived ? Action::Available : Action::NoVideos, "", ""));
}

void VideoAdSystem::UpdateRewardedsWatched() {
  // Both counts are stored before CheckGoals, which reads the total again. A new day resets only
  // the first of them.
  _preferences->SetInt(KEY_WATCHED_VIDEOS, VideosWatchedToday() + 1);
  _preferences->SetInt(KEY_TOTAL_WATCHED_VIDEOS, TotalVideosWatched() + 1);
  CheckGoals();
}

void VideoAdSystem::CheckGoals() {
  for (int goal : AD_WATCHED_GOAL) {
    // The event name is also the preference key that marks the goal as announced, so changing its
    // form would announce old goals again.
    std::string event = "ad_watched_" + std::to_string(goal);
    if (_preferences->GetInt(event) == 1 || TotalVideosWatched() < goal) continue;
    for (const char* service : {"app-analytics", "social", "attribution"}) {
      _services->Write(service, event);
    }
    // Ends the loop, so one call announces one goal at most. With a total of 12 and nothing
    // marked, this call announces 5, the next one 10, and then none follows before 20.
    return _preferences->SetInt(event, 1);
  }
}

void VideoAdSystem::UpdateLastVideoWatchedTimestamp() {
  // Held in memory only; Initialize sets it too, so a fresh start looks as if a video had just
  // ended.
  _lastVideoWatchedTimestamp = _serverTime->Time();
}

// Start and end

void TaskInitVideoAds::DoStart() {
  _ads->Initialize();
  // Completes as soon as Initialize returns, without waiting for the providers' replies.
  Complete();
}

void TaskStopVideoAds::DoStart() {
  _ads->Dispose();
  Complete();
}

}  // namespace ambervine::liveops
