/*
 * Shows the kitchen's timed bonus as a job on the zone. The bonus is the source of truth:
 * SlowerTick compares it with the running job and starts or cancels the job to match.
 */
#include "production/converters/converter_parent_zone.h"

#include "liveops/bonuses/timed_bonuses_system.h"
#include "shell/sounds/game_sounds.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/job_views.h"
#include "zones/game/zone_job.h"

namespace ambervine::production {

static constexpr const char* kBoost = liveops::ITimedBonusesSystem::KITCHEN;

bool ConverterParentZoneController::HasActiveBooster() const {
  return Job->HasJob();
}

float ConverterParentZoneController::BoosterMultiplier() const {
  // Asks the bonus and not the job, so the factor doesn't depend on whether a job is already
  // shown.
  return _timedBonuses->GetTimedBonusValue(kBoost);
}

void ConverterParentZoneController::OnJobStarted(zones::TimedJobController& job) {
  AmbervineZoneController::OnJobStarted(job);
  if (auto* view = dynamic_cast<zones::AmbervineTimedJobView*>(job.View().Get())) {
    view->SetMultiplier(BoosterMultiplier());
  }
}

void ConverterParentZoneController::SlowerTick(float accumulatedTime) {
  AmbervineZoneController::SlowerTick(accumulatedTime);
  const float whole = _timedBonuses->GetTimedBonusBaseDuration(kBoost);
  const float left = _timedBonuses->GetTimedBonusDuration(kBoost);
  // A job keeps the duration it started with, so one with another length is cancelled to make way
  // for a new one below.
  if (Job->HasJob() && Job->CurrentJob()->Duration() != whole) Job->CancelJob();  // more was added
  if (left <= 0 || Job->HasJob() || !IsBuilt()) return;
  // The job starts partway: with a whole duration of 600 and 450 left, 150 are already done.
  // Otherwise a restart would show the full time again.
  const zones::TimedJobSaveModel soFar{whole, whole - left, 1, "boostKitchen"};
  Job->Load(&soFar, {.Listener = *this,
                     .Duration = whole,
                     .BindingPoint = AmbervineView() ? AmbervineView()->timedJobPoint : nullptr,
                     .Type = soFar.type});
}

std::unique_ptr<zones::ZoneSaveModel> ConverterParentZoneController::SaveInternal() const {
  return GeneratePersistentModel();
}

}  // namespace ambervine::production
