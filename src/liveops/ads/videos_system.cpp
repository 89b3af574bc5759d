/*
 * Stands between the game and VideoAdSystem, and decides whether a video earns its reward.
 * WatchVideo stores the listener and the start time, and OnVideoShown later clears them, counts
 * the video and tells the listener. While _isVideoBeingWatched is set, further videos are
 * cancelled and interstitials are skipped.
 */
#include "liveops/ads/videos_system.h"

#include <memory>
#include <utility>

#include "engine/base/if_there.h"
#include "engine/storage/preferences.h"
#include "kernel/data/game_static_model.h"
#include "liveops/ads/interstitials.h"
#include "liveops/ads/mediation_sdk.h"
#include "liveops/ads/video_ad_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "people/managers/managers_system.h"
#include "shell/clock/time_service.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {

int VideosSystem::TotalVideosWatched() const {
  // A separate total from that of VideoAdSystem, under another key and with its own rule for what
  // counts.
  return _preferences->GetInt(KEY_TOTAL_VIDEOS_WATCHED);
}

bool VideosSystem::HasVideo() const {
  return _ads->IsVideoAvailable();
}

double VideosSystem::SecondsToVideo() const {
  return _sdk->SecondsToNext();
}

bool VideosSystem::HasFilm() const {
  return _sdk->HasFilm();
}

bool VideosSystem::HasNoAds() const {
  return _managers->GetUnlockedManagerCountByType(people::ManagersConstants::NO_ADS_TYPE) > 0;
}

bool VideosSystem::HasNoAdsVisible() const {
  if (!_store->areNativeInAppsLoaded() || HasNoAds()) return false;
  // The cast gives null for a missing configuration as well as for one of another type, and both
  // end in false.
  auto* config = dynamic_cast<const shell::AmbervineConfigurationGameStaticModel*>(
      _gameData->config.Get("config"));
  return config && TotalVideosWatched() >= config->no_ads_visible;
}

void VideosSystem::WatchVideo(const std::string& context, IVideoEventsListener& listener) {
  // A player without adverts gets the reward at once, and nothing is counted.
  if (HasNoAds()) return listener.OnVideoFinished();
  if (_isVideoBeingWatched) return listener.OnVideoCanceled();
  // Listener, flag and start time are set before ShowVideo, because the answer may come while that
  // call is still running.
  _videoListener = listener;
  _isVideoBeingWatched = true;
  _videoStartTime = _time->RealTime();
  _ads->ShowVideo(context, IfThere(this, [this](bool success) { OnVideoShown(success); }));
  // There was none after all, so that nobody will answer.
  if (_isVideoBeingWatched && !_ads->IsShowingVideo()) OnVideoShown(false);
}

void VideosSystem::OnVideoShown(bool success) {
  _isVideoBeingWatched = false;
  // Flag and listener are cleared before the listener is called, so it can start the next video
  // from within its answer.
  Ref<IVideoEventsListener> listener = std::exchange(_videoListener, nullptr);
  // A video closed without success still counts after 15 seconds: started at 1000, it counts when
  // closed at 1015 but is cancelled at 1014.
  bool counts = success || _time->RealTime() - _videoStartTime >= MIN_TIME_FOR_SUCCESS;
  if (counts) _preferences->SetInt(KEY_TOTAL_VIDEOS_WATCHED, TotalVideosWatched() + 1);
  if (!listener) return;
  if (counts) {
    listener->OnVideoFinished();
  } else {
    listener->OnVideoCanceled();
  }
}

void VideosSystem::WatchInterstitial(const std::string& context,
                                     std::function<void(bool)> onInterstitialShown) {
  if (HasNoAds() || _isVideoBeingWatched || !_constraints->ShouldTryShowInterstitial()) return;
  _onInterstitialShown = std::move(onInterstitialShown);
  // The call-back is taken out before it runs, so it answers once at most, and an empty one is
  // skipped.
  _ads->ShowInterstitial(context, IfThere(this, [this](bool isShown) {
                           if (auto answer = std::exchange(_onInterstitialShown, nullptr))
                             answer(isShown);
                         }));
}

void VideosSystem::Dispose() {
  // An answer that comes later finds no listener and no call-back to tell.
  _videoListener = nullptr;
  _onInterstitialShown = nullptr;
}

}  // namespace ambervine::liveops
