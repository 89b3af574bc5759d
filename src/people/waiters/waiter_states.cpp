/*
 * Runs a waiter's work as states: one picks the next job, and others carry it out, the longer ones
 * as coroutines that walk, wait, act and then call Finish. What a job is about, such as the booked
 * seat, the slot to clean or the pending transfers, is kept on the waiter, so that the next state
 * finds it there. An order goes from reservation through pick-up to delivery in that way. The
 * world goes on while a coroutine waits, so seats, desks and clients are checked again afterwards.
 */
#include "people/waiters/waiter_states.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/behaviour/behaviour_fields.h"
#include "people/cleaning/cleaning_system.h"
#include "people/cleaning/wait_for_clean_command.h"
#include "people/clients/client_controller.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "people/orders/orders_system.h"
#include "people/waiters/waiter_controller.h"
#include "people/waiters/waiter_system.h"
#include "shell/utilities/scene_utils.h"
#include "tutorial/tutorial_ports.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/game/table_seats.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/storage/pending_transfer.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

// For states with no fields of their own to describe; one that has some needs the longer form, as
// WaiterChooseActionState does.
#define WAITER_STATE(T)                    \
  RECORD_DESCRIPTION(T) {                  \
    record.DerivesFrom<WaiterBaseState>(); \
  }
RECORD_DESCRIPTION(WaiterBaseState) {
  record.DerivesFrom<EmployeeGraphBaseState>();
}
DERIVED_RECORD_FIELDS(WaiterChooseActionState, WaiterBaseState, GO_IDLE, GO_ATTEND_HALL,
                      GO_ATTEND_TABLE, GO_ATTEND_ORDER, GO_CLEAN)
WAITER_STATE(WaiterHaveNeatState)
WAITER_STATE(WaiterAvailableState)
WAITER_STATE(WaiterPickUpState)
WAITER_STATE(WaiterDeliveryState)
WAITER_STATE(WaiterAttendTableState)
WAITER_STATE(WaiterAttendHallState)
WAITER_STATE(WaiterCleaningState)
WAITER_STATE(WaiterIdleState)
RECORD_DESCRIPTION(BaristaSpawnState) {
  record.DerivesFrom<EmployeeGraphBaseState>();
}

using shell::eCommandResult;
using zones::eZoneAttendingState;
using zones::TableZoneController;

namespace {

constexpr const char *kNeat = "NEAT", *kNoCleaning = "NO_CLEANING";

// Any value but 0 counts, a negative one too.
bool HasTrait(const WaiterController& waiter, const char* effectId) {
  return waiter.EmployeeModel().GetTraitValue(effectId) != 0;
}

/// How far the waiter has come with a client; also over when there is nothing about him any more.
bool IsOver(eZoneAttendingState state) {
  // NONE has to count as the end: a client whose entry has gone would otherwise keep the waiter in
  // his wait for ever.
  return state == eZoneAttendingState::FINISHED || state == eZoneAttendingState::CANCELED ||
         state == eZoneAttendingState::NONE;
}

}  // namespace

// For use while the state has a waiter. Where he may be gone already, as in
// WaiterIdleState::OnExit, PersonAs is asked directly and checked.
WaiterController& WaiterBaseState::Waiter() const {
  return *Ref<WaiterController>(PersonAs<WaiterController>());
}

Routine WaiterBaseState::MoveToSlot(Ref<zones::SlotController> slot) {
  if (!slot) co_return;
  auto command = _movement->MoveToSlot(Waiter(), *slot, true);
  co_await command->Execute();
  // The slot is looked at again because it may have gone during the walk; then he stays where he
  // is.
  if (command->Result() == eCommandResult::Success || !slot || !slot->View()) co_return;
  Waiter().Navigation->Teleport(slot->View()->Position(), slot->View()->Rotation());
  // Only the teleport needs this call here; after a successful walk the routine has already
  // returned.
  slot->OnPersonReachesSlot();
}

Routine WaiterBaseState::MoveTo(Vector3 position, Vector3 finalPosition, Quaternion finalRotation) {
  auto command = _movement->MoveToPosition(Waiter(), position, finalPosition, finalRotation, true);
  co_await command->Execute();
  if (command->Result() != eCommandResult::Success) {
    // He is put at the final place, not at the point that he was walking to first.
    Waiter().Navigation->Teleport(finalPosition, finalRotation);
  }
}

