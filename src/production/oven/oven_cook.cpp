/*
 * Runs the oven cook's behaviour as three states that hand over through events. Idle looks for
 * work and sends START_PROCESS when the oven has its ingredients, or RESUPPLY when the warehouse
 * can supply something it lacks. Operating walks to a process slot and marks the oven as attended
 * until the state is left. Resupply reserves transfers, picks them up at the warehouse, delivers
 * them to the oven and sends IDLE. The states lock slots as the cook walks and free the current
 * one on exit, so that it doesn't stay taken.
 */
#include "production/oven/oven_cook.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/storage_container.h"
#include "zones/storage/transfer_use_cases.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

using zones::eSlotType;

RECORD_DESCRIPTION(OvenCookBaseState) {
  record.DerivesFrom<people::EmployeeGraphBaseState>();
}
DERIVED_RECORD_FIELDS(OvenCookIdleState, OvenCookBaseState)
DERIVED_RECORD_FIELDS(OvenCookOperateMachine, OvenCookBaseState)
DERIVED_RECORD_FIELDS(OvenCookResupplyState, OvenCookBaseState)

void OvenCookController::OnContainerChanged(zones::StorageContainer& container) {
  // The carrying pose follows the storage: the flag is on while the cook holds anything. The base
  // class is told first, even when there is no view to animate.
  DeliveryManController::OnContainerChanged(container);
  if (!BaseView() || !BaseView()->Animator()) return;
  BaseView()->Animator()->SetBool("concaja", !Storage->RawData.IsEmpty());
}

OvenZoneController* OvenCookBaseState::OvenZone() const {
  return _oven->Oven();
}

zones::WarehouseController* OvenCookBaseState::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

// The lesser of what the oven lacks and what can be moved from warehouse to cook to oven. If 5 are
// missing and 3 can be moved, it is 3. The oven must exist here, so callers check for it first.
int OvenCookBaseState::GetAmountToFetch(const IngredientStaticModel& missing) const {
  const zones::WarehouseController* warehouse = Warehouse();
  if (!warehouse) return 0;
  return std::min(missing.Amount, zones::TransferUseCases::GetMaxTransferAmount(
                                      *warehouse->Storage, *Cook()->Storage,
                                      *OvenZone()->InputStorage, missing.ItemId()));
}

// Idle

void OvenCookIdleState::OnEnter() {
  if (!Cook()) return;
  // Whatever the cook still carries is dropped, so each new job begins with empty hands.
  Cook()->Storage->Clear();
  // With work at hand on entry, neither the stroll nor the search is started.
  if (CheckForJob()) return;
  StartRoutine(Stroll());
  StartRoutine(SearchForJob());
}

// Baking comes before fetching: the warehouse is looked at only when the oven's ingredients don't
// suffice. One ingredient with at least one unit to fetch is enough for a trip.
bool OvenCookIdleState::CheckForJob() {
  if (!OvenZone()) return false;
  if (OvenZone()->HasEnoughIngredients()) {
    SendEvent("START_PROCESS");
  } else if (std::ranges::any_of(OvenZone()->MissingIngredients(), [this](const auto& missing) {
               return GetAmountToFetch(missing) > 0;
             })) {
    SendEvent("RESUPPLY");
  } else {
    return false;
  }
  return true;
}

Routine OvenCookIdleState::SearchForJob() {
  constexpr double kInterval = 0.5;  // seconds
  while (true) {
    co_await Seconds(kInterval);
    CheckForJob();
  }
}

Routine OvenCookIdleState::Stroll() {
  constexpr double kRetry = 2;  // seconds
  people::DeliveryManController& cook = *Cook();
  while (true) {
    auto* slot = _slots->FindFreeSlotOfType(cook.AssociatedZone->AssociatedZoneId(),
                                            eSlotType::IDLE, _lastSlot.Get());
    // Stored even when null, so after a failed search the next one starts without a last slot.
    _lastSlot = slot;
    if (!slot) {
      Log::Info("Could not find any free slot of type = IDLE. Retrying in 2 seconds");
      co_await Seconds(kRetry);
      continue;
    }
    cook.Slot->LockSlot(*slot);
    auto walk = _movement->MoveToSlotAndAnimate(cook, *slot, true, false);
    co_await walk->Execute();
    // Gives up at least a frame per round, so that walks which end at once can't keep the loop
    // spinning within one frame.
    co_await NextFrame();
  }
}

