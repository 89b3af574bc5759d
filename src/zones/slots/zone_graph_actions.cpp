/*
 * Carries out the graph actions on zones and slots. An action reads its inputs with Get, finds the
 * zone through the zones system and the slot through that zone's Slots, then changes the slot or
 * writes what it found into graph variables. Where an action both stores and sends an event, it
 * stores first, so whoever reacts to the event reads the new value. A failed lookup leaves the
 * variables as they were.
 */
#include "zones/slots/zone_graph_actions.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "zones/slots/slot_view.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

RECORD_DESCRIPTION(ZoneGraphBaseAction) {
  record.DerivesFrom<BehaviourAction>();
}
// zoneId and slotId are listed once here; the slot actions below name ZoneSlotAction as their base
// and list just what they add.
DERIVED_RECORD_FIELDS(ZoneSlotAction, ZoneGraphBaseAction, zoneId, slotId)
DERIVED_RECORD_FIELDS(ZoneAssignSlot, ZoneSlotAction, idToAssign)
DERIVED_RECORD_FIELDS(ZoneFreeSlot, ZoneSlotAction)
DERIVED_RECORD_FIELDS(ZoneReachSlot, ZoneSlotAction)
DERIVED_RECORD_FIELDS(ZoneLeaveSlot, ZoneSlotAction)
DERIVED_RECORD_FIELDS(ZoneCanUseSlot, ZoneSlotAction, yesEvent, noEvent)
DERIVED_RECORD_FIELDS(ZoneGetSlotAnimation, ZoneSlotAction, storeAnimationName)
DERIVED_RECORD_FIELDS(ZoneGetSlotAssociatedId, ZoneSlotAction, storeAssociatedId,
                      onAssociatedIdFoundEvent, onNoAssociatedIdFoundEvent)
DERIVED_RECORD_FIELDS(ZoneGetSlotWorldPoint, ZoneSlotAction, storeWorldPoint, storeRotation)
DERIVED_RECORD_FIELDS(ZoneGetLinkedSlotId, ZoneSlotAction, storeLinkedSlotId, onLinkedSlotEvent,
                      onNoLinkedSlotEvent)
DERIVED_RECORD_FIELDS(ZoneFindByType, ZoneGraphBaseAction, zoneType, selectRandom, storeZoneId,
                      onZoneFoundEvent, onZoneNotFoundEvent)
DERIVED_RECORD_FIELDS(ZoneFindChidlByType, ZoneGraphBaseAction, parentZoneId, childZoneType,
                      selectRandom, storeChildZoneId, onChildFoundEvent, onChildNotFoundEvent)

template <class T>
void ZoneGraphBaseAction::Store(const GraphValue<T>& field, const T& value) const {
  // A field that names no variable drops the value, so a graph can leave out results it has no use
  // for.
  if (!field.variable.empty()) Owner().SetVariable(field.variable, value);
}

SlotController* ZoneGraphBaseAction::FindSlot(const std::string& zoneId, int slotId) const {
  ZoneController* zone = _zonesSystem->Find(zoneId);
  SlotController* slot = zone ? zone->Slots->FindSlot(slotId) : nullptr;
  // A missing zone gives null without a log entry; the error is for a zone that exists but has no
  // slot with this id.
  if (zone && !slot) {
    Log::Error("Unable to find slot " + std::to_string(slotId) + " from zone " + zoneId);
  }
  return slot;
}

SlotController* ZoneGraphBaseAction::FindLinkedSlot(const std::string& zoneId, int slotId) const {
  SlotController* slot = FindSlot(zoneId, slotId);
  Ref<ISlotView> linked = slot && slot->View() ? slot->View()->SlotDependency() : nullptr;
  // The dependency is a view, so it is matched against the slots of the same zone. A view that
  // belongs to another zone gives null, just like no dependency at all.
  return linked ? slot->OwnerZone().Slots->FindSlot(linked) : nullptr;
}

int ZoneGraphBaseAction::PickIndex(int count, bool selectRandom) const {
  // The result is used directly as an index, so count must be at least 1; both callers rule out an
  // empty list first.
  return selectRandom ? _random->Range(0, count) : 0;
}

ZoneController* ZoneGraphBaseAction::FindZoneOfType(const std::string& zoneType,
                                                    bool selectRandom) const {
  auto zones = _zonesSystem->Find(
      [&](const ZoneController& zone) { return zone.Model().staticModel.zoneType == zoneType; });
  // Without selectRandom this is the first match in the order the zones system returns. IsBuilt is
  // not asked here, unlike in FindChildZones.
  return zones.empty() ? nullptr : zones[PickIndex(static_cast<int>(zones.size()), selectRandom)];
}

