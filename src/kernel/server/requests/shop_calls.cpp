/*
 * Lists the record fields of the shop requests and empties the incremental sales when a reply says
 * there are none.
 */
#include "kernel/server/requests/shop_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallInApp, PlayerCall, prizes)
DERIVED_RECORD_FIELDS(CallPurchaseSale, CallInApp, noSales)
DERIVED_RECORD_FIELDS(CallRefreshSales, PlayerCall, noSales)
DERIVED_RECORD_FIELDS(CallInGame, CallSessionBinded, player, dynamicData, prizes)
DERIVED_RECORD_FIELDS(IncrementalSalesCall, PlayerCall, noIncrementalSales)
DERIVED_RECORD_FIELDS(CallPurchaseIncrementalSale, IncrementalSalesCall, characters_created,
                      items_created)
DERIVED_RECORD_FIELDS(CallRefreshIncrementalSales, IncrementalSalesCall)

void IncrementalSalesCall::OnTerminatedOk() {
  // Both the data and the warehouse, if there is one, are emptied before the base method, so the
  // sender's call-back no longer finds old sales.
  if (noIncrementalSales) {
    dynamicData->incrementalSales.clear();
    if (_incrementalSalesWarehouse) _incrementalSalesWarehouse->Clear();
  }
  CallBase::OnTerminatedOk();
}

}  // namespace ambervine::kernel
