/*
 * Adds event points to a statistic while an event runs and the player is in an event city, and
 * binds the classes of the events. The points pass through the managers' multiplier into the
 * statistic, and the events system then looks at its objectives again.
 */
#include "liveops/events/rotating_events_use_cases.h"

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "kernel/server/call_factory.h"
#include "kernel/user/user_calls.h"
#include "liveops/events/event_progress.h"
#include "liveops/events/event_rewards.h"
#include "liveops/events/rotating_events_system.h"
#include "liveops/events/simulated_events.h"
#include "people/managers/managers_system.h"
#include "world/city/city_system.h"

namespace ambervine::liveops {

bool RotatingEventsUseCases::IsValidEventCity() const {
  return _events->HasAnyActiveEvent() && _city->IsEvent();
}

void RotatingEventsUseCases::AddBaseEventPoints(int amount) {
  if (!_events->HasAnyActiveEvent()) {
    return Log::Error("Trying to add event points but there is no active event");
  }
  if (!_city->IsEvent()) {
    return Log::Error("Trying to add event points but the current city is not an event city");
  }
  // The product isn't rounded: 10 points at a multiplier of 1.25 add 12.5. The sum has to be in
  // place before the refresh below, which would otherwise judge the old one.
  _statistics->AddDouble(EVENT_POINTS_ID, static_cast<double>(WithManagers(amount)));
  _events->RefreshCurrentEventObjectives();
}

float RotatingEventsUseCases::WithManagers(int basePoints) const {
  return _multipliers->GetEventPointsMultiplier() * static_cast<float>(basePoints);
}

void RotatingEventsInstaller::InstallBindings(Container& container) const {
  container.Single<RotatingEventsSystem, RotatingEventsSystem, IRotatingEventsSystem,
                   IRotatingEventsPersistenceService, world::ICityRotatingEventsService>();
  container.Role<RotatingEventsSystem, core::IGameService>("rotatingEvents");
  container.Role<RotatingEventsSystem, core::ISavePart>("rotatingEvents");
  container.Single<RotatingEventsRewardsService>();
  container.Single<RotatingEventResetProgressService>();
  container.Single<RotatingEventAnalyticsService>();
  container.Single<RotatingEventsUseCases>();
  // Both switches are off here and no run is listed, so nothing is forced or simulated by these
  // values.
  container.Keep(RotatingEventsSettings()).AsDefault();
}

}  // namespace ambervine::liveops
