/*
 * Lists the fields that the quest calls add to the records they are built on.
 */
#include "generic/quests/quest_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::generic {

RECORD_FIELDS(QuestClaimCallData, gacha)
DERIVED_RECORD_FIELDS(CallQuestsClaim, kernel::PlayerCall, questGachaReward)
DERIVED_RECORD_FIELDS(CallQuestsRefresh, kernel::PlayerCall)

}  // namespace ambervine::generic
