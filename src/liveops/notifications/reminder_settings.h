#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::liveops {

/// `content/settings/reminders.json`: what asks the player back. The texts are keys of the sheet
/// "NATIVE".
struct ReminderSettings {
  struct PlayNotification {
    int daysWithoutPlaying = 0;
    std::string titleKey, tickerKey;
    std::string trackingType;  // in the analytics, when it brings the player back
  };
  struct WakeUpNotification {
    int daysFromRegister = 0;
    int hour = 0;  // of the player's day
    std::string titleKey, tickerKey;
    std::string trackingType;
  };
  std::vector<PlayNotification> playNotifications;
  std::vector<WakeUpNotification> wakeUpNotifications;
};
RECORD(ReminderSettings::PlayNotification);
RECORD(ReminderSettings::WakeUpNotification);
RECORD(ReminderSettings);

}  // namespace ambervine::liveops
