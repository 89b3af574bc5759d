#include "zones/game/zones_persistence.h"

#include <algorithm>

#include "zones/build/zone_build_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

std::vector<AmbervineZoneController*> ZonesPersistence::GetZonesSorted() const {
  auto zones = _zonesSystem->Find<AmbervineZoneController>([](const auto&) { return true; });
  std::stable_partition(zones.begin(), zones.end(), [](const AmbervineZoneController* zone) {
    return zone->Hierarchy->ParentZone() != nullptr;
  });
  return zones;
}

ZoneSaves ZonesPersistence::GenerateSaveModel() const {
  ZoneSaves saves;
  for (const AmbervineZoneController* zone : GetZonesSorted()) {
    if (!zone->IsBuilt() && !zone->Build->IsBuilding() && !zone->Model().readyToCompleteBuild) {
      continue;
    }
    saves[zone->Model().id].reset(static_cast<AmbervineZoneSaveModel*>(zone->Save().release()));
  }
  return saves;
}

void ZonesPersistence::LoadSaveModel(const ZoneSaves& saves) const {
  for (AmbervineZoneController* zone : GetZonesSorted()) {
    auto* save = saves.Find(zone->Model().id);
    if (save && *save) zone->Load(**save);
  }
}

void ZonesPersistence::PostLoad() const {
  for (AmbervineZoneController* zone : GetZonesSorted()) zone->ShowViewCurrentLevel();
}

}  // namespace ambervine::zones
