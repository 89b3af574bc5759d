#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "engine/base/date_time.h"

namespace ambervine::liveops {

/// What the player's device is to tell him while he is away.
struct PendingNotification {
  std::string title, subTitle;
  std::string trackingType;  // what it is about, for the statistics
  DateTime date;

  /// Nobody is woken: before 8 o'clock of the player's time it waits for that hour, from 23 on for
  /// the next day.
  static DateTime OutOfQuietHours(DateTime date, std::chrono::minutes localOffset);
};

/// Knows what will have happened while the player is away.
class ILocalPushNotificationGenerator {
 public:
  virtual ~ILocalPushNotificationGenerator() = default;
  virtual std::vector<PendingNotification> GenerateNotifications() = 0;
};

}  // namespace ambervine::liveops
