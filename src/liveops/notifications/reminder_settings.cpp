/*
 * Lists the fields of the reminder records, the two nested kinds first, then the settings that
 * hold them in vectors.
 */
#include "liveops/notifications/reminder_settings.h"

#include "engine/records/fields.h"

namespace ambervine::liveops {

RECORD_FIELDS(ReminderSettings::PlayNotification, daysWithoutPlaying, titleKey, tickerKey,
              trackingType)
RECORD_FIELDS(ReminderSettings::WakeUpNotification, daysFromRegister, hour, titleKey, tickerKey,
              trackingType)
RECORD_FIELDS(ReminderSettings, playNotifications, wakeUpNotifications)

}  // namespace ambervine::liveops
