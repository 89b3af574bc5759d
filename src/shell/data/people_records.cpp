/*
 * Maps the data about staff, clients' patience, managers and quest characters onto plain rows.
 * There is no logic beyond the mapping: values arrive as the data has them, and nothing here
 * checks ranges or whether an id that a row refers to exists.
 */
#include "shell/data/people_records.h"

#include "engine/records/fields.h"

namespace ambervine::shell {

RECORD_FIELDS(AmbervineGamePeopleStaticModel, id, type)

RECORD_FIELDS(EmployeeAttributeGameStaticModel, id, value)

RECORD_FIELDS(EmployeeTraitEffectGameStaticModel, id, icon)

RECORD_DESCRIPTION(EmployeeTraitGameStaticModel) {
  // `effect` is a single value, while the effects that it can't go with have a key of their own
  // below.
  ADD_RECORD_FIELDS(EmployeeTraitGameStaticModel, id, rarity, effect, value, localization, icon)
  record.Field<&EmployeeTraitGameStaticModel::incompatibleEffects>("incompatible_effects");
}

RECORD_DESCRIPTION(PatienceParametersGameStaticModel) {
  ADD_RECORD_FIELDS(PatienceParametersGameStaticModel, id)
  record.Field<&PatienceParametersGameStaticModel::cityId>("city_id");
  // Here the keys are shorter than the member names: "sad" and "angry" fill the two thresholds.
  // Nothing checks which of them is larger.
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
  // The fields are added in several small groups because those with an underscored key can't go in
  // the plain list.
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, id)
  record.Field<&PremiumEmployeeGameStaticModel::groupId>("group_id");
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, traits)
  record.Field<&PremiumEmployeeGameStaticModel::bodyId>("body_id");
  ADD_RECORD_FIELDS(PremiumEmployeeGameStaticModel, name)
  record.Field<&PremiumEmployeeGameStaticModel::gemsCost>("gems_cost");
}

RECORD_DESCRIPTION(GameQuestCharacterStaticModel) {
  ADD_RECORD_FIELDS(GameQuestCharacterStaticModel, id, visual)
  record.Field<&GameQuestCharacterStaticModel::enterDialog>("enter_dialog");
  record.Field<&GameQuestCharacterStaticModel::exitDialog>("exit_dialog");
  // The two bounds are read independently, so a row whose minimum lies above its maximum is
  // accepted as it stands.
  record.Field<&GameQuestCharacterStaticModel::minLevel>("min_level");
  record.Field<&GameQuestCharacterStaticModel::maxLevel>("max_level");
  record.Field<&GameQuestCharacterStaticModel::localizationKey>("localization_key");
}

}  // namespace ambervine::shell
