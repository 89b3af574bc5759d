#pragma once

#include "engine/container/inject.h"

namespace ambervine::kernel {
class GameDynamicModel;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::liveops {

class VideoAdSystem;

/// When the next advert may come by itself, and when the player is told of it. By itself: never.
class IInterstitialConstraintsService {
 public:
  virtual ~IInterstitialConstraintsService() = default;
  virtual bool ShouldTryShowInterstitial() const { return false; }
  /// It is near enough to tell the player.
  virtual bool ShouldShowInterstitialWarning() const { return false; }
  // Seconds. What remains is below 0 when it could have come already.
  virtual int RemainingTime() const { return 0; }
  virtual int InterstitialWarningTimeThreshold() const { return 0; }
};

/// The server's variables decide.
class InterstitialConstraintsService final : public IInterstitialConstraintsService {
 public:
  static constexpr const char* SESSIONS_FOR_INTERSTITIAL_KEY = "sessions_for_interstitial";
  static constexpr const char* SHOW_WARNING_TIME_KEY = "show_interstitial_warning_time";
  static constexpr const char* ENABLE_WARNING_KEY = "enable_interstitial_warning";
  static constexpr const char* NUM_SESSIONS_STATISTIC_ID = "NUM_SESSIONS";
  static constexpr int DEFAULT_SHOW_INTERSTITIAL = 0;
  static constexpr int DEFAULT_SESSIONS_FOR_INTERSTITIAL = 3;
  static constexpr int DEFAULT_MIN_INTERSTITIAL_TIME = 45;
  static constexpr int DEFAULT_SHOW_WARNING_TIME = 15;
  static constexpr int DEFAULT_ENABLE_WARNING = 1;

  bool ShouldTryShowInterstitial() const override;
  bool ShouldShowInterstitialWarning() const override;
  int RemainingTime() const override;
  int InterstitialWarningTimeThreshold() const override;

 private:
  int Variable(const char* name, int defaultValue) const;

  Inject<kernel::GameDynamicModel> _dynamicData;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<VideoAdSystem> _ads;
};

}  // namespace ambervine::liveops
