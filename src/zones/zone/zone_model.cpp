/*
 * Names the members of the build job and zone save models for the record code.
 */
#include "zones/zone/zone_model.h"

#include "engine/records/fields.h"

namespace ambervine::zones {

RECORD_FIELDS(BuildJobSaveModel, duration, timeElapsed, speedLevel)
RECORD_FIELDS(ZoneSaveModel, id, templateId, level, readyToCompleteBuild, buildJob)

}  // namespace ambervine::zones
