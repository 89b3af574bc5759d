/*
 * Describes the three inbox requests: the constructor sets the command, and MessageId names the
 * message to act on, which a refresh does without.
 */
#pragma once

#include <string>
#include <vector>

#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/user/player_call.h"

namespace ambervine::generic {

struct CallInBoxRefresh : kernel::PlayerCall {
  CallInBoxRefresh() { command = "/InBox/Refresh"; }
};
RECORD(CallInBoxRefresh);

struct CallInBoxClaim : kernel::PlayerCall {
  CallInBoxClaim() { command = "/InBox/Claim"; }
  // Read in the success call-back, which is handed the call itself.
  std::vector<kernel::GachaPrizesModel> prizes;
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
};
RECORD(CallInBoxClaim);

struct CallInBoxDelete : kernel::PlayerCall {
  CallInBoxDelete() { command = "/InBox/Delete"; }
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
};
RECORD(CallInBoxDelete);

}  // namespace ambervine::generic
