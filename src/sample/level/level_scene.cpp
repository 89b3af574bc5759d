/*
 * Builds the level in code: ground, things, characters, cameras, adverts, the main menu and the
 * tasks for entering and leaving. BuildLevel does this in one pass, and the parts find each other
 * through the scene's service container, where the strollers, the snapshot camera and the menu are
 * registered. The menu isn't opened while building; an enter task does that.
 */
#include "sample/level/level_scene.h"

#include <vector>

#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/people_artist.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/scenery/varied_look.h"
#include "engine/space/ground.h"
#include "engine/space/path_seeker.h"
#include "engine/view/camera.h"
#include "engine/view/camera_picture.h"
#include "generic/model/character.h"
#include "kernel/boot/add_task.h"
#include "kernel/boot/kernel_installer.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/data/data_warehouse.h"
#include "liveops/ads/ads_installer.h"
#include "liveops/ads/adverts_shortcuts.h"
#include "liveops/ads/video_ad_system.h"
#include "people/game/ambervine_people_system.h"
#include "people/person/people_default_view.h"
#include "sample/level/main_menu.h"
#include "sample/level/snapshot_camera.h"
#include "sample/level/strollers.h"
#include "shell/walk/unit_walk_system.h"
#include "ui/menus/screen.h"

namespace ambervine::sample {

namespace {

// Opens the menu that BuildLevel has registered as a service: its object is made active, then the
// menu is initialized, then given focus. It completes within the same call, so it doesn't hold up
// the tasks after it.
class TaskOpenMainMenu final : public kernel::Task {
 public:
  void DoStart() override {
    _menu->Object().SetActive(true);
    _menu->Initialize();
    _menu->GainFocus();
    Complete();
  }

 private:
  Inject<MainMenu> _menu;
};

/// They need no views of their own.
void AddCharacters(Scene& scene, Assets& assets) {
  constexpr const char* kView = "Template/Character";
  Container& services = scene.Services();
  auto& templates = services.Get<Templates>();
  // Has to come before the pool of views is made below, which looks the template up by this name
  // and dereferences what it finds.
  templates.Register(kView, [](SceneObject& root) {
    root.Add<PersonFigure>();
    root.Add<PathSeeker>();
    root.Add<people::PeopleDefaultView>();
  });
  auto& strollers = scene.Create("Characters").Add<Strollers>();
  // Registered before its kinds are filled; the loop at the end of this function adds one for each
  // character.
  services.Instance<people::IPeopleStaticModelsService>(strollers);
  services.Single<people::PeopleModelDefaultFactory, people::IPeopleModelFactory>();
  services.Single<people::PeopleControllerDefaultFactory, people::IPeopleControllerFactory>();
  services.Keep<people::IPeopleViewsPoolService>(
      people::PeopleViewsPoolDefaultService(scene.Owner(), *templates.Find(kView)));
  services.Single<people::PeopleSystem>();
  services.Single<shell::UnitWalkSystem>();
  auto clothes = LoadContent<Table<std::string, std::string>>(assets, "template/clothes");
  const PeopleRecord& people = scene.Services().Get<PeopleArtist>().Data();
  // The condition accepts every character, so this lists the whole warehouse.
  auto characters = scene.Services().Get<kernel::IWarehouse<generic::Character>>().Find(
      [](const generic::Character&) { return true; });
  for (const auto& character : characters) {
    const std::string& id = character->Template().id;
    // One more than the number of kinds so far: with none yet the seed is 1, and the next
    // character gets 2. Characters in the same clothes thus get different seeds.
    const int seed = static_cast<int>(strollers.kinds.size()) + 1;
    strollers.kinds.push_back({.character = {.id = id, .type = "CHARACTER"},
                               .look = MakeVariedLook(people, clothes[id], seed)});
  }
}

Camera& AddCamera(Scene& scene, const char* name, float height) {
  Camera& camera = scene.Create(name).Add<Camera>();
  // The size is half the height that the camera shows: 13 gives 6.5 and 7 gives 3.5.
  camera.orthographicSize = height / 2;
  camera.LookAt({0, 0.7f, 0});
  return camera;
}

kernel::TaskManager& AddTasks(SceneObject& root, const char* name) {
  SceneObject& group = root.AddChild(name);
  auto& tasks = group.Add<kernel::TaskManager>();
  // The manager sits on the same object that it has as its container. BuildLevel adds the tasks to
  // that object, too.
  tasks.taskContainer = group;
  return tasks;
}

}  // namespace

void BuildLevel(Scene& scene) {
  Container& services = scene.Services();
  Assets& assets = services.Get<Assets>();
  SceneObject& meadow = scene.Create("Meadow");
  meadow.Add<Meadow>();
  meadow.Add<WalkableGround>(Vector2(4 * Strollers::kMeadow));
  ModelMaker models(assets);
  // Each record becomes an object of its own, named after its prop and put in its place, with a
  // model made from the same record.
  for (const ThingRecord& thing : LoadContent<std::vector<ThingRecord>>(assets, "template/level")) {
    SceneObject& object = scene.Create(thing.prop);
    object.SetPosition(ToVector(thing.place));
    object.Add<Thing>(models.Make(thing));
  }
  AddCharacters(scene, assets);
  AddCamera(scene, "Camera", 13);
  auto& snapshots = AddCamera(scene, "SnapshotCamera", 7).Object().Add<SnapshotCamera>();
  snapshots.resolutionDownsampling = 2;
  snapshots.exposureTime = 0.1f;
  snapshots.targetTexture = std::make_shared<CameraPicture>();
  services.Instance(snapshots);
  // The settings are loaded here and handed to the installer, before the shortcuts and the menu
  // are created.
  services.Install(liveops::AdvertsInstaller{
      LoadContent<liveops::AdMediationSettings>(assets, "settings/adverts")});
  scene.Create("Adverts").Add<liveops::AdvertsShortcuts>();
  auto& menu = ui::AddScreen<MainMenu>(scene, "MainMenu");
  // The same menu is registered twice: under its own type, by which TaskOpenMainMenu gets it, and
  // as the emitter of rewarded video events.
  services.Instance(menu);
  services.Instance<liveops::IVideoAdRewardedEventsEmitter>(menu);

  SceneObject& root = scene.Create("LevelController");
  auto& controller = root.Add<kernel::SceneController>();
  controller.enterTasks = AddTasks(root, "EnterTasks");
  controller.exitTasks = AddTasks(root, "ExitTasks");
  // Tasks are added to scene objects, so the group is taken back from its manager.
  SceneObject& enter = controller.enterTasks->Object();
  kernel::AddTask<kernel::TaskSetSceneContext>(enter);
  auto& videos = kernel::AddTask<liveops::TaskInitVideoAds>(enter);
  // The task for the video ads is passed along as the one that this task depends on, so the menu
  // opens after it.
  kernel::AddTask<TaskOpenMainMenu>(enter, {videos});
  // The counterpart of the enter task that starts the video ads; it belongs to the exit group, so
  // it runs when the level is left.
  kernel::AddTask<liveops::TaskStopVideoAds>(controller.exitTasks->Object());
}

}  // namespace ambervine::sample
