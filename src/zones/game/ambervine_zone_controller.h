#pragma once

#include <memory>
#include <vector>

#include "zones/game/zone_data.h"
#include "zones/game/zone_save_models.h"
#include "zones/timed_jobs/timed_job_controller.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::zones {

class AmbervineZoneTimedJobSubController;
class AmbervineZoneView;
class ZoneProgressAttributesSubController;
class ZonesRequirementsService;
struct ZoneSettings;

/// The base of every kind of zone in the game: prices, energy, unlocking, indicators and a job.
class AmbervineZoneController : public ZoneController, public ITimedJobEventsListener {
 public:
  static constexpr const char* ZONE_RANK_UP_BONUS_ID = "ZONE_RANK_UP_MONEY_PRICE";
  static constexpr const char* WORKSTATION_BONUS_ID = "WORKSTATION_MONEY_PRICE";
  static constexpr const char* WORKSTATION_ZONE_TYPE = "Workstation";
  static constexpr float SLOWER_TICK_INTERVAl = 0.5f;  // seconds

  explicit AmbervineZoneController(std::unique_ptr<ZoneModel> model);
  ~AmbervineZoneController() override;

  std::unique_ptr<AmbervineZoneTimedJobSubController> Job;
  std::unique_ptr<ZoneProgressAttributesSubController> Attributes;

  AmbervineZoneModel& AmbervineModel() const { return static_cast<AmbervineZoneModel&>(Model()); }
  /// Null without one.
  AmbervineZoneView* AmbervineView() const;
  bool IsMenuZone() const { return AmbervineModel().IsMenuZone(); }

  // The price of the next level.
  float BuildCost() const { return GetRankUpPrice(); }
  float BuildTokenCost() const {
    return AmbervineModel().GetBuildTokenCost(AmbervineModel().NextLevel());
  }
  float GetRankUpPrice() const;

  bool IsInitialLevel() const;
  bool IsUnlocked() const;
  bool CanBeUpgraded() const;
  bool ShouldShowBuildIndicator() const;
  virtual bool ShouldShowUpgradeIndicator() const;

  int GetEnergyGeneratedAtLevel(int level) const;
  int GetEnergyConsumedAtLevel(int level) const;
  int GetCurrentEnergyGenerated() const { return GetEnergyGeneratedAtLevel(Model().level); }
  /// A zone that is being built already uses what its next level will.
  int GetCurrentEnergyConsumed() const;
  int GetEnergyGeneratedForNextLevel() const {
    return GetEnergyGeneratedAtLevel(Model().level + 1);
  }
  int GetEnergyConsumedForNextLevel() const;
  int GetEnergyConsumedDiffForNextLevel() const {
    return GetEnergyConsumedForNextLevel() - GetCurrentEnergyConsumed();
  }

  /// The next level at once, for free.
  void BuildInstantly();
  void RefreshWorldIndicators();
  virtual void Enable();
  virtual void Disable();

  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  void ShowViewCurrentLevel() override;
  virtual void SimulationTick(float deltaTime) { Tick(deltaTime); }
  /// About twice a second, with the seconds since the last one.
  virtual void SlowerTick(float /*accumulatedTime*/) {}

 protected:
  virtual bool IsUnlockedInternal() const { return true; }
  virtual std::unique_ptr<AmbervineZoneSaveModel> GeneratePersistentModel() const;
  std::unique_ptr<ZoneSaveModel> SaveInternal() const override;
  std::unique_ptr<ZoneBuildSubController> CreateBuild() override;
  void RefreshZoneLogicInternal() override;

  Inject<shell::IBonusesSystem> _bonusesSystem;

 private:
  Inject<ZonesRequirementsService> _requirementsService;
  Inject<ZoneSettings> _zoneSettings;
  Factory<AmbervineZoneTimedJobSubController> _jobFactory;
  Factory<ZoneProgressAttributesSubController> _attributesFactory;
  Factory<class AmbervineZoneBuildSubController> _buildFactory;
  float _deltaAccumulated = 0;
};

/// A place for one employee of the zone that it stands in.
class WorkstationZoneController final : public AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;
  WorkstationZoneModel& WorkstationModel() const {
    return static_cast<WorkstationZoneModel&>(Model());
  }
  class EmployeeZoneController* ParentEmployeeZone() const;
  void AssignWorker(int workerId) { WorkstationModel().AssignWorker(workerId); }
  void RemoveWorker() { WorkstationModel().RemoveWorker(); }

 protected:
  /// There are none for sale before anybody can be hired.
  bool IsUnlockedInternal() const override;

 private:
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

/// A zone with staff, each at a workstation.
class EmployeeZoneController : public AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;

  std::vector<WorkstationZoneController*> Workstations() const;
  int GetCurrentMaxWorkers() const;
  int GetCurrentAssignedWorkers() const;
  virtual void OnEmployeeAssignedToZone(int employeeId);
  virtual void OnEmployeeFreeFromZone(int employeeId);

 protected:
  std::unique_ptr<AmbervineZoneSaveModel> GeneratePersistentModel() const override;
};

}  // namespace ambervine::zones
