#pragma once

#include "engine/base/enum_names.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "zones/zone/i_zone_view.h"

namespace ambervine::zones {

class SlotController;
class ZoneController;

/// What a slot is for.
enum class eSlotType {
  UNKNOWN = 0,
  SPAWN = 1,
  PROCESS = 2,
  IDLE = 3,
  DELIVER = 4,
  PICKUP = 5,
  CLIENT = 6,
  BUILDER = 7,
  WAITER_PICKUP = 8,
  CLIENT_TABLE_SEAT = 9,
  SEED = 10,
  IRRIGATE = 11,
  HARVEST = 12,
  CLIENT_ATTEND = 13,
  WAITER_ATTEND = 14,
};
ENUM_NAMES(eSlotType, UNKNOWN, SPAWN, PROCESS, IDLE, DELIVER, PICKUP, CLIENT, BUILDER,
           WAITER_PICKUP, CLIENT_TABLE_SEAT, SEED, IRRIGATE, HARVEST, CLIENT_ATTEND, WAITER_ATTEND);

class ISlotEventsListener {
 public:
  virtual ~ISlotEventsListener() = default;
  virtual void OnSlotAssigned(SlotController&) {}
  virtual void OnSlotFreed(SlotController&) {}
};

struct SlotModel {
  static constexpr int NO_PERSON_ID = -1;
  int id = 0;    // the place in the zone view's list
  int type = 0;  // an eSlotType
  int personId = NO_PERSON_ID;
  bool isPersonInSlot = false;  // who reserved it has arrived
  bool IsFree() const { return personId == NO_PERSON_ID; }
};

/// A place where one person stands or works: free, reserved, or in use.
class SlotController : public Referable {
 public:
  static constexpr int NO_SLOT_ID = -1;

  SlotController(ZoneController& ownerZone, SlotModel model)
      : _ownerZone(ownerZone), _model(model) {}

  ZoneController& OwnerZone() const { return _ownerZone; }
  const SlotModel& Model() const { return _model; }
  const Ref<ISlotView>& View() const { return _view; }
  bool IsFree() const { return _model.IsFree(); }
  int PersonId() const { return _model.personId; }
  /// That of its view; 0 without one.
  int Type() const { return _view ? _view->Type() : 0; }
  const std::string& ZoneType() const;
  /// Somebody is there, and wherever else somebody has to be.
  bool CanStartUsing() const { return _model.isPersonInSlot && HasDependenciesReady(); }
  bool HasDependenciesReady() const;

  void Associate(int personId);
  void Free();
  void OnPersonReachesSlot() { _model.isPersonInSlot = true; }
  void OnPersonLeavesSlot() { _model.isPersonInSlot = false; }
  void BindView(Ref<ISlotView> view) { _view = std::move(view); }
  void UnbindView() { _view = nullptr; }
  virtual void Initialize() {}
  virtual void Dispose() {}

 private:
  ZoneController& _ownerZone;
  SlotModel _model;
  Ref<ISlotView> _view;
  Inject<ISlotEventsListener> _listener{Need::Optional};
};

}  // namespace ambervine::zones
