/*
 * Chooses between producing, fetching and idling, and keeps an idle worker strolling until work
 * turns up. While idle, two routines run side by side: one walks from slot to slot, the other
 * looks for work every second, then stops the walk and finishes the state.
 */
#include "production/workers/converter_worker_states.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "tutorial/tutorial_ports.h"
#include "zones/commands/zone_use_cases.h"

namespace ambervine::production {

using zones::eSlotType;

RECORD_DESCRIPTION(ConverterWorkerBaseState) {
  record.DerivesFrom<people::EmployeeGraphBaseState>();
}
DERIVED_RECORD_FIELDS(ConverterWorkerChooseActionState, ConverterWorkerBaseState, produceEvent,
                      resupplyEvent, idleEvent)
DERIVED_RECORD_FIELDS(ConverterWorkerIdleState, ConverterWorkerBaseState)

void ConverterWorkerChooseActionState::OnEnter() {
  if (ConverterWorkerController* worker = ConverterWorker()) {
    // The recipe is reserved already here, and the produce state finds that reservation instead of
    // taking a second one.
    SendEvent(worker->TryReserveNextRecipe() ? produceEvent
              : worker->ShouldResupply()     ? resupplyEvent
                                             : idleEvent);
  }
  Finish();
}

// Idle

void ConverterWorkerIdleState::OnEnter() {
  if (!ConverterWorker() || ConverterWorker()->TrySearchNewJob()) return;
  _stroll = StartRoutine(Stroll());
  StartRoutine(CheckForAnyWork());
}

Routine ConverterWorkerIdleState::Stroll() {
  constexpr double kRest = 2;  // seconds
  // The pause stands in the loop's step so that the continue below waits too, instead of searching
  // again without a break.
  for (;; co_await Seconds(kRest)) {
    ConverterWorkerController& worker = *ConverterWorker();
    auto* slot = _slots->FindFreeSlotOfType(worker.AssociatedZone->AssociatedZoneId(),
                                            eSlotType::IDLE, _lastSlot.Get());
    if (!slot) {
      Log::Info("Could not find any free slot of type = IDLE. Retrying in 2 seconds");
      continue;
    }
    _lastSlot = *slot;
    worker.Slot->LockSlot(*slot);
    auto walk = _movement->MoveToSlotAndAnimate(worker, *slot, true, true);
    co_await walk->Execute();
  }
}

Routine ConverterWorkerIdleState::CheckForAnyWork() {
  constexpr double kInterval = 1;  // seconds
  // Asking ShouldResupply also makes the worker's lists anew, so they are fresh when a need for
  // ingredients ends the wait.
  while (!ConverterWorker()->ShouldProduce() && !ConverterWorker()->ShouldResupply()) {
    co_await Seconds(kInterval);
  }
  // The stroll stops first, or its next walk could overlap with the reset to idle.
  _stroll.Stop();
  auto reset = _animation->ResetToIdle(*ConverterWorker());
  co_await reset->Execute();
  Finish();
}

void ConverterWorkerIdleState::OnExit() {
  ConverterWorkerBaseState::OnExit();
  ConverterWorkerController* worker = ConverterWorker();
  if (worker && worker->Slot) worker->Slot->FreeCurrentSlot();  // he may be leaving for good
  _lastSlot = nullptr;
}

}  // namespace ambervine::production
