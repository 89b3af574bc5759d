/*
 * Lists, for the record code, the fields of a saved person and of the look nested in it.
 */
#include "people/game/people_save_models.h"

#include "engine/records/fields.h"

namespace ambervine::people {

RECORD_FIELDS(AmbervinePeopleVisualSaveModel, skinColor, gender, skinId, groupId, bodyId,
              complementIds)
RECORD_FIELDS(AmbervinePeopleSaveModel, peopleType, hasPosition, position, visualSaveModel)

}  // namespace ambervine::people