Routine WaiterBaseState::MoveToPoint(Ref<SceneObject> point) {
  if (!point) co_return;
  // Taken before the walk: if the point moves meanwhile, he still goes to where it was.
  const Transform place = point->World();
  co_await MoveTo(place.position, place.position, place.rotation);
}

Routine WaiterBaseState::DropTray() {
  auto command = _animations->DropTray(Waiter());
  co_await command->Execute();
}

Routine WaiterBaseState::ResetToIdle() {
  auto command = _animations->ResetToIdle(Waiter());
  co_await command->Execute();
}

zones::CounterZoneController* WaiterBaseState::FindCounterToAttend() const {
  return _zones->FindFirst<zones::CounterZoneController>([](const auto& counter) {
    return counter.IsBuilt() && counter.ArePeopleWaitingToBeAttended();
  });
}

bool WaiterBaseState::HasSomethingToClean() const {
  return !HasTrait(Waiter(), kNoCleaning) &&
         _zones->FindFirst<TableZoneController>(
             [](const auto& table) { return table.Cleaning->HasDirtyElementsUnassigned(); });
}

zones::CleanableAmbervineSlotController* WaiterBaseState::FindDirtySeatOfGuest() const {
  if (HasTrait(Waiter(), kNoCleaning)) return nullptr;
  for (const TableZoneController* table : _zones->FindBuiltZones<TableZoneController>()) {
    for (const std::string& id : table->Cleaning->GetFreeDirtyElementsIDs()) {
      auto* seat = table->Cleaning->GetCleanableSlot(id);
      // A dirty seat that isn't free has a guest on it, whose order WaiterSystem holds back until
      // the seat is clean.
      if (!seat->IsFree()) return seat;
    }
  }
  return nullptr;
}

bool WaiterBaseState::IsLocked(const char* flag) const {
  return _flags->HasFlag(flag);
}

// What next

void WaiterChooseActionState::OnEnter() {
  // The first branch that fits wins, so their order is the order of urgency. With a dirty table
  // and an order ready, a neat waiter gets GO_CLEAN and another GO_ATTEND_ORDER. What he already
  // carries goes before both, since a new reservation would empty his tray.
  const WaiterController& waiter = Waiter();
  const bool isNeat = HasTrait(waiter, kNeat);
  if (waiter.IsDeliveringOrder()) {
    SendEvent(GO_ATTEND_ORDER);
  } else if (isNeat && HasSomethingToClean()) {
    SendEvent(GO_CLEAN);
  } else if (_waiters->IsAnyOrderReadyToAttend(waiter)) {
    SendEvent(GO_ATTEND_ORDER);
  } else if (_clients->FindClientWaitingForWaiterInTable()) {
    SendEvent(GO_ATTEND_TABLE);
  } else if (FindDirtySeatOfGuest()) {
    // Comes after orders and waiting tables but before the counter. Other dirt waits until the
    // counter needs nobody, unless he is neat.
    SendEvent(GO_CLEAN);
  } else if (FindCounterToAttend()) {
    SendEvent(GO_ATTEND_HALL);
  } else if (!isNeat && HasSomethingToClean()) {
    SendEvent(GO_CLEAN);
  } else {
    SendEvent(GO_IDLE);
  }
}

void WaiterHaveNeatState::OnEnter() {
  const bool hasWork =
      HasTrait(Waiter(), kNeat) && _zones->FindFirst<TableZoneController>([](const auto& table) {
        return table.IsBuilt() && table.Cleaning->HasDirtyElementsUnassigned();
      });
  SendEvent(hasWork ? "YES" : "NO");
}

// Serving

void WaiterAvailableState::OnEnter() {
  WaiterController& waiter = Waiter();
  _waiters->ReserveProducts(waiter);
  // ReserveProducts returns nothing; whether it found an order shows only in the transfers that he
  // now has.
  if (waiter.IsDeliveringOrder()) {
    Finish();
  } else {
    SendEvent("FAIL");
  }
}

void WaiterPickUpState::OnEnter() {
  StartRoutine(Run());
}

