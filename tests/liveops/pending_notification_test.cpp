/*
 * Checks that a notification due in the night, by the player's local time, is moved to the
 * morning.
 */
#include "liveops/notifications/pending_notification.h"

#include <gtest/gtest.h>

namespace ambervine::liveops {
namespace {

using namespace std::chrono;

TEST(PendingNotification, WakesNobody) {
  constexpr DateTime kDay{sys_days{2026y / May / 4}};
  // The hour becomes eight and the minutes stay: 5:42 turns into 8:42, and 23:10 into 32:10, which
  // is 8:10 on the next day.
  const struct {
    minutes at, then;  // local times
  } kCases[] = {{5h + 42min, 8h + 42min},   {7h + 59min, 8h + 59min},   {8h, 8h},
                {22h + 59min, 22h + 59min}, {23h + 10min, 32h + 10min}, {24h, 32h}};
  for (minutes offset : {minutes(0), minutes(-330), minutes(780)}) {
    for (const auto& each : kCases) {
      EXPECT_EQ(PendingNotification::OutOfQuietHours(kDay + each.at - offset, offset),
                kDay + each.then - offset)
          << each.at.count() << " minutes, " << offset.count() << " ahead";
    }
  }
}

}  // namespace
}  // namespace ambervine::liveops