std::vector<ZoneController*> ZoneGraphBaseAction::FindChildZones(
    const std::string& parentZoneId, const std::string& childType) const {
  ZoneController* parent = _zonesSystem->Find(parentZoneId);
  if (!parent) return {};
  return parent->Hierarchy->Find([&](const ZoneController& child) {
    return child.IsBuilt() && child.Model().staticModel.zoneType == childType;
  });
}

SlotController* ZoneSlotAction::FindSlotTo(const char* purpose) const {
  SlotController* slot = Slot();
  // For a slot missing from an existing zone this adds a second entry to the one from FindSlot;
  // for a missing zone it is the one entry that tells of the failure.
  if (!slot) {
    Log::Error("Unable to " + std::string(purpose) + " slot " + std::to_string(Get(slotId)) +
               ". No slot found with that id in zone " + Get(zoneId));
  }
  return slot;
}

void ZoneAssignSlot::Act() {
  // Associate overwrites an earlier person id without asking, so a graph that must not displace
  // anybody has to check the slot beforehand.
  if (SlotController* slot = FindSlotTo("assign")) slot->Associate(Get(idToAssign));
}

void ZoneFreeSlot::Act() {
  if (SlotController* slot = FindSlotTo("free")) slot->Free();
}

void ZoneReachSlot::Act() {
  // Sets the arrival flag alone: who arrived is not compared with the id that holds the
  // reservation.
  if (SlotController* slot = FindSlotTo("reach")) slot->OnPersonReachesSlot();
}

void ZoneLeaveSlot::Act() {
  if (SlotController* slot = FindSlotTo("leave")) slot->OnPersonLeavesSlot();
}

void ZoneCanUseSlot::Act() {
  SlotController* slot = Slot();
  // A missing slot answers no, the same as a slot whose person, or the person at its dependency,
  // has not arrived.
  Send(slot && slot->CanStartUsing() ? yesEvent : noEvent);
}

void ZoneGetSlotAnimation::Act() {
  SlotController* slot = Slot();
  // The animation name belongs to SlotView and not to ISlotView, hence the cast; with another kind
  // of view nothing is stored.
  auto* view = slot ? dynamic_cast<SlotView*>(slot->View().Get()) : nullptr;
  if (view) Store(storeAnimationName, view->animationName);
}

void ZoneGetSlotAssociatedId::Act() {
  SlotController* slot = Slot();
  // A reservation is enough, the person need not have arrived: a slot associated with 7 yields 7
  // while its owner is still walking.
  bool isReserved = slot && !slot->IsFree();
  if (isReserved) Store(storeAssociatedId, slot->PersonId());
  Send(isReserved ? onAssociatedIdFoundEvent : onNoAssociatedIdFoundEvent);
}

void ZoneGetSlotWorldPoint::Act() {
  SlotController* slot = Slot();
  // Without a view there is no place to report, and as this action has no event, the graph is not
  // told.
  if (!slot || !slot->View()) return;
  Store(storeWorldPoint, slot->View()->Position());
  Store(storeRotation, slot->View()->Rotation());
}

void ZoneGetLinkedSlotId::Act() {
  SlotController* linked = FindLinkedSlot(Get(zoneId), Get(slotId));
  // What is stored is the linked slot's id within the same zone, so it can be used again with the
  // same zoneId.
  if (linked) Store(storeLinkedSlotId, linked->Model().id);
  Send(linked ? onLinkedSlotEvent : onNoLinkedSlotEvent);
}

void ZoneFindByType::Act() {
  ZoneController* zone = FindZoneOfType(Get(zoneType), selectRandom);
  if (zone) Store(storeZoneId, zone->Model().id);
  Send(zone ? onZoneFoundEvent : onZoneNotFoundEvent);
}

void ZoneFindChidlByType::Act() {
  auto children = FindChildZones(Get(parentZoneId), Get(childZoneType));
  if (!children.empty()) {
    int index = PickIndex(static_cast<int>(children.size()), selectRandom);
    Store(storeChildZoneId, children[index]->Model().id);
  }
  // The event follows from the list and not from the index, so exactly one of the two outcomes is
  // chosen.
  Send(children.empty() ? onChildNotFoundEvent : onChildFoundEvent);
}

}  // namespace ambervine::zones
