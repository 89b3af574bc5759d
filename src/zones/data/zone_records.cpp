/*
 * Ties three zone record types to named game tables and sets the keys that their members go by.
 */
#include "zones/data/zone_records.h"

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::zones {

GAME_TABLE(GameZoneAttributeStaticModel, zoneAttributes)
GAME_TABLE(GameZoneProgressAttributesStaticModel, zonesProgress)
GAME_TABLE(WarehouseShelfStaticModel, shelfInfos)

RECORD_DESCRIPTION(GameZoneAttributeStaticModel) {
  // Members listed in this macro are given without a key. Those whose key is spelled differently
  // from the member are bound one by one with the key written out.
  ADD_RECORD_FIELDS(GameZoneAttributeStaticModel, id, family, format)
  record.Field<&GameZoneAttributeStaticModel::deltaFormat>("delta_format");
  record.Field<&GameZoneAttributeStaticModel::iconPreferredWidth>("icon_preferred_width");
  ADD_RECORD_FIELDS(GameZoneAttributeStaticModel, icon)
  record.Field<&GameZoneAttributeStaticModel::iconBig>("icon_big");
  // This key drops the "Key" of the member's name, while `color_key` below keeps it.
  record.Field<&GameZoneAttributeStaticModel::localizationKey>("localization");
  record.Field<&GameZoneAttributeStaticModel::colorKey>("color_key");
}

RECORD_DESCRIPTION(GameZoneProgressAttributesStaticModel) {
  ADD_RECORD_FIELDS(GameZoneProgressAttributesStaticModel, id, owner, level, attributes, values)
  record.Field<&GameZoneProgressAttributesStaticModel::visibleAttributes>("visible_attributes");
}

RECORD_DESCRIPTION(WarehouseShelfStaticModel) {
  ADD_RECORD_FIELDS(WarehouseShelfStaticModel, id)
  record.Field<&WarehouseShelfStaticModel::itemId>("item_id");
}

}  // namespace ambervine::zones
