/*
 * Works out from server variables, the session count and the time since the last video whether an
 * interstitial may come and whether to announce it. Each answer is computed anew, so a changed
 * variable counts at once.
 */
#include "liveops/ads/interstitials.h"

#include "kernel/data/game_dynamic_model.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/ads/video_ad_system.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::liveops {

int InterstitialConstraintsService::Variable(const char* name, int defaultValue) const {
  return static_cast<int>(_dynamicData->GetVariableLong(name, defaultValue));
}

bool InterstitialConstraintsService::ShouldTryShowInterstitial() const {
  if (Variable("SHOW_INTERSTITIAL", DEFAULT_SHOW_INTERSTITIAL) == 0) return false;
  // A missing statistic counts as 0 sessions, which is below the default of 3.
  auto* sessions = _dynamicData->statistics.Get(NUM_SESSIONS_STATISTIC_ID);
  return !_tutorials->IsAnyTutorialRunning() &&
         (sessions ? sessions->GetIntValue() : 0) >=
             Variable(SESSIONS_FOR_INTERSTITIAL_KEY, DEFAULT_SESSIONS_FOR_INTERSTITIAL);
}

bool InterstitialConstraintsService::ShouldShowInterstitialWarning() const {
  // Stays true once the time is overdue, since a negative remainder is below the threshold too.
  return ShouldTryShowInterstitial() && Variable(ENABLE_WARNING_KEY, DEFAULT_ENABLE_WARNING) != 0 &&
         RemainingTime() <= InterstitialWarningTimeThreshold();
}

int InterstitialConstraintsService::RemainingTime() const {
  int passed = _serverTime->Time() - _ads->LastVideoWatchedTimestamp();
  // By default, 30 seconds after a video 45 - 30 = 15 remain, and the warning begins; after 50 it
  // is -5.
  return Variable("min_interstitial_time", DEFAULT_MIN_INTERSTITIAL_TIME) - passed;
}

int InterstitialConstraintsService::InterstitialWarningTimeThreshold() const {
  return Variable(SHOW_WARNING_TIME_KEY, DEFAULT_SHOW_WARNING_TIME);
}

}  // namespace ambervine::liveops
