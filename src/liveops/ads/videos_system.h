#pragma once

#include <functional>
#include <string>

namespace ambervine::liveops {

/// Learns how a rewarded video ended.
class IVideoEventsListener {
 public:
  virtual ~IVideoEventsListener() = default;
  virtual void OnVideoFinished() = 0;
  virtual void OnVideoCanceled() = 0;
  virtual void OnVideoError() = 0;
};

/// Rewarded videos and the advertisements between screens. By itself it has none to watch.
class IVideosSystem {
 public:
  virtual ~IVideosSystem() = default;
  virtual int TotalVideosWatched() const { return 0; }
  virtual bool HasVideo() const { return false; }
  /// Something plays before the reward. Without, a video is a gift.
  virtual bool HasFilm() const { return true; }
  virtual bool HasNoAds() const { return false; }  // the player has removed the adverts
  /// The player has watched enough to be offered a game without adverts.
  virtual bool HasNoAdsVisible() const { return false; }
  virtual bool IsVideoBeingWatched() const { return false; }
  /// The context says what for, such as "WELCOME_BACK". The listener hears once how it ended, if it
  /// is still there; it has to be a `Referable`.
  virtual void WatchVideo(const std::string& /*context*/, IVideoEventsListener& listener) {
    listener.OnVideoError();
  }
  /// No answer when there is none to be shown. The call-back may be missing.
  virtual void WatchInterstitial(const std::string& /*context*/,
                                 std::function<void(bool)> /*onInterstitialShown*/) {}
};

}  // namespace ambervine::liveops
