/*
 * Lists the record fields of the building requests. CallBuildingsBase names those that they share,
 * and each request names it as its parent. Only CallCollect adds one, productionValue.
 */
#include "kernel/server/requests/building_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

// A field that every building request needs belongs here once, not in the lists below.
DERIVED_RECORD_FIELDS(CallBuildingsBase, SessionCall, player, dynamicData, buildingId, message)
DERIVED_RECORD_FIELDS(CallCreateMainBuilding, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallCreate, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallCreateInstantly, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallLevelUp, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallLevelUpInstantly, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallCancelLevelUp, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallFinishLevelUp, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallFinishLevelUpInstantly, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallProduce, CallBuildingsBase)
DERIVED_RECORD_FIELDS(CallCollect, CallBuildingsBase, productionValue)
DERIVED_RECORD_FIELDS(CallBoost, CallBuildingsBase)

}  // namespace ambervine::kernel
