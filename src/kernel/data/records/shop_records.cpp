/*
 * Registers the fields of the shop, chest and sale records with the engine's record layer, and
 * lets callers read a pack's three numbered reward fields by index. Count, type and amount share
 * the same slot order, so a loop from 0 up to the count visits them in step.
 */
#include "kernel/data/records/shop_records.h"

#include <algorithm>

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(InAppStaticModel, id, pseudoprice, code, sku, resource1, amount1, resource2, amount2,
              resource3, amount3, gacha, event_name, show_in_shop, fill_warehouses)
RECORD_FIELDS(InGameStaticModel, id, code, resource, amount, result_resource, amount_result, gacha,
              event_name)
RECORD_FIELDS(GachaSpinStaticModel, id, active, show_timer, store_location, store_highlighted,
              start_date, end_date, free_every_minutes, gacha, resource, amount)
RECORD_FIELDS(ChestStaticModel, id, gacha, time_to_open, icon, name)
RECORD_FIELDS(ChestDynamicModel, id, templateId, arena, isOpening, startOpenTime, finishOpenTime)
RECORD_FIELDS(SaleDynamicModel, id, in_app, start_time, end_time, sale_description)
RECORD_FIELDS(IncrementalSaleDynamicModel, id, prize, type, amount, limit, resource, base_price,
              by_purchase_multiplier, times_purchased, end_time)

int InAppStaticModel::GetResourcesCount() const {
  // Checked from the last slot down, so the result is the highest filled slot, not a tally:
  // "gold", "-", "gems" gives 3. Loops must therefore still skip a "-" in between.
  if (resource3 != "-") return 3;
  if (resource2 != "-") return 2;
  return resource1 != "-" ? 1 : 0;
}

std::string InAppStaticModel::GetResourceType(int index) const {
  switch (index) {
    case 0:
      return resource1;
    case 1:
      return resource2;
    case 2:
      return resource3;
    default:
      return {};
  }
}

int InAppStaticModel::GetResourceAmount(int index) const {
  switch (index) {
    case 0:
      return amount1;
    case 1:
      return amount2;
    case 2:
      return amount3;
    default:
      return 0;
  }
}

bool InAppStaticModel::IsWarehouseFilled(const std::string& resourceId) const {
  // Ids must match exactly; an empty list fills nothing.
  return std::find(fill_warehouses.begin(), fill_warehouses.end(), resourceId) !=
         fill_warehouses.end();
}

}  // namespace ambervine::kernel
