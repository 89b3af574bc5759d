/*
 * Tests the script commands that move the camera, limit touches and play effects, and the search
 * that turns a name in a script into an object. The fixture places an object named "TABLE 4" and
 * measures how far the middle of the view is from a point. One test widens the view, where the
 * same camera commands leave the camera mostly to the player.
 */
#include "tutorial/script/view_commands.h"

#include <glm/geometric.hpp>

#include "engine/space/colliders.h"
#include "engine/view/element.h"
#include "shell/screens/guide_ports.h"
#include "tutorial/script/script_stage.h"
#include "tutorial/script/target_finder_service.h"
#include "tutorial/script/targetable.h"

namespace ambervine::tutorial {
namespace {

// Keeps the last place marked, which CAMERA CENTER does on a wide view instead of moving the
// camera.
struct Marker final : ui::IPlaceMarker {
  void MarkZone(const std::string& zoneId) override { marked = zoneId; }
  std::string marked;
};

class ScriptedView : public ScriptStage {
 protected:
  ScriptedView() {
    engine.Services().Instance<ui::IPlaceMarker>(marker);
    camera = &engine.Services().Get<world::CameraService>();
    camera->Initialize();
    target = engine.scenes.Lasting().Create("TABLE 4");
    target->SetPosition({3, 0, 1});
  }
  // Near 0 when the camera is centred on the point.
  float DistanceTo(const Vector3& point) {
    return glm::distance(camera->ViewportToWorldPoint({0.5f, 0.5f}), point);
  }
  Marker marker;
  world::CameraService* camera;
  Ref<SceneObject> target;
};

TEST_F(ScriptedView, CentresOnWhatItNames) {
  // The quotes keep the name with its space in one field. The last field is an offset, so the
  // camera goes to x = 3 + 1 = 4.
  EXPECT_NEAR(Play("CAMERA CENTER \"TABLE 4\" 2 (1,0,0)"), 2.1, 0.05);
  EXPECT_LT(DistanceTo({4, 0, 1}), 0.1f);
  EXPECT_EQ(Play("CAMERA CENTER \"TABLE 4\" NO_WAIT"), 0);
  // With NO_WAIT the script ends before the camera has arrived, so it gets some frames first.
  engine.RunFor(0.1);
  EXPECT_LT(DistanceTo({3, 0, 1}), 0.1f);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  // Without a target the command is dropped whole: the 2 seconds aren't waited for and the camera
  // stays.
  EXPECT_EQ(Play("CAMERA CENTER CHAIR 2"), 0) << "a later city has no such thing";
  EXPECT_TRUE(log.Has(LogLevel::Error, "Command targetable: target not found CHAIR"));
  EXPECT_LT(DistanceTo({3, 0, 1}), 0.1f);
}

TEST_F(ScriptedView, ZoomsAndFollows) {
  EXPECT_NEAR(Play("CAMERA ZOOM 0.2 2"), 2.1, 0.05);
  EXPECT_NEAR(camera->ZoomFactor(), 0.2f, 0.01f);
  Play("CAMERA LOCK \"TABLE 4\"");
  EXPECT_EQ(camera->ElementLockedOn(), target);
  Play("CAMERA UNLOCK");
  EXPECT_FALSE(camera->ElementLockedOn());
  Play("CAMERA SHAKE");
  EXPECT_TRUE(log.Has(LogLevel::Error, "Invalid camera command"));
}

TEST_F(ScriptedView, LeavesTheCameraToThePlayerWhereTheScreenHasRoom) {
  engine.view.SetShape({1707, 960});
  // Lets the new shape take effect before the middle and the zoom are noted for comparison.
  engine.Frame();
  auto middle = [&] { return camera->ViewportToWorldPoint({0.5f, 0.5f}); };
  const Vector3 before = middle();
  const float zoom = camera->ZoomFactor();
  target->SetName("TABLE_4");
  // Neither of the 2 seconds is waited for, since the camera doesn't move here.
  EXPECT_EQ(Play("CAMERA CENTER TABLE_4 2\nCAMERA ZOOM 0.2 2"), 0);
  EXPECT_EQ(marker.marked, "TABLE_4");
  target->SetName("TABLE 4");
  Play("CAMERA LOCK \"TABLE 4\"");
  engine.RunFor(1);
  EXPECT_LT(DistanceTo(before), 0.01f) << "it is in sight";
  EXPECT_EQ(camera->ZoomFactor(), zoom);

  target->SetPosition({25, 0, 1});
  ASSERT_FALSE(camera->IsInSight({25, 0, 1}));
  // 180 steps of 1/60 make three seconds, time enough for the camera to follow.
  for (int frame = 0; frame < 180; ++frame) {
    engine.Frame();
    camera->Tick(1 / 60.0f);
  }
  EXPECT_TRUE(camera->IsInSight({24, 0, 1})) << "it is followed no farther than that";
  // It isn't centred: the camera goes only as far as it must to bring the target near the edge of
  // the view.
  EXPECT_GT(DistanceTo({25, 0, 1}), 2);
  Play("CAMERA UNLOCK\nCAMERA CENTER \"TABLE 4\" 1");
  EXPECT_TRUE(camera->IsInSight({25, 0, 1}));
}

TEST_F(ScriptedView, LeavesOneThingToTouch) {
  Play("FILTER build");
  EXPECT_EQ(selection.locked, "build");
}

TEST_F(ScriptedView, PlaysEffects) {
  // Replaces the empty settings that ScriptStage kept, and has to come before the first effect is
  // played.
  engine.Services().Keep(world::WorldFxSettings{{{"stars", {{"star"}, 3, 1, 1}}}}).Instead();
  Play("PARTICLE PLAY stars \"TABLE 4\" (0,2,0)");
  ASSERT_EQ(target->ChildCount(), 1);
  EXPECT_TRUE(target->Child(0)->Get<world::WorldFxController>()->IsPlaying());
  // The effect hangs on its target, and the offset becomes its local position.
  EXPECT_EQ(target->Child(0)->Local().position.y, 2);
  Play("PARTICLE STOP stars \"TABLE 4\"\nPARTICLE PLAY stars nowhere");
  // Stopping leaves the effect's object in place, and an unknown target adds none.
  EXPECT_EQ(target->ChildCount(), 1);
}

TEST_F(ScriptedView, FindsWhatIsSeen) {
  auto& finder = engine.Services().Get<TargetFinderService>();
  Scene& scene = engine.scenes.Lasting();
  // Each menu holds "build" below a "sheet", so the same name occurs twice and only the menu tells
  // them apart.
  auto addMenu = [&](const char* name) {
    SceneObject& menu = scene.Create(name);
    menu.Add<Element>().Stretch();
    SceneObject& build = menu.AddChild("sheet").AddChild("build");
    build.Add<Element>();
    return Ref<SceneObject>(build);
  };
  Ref<SceneObject> hammer = addMenu("MainMenu"), build = addMenu("NotBuiltMenu");
  // Both match, and the menu created later lies on top.
  EXPECT_EQ(finder.FindTarget("build"), build) << "the topmost";
  // The part before the slash may be any ancestor: the sheet between them isn't named.
  EXPECT_EQ(finder.FindTarget("MainMenu/build"), hammer);
  EXPECT_EQ(finder.FindTarget("NotBuiltMenu/build"), build);
  EXPECT_FALSE(finder.FindTarget("OtherMenu/build"));
  // Hides the sheet and not the button itself, which is enough to make it missing. The plain name
  // then falls back to the other menu.
  build->Parent()->SetActive(false);
  EXPECT_FALSE(finder.FindTarget("NotBuiltMenu/build")) << "hidden is missing";
  EXPECT_EQ(finder.FindTarget("build"), hammer);

  SceneObject& marked = scene.Create("Mark");
  marked.Add<Targetable>("build");
  EXPECT_EQ(finder.FindTarget("build"), Ref(marked)) << "a key wins over names";
  SceneObject& other = scene.Create("Other");
  // The key is taken, so this registration is refused and the first holder keeps it.
  other.Add<Targetable>("build");
  EXPECT_TRUE(log.Has(LogLevel::Error,
                      "Other is trying to register the id build, but it's already registered to "
                      "Mark"));
  marked.Destroy();
  // The key is given up only once the frame has carried out the destruction.
  engine.Frame();
  // The refused one doesn't move up by itself, so the search goes by name again until it registers
  // anew.
  EXPECT_EQ(finder.FindTarget("build"), hammer);
  other.Get<Targetable>()->Register();
  EXPECT_EQ(finder.FindTarget("build"), Ref(other)) << "the key was free again";
}

}  // namespace
}  // namespace ambervine::tutorial
