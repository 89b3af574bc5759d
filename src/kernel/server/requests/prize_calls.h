/*
 * Shapes the requests that open chests or launch a spin. CallChestsBase gives the chest requests
 * their services and parameters, CallChestPrizes adds the prizes and the notice of them, and each
 * concrete chest request only sets its route. The parameters must be set before the request is
 * sent, which is what the fill of Calls::Send is for.
 */
#pragma once

#include <string>
#include <vector>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

// Requests that may win something.

struct CallChestsBase : SessionCall {
  Inject<GameDynamicModel> dynamicData;
  Inject<GameStaticModel> gameData;
  Inject<UserModel> player;

  // Goes out as text, 90 as "90", unlike the amounts of CallUpdateQuestGroups, which are passed as
  // int.
  void Time(int seconds) { AddParameter("time", std::to_string(seconds)); }
  void Id(const std::string& chestId) { AddParameter("id", chestId); }
};
RECORD(CallChestsBase);

// Has no prizes to publish, so it derives from CallChestsBase and not from CallChestPrizes.
struct CallStartOpen : CallChestsBase {
  CallStartOpen() { command = "/ChestsService/StartOpen"; }
};
RECORD(CallStartOpen);

/// Publishes the prizes before its call-back runs.
struct CallChestPrizes : CallChestsBase {
  std::vector<GachaPrizesModel> prizes;

 protected:
  void OnTerminatedOk() override;
};
RECORD(CallChestPrizes);

struct CallOpenInstantly : CallChestPrizes {
  CallOpenInstantly() { command = "/ChestsService/OpenInstantly"; }
};
RECORD(CallOpenInstantly);

struct CallFinishOpen : CallChestPrizes {
  CallFinishOpen() { command = "/ChestsService/FinishOpen"; }
};
RECORD(CallFinishOpen);

// Differs from CallFinishOpen only in its route, which names FreeChestsService.
struct CallFinishOpenFree : CallChestPrizes {
  CallFinishOpenFree() { command = "/FreeChestsService/FinishOpen"; }
};
RECORD(CallFinishOpenFree);

struct CallFinishOpenInstantly : CallChestPrizes {
  CallFinishOpenInstantly() { command = "/ChestsService/FinishOpenInstantly"; }
};
RECORD(CallFinishOpenInstantly);

struct CallSpinLaunch : SessionCall {
  CallSpinLaunch() { command = "/Spin/Launch"; }
  Inject<GameDynamicModel> dynamicData;
  Inject<GameStaticModel> gameData;
  Inject<UserModel> player;
  std::vector<GachaPrizesModel> prizes;

  void spin(const std::string& id) { AddParameter("spin", id); }
  void variant(const std::string& value) { AddParameter("variant", value); }

 protected:
  void OnTerminatedOk() override;
};
RECORD(CallSpinLaunch);

}  // namespace ambervine::kernel
