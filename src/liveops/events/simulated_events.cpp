/*
 * Turns an entry of the settings into a run of the type that the server's runs have, with its
 * three times in Unix seconds. FindRun picks the entry by the event's id and counts its offsets
 * either from the given time or from a UTC date.
 */
#include "liveops/events/simulated_events.h"

#include <algorithm>
#include <chrono>

#include "engine/base/date_time.h"
#include "engine/records/fields.h"

namespace ambervine::liveops {

RECORD_FIELDS(RotatingEventRelativeDate, showEventTime, startEventTime, finishEventTime)
RECORD_FIELDS(RotatingEventAbsoluteDate, day, month, year, hour, minute, second, eventShowTime,
              startEventTime, finishEventTime)
RECORD_FIELDS(SimulatedRotatingEventDynamicData, staticID, dynamicID, enterTimeRelative,
              relativeDate, absoluteDate)
RECORD_FIELDS(RotatingEventsSettings, forceEnableEvents, simulateEvent, eventsToSimulate)

namespace {

std::int64_t ToUnixSeconds(const RotatingEventAbsoluteDate& date) {
  using namespace std::chrono;
  // Starting from the first of the month lets the smaller parts run over: day 32 of January gives
  // 1 February, and hour 25 gives 1 o'clock of the next day. The month itself must be 1 to 12.
  const sys_days month = year(date.year) / date.month / 1;
  return ambervine::ToUnixSeconds(month + days(date.day - 1) + hours(date.hour) +
                                  minutes(date.minute) + seconds(date.second));
}

}  // namespace

std::optional<shell::RotatingEventGameDynamicModel> RotatingEventsSettings::FindRun(
    const std::string& eventId, std::int64_t now) const {
  auto found =
      std::ranges::find(eventsToSimulate, eventId, &SimulatedRotatingEventDynamicData::staticID);
  if (found == eventsToSimulate.end()) return std::nullopt;
  shell::RotatingEventGameDynamicModel run{.id = found->dynamicID, .templateID = eventId};
  if (found->enterTimeRelative) {
    const RotatingEventRelativeDate& date = found->relativeDate;
    // Each call counts from its own `now`: a start of 60 gives 1060 when asked at 1000, but 1090
    // when asked at 1030.
    run.showTimestamp = now + date.showEventTime;
    run.startTimestamp = now + date.startEventTime;
    run.finishTimestamp = now + date.finishEventTime;
  } else {
    const RotatingEventAbsoluteDate& date = found->absoluteDate;
    const std::int64_t base = ToUnixSeconds(date);
    run.showTimestamp = base + date.eventShowTime;
    run.startTimestamp = base + date.startEventTime;
    run.finishTimestamp = base + date.finishEventTime;
  }
  return run;
}

}  // namespace ambervine::liveops
