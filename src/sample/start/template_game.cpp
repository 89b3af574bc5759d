/*
 * Puts a whole game together on an engine: its own server, the framework, the general modules, the
 * stores and the scenes. The constructor only binds and registers; `Start` then starts the
 * services, loads the scene and initializes the kernel, so it has to be called after everything is
 * bound. The destructor keeps the engine running for a moment, so that requests under way can end
 * while the server still exists.
 */
#include "sample/start/template_game.h"

#include <chrono>

#include "core/audio/music_service.h"
#include "core/startup/authentication_systems.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "engine/objects/templates.h"
#include "game/start/framework.h"
#include "generic/achievements/kept_achievements.h"
#include "generic/buildings/building_system.h"
#include "generic/buildings/buildings_events_dispatcher.h"
#include "generic/chests/chest_system.h"
#include "generic/clans/clan_system.h"
#include "generic/combatlog/combat_log.h"
#include "generic/friends/friends_system.h"
#include "generic/inbox/core_inbox_system.h"
#include "generic/items/item_system.h"
#include "generic/model/warehouses.h"
#include "generic/quests/quests_system.h"
#include "generic/ranking/ranking_controller.h"
#include "generic/sales/funnel_system.h"
#include "generic/sales/sales_system.h"
#include "generic/seasons/season_system.h"
#include "generic/statistics/statistics_system.h"
#include "kernel/boot/kernel.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "liveops/ads/gifts_without_film.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "liveops/purchases/practice_store.h"
#include "liveops/purchases/store_native_in_app_system.h"
#include "sample/level/level_scene.h"
#include "sample/screens/level_menu.h"
#include "sample/start/example_services.h"
#include "sample/start/template_scene.h"
#include "server/game_server.h"
#include "tutorial/progress_call.h"
#include "ui/kit/style.h"

namespace ambervine::sample {

TemplateGame::TemplateGame(Engine& engine) : _engine(engine) {
  Container& services = engine.Services();
  auto server = LoadContent<kernel::CoreServerSettings>(engine.assets, "settings/server");
  // Has to come before the two calls below, which both take these settings.
  server.serverList = {};  // those that are set know the restaurant
  _server = game::StartOwnServer(engine, server, engine.assets.Folder() / "template", true);
  game::InstallFramework(services, engine.assets, server);

  services.Install<generic::DIGameDataInstaller>();
  // One model serves both names: whoever asks for `GameDynamicModel` gets the model that also
  // knows clans.
  services
      .Single<generic::ClansDynamicModel, generic::ClansDynamicModel, kernel::GameDynamicModel>()
      .Instead();
  services.Install<generic::DIWarehousesInstaller>();
  services.Install<generic::DiClanSystemInstaller>();
  services.Install<generic::DiCombatLogInstaller>();
  services.Install<generic::DIFriendSystemInstaller>();
  services.Install<generic::DIInboxSystemInstaller>();
  services.Install<generic::DIStatisticsSystemInstaller>();
  services.Install<generic::DIQuestsSystemInstaller>();
  // This installer carries loaded settings, so it is passed as an object, while those without
  // settings are only named as types. The funnel below does the same.
  services.Install(generic::DIRankingInstaller{
      LoadContent<generic::RankingSettings>(engine.assets, "template/settings/ranking")});
  services.Install<generic::DISeasonsInstaller>();
  services.Install<generic::DIBuildingInstaller>();
  services.Install<generic::DIBuildingsEventsDispatcher>();
  services.Install<generic::DIItemInstaller>();
  services.Install<generic::DIChestInstaller>();
  services.Install(generic::FunnelSystemInstaller{
      LoadContent<generic::FunnelSettings>(engine.assets, "template/settings/funnel")});
  services.Install<generic::DISalesInstaller>();
  services.Keep(LoadContent<liveops::InAppSettings>(engine.assets, "settings/in_apps"));
  services.Single<liveops::StoreNativeInAppSystem, liveops::INativeInAppSystem>();
  services.Single<liveops::PracticeStore, liveops::IDeviceStore>();
  services.Single<liveops::GiftsWithoutFilm, liveops::IMediationSdk>();

  kernel::BindCalls<tutorial::CallProgressSet>(services);

  // Bound under its own type as well as the interface, so either request leads to the same kind of
  // login.
  services
      .Single<core::EditorAuthenticationSystem, core::EditorAuthenticationSystem,
              core::IAuthenticationSystem>()
      .Instead();
  services.Single<generic::KeptAchievements, generic::PlatformAchievements>();
  services.Install<DiAchievementSystemInstallerExampe>();
  services.Keep(liveops::ReminderSettings());
  services.Single<TestNotificationGenerator, liveops::ILocalPushNotificationGenerator>();

  game::AddKernel(engine, "template/settings/kernel");
  // The template is an object with a single `LevelCellView`, made anew by this function for
  // whoever asks for it by name.
  engine.templates.Register(LevelCellView::kTemplate,
                            [](SceneObject& root) { root.Add<LevelCellView>(); });
  // `Start` loads the scene by this same constant; the level scene has a name of its own and is
  // only registered here.
  engine.scenes.Register(kScene, {BuildTemplate});
  engine.scenes.Register("TemplateLevel", {BuildLevel});
}

/// What the player did last still reaches the server, which hears of one thing after the other.
TemplateGame::~TemplateGame() {
  using Time = std::chrono::steady_clock;
  // The limit is looked at between frames, so a slow frame or the wait below can exceed it a
  // little. `_server` is a member and is destroyed only after this body, so it can still answer
  // here.
  constexpr std::chrono::seconds kLongest(2);
  constexpr int kQuietFrames = 3;
  auto start = Time::now();
  // Three frames in a row without a waiting request end the loop, since a frame may send the next
  // request once an answer has come.
  for (int quiet = 0; quiet < kQuietFrames && Time::now() - start < kLongest; ++quiet) {
    _engine.Frame();
    if (!_engine.http.IsWaiting()) continue;
    _engine.http.Wait(10);
    // The loop's own step raises this to 0, so the count of quiet frames begins again after each
    // wait.
    quiet = -1;
  }
}

// The order matters: services are started before any is fetched, the style and songs are set
// before the scene is loaded, and the kernel is initialized last, after the scene with its tasks
// has been asked for.
void TemplateGame::Start() {
  _engine.Services().Start();
  _engine.Services().Get<ui::Style>().Add(LoadContent<Value>(_engine.assets, "template/style"));
  _engine.Services().Get<core::IMusicService>().SetSongs({"day", "noon"});
  _engine.scenes.Load(kScene, LoadMode::Replace);
  _engine.Services().Get<kernel::Kernel>().Initialize();
}

}  // namespace ambervine::sample
