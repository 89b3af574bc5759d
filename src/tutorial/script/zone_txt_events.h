#pragma once

#include "engine/container/inject.h"
#include "zones/build/zone_build_sub_controller.h"

namespace ambervine::tutorial {

class ITxtEventService;

/// Lets scripts wait for the builds of zones.
class ZoneTxtEvents final : public zones::IZoneBuildListener {
 public:
  void OnZoneBuildFinished(const zones::ZoneController& zone) override;
  void OnZoneBuildCompleted(const zones::ZoneController& zone) override;

 private:
  Inject<ITxtEventService> _events;
};

}  // namespace ambervine::tutorial
