/*
 * Runs a whole engine frame by frame to check how objects, components, references, templates,
 * routines and scenes live and die. Writer components append "name:event" to a shared Diary, which
 * the fixture offers as a service, and the tests compare what Take() gives with the expected
 * order. Since Take() also empties the diary, a comparison covers only what came after the
 * previous one. Destroyed objects stay until the frame ends, so tests that destroy something run a
 * frame before they look for the result.
 */
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"

namespace ambervine {
namespace {

struct Diary {
  std::vector<std::string> lines;
  std::string Take() {
    std::string all;
    // The exchange leaves the diary empty, while the old lines live on as the range of the loop.
    // The blank goes only between lines, so no lines give "" and two give "a:start a:fixed".
    for (const std::string& line : std::exchange(lines, {})) all += (all.empty() ? "" : " ") + line;
    return all;
  }
};

class Writer final : public Component {
 public:
  void OnCreate() override { Write("create"); }
  void OnInject() override { Write("inject"); }
  void OnInitialize() override { Write("initialize"); }
  void OnEnable() override { Write("enable"); }
  void OnStart() override { Write("start"); }
  void OnFixedStep() override { Write("fixed"); }
  void OnUpdate() override { Write("update"); }
  void OnLateUpdate() override { Write("late"); }
  void OnDisable() override { Write("disable"); }
  void OnDestroy() override { Write("destroy"); }
  void OnPause(bool isPaused) override { Write(isPaused ? "pause" : "resume"); }

