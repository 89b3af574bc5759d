/*
 * Describes how the save document and the progress in a rotating event are laid out as records.
 * Both derive from `CitySaveModel`, so `AddCityFields` lists the city's parts once for the two of
 * them. The `Value` parts are left out while they are none; the typed parts have no such state and
 * are listed as plain fields. The quoted names are the keys of the saved fields, so they have to
 * stay the same for existing documents to be read.
 */
#include "shell/save/save_document.h"

#include "engine/records/fields.h"

namespace ambervine::shell {

namespace {

// A city part that is added to `CitySaveModel` needs a line here, or neither record will carry it.
template <class T>
void AddCityFields(RecordBuilder<T>& record) {
  // The type of `record` depends on `T`, so the compiler needs the word `template` before `Field`.
  record.template Field<&T::decks>("decks");
  record.template Field<&T::currency>("currency");
  record.template Field<&T::zones>("zones");
  record.template FieldLeftOutWhenNone<&T::employees>("employees");
  record.template FieldLeftOutWhenNone<&T::employeeDraft>("employeeDraft");
  record.template FieldLeftOutWhenNone<&T::improvements>("improvements");
  record.template FieldLeftOutWhenNone<&T::suppliers>("suppliers");
  record.template FieldLeftOutWhenNone<&T::investigations>("investigations");
  record.template FieldLeftOutWhenNone<&T::tipJar>("tipJar");
  record.template FieldLeftOutWhenNone<&T::ovenSlots>("ovenSlots");
  record.template FieldLeftOutWhenNone<&T::news>("news");
}

}  // namespace

RECORD_DESCRIPTION(AmbervineGameRotatingEventProgressSaveModel) {
  ADD_RECORD_FIELDS(AmbervineGameRotatingEventProgressSaveModel, eventID, timestamp)
  AddCityFields(record);
}

RECORD_DESCRIPTION(AmbervineGamePersistentModel) {
  using Document = AmbervineGamePersistentModel;
  // `timestamp`, which `SavedAt` compares, is not declared in the document itself but comes from
  // this base.
  record.DerivesFrom<kernel::GamePersistentModelBase>();
  ADD_RECORD_FIELDS(Document, cityLevel, cityId, lastMainCityId, statistics)
  AddCityFields(record);
  record.FieldLeftOutWhenNone<&Document::quests>("quests");
  record.FieldLeftOutWhenNone<&Document::reusableMissions>("reusableMissions");
  record.FieldLeftOutWhenNone<&Document::tutorials>("tutorials");
  record.FieldLeftOutWhenNone<&Document::managers>("managers");
  record.FieldLeftOutWhenNone<&Document::premiumEmployees>("premiumEmployees");
  record.FieldLeftOutWhenNone<&Document::rotatingEvents>("rotatingEvents");
  ADD_RECORD_FIELDS(Document, rotatingEventProgress, analyticsPersistentData, version)
  record.FieldLeftOutWhenNone<&Document::waterPersistentData>("waterPersistentData");
  record.FieldLeftOutWhenNone<&Document::liveopsOffers>("liveopsOffers");
  record.FieldLeftOutWhenNone<&Document::videoPathsData>("videoPathsData");
  record.FieldLeftOutWhenNone<&Document::timedBonusesPersistentData>("timedBonusesPersistentData");
  record.FieldLeftOutWhenNone<&Document::spinsPersistentData>("spinsPersistentData");
}

}  // namespace ambervine::shell
