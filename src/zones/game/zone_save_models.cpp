/*
 * Tells the record system which fields of the zone save models are stored, and which names and
 * base the two derived kinds go by.
 */
#include "zones/game/zone_save_models.h"

#include "engine/records/fields.h"

namespace ambervine::zones {

DERIVED_RECORD_FIELDS(AmbervineZoneSaveModel, ZoneSaveModel, timedJob)
RECORD_FIELDS(SmartStorageSaveModel, items)

// Stored saves know these by the names below.

RECORD_DESCRIPTION(EmployeeZoneSaveModel) {
  // The name is saved data, so it has to stay as it is even when the C++ type is renamed or moved.
  record
      .Name(
          "Brenvale.Ambervine.Domains.Zones.Common.EmployeeZoneSaveModel, "
          "Brenvale.Ambervine.Domains.Zones.Common")
      .DerivesFrom<AmbervineZoneSaveModel>();
  ADD_RECORD_FIELDS(EmployeeZoneSaveModel, employeeIds)
}

RECORD_DESCRIPTION(WarehouseZoneSaveModel) {
  record
      .Name(
          "Brenvale.Ambervine.Domains.Zones.Common.WarehouseZoneSaveModel, "
          "Brenvale.Ambervine.Domains.Zones.Common")
      .DerivesFrom<AmbervineZoneSaveModel>();
  ADD_RECORD_FIELDS(WarehouseZoneSaveModel, storageSaveModel, smartStorage)
}

}  // namespace ambervine::zones
