/*
 * Links a zone's seats to the cleaning service, which keeps what is dirty, and books waiters for
 * them. RefreshCleaningSlots fills the map of seats from the zone's slots and registers new ones;
 * dirt is set through the service, together with the place where it shows. Dirt loaded before its
 * seat exists waits for that refresh. Bookings are a table of their own, so a dirty seat counts as
 * free when it has no booking and its controller still exists.
 */
#include "zones/game/zone_cleaning.h"

#include <algorithm>

#include "engine/base/log.h"
#include "people/cleaning/zone_cleaning_service.h"
#include "zones/game/table_seats.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

void ZoneCleaningSubController::RefreshCleaningSlots() {
  for (SlotController* slot : _zone.Slots->Slots()) {
    auto* cleanable = dynamic_cast<CleanableAmbervineSlotController*>(slot);
    if (!cleanable) continue;
    bool isNew = !_cleaningSlots.contains(cleanable->ID);
    _cleaningSlots.insert_or_assign(cleanable->ID, Ref(cleanable));  // the old seat may be gone
    // An id is registered only when it is new to the map; a rebuilt seat with a known id just has
    // its reference replaced.
    if (isNew) {
      _cleaningService->RegisterElement(cleanable->ID, _zone.Model().id, "Table");
    } else if (IsElementDirty(cleanable->ID)) {
      SetDirtViewTransform(cleanable->ID);  // a new look has its own places for dirt
    }
  }
  // The list is emptied before the loop, so each waiting id gets one try: it is dropped if its
  // seat still isn't there.
  for (const std::string& id : std::exchange(_loadedDirtSlots, {})) {
    if (GetCleanableSlot(id)) SetDirty(id);
  }
}

void ZoneCleaningSubController::Load(const std::vector<std::string>& dirtySlots) {
  for (const std::string& id : dirtySlots) {
    if (GetCleanableSlot(id)) {
      SetDirty(id);
    } else {
      // The seat is registered with the service only in a refresh, so its dirt has to wait until
      // then.
      _loadedDirtSlots.push_back(id);
    }
  }
}

void ZoneCleaningSubController::SetDirty(const std::string& elementId) {
  _cleaningService->SetElementAsDirty(elementId);
  SetDirtViewTransform(elementId);
}

void ZoneCleaningSubController::SetDirtViewTransform(const std::string& elementId) {
  CleanableAmbervineSlotController* slot = GetCleanableSlot(elementId);
  // A seat may have no view; its dirt is placed by a later refresh that finds one.
  if (slot && slot->CleanableView()) {
    _cleaningService->SetElementPosition(elementId, slot->CleanableView()->DirtPosition);
  }
}

CleanableAmbervineSlotController* ZoneCleaningSubController::GetCleanableSlot(
    const std::string& elementId) const {
  const auto* slot = _cleaningSlots.Find(elementId);
  return slot ? slot->Get() : nullptr;
}

// Waiters

void ZoneCleaningSubController::AssignWaiterToCleaningSlot(const std::string& slotId,
                                                           int waiterId) {
  // One waiter for a slot and one slot for a waiter. A booking that breaks either rule is logged
  // and the old one stays, so FreeCleaningSlot must come before a new booking.
  if (_waiters.Find(slotId)) {
    Log::Error("#ZONE_CLEANING# The slot to clean is already assigned");
  } else if (std::any_of(_waiters.begin(), _waiters.end(),
                         [&](const auto& booking) { return booking.second == waiterId; })) {
    Log::Error("#ZONE_CLEANING# The waiter is already assigned to a slot");
  } else {
    _waiters[slotId] = waiterId;
  }
}

void ZoneCleaningSubController::FreeCleaningSlot(const std::string& slotId) {
  if (_waiters.erase(slotId) == 0) Log::Error("#ZONE_CLEANING# The slot is already free");
}

int ZoneCleaningSubController::GetWaiterID(const std::string& slotId) const {
  const int* waiter = _waiters.Find(slotId);
  return waiter ? *waiter : kNoWaiter;
}

// Dirt

bool ZoneCleaningSubController::HasDirtyElements() const {
  // Unlike the next method, this also counts seats whose controller is gone, since dirt is kept by
  // id.
  return std::any_of(_cleaningSlots.begin(), _cleaningSlots.end(),
                     [this](const auto& slot) { return IsElementDirty(slot.first); });
}

bool ZoneCleaningSubController::HasDirtyElementsUnassigned() const {
  return std::any_of(_cleaningSlots.begin(), _cleaningSlots.end(), [this](const auto& slot) {
    return slot.second && IsElementDirty(slot.first) && !_waiters.Find(slot.first);
  });
}

std::vector<std::string> ZoneCleaningSubController::GetDirtyElementsIDs() const {
  return _cleaningService->GetDirtyElementsIDs(_zone.Model().id);
}

std::vector<std::string> ZoneCleaningSubController::GetFreeDirtyElementsIDs() const {
  std::vector<std::string> ids = GetDirtyElementsIDs();
  // With seats A, B and C dirty, A booked and B without a controller, only C is left.
  std::erase_if(ids, [this](const std::string& id) {
    return _waiters.Find(id) != nullptr || !GetCleanableSlot(id);
  });
  return ids;
}

bool ZoneCleaningSubController::IsElementDirty(const std::string& elementId) const {
  return _cleaningService->IsElementDirty(elementId);
}

void ZoneCleaningSubController::StartCleaning(const std::string& elementId,
                                              Ref<SceneObject> jobBindingPoint) {
  _cleaningService->StartCleaning(elementId, std::move(jobBindingPoint));
}

void ZoneCleaningSubController::ForceSetDirty(const std::string& elementId) {
  _cleaningService->ForceSetDirty(elementId);
  SetDirtViewTransform(elementId);
}

void ZoneCleaningSubController::TrySetDirty(const std::string& elementId) {
  _cleaningService->TrySetDirty(elementId);
  // The service may decide against dirt, so its state is read back before a place is set.
  if (IsElementDirty(elementId)) SetDirtViewTransform(elementId);
}

std::string ZoneCleaningSubController::GetSlotViewType(const std::string& elementId) const {
  CleanableAmbervineSlotController* slot = GetCleanableSlot(elementId);
  // A missing seat and a missing view both end as the name of UNKNOWN.
  Ref<CleanableAmbervineSlotView> view = slot ? slot->CleanableView() : nullptr;
  return std::string(NameOf(view ? view->DirtType : eDirtViewType::UNKNOWN));
}

}  // namespace ambervine::zones
