/*
 * Describes the save document to the record system: plain fields by name, the base's through
 * DerivesFrom, and the table of domain parts through Others instead of as a field of its own.
 */
#include "game/save/save_document.h"

#include "engine/records/fields.h"

namespace ambervine::game {

RECORD_DESCRIPTION(AmbervineGameRotatingEventProgressSaveModel) {
  ADD_RECORD_FIELDS(AmbervineGameRotatingEventProgressSaveModel, eventID, timestamp)
  record.Others<&AmbervineGameRotatingEventProgressSaveModel::parts>();
}

RECORD_DESCRIPTION(AmbervineGamePersistentModel) {
  record.DerivesFrom<kernel::GamePersistentModelBase>();
  ADD_RECORD_FIELDS(AmbervineGamePersistentModel, cityLevel, cityId, lastMainCityId,
                    rotatingEventProgress, version)
  record.Others<&AmbervineGamePersistentModel::parts>();
}

}  // namespace ambervine::game
