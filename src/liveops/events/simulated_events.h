#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/records/record.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {

/// Seconds from the moment in which the game is loaded, so each journey begins it anew.
struct RotatingEventRelativeDate {
  std::int64_t showEventTime = 0, startEventTime = 0, finishEventTime = 0;
};
RECORD(RotatingEventRelativeDate);

/// A moment in UTC, and seconds from there. What is beyond an hour or a month goes on in the next.
struct RotatingEventAbsoluteDate {
  int day = 1, month = 1, year = 1970;
  int hour = 0, minute = 0, second = 0;
  std::int64_t eventShowTime = 0, startEventTime = 0, finishEventTime = 0;
};
RECORD(RotatingEventAbsoluteDate);

struct SimulatedRotatingEventDynamicData {
  std::string staticID, dynamicID;  // which event, and the run's own id
  bool enterTimeRelative = false;   // which of the two dates counts
  RotatingEventRelativeDate relativeDate;
  RotatingEventAbsoluteDate absoluteDate;
};
RECORD(SimulatedRotatingEventDynamicData);

/// For developers: runs that stand in for the server's.
struct RotatingEventsSettings {
  bool forceEnableEvents = false;  // also for players who have just begun
  bool simulateEvent = false;
  std::vector<SimulatedRotatingEventDynamicData> eventsToSimulate;

  /// The first that is there for this event. The time is the server's, in Unix seconds.
  std::optional<shell::RotatingEventGameDynamicModel> FindRun(const std::string& eventId,
                                                              std::int64_t now) const;
};
RECORD(RotatingEventsSettings);

}  // namespace ambervine::liveops
