/*
 * Works out from the clock and each event's weekly hours which run was shown last.
 */
#include "server/rotating_events.h"

#include <string>

#include "server/game_data.h"
#include "server/routes.h"

namespace ambervine::server {

Value LatestEvent(const Call& call) {
  constexpr std::int64_t hour = 3600, week = 7 * 24 * hour;  // from Thursday, 0:00 UTC
  Value latest;
  for (const auto& [id, event] : call.gameData.Table("rotatingEvents").Members()) {
    std::int64_t shownAfter = event["hours_show"].AsInt() * hour;
    // The number changes at the show time, not when the week begins. With 24 hours_show, second
    // 691199 still gives 0, and 691200 gives 1, whose week began at 604800.
    std::int64_t number = (call.now - shownAfter) / week;
    std::int64_t begin = number * week;
    // Of events shown at the same moment, the first in the table stays.
    if (!latest.IsNone() && begin + shownAfter <= latest["showTimestamp"].AsInt()) continue;
    latest = Value();
    latest.Set("id", id + "_" + std::to_string(number));
    latest.Set("template_id", id);
    latest.Set("showTimestamp", begin + shownAfter);
    latest.Set("startTimestamp", begin + event["hours_start"].AsInt() * hour);
    latest.Set("nextStartTimestamp", begin + week + event["hours_start"].AsInt() * hour);
    latest.Set("finishTimestamp", begin + event["hours_end"].AsInt() * hour);
  }
  return latest;
}

}  // namespace ambervine::server
