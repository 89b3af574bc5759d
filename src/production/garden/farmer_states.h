#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "people/employees/employee_controller.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/garden_bonuses.h"
#include "production/garden/garden_repository.h"
#include "production/garden/plot_zone.h"
#include "world/bubbles/alert_bubble.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::people {
class PeopleAnimationUseCases;
class PeopleMovementUseCases;
}  // namespace ambervine::people
namespace ambervine::world {
class WorldFxSystem;
}
namespace ambervine::zones {
class FixedTimedJobCommand;
class IZonesSystem;
class WarehouseController;
class ZonesSlotsUseCases;
class ZoneTimedJobsUseCases;
}  // namespace ambervine::zones

namespace ambervine::production {

// What farmers do in the states of their behaviour. The graph leads from each back to the idle
// state with the event "IDLE", which also comes when the work at a plot has become pointless.

struct FarmerBaseState : people::EmployeeGraphBaseState {
  /// Null when the person is something else.
  FarmerController* Farmer() const { return PersonAs<FarmerController>(); }

 protected:
  Routine WalkTo(Ref<zones::SlotController> slot);
  Routine ResetToIdle();

  Inject<people::PeopleMovementUseCases> _movement;
  Inject<people::PeopleAnimationUseCases> _animation;
  Inject<zones::ZonesSlotsUseCases> _slots;
};
RECORD(FarmerBaseState);

/// Strolls about its patch until there is work.
struct FarmerIdleState : FarmerBaseState {
  void OnEnter() override;
  void OnExit() override;

 protected:
  /// Before each walk.
  virtual Routine PrepareIdle();

 private:
  Routine Stroll();
  Routine SearchForJob();
  Ref<zones::SlotController> _lastSlot;
};
RECORD(FarmerIdleState);

/// The common part of the work at a plot: goes to the nearest that needs it, pays, works, and
/// changes the plot.
struct FarmerPlotState : FarmerBaseState {
  FarmerPlotState();
  ~FarmerPlotState() override;
  void OnEnter() override;
  void OnExit() override;

 protected:
  struct Work {
    const char* name;      // as the log calls it
    const char* required;  // what the plot needs
    zones::eSlotType slot;
    bool (PlotZoneController::*isNeeded)() const;
    bool (PlotZoneController::*tryPay)(bool isAuto);  // null: it costs nothing
    world::eBubbleAlert needsPayment;
    int CropStaticModel::*seconds;
    GardenBonusesService::Speed (GardenBonusesService::*speed)(const FarmerController&) const;
  };
  virtual const Work& GetWork() const = 0;
  virtual void ChangePlot(PlotZoneController& plot) = 0;
  /// To the place at the plot where it works.
  virtual Routine DoMovement(Ref<zones::SlotController> slot);

 private:
  Routine DoWork(Ref<PlotZoneController> plot, Ref<zones::SlotController> slot);
  Routine Pay(Ref<PlotZoneController> plot);
  Routine DoJob(float seconds);

  Inject<zones::ZoneTimedJobsUseCases> _timedJobs;
  Inject<GardenBonusesService> _bonuses;
  std::unique_ptr<zones::FixedTimedJobCommand> _job;
};
RECORD(FarmerPlotState);

struct FarmerSeedState : FarmerPlotState {
 protected:
  const Work& GetWork() const override;
  void ChangePlot(PlotZoneController& plot) override;
};
RECORD(FarmerSeedState);

struct FarmerIrrigateState : FarmerPlotState {
 protected:
  const Work& GetWork() const override;
  void ChangePlot(PlotZoneController& plot) override;
};
RECORD(FarmerIrrigateState);

/// Takes as much as it can carry.
struct FarmerHarvestState : FarmerPlotState {
 protected:
  const Work& GetWork() const override;
  void ChangePlot(PlotZoneController& plot) override;
};
RECORD(FarmerHarvestState);

/// Carries all that it has to the warehouse, and waits there until there is room for it.
struct FarmerDeliverState : FarmerBaseState {
  void OnEnter() override;
  void OnExit() override;

 protected:
  /// To the warehouse.
  virtual Routine DoMovement();
  virtual Routine PickUpDeliveryContainer();

 private:
  Routine Deliver();
  bool FindDeliverySlot();
  bool CanDeliverAnything() const;
  void DeliverItems();

  Inject<zones::IZonesSystem> _zones;
  Inject<world::WorldFxSystem> _worldFx;
  Ref<zones::WarehouseController> _warehouse;
  Ref<zones::SlotController> _deliverSlot;
};
RECORD(FarmerDeliverState);

}  // namespace ambervine::production
