/*
 * Lists two token entity requests as records, which add no fields to those of PlayerCall.
 */
#include "kernel/server/requests/token_entity_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallLevelUpTokenEntity, PlayerCall)
DERIVED_RECORD_FIELDS(CallBuyLevelUpTokenEntity, PlayerCall)

}  // namespace ambervine::kernel
