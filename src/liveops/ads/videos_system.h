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

/// Rewarded videos and the advertisements between screens.
class IVideosSystem {
 public:
  virtual ~IVideosSystem() = default;
  virtual int TotalVideosWatched() const = 0;
  virtual bool HasVideo() const = 0;
  virtual bool HasNoAds() const = 0;  // the player has unlocked the removal of adverts
  virtual bool HasNoAdsVisible() const = 0;
  virtual bool IsVideoBeingWatched() const = 0;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  virtual void WatchVideo(const std::string& context, IVideoEventsListener& listener) = 0;
  virtual void WatchInterstitial(const std::string& context,
                                 std::function<void(bool)> onInterstitialShown) = 0;
  virtual void Tick(float deltaTime) = 0;
};

/// Until there are videos: none to watch.
class NoVideos final : public IVideosSystem {
 public:
  int TotalVideosWatched() const override { return 0; }
  bool HasVideo() const override { return false; }
  bool HasNoAds() const override { return false; }
  bool HasNoAdsVisible() const override { return false; }
  bool IsVideoBeingWatched() const override { return false; }
  void Initialize() override {}
  void Dispose() override {}
  void WatchVideo(const std::string&, IVideoEventsListener& listener) override {
    listener.OnVideoError();
  }
  void WatchInterstitial(const std::string&, std::function<void(bool)> onShown) override {
    if (onShown) onShown(false);
  }
  void Tick(float) override {}
};

}  // namespace ambervine::liveops