Routine WaiterPickUpState::Run() {
  WaiterController& waiter = Waiter();
  co_await EndOfFrame();
  // False while he still has transfers, so an order in progress is kept: ReserveProducts would
  // clear his storage.
  if (_waiters->IsAnyOrderReadyToAttend(waiter)) _waiters->ReserveProducts(waiter);
  if (!waiter.IsDeliveringOrder()) co_return SendEvent("FAIL");

  Ref<zones::StorageContainer> lastOrigin;
  // Goes through a copy, as the waiter's own list may change while the routine waits.
  for (const auto& transfer : std::vector(waiter.PendingTransfers)) {
    if (transfer->Status() != zones::eTransferStatus::PickUpPending) continue;
    // What doesn't fit stays in the list as PickUpPending. Delivery skips it, and since the list
    // isn't empty he still counts as delivering and is sent for the rest on a later round.
    if (waiter.Storage->RawData.SharedFreeSpace() < 1) break;
    // Goods from the same place need one walk: with origins A, A and B, all picked up, he walks
    // twice. A transfer without a pick-up slot is taken from where he stands.
    if (transfer->PickupSlotInfo && (!lastOrigin || transfer->Origin != lastOrigin)) {
      const zones::SlotInfo& place = *transfer->PickupSlotInfo;
      auto tray = _animations->PickUpTray(waiter);
      co_await tray->Execute();
      co_await MoveTo(place.Position, place.FinalPosition, place.FinalRotation);
      co_await Seconds(0.5);
      auto play = _animations->PlayAnimation(waiter, place.AnimationName, true);
      co_await play->Execute();
    }
    if (!transfer->TryPickUp()) continue;
    _orders->WaiterPickUpOrderItem(waiter.Id(), transfer->ItemType);
    // Set only after a successful pick-up, so after a failed one he walks up again for the next
    // transfer, even from the same origin.
    lastOrigin = transfer->Origin;
  }
  std::erase_if(waiter.PendingTransfers, [](const auto& transfer) {
    return transfer->Status() == zones::eTransferStatus::Canceled;
  });
  // Everything was cancelled on the way: the order is given back, so that he is free for another.
  if (!waiter.IsDeliveringOrder()) _waiters->LeaveOrder(waiter);
  Finish();
}

void WaiterDeliveryState::OnEnter() {
  StartRoutine(Run());
}

void WaiterDeliveryState::Discard(zones::PendingTransfer& transfer) {
  // Cancelling is not enough by itself here: the goods are also taken off his tray, or they would
  // use up space for the next pick-up.
  transfer.Cancel();
  Waiter().Storage->RawData.SubtractAmount(transfer.ItemType, transfer.Amount());
}

Routine WaiterDeliveryState::Run() {
  WaiterController& waiter = Waiter();
  Ref<zones::StorageContainer> lastDestination;
  for (const auto& transfer : std::vector(waiter.PendingTransfers)) {
    if (transfer->Status() != zones::eTransferStatus::InTransit) continue;
    const auto canTakeIt = [&] {
      return transfer->Destination && transfer->Destination->IsAvailable();
    };
    // Checked before he sets out, to spare him a walk to a client who has gone.
    if (!canTakeIt()) {
      Discard(*transfer);
      continue;
    }
    // Several goods for one client are brought in one walk, to the place of the first. Without a
    // deliver slot they are handed over from where he stands.
    if (transfer->DeliverSlotInfo &&
        (!lastDestination || transfer->Destination != lastDestination)) {
      const zones::SlotInfo& place = *transfer->DeliverSlotInfo;
      co_await MoveTo(place.Position, place.FinalPosition, place.FinalRotation);
      co_await Until([this] { return !IsLocked("LOCK_WAITER_SERVE"); });
      // The client may have left during the walk or while the flag held the waiter back, so the
      // first check no longer counts.
      if (!canTakeIt()) {
        Discard(*transfer);
        continue;
      }
      auto play = _animations->PlayAnimation(waiter, place.AnimationName, true);
      co_await play->Execute();
    }
    if (transfer->TryDeliver()) {
      lastDestination = transfer->Destination;
    } else {
      Discard(*transfer);
    }
    _events->SendEvent("FoodReceived");
  }
  // Finished and cancelled transfers go; those still waiting for pick-up stay and keep the order
  // his.
  std::erase_if(waiter.PendingTransfers, [](const auto& transfer) {
    return transfer->Status() == zones::eTransferStatus::Canceled || transfer->Amount() == 0;
  });
  if (!waiter.IsDeliveringOrder()) {
    // Only with no transfer left may the tray be emptied; before that, it could hold goods still
    // to be brought.
    waiter.Storage->RawData.Clear(true);
    _waiters->LeaveOrder(waiter);
  }
  Finish();
}

// Taking orders

void WaiterAttendTableState::OnEnter() {
  StartRoutine(Run());
}