void OvenCookIdleState::OnExit() {
  OvenCookBaseState::OnExit();
  if (Cook()) Cook()->Slot->FreeCurrentSlot();
  _lastSlot = nullptr;
}

// Operating

void OvenCookOperateMachine::OnEnter() {
  if (Cook() && OvenZone()) StartRoutine(Operate());
}

Routine OvenCookOperateMachine::Operate() {
  people::DeliveryManController& cook = *Cook();
  // Held as Ref because the oven or the slot may go away during the walk; both are tested again
  // after it.
  Ref<OvenZoneController> oven = OvenZone();
  Ref<zones::SlotController> slot =
      oven->Slots->GetRandomSlot([](const zones::SlotController& each) {
        return each.IsFree() && each.Type() == static_cast<int>(eSlotType::PROCESS);
      });
  if (!slot) co_return;
  cook.Slot->LockSlot(*slot);
  auto walk = _movement->MoveToSlot(cook, *slot, true);
  co_await walk->Execute();
  if (!oven || !slot) co_return;
  // Set on arrival, not on entry, so the oven doesn't count as attended while the cook is still on
  // the way.
  oven->OvenModel().HasOperator = true;
  _animation->PlaySlotAnimationNoWait(cook, *slot);
}

void OvenCookOperateMachine::OnExit() {
  OvenCookBaseState::OnExit();
  if (!Cook()) return;
  Cook()->Slot->FreeCurrentSlot();
  // Cleared even if the cook never reached the slot.
  if (OvenZone()) OvenZone()->OvenModel().HasOperator = false;
}

// Resupply

void OvenCookResupplyState::OnEnter() {
  if (Cook() && OvenZone()) StartRoutine(Resupply());
}

void OvenCookResupplyState::Reserve() {
  for (const IngredientStaticModel& missing : OvenZone()->MissingIngredients()) {
    const int amount = GetAmountToFetch(missing);
    // This also covers a lacking warehouse: the amount is 0 then, so Warehouse() isn't
    // dereferenced below.
    if (amount < 1) continue;
    _transfers.push_back(zones::TransferUseCases::ReserveTransfer(
        *Warehouse()->Storage, *Cook()->Storage, *OvenZone()->InputStorage, missing.ItemId(),
        amount));
  }
  if (_transfers.empty()) {
    Log::Error("#OVEN# no ingredients to pick up, something went wrong");
  }
}

// Everything is reserved before the first step, then carried in one trip. Each leg is walked only
// while transfers remain, and IDLE is sent in the end even if nothing could be brought.
Routine OvenCookResupplyState::Resupply() {
  Reserve();
  if (!_transfers.empty()) {
    co_await GoTo(Warehouse()->Model().id, eSlotType::PICKUP);
    // Only what was really picked up goes on to the oven. If nothing was, the second walk is
    // skipped.
    std::erase_if(_transfers, [](const auto& transfer) { return !transfer->TryPickUp(); });
  }
  // The oven is looked up again, as it may have gone during the first walk. The transfers then
  // stay in the list for OnExit to cancel.
  if (!_transfers.empty() && OvenZone()) {
    co_await GoTo(OvenZone()->Model().id, eSlotType::DELIVER);
    for (const auto& transfer : _transfers) transfer->TryDeliver();
    // Emptied so that OnExit doesn't cancel transfers that have already been handed to TryDeliver.
    _transfers.clear();
  }
  SendEvent("IDLE");
}

// The id is taken by value, so the coroutine owns its copy while it is suspended. Without a slot
// the cook stays put and Resupply carries on.
Routine OvenCookResupplyState::GoTo(std::string zoneId, eSlotType type) {
  people::DeliveryManController& cook = *Cook();
  auto* slot = _slots->FindFreeSlotOfTypeSafe(zoneId, type, nullptr);
  if (!slot) co_return;
  // The search may return an occupied slot; the cook walks there all the same, but without locking
  // it.
  if (slot->IsFree()) cook.Slot->LockSlot(*slot);
  auto walk = _movement->MoveToSlot(cook, *slot, true);
  co_await walk->Execute();
}

void OvenCookResupplyState::OnExit() {
  OvenCookBaseState::OnExit();
  // When the state is left in mid-trip, this gives up the transfers still pending.
  for (const auto& transfer : _transfers) transfer->Cancel();
  _transfers.clear();
  if (Cook()) Cook()->Slot->FreeCurrentSlot();
}

}  // namespace ambervine::production
