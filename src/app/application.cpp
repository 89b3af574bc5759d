#include "app/application.h"

#include "app/scenes.h"
#include "core/analytics/analytics_controller.h"
#include "core/analytics/attribution.h"
#include "core/assets/asset_manager.h"
#include "core/audio/audio_installer.h"
#include "core/startup/authentication_systems.h"
#include "core/startup/push_messaging_controller.h"
#include "core/startup/startup_tasks.h"
#include "core/support/customer_support.h"
#include "core/text/native_alert.h"
#include "economy/sessions/sessions_system.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "game/system/game_system.h"
#include "generic/buildings/building_calls.h"
#include "generic/items/item_calls.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/boot/task_manager.h"
#include "kernel/data/assertion_system.h"
#include "kernel/server/server_installer.h"
#include "kernel/user/user_controller.h"
#include "liveops/ads/gifts_without_film.h"
#include "liveops/ads/videos_system.h"
#include "server/game_server.h"
#include "shell/data/game_static_model.h"
#include "ui/kit/kit_installer.h"
#include "ui/menus/loading_screen_service.h"

namespace ambervine::app {

using namespace kernel;

namespace {

/// What the client signs with. A broken setting costs the client its requests, not its start.
std::string SigningKeyOf(CoreServerSettings& settings) {
  try {
    return settings.serverHash();
  } catch (const std::exception& error) {
    Log::Error("The signing key can't be read: " + std::string(error.what()));
    return "";
  }
}

/// The game server that the program brings along, for as long as no other is set.
std::unique_ptr<server::GameServer> StartOwnServer(const Engine& engine,
                                                   CoreServerSettings& settings) {
  if (settings.serverList.Find(settings.CurrentServer())) return nullptr;
  auto own = std::make_unique<server::GameServer>(server::GameServerOptions{
      .database = engine.DataFolder() / "server.sqlite",
      .contentFolder = engine.assets.Folder(),
      .signingKey = SigningKeyOf(settings),
      .now = [&clock = engine.wallClock] { return ToUnixSeconds(clock.UtcNow()); },
      .bringsPlayersBack = true});
  settings.serverList[settings.CurrentServer()] = own->Address();
  settings._S3BucketURL = own->BucketAddress();
  settings._geoIpURL = own->GeoIpAddress();
  return own;
}

/// A restart loads what was saved last, so nothing more happens.
class TaskSaveGame final : public Task {
 public:
  void DoStart() override {
    for (const auto& game : _scenes->FindAll<game::GameSystem>()) {
      game->SaveGame(false);
      game->Pause();
    }
    Complete();
  }

 private:
  Inject<Scenes> _scenes;
};

}  // namespace

Application::Application(Engine& engine) : _engine(engine) {
  InstallServices();
  AddKernel();
  RegisterScenes(engine);
}

Application::~Application() = default;

void Application::InstallServices() {
  Container& services = _engine.Services();
  auto server = LoadContent<CoreServerSettings>(_engine.assets, "settings/server");
  _server = StartOwnServer(_engine, server);

  services.Install<DIMessageBusInstaller>();
  services.Install(
      DITaskManagerInstaller{LoadContent<TaskManagerSettings>(_engine.assets, "settings/tasks")});
  services.Install<DiAssertionSystemInstaller>();
  services.Install<core::AudioInstaller>();
  services.Install<ui::KitInstaller>();
  services.Single<ui::LoadingScreenService>();
  services.Install<shell::GameDataInstaller>();
  services.Install(DICoreServerInstaller{server});
  services.Install<generic::DICharacterServiceInstaller>();
  services.Install<generic::DIBuildingServiceInstaller>();
  services.Install(core::DIAnalyticsControllerInstaller{
      LoadContent<core::AnalyticsSettings>(_engine.assets, "settings/analytics"),
      LoadContent<core::AttributionSettings>(_engine.assets, "settings/attribution")});
  services.Install<core::DIAuthenticationSystemInstaller>();
  services.Install(core::DIBundleInstaller{
      LoadContent<core::CustomAtlasSettings>(_engine.assets, "settings/atlases")});
  services.Single<core::NativeAlert>();
  services.Install<economy::SessionsInstaller>();
  services.Single<liveops::IVideosSystem>().AsDefault();
  services.Single<liveops::GiftsWithoutFilm, liveops::IMediationSdk>();
  services.Single<core::PushMessagingController>();
  services.Defaults<core::IPushMessaging>();
  services.Install(core::CustomerSupportCoreInstaller{
      LoadContent<core::CustomerSupportSettings>(_engine.assets, "settings/support")});
}

void Application::AddKernel() {
  Scenes::Assembly assembly(_engine.scenes);
  SceneObject& root = _engine.scenes.Lasting().Create("Kernel");
  Kernel& kernel = root.Add<Kernel>();
  RestartManager& restartManager = root.Add<RestartManager>();
  _engine.Services().Install(DIKernelInstaller{
      LoadContent<KernelSettings>(_engine.assets, "settings/kernel"),
      LoadContent<GameSettings>(_engine.assets, "settings/game"), restartManager, kernel});
  _engine.Services().Install(DIUserControllerInstaller{root.Add<UserController>()});

  auto addGroup = [&](const char* name) -> SceneObject& {
    SceneObject& group = root.AddChild(name);
    group.Add<TaskManager>().taskContainer = group;
    return group;
  };
  SceneObject& start = addGroup("StartTasks");
  AddTask<TaskInitLocale>(start);
  auto& consent = AddTask<core::TaskConsentForm>(start);
  AddTask<core::TaskInitAnalytics>(start, {consent});
  auto& attributionStart = AddTask<core::TaskInitializeAttribution>(start, {consent});
  AddTask<core::TaskStartAttribution>(start, {attributionStart});
  AddTask<core::TaskInitializePushMessaging>(start, {consent});
  AddTask<core::TaskAuthenticate>(start, {consent});
  kernel.tasks = start.Get<TaskManager>();

  SceneObject& restart = addGroup("RestartTasks");
  auto& save = AddTask<TaskSaveGame>(restart);
  auto& stopCalls = AddTask<TaskStopWebCallEngine>(restart, {save});
  auto& stop = AddTask<TaskStopKernel>(restart, {stopCalls});
  // The first takes the place of a switch whose tasks were just stopped; the second waits.
  auto& leave = AddTask<TaskEnterScene>(restart, {stop});
  auto& splash = AddTask<TaskEnterInitialScene>(restart, {leave});
  AddTask<TaskStartKernel>(restart, {splash});
  restartManager.restartTasks = restart.Get<TaskManager>();
  restartManager.inactivityTasks = addGroup("InactivityTasks").Get<TaskManager>();
}

void Application::Start() {
  _engine.Services().Start();
  _engine.scenes.Load("Splash", LoadMode::Replace);
  _engine.Services().Get<Kernel>().Initialize();
}

}  // namespace ambervine::app
