/*
 * Keeps a zone's slot controllers in step with the slot views of its zone view. A slot's id is its
 * index in the view list, and the ids run from 0 without gaps. Lookups and random choices work on
 * this map, which owns the controllers, so the pointers handed out last until a refresh removes
 * the slot or Dispose clears the map.
 */
#include "zones/slots/zone_slots_sub_controller.h"

#include <algorithm>

#include "engine/base/random.h"

namespace ambervine::zones {

void ZoneSlotsSubController::Dispose() {
  for (auto& [id, slot] : _slotsInScene) slot->Dispose();
  _slotsInScene.clear();
}

void ZoneSlotsSubController::BindView(Ref<IZoneView> view) {
  _zoneView = std::move(view);
  RefreshSlots();
}

void ZoneSlotsSubController::RefreshSlots() {
  if (!_zoneView) return;
  const std::vector<Ref<ISlotView>> views = _zoneView->Slots();
  for (int id = 0; id < std::ssize(views); ++id) {
    // Creates an empty entry for a new id and finds the present one otherwise; a slot that stays
    // gets the new view and keeps its person.
    std::unique_ptr<SlotController>& slot = _slotsInScene[id];
    if (!slot) {
      slot = _slotControllerFactory->Create(_zone,
                                            {.id = id, .type = views[id] ? views[id]->Type() : 0});
      // Runs before BindView, so View() is still null here while the model already has its id and
      // type.
      slot->Initialize();
    }
    slot->BindView(views[id]);
  }
  // Ids have no gaps, so the surplus is at the end: with 5 slots and 3 views, slots 4 and 3 go, in
  // that order.
  while (_slotsInScene.size() > views.size()) {
    auto last = std::prev(_slotsInScene.end());
    last->second->UnbindView();
    last->second->Dispose();
    _slotsInScene.erase(last);
  }
}

std::vector<SlotController*> ZoneSlotsSubController::Slots() const {
  std::vector<SlotController*> slots;
  for (const auto& [id, slot] : _slotsInScene) slots.push_back(slot.get());
  return slots;
}

SlotController* ZoneSlotsSubController::FindSlot(int slotIndex) const {
  auto found = _slotsInScene.find(slotIndex);
  return found == _slotsInScene.end() ? nullptr : found->second.get();
}

SlotController* ZoneSlotsSubController::FindSlot(const Ref<ISlotView>& view) const {
  for (const auto& [id, slot] : _slotsInScene) {
    // A null view would match a slot that has none, so callers test for null beforehand.
    if (slot->View() == view) return slot.get();
  }
  return nullptr;
}

std::vector<SlotController*> ZoneSlotsSubController::FindSlots(const Predicate& predicate) const {
  std::vector<SlotController*> found;
  for (const auto& [id, slot] : _slotsInScene) {
    if (slot->View() && predicate(*slot)) found.push_back(slot.get());
  }
  return found;
}

SlotController* ZoneSlotsSubController::GetRandomSlot(const Predicate& predicate) const {
  auto found = FindSlots(predicate);
  return found.empty() ? nullptr : _random->Pick(found);
}

SlotController* ZoneSlotsSubController::GetFreeSlotSafe(eSlotType type) const {
  auto isOfType = [type](const SlotController& slot) {
    return slot.Type() == static_cast<int>(type);
  };
  SlotController* free =
      GetRandomSlot([&](const SlotController& slot) { return slot.IsFree() && isOfType(slot); });
  // The fallback may be reserved by somebody, so a caller that needs a free slot must still ask
  // IsFree.
  return free ? free : GetRandomSlot(isOfType);
}

bool ZoneSlotsSubController::HasSlot(const Predicate& predicate) const {
  // Unlike FindSlots, this also asks slots without a view.
  return std::any_of(_slotsInScene.begin(), _slotsInScene.end(),
                     [&](const auto& entry) { return predicate(*entry.second); });
}

}  // namespace ambervine::zones
