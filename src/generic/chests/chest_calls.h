/*
 * The requests about chests, built as a small family. The base carries the models and the
 * parameters that they share, a middle type adds prizes for those that open a chest, and each
 * concrete request only sets its command. Starting to open gives no prizes, so it derives from the
 * base directly.
 */
#pragma once

#include <string>
#include <vector>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

struct CallChestsBase : kernel::SessionCall {
  Inject<kernel::GameDynamicModel> dynamicData;
  Inject<kernel::GameStaticModel> gameData;
  Inject<kernel::UserModel> player;

  // A moment, not a duration: ChestSystem passes the server's timestamp.
  void Time(int seconds) { AddParameter("time", std::to_string(seconds)); }
  void Id(const std::string& chestId) { AddParameter("id", chestId); }
};
RECORD(CallChestsBase);

struct CallStartOpen : CallChestsBase {
  CallStartOpen() { command = "/ChestsService/StartOpen"; }
};
RECORD(CallStartOpen);

/// Publishes the prizes before its call-back runs.
struct CallChestPrizes : CallChestsBase {
  // Handed first to the bus and then to the success call-back of ChestSystem.
  std::vector<kernel::GachaPrizesModel> prizes;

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

// Free chests have a service of their own, but the same parameters and prizes.
struct CallFinishOpenFree : CallChestPrizes {
  CallFinishOpenFree() { command = "/FreeChestsService/FinishOpen"; }
};
RECORD(CallFinishOpenFree);

struct CallFinishOpenInstantly : CallChestPrizes {
  CallFinishOpenInstantly() { command = "/ChestsService/FinishOpenInstantly"; }
};
RECORD(CallFinishOpenInstantly);

}  // namespace ambervine::generic
