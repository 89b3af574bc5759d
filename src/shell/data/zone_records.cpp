/*
 * Maps the data about zones, shelves, improvements, research, requirements and cards onto their
 * rows. Each description stands alone and none takes over a base, so a member that is left out
 * here is not read and keeps its default. Keys follow the data and not the members, and the same
 * member name can have different keys in different rows; check the row at hand before copying a
 * line.
 */
#include "shell/data/zone_records.h"

#include "engine/records/fields.h"

namespace ambervine::shell {

RECORD_DESCRIPTION(GameZoneAttributeStaticModel) {
  ADD_RECORD_FIELDS(GameZoneAttributeStaticModel, id, family, format)
  record.Field<&GameZoneAttributeStaticModel::deltaFormat>("delta_format");
  record.Field<&GameZoneAttributeStaticModel::iconPreferredWidth>("icon_preferred_width");
  ADD_RECORD_FIELDS(GameZoneAttributeStaticModel, icon)
  record.Field<&GameZoneAttributeStaticModel::iconBig>("icon_big");
  // The key is "localization" here, but "localization_key" for improvements, research and cards.
  record.Field<&GameZoneAttributeStaticModel::localizationKey>("localization");
  record.Field<&GameZoneAttributeStaticModel::colorKey>("color_key");
}

RECORD_DESCRIPTION(GameZoneProgressAttributesStaticModel) {
  // The attributes and values are lists that belong together by place: the second value is that of
  // the second attribute. The visibility flags below follow the same order, so an entry must be
  // added or removed in all three.
  ADD_RECORD_FIELDS(GameZoneProgressAttributesStaticModel, id, owner, level, attributes, values)
  record.Field<&GameZoneProgressAttributesStaticModel::visibleAttributes>("visible_attributes");
}

RECORD_DESCRIPTION(WarehouseShelfStaticModel) {
  ADD_RECORD_FIELDS(WarehouseShelfStaticModel, id)
  record.Field<&WarehouseShelfStaticModel::itemId>("item_id");
}

RECORD_DESCRIPTION(GameImprovementStaticModel) {
  ADD_RECORD_FIELDS(GameImprovementStaticModel, id)
  record.Field<&GameImprovementStaticModel::zoneId>("zone_id");
  record.Field<&GameImprovementStaticModel::bonusId>("bonus_id");
  // `levels` is a list of numbers and not a count, as are the cost, its growth and the bonus: one
  // row covers several levels of an improvement.
  ADD_RECORD_FIELDS(GameImprovementStaticModel, levels, cost)
  record.Field<&GameImprovementStaticModel::costGrowth>("cost_growth");
  ADD_RECORD_FIELDS(GameImprovementStaticModel, bonus)
  record.Field<&GameImprovementStaticModel::energyConsumed>("energy_consumed");
  record.Field<&GameImprovementStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(GameImprovementStaticModel, icon, initial)
}

RECORD_DESCRIPTION(InvestigationGameStaticModel) {
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, id, type)
  record.Field<&InvestigationGameStaticModel::tokenCost>("token_cost");
  record.Field<&InvestigationGameStaticModel::moneyCost>("money_cost");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, duration)
  record.Field<&InvestigationGameStaticModel::localizationKey>("localization_key");
  record.Field<&InvestigationGameStaticModel::uniqueLocalizationKey>("unique_localization_key");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, icon, initial)
  record.Field<&InvestigationGameStaticModel::bonusId>("bonus_id");
  ADD_RECORD_FIELDS(InvestigationGameStaticModel, bonus, category, index)
  record.Field<&InvestigationGameStaticModel::iconBonus>("icon_bonus");
  record.Field<&InvestigationGameStaticModel::deltaFormat>("delta_format");
  // Shares the key "color_key" with zone attributes, where the member is called `colorKey`.
  record.Field<&InvestigationGameStaticModel::color>("color_key");
}

RECORD_DESCRIPTION(RequirementGameStaticModel) {
  ADD_RECORD_FIELDS(RequirementGameStaticModel, id)
  record.Field<&RequirementGameStaticModel::ownerId>("owner_id");
  ADD_RECORD_FIELDS(RequirementGameStaticModel, level, type)
  record.Field<&RequirementGameStaticModel::requiredId>("required_id");
  record.Field<&RequirementGameStaticModel::requiredLevel>("required_level");
}

RECORD_DESCRIPTION(CardGameStaticModel) {
  ADD_RECORD_FIELDS(CardGameStaticModel, id, rarity)
  record.Field<&CardGameStaticModel::bonusId>("bonus_id");
  // A list, although the key is in the singular; the id, icon and format of the bonus are single
  // values that serve all its entries.
  record.Field<&CardGameStaticModel::bonusValue>("bonus_value");
  record.Field<&CardGameStaticModel::tokenEntityId>("token_entity_id");
  record.Field<&CardGameStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(CardGameStaticModel, icon)
  record.Field<&CardGameStaticModel::bonusIcon>("bonus_icon");
  record.Field<&CardGameStaticModel::bonusFormat>("bonus_format");
}

}  // namespace ambervine::shell
