/*
 * Takes one element between clean and dirty, and runs the timed job that cleans it. Dirt comes by
 * force, by a draw against the model's probability, or silently from a save; the first two go
 * through `ForceSetDirty`, which tells the listeners. The job reports back through the `OnJob...`
 * methods, and its end reaches `SetClean` by way of a hook that subclasses may override.
 */
#include "people/cleaning/cleanable_element.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/tweens/tweens.h"
#include "people/cleaning/dirt_view.h"
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine::people {

CleanableElementController::CleanableElementController(std::unique_ptr<CleanableElementModel> model)
    : _model(std::move(model)) {}

void CleanableElementController::Dispose() {
  CancelProcess();
  if (_view) _views->Despawn(std::exchange(_view, nullptr));
}

// Dirt

void CleanableElementController::ShowDirt(bool isNew) {
  _isDirty = true;
  if (!_view) _view = _views->Spawn(_model->ViewType());
  if (_view) _view->Show(isNew);
}

void CleanableElementController::ForceSetDirty() {
  if (_isDirty) return;
  ShowDirt(true);
  _events->OnElementHasBeenDirtied(*this);
}

void CleanableElementController::TrySetDirty() {
  if (_isDirty) return;
  const float probability = _model->DirtProbability();
  // Without the first test, a draw of exactly 0 would pass `<=` and dirty an element whose
  // probability is 0.
  if (probability > 0 && _random->Value() <= probability) ForceSetDirty();
}

void CleanableElementController::LoadDirt() {
  if (!_isDirty) ShowDirt(false);
}

void CleanableElementController::SetClean() {
  _isDirty = false;
  // Hidden, not given back: the next dirt uses the same view again, so `ViewType` isn't asked
  // anew.
  if (_view) _view->Hide();
  _events->OnElementHasBeenCleaned(*this);
}

void CleanableElementController::SetViewTransform(const Ref<SceneObject>& place) {
  if (_view && place) _view->Object().SetWorld(place->World());
}

// Cleaning

void CleanableElementController::StartCleaning(Ref<SceneObject> bindingPoint) {
  if (_process) {
    return Log::Error("#CLEANING# Cleanable element " + _model->ID + " is already being cleaned");
  }
  _bindingPoint = std::move(bindingPoint);
  StartProcess();
}

void CleanableElementController::StartProcess() {
  _process = _jobs->Create(_model->CleaningTime(), {}, this, MakeSpeedFactor());
  // The copy keeps the job alive through `Start`, since `OnJobFinished` may empty `_process`
  // meanwhile.
  if (auto process = _process) process->Start();  // it may be over at once
}

void CleanableElementController::CancelProcess() {
  // Emptied first, so that an `OnJobFinished` during the cancelling fails the comparison there and
  // cleans nothing.
  if (auto process = std::exchange(_process, nullptr)) {
    process->DespawnFromWorld();
    process->Cancel();
  }
  // Also called without a job, as a subclass may be between two tries and has to give up the next.
  OnCleaningProcessCanceled();
}

void CleanableElementController::FollowBindingPoint(zones::TimedJobController& job) const {
  if (job.View() && _bindingPoint) job.View()->SetPosition(_bindingPoint->Position());
}

void CleanableElementController::OnJobStarted(zones::TimedJobController& job) {
  job.SpawnInWorld();
  FollowBindingPoint(job);
  OnCleaningProcessStarted(job);
}

void CleanableElementController::OnJobProgress(zones::TimedJobController& job) {
  FollowBindingPoint(job);
}

void CleanableElementController::OnJobFinished(zones::TimedJobController& job) {
  if (&job != _process.get()) return;  // it was cancelled
  _process = nullptr;
  // The bar stays for a second more; the capture holds the job, which `_process` no longer does.
  _tweens->CallAfter(1, [done = job.shared_from_this()] { done->DespawnFromWorld(); });
  OnCleaningProcessFinished();
}

}  // namespace ambervine::people
