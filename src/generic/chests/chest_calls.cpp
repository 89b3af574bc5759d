/*
 * Names the record fields of the chest requests, each type adding to its parent's, so that the
 * prizes are listed once for the four requests that open a chest.
 */
#include "generic/chests/chest_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(CallChestsBase, kernel::SessionCall, dynamicData, gameData, player)
DERIVED_RECORD_FIELDS(CallStartOpen, CallChestsBase)
DERIVED_RECORD_FIELDS(CallChestPrizes, CallChestsBase, prizes)
DERIVED_RECORD_FIELDS(CallOpenInstantly, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpen, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpenFree, CallChestPrizes)
DERIVED_RECORD_FIELDS(CallFinishOpenInstantly, CallChestPrizes)

void CallChestPrizes::OnTerminatedOk() {
  // ChestSystem removes the chest in its call-back, thus after the bus has heard.
  _messageBus->Notify(kernel::EventGachaCallSuccessful(prizes));
  CallBase::OnTerminatedOk();
}

}  // namespace ambervine::generic
