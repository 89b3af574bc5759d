/*
 * Turns both dates into the moments when their waits end and counts the seconds from now to the
 * later one.
 */
#include "rules/clans/join_delay.h"

#include <algorithm>
#include <cstdint>

#include "kernel/data/records/game_records.h"
#include "rules/numbers.h"

namespace ambervine::rules {

int RemainingTimeToJoin(const kernel::ConfigurationStaticModel& configuration, int leaveDate,
                        int expelDate, int now) {
  // The hours are widened before the product, so a long wait can't overflow an int.
  auto endOf = [](std::int64_t date, std::int64_t hours) { return date + hours * 3600; };
  std::int64_t leaveEnd = endOf(leaveDate, configuration.clan_join_min_hours);
  std::int64_t expelEnd = endOf(expelDate, configuration.clan_expel_min_hours);
  if (leaveEnd <= 0 && expelEnd <= now) return 0;
  return Limited(std::max(leaveEnd, expelEnd) - now);
}

}  // namespace ambervine::rules
