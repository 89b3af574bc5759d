/*
 * Passes the builds of zones on as script events with the zone's id at the end, such as
 * "ZONE/BUILD/FINISHED/S01_Mill", for WAIT_EVENT to name.
 */
#include "tutorial/script/zone_txt_events.h"

#include "tutorial/tutorial_ports.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::tutorial {

void ZoneTxtEvents::OnZoneBuildFinished(const zones::ZoneController& zone) {
  _events->SendEvent("ZONE/BUILD/FINISHED/" + zone.Model().id);
}

void ZoneTxtEvents::OnZoneBuildCompleted(const zones::ZoneController& zone) {
  _events->SendEvent("ZONE/BUILD/COMPLETED/" + zone.Model().id);
}

}  // namespace ambervine::tutorial
