/*
 * Lists the fields of each purchase call's record, and does the work that two kinds of call need
 * when they end well. That work comes before the base class's own ending.
 */
#include "liveops/purchases/shop_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::liveops {

DERIVED_RECORD_FIELDS(CallInApp, kernel::PlayerCall, prizes)
DERIVED_RECORD_FIELDS(CallPurchaseSale, CallInApp, noSales)
DERIVED_RECORD_FIELDS(CallRefreshSales, kernel::PlayerCall, noSales)
DERIVED_RECORD_FIELDS(CallInGame, kernel::CallSessionBinded, player, dynamicData, prizes)
DERIVED_RECORD_FIELDS(IncrementalSalesCall, kernel::PlayerCall, noIncrementalSales)
DERIVED_RECORD_FIELDS(CallPurchaseIncrementalSale, IncrementalSalesCall, characters_created,
                      items_created)
DERIVED_RECORD_FIELDS(CallRefreshIncrementalSales, IncrementalSalesCall)
DERIVED_RECORD_FIELDS(CallSpinLaunch, kernel::SessionCall, dynamicData, gameData, player, prizes)

void IncrementalSalesCall::OnTerminatedOk() {
  if (noIncrementalSales) {
    dynamicData->incrementalSales.clear();
    // The warehouse is optional, so it may be absent.
    if (_incrementalSalesWarehouse) _incrementalSalesWarehouse->Clear();
  }
  // Comes last, so that whoever it tells finds the sales already gone.
  CallBase::OnTerminatedOk();
}

void CallSpinLaunch::OnTerminatedOk() {
  _messageBus->Notify(kernel::EventGachaCallSuccessful(prizes));
  CallBase::OnTerminatedOk();
}

}  // namespace ambervine::liveops
