/*
 * Taps on a small scene and reads which object names the selection service reports. One listener
 * takes both the selected objects and the name of the clickable one. The service hears taps from
 * Initialize until Dispose; in between, a lock narrows the result to one name.
 */
#include "world/selection/select_service.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/space/colliders.h"
#include "engine/view/plate.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::world {
namespace {

struct Listener final : ISelectServiceEventsListener, ui::IFilteredInputModule {
  void OnSceneObjectSelected(const std::vector<Ref<SceneObject>>& objects) override {
    for (const auto& object : objects) selected += object->Name() + " ";
  }
  void SetClickableObject(const std::string& name) override { clickable = name; }
  std::string selected, clickable;
};

TEST(Selection, HearsOfWhatLiesUnderTheFinger) {
  // Made before the engine and so destroyed after it: the service must not outlive its listener.
  Listener listener;
  Engine engine;
  engine.Services().Instance<ISelectServiceEventsListener, ui::IFilteredInputModule>(listener);
  engine.Services().Single<SelectService>();
  Scene& scene = engine.scenes.Lasting();
  Camera& camera = scene.Create("camera").Add<Camera>();
  camera.LookAt({0, 0, 0});
  auto add = [&](const char* name, const char* layer, Vector3 size) {
    SceneObject& object = scene.Create(name);
    object.SetLayer(layer);
    object.Add<BoxCollider>(size);
  };
  // The floor is flat at y 0 and the table's top is at 0.5, so the table is met first and named
  // first. The ghost encloses the table but is on another layer, and is left out.
  add("floor", SelectService::LAYER_MASK_NAME, {4, 0, 4});
  add("table", SelectService::LAYER_MASK_NAME, {1, 1, 1});
  add("ghost", "", {3, 3, 3});
  auto tap = [&](Vector2 place) {
    engine.input.Tap(place);
    engine.RunFor(0.1);
    return std::exchange(listener.selected, "");
  };
  auto& selection = engine.Services().Get<SelectService>();
  Vector2 middle = camera.WorldToScreen({0, 0, 0});
  EXPECT_EQ(tap(middle), "") << "not yet initialised";
  selection.Initialize();
  // A second call must not subscribe again, or the names would come twice.
  selection.Initialize();
  EXPECT_EQ(tap(middle), "table floor ");
  EXPECT_EQ(tap({10, 10}), "");

  selection.Lock("floor");
  EXPECT_EQ(tap(middle), "floor ");
  EXPECT_EQ(listener.clickable, "floor");
  selection.Lock("nothing");
  EXPECT_EQ(tap(middle), "");
  selection.Unlock();
  EXPECT_EQ(listener.clickable, "");
  EXPECT_EQ(tap(middle), "table floor ");

  engine.input.Press(middle);
  engine.RunFor(0.1);
  // The finger goes 30 pixels away and ends where it began, so the way it took has to count, not
  // the distance between start and end.
  engine.input.MoveTo(middle + Vector2(30, 0));
  engine.RunFor(0.1);
  engine.input.MoveTo(middle);
  engine.input.Release();
  engine.RunFor(0.1);
  EXPECT_EQ(listener.selected, "") << "a swipe is no tap";

  engine.input.Press(middle, 1);
  engine.RunFor(0.1);
  engine.input.Release(1);
  // No time runs between the first finger's release and this press, yet both taps have to be told
  // apart.
  engine.input.Press(middle, 2);
  engine.RunFor(0.1);
  engine.input.Release(2);
  engine.RunFor(0.1);
  EXPECT_EQ(std::exchange(listener.selected, ""), "table floor table floor ")
      << "a finger comes as the other one leaves";

  SceneObject& menu = scene.Create("menu");
  // A plate over the whole screen keeps taps from the scene. It is switched off before the last
  // tap, so that the silence there comes from Dispose.
  menu.Add<Plate>().Stretch();
  EXPECT_EQ(tap(middle), "");
  menu.SetActive(false);
  selection.Dispose();
  EXPECT_EQ(tap(middle), "");
}

}  // namespace
}  // namespace ambervine::world
