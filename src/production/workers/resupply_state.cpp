/*
 * Makes a trip for the worker's lists: it goes from source to source, picks up unit by unit, and
 * brings the load to the station's input. Each unit is a transfer that is reserved and picked up
 * in TryTake, kept in _transfers, and delivered at the end or cancelled in OnExit. If a round
 * yields nothing and an ingredient is missing, the worker waits and then tries a new round. Since
 * a helper routine may finish the state, its caller has to check IsFinished after waiting for it.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_states.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_use_cases.h"
#include "zones/warehouse/warehouse_controller.h"

namespace ambervine::production {

using zones::eSlotType;

DERIVED_RECORD_FIELDS(ConverterWorkerResupplyState, ConverterWorkerBaseState)

void ConverterWorkerResupplyState::OnEnter() {
  _transfers.clear();
  _hasStolen = false;
  if (!ConverterWorker()) return Finish();
  StartRoutine(Resupply());
}

Routine ConverterWorkerResupplyState::Resupply() {
  ConverterWorkerController& worker = *ConverterWorker();
  while (true) {
    co_await CollectResources();
    if (IsFinished()) co_return;
    // Whoever carries anything goes back with it, even if something is missing; he waits only with
    // empty hands.
    if (_missingItemId.empty() || !worker.Storage->RawData.IsEmpty()) break;
    co_await WaitForIngredients();
    if (IsFinished()) co_return;
  }
  // The load now counts as carried. If the lists stayed, the station's workers would count the
  // same units twice and fetch too little.
  worker.ResupplyList.clear();
  worker.RestockList.clear();
  worker.Slot->FreeCurrentSlot();
  co_await GoBackAndDeliver();
}

Routine ConverterWorkerResupplyState::CollectResources() {
  ConverterWorkerController& worker = *ConverterWorker();
  auto reset = _animation->ResetToIdle(worker);
  co_await reset->Execute();
  worker.HideAlertView();
  worker.WorkerModel().MissingItemId.clear();
  _missingItemId.clear();

  std::vector<std::string> wanted = worker.ResupplyList;
  // Recipe ingredients come first, so restocking gets only the space that is left.
  wanted.insert(wanted.end(), worker.RestockList.begin(), worker.RestockList.end());
  const zones::StorageContainer* last = nullptr;
  for (const std::string& itemId : wanted) {
    auto [zone, container] = worker.GetZoneAndContainerForItemId(itemId);
    if (!container) Log::Error("Error: No storage found.");
    bool isEssential = std::ranges::count(worker.ResupplyList, itemId) > 0;
    if (container && zone->IsBuilt()) {
      // Checked again after the walk, since the storage may be gone by then.
      Ref<zones::StorageContainer> storage = *container;
      // Entries in a row from the same storage share one walk.
      if (container != last) {
        // An essential item is worth the walk even when there is none, because the worker waits
        // there; one for the stock is not.
        if (!isEssential && worker.GetAvailableAmountAtSource(itemId) < 1) continue;
        co_await GoToPickUpZone(zone->Model().id);
        if (IsFinished()) co_return;
        auto pickUp = _animation->PickupBox(worker);
        co_await pickUp->Execute();
        last = container;
      }
      if (storage && TryTake(*storage, itemId)) {
        if (worker.Storage->RawData.SharedFreeSpace() <= 0) break;
        continue;
      }
    }
    // A later miss replaces an earlier one. With two units wanted and one there, the first is
    // taken and the second still marks the item as missing.
    if (isEssential) _missingItemId = itemId;
  }
}

bool ConverterWorkerResupplyState::TryTake(zones::StorageContainer& storage,
                                           const std::string& itemId) {
  ConverterWorkerController& worker = *ConverterWorker();
  ConverterZoneController* converter = worker.AssociatedConverterZone();
  if (!converter || storage.TransferOps.GetAvailableItemAmount(itemId) < 1) return false;
  auto transfer = zones::TransferUseCases::ReserveTransfer(
      storage, *worker.Storage, *converter->StorageSub->InputContainer, itemId, 1);
  if (!transfer->TryPickUp()) return false;
  _transfers.push_back(std::move(transfer));

  zones::WarehouseController* warehouse = worker.Warehouse();
  // At most one theft for each time the state is entered, and only after something was taken from
  // the warehouse.
  if (warehouse && &storage == warehouse->Storage.get() && !_hasStolen &&
      worker.EmployeeModel().HasAnyTraitWithEffect("THIEF")) {
    warehouse->RemoveRandomItem(1);
    _hasStolen = true;
  }
  return true;
}

Routine ConverterWorkerResupplyState::GoToPickUpZone(std::string zoneId) {
  ConverterWorkerController& worker = *ConverterWorker();
  auto* slot = _slots->FindFreeSlotOfTypeSafe(zoneId, eSlotType::PICKUP, nullptr);
  if (!slot) {
    Log::Error("could not find any free slot of type = PICKUP in zone with id = " + zoneId);
    Finish();
    co_return;
  }
  worker.Slot->LockSlot(*slot);
  auto walk = _movement->MoveToSlot(worker, *slot, true);
  co_await walk->Execute();
}

/// Until it can take something of what is needed by then. It finishes when the station can go on
/// without it.
Routine ConverterWorkerResupplyState::WaitForIngredients() {
  constexpr double kInterval = 1;  // seconds
  ConverterWorkerController& worker = *ConverterWorker();
  worker.ShowAlertViewWithCustomIcon(_missingItemId);
  worker.WorkerModel().MissingItemId = _missingItemId;
  while (true) {
    co_await Seconds(kInterval);
    // Someone else may have brought what was missing, so producing goes before fetching.
    if (worker.ShouldProduce()) co_return Finish();
    // Needs change during the wait, so the lists are made anew; returning without Finish lets
    // Resupply start another round.
    worker.GenerateIngredientsResupplyList();
    auto isThere = [&](const std::string& itemId) {
      return worker.GetAvailableAmountAtSource(itemId) > 0;
    };
    if (std::ranges::any_of(worker.ResupplyList, isThere) ||
        std::ranges::any_of(worker.RestockList, isThere)) {
      co_return;
    }
    if (worker.ResupplyList.empty()) co_return Finish();
  }
}

/// What the station has no space for is lost.
Routine ConverterWorkerResupplyState::GoBackAndDeliver() {
  ConverterWorkerController& worker = *ConverterWorker();
  ConverterZoneController* converter = worker.AssociatedConverterZone();
  if (!_transfers.empty() && converter) {
    auto* slot = _slots->FindFreeSlotOfTypeSafe(converter->ZoneId(), eSlotType::DELIVER, nullptr);
    // Without a slot the worker delivers from where he stands.
    if (slot) {
      auto walk = _movement->MoveToSlot(worker, *slot, true);
      co_await walk->Execute();
    }
    auto drop = _animation->DropBox(worker);
    co_await drop->Execute();
    for (const auto& transfer : _transfers) transfer->TryDeliver();
    // Emptied so that OnExit does not cancel what was delivered.
    _transfers.clear();
  }
  worker.ResupplyList.clear();
  worker.Storage->Clear();
  Finish();
}

void ConverterWorkerResupplyState::OnExit() {
  ConverterWorkerBaseState::OnExit();
  // Transfers are left here only when the trip ended without a delivery.
  for (const auto& transfer : _transfers) transfer->Cancel();
  _transfers.clear();
  ConverterWorkerController* worker = ConverterWorker();
  if (!worker) return;
  worker->HideAlertView();
  worker->WorkerModel().MissingItemId.clear();
  worker->Slot->FreeCurrentSlot();
  // Who is called away leaves his load behind.
  if (worker->Storage) worker->Storage->Clear();
  _animation->DropBoxNoWait(*worker);
}

}  // namespace ambervine::production
