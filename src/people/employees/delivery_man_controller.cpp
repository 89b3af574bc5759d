/*
 * Gives an employee a storage for goods to carry, shows these goods and sets the walking speed. A
 * change in the storage arrives at OnContainerChanged, which redraws the load and works out the
 * speed again, because a loaded person has another base speed. The storage is made on
 * initialization, emptied when the person leaves the world and dropped on disposal.
 */
#include "people/employees/delivery_man_controller.h"

#include <cmath>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/scenery/person_figure.h"
#include "people/employees/employees_services.h"
#include "people/game/ambervine_people_view.h"
#include "shell/walk/unit_walk_controller.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/storage_items_view.h"
#include "zones/storage/transfer_container_system.h"

namespace ambervine::people {

DeliveryManController::DeliveryManController(std::unique_ptr<PeopleModel> model)
    : EmployeeController(std::move(model)) {}
DeliveryManController::~DeliveryManController() = default;

void DeliveryManController::InitializeInternal() {
  EmployeeController::InitializeInternal();
  Storage = _transferContainerSystem->Create(zones::eStorageContainerType::Input, *this, this);
}

void DeliveryManController::DisposeInternal() {
  // The view was given the storage by SetData, so it goes back to the pool before the storage is
  // dropped. The base class comes last, the reverse of InitializeInternal.
  DespawnStorageView();
  CancelPendingTransfers();
  CurrentDelivery = nullptr;
  Storage = nullptr;
  EmployeeController::DisposeInternal();
}

void DeliveryManController::SpawnInWorldInternal() {
  EmployeeController::SpawnInWorldInternal();
  UpdateMovementSpeed();
  // The speed of coworkers takes in the traits of those they work with, so theirs is worked out
  // again here and when someone leaves the zone.
  if (AssociatedZone->HasZone()) UpdateCoworkersMovementSpeed();
}

void DeliveryManController::DespawnFromWorldInternal() {
  DespawnStorageView();
  // The view is already gone by now; a refresh set off by the clearing finds the storage empty and
  // doesn't spawn another.
  if (Storage) Storage->Clear();
  CancelPendingTransfers();
  CurrentDelivery = nullptr;
  EmployeeController::DespawnFromWorldInternal();
}

void DeliveryManController::CancelPendingTransfers() {
  // The list is emptied before the first Cancel, so a transfer that reaches back into it can't
  // upset the loop.
  for (const auto& transfer : std::exchange(PendingTransfers, {})) transfer->Cancel();
}

void DeliveryManController::Refresh() {
  RefreshStorageView();
  UpdateMovementSpeed();
}

void DeliveryManController::UpdateMovementSpeed() {
  AmbervinePeopleView* view = AmbervineView();
  if (!view) return;
  const people::EmployeeModel& model = EmployeeModel();
  // The bonuses are added up, not multiplied with one another: 0.1 from the service and 0.2 from a
  // trait make 1.3. With a base speed of 2 the person then walks at 2.6.
  float factor = 1 + _bonusesService->GetMovementSpeedBonus(*this) +
                 model.GetTraitValue("MODIFY_WORK_SPEED") +
                 model.GetTraitValue("MODIFY_MOVEMENT_SPEED") +
                 GetCoworkersTraitBonus("MODIFY_COWORKER_SPEED");
  bool isLoaded = Storage && !Storage->RawData.IsEmpty();
  // Counts only with something in the storage, which is why each change of the load has to lead
  // back here.
  if (isLoaded) factor += model.GetTraitValue("MODIFY_CARRY_SPEED");
  float speed = factor * (isLoaded ? Attributes->MovementSpeedLoad() : Attributes->MovementSpeed());
  if (speed != view->Speed()) view->Walk()->ApplyNewSpeed(speed);
  // The animator gets the factor and not the speed, so the lower or higher base speed of a loaded
  // person doesn't alter the pace of the animation, while bonuses do.
  if (auto animator = view->Animator()) animator->SetSpeed(factor);
}

void DeliveryManController::UpdateCoworkersMovementSpeed() {
  for (EmployeeController* coworker : GetCoworkers()) coworker->UpdateMovementSpeed();
}

void DeliveryManController::OnEmployeeFreeFromZone(const std::string& zoneId) {
  EmployeeController::OnEmployeeFreeFromZone(zoneId);
  UpdateCoworkersMovementSpeed();
}

// The storage

zones::StorageOwnership DeliveryManController::Ownership() const {
  return {std::to_string(Id()), zones::StorageOwnership::PEOPLE};
}

int DeliveryManController::GetGlobalStorageCapacity() const {
  // The bonus in units is added before the trait scales the sum: (4 + 1) * 1.25 = 6.25, which is
  // rounded to 6.
  auto units = static_cast<float>(GetBaseGlobalStorageCapacity() +
                                  _bonusesService->GetCarryCapacityBonus(*this));
  return static_cast<int>(
      std::nearbyint(units * (1 + EmployeeModel().GetTraitValue("MODIFY_CARRY_CAPACITY"))));
}

int DeliveryManController::GetStorageCapacity(const std::string&,
                                              const zones::StorageContainer&) const {
  // Neither argument matters: the same limit holds whatever is asked about.
  return GetGlobalStorageCapacity();
}

Ref<SceneObject> DeliveryManController::GetStorageBindingPoint(
    const zones::StorageContainer&) const {
  return AmbervineView() ? AmbervineView()->AlertsPivot() : nullptr;
}

void DeliveryManController::OnContainerChanged(zones::StorageContainer&) {
  Refresh();
}

void DeliveryManController::ShowCarriedItems() {
  AmbervinePeopleView* view = AmbervineView();
  auto figure = view && view->BodyInstance() ? view->BodyInstance()->Get<PersonFigure>() : nullptr;
  if (!figure) return;
  // Cleared before the storage is looked at, so that the figure has empty hands when there is
  // none.
  figure->carried.clear();
  if (Storage) figure->carried = _heldItems.InSight(Storage->RawData, MostInSight());
}

void DeliveryManController::RefreshStorageView() {
  ShowCarriedItems();
  if (!Storage || Storage->RawData.IsEmpty()) {
    // The view is only hidden, not given back, and serves again for the next load.
    if (_storageView) _storageView->Hide();
    return;
  }
  // SetData runs only for a newly spawned view, so the container type of the destination is the
  // one known at that moment. Without a body in the world nothing is spawned.
  if (!_storageView && BaseView()) {
    _storageView = _storageViewsPool->Spawn();
    if (_storageView && CurrentDelivery && CurrentDelivery->Destination) {
      _storageView->SetData(*Storage, CurrentDelivery->Destination->ContainerType);
    } else if (_storageView) {
      _storageView->SetData(*Storage);
    }
  }
  // Still null when the person has no view or the pool gave none.
  if (!_storageView) return;
  _storageView->Show();
  _storageView->Refresh();
}

void DeliveryManController::DespawnStorageView() {
  // The member is null before the pool gets the view, so a second call does nothing.
  if (auto view = std::exchange(_storageView, nullptr)) _storageViewsPool->Despawn(view);
}

}  // namespace ambervine::people
