#pragma once

#include <string>
#include <vector>

#include "people/game/people_fsm.h"

namespace ambervine {
class Random;
}
namespace ambervine::shell {
class IBonusesSystem;
}
namespace ambervine::tutorial {
class ITutorialProgressService;
class ITutorialsFlagsService;
class ITxtEventService;
}  // namespace ambervine::tutorial
namespace ambervine::world {
class CitySystem;
}
namespace ambervine::zones {
class CounterZoneController;
class IZonesSystem;
class ZoneTimedJobsUseCases;
}  // namespace ambervine::zones

namespace ambervine::people {

class ClientController;
class ClientsDataProvider;
class IClientsSystem;
class IZoneCleaningService;
class PeopleAnimationUseCases;

// The steps of a client's behaviour: `content/graphs/people/CLIENT.json` puts them in order. "FAIL"
// tells that he won't be served.

struct ClientBaseState : PeopleFSMBaseState {
  ClientController& Client() const;

 protected:
  /// Until it is stopped, while he stands or sits and no other animation holds him.
  RoutineHandle PlayInTurn(std::vector<std::string> animations);
  /// What one does in a line.
  RoutineHandle PlayWaiting();
  void Fail() { SendEvent("FAIL"); }
  Inject<PeopleAnimationUseCases> _animations;
  Inject<Random> _random;
};
RECORD(ClientBaseState);

/// Whoever has made him may send him somewhere first: then he sends "DRIVE" at the first update.
struct ClientArriveState final : ClientBaseState {
  void OnUpdate() override;
};
RECORD(ClientArriveState);

/// Queues at the reception, is received at a desk, and goes to the seat that he gets there.
struct DoClientsHallQueueState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  void AssignDeskToClient();
  bool HasAttendingEnded();
  Inject<zones::IZonesSystem> _zones;
  Inject<tutorial::ITutorialsFlagsService> _flags;
  bool _hasBegun = false, _isAttended = false;
};
RECORD(DoClientsHallQueueState);

/// Queues at a counter that serves him on the spot; his seat is free by then.
struct DoCounterQueueState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  void AssignSeat();
  Inject<zones::IZonesSystem> _zones;
  Inject<world::CitySystem> _cities;
};
RECORD(DoCounterQueueState);

/// Orders at that counter.
struct OrderCoffeeState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
};
RECORD(OrderCoffeeState);

/// Goes to the seat that is his already.
struct SeatState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
};
RECORD(SeatState);

/// Orders at the table, as soon as a waiter is there.
struct DoClientsOrderState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
};
RECORD(DoClientsOrderState);

struct CheckDirtState final : ClientBaseState {
  void OnEnter() override;

 private:
  Inject<IZoneCleaningService> _cleaning;
};
RECORD(CheckDirtState);

/// Waits for what he ordered, until an event ends it.
struct WaitOrderOnTableState final : ClientBaseState {
  GraphValue<float> checkDirtLoopTime;  // seconds
  void OnEnter() override;

 private:
  Routine CheckDirt();
  Inject<IZoneCleaningService> _cleaning;
};
RECORD(WaitOrderOnTableState);

/// Eats, pays and gets up.
struct ConsumeOrderState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  Inject<tutorial::ITutorialsFlagsService> _flags;
  Inject<tutorial::ITxtEventService> _events;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<ClientsDataProvider> _dataProvider;
  Inject<zones::ZoneTimedJobsUseCases> _jobs;
};
RECORD(ConsumeOrderState);

/// Gives back all that he holds.
struct ClientCleanUpState final : ClientBaseState {
  void OnEnter() override;
};
RECORD(ClientCleanUpState);

struct GoHomeState final : ClientBaseState {
  void OnEnter() override;

 private:
  Routine Run();
  Inject<IClientsSystem> _clients;
};
RECORD(GoHomeState);

}  // namespace ambervine::people
