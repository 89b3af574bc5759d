#pragma once

namespace ambervine::liveops {

/// When the next advert may come by itself, and when the player is told of it. By itself: never.
class IInterstitialConstraintsService {
 public:
  virtual ~IInterstitialConstraintsService() = default;
  virtual bool ShouldTryShowInterstitial() const { return false; }
  /// It is near enough to tell the player.
  virtual bool ShouldShowInterstitialWarning() const { return false; }
  // Seconds.
  virtual int RemainingTime() const { return 0; }
  virtual int InterstitialWarningTimeThreshold() const { return 0; }
};

}  // namespace ambervine::liveops
