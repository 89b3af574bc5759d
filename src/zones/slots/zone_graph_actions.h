/*
 * Declares the steps with which a behaviour graph reserves, enters, leaves and queries slots, and
 * finds zones by type. Entering an action runs its Act once and finishes it straight away, so
 * nothing here waits over several frames. The base holds the lookups, the random choice and the
 * ways to hand back results; ZoneSlotAction adds the two ids that name a slot. No action keeps a
 * pointer to a slot or zone: they are looked up by id again each time one runs.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

class IZonesSystem;
class SlotController;
class ZoneController;

/// What people's behaviour graphs do with zones and their slots. Each does its work once.
struct ZoneGraphBaseAction : BehaviourAction {
  void OnEnter() override {
    // Act comes before Finish, so its variables are stored and its events sent by the time the
    // action reports its end.
    Act();
    Finish();
  }

 protected:
  // An action that does not override this simply finishes.
  virtual void Act() {}
  // Null when the zone or the slot is missing, so callers must test the result.
  SlotController* FindSlot(const std::string& zoneId, int slotId) const;
  /// The slot that this one depends on.
  SlotController* FindLinkedSlot(const std::string& zoneId, int slotId) const;
  ZoneController* FindZoneOfType(const std::string& zoneType, bool selectRandom) const;
  /// Those that are built.
  std::vector<ZoneController*> FindChildZones(const std::string& parentZoneId,
                                              const std::string& childType) const;
  int PickIndex(int count, bool selectRandom) const;
  // An empty name means that the graph wants no event for this outcome.
  void Send(const std::string& event) const {
    if (!event.empty()) SendEvent(event);
  }
  /// Stores into the variable that the field names.
  template <class T>
  void Store(const GraphValue<T>& field, const T& value) const;

  Inject<IZonesSystem> _zonesSystem;

 private:
  Inject<Random> _random;
};
RECORD(ZoneGraphBaseAction);

struct ZoneSlotAction : ZoneGraphBaseAction {
  GraphValue<std::string> zoneId;
  GraphValue<int> slotId;

 protected:
  /// The slot; when it is missing, the log tells what was wanted.
  SlotController* FindSlotTo(const char* purpose) const;
  // Reads both ids anew at every call and may return null.
  SlotController* Slot() const { return FindSlot(Get(zoneId), Get(slotId)); }
};
RECORD(ZoneSlotAction);

struct ZoneAssignSlot final : ZoneSlotAction {
  GraphValue<int> idToAssign;
  void Act() override;
};
RECORD(ZoneAssignSlot);

// Ends the reservation and clears the arrival flag along with it, so no ZoneLeaveSlot is needed
// before it.
struct ZoneFreeSlot final : ZoneSlotAction {
  void Act() override;
};
RECORD(ZoneFreeSlot);

struct ZoneReachSlot final : ZoneSlotAction {
  void Act() override;
};
RECORD(ZoneReachSlot);

// The reservation outlives this: the slot stays taken for the same person until it is freed.
struct ZoneLeaveSlot final : ZoneSlotAction {
  void Act() override;
};
RECORD(ZoneLeaveSlot);

struct ZoneCanUseSlot final : ZoneSlotAction {
  std::string yesEvent, noEvent;
  void Act() override;
};
RECORD(ZoneCanUseSlot);

struct ZoneGetSlotAnimation final : ZoneSlotAction {
  GraphValue<std::string> storeAnimationName;
  void Act() override;
};
RECORD(ZoneGetSlotAnimation);

struct ZoneGetSlotAssociatedId final : ZoneSlotAction {
  GraphValue<int> storeAssociatedId;
  std::string onAssociatedIdFoundEvent, onNoAssociatedIdFoundEvent;
  void Act() override;
};
RECORD(ZoneGetSlotAssociatedId);

struct ZoneGetSlotWorldPoint final : ZoneSlotAction {
  GraphValue<Vector3> storeWorldPoint;
  GraphValue<Quaternion> storeRotation;
  void Act() override;
};
RECORD(ZoneGetSlotWorldPoint);

struct ZoneGetLinkedSlotId final : ZoneSlotAction {
  GraphValue<int> storeLinkedSlotId;
  std::string onLinkedSlotEvent, onNoLinkedSlotEvent;
  void Act() override;
};
RECORD(ZoneGetLinkedSlotId);

struct ZoneFindByType final : ZoneGraphBaseAction {
  GraphValue<std::string> zoneType;
  // A plain bool, so it is a setting of the action and not read from a graph variable as the type
  // is.
  bool selectRandom = false;
  GraphValue<std::string> storeZoneId;
  std::string onZoneFoundEvent, onZoneNotFoundEvent;
  void Act() override;
};
RECORD(ZoneFindByType);

struct ZoneFindChidlByType final : ZoneGraphBaseAction {
  GraphValue<std::string> parentZoneId, childZoneType;
  bool selectRandom = false;
  GraphValue<std::string> storeChildZoneId;
  std::string onChildFoundEvent, onChildNotFoundEvent;
  void Act() override;
};
RECORD(ZoneFindChidlByType);

}  // namespace ambervine::zones
