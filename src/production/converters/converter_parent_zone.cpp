#include "production/converters/converter_parent_zone.h"

#include "liveops/bonuses/timed_bonuses_system.h"
#include "shell/sounds/game_sounds.h"
#include "zones/game/job_views.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"

namespace ambervine::production {

bool ConverterParentZoneController::HasActiveBooster() const {
  return TimedJobs->HasJob();
}

float ConverterParentZoneController::BoosterMultiplier() const {
  return _timedBonuses->GetTimedBonusValue("VIDEO_BOOST_KITCHEN_MULTIPLIER");
}

void ConverterParentZoneController::OnJobStarted(zones::TimedJobController& job) {
  AmbervineZoneController::OnJobStarted(job);
  if (auto* view = dynamic_cast<zones::AmbervineTimedJobView*>(job.View().Get())) {
    view->SetMultiplier(BoosterMultiplier());
  }
}

}  // namespace ambervine::production
