/*
 * Registers both level-up calls as records that build on kernel::PlayerCall and list no fields of
 * their own.
 */
#include "economy/tokens/token_entity_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::economy {

DERIVED_RECORD_FIELDS(CallLevelUpTokenEntity, kernel::PlayerCall)
DERIVED_RECORD_FIELDS(CallBuyLevelUpTokenEntity, kernel::PlayerCall)

}  // namespace ambervine::economy
