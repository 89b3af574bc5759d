#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_controller.h"

namespace ambervine::zones {

class IZonesSystem;

using ZoneSaves = Table<std::string, std::unique_ptr<AmbervineZoneSaveModel>>;  // by zone

/// The zones' part of the save document: those that are built, or are being built.
class ZonesPersistence {
 public:
  ZoneSaves GenerateSaveModel() const;
  void LoadSaveModel(const ZoneSaves& saves) const;
  /// Shows every zone as it is, after all of them were loaded.
  void PostLoad() const;

 private:
  /// Zones that stand in others first.
  std::vector<AmbervineZoneController*> GetZonesSorted() const;
  Inject<IZonesSystem> _zonesSystem;
};

}  // namespace ambervine::zones
