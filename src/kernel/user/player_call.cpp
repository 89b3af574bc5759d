/*
 * Names the injected records that a reply to a PlayerCall fills.
 */
#include "kernel/user/player_call.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(PlayerCall, SessionCall, player, dynamicData)

}  // namespace ambervine::kernel
