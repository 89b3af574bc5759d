/*
 * Lists the record fields of the item requests: InventoryCall names those shared by moving,
 * swapping and removing, ItemCall those shared by crafting and improving, while
 * CallCharacterEvolve derives from SessionCall and lists its own.
 */
#include "kernel/server/requests/item_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(InventoryCall, SessionCall, dynamicData, message, inventoryId)
DERIVED_RECORD_FIELDS(CallMove, InventoryCall)
DERIVED_RECORD_FIELDS(CallSwap, InventoryCall)
DERIVED_RECORD_FIELDS(CallRemove, InventoryCall)
DERIVED_RECORD_FIELDS(ItemCall, SessionCall, model, dynamicData, message)
DERIVED_RECORD_FIELDS(CallCraftItem, ItemCall)
DERIVED_RECORD_FIELDS(CallImproveItem, ItemCall)
DERIVED_RECORD_FIELDS(CallCharacterEvolve, SessionCall, dynamicData, message, id)

}  // namespace ambervine::kernel
