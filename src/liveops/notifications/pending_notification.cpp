/*
 * Moves a date out of the night in the player's local time.
 */
#include "liveops/notifications/pending_notification.h"

namespace ambervine::liveops {

using std::chrono::days;
using std::chrono::hours;

DateTime PendingNotification::OutOfQuietHours(DateTime date, std::chrono::minutes localOffset) {
  constexpr hours kMorning{8}, kNight{23}, kToMorning{9};
  DateTime local = date + localOffset;
  auto hour = std::chrono::floor<hours>(local - std::chrono::floor<days>(local));
  // Whole hours are added, so the minutes stay: 07:30 becomes 08:30, and 23:40 becomes 08:40.
  if (hour < kMorning) return date + (kMorning - hour);
  return hour >= kNight ? date + kToMorning : date;
}

}  // namespace ambervine::liveops