 private:
  // OnCreate already writes through here, so the diary must be filled in before the first
  // call-back, and not just by the time of OnInject.
  void Write(const std::string& what) { _diary->lines.push_back(Object().Name() + ":" + what); }
  Inject<Diary> _diary;
};

class Objects : public testing::Test {
 protected:
  // The diary is declared before the engine and so is destroyed after it; components can still
  // reach it while the engine goes. The scene is a reference into the engine and has to come after
  // it.
  Objects() { engine.Services().Instance(diary); }
  Diary diary;
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
};

TEST_F(Objects, CallBacksComeInTheirFixedOrder) {
  scene.Create("a").Add<Writer>();
  EXPECT_EQ(diary.Take(), "a:create a:inject a:initialize a:enable");
  engine.Frame();
  EXPECT_EQ(diary.Take(), "a:start a:fixed a:update a:late");
  // The frame after this adds no fixed, update or late entry, because an inactive object gets no
  // steps.
  scene.Find("a")->SetActive(false);
  engine.Frame();
  EXPECT_EQ(diary.Take(), "a:disable");
  scene.Find("a")->SetActive(true);
  engine.Frame();
  // There is no second "a:start": OnStart comes once in a component's life, OnEnable each time it
  // becomes active.
  EXPECT_EQ(diary.Take(), "a:enable a:fixed a:update a:late");
  engine.scenes.NotifyPause(true);
  // Destroying is put off to the end of the frame, so the object still gets its full round of
  // steps before disable and destroy.
  scene.Find("a")->Destroy();
  engine.Frame();
  EXPECT_EQ(diary.Take(), "a:pause a:fixed a:update a:late a:disable a:destroy");
}

TEST_F(Objects, ATemplateComesToLifeWhenItIsComplete) {
  engine.templates.Register("People/Client", [](SceneObject& root) {
    root.Add<Writer>();
    root.AddChild("Hat").Add<Writer>();
  });
  SceneObject& client = engine.templates.Find("People/Client")->Instantiate(scene);
  // Each stage runs through the whole tree before the next begins. By the time of Client:inject
  // the Hat has been created too, so a call-back from OnInject on can count on the children a
  // template adds.
  EXPECT_EQ(diary.Take(),
            "Client:create Hat:create Client:inject Hat:inject Client:initialize Hat:initialize "
            "Client:enable Hat:enable");
  EXPECT_TRUE(client.Find("Hat"));
  EXPECT_EQ(engine.templates.Find("People/Nobody"), nullptr);
  EXPECT_EQ(engine.templates.InFolder("People").size(), 1u);
}

TEST_F(Objects, ReferencesToWhatWasDestroyedReadAsNone) {
  SceneObject& parent = scene.Create("parent");
  Ref<SceneObject> child = parent.AddChild("child");
  Ref<Writer> writer = child->Add<Writer>();
  // A reference to the base type follows the same component, and has to turn to none together with
  // the one it was made from.
  Ref<Component> asBase = writer;
  parent.Destroy();
  EXPECT_TRUE(writer) << "it lives to the end of the frame";
  engine.Frame();
  EXPECT_FALSE(child);
  EXPECT_FALSE(writer);
  EXPECT_TRUE(asBase == nullptr);
  // Using an empty reference throws instead of touching the destroyed component.
  EXPECT_THROW(writer->Object(), NoneError);
}

TEST_F(Objects, ReParentingKeepsThePlaceInTheWorld) {
  SceneObject& shelf = scene.Create("shelf");
  shelf.SetLocal(
      {.position = {10, 0, 0}, .rotation = {0.70710678f, 0, 0.70710678f, 0}, .scale = {2, 2, 2}});
  SceneObject& cup = scene.Create("cup");
  cup.SetPosition({1, 2, 3});
  cup.SetParent(shelf);
  EXPECT_NEAR(cup.Position().x, 1, 1e-5);
  EXPECT_NEAR(cup.Position().z, 3, 1e-5);
  // The parent is twice as large, so a cup of world scale 1 needs a local scale of 1 / 2 = 0.5.
  EXPECT_NEAR(cup.Local().scale.x, 0.5, 1e-6);
  // With false the local values stay and the world place changes. The cup stood at height 2 under
  // a scale of 2, so its local height is 1, and without a parent that becomes its world height.
  cup.SetParent(nullptr, false);
  EXPECT_NEAR(cup.Position().y, 1, 1e-5) << "it keeps its place relative to the parent";

  LogCapture log;
  SceneObject& handle = cup.AddChild("handle");
  // This would make a ring, since the handle is the cup's own child. The call is refused with an
  // error that names the cup, and the cup stays without a parent.
  cup.SetParent(handle);
  EXPECT_TRUE(log.Has(LogLevel::Error, "cup"));
  EXPECT_FALSE(cup.Parent());
}

TEST_F(Objects, SearchesFollowTheTree) {
  SceneObject& root = scene.Create("root");
  SceneObject& off = root.AddChild("off");
  off.SetActive(false);
  off.AddChild("deep").Add<Writer>();
  root.AddChild("on").Add<Writer>();
  root.Child(1)->SetTag("Entry");

  // "off" comes first in the tree but is inactive, and that hides "deep" below it although "deep"
  // itself was never switched off. Including the inactive ones, the search meets "deep" before
  // "on".
  EXPECT_EQ(root.GetInChildren<Writer>()->Object().Name(), "on");
  EXPECT_EQ(root.GetInChildren<Writer>(Inactive::Include)->Object().Name(), "deep");
  EXPECT_EQ(root.GetAllInChildren<Component>(Inactive::Include).size(), 2u);
  // The search through the parents begins with the object itself, and here it finds a component on
  // an inactive one.
  EXPECT_EQ(scene.Find("root/off/deep")->GetInParents<Writer>()->Object().Name(), "deep");
  EXPECT_FALSE(root.Find("off/nothing"));
  EXPECT_FALSE(engine.scenes.FindByName("deep"));
  EXPECT_TRUE(engine.scenes.FindByName("deep", Inactive::Include));
  EXPECT_EQ(engine.scenes.FindByTag("Entry")->Name(), "on");

  // Moving "on" to the front pushes "off" from place 0 to place 1.
  root.Child(1)->SetSiblingIndex(0);
  EXPECT_EQ(root.Child(0)->Name(), "on");
  EXPECT_EQ(off.SiblingIndex(), 1);
}

class Blinker final : public Component {
 public:
  void OnStart() override { StartRoutine(Blink()); }
  int blinks = 0;

