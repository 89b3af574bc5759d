#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::zones {

// Rows of the game data about zones.

/// How screens show an attribute of zones.
struct GameZoneAttributeStaticModel {
  std::string id;
  std::string family;
  std::string format;
  std::string deltaFormat;
  float iconPreferredWidth = 0;
  std::string icon;
  std::string iconBig;
  std::string localizationKey;
  std::string colorKey;
};
RECORD(GameZoneAttributeStaticModel);

/// Values that the attributes of a kind of zone have from a level on. The lists run in parallel.
struct GameZoneProgressAttributesStaticModel {
  std::string id;
  std::string owner;
  int level = 0;
  std::vector<std::string> attributes;
  std::vector<double> values;
  std::vector<bool> visibleAttributes;
};
RECORD(GameZoneProgressAttributesStaticModel);

/// What a shelf of a warehouse holds.
struct WarehouseShelfStaticModel {
  std::string id;
  std::string itemId;
};
RECORD(WarehouseShelfStaticModel);

}  // namespace ambervine::zones
