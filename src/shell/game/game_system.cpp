/*
 * Drives the domains of the game through their life, with the walk of the units at a fixed place
 * among them. Initialize, Tick and Dispose each run one list of domains, then deal with the walk,
 * then run a second list; the order of the lists in Domains is therefore the order of the calls.
 * Two flags steer it: IsInitialized is set by Initialize and cleared by Dispose, IsPlaying by
 * StartGame, Pause and Resume. Tick needs both, a save only the second. The walk's job outlives
 * the tick that starts it, so whatever comes next ends it first.
 */
#include "shell/game/game_system.h"

#include "core/analytics/game_analytics.h"
#include "economy/economy_ports.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/clock.h"
#include "kernel/save/save_service.h"
#include "liveops/liveops_ports.h"
#include "people/people_ports.h"
#include "production/production_ports.h"
#include "shell/clock/time_service.h"
#include "shell/decks/deck_system.h"
#include "shell/game/game_services.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "shell/walk/unit_walk_system.h"
#include "tutorial/tutorial_ports.h"
#include "ui/ui_ports.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"
#include "zones/energy/energy_system.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/zone/zones_system.h"

namespace ambervine::shell {

// The life of the world. The walk has its place between the lists: see below.
// clang-format off
struct GameSystem::Domains {
  // ForEach calls from top to bottom, so a domain can count on those above it being initialized
  // already. Statistics and the city come first. Whoever adds a domain here has to add it to
  // disposedAfterWalk as well, at the mirrored place.
  GameServices<
      economy::IGameStatisticsService,
      world::CitySystem,
      world::IAmbervineCameraGameService,
      IDeckSystem,
      zones::IZonesSystem,
      people::IPeopleGameService,
      people::IEmployeesGameService,
      people::IClientsGameService,
      people::IWaitersGameService,
      people::IEmployeeDraftGameService,
      zones::ITimedJobsSystem,
      economy::IRequirementsGameService,
      people::PeopleRandomizerGameUseCases,
      world::IBuildersGameService,
      economy::ICurrencyGameService,
      people::IVehiclesGameService,
      world::ISelectService,
      economy::IImprovementsGameService,
      production::ISuppliersGameService,
      economy::IInvestigationsGameService,
      ui::IResourceEffectsGameService,
      world::IParticleEffectsGameService,
      economy::ITipJarEffectsGameService,
      production::IOvenGameService,
      tutorial::ITutorialsSystem,
      liveops::IVipsGameService,
      people::IPremiumEmployeesGameService,
      economy::ITipJarGameService,
      production::IDeliveryGameService,
      production::ITransfersGameService,
      liveops::IRotatingEventsGameService,
      ui::INewsGameService,
      production::IItemInventoryGameService,
      production::IWaterGameService,
      economy::IPlayerLevelGameService,
      economy::IQuestsGameService,
      economy::IOrderedMissionsGameService,
      economy::IReusableMissionsGameService,
      people::IOrdersGameService,
      production::IConvertersGameService,
      core::IAnalyticsGameService,
      production::IGardenGameService,
      liveops::IVideosGameService,
      economy::ITokenEntitiesGameService,
      people::IManagersGameService,
      IPathfindingSystem>
      initializedFirst;
  // Initialized once the walk system is. Its mirror is disposedFirst.
  GameServices<
      ui::IUIGameService,
      people::ICleaningGameService,
      zones::EnergySystem,
      liveops::ILiveopsOffersService,
      economy::ISalariesGameService,
      liveops::ITimedBonusesGameService,
      liveops::IVideoPathsService,
      world::IWorldFxGameService,
      world::IStorageVisualsGameService,
      liveops::ISpinsGameService,
      economy::ICardsGameService>
      initializedAfterWalk;

  // Not every domain needs a tick, and the order is its own, not that of the initialization.
  // ITimeService leads, so the others tick after it in the same frame. It is the only one here
  // that the other lists don't have: GameSystem neither initializes nor disposes it.
  GameServices<
      ITimeService,
      ui::IUIGameService,
      people::ICleaningGameService,
      world::IAmbervineCameraGameService,
      people::IPeopleGameService,
      people::IClientsGameService,
      economy::ICurrencyGameService,
      people::IVehiclesGameService,
      zones::IZonesSystem,
      zones::ITimedJobsSystem,
      production::ISuppliersGameService,
      economy::IInvestigationsGameService,
      people::IEmployeeDraftGameService,
      production::IOvenGameService,
      liveops::IVipsGameService,
      liveops::IVideosGameService,
      liveops::IRotatingEventsGameService,
      production::IWaterGameService,
      people::IOrdersGameService,
      liveops::ILiveopsOffersService,
      liveops::IVideoPathsService>
      tickedFirst;
  // By the time these tick, the walk's job for this frame has been started and may be running
  // beside them.
  GameServices<
      economy::ISalariesGameService,
      economy::IReusableMissionsGameService,
      liveops::ITimedBonusesGameService,
      liveops::ISpinsGameService>
      tickedAfterWalk;

