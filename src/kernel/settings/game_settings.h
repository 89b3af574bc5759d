#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// The application's own settings: `content/settings/game.json`.
struct GameSettings {
  std::string APP_NAME = "Game template";
  float APP_VERSION = 0.1f;  // sent with every request
  std::string URL_APPSTORE;
  std::string URL_GOOGLE_PLAY;  // the store's page of the game
  std::string GOOGLE_SENDER_ID;
  bool DISABLE_LOGS = false;
  bool TUTORIAL_DISABLED = false;  // in builds for developers only
  bool DISABLE_REBUILD_WAREHOUSES_IN_QUESTS = false;
  int CLANS_CACHE_EXPIRATION_TIME = 60;  // seconds of server time
  Color NOTIFICATION_ICON_BACKGROUND_COLOR{0, 0, 0, 1};
};
RECORD(GameSettings);

}  // namespace ambervine::kernel
