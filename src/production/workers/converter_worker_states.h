#pragma once

#include <memory>
#include <string>
#include <vector>

#include "people/employees/employee_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::people {
class PeopleAnimationUseCases;
class PeopleMovementUseCases;
}  // namespace ambervine::people
namespace ambervine::tutorial {
class ITutorialsFlagsService;
class ITxtEventService;
}  // namespace ambervine::tutorial
namespace ambervine::zones {
class FixedTimedJobCommand;
class ZonesSlotsUseCases;
class ZoneTimedJobsUseCases;
}  // namespace ambervine::zones

namespace ambervine::production {

class ConverterBonusesService;

// What the workers of the kitchen stations do in the states of their behaviour.

struct ConverterWorkerBaseState : people::EmployeeGraphBaseState {
  /// Null when the person is something else.
  ConverterWorkerController* ConverterWorker() const {
    return PersonAs<ConverterWorkerController>();
  }

 protected:
  Inject<people::PeopleMovementUseCases> _movement;
  Inject<people::PeopleAnimationUseCases> _animation;
  Inject<zones::ZonesSlotsUseCases> _slots;
};
RECORD(ConverterWorkerBaseState);

/// Sends one of its events, by what there is to do. Who is to produce has his recipe already.
struct ConverterWorkerChooseActionState final : ConverterWorkerBaseState {
  std::string produceEvent, resupplyEvent, idleEvent;
  void OnEnter() override;
};
RECORD(ConverterWorkerChooseActionState);

/// Strolls about the station until there is work.
struct ConverterWorkerIdleState final : ConverterWorkerBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine Stroll();
  Routine CheckForAnyWork();
  RoutineHandle _stroll;
  Ref<zones::SlotController> _lastSlot;
};
RECORD(ConverterWorkerIdleState);

/// Makes one recipe after the other at the same place, as long as it can.
struct ConverterWorkerProduceState final : ConverterWorkerBaseState {
  ConverterWorkerProduceState();
  ~ConverterWorkerProduceState() override;
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine GoToWork();
  Routine Produce();
  Routine DoJob();

  Inject<tutorial::ITutorialsFlagsService> _tutorialFlags;
  Inject<tutorial::ITxtEventService> _textEvents;
  Inject<zones::ZoneTimedJobsUseCases> _timedJobs;
  Inject<ConverterBonusesService> _bonuses;
  Ref<ConverterZoneController> _converter;
  Ref<zones::SlotController> _workSlot;
  std::unique_ptr<zones::FixedTimedJobCommand> _job;
};
RECORD(ConverterWorkerProduceState);

/// Fetches what the worker's lists say, as much as it can carry, and brings it to the station. For
/// an ingredient that nobody has it waits at the place where it should be.
struct ConverterWorkerResupplyState final : ConverterWorkerBaseState {
  void OnEnter() override;
  void OnExit() override;

 private:
  Routine Resupply();
  /// One round through the storages; `_missingItemId` is then what it lacks most.
  Routine CollectResources();
  Routine GoToPickUpZone(std::string zoneId);
  Routine WaitForIngredients();
  Routine GoBackAndDeliver();
  bool TryTake(zones::StorageContainer& storage, const std::string& itemId);

  std::vector<std::shared_ptr<zones::PendingTransfer>> _transfers;  // of this trip
  std::string _missingItemId;
  bool _hasStolen = false;
};
RECORD(ConverterWorkerResupplyState);

}  // namespace ambervine::production
