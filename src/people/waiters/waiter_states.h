#pragma once

#include <string>

#include "people/employees/employee_controller.h"

namespace ambervine {
class Random;
}
namespace ambervine::tutorial {
class ITutorialsFlagsService;
class ITxtEventService;
}  // namespace ambervine::tutorial
namespace ambervine::zones {
class CleanableAmbervineSlotController;
class CounterZoneController;
class IZonesSystem;
class PendingTransfer;
class ZonesSlotsUseCases;
struct SlotInfo;
}  // namespace ambervine::zones

namespace ambervine::people {

class CleaningSystem;
class IClientsSystem;
class IOrdersSystem;
class PeopleAnimationUseCases;
class PeopleMovementUseCases;
class WaiterController;
class WaiterSystem;

// The steps of a waiter's behaviour: `content/graphs/people/WAITER.json` puts them in order.
// Tutorials hold him back with flags and wait for the events that he sends.

struct WaiterBaseState : EmployeeGraphBaseState {
  WaiterController& Waiter() const;

 protected:
  /// Who finds no way is put there, so that nobody waits for him for ever.
  Routine MoveToSlot(Ref<zones::SlotController> slot);
  Routine MoveTo(Vector3 position, Vector3 finalPosition, Quaternion finalRotation);
  Routine MoveToPoint(Ref<SceneObject> point);
  Routine DropTray();
  Routine ResetToIdle();
  /// Null when no counter needs a waiter.
  zones::CounterZoneController* FindCounterToAttend() const;
  bool HasSomethingToClean() const;
  /// Nobody serves a guest there: it goes before new guests, or a full house would never get clean.
  zones::CleanableAmbervineSlotController* FindDirtySeatOfGuest() const;
  bool IsLocked(const char* flag) const;

  Inject<zones::IZonesSystem> _zones;
  Inject<IClientsSystem> _clients;
  Inject<WaiterSystem> _waiters;
  Inject<PeopleAnimationUseCases> _animations;
  Inject<PeopleMovementUseCases> _movement;
  Inject<tutorial::ITutorialsFlagsService> _flags;
  Inject<tutorial::ITxtEventService> _events;
  Inject<Random> _random;
};
RECORD(WaiterBaseState);

/// Sends the event of what is most urgent. A graph may call them otherwise.
struct WaiterChooseActionState final : WaiterBaseState {
  std::string GO_IDLE = "GO_IDLE";
  std::string GO_ATTEND_HALL = "GO_ATTEND_HALL";
  std::string GO_ATTEND_TABLE = "GO_ATTEND_TABLE";
  std::string GO_ATTEND_ORDER = "GO_ATTEND_ORDER";
  std::string GO_CLEAN = "GO_CLEAN";
  void OnEnter() override;
};
RECORD(WaiterChooseActionState);

/// Sends "YES" when he puts cleaning first and there is something to clean, else "NO".
struct WaiterHaveNeatState final : WaiterBaseState {
  void OnEnter() override;
};
RECORD(WaiterHaveNeatState);

/// Takes over an order, or sends "FAIL". Not to be entered while he carries one.
struct WaiterAvailableState final : WaiterBaseState {
  void OnEnter() override;
};
RECORD(WaiterAvailableState);

/// Fetches what he has promised, as much as his tray holds.
struct WaiterPickUpState final : WaiterBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  Inject<IOrdersSystem> _orders;
};
RECORD(WaiterPickUpState);

struct WaiterDeliveryState final : WaiterBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  /// Nobody wants it any more.
  void Discard(zones::PendingTransfer& transfer);
};
RECORD(WaiterDeliveryState);

/// Takes an order at a table.
struct WaiterAttendTableState final : WaiterBaseState {
  void OnEnter() override;

 private:
  Routine Run();
};
RECORD(WaiterAttendTableState);

/// Receives a client at a desk.
struct WaiterAttendHallState final : WaiterBaseState {
  static constexpr float MAX_WAIT_TIME = 5;  // seconds
  void OnEnter() override;

 private:
  Routine Run();
  /// Counts a fixed step at each call.
  bool IsTimeOut();
  float _waitTime = 0;
};
RECORD(WaiterAttendHallState);

struct WaiterCleaningState final : WaiterBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  void ChooseSlot();
  Inject<CleaningSystem> _cleaning;
};
RECORD(WaiterCleaningState);

/// Stands about, and looks for work once a second.
struct WaiterIdleState final : WaiterBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine StandAbout();
  Routine LookForWork();
  bool HasWork() const;
  Inject<zones::ZonesSlotsUseCases> _slots;
  RoutineHandle _standing;
  Ref<zones::SlotController> _lastSlot;
};
RECORD(WaiterIdleState);

/// Nothing in the game gives a barista a desk.
struct BaristaSpawnState final : EmployeeGraphBaseState {
  void OnEnter() override;
};
RECORD(BaristaSpawnState);

}  // namespace ambervine::people
