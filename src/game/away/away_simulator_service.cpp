/*
 * Moves the loaded world forward by a whole absence in one step. SimulateGame resumes and ticks
 * zones, then ticks domains by name, and lastly works out the income; SimulateBreak does the
 * smaller job for builds and domains. Two clocks run through it: the city's real seconds and the
 * player's own.
 */
#include "game/away/away_simulator_service.h"

#include <vector>

#include "core/game/game_service.h"
#include "economy/simulation/simulation_service.h"
#include "engine/container/container.h"
#include "shell/globals/globals_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_job.h"
#include "zones/zone/zones_system.h"

namespace ambervine::game {

bool AwaySimulatorService::IsLongEnough(int realSeconds) const {
  return realSeconds >= _globals->GetInt("SIMULATION_TIME_MIN");
}

AwaySimulationResult AwaySimulatorService::SimulateGame(int seconds, int realSeconds,
                                                        int playerSeconds) const {
  auto zones = _zones->Find<zones::AmbervineZoneController>(
      [](const auto& zone) { return zone.IsBuilt() || zone.Build->IsBuilding(); });
  // Remembered before the next loop resumes every job, which would wipe out who had been paused.
  // They are paused again only when the domains have ticked.
  std::vector<zones::AmbervineZoneController*> paused;
  for (auto* zone : zones) {
    if (zone->Job->IsPaused()) paused.push_back(zone);
  }
  for (auto* zone : zones) {
    zone->Job->Resume();
    zone->SimulationTick(static_cast<float>(realSeconds));
  }
  TickDomains(realSeconds, playerSeconds);
  for (auto* zone : paused) zone->Job->Pause();

  AwaySimulationResult result;
  // After 10000 seconds away with a limit of 3600 the zones tick for 10000, but the income counts
  // 3600. The test for long enough takes the real time.
  if (IsLongEnough(realSeconds))
    result.MoneyGenerated = _income->CalculateIncomeForSeconds(seconds);
  result.TimeElapsed = seconds;
  return result;
}

void AwaySimulatorService::TickDomains(int realSeconds, int playerSeconds) const {
  auto tick = [this](const char* domain, int time) {
    // A domain that isn't bound is passed over.
    if (auto* service = _container->Find<core::IGameService>(domain)) {
      service->Tick(static_cast<float>(time));
    }
  };
  tick("investigations", realSeconds);
  tick("videos", playerSeconds);
  tick("timedJobs", realSeconds);
  tick("reusableMissions", playerSeconds);
  tick("timedBonuses", playerSeconds);
  tick("spins", playerSeconds);
}

void AwaySimulatorService::SimulateBreak(int seconds) const {
  for (auto* zone : _zones->Find<zones::AmbervineZoneController>(
           [](const auto& zone) { return zone.Build->IsBuilding(); })) {
    zone->Build->Tick(static_cast<float>(seconds));
  }
  TickDomains(seconds, seconds);
}

}  // namespace ambervine::game
