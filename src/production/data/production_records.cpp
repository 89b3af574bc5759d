/*
 * Ties the record structs to the tables of the game data and to the keys their fields are read by.
 * GAME_TABLE pairs a struct with a table, and each description then lists the members of one
 * struct. Members whose key is their own name go through ADD_RECORD_FIELDS; the others are given
 * one by one with the key spelled out. A member that is renamed or added in the header has to be
 * followed up here.
 */
#include "production/data/production_records.h"

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::production {

// The second argument names the table: "converters" is also the name under which
// ConverterRepository asks for its rows.
GAME_TABLE(GameSupplierStaticModel, suppliers)
GAME_TABLE(ItemGameStaticModel, kitchenItems)
GAME_TABLE(OvenGameTraitStaticModel, ovenTraits)
GAME_TABLE(CropGameStaticModel, crops)
GAME_TABLE(ConverterGameStaticModel, converters)
GAME_TABLE(RecipeGameStaticModel, recipes)

RECORD_DESCRIPTION(GameSupplierStaticModel) {
  ADD_RECORD_FIELDS(GameSupplierStaticModel, id, item, price)
  record.Field<&GameSupplierStaticModel::priceGrowth>("price_growth");
  record.Field<&GameSupplierStaticModel::maxAmount>("max_amount");
  // The key differs from the member by more than its spelling: produce_duration fills duration.
  record.Field<&GameSupplierStaticModel::duration>("produce_duration");
  record.Field<&GameSupplierStaticModel::unlockedBy>("unlocked_by");
}

RECORD_DESCRIPTION(ItemGameStaticModel) {
  ADD_RECORD_FIELDS(ItemGameStaticModel, id, category, localization, icon)
  record.Field<&ItemGameStaticModel::sellPrice>("sell_price");
  record.Field<&ItemGameStaticModel::patienceBaseTime>("patience_base_time");
  record.Field<&ItemGameStaticModel::consumeTime>("consume_time");
  // This list and the two bonus lists after it are read independently; nothing here compares their
  // lengths.
  record.Field<&ItemGameStaticModel::qualityThresholds>("quality_thresholds");
  record.Field<&ItemGameStaticModel::qualitySellBonus>("quality_sell_bonus");
  record.Field<&ItemGameStaticModel::qualityTipBonus>("quality_tip_bonus");
  record.Field<&ItemGameStaticModel::visualGroup>("visual_group");
  record.Field<&ItemGameStaticModel::qualityInvestigation>("quality_investigation");
  record.Field<&ItemGameStaticModel::sortIndex>("sort_index");
}

RECORD_DESCRIPTION(RecipeGameStaticModel) {
  ADD_RECORD_FIELDS(RecipeGameStaticModel, id, output)
  record.Field<&RecipeGameStaticModel::produceAmount>("produce_amount");
  // A second call, placed here to keep the fields in the order of the struct, with ingredients
  // right before their amounts.
  ADD_RECORD_FIELDS(RecipeGameStaticModel, ingredients)
  record.Field<&RecipeGameStaticModel::ingredientsAmount>("ingredients_amount");
  record.Field<&RecipeGameStaticModel::productionTime>("production_time");
  record.Field<&RecipeGameStaticModel::eventPoints>("event_points");
  record.Field<&RecipeGameStaticModel::unlockInvestigation>("unlock_investigation");
}

RECORD_DESCRIPTION(CropGameStaticModel) {
  ADD_RECORD_FIELDS(CropGameStaticModel, id, icon)
  record.Field<&CropGameStaticModel::patchType>("patch_type");
  record.Field<&CropGameStaticModel::visualType>("visual_type");
  // Here too the key and the member have different names, so a search for one won't find the
  // other.
  record.Field<&CropGameStaticModel::nameColorHex>("visual_name_color");
  record.Field<&CropGameStaticModel::moneyCost>("money_cost");
  record.Field<&CropGameStaticModel::seedTimeAuto>("seed_time_auto");
  record.Field<&CropGameStaticModel::waterCost>("water_cost");
  record.Field<&CropGameStaticModel::irrigateTimeAuto>("irrigate_time_auto");
  record.Field<&CropGameStaticModel::growTime>("grow_time");
  record.Field<&CropGameStaticModel::amountGenerated>("amount_generated");
  record.Field<&CropGameStaticModel::harvestTimeAuto>("harvest_time_auto");
}

RECORD_DESCRIPTION(ConverterGameStaticModel) {
  ADD_RECORD_FIELDS(ConverterGameStaticModel, id)
  record.Field<&ConverterGameStaticModel::recipeIds>("recipe_ids");
  // Read as plain text; ConverterRepository turns it into an eConverterType later and logs an
  // error if no name fits.
  record.Field<&ConverterGameStaticModel::converterType>("converter_type");
  record.Field<&ConverterGameStaticModel::baseOutputMaxAmount>("base_output_max_amount");
}

// The short form for a whole description, possible because all the keys are the names of the
// members.
RECORD_FIELDS(OvenGameTraitStaticModel, id, value, localization, icon, rarity, effect)

}  // namespace ambervine::production
