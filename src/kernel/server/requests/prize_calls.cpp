/*
 * Lists the record fields of the chest and spin requests and announces the prizes when one ends
 * well.
 */
#include "kernel/server/requests/prize_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallChestsBase, SessionCall, dynamicData, gameData, player)
DERIVED_RECORD_FIELDS(CallStartOpen, CallChestsBase)
DERIVED_RECORD_FIELDS(CallChestPrizes, CallChestsBase, prizes)
DERIVED_RECORD_FIELDS(CallOpenInstantly, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpen, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpenFree, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpenInstantly, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallSpinLaunch, SessionCall, dynamicData, gameData, player, prizes)

void CallChestPrizes::OnTerminatedOk() {
  _messageBus->Notify(EventGachaCallSuccessful(prizes));
  // Must stay last, since the sender's call-back is to run after the notice.
  CallBase::OnTerminatedOk();
}

// Repeats the method of CallChestPrizes, because a spin doesn't derive from it; a change to one
// belongs in both.
void CallSpinLaunch::OnTerminatedOk() {
  _messageBus->Notify(EventGachaCallSuccessful(prizes));
  CallBase::OnTerminatedOk();
}

}  // namespace ambervine::kernel
