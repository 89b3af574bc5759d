/*
 * Describes the requests for claiming a quest and for asking for new ones. The constructors set
 * the command, and the sender adds the parameters to a claim before it goes out.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/user/player_call.h"

namespace ambervine::generic {

struct QuestClaimCallData {
  std::vector<kernel::GachaPrizesModel> gacha;
};
RECORD(QuestClaimCallData);

struct CallQuestsClaim : kernel::PlayerCall {
  CallQuestsClaim() { command = "/Quests/Claim"; }
  // Null until a reply fills it, so test it before reading.
  std::unique_ptr<QuestClaimCallData> questGachaReward;

  void QuestGroup(const std::string& id) { AddParameter("quest_group", id); }
  void QuestId(const std::string& id) { AddParameter("quest_id", id); }
  void variant(const std::string& value) { AddParameter("variant", value); }
};
RECORD(CallQuestsClaim);

struct CallQuestsRefresh : kernel::PlayerCall {
  CallQuestsRefresh() { command = "/Quests/Refresh"; }
};
RECORD(CallQuestsRefresh);

}  // namespace ambervine::generic