  // Exactly initializedAfterWalk, backwards: what came last goes first.
  GameServices<
      economy::ICardsGameService,
      liveops::ISpinsGameService,
      world::IStorageVisualsGameService,
      world::IWorldFxGameService,
      liveops::IVideoPathsService,
      liveops::ITimedBonusesGameService,
      economy::ISalariesGameService,
      liveops::ILiveopsOffersService,
      zones::EnergySystem,
      people::ICleaningGameService,
      ui::IUIGameService>
      disposedFirst;
  // This is initializedFirst backwards, with two exceptions. Statistics go between the
  // improvements and the selection instead of at the very end, and the city is left out, because
  // Dispose has to wait for it.
  GameServices<
      IPathfindingSystem,
      people::IManagersGameService,
      economy::ITokenEntitiesGameService,
      liveops::IVideosGameService,
      production::IGardenGameService,
      core::IAnalyticsGameService,
      production::IConvertersGameService,
      people::IOrdersGameService,
      economy::IReusableMissionsGameService,
      economy::IOrderedMissionsGameService,
      economy::IQuestsGameService,
      economy::IPlayerLevelGameService,
      production::IWaterGameService,
      production::IItemInventoryGameService,
      ui::INewsGameService,
      liveops::IRotatingEventsGameService,
      production::ITransfersGameService,
      production::IDeliveryGameService,
      economy::ITipJarGameService,
      people::IPremiumEmployeesGameService,
      liveops::IVipsGameService,
      tutorial::ITutorialsSystem,
      production::IOvenGameService,
      economy::ITipJarEffectsGameService,
      world::IParticleEffectsGameService,
      ui::IResourceEffectsGameService,
      economy::IInvestigationsGameService,
      production::ISuppliersGameService,
      economy::IImprovementsGameService,
      economy::IGameStatisticsService,
      world::ISelectService,
      people::IVehiclesGameService,
      economy::ICurrencyGameService,
      world::IBuildersGameService,
      people::PeopleRandomizerGameUseCases,
      economy::IRequirementsGameService,
      zones::ITimedJobsSystem,
      people::IEmployeeDraftGameService,
      people::IWaitersGameService,
      people::IClientsGameService,
      people::IEmployeesGameService,
      people::IPeopleGameService,
      zones::IZonesSystem,
      IDeckSystem,
      world::IAmbervineCameraGameService>
      disposedAfterWalk;  // the city goes last
};
// clang-format on

GameSystem::GameSystem() : _domains(std::make_unique<Domains>()) {}
// Defined here, where Domains is complete: the unique_ptr in the header can't delete a type that
// is only declared.
GameSystem::~GameSystem() = default;

void GameSystem::Initialize() {
  // A second call changes nothing until Dispose has cleared the flag.
  if (IsInitialized) return;
  auto initialize = [](core::IGameService& domain) { domain.Initialize(); };
  _domains->initializedFirst.ForEach(initialize);
  _walkSystem->Initialize(_clock->DeltaTime());
  _domains->initializedAfterWalk.ForEach(initialize);
  // Raised last: if a domain throws on the way, the world doesn't count as initialized and isn't
  // ticked.
  IsInitialized = true;
}

// Expects Initialize to have run, as Tick stays idle without it. SaveGame does nothing before
// IsPlaying is set, so a save asked for during the first three calls is dropped, while one asked
// for during the refresh of the quests goes through.
void GameSystem::StartGame() {
  _sessionsService->AddActiveSessionToCount();
  _buildersGameService->StartService();
  _managersGameService->InitializeScene();
  IsPlaying = true;
  _updateQuestsService->RefreshQuestGroups();
}

void GameSystem::Tick(float deltaTime) {
  // While the game is paused this also skips EndJob, so the last job is ended by the first tick
  // after Resume, by Dispose or by OnDestroy.
  if (!IsInitialized || !IsPlaying) return;
  _walkSystem->EndJob();  // everybody stands where he is seen
  auto tick = [deltaTime](core::IGameService& domain) { domain.Tick(deltaTime); };
  _domains->tickedFirst.ForEach(tick);
  TickWalk(deltaTime);
  _domains->tickedAfterWalk.ForEach(tick);
  // The flag keeps it to one routine at a time, however many ticks find the map dirty before it is
  // done. Three changes before the check in frame 7 cost one rebuild, in frame 8.
  if (!_pathfindingRebuildScheduled && _pathfindingSystem->IsDirty()) {
    _pathfindingRebuildScheduled = true;
    StartRoutine(RebuildPathfinding());
  }
}

/// The job runs beside the rest of the frame, until the next tick.
void GameSystem::TickWalk(float deltaTime) {
  _walkSystem->ProcessEvents();
  _walkSystem->StartJob(deltaTime);
}

// Waits a frame, so that further changes in this one are covered by the same rebuild. The flag
// falls only after Rebuild; if the map is dirty again later, the next tick schedules another.
Routine GameSystem::RebuildPathfinding() {
  co_await NextFrame();
  _pathfindingSystem->Rebuild();
  _pathfindingRebuildScheduled = false;
}

// Pausing and quitting come through here, too. After Pause, or before StartGame, they save
// nothing.
void GameSystem::SaveGame(bool forceSave) {
  if (!IsPlaying) return;
  if (forceSave) {
    _saveService->ForceSaveInRemote(nullptr);
  } else {
    _saveService->Save(nullptr);
  }
}

// Undoes Initialize in the opposite order. IsPlaying is left as it is, so the game should be
// paused before this is called: the wait for the city can take several frames, and Tick looks at
// both flags.
Routine GameSystem::Dispose() {
  if (!IsInitialized) co_return;
  auto dispose = [](core::IGameService& domain) { domain.Dispose(); };
  _domains->disposedFirst.ForEach(dispose);
  // The job has to be over before Reset takes away what it may still be working on.
  _walkSystem->EndJob();
  _walkSystem->Reset();
  _domains->disposedAfterWalk.ForEach(dispose);
  co_await _citySystem->DisposeAndWait();
  // Only now may Initialize build the world anew.
  IsInitialized = false;
}

void GameSystem::OnUpdate() {
  Tick(_clock->DeltaTime());
}

void GameSystem::OnDestroy() {
  // Covers an end without Dispose: the job of the last tick may still be running when the object
  // goes.
  _walkSystem->EndJob();
}

}  // namespace ambervine::shell
