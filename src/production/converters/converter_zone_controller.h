#pragma once

#include <memory>
#include <string>
#include <vector>

#include "production/converters/converter_behaviour.h"
#include "production/converters/converter_static_model.h"
#include "production/converters/converter_storage.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/storage/transfer_use_cases.h"
#include "zones/warehouse/smart_storage.h"

namespace ambervine::people {
class IEmployeesSystem;
}

namespace ambervine::production {

class ContinuousConverterBehaviourSubController;
class ConverterRecipesSubController;
class ConverterRepository;
class ConverterWorkerController;
class ConverterZoneView;
class DefaultConverterAutoRestockSubController;
class OnDemandConverterAutoRestockSubController;
class OnDemandConverterBehaviourSubController;
class ToggleUIService;

struct ConverterSaveModel : zones::EmployeeZoneSaveModel {
  Table<std::string, int> inputItemToAmount;
  Table<std::string, int> outputItemToAmount;
  ConverterBehaviourSaveModel behaviour;
  zones::SmartStorageSaveModel autoRestock;
};
RECORD(ConverterSaveModel);

struct ConverterZoneModel : zones::EmployeeZoneModel {
  using EmployeeZoneModel::EmployeeZoneModel;

  void AssociateWorker(int id);
  void DissociateWorker(int id);
  bool HasWorker(int id) const;
  const std::vector<int>& WorkerIds() const { return _workerIds; }

 private:
  std::vector<int> _workerIds;  // people, in the order of their assignment
};

/// A kitchen station: its workers make products of ingredients.
class ConverterZoneController final : public zones::EmployeeZoneController,
                                      public zones::IPickUpSlotsZone,
                                      public zones::ISmartStorageZone {
 public:
  explicit ConverterZoneController(std::unique_ptr<zones::ZoneModel> model);
  ~ConverterZoneController() override;

  std::unique_ptr<ConverterStorageSubController> StorageSub;
  std::unique_ptr<ConverterRecipesSubController> RecipesSub;
  std::unique_ptr<IConverterBehaviourSubController> BehaviourSub;
  std::unique_ptr<zones::ISmartStorageSubController> AutoRestockSub;

  /// What the game data say about this station; it makes nothing when they say nothing.
  const ConverterStaticModel& Converter() const;
  production::ConverterZoneModel& ConverterModel() const {
    return static_cast<production::ConverterZoneModel&>(Model());
  }
  const std::string& ZoneId() const override { return Model().id; }
  bool IsSmartStorageEnabled() const override {
    return Converter().ConverterType == eConverterType::ON_DEMAND;
  }
  zones::ISmartStorageSubController& SmartStorage() const override { return *AutoRestockSub; }
  std::vector<ConverterWorkerController*> GetWorkers() const;

  // A free place if there is one, else any; null when the station has none of the kind.
  zones::SlotController* PickUpSlot() const override;
  zones::SlotController* WaiterPickUpSlot() const override;

  // What one sees of its goods. Nothing happens before the station is built.
  void RefreshInputStorageView();
  void RefreshOutputStorageView();
  void UpdateWorldUIVisibility();
  /// Somebody begins to cook.
  void PlayAnimation();
  /// Somebody ends; others may go on.
  void StopAnimation();

  void Initialize() override;
  void Dispose() override;
  void OnEmployeeAssignedToZone(int employeeId) override;
  void OnEmployeeFreeFromZone(int employeeId) override;

 protected:
  std::unique_ptr<zones::AmbervineZoneSaveModel> GeneratePersistentModel() const override;
  std::unique_ptr<zones::ZoneSaveModel> SaveInternal() const override;
  void LoadInternal(const zones::ZoneSaveModel& saveModel) override;
  void RefreshZoneLogicInternal() override;

 private:
  /// Null before it is built.
  ConverterZoneView* BuiltView() const;

  Inject<ConverterRepository> _repository;
  Inject<people::IEmployeesSystem> _employees;
  Inject<ToggleUIService> _toggleUI;
  Factory<ConverterStorageSubController> _storageFactory;
  Factory<ConverterRecipesSubController> _recipesFactory;
  Factory<OnDemandConverterBehaviourSubController> _onDemandFactory;
  Factory<ContinuousConverterBehaviourSubController> _continuousFactory;
  Factory<OnDemandConverterAutoRestockSubController> _autoRestockFactory;
  Factory<DefaultConverterAutoRestockSubController> _noAutoRestockFactory;
};

}  // namespace ambervine::production
