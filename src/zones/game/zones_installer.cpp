/*
 * Binds the services, factories, pools and listeners of the zones into one container. The settings
 * and the general zones module go in first, then what is particular to this game, and the storage
 * and room modules last. Several classes are bound once for use by type and then given roles,
 * under which the game's services, the save parts or the gem payments find them.
 */
#include "zones/game/zones_installer.h"

#include "engine/assets/content.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/energy/energy_system.h"
#include "zones/game/ambervine_zone_build.h"
#include "zones/game/car_queue.h"
#include "zones/game/job_views.h"
#include "zones/game/next_step.h"
#include "zones/game/world_indicators.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zone_job.h"
#include "zones/game/zone_kinds.h"
#include "zones/game/zones_events_listener.h"
#include "zones/game/zones_persistence.h"
#include "zones/game/zones_requirements_service.h"
#include "zones/room/room_installer.h"
#include "zones/storage/storage_installer.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zones_creation_service.h"
#include "zones/zone/zones_defaults.h"

namespace ambervine::zones {

void ZonesInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Install<ZonesModuleInstaller>();
  // Gives only the role; the system itself is not bound in this method. The same holds for the
  // timed jobs below.
  container.Role<ZonesSystem, core::IGameService>("zones");
  container.Single<ZoneKinds>();
  container.Single<AmbervineZoneModelFactory, IZoneModelFactory>();
  container.Single<AmbervineZoneControllerFactory, IZoneControllerFactory>();
  container.Single<AmbervineSlotControllerFactory, ISlotControllerFactory>();
  container.Role<ITimedJobsSystem, core::IGameService>("timedJobs");
  container.Single<ZonesInSceneDefaultService, IZonesInSceneService>();
  container.Single<ZonesPersistence>();
  // The name is also used for the game service above. The two do not clash in meaning, as each
  // role belongs to its own interface.
  container.Role<ZonesPersistence, core::ISavePart>("zones");
  container.Single<ZonesRequirementsService>();
  container.Single<ZoneUnlockingAnalyticsService>();
  container.Single<ZoneAttributesRepository>();
  container.Single<ZonesBonusProvider>();
  container.Single<ZoneBuildUseCase>();
  container.Role<ZoneBuildUseCase, liveops::IPaidWithGems>("Build");
  container.Single<NextStep>();
  // Bound by its own type because the events listener asks for it directly; the two roles after it
  // add the running service and the saved part.
  container.Single<EnergySystem>();
  container.Role<EnergySystem, core::IGameService>("energy");
  container.Role<EnergySystem, core::ISavePart>("energy");
  container.Single<AmbervineZonesEventsListenerProxy, IZonesEventsListenerProxy>();
  container.Listener<ZonesCurrencyEventsListener, economy::ICurrencyEventsListener>();
  container.Single<AmbervineZoneBuildJobViewsPool, IZoneBuildJobViewsPool>();
  container.Single<AmbervineTimedJobViewsPool, ITimedJobViewsPool>();
  container.Single<ZonesSlotsUseCases>();
  container.Single<ZoneTimedJobsUseCases>();
  container.Single<VehiclesZonesUseCases>();
  // The settings are loaded while the bindings are still being made, so Assets has to be available
  // in the container before this installer runs.
  container.Keep(LoadContent<ZoneWorldIndicatorSettings>(container.Get<Assets>(),
                                                         "settings/world_indicators"));
  // The class is listed again beside its interface, so that it can be asked for by either; a
  // binding that lists only the interface is meant to be asked for by that alone.
  container.Single<AmbervineZonesWorldIndicatorsService, AmbervineZonesWorldIndicatorsService,
                   IZonesWorldIndicatorsService>();
  container.Role<AmbervineZonesWorldIndicatorsService, core::IGameService>("worldIndicators");
  container.Single<IZoneTimedJobEffectsService>().AsDefault();
  container.Single<IGlobalZonesQueueEventsListener>().AsDefault();
  container.Install<StorageModuleInstaller>();
  container.Install<RoomModuleInstaller>();
}

}  // namespace ambervine::zones
