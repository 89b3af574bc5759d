/*
 * Lists the record fields of the requests for quests, the inbox and progress. QuestClaimCallData
 * has no parent and is a record nested in CallQuestsClaim. CallProgressSet doesn't derive from
 * PlayerCall, so it lists dynamicData itself.
 */
#include "kernel/server/requests/quest_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(PlayerCall, SessionCall, player, dynamicData)
RECORD_FIELDS(QuestClaimCallData, gacha)
DERIVED_RECORD_FIELDS(CallQuestsClaim, PlayerCall, questGachaReward)
DERIVED_RECORD_FIELDS(CallQuestsRefresh, PlayerCall)
DERIVED_RECORD_FIELDS(CallUpdateQuestGroups, PlayerCall)
DERIVED_RECORD_FIELDS(CallInBoxRefresh, PlayerCall)
DERIVED_RECORD_FIELDS(CallInBoxClaim, PlayerCall, prizes)
DERIVED_RECORD_FIELDS(CallInBoxDelete, PlayerCall)
DERIVED_RECORD_FIELDS(CallProgressSet, CallSessionBinded, dynamicData)

}  // namespace ambervine::kernel