 private:
  // It has no end of its own, so a count that stands still means that something else ended it.
  Routine Blink() {
    while (true) {
      ++blinks;
      co_await NextFrame();
    }
  }
};

TEST_F(Objects, InactivityEndsRoutines) {
  SceneObject& object = scene.Create("lamp");
  Blinker& blinker = object.Add<Blinker>();
  engine.Frame();
  engine.Frame();
  // The first frame calls OnStart, which counts 1 inside the starting call; the second frame
  // resumes the routine and makes it 2.
  EXPECT_EQ(blinker.blinks, 2);
  object.SetActive(false);
  object.SetActive(true);
  engine.Frame();
  // Switching off ended the routine, and switching on again does not call OnStart, so nothing
  // starts a new one.
  EXPECT_EQ(blinker.blinks, 2);
}

class Phoenix final : public Component {
 public:
  // Adds an object, destroys its own and throws, all while the engine is going through the
  // components it updates.
  void OnUpdate() override {
    Object().GetScene().Create("heir").Add<Writer>();
    Object().Destroy();
    throw std::runtime_error("goodbye");
  }
};

TEST_F(Objects, AFailingCallBackStopsNobodyElse) {
  LogCapture log;
  scene.Create("first").Add<Phoenix>();
  scene.Create("second").Add<Writer>();
  engine.Frame();
  EXPECT_TRUE(log.Has(LogLevel::Error, "goodbye"));
  std::string lines = diary.Take();
  EXPECT_NE(lines.find("second:update"), std::string::npos) << lines;
  // The heir was made during the updates of this frame, so its own first update waits for the
  // next.
  EXPECT_EQ(lines.find("heir:update"), std::string::npos) << lines;
  engine.Frame();
  EXPECT_NE(diary.Take().find("heir:update"), std::string::npos);
  EXPECT_FALSE(scene.Find("first"));
}

struct Waiter final : Disposable {
  Inject<Diary> diary;
  void Dispose() override { diary->lines.push_back("dispose"); }
};

class Scenery : public Objects {
 protected:
  Scenery() {
    engine.scenes.Register("menu", {[](Scene& scene) { scene.Create("title").Add<Writer>(); }});
    // Loading runs these steps in order. The first makes the service known, and the second asks
    // for it, so there is a Waiter to dispose of when the scene goes.
    engine.scenes.Register("city", {[](Scene& scene) { scene.Services().Single<Waiter>(); },
                                    [](Scene& scene) {
                                      scene.Create("house").Add<Writer>();
                                      scene.Services().Get<Waiter>();
                                    }});
  }
};

TEST_F(Scenery, LoadingOverFramesReplacesTheOthersWhenItIsDone) {
  engine.scenes.Load("menu", LoadMode::Replace);
  engine.scenes.Lasting().Create("music");
  engine.Frame();
  // Throws away what loading the menu wrote.
  diary.Take();

  auto load = engine.scenes.LoadOverFrames("city", LoadMode::Replace);
  std::vector<float> progress;
  while (!load->IsDone()) {
    // The old scene stays and the new one does not count as loaded until the very last step is
    // done.
    EXPECT_TRUE(engine.scenes.IsLoaded("menu"));
    EXPECT_FALSE(engine.scenes.IsLoaded("city"));
    progress.push_back(load->Progress());
    engine.Frame();
  }
  EXPECT_EQ(progress.size(), 3u);
  EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
  EXPECT_FALSE(engine.scenes.IsLoaded("menu"));
  EXPECT_EQ(engine.scenes.Main().Name(), "city");
  // The lasting scene is not among those that Replace removes.
  EXPECT_TRUE(engine.scenes.FindByName("music"));
  EXPECT_TRUE(load->Result());

  diary.Take();
  EXPECT_TRUE(engine.scenes.Unload("city"));
  engine.Frame();
  // The finished load keeps only a reference to its scene, which reads as none after unloading.
  EXPECT_FALSE(load->Result());
  std::string lines = diary.Take();
  // Objects go before the services of their scene, so a component can still use a service in
  // OnDestroy.
  EXPECT_LT(lines.find("house:destroy"), lines.find("dispose")) << lines;
}

TEST_F(Scenery, AnUnknownSceneIsAnErrorAndNothingElse) {
  LogCapture log;
  engine.scenes.Load("menu", LoadMode::Replace);
  EXPECT_FALSE(engine.scenes.Load("nowhere", LoadMode::Replace));
  EXPECT_TRUE(engine.scenes.LoadOverFrames("nowhere", LoadMode::Add)->IsDone());
  EXPECT_FALSE(engine.scenes.Unload("nowhere"));
  EXPECT_TRUE(engine.scenes.IsLoaded("menu"));
  // Three calls name an unknown scene, but only two errors are expected: unloading what is not
  // there just returns false.
  EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST(Scenes, StandWithinOthers) {
  Engine engine;
  struct Lamp {};
  engine.scenes.Register("Game", {[](Scene& scene) { scene.Services().Single<Lamp>(); }});
  // The third argument names the scene whose services this one can also find. It need not be
  // loaded: City then loads all the same, but finds no Lamp.
  engine.scenes.Register("City", {}, "Game");
  EXPECT_FALSE(engine.scenes.Load("City", LoadMode::Add)->Services().Find<Lamp>());
  engine.scenes.Load("Game", LoadMode::Replace);
  EXPECT_TRUE(engine.scenes.Load("City", LoadMode::Add)->Services().Find<Lamp>());
  engine.scenes.Register("Menu", {});
  engine.scenes.Load("Menu", LoadMode::Replace);  // both go, each once
  EXPECT_FALSE(engine.scenes.IsLoaded("City"));
  engine.scenes.Load("Game", LoadMode::Add);
  engine.scenes.LoadOverFrames("City", LoadMode::Add);
  // Game goes while City is still being loaded into it, so City must not turn up later, however
  // many frames pass.
  engine.scenes.Unload("Game");
  engine.RunFor(0.1);
  EXPECT_FALSE(engine.scenes.IsLoaded("City"));
}

}  // namespace
}  // namespace ambervine
