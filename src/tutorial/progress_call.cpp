/*
 * Adds dynamicData to the record fields that the call has from CallSessionBinded.
 */
#include "tutorial/progress_call.h"

#include "engine/records/injected_fields.h"

namespace ambervine::tutorial {

DERIVED_RECORD_FIELDS(CallProgressSet, kernel::CallSessionBinded, dynamicData)

}  // namespace ambervine::tutorial
