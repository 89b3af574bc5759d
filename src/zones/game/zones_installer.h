#pragma once

#include "engine/container/container.h"
#include "zones/build/zone_build_sub_controller.h"

namespace ambervine::zones {

/// Binds the zones, with the settings of `content/settings/zones.json`.
struct ZonesInstaller {
  ZoneSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::zones
