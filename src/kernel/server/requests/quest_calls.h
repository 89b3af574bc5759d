/*
 * Shapes the requests for quests, the inbox and progress. Each sets its route when it is made, and
 * its methods turn typed arguments into named parameters, to be called before sending. Most derive
 * from PlayerCall for the user and the dynamic data. The two claims also have a field for what was
 * won.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

// Quests, the inbox and progress.

struct PlayerCall : SessionCall {
  // Requests of the shop and of token entities name PlayerCall as their parent too, so a change
  // here reaches them as well.
  Inject<UserModel> player;
  Inject<GameDynamicModel> dynamicData;
};
RECORD(PlayerCall);

struct QuestClaimCallData {
  std::vector<GachaPrizesModel> gacha;
};
RECORD(QuestClaimCallData);

struct CallQuestsClaim : PlayerCall {
  CallQuestsClaim() { command = "/Quests/Claim"; }
  // Null until something fills it, so a call-back must check it before reading gacha.
  std::unique_ptr<QuestClaimCallData> questGachaReward;

  void QuestGroup(const std::string& id) { AddParameter("quest_group", id); }
  void QuestId(const std::string& id) { AddParameter("quest_id", id); }
  void variant(const std::string& value) { AddParameter("variant", value); }
};
RECORD(CallQuestsClaim);

struct CallQuestsRefresh : PlayerCall {
  CallQuestsRefresh() { command = "/Quests/Refresh"; }
};
RECORD(CallQuestsRefresh);

/// Asks for new quests of several groups, and for the reward of them all.
struct CallUpdateQuestGroups : PlayerCall {
  // The route says Influencers although the request is about quests; search for that word when
  // following it to the server.
  CallUpdateQuestGroups() { command = "/Influencers/CreateNew"; }
  void questgroup_unique(const std::string& id) { AddParameter("questgroup_unique", id); }
  void questgroup_dynamic(const std::string& id) { AddParameter("questgroup_dynamic", id); }
  void questgroup_prize(const std::string& id) { AddParameter("questgroup_prize", id); }
  void unique_amount(int amount) { AddParameter("unique_amount", amount); }
  void dynamic_amount(int amount) { AddParameter("dynamic_amount", amount); }
  void player_level(int level) { AddParameter("player_level", level); }
};
RECORD(CallUpdateQuestGroups);

struct CallInBoxRefresh : PlayerCall {
  CallInBoxRefresh() { command = "/InBox/Refresh"; }
};
RECORD(CallInBoxRefresh);

struct CallInBoxClaim : PlayerCall {
  CallInBoxClaim() { command = "/InBox/Claim"; }
  // Held by value, unlike the reward of CallQuestsClaim: with nothing won it is empty, never null.
  std::vector<GachaPrizesModel> prizes;
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
};
RECORD(CallInBoxClaim);

struct CallInBoxDelete : PlayerCall {
  CallInBoxDelete() { command = "/InBox/Delete"; }
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
};
RECORD(CallInBoxDelete);

// Derives from CallSessionBinded, so it injects dynamicData itself and has no player from
// PlayerCall.
struct CallProgressSet : CallSessionBinded {
  CallProgressSet() { command = "Progress/Set"; }
  Inject<GameDynamicModel> dynamicData;
  void chapter(const std::string& id) { AddParameter("chapter", id); }
  void currentLevel(int level) { AddParameter("current_level", level); }
};
RECORD(CallProgressSet);

}  // namespace ambervine::kernel
