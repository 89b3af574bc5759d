/*
 * Runs the oven as a zone of the city: it collects ingredients, bakes the active offer as a timed
 * job and reports the end to OvenSystem. Tick drives it, trying at intervals to start a job and
 * pausing or resuming a running one as the cook leaves or returns. The recipe and its state belong
 * to OvenSystem; the zone owns the input storage and the job, and saves both. InputStorage exists
 * between Initialize and Dispose, so loading, saving and the ingredient queries belong in that
 * span.
 */
#include "production/oven/oven_zone.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "production/oven/oven_services.h"
#include "production/oven/oven_system.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_job.h"
#include "zones/storage/transfer_container_system.h"

namespace ambervine::production {

// Stored saves know it by this name.
RECORD_DESCRIPTION(OvenZoneSaveModel) {
  record
      .Name(
          "Brenvale.Ambervine.Domains.Oven.Common.OvenZoneSaveModel, "
          "Brenvale.Ambervine.Domains.Oven.Common")
      .DerivesFrom<zones::EmployeeZoneSaveModel>();
  ADD_RECORD_FIELDS(OvenZoneSaveModel, ingredients)
}

OvenZoneController::OvenZoneController(std::unique_ptr<zones::ZoneModel> model)
    : EmployeeZoneController(std::move(model)) {}
OvenZoneController::~OvenZoneController() = default;

void OvenZoneController::Initialize() {
  EmployeeZoneController::Initialize();
  // The zone passes itself twice because it is both the data provider, which sets the capacity,
  // and the listener for changes.
  InputStorage = _containers->Create(zones::eStorageContainerType::Input, *this, this);
  _isProducing = true;
}

void OvenZoneController::Dispose() {
  // The storage refers back to this zone, so it goes before the base class is taken down, in the
  // reverse order of Initialize.
  InputStorage.reset();
  EmployeeZoneController::Dispose();
}

// Baking

void OvenZoneController::Tick(float deltaTime) {
  EmployeeZoneController::Tick(deltaTime);
  if (!IsBuilt()) return;
  if (Job->HasJob()) {
    bool hasOperator = OvenModel().HasOperator;
    // Both tests compare with the present state, so Resume and Pause are called on a change and
    // not at each tick.
    if (hasOperator && Job->IsPaused()) Job->Resume();
    if (!hasOperator && !Job->IsPaused()) Job->Pause();
    return;
  }
  // Counts down just while there is no job. With ticks of 0.2 seconds and 0.5 to wait, the rest
  // goes 0.3, 0.1, -0.1, and the third tick tries.
  _timeUntilNextTry -= deltaTime;
  if (_timeUntilNextTry <= 0) TryStartProducing();
}

void OvenZoneController::TryStartProducing() {
  _timeUntilNextTry = kRetryInterval;
  // HasEnoughIngredients also requires a producing recipe, which is why ActiveRecipe() can be
  // dereferenced below without a null check.
  _isProducing = HasEnoughIngredients() && OvenModel().HasOperator;
  if (!_isProducing) return;
  constexpr float kInstant = 0.1f;  // seconds
  // IsInstantJob is a roll of chance, so it is asked once per job, here, after the checks. Asking
  // it at each failed try would roll again and again.
  Job->CreateJob({.Listener = *this,
                  .Duration = _bonuses->IsInstantJob()
                                  ? kInstant
                                  : _oven->ActiveRecipe()->ProduceDurationUnscaled(),
                  .BindingPoint = AmbervineView() ? &AmbervineView()->Object() : nullptr,
                  .Type = "none",
                  .SpeedFactor = _bonuses->CreateSpeedFactor(*this)})
      ->Start();
}

void OvenZoneController::OnRecipeSet() {
  // A job left over would belong to an earlier choice, so it is cancelled before the new offer may
  // start its own.
  if (Job->HasJob()) {
    Log::Error("#OVEN# oven should not be producing when assigning a new product");
    Job->CancelJob();
  }
  TryStartProducing();
}

void OvenZoneController::OnJobFinished(zones::TimedJobController& job) {
  EmployeeZoneController::OnJobFinished(job);
  // The ingredients stay stored while baking and go at the end, including any surplus. They are
  // cleared before FinishCurrentRecipe, because that can call RefreshZoneLogic on this same zone.
  InputStorage->RawData.Clear(true);
  _oven->FinishCurrentRecipe();
}

// Ingredients

bool OvenZoneController::HasProducingRecipe() const {
  const OvenRecipeModel* recipe = _oven->ActiveRecipe();
  // A finished offer waiting for the counter is still the active one; the state test keeps it from
  // asking for ingredients again.
  return recipe && recipe->State == eOvenRecipeState::PRODUCING;
}

std::vector<IngredientStaticModel> OvenZoneController::MissingIngredients() const {
  // An empty list here means that nothing is to be baked, not that everything is there.
  // HasEnoughIngredients tests HasProducingRecipe separately for that reason.
  if (!HasProducingRecipe()) return {};
  auto stored = [this](const IngredientStaticModel& each) {
    return InputStorage->RawData.GetItemAmount(each.ItemId());
  };
  // A copy of its own, since the amounts are overwritten below and the recipe must keep its
  // values.
  std::vector<IngredientStaticModel> missing = _oven->ActiveRecipe()->Ingredients();
  // Must run before the amounts are overwritten, as the key uses those of the recipe. An item with
  // nothing stored has the key 0, and equal keys keep the recipe's order.
  std::ranges::stable_sort(missing, {},
                           [&](const auto& each) { return each.Amount * stored(each); });
  for (IngredientStaticModel& each : missing) {
    // With 5 in the recipe, a bonus of -1 and 3 stored, 4 - 3 leaves 1 missing. With 4 or more
    // stored the result is 0 or less, and the entry is erased below.
    each.Amount = GetIngredientAmountRequired(each.ItemId()) - stored(each);
  }
  std::erase_if(missing, [](const auto& each) { return each.Amount < 1; });
  return missing;
}

int OvenZoneController::GetIngredientAmountRequired(const std::string& itemId) const {
  if (const OvenRecipeModel* recipe = _oven->ActiveRecipe()) {
    for (const IngredientStaticModel& ingredient : recipe->Ingredients()) {
      if (ingredient.ItemId() != itemId) continue;
      // Bonuses never make an ingredient free: an amount of 2 with a bonus of -3 would be -1 and
      // becomes 1.
      return std::max(1, ingredient.Amount + GetLessIngredientsBonus());
    }
  }
  Log::Error("#OVEN# could not find ingredient with categoryId = " + itemId);
  return kCapacity;
}

int OvenZoneController::GetLessIngredientsBonus() const {
  return _bonuses->GetLessIngredientsBonus();
}

zones::StorageOwnership OvenZoneController::Ownership() const {
  return {Model().id, zones::StorageOwnership::ZONE};
}

Ref<SceneObject> OvenZoneController::GetStorageBindingPoint(const zones::StorageContainer&) const {
  return AmbervineView() ? AmbervineView()->alertsPivot : nullptr;
}

void OvenZoneController::OnContainerChanged(zones::StorageContainer&) {
  _events->OnOvenInputStorageUpdated();
}

// The cook

void OvenZoneController::OnEmployeeAssignedToZone(int employeeId) {
  EmployeeZoneController::OnEmployeeAssignedToZone(employeeId);
  // Being assigned is not yet standing at the oven, so HasOperator is left alone. GetSpeedFactor
  // finds the cook by this id.
  OvenModel().WorkerId = employeeId;
}

void OvenZoneController::OnEmployeeFreeFromZone(int employeeId) {
  EmployeeZoneController::OnEmployeeFreeFromZone(employeeId);
  OvenModel().WorkerId = -1;
  // Without this a running job would go on with nobody there; the next Tick now pauses it.
  OvenModel().HasOperator = false;
}

// Saving

std::unique_ptr<zones::AmbervineZoneSaveModel> OvenZoneController::GeneratePersistentModel() const {
  return std::make_unique<OvenZoneSaveModel>();
}

std::unique_ptr<zones::ZoneSaveModel> OvenZoneController::SaveInternal() const {
  auto record = EmployeeZoneController::SaveInternal();
  // The static_cast holds because the record is expected to be the type that
  // GeneratePersistentModel makes. The two must be changed together.
  static_cast<OvenZoneSaveModel&>(*record).ingredients = InputStorage->ToDictionary();
  return record;
}

void OvenZoneController::LoadInternal(const zones::ZoneSaveModel& record) {
  EmployeeZoneController::LoadInternal(record);
  // A record of another kind leaves the storage and the job untouched.
  if (const auto* saveModel = dynamic_cast<const OvenZoneSaveModel*>(&record)) {
    InputStorage->Load(saveModel->ingredients);
    if (saveModel->timedJob) {
      // Duration and type come from the save and are not worked out again, so chance is not rolled
      // a second time. Listener, binding point and speed factor belong to the living zone and are
      // supplied anew.
      Job->Load(saveModel->timedJob.get(),
                {.Listener = *this,
                 .Duration = saveModel->timedJob->duration,
                 .BindingPoint = AmbervineView() ? &AmbervineView()->Object() : nullptr,
                 .Type = saveModel->timedJob->type,
                 .SpeedFactor = _bonuses->CreateSpeedFactor(*this)});
      _isProducing = true;
    }
  }
  // A loaded job waits for its cook: HasOperator starts as false, and Tick resumes the job once it
  // is set.
  Job->Pause();
}

}  // namespace ambervine::production
