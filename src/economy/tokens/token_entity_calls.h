/*
 * Two player calls that raise the level of something that collects tokens. The constructor fixes
 * the command, and the setters add the parameters under the names that go with it, so they have to
 * be called before the call is sent.
 */
#pragma once

#include <string>

#include "kernel/user/player_call.h"

namespace ambervine::economy {

// Things that tokens level up.

struct CallLevelUpTokenEntity : kernel::PlayerCall {
  static constexpr int ERROR_INVALID_STATIC_ID = 2401;
  static constexpr int ERROR_MAX_LEVEL = 2403;
  static constexpr int ERROR_NOT_ENOUGH_RESOURCES = 2404;
  CallLevelUpTokenEntity() { command = "/TokenEntity/LevelUp"; }
  void staticId(const std::string& id) { AddParameter("staticId", id); }
};
RECORD(CallLevelUpTokenEntity);

/// Pays for what is lacking.
struct CallBuyLevelUpTokenEntity : kernel::PlayerCall {
  CallBuyLevelUpTokenEntity() { command = "/TokenEntity/BuyLevelUp"; }
  void staticId(const std::string& id) { AddParameter("staticId", id); }
  void price(int value) { AddParameter("price", value); }
};
RECORD(CallBuyLevelUpTokenEntity);

}  // namespace ambervine::economy
