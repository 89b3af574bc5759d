/*
 * Tells the container which classes stand behind the interfaces of the zones module, and makes
 * plain zone models from static data. The module installer binds the system and the creation
 * service; the game installer adds defaults that a game can replace one by one.
 */
#include "zones/zone/zones_defaults.h"

#include "engine/container/container.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zones_creation_service.h"

namespace ambervine::zones {

std::unique_ptr<ZoneModel> ZoneModelDefaultFactory::Create(const std::string& id,
                                                           const std::string& templateId) {
  const ZoneStaticModel* data = _staticModels->FindZoneStaticModel(templateId);
  // The model keeps a reference to the data, which therefore has to outlive it. Null for an
  // unknown template makes ZonesSystem::Create give up before it makes a controller.
  return data ? std::make_unique<ZoneModel>(id, *data) : nullptr;
}

void ZonesModuleInstaller::InstallBindings(Container& container) const {
  container.Single<ZonesSystem, ZonesSystem, IZonesSystem>();
  container.Single<ZonesCreationService>();
  container.Install<TimedJobsModuleInstaller>();
}

void ZonesGameDefaultInstaller::InstallBindings(Container& container) const {
  // A game with its own kinds of zones can bind another controller factory and keep the remaining
  // defaults.
  container.Single<ZoneControllerDefaultFactory, IZoneControllerFactory>().AsDefault();
  container.Single<ZoneModelDefaultFactory, IZoneModelFactory>().AsDefault();
  container.Single<SlotControllerDefaultFactory, ISlotControllerFactory>().AsDefault();
  container.Single<ZonesInSceneDefaultService, IZonesInSceneService>().AsDefault();
  container.Keep(ZoneSettings()).AsDefault();
  container.Defaults<IZoneBuildJobViewsPool, IZoneTimedJobEffectsService>();
  container.Install<TimedJobsGameDefaultInstaller>();
}

}  // namespace ambervine::zones
