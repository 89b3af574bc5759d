/*
 * In play outside an event city, a tick travels to an active event; without one, it moves the wall
 * clock four days ahead and restarts, but only once for this object.
 */
#include "app/trial/festival_trip.h"

#include <chrono>
#include <utility>

#include "engine/base/wall_clock.h"
#include "kernel/boot/restart_manager.h"
#include "liveops/events/rotating_events_system.h"
#include "shell/game/game_root.h"
#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"

namespace ambervine::app {

void FestivalTrip::Tick() {
  if (!_game->IsPlaying() || _cities->IsEvent()) return;
  if (_events->HasAnyActiveEvent()) return _travel->TravelToEventCity();
  if (std::exchange(_hasWaited, true)) return;
  _wallClock->Shift(std::chrono::days(4));
  _restart->Restart();
}

}  // namespace ambervine::app
