/*
 * Names the fields of GameSettings for the record system, so a field added to the struct belongs
 * here too.
 */
#include "kernel/settings/game_settings.h"

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(GameSettings, APP_NAME, APP_VERSION, URL_APPSTORE, URL_GOOGLE_PLAY, GOOGLE_SENDER_ID,
              DISABLE_LOGS, TUTORIAL_DISABLED, DISABLE_REBUILD_WAREHOUSES_IN_QUESTS,
              CLANS_CACHE_EXPIRATION_TIME, NOTIFICATION_ICON_BACKGROUND_COLOR)

}  // namespace ambervine::kernel
