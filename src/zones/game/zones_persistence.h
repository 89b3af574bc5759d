#pragma once

#include <vector>

#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"

namespace ambervine::people {
class IEmployeesSystem;
}

namespace ambervine::zones {

class AmbervineZoneController;
class IZonesSystem;

/// The zones' part of the save document: those that are built, or are being built.
class ZonesPersistence final : public core::ISavePart {
 public:
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;
  /// Shows every zone as it is.
  void PostLoad() override;
  /// Gives staff of old saves the workstations that they lack; who finds none loses the job. Called
  /// between loading and `PostLoad`.
  void CheckWorkstations() const;

 private:
  /// Zones that stand in others first.
  std::vector<AmbervineZoneController*> GetZonesSorted() const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<people::IEmployeesSystem> _employeesSystem;
  core::KeptRecords _kept;
};

}  // namespace ambervine::zones