Routine WaiterAttendTableState::Run() {
  WaiterController& waiter = Waiter();
  if (ClientController* client = _clients->FindClientWaitingForWaiterInTable()) {
    // May be refused when another waiter has the seat. The booking he had before, if any, then
    // stays, and the lines below work with that one.
    waiter.SetSlotToAttend(*client->Blackboard.Table, *client->Blackboard.TableSlot);
  }
  const auto seat = waiter.SlotToAttend();
  const auto table = waiter.TableToAttend();
  if (!seat || !table) co_return Finish();
  // Remembered because the seat may change hands during the waits; the order must not be started
  // for somebody else.
  const int clientId = seat->ClientID();
  const Ref<zones::TableSeatSlotView> view = seat->SeatView();

  if (view) co_await MoveToPoint(view->WaiterTransform);
  seat->OnWaiterReachesSlot();
  // Also ends when the seat is gone or its client has changed, or he would stand there for good.
  co_await Until([&] { return !seat || seat->CanStartUsing() || seat->ClientID() != clientId; });
  co_await Until([this] { return !IsLocked("LOCK_TAKE_ORDER"); });
  if (seat && seat->ClientID() == clientId) {
    table->StartOrder(*seat);
    if (view) _animations->PlayAnimationNoWait(waiter, view->WaiterAttendingAnimation, true);
    co_await Until([&] { return !table || IsOver(table->Attending().GetCurrentState(clientId)); });
    _events->SendEvent("ClientOrderReceived");
  }
  // Reached with or without an order taken, so the pose and the booking are cleared either way.
  co_await ResetToIdle();
  waiter.OnSeatAttended();
  Finish();
}

// Receiving clients

void WaiterAttendHallState::OnEnter() {
  // Starts the count afresh, in case the same state object is entered again.
  _waitTime = 0;
  StartRoutine(Run());
}

// Time passes by calls, not by the clock: with a step of 0.02 s it would take about 250 calls to
// pass the 5 seconds. Another caller would make it run out sooner.
bool WaiterAttendHallState::IsTimeOut() {
  _waitTime += Clock::kFixedStep;
  return _waitTime > MAX_WAIT_TIME;
}

Routine WaiterAttendHallState::Run() {
  WaiterController& waiter = Waiter();
  co_await EndOfFrame();
  const Ref<zones::CounterZoneController> counter = FindCounterToAttend();
  const Ref<zones::CounterDeskZoneController> desk =
      counter ? counter->GetFirstFreeDeskForWaiter() : nullptr;
  if (!desk || !desk->WaiterSlot()) co_return Finish();
  const Ref<zones::SlotController> slot = desk->WaiterSlot();
  // He holds the slot from here, through the flag and the walk, so both ways out below have to
  // free it.
  waiter.Slot->LockSlot(*slot);
  co_await Until([this] { return !IsLocked("LOCK_HALL_WAITER_GO"); });
  co_await DropTray();
  co_await MoveToSlot(slot);
  if (slot) _animations->PlaySlotAnimationNoWait(waiter, *slot);
  // IsTimeOut stands last so that a step is counted only when nothing else has ended the wait.
  co_await Until([&] {
    return !desk || desk->ClientSlot()->CanStartUsing() || counter->Queue->Length() == 0 ||
           IsTimeOut();
  });
  co_await NextFrame();  // whoever has just left the line knows his desk by then
  // The count never goes down, so a wait that ran out still counts as run out here, even if a
  // client has come to the desk since.
  if (!desk || !desk->HasClient() || IsTimeOut()) {
    waiter.Slot->FreeCurrentSlot();
    co_return Finish();
  }
  const int clientId = desk->AssignedClientId();
  co_await Until([&] {
    return !desk || desk->ClientSlot()->CanStartUsing() || desk->AssignedClientId() != clientId;
  });
  co_await Until([this] { return !IsLocked("LOCK_HALL_ATT"); });
  // The desk may have been given to another client during the last two waits; then he leaves
  // without attending.
  if (desk && desk->AssignedClientId() == clientId) {
    desk->StartAttending();
    co_await Until([&] { return !desk || IsOver(desk->Attending().GetCurrentState(clientId)); });
    _events->SendEvent("ClientReceived");
  }
  waiter.Slot->FreeCurrentSlot();
  co_await ResetToIdle();
  Finish();
}

// Cleaning

void WaiterCleaningState::OnEnter() {
  if (HasTrait(Waiter(), kNoCleaning)) return Finish();
  StartRoutine(Run());
}

