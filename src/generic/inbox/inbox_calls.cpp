/*
 * Lists the record fields of the inbox requests; only CallInBoxClaim adds one, its prizes.
 */
#include "generic/inbox/inbox_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(CallInBoxRefresh, kernel::PlayerCall)
DERIVED_RECORD_FIELDS(CallInBoxClaim, kernel::PlayerCall, prizes)
DERIVED_RECORD_FIELDS(CallInBoxDelete, kernel::PlayerCall)

}  // namespace ambervine::generic
