/*
 * Binds what the tutorial consists of: the script engine with its commands, the actors, and the
 * services that keep flags and progress. `TutorialInstaller` is the way in, and it installs the
 * other two. The engine knows commands only by the ids given here, so a script's vocabulary is the
 * sum of these bindings.
 */
#include "tutorial/tutorial_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "kernel/server/call_factory.h"
#include "tutorial/actors/actor_commands.h"
#include "tutorial/actors/dummies_system.h"
#include "tutorial/guide/first_day.h"
#include "tutorial/guide/tutorial_catalogue.h"
#include "tutorial/guide/tutorial_events_listener.h"
#include "tutorial/guide/tutorial_progress_service.h"
#include "tutorial/guide/tutorials_flags_service.h"
#include "tutorial/guide/tutorials_system.h"
#include "tutorial/progress_call.h"
#include "tutorial/script/game_commands.h"
#include "tutorial/script/pointer_service_adapter.h"
#include "tutorial/script/target_finder_service.h"
#include "tutorial/script/targetable.h"
#include "tutorial/script/txt_command_engine.h"
#include "tutorial/script/txt_event_service.h"
#include "tutorial/script/view_commands.h"
#include "tutorial/script/wait_commands.h"
#include "tutorial/script/zone_txt_events.h"

namespace ambervine::tutorial {

void ScriptInstaller::InstallBindings(Container& container) const {
  // Bound by its interface, which is what the wait commands and `ZoneTxtEvents` inject. They must
  // share one instance, or a wait would miss what the zones send.
  container.Single<TxtEventService, ITxtEventService>();
  container.Listener<ZoneTxtEvents, zones::IZoneBuildListener>();
  container.Single<TxtCommandEngine>();
  // One instance for all as well: components write their keys into the table that
  // `TargetFinderService` reads.
  container.Single<TargetableService>();
  container.Single<TargetFinderService>();
  container.Single<PointerServiceAdapter>();
  // An id must be in capitals and without spaces, as `ProcessLine` cuts the line at its first
  // space and upper-cases the word before asking for it. The commands are transient because they
  // keep what they parsed in their fields: with a shared object, a second CAMERA line would
  // overwrite the first before either has run.
  container.Transient<TxtCommandCamera, TxtCommandBase>().WithId("CAMERA");
  container.Transient<TxtCommandWait, TxtCommandBase>().WithId("WAIT");
  container.Transient<TxtCommandWaitEvent, TxtCommandBase>().WithId("WAIT_EVENT");
  container.Transient<TxtCommandWaitMultipleEvents, TxtCommandBase>().WithId("WAIT_MULTI_EVENT");
  container.Transient<TxtCommandFilterInput, TxtCommandBase>().WithId("FILTER");
  container.Transient<TxtCommandParticle, TxtCommandBase>().WithId("PARTICLE");
  container.Transient<TimeScaleCommand, TxtCommandBase>().WithId("TIMESCALE");
  container.Transient<FlagsCommand, TxtCommandBase>().WithId("FLAGS");
  container.Transient<SpawnVehicleCommand, TxtCommandBase>().WithId("SPAWN_VEHICLES");
  container.Transient<AddItemToWarehouseTxtCommand, TxtCommandBase>().WithId("ADD_ITEM");
}

void ActorsInstaller::InstallBindings(Container& container) const {
  container.Single<DummiesSystem>();
  // These extend the same vocabulary through the same base type, so the engine needs no change for
  // them. An id must differ from those in `ScriptInstaller`.
  container.Transient<TxtCommandSpawn, TxtCommandBase>().WithId("SPAWN");
  container.Transient<TxtCommandDespawn, TxtCommandBase>().WithId("DESPAWN");
  container.Transient<TxtCommandMove, TxtCommandBase>().WithId("MOVE");
  container.Transient<TxtCommandTeleport, TxtCommandBase>().WithId("TELEPORT");
  container.Transient<TxtCommandAnimate, TxtCommandBase>().WithId("ANIMATE");
}

void TutorialInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallProgressSet>(container);
  container.Install<ScriptInstaller>();
  container.Install<ActorsInstaller>();
  container.Install<TutorialCatalogueInstaller>();
  // The settings are loaded during installation, not at first use, so `Assets` must be bound in
  // the container before this installer runs.
  container.Keep(LoadContent<TutorialSettings>(container.Get<Assets>(), "settings/tutorials"));
  container.Keep(NewPlayers()).AsDefault();
  container.Single<ITutorialSettingsRepository>().AsDefault();
  // Bound by its own type and by its interface, so either can be injected.
  container.Single<TutorialsSystem, TutorialsSystem, ITutorialsSystem>();
  container.Role<TutorialsSystem, core::IGameService>("tutorials");
  container.Single<TutorialsFlagsService, ITutorialsFlagsService>();
  container.Single<TutorialProgressService, TutorialProgressService, ITutorialProgressService>();
  container.Role<TutorialProgressService, core::ISavePart>("tutorials");
  container.Listener<DefaultTutorialEventsListener, ITutorialEventsListener>();
  container.Listener<TxtEngineEventListener, ITxtEngineEventListener>();
  container.Single<FirstDay>();
}

}  // namespace ambervine::tutorial
