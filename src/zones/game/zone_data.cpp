/*
 * Describes to the record system which fields the static models of zones have: first those that
 * zones share, then those of this game's own model.
 */
#include "zones/game/zone_data.h"

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::zones {

GAME_TABLE(AmbervineZoneStaticModel, zones)

RECORD_FIELDS(ZoneStaticModel, id, zoneType, maxLevel, buildDuration, jobDuration, visualLevels,
              manualLoad, autoCompleteBuild, menuZone)

RECORD_DESCRIPTION(AmbervineZoneStaticModel) {
  // Brings in the fields listed above for the base, so they aren't repeated here.
  record.DerivesFrom<ZoneStaticModel>();
  // These keys differ from the member names, so each is tied to its member by hand.
  record.Field<&AmbervineZoneStaticModel::workerType>("worker_type");
  record.Field<&AmbervineZoneStaticModel::controllerType>("controller_type");
  record.Field<&AmbervineZoneStaticModel::buildCost>("build_cost");
  record.Field<&AmbervineZoneStaticModel::buildTokenCost>("build_token_cost");
  record.Field<&AmbervineZoneStaticModel::timeoutDuration>("timeout_duration");
  record.Field<&AmbervineZoneStaticModel::localizationKey>("localization_key");
  record.Field<&AmbervineZoneStaticModel::uniqueLocalizationKey>("unique_localization_key");
  ADD_RECORD_FIELDS(AmbervineZoneStaticModel, initial, icon)
}

}  // namespace ambervine::zones