// A guest's seat goes first, then a random element of the first table that has a free dirty one.
// With none at all, nothing is booked.
void WaiterCleaningState::ChooseSlot() {
  if (auto* seat = FindDirtySeatOfGuest()) return Waiter().SetSlotToClean(*seat);
  for (TableZoneController* table : _zones->FindBuiltZones<TableZoneController>()) {
    const std::vector<std::string> dirty = table->Cleaning->GetFreeDirtyElementsIDs();
    // Pick needs something to choose from, so a table with nothing dirty is passed over.
    if (dirty.empty()) continue;
    const std::string& id = _random->Pick(dirty);
    return Waiter().SetSlotToClean(*table->Cleaning->GetCleanableSlot(id));
  }
}

Routine WaiterCleaningState::Run() {
  WaiterController& waiter = Waiter();
  ChooseSlot();
  const auto slot = waiter.SlotToClean();
  const Ref<zones::CleanableAmbervineSlotView> view = slot ? slot->CleanableView() : nullptr;
  const Ref<TableZoneController> table =
      slot ? dynamic_cast<TableZoneController*>(&slot->OwnerZone()) : nullptr;
  // Covers having no slot as well, since both are null then; the booking is dropped so that the
  // slot isn't kept from others.
  if (!view || !table) {
    waiter.RemoveSlotToClean();
    co_return Finish();
  }
  co_await MoveToPoint(view->CleaningAnimationPosition);
  co_await DropTray();
  co_await Until([this] { return !IsLocked("LOCK_CLEAN_TABLE"); });
  table->StartCleaning(slot->ID, waiter.AmbervineView()->Object());
  // Loops beside this routine while the command below waits for the cleaning to end, so it has to
  // be stopped by hand.
  RoutineHandle wiping = StartRoutine(shell::AnimatorUtils::PlayRandomStatesInLoop(
      waiter.AmbervineView()->Animator(), {view->CleaningAnimationID}, *_random));
  WaitForCleanCommand cleaned(*_cleaning, slot->ID);
  co_await cleaned.Execute();
  waiter.RemoveSlotToClean();
  wiping.Stop();
  co_await ResetToIdle();
  _events->SendEvent("TableCleaned");
  Finish();
}

// Standing about

void WaiterIdleState::OnEnter() {
  // Two routines run side by side, and either can end the state: one when he has stood long
  // enough, the other when there is work.
  _standing = StartRoutine(StandAbout());
  StartRoutine(LookForWork());
}

void WaiterIdleState::OnExit() {
  WaiterBaseState::OnExit();
  // LookForWork may stop the standing between locking and freeing the slot, so it is freed here
  // too. The waiter himself may be gone by now.
  if (auto* waiter = PersonAs<WaiterController>(); waiter && waiter->Slot) {
    waiter->Slot->FreeCurrentSlot();
  }
}

Routine WaiterIdleState::StandAbout() {
  WaiterController& waiter = Waiter();
  const std::string& zoneId = waiter.AssociatedZone->AssociatedZoneId();
  _lastSlot = _slots->FindFreeSlotOfTypeSafe(zoneId, zones::eSlotType::IDLE, _lastSlot.Get());
  if (!_lastSlot) {
    Log::Warning("No IDLE slots found in zone " + zoneId);
    // The pause keeps him from coming straight back and filling the log when a zone has no such
    // slot.
    co_await Seconds(2);
    co_return Finish();
  }
  waiter.Slot->LockSlot(*_lastSlot);
  co_await MoveToSlot(_lastSlot);
  co_await DropTray();
  auto play = _animations->PlaySlotAnimation(&waiter, _lastSlot.Get());
  co_await play->Execute();
  waiter.Slot->FreeCurrentSlot();
  Finish();
}

// Has to agree with WaiterChooseActionState: work known only here would send him out of idling and
// straight back, and work known only there would be noticed late.
bool WaiterIdleState::HasWork() const {
  const WaiterController& waiter = Waiter();
  return _clients->FindClientWaitingForWaiterInTable() || FindCounterToAttend() ||
         waiter.IsDeliveringOrder() || _waiters->IsAnyOrderReadyToAttend(waiter) ||
         HasSomethingToClean();
}

Routine WaiterIdleState::LookForWork() {
  while (!HasWork()) co_await Seconds(1);
  // Stopped first, so that it can't start another animation or finish the state during the reset.
  _standing.Stop();
  co_await ResetToIdle();
  Finish();
}

// Only logs, with -1 for a missing person; it sends no event and doesn't finish.
void BaristaSpawnState::OnEnter() {
  Log::Error("could not assign any desk to barista with id = " +
             std::to_string(Person() ? Person()->Id() : -1));
}

}  // namespace ambervine::people
