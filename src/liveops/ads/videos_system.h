#pragma once

#include <functional>
#include <string>

#include "core/game/game_service.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::liveops {

class IInterstitialConstraintsService;
class IMediationSdk;
class INativeInAppSystem;
class VideoAdSystem;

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
  /// Until there is one, as far as that is known.
  virtual double SecondsToVideo() const { return 0; }
  /// Something plays before the reward. Without, a video is a gift.
  virtual bool HasFilm() const { return true; }
  virtual bool HasNoAds() const { return false; }  // the player has removed the adverts
  /// Whether the player gets something now, with a film or without.
  bool CanGive() const { return HasNoAds() || HasVideo(); }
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

class VideosSystem final : public Referable, public IVideosSystem, public core::IGameService {
 public:
  /// Of those that have counted, also when they were closed late.
  static constexpr const char* KEY_TOTAL_VIDEOS_WATCHED = "TOTAL_VIDEOS_WATCHED";
  static constexpr int MIN_TIME_FOR_SUCCESS = 15;  // seconds

  int TotalVideosWatched() const override;
  bool HasVideo() const override;
  double SecondsToVideo() const override;
  bool HasFilm() const override;
  bool HasNoAds() const override;
  bool HasNoAdsVisible() const override;
  bool IsVideoBeingWatched() const override { return _isVideoBeingWatched; }
  void WatchVideo(const std::string& context, IVideoEventsListener& listener) override;
  void WatchInterstitial(const std::string& context,
                         std::function<void(bool)> onInterstitialShown) override;
  void Dispose() override;

 private:
  void OnVideoShown(bool success);

  Inject<VideoAdSystem> _ads;
  Inject<IMediationSdk> _sdk;
  Inject<IInterstitialConstraintsService> _constraints;
  Inject<INativeInAppSystem> _store;
  Inject<people::IManagersSystem> _managers;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<shell::ITimeService> _time;
  Inject<Preferences> _preferences;
  Ref<IVideoEventsListener> _videoListener;
  std::function<void(bool)> _onInterstitialShown;
  int _videoStartTime = 0;  // server time, Unix seconds
  bool _isVideoBeingWatched = false;
};

}  // namespace ambervine::liveops
