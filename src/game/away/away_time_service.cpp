/*
 * Works out, from the save document and the server's clock, how long the loaded city has stood
 * still. The real time away is the clock minus the start time; the limited one fits it between a
 * minimum and a limit that managers extend. A main city and the city of an event have separate
 * timestamps and limits.
 */
#include "game/away/away_time_service.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "game/save/save_document.h"
#include "kernel/save/save_service.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/events/rotating_events_system.h"
#include "people/managers/managers_system.h"
#include "shell/globals/globals_system.h"
#include "world/city/city_system.h"

namespace ambervine::game {

namespace {

constexpr int kDefaultLimit = 3600;

}  // namespace

int AwayTimeService::GetCurrentTime() const {
  return _serverTime->GetServerTimestamp();
}

int AwayTimeService::CalculateTimeAwayStartTime() const {
  auto document = _saveService->GetPersistentModel<AmbervineGamePersistentModel>();
  if (!document) return 0;
  if (!_city->IsEvent()) return document->timestamp;
  const auto& progress = document->rotatingEventProgress;
  // Progress of an event that no longer counts yields 0, the same as no save, and SimulateAway
  // then pays nothing.
  return _events->ShouldLoadPreviousEventProgress(progress.eventID) ? progress.timestamp : 0;
}

int AwayTimeService::LastSeenTime() const {
  auto document = _saveService->GetPersistentModel<AmbervineGamePersistentModel>();
  return document ? document->SavedAt() : 0;
}

int AwayTimeService::GetBaseTimeAwayLimit() const {
  return _globals->GetInt(_city->IsEvent() ? "EVENT_TIME_AWAY_LIMIT" : "TIME_AWAY_LIMIT",
                          kDefaultLimit);
}

int AwayTimeService::CalculateTimeAwayLimit() const {
  return GetBaseTimeAwayLimit() + _managers->GetTotalExtraOfflineTime();
}

int AwayTimeService::CalculateMaxTimeAwayLimit() const {
  return GetBaseTimeAwayLimit() + _managers->GetMaxExtraOfflineTime();
}

int AwayTimeService::CalculateMinTimeAway() const {
  return _globals->GetInt("TIME_AWAY_MIN", 0);
}

int AwayTimeService::CalculateRealTimeAway() const {
  // Subtracted in 64 bits, since two ints far apart could overflow. A clock behind the last save
  // gives 0, not a negative time.
  std::int64_t away = std::int64_t{GetCurrentTime()} - CalculateTimeAwayStartTime();
  return static_cast<int>(std::clamp<std::int64_t>(away, 0, std::numeric_limits<int>::max()));
}

int AwayTimeService::CalculateLimitedTimeAway() const {
  int real = CalculateRealTimeAway();
  int least = CalculateMinTimeAway();
  // With a minimum of 60 and a limit of 3600, 20 seconds count as 60, 500 as 500 and 9000 as 3600.
  return real < least ? least : std::min(real, CalculateTimeAwayLimit());
}

}  // namespace ambervine::game
