/*
 * Ties the row types to their game tables and lists the fields by which each row is read. Members
 * whose key equals their name go into the short field lists, while those with a different key are
 * added one by one with the key spelled out. A new member of a row needs an entry here as well as
 * in the struct.
 */
#include "people/data/people_records.h"

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::people {

// The table name need not follow the type: rows of SatisfactionEventGameStaticModel belong to
// patienceEvents.
GAME_TABLE(AmbervineGamePeopleStaticModel, people)
GAME_TABLE(EmployeeAttributeGameStaticModel, employeeAttributes)
GAME_TABLE(EmployeeTraitGameStaticModel, employeeTraits)
GAME_TABLE(EmployeeTraitEffectGameStaticModel, employeeTraitEffects)
GAME_TABLE(PatienceParametersGameStaticModel, patienceParameters)
GAME_TABLE(SatisfactionEventGameStaticModel, patienceEvents)
GAME_TABLE(ManagerGameStaticModel, managers)
GAME_TABLE(PremiumEmployeeGameStaticModel, premiumEmployees)
GAME_TABLE(GameLevelingOrderStaticModel, levelingOrders)
GAME_DATA(AffluenceTable, affluence)

RECORD_FIELDS(AmbervineGamePeopleStaticModel, id, type)

RECORD_FIELDS(EmployeeAttributeGameStaticModel, id, value)

RECORD_FIELDS(EmployeeTraitEffectGameStaticModel, id, icon)

RECORD_DESCRIPTION(EmployeeTraitGameStaticModel) {
  // The short list uses the member names as keys, so renaming one of these members changes the key
  // too.
  ADD_RECORD_FIELDS(EmployeeTraitGameStaticModel, id, rarity, effect, value, localization, icon)
  record.Field<&EmployeeTraitGameStaticModel::incompatibleEffects>("incompatible_effects");
}

RECORD_DESCRIPTION(PatienceParametersGameStaticModel) {
  ADD_RECORD_FIELDS(PatienceParametersGameStaticModel, id)
  record.Field<&PatienceParametersGameStaticModel::cityId>("city_id");
  // With the key given as a string, the member can be renamed freely, but the string has to stay
  // as the data spells it.
  record.Field<&PatienceParametersGameStaticModel::sadTreshold>("sad");
  record.Field<&PatienceParametersGameStaticModel::angryTreshold>("angry");
  record.Field<&PatienceParametersGameStaticModel::patienceBase>("patience_base");
}

RECORD_FIELDS(SatisfactionEventGameStaticModel, id, value, cycle)

RECORD_DESCRIPTION(ManagerGameStaticModel) {
  ADD_RECORD_FIELDS(ManagerGameStaticModel, id, type, value)
  record.Field<&ManagerGameStaticModel::isEvent>("is_event");
}

RECORD_DESCRIPTION(PremiumEmployeeGameStaticModel) {
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, id)
  record.Field<&PremiumEmployeeGameStaticModel::groupId>("group_id");
  // Short lists and single fields alternate to keep the fields in the order of the struct.
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, traits)
  record.Field<&PremiumEmployeeGameStaticModel::bodyId>("body_id");
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, name)
  record.Field<&PremiumEmployeeGameStaticModel::gemsCost>("gems_cost");
}

RECORD_DESCRIPTION(GameLevelingOrderStaticModel) {
  ADD_RECORD_FIELDS(GameLevelingOrderStaticModel, id, level, products)
  record.Field<&GameLevelingOrderStaticModel::productWeight>("product_weight");
  record.Field<&GameLevelingOrderStaticModel::amountMin>("amount_min");
  record.Field<&GameLevelingOrderStaticModel::amountMax>("amount_max");
  // The key has "type" in the singular although the member says "types"; the same goes for the
  // weight below.
  record.Field<&GameLevelingOrderStaticModel::typesCount>("type_count");
  record.Field<&GameLevelingOrderStaticModel::typesCountWeight>("type_count_weight");
}

}  // namespace ambervine::people
