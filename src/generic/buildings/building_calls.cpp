/*
 * Lists the record fields of the building requests and binds the requests to the container, from
 * which BuildingSystem's sending helper can use them by type.
 */
#include "generic/buildings/building_calls.h"

#include "engine/records/injected_fields.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

// The shared fields are named here once; a derived request adds its own, as CallCollect does with
// productionValue.
DERIVED_RECORD_FIELDS(CallBuildingsBase, kernel::SessionCall, player, dynamicData, buildingId,
                      message)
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

void DIBuildingServiceInstaller::InstallBindings(Container& container) const {
  // A new request needs an entry here as well as its field list above.
  kernel::BindCalls<CallCreateMainBuilding, CallCreate, CallCreateInstantly, CallCancelLevelUp,
                    CallLevelUp, CallLevelUpInstantly, CallFinishLevelUp,
                    CallFinishLevelUpInstantly, CallProduce, CallCollect, CallBoost>(container);
}

}  // namespace ambervine::generic
