#pragma once

#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

/// A request whose reply brings the player's record and his game's data up to date.
struct PlayerCall : SessionCall {
  Inject<UserModel> player;
  Inject<GameDynamicModel> dynamicData;
};
RECORD(PlayerCall);

}  // namespace ambervine::kernel
