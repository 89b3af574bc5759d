/*
 * Puts the game together on an engine and starts it. The constructor installs the services, adds
 * the kernel with a saving step before its restart, and registers the scenes. Start has to follow
 * as a separate call: it starts the container, loads the splash scene and only then initializes
 * the kernel. The choice of a practice store reaches both the game's own server and the services
 * of the Game scene.
 */
#include "app/application.h"

#include "app/scenes.h"
#include "core/support/customer_support.h"
#include "economy/sessions/sessions_system.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "game/start/framework.h"
#include "game/system/game_system.h"
#include "generic/buildings/building_calls.h"
#include "generic/items/item_calls.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel.h"
#include "kernel/server/core_server_settings.h"
#include "liveops/ads/gifts_without_film.h"
#include "liveops/ads/videos_system.h"
#include "liveops/events/simulated_events.h"
#include "liveops/purchases/practice_store.h"
#include "server/game_server.h"
#include "shell/data/game_static_model.h"

namespace ambervine::app {

using namespace kernel;

namespace {

/// A restart loads what was saved last, so nothing more happens.
class TaskSaveGame final : public Task {
 public:
  // Completes in the same call, also when no game is found, so a restart from outside a game is
  // not held up.
  void DoStart() override {
    for (const auto& game : _scenes->FindAll<game::GameSystem>()) {
      game->SaveSoon();
      game->Pause();
    }
    Complete();
  }

 private:
  Inject<Scenes> _scenes;
};

}  // namespace

Application::Application(Engine& engine, bool hasPracticeStore) : _engine(engine) {
  InstallServices(hasPracticeStore);
  Task& restart = game::AddKernel(engine, "settings/kernel");
  // As a dependency, the saving task has to complete before the restart runs. It is added under
  // the same parent.
  restart.AddDependency(AddTask<TaskSaveGame>(*restart.Object().Parent()));
  RegisterScenes(engine);
  if (!hasPracticeStore) return;
  // Registers the store in the services of the scene, not in those of the engine.
  engine.scenes.Extend("Game", [](Scene& scene) {
    scene.Services().Single<liveops::PracticeStore, liveops::IDeviceStore>();
  });
}

Application::~Application() = default;

void Application::InstallServices(bool hasPracticeStore) {
  Container& services = _engine.Services();
  // Loaded once for both the server and the framework, so the two start from the same settings.
  auto server = LoadContent<CoreServerSettings>(_engine.assets, "settings/server");
  _server = game::StartOwnServer(_engine, server, _engine.assets.Folder(), hasPracticeStore);
  game::InstallFramework(services, _engine.assets, server);
  services.Install<shell::GameDataInstaller>();
  services.Install<generic::DICharacterServiceInstaller>();
  services.Install<generic::DIBuildingServiceInstaller>();
  services.Install<economy::SessionsInstaller>();
  services.Single<liveops::IVideosSystem>().AsDefault();
  services.Single<liveops::GiftsWithoutFilm, liveops::IMediationSdk>();
  // Journeys keep a simulated festival.
  services.Keep(LoadContent<liveops::RotatingEventsSettings>(_engine.assets, "settings/events"));
  services.Install(core::CustomerSupportCoreInstaller{
      LoadContent<core::CustomerSupportSettings>(_engine.assets, "settings/support")});
}

void Application::Start() {
  _engine.Services().Start();
  _engine.scenes.Load("Splash", LoadMode::Replace);
  _engine.Services().Get<Kernel>().Initialize();
}

}  // namespace ambervine::app
