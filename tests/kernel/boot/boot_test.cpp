/*
 * Drives the start-up tasks and the scene switches of a Kernel in a real Engine and checks the
 * order in which tasks run. A Step writes its object's name into a shared Diary, and Take returns
 * that text and empties it, so an expectation covers just what happened since the last Take. Boot
 * supplies the engine and builds task groups. Switching adds scenes with enter and exit tasks, a
 * kernel and a loading screen. Most effects need frames to pass, which RunFor and RunUntil
 * provide.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/loading_screen.h"
#include "kernel/boot/scene_controller.h"
#include "kernel/boot/task_manager.h"
#include "kernel/bus/events.h"

namespace ambervine::kernel {
namespace {

// Gives the text a type of its own, by which the container can inject it into the steps.
struct Diary {
  std::string text;
};

/// Writes its name when it starts, and completes when a test says so, or at once.
class Step final : public Task {
 public:
  explicit Step(bool waits = false) : _waits(waits) {}
  void DoStart() override {
    _diary->text += Object().Name() + " ";
    // A step that waits stays incomplete until a test calls Complete on it, and so holds up what
    // depends on it.
    if (!_waits) Complete();
  }

 private:
  Inject<Diary> _diary;
  bool _waits;
};

class Curtain final : public Component, public LoadingScreen {
 public:
  bool IsVisible() const override { return isVisible; }
  void Show() override { isVisible = true; }
  void Hide() override { isVisible = false; }
  void SetProgress(float progress) override { shown = progress; }
  bool isVisible = false;
  // Starts at -1, so that the 1 expected after a switch can only come from SetProgress.
  float shown = -1;
};

class Boot : public testing::Test {
 protected:
  Boot() {
    engine.Services().Install<DIMessageBusInstaller>();
    engine.Services().Install<DITaskManagerInstaller>();
    engine.Services().Instance(diary);
    engine.Services().Instance(settings);
  }
  // Puts the step on a child object and points the manager at the parent, where it finds its
  // tasks. The child's name matters, as it is what the step writes into the diary.
  TaskManager& Group(Scene& scene, const std::string& name, const std::string& step,
                     bool waits = false) {
    SceneObject& object = scene.Create(name);
    object.AddChild(step).Add<Step>(waits);
    TaskManager& tasks = object.Add<TaskManager>();
    tasks.taskContainer = object;
    return tasks;
  }
  std::string Take() { return std::exchange(diary.text, ""); }
  // The object must be in a loaded scene and carry a task, since neither lookup is checked.
  Task& Find(const std::string& name) { return *engine.scenes.FindByName(name)->Get<Task>(); }
  // Declared before the engine and so destroyed after it: the steps inside the engine write into
  // this very object.
  Diary diary;
  KernelSettings settings;
  Engine engine;
};

// The children are created as last, slow, first, so the order first, slow, last can only come from
// the dependencies.
TEST_F(Boot, ATaskWaitsForThoseThatItDependsOn) {
  SceneObject& group = engine.scenes.Lasting().Create("group");
  Step& last = group.AddChild("last").Add<Step>();
  Step& slow = group.AddChild("slow").Add<Step>(true);
  Step& first = group.AddChild("first").Add<Step>();
  slow.AddDependency(first);
  last.AddDependency(slow);
  TaskManager& tasks = group.Add<TaskManager>();
  tasks.taskContainer = group;
  std::string events;
  auto start = engine.Services().Get<IMessageBus>().Subscribe<LoadingStartEvent>(
      [&](const auto&) { events += "start "; });
  auto end = engine.Services().Get<IMessageBus>().Subscribe<LoadingEndEvent>(
      [&](const auto&) { events += "end "; });

  tasks.StartTasks();
  // A task without dependencies starts within StartTasks itself, while the next one needs a frame.
  EXPECT_EQ(Take(), "first ");
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "slow ");
  // One of the three tasks is complete, hence 1/3.
  EXPECT_NEAR(tasks.GetBootProgress(), 1.0 / 3, 1e-6);
  engine.RunFor(1);
  EXPECT_FALSE(tasks.bootCompleted());
  slow.Complete();
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "last ");
  EXPECT_TRUE(tasks.bootCompleted());
  EXPECT_EQ(events, "start end ");

  // In the second run "first" counts as complete without DoStart, so it writes nothing and still
  // lets "slow" begin.
  first.dontRunAgain = true;
  tasks.StartTasks();
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "slow ") << "the first one completes without its work";
  // The dependency exists since the first run, and adding it again is answered with false.
  EXPECT_FALSE(last.AddDependency(slow));
  // At this point "slow" has started and would wait for ever; only its removal can let "last" go
  // on.
  slow.Destroy();
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "last ") << "what is gone holds nobody up";
}

// Adds two main scenes, "menu" with id 0 and "city" with id 1, whose steps write "enter-" or
// "exit-" and the scene's name, and "sky" with id 2, which is loaded beside them.
class Switching : public Boot {
 protected:
  Switching() {
    for (const char* name : {"menu", "city"}) {
      engine.scenes.Register(
          name, {[this, name](Scene& scene) {
            std::string prefix(name);
            SceneController& controller =
                scene.Create(prefix + "Controller").Add<SceneController>();
            // The two flags are read when the scene is loaded, not when it is registered, so a
            // test can still set them at its beginning.
            controller.enterTasks =
                Group(scene, prefix + "In", "enter-" + prefix, prefix == "city" && waitsInCity);
            controller.exitTasks =
                Group(scene, prefix + "Out", "exit-" + prefix, prefix == "city" && leavesSlowly);
          }});
    }
    engine.scenes.Register("sky", {[](Scene&) {}});
    // The ids are what EnterScene takes, and the last names must match the controller objects that
    // the loaders above create.
    settings.scenes = {{"menu", 0, "menuController"},
                       {"city", 1, "cityController"},
                       {"sky", 2, "", SceneModel::LOAD_TYPE::ADDITIVE_ASYNC}};
    // Loaded before the kernel exists, so that Initialize has a current scene whose tasks it can
    // enter.
    engine.scenes.Load("menu", LoadMode::Replace);
    // The kernel and the curtain live in the lasting scene because they have to survive the
    // unloading of the others.
    SceneObject& root = engine.scenes.Lasting().Create("kernel");
    kernel = root.Add<Kernel>();
    kernel->tasks = Group(engine.scenes.Lasting(), "startUp", "boot");
    curtain = root.Add<Curtain>();
  }
  bool waitsInCity = false, leavesSlowly = false;
  Ref<Kernel> kernel;
  Ref<Curtain> curtain;
};

TEST_F(Switching, TheKernelBootsAndThenEntersTheCurrentScene) {
  kernel->Initialize();
  engine.RunFor(0.1);
  EXPECT_EQ(Take(), "boot enter-menu ");
}

TEST_F(Switching, ASwitchRunsBehindTheLoadingScreen) {
  kernel->Initialize();
  engine.RunFor(0.1);
  Take();
  // With a loading screen the switch stops here until MarksLoadingScreenAsShown is called; not
  // even the exit tasks of the old scene start before.
  kernel->EnterScene(1, Ref<LoadingScreen>(curtain.Get()));
  engine.RunFor(1);
  EXPECT_EQ(Take(), "") << "it waits for the loading screen";
  LogCapture log;
  kernel->EnterScene(0);
  EXPECT_TRUE(log.Has(LogLevel::Error, "EnterScene ignored, already changing scene"));
  // An unknown id is reported as such even while another switch is under way.
  kernel->EnterScene(7);
  EXPECT_TRUE(log.Has(LogLevel::Error, "The scene doesn't exist, id: 7"));
  auto left = engine.Services().Get<IMessageBus>().Subscribe<ExitSceneEvent>(
      [&](const auto&) { diary.text += "left "; });

  kernel->MarksLoadingScreenAsShown();
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  // The old scene's exit tasks come first, then ExitSceneEvent, then the enter tasks of the new
  // scene.
  EXPECT_EQ(Take(), "exit-menu left enter-city ");
  EXPECT_TRUE(engine.scenes.IsLoaded("city"));
  EXPECT_FALSE(engine.scenes.IsLoaded("menu"));
  EXPECT_FALSE(curtain->isVisible);
  EXPECT_EQ(curtain->shown, 1);

  kernel->EnterScene(0);
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  EXPECT_EQ(Take(), "exit-city left ")
      << "a switch into the initial scene doesn't run its enter tasks";
}

// The enter step of "city" is never completed here, so the switch remains unfinished although its
// scene is loaded. From the moment the lock opens, another request is accepted.
TEST_F(Switching, AfterTheLoadANewRequestTakesOver) {
  waitsInCity = true;
  kernel->Initialize();
  engine.RunFor(0.1);
  kernel->EnterScene(1);
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->enterMainSceneLocked(); }, 5));
  engine.RunFor(0.1);
  EXPECT_TRUE(kernel->changingMainScene());
  // Drops what was written up to now, "enter-city" included, so that only the next switch is
  // checked.
  Take();
  kernel->EnterScene(2);  // beside the others, at any time
  kernel->EnterScene(0);
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  EXPECT_EQ(Take(), "exit-city ");
  EXPECT_TRUE(engine.scenes.IsLoaded("menu"));
}

TEST_F(Switching, ASceneIsLeftByItsTasksHoweverManyRestartsComeAtOnce) {
  leavesSlowly = true;
  kernel->Initialize();
  kernel->EnterScene(1);
  ASSERT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  Take();
  // The exit step waits, so both rounds begin it anew and neither can unload "city" before it is
  // complete.
  for (int restart = 0; restart < 2; ++restart) {
    kernel->StopTasks();
    kernel->EnterScene(0);
    engine.RunFor(0.5);
    EXPECT_EQ(Take(), "exit-city ");
    EXPECT_TRUE(engine.scenes.IsLoaded("city"));
  }
  Find("exit-city").Complete();
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  EXPECT_FALSE(engine.scenes.IsLoaded("city"));
}

// Nobody reports the loading screen as shown, so the switch to "city" would keep the lock;
// RestartScene has to give it up and end in "menu".
TEST_F(Switching, ARestartReleasesTheLock) {
  kernel->Initialize();
  engine.RunFor(0.1);
  kernel->EnterScene(1, Ref<LoadingScreen>(curtain.Get()));
  EXPECT_TRUE(kernel->enterMainSceneLocked());
  kernel->RestartScene();
  EXPECT_TRUE(engine.RunUntil([&] { return !kernel->changingMainScene(); }, 5));
  EXPECT_EQ(kernel->currentScene()->sceneName, "menu");
  EXPECT_TRUE(engine.scenes.IsLoaded("menu"));
}

}  // namespace
}  // namespace ambervine::kernel
