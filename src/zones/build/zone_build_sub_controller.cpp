/*
 * Runs the build of a zone's next level and connects the job's timer with the widget, the zone's
 * own view and the listeners. `LevelUp` starts a job, whose `Tick` reports back through the
 * `OnBuildJob` methods. A finished build first marks the model as ready, and
 * `CompleteBuildingProcess` then raises the level, at once or when it is called later.
 * `LevelUpInstantly` bypasses this whole path.
 */
#include "zones/build/zone_build_sub_controller.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

RECORD_FIELDS(ZoneSettings, buildSpeedFactors, disableUpgradeIndicator)

bool ZoneBuildSubController::CanLevelUp() const {
  return _zone.Model().level < _zone.Model().staticModel.maxLevel;
}

float ZoneBuildSubController::GetOriginalDurationWithoutBonus() const {
  // The level rises on completion, so level + 1 is the one being built as well as the next one to
  // build.
  return _zone.Model().GetBuildDuration(_zone.Model().level + 1);
}

std::shared_ptr<BuildJobController> ZoneBuildSubController::CreateBuildJob(float originalDuration) {
  return std::make_shared<BuildJobController>(_settings->buildSpeedFactors, originalDuration, *this,
                                              nullptr);
}

void ZoneBuildSubController::Tick(float deltaTime) {
  // The copy keeps the job alive through its own tick, since `OnBuildJobFinished` clears
  // `_buildJob` in the middle of it.
  if (auto job = _buildJob) job->Tick(deltaTime);
}

void ZoneBuildSubController::LevelUp(bool buildInstantly) {
  if (!buildInstantly && _zone.Model().readyToCompleteBuild) {
    return Log::Error("#BUILD# Zone already builded, waiting to be completed");
  }
  if (IsBuilding()) return Log::Error("#BUILD# Zone " + _zone.Model().id + " is being built");
  float duration = GetOriginalDurationWithoutBonus();
  if (duration > 0) {
    _buildJob = CreateBuildJob(duration);
    _buildJob->StartJob();
  } else {
    // A level that takes no time gets no job: its finish is reported directly, and no start is.
    OnBuildJobFinished(buildInstantly);
  }
}

void ZoneBuildSubController::ShowView() {
  if (!_view) _view = _viewsPool->Spawn();
  if (_view) _view->BindTo(_zone);
}

void ZoneBuildSubController::OnBuildJobStarted() {
  ShowView();
  _zone.ShowViewCurrentLevel();
  _listener->OnZoneBuildStarted(_zone);
}

void ZoneBuildSubController::OnBuildJobUpdated(float progress) {
  if (_view) {
    _view->ShowProgress(progress);
    _view->ShowRemainingTime(RemainingTime());
  }
  if (_zone.BaseView()) _zone.BaseView()->ShowBuildingProgress(progress);
}

void ZoneBuildSubController::OnBuildJobSpeedChanged(int speedLevel) {
  if (_view) _view->ShowSpeed(speedLevel);
}

void ZoneBuildSubController::HideView() {
  if (_view) _viewsPool->Despawn(_view);
  _view = nullptr;
}

void ZoneBuildSubController::OnBuildJobFinished(bool buildInstantly) {
  _zone.Model().readyToCompleteBuild = true;
  // The job goes before the listener hears of the finish, so that `IsBuilding` already says no to
  // whoever asks then.
  _buildJob = nullptr;
  HideView();
  _listener->OnZoneBuildFinished(_zone);
  if (buildInstantly || _zone.Model().staticModel.autoCompleteBuild) {
    CompleteBuildingProcess();
  } else {
    _zone.ShowViewCurrentLevel();
  }
}

void ZoneBuildSubController::FinishBuildingProcess(bool buildInstantly) {
  if (auto job = _buildJob) job->FinishJob(buildInstantly);
}

void ZoneBuildSubController::CompleteBuildingProcess() {
  if (!_zone.Model().readyToCompleteBuild) {
    return Log::Error("#ZONES# This zone is not ready to be complete");
  }
  // Cleared first, so that a second call is refused; the listener comes last and finds the new
  // level.
  _zone.Model().readyToCompleteBuild = false;
  _zone.LevelUp();
  _listener->OnZoneBuildCompleted(_zone);
}

void ZoneBuildSubController::LevelUpInstantly() {
  ++_zone.Model().level;
  if (_zone.BaseView()) _zone.BaseView()->ShowLevel(_zone.Model().level);
  _zone.Slots->RefreshSlots();
}

void ZoneBuildSubController::SpeedUp() {
  if (_buildJob) _buildJob->SpeedUp();
}

void ZoneBuildSubController::SpeedDown() {
  if (_buildJob) _buildJob->SpeedDown();
}

std::unique_ptr<BuildJobSaveModel> ZoneBuildSubController::Save() const {
  return _buildJob ? std::make_unique<BuildJobSaveModel>(_buildJob->Save()) : nullptr;
}

void ZoneBuildSubController::Load(const BuildJobSaveModel* saveModel) {
  // A record of 40 seconds out of 60 goes on, one of 60 out of 60 is ignored.
  if (!saveModel || saveModel->timeElapsed >= saveModel->duration) return;
  if (_zone.Model().readyToCompleteBuild) return;
  // The duration is that of the present settings. If the level now takes 30 seconds, a build saved
  // at 40 finishes on the next tick.
  _buildJob = CreateBuildJob(GetOriginalDurationWithoutBonus());
  _buildJob->Load(*saveModel);
  ShowView();
  // `Load` of the job reports nothing, so the views are brought up to date here instead of waiting
  // for a tick.
  OnBuildJobUpdated(Progress());
}

}  // namespace ambervine::zones
