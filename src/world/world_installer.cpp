/*
 * Registers the services of the world in the container: cities and travel, selection, builders,
 * storage visuals, effects and alert bubbles. Several of them also take the role of a game service
 * under a name of their own. Settings are read from content and kept next to the services that
 * they belong to. Ports without an implementation here get a default, which does nothing until
 * their owner binds the real one.
 */
#include "world/world_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "world/bubbles/alert_bubble_view.h"
#include "world/builders/builders_service.h"
#include "world/city/city_system.h"
#include "world/effects/world_fx.h"
#include "world/scene/scene_finder_service.h"
#include "world/selection/select_service.h"
#include "world/storage_visuals/storage_visuals_system.h"
#include "world/travel/city_prepare_service.h"
#include "world/travel/city_travel_service.h"
#include "world/world_ports.h"

namespace ambervine::world {

void WorldInstaller::InstallBindings(Container& container) const {
  container.Single<CitySystem>();
  container.Role<CitySystem, core::IGameService>("city");
  container.Single<CityPersistenceUseCases>();
  container.Single<CityPrepareService>();
  container.Single<CityTravelService>();
  container.Single<ICityEventListener>().AsDefault();
  container.Single<SceneFinderService>();
  // One object serves both types: its own, which the role below refers to, and the port that other
  // domains use.
  container.Single<SelectService, SelectService, ISelectService>();
  container.Role<SelectService, core::IGameService>("selection");
  container.Single<ISelectServiceEventsListener>().AsDefault();
  container.Single<BuildersService, BuildersService, IBuildersService>();
  container.Role<BuildersService, core::IGameService>("builders");
  // The settings are loaded during the binding itself, not on first use, so `Assets` must be
  // available from the container before this installer runs.
  container.Keep(
      LoadContent<StorageVisualSettings>(container.Get<Assets>(), "settings/storage_visuals"));
  container
      .Single<StorageVisualControllerFactory<StorageVisualController>,
              IStorageVisualControllerFactory>()
      .WithId("default");
  container.Single<StorageVisualsSystem, StorageVisualsSystem, IStorageVisualsSystem>();
  container.Role<StorageVisualsSystem, core::IGameService>("storageVisuals");
  container.Keep(LoadContent<WorldFxSettings>(container.Get<Assets>(), "settings/worldFx"));
  container.Single<WorldFxSystem, WorldFxSystem, IZonesWorldFxService>();
  container.Role<WorldFxSystem, core::IGameService>("worldFx");
  container.Keep(
      LoadContent<AlertBubbleSettings>(container.Get<Assets>(), "settings/alert_bubbles"));
  container.Single<AlertBubbleViewPool, IAlertBubbleViewPool>();
  container.Defaults<ILastCities, IUIBuildersListener, IAmbervineCameraGameService>();
}

}  // namespace ambervine::world
