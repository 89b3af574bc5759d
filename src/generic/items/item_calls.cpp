/*
 * Lists the record fields of the inventory, item and character requests and binds the ones that
 * can be sent. InventoryCall and ItemCall serve only as bases, so they are not bound.
 */
#include "generic/items/item_calls.h"

#include "engine/records/injected_fields.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(InventoryCall, kernel::SessionCall, dynamicData, message, inventoryId)
DERIVED_RECORD_FIELDS(CallMove, InventoryCall)
DERIVED_RECORD_FIELDS(CallSwap, InventoryCall)
DERIVED_RECORD_FIELDS(CallRemove, InventoryCall)
DERIVED_RECORD_FIELDS(ItemCall, kernel::SessionCall, model, dynamicData, message)
DERIVED_RECORD_FIELDS(CallCraftItem, ItemCall)
DERIVED_RECORD_FIELDS(CallImproveItem, ItemCall)
DERIVED_RECORD_FIELDS(CallCharacterEvolve, kernel::SessionCall, dynamicData, message, id)

void DIItemServiceInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallMove, CallSwap, CallRemove, CallCraftItem, CallImproveItem>(container);
}

// Bound apart from the item calls, so installing DIItemServiceInstaller alone does not cover
// CallCharacterEvolve.
void DICharacterServiceInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallCharacterEvolve>(container);
}

}  // namespace ambervine::generic
