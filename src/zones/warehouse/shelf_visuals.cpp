/*
 * Picks the look of an item's shelf by the share of the warehouse that the item fills. The looks
 * of an item must be listed by rising minOccupancy, since the search runs from the back.
 */
#include "zones/warehouse/shelf_visuals.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/texts/culture.h"

namespace ambervine::zones {

RECORD_FIELDS(WarehouseVisualTemplateData, minOccupancy, visualTemplate)
RECORD_FIELDS(WarehouseZoneViewSettings, warehouseVisualUpgradeDatas)

std::string WarehouseZoneViewSettings::GetWarehouseShelvesTemplateSufix(
    const std::string& itemId, float occupancyRatio) const {
  const auto* looks = warehouseVisualUpgradeDatas.Find(itemId);
  if (!looks || looks->empty()) return {};
  // With looks from 0, 0.3 and 0.6, a ratio of 0.5 passes over 0.6 and takes 0.3.
  for (auto look = looks->rbegin(); look != looks->rend(); ++look) {
    if (look->minOccupancy <= occupancyRatio) return look->visualTemplate;
  }
  Log::Error("Could not found any visual upgrade for occupancy: " +
             Culture::Invariant().Format(occupancyRatio, "0.##") +
             ", will return the first available");
  return looks->front().visualTemplate;
}

}  // namespace ambervine::zones
