/*
 * Puts a station together from parts for storage, recipes, behaviour and restocking, and passes
 * news between them. The converter type decides which behaviour and which restocking it gets.
 * Workers are kept as ids in the model and looked up when they are needed. Changes in the stock
 * come back here from the storage part and become lists for the view, once the station is built.
 * Initialize has to run before saving, loading or a refresh of a built station, because these use
 * the parts without checking that they exist.
 */
#include "production/converters/converter_zone_controller.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/employees/employees_system.h"
#include "production/converters/continuous_behaviour.h"
#include "production/converters/converter_auto_restock.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_view.h"
#include "production/converters/converters_service.h"
#include "production/converters/on_demand_behaviour.h"
#include "production/converters/toggle_ui_service.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/slots/zone_slots_sub_controller.h"

namespace ambervine::production {

// Stored saves know it by this name.
RECORD_DESCRIPTION(ConverterSaveModel) {
  record
      .Name(
          "Brenvale.Ambervine.Modules.Converters.Common.ConverterSaveModel, "
          "Brenvale.Ambervine.Modules.Converters.Common")
      .DerivesFrom<zones::EmployeeZoneSaveModel>();
  ADD_RECORD_FIELDS(ConverterSaveModel, inputItemToAmount, outputItemToAmount, behaviour,
                    autoRestock)
}

void ConverterZoneModel::AssociateWorker(int id) {
  // Assigning the same worker again changes nothing and keeps his place in the order.
  if (!HasWorker(id)) _workerIds.push_back(id);
}

void ConverterZoneModel::DissociateWorker(int id) {
  std::erase(_workerIds, id);
}

bool ConverterZoneModel::HasWorker(int id) const {
  return std::ranges::find(_workerIds, id) != _workerIds.end();
}

ConverterZoneController::ConverterZoneController(std::unique_ptr<zones::ZoneModel> model)
    : EmployeeZoneController(std::move(model)) {}
// Defined here because the unique_ptr members need the complete types of the parts, some of which
// the header only declares.
ConverterZoneController::~ConverterZoneController() = default;

const ConverterStaticModel& ConverterZoneController::Converter() const {
  // Static, as a reference to it leaves the method. Its type is UNKNOWN and it has no recipes.
  static const ConverterStaticModel nothing;
  const ConverterStaticModel* converter = _repository->GetConverterForZoneId(ZoneId());
  return converter ? *converter : nothing;
}

std::vector<ConverterWorkerController*> ConverterZoneController::GetWorkers() const {
  std::vector<ConverterWorkerController*> workers;
  for (int id : ConverterModel().WorkerIds()) {
    auto* worker = _employees->Find<ConverterWorkerController>(id);
    // An id without a worker is skipped, so the result can be shorter than WorkerIds().
    if (worker) workers.push_back(worker);
  }
  return workers;
}

// Life

void ConverterZoneController::Initialize() {
  EmployeeZoneController::Initialize();
  StorageSub = _storageFactory.Create(*this);
  RecipesSub = _recipesFactory.Create(*this);
  eConverterType type = Converter().ConverterType;
  if (type == eConverterType::ON_DEMAND) {
    BehaviourSub = _onDemandFactory.Create(*this);
    AutoRestockSub = _autoRestockFactory.Create(*this);
  } else {
    // Any other type is reported, once for each part, and then treated as CONTINUOUS, so both
    // parts exist in every case.
    if (type != eConverterType::CONTINUOUS) {
      for (std::string part : {"Behaviour", "AutoRestock"}) {
        Log::Error("#CONVERTERS# could not find any Converter" + part +
                   "SubController for converterType = " + std::string(NameOf(type)));
      }
    }
    BehaviourSub = _continuousFactory.Create(*this);
    AutoRestockSub = _noAutoRestockFactory.Create();
  }
  // Runs after all the parts are created, as the storage gets its capacities from BehaviourSub.
  StorageSub->Initialize();
  BehaviourSub->Initialize();
}

void ConverterZoneController::Dispose() {
  StorageSub->Dispose();
  BehaviourSub->Dispose();
  EmployeeZoneController::Dispose();
}

void ConverterZoneController::OnEmployeeAssignedToZone(int employeeId) {
  EmployeeZoneController::OnEmployeeAssignedToZone(employeeId);
  ConverterModel().AssociateWorker(employeeId);
}

void ConverterZoneController::OnEmployeeFreeFromZone(int employeeId) {
  EmployeeZoneController::OnEmployeeFreeFromZone(employeeId);
  ConverterModel().DissociateWorker(employeeId);
  // The reservation is cancelled first, so the promised goods and space are free again when the
  // behaviour hears that the worker is gone.
  StorageSub->ClearRecipeConversionTransfers(employeeId);
  BehaviourSub->OnWorkerUnassignedRecipeToProduce(employeeId);
}

// Saving

std::unique_ptr<zones::AmbervineZoneSaveModel> ConverterZoneController::GeneratePersistentModel()
    const {
  return std::make_unique<ConverterSaveModel>();
}

std::unique_ptr<zones::ZoneSaveModel> ConverterZoneController::SaveInternal() const {
  auto record = EmployeeZoneController::SaveInternal();
  // The cast is not checked: it relies on the record being the one that GeneratePersistentModel
  // makes.
  auto& saveModel = static_cast<ConverterSaveModel&>(*record);
  saveModel.inputItemToAmount = StorageSub->InputContainer->ToDictionary();
  saveModel.outputItemToAmount = StorageSub->OutputContainer->ToDictionary();
  saveModel.behaviour = BehaviourSub->GenerateSaveModel();
  saveModel.autoRestock = AutoRestockSub->GenerateSaveModel();
  return record;
}

void ConverterZoneController::LoadInternal(const zones::ZoneSaveModel& record) {
  EmployeeZoneController::LoadInternal(record);
  const auto* saveModel = dynamic_cast<const ConverterSaveModel*>(&record);
  // A record of another type leaves the goods, the behaviour and the restocking as they are.
  if (!saveModel) return;
  // The behaviour goes before the goods, since the capacities of the containers come from it.
  BehaviourSub->LoadSaveModel(saveModel->behaviour);
  StorageSub->InputContainer->Load(saveModel->inputItemToAmount);
  StorageSub->OutputContainer->Load(saveModel->outputItemToAmount);
  AutoRestockSub->LoadSaveModel(saveModel->autoRestock);
}

// Views

ConverterZoneView* ConverterZoneController::BuiltView() const {
  // Also null when the view is of another type, so callers need one check for both cases.
  return IsBuilt() ? dynamic_cast<ConverterZoneView*>(AmbervineView()) : nullptr;
}

void ConverterZoneController::RefreshZoneLogicInternal() {
  EmployeeZoneController::RefreshZoneLogicInternal();
  // This creates the widget if there is none yet, so it has to come before the visibility is set
  // below.
  RefreshInputStorageView();
  RefreshOutputStorageView();
  UpdateWorldUIVisibility();
}

void ConverterZoneController::RefreshInputStorageView() {
  ConverterZoneView* view = BuiltView();
  if (!view) return;
  StoredItems items;
  for (const AmbervineItemStaticModel* item : RecipesSub->AvailableIngredients()) {
    // Ingredients at zero are passed on too: that makes the icon on the station vanish and the
    // widget warn.
    items.push_back({item, StorageSub->GetIngredientItemAmount(item->Id)});
  }
  view->ShowIngredients(items);
}

void ConverterZoneController::RefreshOutputStorageView() {
  ConverterZoneView* view = BuiltView();
  if (!view) return;
  StoredItems items;
  for (const RecipeStaticModel* recipe : RecipesSub->AvailableRecipes()) {
    items.push_back({recipe->Item, StorageSub->GetOutputItemAmount(recipe->Item->Id)});
  }
  view->ShowProducts(items);
}

void ConverterZoneController::UpdateWorldUIVisibility() {
  if (ConverterZoneView* view = BuiltView()) {
    view->ShowWorldWidget(_toggleUI->IsConvertersUIVisible());
  }
}

void ConverterZoneController::PlayAnimation() {
  ConverterZoneView* view = BuiltView();
  if (!view) return;
  view->PlayCooking();
  view->ShowWork(true);
}

void ConverterZoneController::StopAnimation() {
  // Whoever ends must have lost his reservation before this is called, or he counts as cooking
  // himself. With two workers, one who still holds a reservation keeps the station at work.
  const bool isAnyoneCooking = std::ranges::any_of(GetWorkers(), [this](const auto* worker) {
    return StorageSub->HasRecipeConversion(*worker);
  });
  ConverterZoneView* view = BuiltView();
  if (view && !isAnyoneCooking) view->ShowWork(false);
}

// Slots

zones::SlotController* ConverterZoneController::PickUpSlot() const {
  return Slots->GetFreeSlotSafe(zones::eSlotType::PICKUP);
}

zones::SlotController* ConverterZoneController::WaiterPickUpSlot() const {
  return Slots->GetFreeSlotSafe(zones::eSlotType::WAITER_PICKUP);
}

}  // namespace ambervine::production
