/*
 * Defines the record fields of CallUpdateQuestGroups, naming none beyond its base.
 */
#include "economy/quests/quest_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::economy {

DERIVED_RECORD_FIELDS(CallUpdateQuestGroups, kernel::PlayerCall)

}  // namespace ambervine::economy
