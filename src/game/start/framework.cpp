/*
 * Prepares what a game stands on before its own data comes in: a server run by the program itself,
 * the framework's bindings, and the kernel object with its groups of tasks. StartOwnServer writes
 * addresses into the settings, so it has to run before InstallFramework hands those settings to
 * the container. AddKernel then builds the objects that start and restart the game, and ties each
 * group of tasks to the component that runs it.
 */
#include "game/start/framework.h"

#include "core/analytics/analytics_controller.h"
#include "core/analytics/attribution.h"
#include "core/assets/asset_manager.h"
#include "core/audio/audio_installer.h"
#include "core/startup/authentication_systems.h"
#include "core/startup/push_messaging_controller.h"
#include "core/startup/startup_tasks.h"
#include "core/text/native_alert.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/kernel_tasks.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/boot/task_manager.h"
#include "kernel/data/game_variable_image_helper.h"
#include "kernel/server/server_installer.h"
#include "kernel/settings/debug_settings.h"
#include "kernel/user/user_controller.h"
#include "liveops/ads/idfa_system.h"
#include "server/game_server.h"
#include "ui/kit/kit_installer.h"
#include "ui/menus/loading_screen_service.h"
#include "ui/startup/consent.h"

namespace ambervine::game {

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

/// A new login brings what the server has changed. Without a window nobody touches anything,
/// however long a run takes.
class TaskRestartUntouched final : public TaskRestart {
 public:
  // Without a window the task completes at once, so the group of tasks it belongs to still comes
  // to an end.
  void DoStart() override { _view->HasWindow() ? TaskRestart::DoStart() : Complete(); }

 private:
  Inject<View> _view;
};

}  // namespace

// The caller owns the server and has to keep it for as long as the addresses in the settings are
// used. The engine must outlive it, since the server's clock function holds a reference to the
// engine's wall clock.
std::unique_ptr<server::GameServer> StartOwnServer(const Engine& engine,
                                                   CoreServerSettings& settings,
                                                   const Path& contentFolder,
                                                   bool sellsWithoutProof) {
  // An entry for the current server means that its address is known, so none is started. A second
  // call with the same settings ends here too, because the first has entered its own address
  // below.
  if (settings.serverList.Find(settings.CurrentServer())) return nullptr;
  // The signing key comes from the same settings that the client reads, so that both sides sign
  // alike.
  auto own = std::make_unique<server::GameServer>(server::GameServerOptions{
      .database = engine.DataFolder() / "server.sqlite",
      .contentFolder = contentFolder,
      .signingKey = SigningKeyOf(settings),
      .now = [&clock = engine.wallClock] { return ToUnixSeconds(clock.UtcNow()); },
      .seed = engine.Seed(),
      .bringsPlayersBack = true,
      .sellsWithoutProof = sellsWithoutProof});
  // The addresses are asked of the server, so it has to exist first. From here on the client finds
  // it like any other server in the list.
  settings.serverList[settings.CurrentServer()] = own->Address();
  settings._S3BucketURL = own->BucketAddress();
  settings._geoIpURL = own->GeoIpAddress();
  return own;
}

// The settings files are read while the bindings are made, so `assets` must be able to deliver the
// settings folder by now.
void InstallFramework(Container& services, Assets& assets, const CoreServerSettings& server) {
  services.Install<DIMessageBusInstaller>();
  services.Install(
      DITaskManagerInstaller{LoadContent<TaskManagerSettings>(assets, "settings/tasks")});
  services.Install(LoadContent<DebugSettings>(assets, "settings/debug"));
  services.Install<core::AudioInstaller>();
  services.Install<ui::KitInstaller>();
  services.Single<ui::LoadingScreenService>();
  services.Install(DICoreServerInstaller{server});
  services.Install(core::DIAnalyticsControllerInstaller{
      LoadContent<core::AnalyticsSettings>(assets, "settings/analytics"),
      LoadContent<core::AttributionSettings>(assets, "settings/attribution")});
  services.Install<core::DIAuthenticationSystemInstaller>();
  services.Install(
      core::DIBundleInstaller{LoadContent<core::CustomAtlasSettings>(assets, "settings/atlases")});
  services.Single<core::NativeAlert>();
  services.Single<core::PushMessagingController>();
  services.Defaults<core::IPushMessaging>();
  services.Install<liveops::IdfaInstaller>();
  services.Single<ui::AskingIdfaSystem>();  // only developers ask here
}

// Builds three groups under one lasting object: start, restart and inactivity. The tasks in braces
// are those that a task waits for, which makes each group a small graph rather than a list.
Task& AddKernel(Engine& engine, std::string_view settings) {
  Scenes::Assembly assembly(engine.scenes);
  SceneObject& root = engine.scenes.Lasting().Create("Kernel");
  Kernel& kernel = root.Add<Kernel>();
  RestartManager& restartManager = root.Add<RestartManager>();
  root.Add<GameVariableImageHelper>();
  // The kernel and the restart manager are bound here while their groups of tasks are still unset;
  // these are assigned further down, so neither may be set going before this function has
  // returned.
  engine.Services().Install(DIKernelInstaller{
      LoadContent<KernelSettings>(engine.assets, settings),
      LoadContent<GameSettings>(engine.assets, "settings/game"), restartManager, kernel});
  engine.Services().Install(DIUserControllerInstaller{root.Add<UserController>()});

  // The manager's container is the group's own object, the same one that the AddTask calls below
  // are given.
  auto addGroup = [&](const char* name) -> SceneObject& {
    SceneObject& group = root.AddChild(name);
    group.Add<TaskManager>().taskContainer = group;
    return group;
  };
  SceneObject& start = addGroup("StartTasks");
  AddTask<TaskInitLocale>(start);
  // All that follows in this group waits for the consent form, directly or through another task:
  // attribution, for example, is initialized after the consent and started after that. Only the
  // locale doesn't wait, as it is added without a predecessor.
  auto& consent = AddTask<core::TaskConsentForm>(start);
  AddTask<liveops::TaskIDFATracking>(start, {consent});
  AddTask<core::TaskInitAnalytics>(start, {consent});
  auto& attributionStart = AddTask<core::TaskInitializeAttribution>(start, {consent});
  AddTask<core::TaskStartAttribution>(start, {attributionStart});
  AddTask<core::TaskInitializePushMessaging>(start, {consent});
  AddTask<core::TaskAuthenticate>(start, {consent});
  kernel.tasks = start.Get<TaskManager>();

  SceneObject& restart = addGroup("RestartTasks");
  // The restart is a single chain: stop the web calls, stop the kernel, leave the scene, enter the
  // initial one, start the kernel. Whatever holds back this first task therefore holds back the
  // whole restart, which is why it is the one returned.
  auto& stopCalls = AddTask<TaskStopWebCallEngine>(restart);
  auto& stop = AddTask<TaskStopKernel>(restart, {stopCalls});
  // The first takes the place of a switch whose tasks were just stopped; the second waits.
  auto& leave = AddTask<TaskEnterScene>(restart, {stop});
  auto& splash = AddTask<TaskEnterInitialScene>(restart, {leave});
  AddTask<TaskStartKernel>(restart, {splash});
  restartManager.restartTasks = restart.Get<TaskManager>();
  SceneObject& inactivity = addGroup("InactivityTasks");
  AddTask<TaskRestartUntouched>(inactivity);
  restartManager.inactivityTasks = inactivity.Get<TaskManager>();
  return stopCalls;
}

}  // namespace ambervine::game
