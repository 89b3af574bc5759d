/*
 * Takes the worker to a slot at its station and makes recipes there until no further one can be
 * reserved. Each recipe goes through the same steps: reserve, pick up the ingredients, run the
 * timed job, then hand over the output. The station may vanish while the worker waits, so it is
 * checked again after the job. OnExit gives back what is still reserved, whether the work ended or
 * was broken off.
 */
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/ambervine_people_view.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_states.h"
#include "tutorial/tutorial_ports.h"
#include "zones/commands/zone_use_cases.h"

namespace ambervine::production {

using zones::eSlotType;

DERIVED_RECORD_FIELDS(ConverterWorkerProduceState, ConverterWorkerBaseState)

ConverterWorkerProduceState::ConverterWorkerProduceState() = default;
// Defined here, where the type of the timed job is complete; the header only declares it, and the
// unique_ptr needs it to delete the job.
ConverterWorkerProduceState::~ConverterWorkerProduceState() = default;

void ConverterWorkerProduceState::OnEnter() {
  ConverterWorkerController* worker = ConverterWorker();
  _converter = worker ? worker->AssociatedConverterZone() : nullptr;
  // The recipe may have been reserved before this state was entered; only without such a
  // reservation is one taken here.
  if (!_converter ||
      !(_converter->StorageSub->HasRecipeConversion(*worker) || worker->TryReserveNextRecipe())) {
    Log::Error("#CONVERTERS# could not get next recipe to produce");
    return Finish();
  }
  _workSlot = _slots->FindFreeSlotOfTypeSafe(_converter->ZoneId(), eSlotType::PROCESS, nullptr);
  StartRoutine(GoToWork());
}

Routine ConverterWorkerProduceState::GoToWork() {
  co_await Until([this] { return !_tutorialFlags->HasFlag("LOCK_CONVERTER_JOB"); });
  ConverterWorkerController& worker = *ConverterWorker();
  if (_workSlot) {
    // When all places are taken it works beside somebody else.
    if (_workSlot->IsFree()) worker.Slot->LockSlot(*_workSlot);
    auto walk = _movement->MoveToSlot(worker, *_workSlot, true);
    co_await walk->Execute();
  }
  // The first recipe is reserved in OnEnter, so the loop makes it before it asks for another.
  do {
    co_await Produce();
  } while (_converter && worker.TryReserveNextRecipe());
  auto reset = _animation->ResetToIdle(worker);
  co_await reset->Execute();
  _textEvents->SendEvent("ConverterOrderFinished");
  Finish();
}

Routine ConverterWorkerProduceState::Produce() {
  ConverterWorkerController& worker = *ConverterWorker();
  if (_workSlot) _animation->PlaySlotAnimationNoWait(worker, *_workSlot);
  _converter->PlayAnimation();
  _converter->StorageSub->SolvePickupIngredientsTransfers(worker);
  // Some do it at once, and some have to do it again.
  while (true) {
    // The ingredients are picked up before this loop, so a failed attempt does not pick them up
    // again. The wait for a frame keeps instant jobs that fail from repeating within one frame.
    if (!worker.EmployeeModel().TryRollTraitEffectChance("CHANCE_INSTANT_JOB")) co_await DoJob();
    if (!worker.EmployeeModel().TryRollTraitEffectChance("CHANCE_FAIL_JOB")) break;
    co_await NextFrame();
  }
  if (!_converter) co_return;
  WorkerRecipe recipe = worker.WorkerModel().RecipeToProduce;
  _converter->StorageSub->SolveRecipeOutputTransfers(worker);
  _converter->BehaviourSub->OnWorkerFinishedProducingRecipe(worker, *recipe);
}

Routine ConverterWorkerProduceState::DoJob() {
  ConverterWorkerController& worker = *ConverterWorker();
  Ref<SceneObject> pivot = worker.AmbervineView()->AlertsPivot();
  _job = _timedJobs->DoTimedJob(
      static_cast<float>(worker.WorkerModel().RecipeToProduce->ProductionTime),
      pivot ? pivot->Position() : Vector3(), _bonuses->CreateSpeedFactorService(worker));
  // Set before the wait so that the screens can show the job while it runs.
  worker.WorkerModel().CurrentJob = _job->Job();
  co_await _job->Execute();
  _job.reset();
}

void ConverterWorkerProduceState::OnExit() {
  ConverterWorkerBaseState::OnExit();
  _job.reset();
  ConverterWorkerController* worker = ConverterWorker();
  if (!worker) return;
  worker->Slot->FreeCurrentSlot();
  if (!_converter) return;
  _converter->StorageSub->ClearRecipeConversionTransfers(worker->Id());
  _converter->BehaviourSub->OnWorkerUnassignedRecipeToProduce(worker->Id());
  _converter->StopAnimation();
}

}  // namespace ambervine::production
