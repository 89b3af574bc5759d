/*
 * Takes a farmer's load to the warehouse and waits there with whatever doesn't fit. OnEnter needs
 * a load, a warehouse and a DELIVER slot, and sends IDLE at once if one is missing. Otherwise
 * Deliver picks up the box, walks to the slot, calls DeliverItems until the storage is empty,
 * drops the box and sends IDLE. OnExit gives back the slot and clears the alert and the box, so
 * these don't outlast the state.
 */
#include <vector>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "production/garden/farmer_states.h"
#include "world/effects/world_fx.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/storage/storage_container.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

DERIVED_RECORD_FIELDS(FarmerDeliverState, FarmerBaseState)

void FarmerDeliverState::OnEnter() {
  if (!Farmer()) return;
  _warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (Farmer()->Storage->RawData.IsEmpty()) {
    Log::Error("#GARDEN# nothing to deliver!");
  } else if (!_warehouse) {
    Log::Error("could not find warehouse");
  } else if (FindDeliverySlot()) {
    StartRoutine(Deliver());
    return;
  }
  SendEvent("IDLE");
}

bool FarmerDeliverState::FindDeliverySlot() {
  const std::string& id = _warehouse->Model().id;
  _deliverSlot = _slots->FindFreeSlotOfTypeSafe(id, zones::eSlotType::DELIVER, nullptr);
  if (!_deliverSlot) Log::Error("could not find DELIVER slot for zone with id = " + id);
  return static_cast<bool>(_deliverSlot);
}

Routine FarmerDeliverState::Deliver() {
  constexpr double kWait = 1;  // seconds
  FarmerController& farmer = *Farmer();
  // A slot that somebody holds is walked to all the same, only without a lock.
  if (_deliverSlot->IsFree()) farmer.Slot->LockSlot(*_deliverSlot);
  co_await ResetToIdle();
  co_await PickUpDeliveryContainer();
  co_await DoMovement();
  // The warehouse may have got another look meanwhile.
  if (!_warehouse || (!_deliverSlot && !FindDeliverySlot())) co_return SendEvent("IDLE");
  if (CanDeliverAnything()) DeliverItems();
  if (!farmer.Storage->RawData.IsEmpty()) {
    farmer.ShowAlertView(world::eBubbleAlert::NO_STORAGE);
    // With a load of 10 and room for 4, 6 are left and tried again each second. The loop ends when
    // the load is gone or the warehouse is.
    while (_warehouse && !farmer.Storage->RawData.IsEmpty()) {
      co_await Seconds(kWait);
      if (_warehouse && CanDeliverAnything()) DeliverItems();
    }
    farmer.HideAlertView();
  }
  auto drop = _animation->DropBox(farmer);
  co_await drop->Execute();
  SendEvent("IDLE");
}

Routine FarmerDeliverState::PickUpDeliveryContainer() {
  auto pickUp = _animation->PickupBox(*Farmer());
  co_await pickUp->Execute();
}

Routine FarmerDeliverState::DoMovement() {
  if (_deliverSlot) {
    co_await WalkTo(_deliverSlot);
  } else {
    // The slot can vanish while the box is picked up; Deliver then looks for another one after
    // this frame.
    co_await NextFrame();
  }
}

// Needs a warehouse, so callers check that first. With the SmartStorage feature unlocked, even a
// full one is tried.
bool FarmerDeliverState::CanDeliverAnything() const {
  return _warehouse->SmartStorage().IsFeatureUnlocked() || !_warehouse->IsFull();
}

void FarmerDeliverState::DeliverItems() {
  FarmerController& farmer = *Farmer();
  double money = 0;
  for (const std::string& itemId : farmer.Storage->ItemTypes()) {
    int amount = farmer.Storage->RawData.GetItemAmount(itemId);
    if (amount == 0) continue;  // delivered already
    auto result = _warehouse->TryAddAmount(itemId, amount);
    if (result.AmountSold > 0) money += result.MoneyObtained;
    if (int consumed = result.AmountConsumed(); consumed > 0) {
      // Only what was consumed leaves the farmer: of 10 with 7 taken, 3 stay in his storage for
      // the next try.
      farmer.Storage->RawData.SubtractAmount(itemId, consumed);
    }
    // Happens once for each kind of item he still carries, however many pieces there are.
    if (farmer.EmployeeModel().HasAnyTraitWithEffect("THIEF")) _warehouse->RemoveRandomItem(1);
  }
  // The money of all kinds is summed up first, so that one effect shows the total.
  if (money <= 0 || !farmer.AmbervineView()) return;
  Ref<SceneObject> pivot = farmer.AmbervineView()->AlertsPivot();
  constexpr const char* kEffect = "money_collect";
  auto effect = _worldFx->SpawnFX(kEffect, kEffect, pivot ? pivot->Position() : Vector3(),
                                  Quaternion(1, 0, 0, 0));
  if (effect) effect->SetAmount(money);
}

void FarmerDeliverState::OnExit() {
  FarmerBaseState::OnExit();
  // Forgotten here, so that the next delivery looks for its own slot.
  _deliverSlot = nullptr;
  if (!Farmer()) return;
  Farmer()->Slot->FreeCurrentSlot();
  Farmer()->HideAlertView();
  // Leaving a state can't wait for an animation, so this takes the variant of DropBox that
  // doesn't.
  _animation->DropBoxNoWait(*Farmer());
}

}  // namespace ambervine::production
