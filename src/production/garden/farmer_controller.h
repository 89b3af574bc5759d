#pragma once

#include <string>
#include <vector>

#include "people/employees/delivery_man_controller.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

class PatchZoneController;

enum class eFarmerJob { Idle = 0, Harvesting = 1, Delivering = 2, Seeding = 3, Irrigating = 4 };
enum class eFisherSailingState { NONE = 0, GROUNDED = 1, SAILING = 2 };

class FarmerModel : public people::EmployeeModel {
 public:
  using EmployeeModel::EmployeeModel;
  std::string CurrentPlotId;                 // where it works; empty: nowhere
  eFarmerJob CurrentJob = eFarmerJob::Idle;  // the one chosen last
  bool IsWorkingOnJob = false;  // it seeds, waters or harvests right now, and has paid for it
};

/// Works on one patch: harvests, carries what it has to the warehouse, seeds and waters.
class FarmerController : public people::DeliveryManController {
 public:
  using DeliveryManController::DeliveryManController;

  FarmerModel& FarmerData() const { return static_cast<FarmerModel&>(Model()); }
  /// Null when it works nowhere.
  PatchZoneController* AssociatedPatch() const;
  void SetIdle() { FarmerData().CurrentJob = eFarmerJob::Idle; }
  /// Sends its behaviour to the most pressing work; answers whether there is any.
  bool TrySearchNewJob();

  /// Those of the same garden.
  std::vector<EmployeeController*> GetCoworkers() const override;
  zones::SlotController* DeliveryManSlot() const override { return nullptr; }
  zones::SlotController* PickUpSlot() const override { return nullptr; }

 protected:
  int GetBaseGlobalStorageCapacity() const override {
    return Attributes->CarryCapacityRawMaterial();
  }

 private:
  Inject<zones::IZonesSystem> _zones;
  Inject<people::IEmployeesSystem> _employees;
};

class FisherModel : public FarmerModel {
 public:
  using FarmerModel::FarmerModel;
  eFisherSailingState SailingState = eFisherSailingState::NONE;
};

/// A farmer on the water. On the boat it moves with it.
class FisherController final : public FarmerController {
 public:
  using FarmerController::FarmerController;
  FisherModel& FisherData() const { return static_cast<FisherModel&>(Model()); }
  bool IsSailing() const { return FisherData().SailingState == eFisherSailingState::SAILING; }
  bool IsOnGround() const { return FisherData().SailingState == eFisherSailingState::GROUNDED; }

  void RideBoat(const Ref<SceneObject>& boatPoint);
  void ExitBoat(const Ref<SceneObject>& groundPoint);
  /// To where he begins: when the game was saved, he may have been at sea.
  void ComeAshore();
  void OnEmployeeFreeFromZone(const std::string& zoneId) override;

 protected:
  void InitializeInternal() override;
  void SpawnInWorldInternal() override;
  void DespawnFromWorldInternal() override;

 private:
  void RevertParentView();
  void SetRiding(bool isRiding);
  Ref<SceneObject> _originalParent;
  Vector3 _lastScale{1};
};

}  // namespace ambervine::production
