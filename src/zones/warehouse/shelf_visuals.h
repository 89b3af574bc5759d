#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::zones {

/// A look of a shelf, from so much of the warehouse on that the item fills: 0 to 1.
struct WarehouseVisualTemplateData {
  float minOccupancy = 0;
  std::string visualTemplate;  // a suffix
};
RECORD(WarehouseVisualTemplateData);

/// How the shelves of a warehouse look, by item: `content/settings/shelves.json`.
struct WarehouseZoneViewSettings {
  Table<std::string, std::vector<WarehouseVisualTemplateData>> warehouseVisualUpgradeDatas;
  /// Empty for an item without shelves.
  std::string GetWarehouseShelvesTemplateSufix(const std::string& itemId,
                                               float occupancyRatio) const;
};
RECORD(WarehouseZoneViewSettings);

}  // namespace ambervine::zones
