#pragma once

#include <string>
#include <vector>

#include "production/garden/boat_view.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"

namespace ambervine::people {
class IEmployeesSystem;
}
namespace ambervine::shell {
class GlobalsSystem;
}
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::production {

class FisherController;

/// A bed in the water: what is sown needs no watering.
class FishingPlotZoneController final : public PlotZoneController {
 public:
  using PlotZoneController::PlotZoneController;
  void Seed(bool isAuto) override;
};

/// A patch on the water as it stands in the city, with its boat below it.
class FishingPatchZoneView final : public BasePatchZoneView {
 public:
  // Points of the scene. None where it lacks them.
  Ref<SceneObject> DockingPoint() const { return Object().Find("Docking"); }  // the boat lies here
  Ref<SceneObject> RidingPoint() const {
    return Object().Find("Riding");
  }  // the fisher boards here
  Vector3 DockingDirection() const;
  /// Puts the boat into the water on first use.
  Ref<FishPatchBoatView> BoatView();

 private:
  Ref<FishPatchBoatView> _boat;
};

/// A patch on the water. Its fisher goes to the plots by boat.
class FishingPatchZoneController final : public PatchZoneController {
 public:
  using PatchZoneController::PatchZoneController;

  /// Null without a view.
  FishingPatchZoneView* FishingPatchView() const;
  /// None without a view.
  Ref<FishPatchBoatView> Boat() const;
  std::vector<FishingPlotZoneController*> FishingPlots() const;
  void ResetBoat();

  bool AnyPlotRequiresIrrigation() const override { return false; }
  void ShowViewCurrentLevel() override;
  void Initialize() override;
  void Dispose() override;
  void OnEmployeeFreeFromZone(int employeeId) override;

 protected:
  bool IsUnlockedInternal() const override;
  void BindViewInternal(const Ref<zones::IZoneView>& view) override;
  void UnbindViewInternal() override;
  void TryShowAlertsInternal() override;

 private:
  /// Null when nobody is at sea.
  FisherController* SailingFisher() const;

  Inject<people::IEmployeesSystem> _employees;
  Inject<shell::GlobalsSystem> _globals;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<shell::UnitWalkSystem> _walkSystem;
};

}  // namespace ambervine::production
