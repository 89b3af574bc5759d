/*
 * Drives the camera over the city with fingers, wheel, code and a behaviour graph, and checks what
 * it shows. The fixture sets up a camera service with bounds; Run advances the engine and the
 * camera together, and Drag builds a whole gesture from it. Most checks compare a ground point
 * with its place on the screen, or the point in the middle of the view before and after. Swipes,
 * pinches, locks and sent moves share one camera, so many tests start one of them in the midst of
 * another.
 */
#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "engine/behaviour/behaviour.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/view/drawable.h"
#include "engine/view/plate.h"
#include "tutorial/tutorial_ports.h"
#include "world/camera/camera_scene.h"
#include "world/camera/camera_service.h"
#include "world/camera/camera_zoom.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"

namespace ambervine::world {
namespace {

constexpr Vector2 kMiddle{View::kWidth / 2, View::kHeight / 2};

/// A camera over an endless field, bounded to 5 metres to the right of its start.
class TheCamera : public testing::Test {
 protected:
  TheCamera() {
    Scene& scene = engine.scenes.Lasting();
    engine.Services().Install(AddWorldCamera(scene));
    engine.Services().Single<tutorial::ITutorialsSystem>();
    engine.Services().Single<CitySystem>();
    camera = &engine.Services().Get<CameraService>();
    SceneObject& field = scene.Create("Field");
    // The planes are given to the camera before it is initialized. They are also what it falls
    // back on later, when it is handed a set with one missing.
    bounds = AddCameraView(field, {.right = 5}).bounds;
    camera->WorldCamera().authoredPlanes = bounds;
    camera->Initialize();
  }
  Vector3 Seen() { return camera->ViewportToWorldPoint({0.5f, 0.5f}); }
  /// How far to the right of the start, and how far ahead.
  float Right() { return (Seen().x - Seen().z) / std::sqrt(2.0f); }
  // The view is turned by 45 degrees to the x and z axes, so both distances mix the two: (1, 0,
  // -1) is 1.41 metres to the right and none ahead.
  float Ahead() { return (Seen().x + Seen().z) / std::sqrt(2.0f); }
  // The camera is ticked by hand after each frame, always by the fixed step. The time is rounded
  // up to whole steps, so even a very short run gives at least one.
  void Run(double seconds) {
    for (double time = 0; time < seconds; time += Clock::kFixedStep) {
      engine.Frame();
      camera->Tick(static_cast<float>(Clock::kFixedStep));
    }
  }
  // Moves the finger in ten equal steps, the last of which lands on the target. Without the rest
  // before the release the camera would coast on, and the end of the drag couldn't be told
  // exactly.
  void Drag(Vector2 from, Vector2 to) {
    engine.input.Press(from);
    Run(0.05);
    for (int i = 1; i <= 10; ++i) {
      engine.input.MoveTo(from + (to - from) * (static_cast<float>(i) / 10));
      Run(0.02);
    }
    Run(1);  // the finger rests, the camera catches up
    engine.input.Release();
    Run(1);
  }
  Engine engine;
  CameraService* camera;
  CameraInsideVolume3d::Planes bounds;
};

TEST_F(TheCamera, KeepsTheGroundUnderTheFinger) {
  // The ground point is taken before the drag; afterwards it must be seen where the finger ended.
  Vector3 touched = camera->Camera().ScreenToGround({300, 500});
  Drag({300, 500}, {380, 420});
  Vector2 seen = camera->Camera().WorldToScreen(touched);
  EXPECT_NEAR(seen.x, 380, 1);
  EXPECT_NEAR(seen.y, 420, 1);

  // A plate stretched over the whole view takes the touch before the camera does.
  engine.scenes.Lasting().Create("menu").Add<Plate>().Stretch();
  Vector3 before = Seen();
  Drag({300, 500}, {200, 500});
  EXPECT_LT(glm::distance(Seen(), before), 0.01f) << "the finger was on a menu";
}

TEST_F(TheCamera, StopsAtItsBounds) {
  Drag({500, 480}, {20, 480});  // 14 metres
  // The finger asks for 14 metres and gets 5. The stop takes away the sideways part alone, so the
  // view hardly slides ahead along the bound.
  EXPECT_NEAR(Right(), 5, 0.01);
  EXPECT_NEAR(Ahead(), 0, 0.2);
  // With no duration the camera is there at once, so no Run is needed. The point lies some 141
  // metres to the right, far past the bound.
  camera->CenterOn(Vector3(100, 0, -100), 0);
  EXPECT_NEAR(Right(), 5, 0.01);
  bounds[0] = nullptr;
  camera->WorldCamera().SetVolumePlanesFromTransforms(bounds);
  camera->CenterOn(Vector3(100, 0, -100), 0);
  EXPECT_NEAR(Right(), 5, 0.01) << "those it was made with hold when one is missing";
}

TEST_F(TheCamera, CoastsOnWhenTheFingerLifts) {
  engine.input.Press({300, 500});
  Run(0.05);
  for (int i = 1; i <= 5; ++i) {
    // Released without a rest, the finger is still in motion. It drags the ground to the right, so
    // the view goes left and Right() falls.
    engine.input.MoveTo({300.0f + 10 * static_cast<float>(i), 500});
    Run(0.016);
  }
  engine.input.Release();
  Run(0.03);
  float lifted = Right();
  Run(5);
  EXPECT_LT(Right(), lifted - 0.1f);
  // After 5 seconds the coasting must have come to its end, not merely have slowed down.
  EXPECT_EQ(camera->WorldCamera().Status(), CameraBounds3d::enumStatus::NONE);
}

TEST_F(TheCamera, StandsStillUnderAScreenThatOpens) {
  engine.input.Press({300, 500});
  Run(0.05);
  engine.input.MoveTo({360, 500});
  Run(0.03);
  engine.input.Release();
  Run(0.03);
  camera->EndSwipe();  // while it coasts
  Vector3 before = Seen();
  engine.scenes.Lasting().Create("menu").Add<Plate>().Stretch();
  // This touch starts on the plate, so neither its move nor its release may set the camera going,
  // nor wake the coasting that was ended.
  Drag({300, 500}, {200, 500});
  EXPECT_LT(glm::distance(Seen(), before), 0.01f) << "nor does it coast on after a touch there";
}

TEST_F(TheCamera, ForgetsASwipeThatWasEnded) {
  engine.input.Press({300, 500});
  Run(0.05);
  engine.input.MoveTo({400, 500});
  Run(0.05);
  // The finger is still down here, so its release comes after the swipe has ended. Anything kept
  // from that swipe could show in the next touch.
  camera->EndSwipe();
  engine.input.Release();
  Run(0.5);
  Vector3 before = Seen();
  engine.input.Press({300, 500});
  Run(0.05);
  engine.input.MoveTo({200, 500});  // all in one frame
  engine.input.Release();
  Run(1);
  EXPECT_LT(glm::distance(Seen(), before), 0.01f);
}

TEST_F(TheCamera, GoesWhereItIsSentWhateverFingersDo) {
  Tween move = camera->CenterOn(Vector3(2, 0, 3), 0.5f);
  // While it is on its way the camera doesn't listen to input, which is what keeps the drag below
  // from pulling it aside. The drag takes more than 2 seconds, the move half a second, so the move
  // ends under the finger.
  EXPECT_FALSE(camera->WorldCamera().ListeningEvents());
  Drag({300, 500}, {380, 420});
  EXPECT_FALSE(move.IsActive());
  EXPECT_LT(glm::distance(Seen(), Vector3(2, 0, 3)), 0.01f);
  EXPECT_TRUE(camera->WorldCamera().ListeningEvents());

  // In this longer form 0.2 is the zoom to end at, as the check below shows, and the last number
  // shifts the point away from the middle of the view.
  camera->CenterOn(Vector3(0, 0, 0), 0.2f, 0.5f, 0.5f);
  Run(0.6);
  EXPECT_NEAR(camera->ZoomFactor(), 0.2f, 1e-4);
  EXPECT_NEAR(camera->Camera().WorldToScreen({0, 0, 0}).y, kMiddle.y * 0.5f, 1)
      << "halfway between the middle and the edge";
}

TEST_F(TheCamera, HoldsWhenASecondFingerComesToASwipe) {
  engine.input.Press({300, 500}, 1);
  Run(0.05);
  Vector3 touched = camera->Camera().ScreenToGround({300, 500});
  for (int i = 1; i <= 5; ++i) {
    engine.input.MoveTo({300.0f + 10 * static_cast<float>(i), 500}, 1);
    Run(0.016);
  }
  engine.input.Press({200, 600}, 2);
  // The first finger got to x = 350 before the second came down. The camera may still catch up
  // with it, but must then hold that ground point there instead of coasting on.
  Run(3);
  EXPECT_NEAR(camera->Camera().WorldToScreen(touched).x, 350, 1);
}

TEST_F(TheCamera, IsSentAwayFromAPinch) {
  engine.input.Press({200, 500}, 1);
  engine.input.Press({300, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({400, 500}, 2);
  Run(0.05);
  // Both fingers are down when the camera is sent off. Lifting one and moving the other must
  // neither turn into a swipe nor leave the camera deaf once it has arrived.
  camera->CenterOn(Vector3(2, 0, 3), 0.5f);
  engine.input.Release(1);
  Run(0.05);
  engine.input.MoveTo({460, 500}, 2);
  Run(1);
  EXPECT_LT(glm::distance(Seen(), Vector3(2, 0, 3)), 0.01f);
  EXPECT_TRUE(camera->WorldCamera().ListeningEvents());
}

TEST_F(TheCamera, FollowsTheFingerThatStaysAfterAPinch) {
  engine.input.Press({200, 500}, 1);
  engine.input.Press({300, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({400, 500}, 2);
  Run(0.05);
  engine.input.Release(1);
  Run(0.05);
  Vector3 before = Seen();
  // Taken after the pinch is over, since the zoom has changed which ground lies under the finger.
  // From here on the finger left over drags like any other, from 400 to 460.
  Vector3 touched = camera->Camera().ScreenToGround({400, 500});
  engine.input.MoveTo({430, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({460, 500}, 2);
  Run(1);
  EXPECT_GT(glm::distance(Seen(), before), 0.5f);
  EXPECT_NEAR(camera->Camera().WorldToScreen(touched).x, 460, 1);
}

TEST_F(TheCamera, ALockHoldsWhateverFingersAreDown) {
  SceneObject& guest = engine.scenes.Lasting().Create("guest");
  engine.input.Press({300, 500});
  Run(0.05);
  engine.input.MoveTo({400, 500});
  Run(0.05);
  // The lock comes in mid-swipe, and the release after it. Neither may leave a motion behind that
  // shows once the guest is gone.
  camera->LockOnElement(guest);
  engine.input.Release();
  Run(3);
  Vector3 followed = Seen();
  // The lock outlives the guest: the camera has nothing left to follow and must stay where it was.
  guest.Destroy();
  Run(1);
  EXPECT_LT(glm::distance(Seen(), followed), 0.1f) << "the old swipe is forgotten";
  camera->Unlock();

  engine.input.Press({200, 500}, 1);
  engine.input.Press({300, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({400, 500}, 2);
  Run(0.05);
  // Locked during a pinch, the camera must stay deaf when the fingers lift, though the end of a
  // pinch otherwise makes it listen again.
  camera->Lock();
  engine.input.Release(1);
  engine.input.Release(2);
  Run(0.05);
  EXPECT_FALSE(camera->WorldCamera().ListeningEvents());
}

TEST_F(TheCamera, TheLastMoveIsTheOneThatCounts) {
  camera->CenterOn(Vector3(4, 0, 4), 1);
  Run(0.1);
  camera->CenterOn(Vector3(-2, 0, -2), 0.2f);
  // Long enough for the first move to end as well: were it still alive, it would have drawn the
  // camera to (4, 0, 4) after the second had arrived.
  Run(1.5);
  EXPECT_LT(glm::distance(Seen(), Vector3(-2, 0, -2)), 0.01f);
  EXPECT_TRUE(camera->WorldCamera().ListeningEvents());
}

TEST_F(TheCamera, ZoomsBetweenItsLimits) {
  engine.input.Press({200, 500}, 1);
  engine.input.Press({300, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({400, 500}, 2);
  Run(0.05);
  EXPECT_NEAR(camera->WorldCameraZoom().CurrentZoom(), 0.9f, 1e-4);
  // A pinch stops the camera from taking swipes until both fingers are up.
  EXPECT_FALSE(camera->WorldCamera().ListeningEvents());
  engine.input.Release(1);
  engine.input.Release(2);
  Run(0.05);
  EXPECT_TRUE(camera->WorldCamera().ListeningEvents());
  // Turns of 100 go far past both ends, so the factor must stop at exactly 1, the farthest, and 0,
  // the nearest.
  engine.input.TurnWheel(-100);
  Run(0.05);
  EXPECT_EQ(camera->ZoomFactor(), 1);
  engine.input.TurnWheel(100);
  Run(0.05);
  EXPECT_EQ(camera->ZoomFactor(), 0);

  engine.scenes.Lasting().Create("tool").Add<Plate>().size = {250, 960};
  // The first finger comes down on the plate, the second on the ground beside it. The two then
  // draw together, which would zoom out if they counted as a pinch.
  engine.input.Press({100, 500}, 1);
  engine.input.Press({400, 500}, 2);
  Run(0.05);
  engine.input.MoveTo({300, 500}, 1);
  Run(0.05);
  EXPECT_EQ(camera->ZoomFactor(), 0) << "a finger that drags something from the screen";
}

TEST_F(TheCamera, ShowsNoMoreOfTheTownHoweverWideTheScreenIs) {
  auto across = [this] {
    return camera->Camera().screenSize.x / camera->Camera().PixelsPerMetre();
  };
  // The width shown grows with the screen until 56 metres. At 1280 the nearest is 6.3 * 1280 / 540
  // = 14.93, but the farthest would be 25.2 * 1280 / 540 = 59.7 and is cut to 56. At 3600 the
  // nearest, 42, is still below that cap.
  const struct {
    Vector2 screen;
    float farthest, nearest;  // metres from side to side
  } kScreens[] = {{{540, 960}, 25.2f, 6.3f}, {{1280, 960}, 56, 14.93f}, {{3600, 960}, 56, 42}};
  camera->SetZoomFactor(1);
  for (const auto& [screen, farthest, nearest] : kScreens) {
    engine.view.SetShape(screen);
    engine.Frame();
    EXPECT_NEAR(across(), farthest, 0.01f) << screen.x;
    // A new shape changes the metres shown but not the factor, which stays at the far end.
    EXPECT_EQ(camera->ZoomFactor(), 1);
    camera->SetZoomFactor(0);
    EXPECT_NEAR(across(), nearest, 0.01f) << screen.x;
    camera->SetZoomFactor(1);
  }
}

TEST_F(TheCamera, KeepsTheGroundUnderThePointerWhenTheWheelTurns) {
  const Vector2 pointer(400, 300);
  engine.input.MoveTo(pointer);
  Run(0.05);
  const Vector3 ground = camera->Camera().ScreenToGround(pointer);
  const float zoom = camera->ZoomFactor();
  engine.input.TurnWheel(2);
  Run(0.05);
  EXPECT_LT(camera->ZoomFactor(), zoom - 0.1f);
  // The camera has to move as well as zoom, or the ground would slide away under a pointer that
  // isn't in the middle.
  EXPECT_LT(glm::distance(camera->Camera().ScreenToGround(pointer), ground), 0.01f);

  camera->Lock();
  const Vector3 middle = Seen();
  engine.input.TurnWheel(-2);
  Run(0.05);
  EXPECT_NEAR(camera->ZoomFactor(), zoom, 0.01f);
  EXPECT_LT(glm::distance(Seen(), middle), 0.01f) << "a locked one only zooms";
}

TEST_F(TheCamera, ComesNearerWithPerspective) {
  SceneObject& object = camera->Camera().Object();
  // Bounds far out on all sides, so that they don't hinder the drag below, which is seen from the
  // farthest zoom.
  CameraRecord wide{.left = 99, .right = 99, .bottom = 99, .top = 99};
  camera->WorldCamera().SetVolumePlanesFromTransforms(
      AddCameraView(engine.scenes.Lasting().Create("Wide"), wide).bounds);
  camera->Camera().fieldOfView = 20;
  for (float zoom : {0.0f, 1.0f}) {
    camera->SetZoomFactor(zoom);
    // With perspective, zooming means changing the distance to the ground along the line of sight.
    // From 40 to 160 metres is the same fourfold range as the flat view's 6.3 to 25.2 on a narrow
    // screen.
    EXPECT_NEAR(glm::distance(object.Position(), Seen()), zoom == 0 ? 40 : 160, 0.01);
    EXPECT_LT(glm::length(Seen()), 0.01f);
  }
  Vector3 touched = camera->Camera().ScreenToGround({300, 500});
  Drag({300, 500}, {350, 560});
  EXPECT_LT(glm::distance(camera->Camera().ScreenToGround({350, 560}), touched), 0.05f);
}

/// One for other scenes: its bounds are corners of what it may show.
TEST(PlainCamera, ShowsNothingBeyondItsCorners) {
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  SceneObject& object = scene.Create("Camera");
  auto& view = object.Add<Camera>();
  view.LookAt({0, 0, 0}, 40, 0);
  auto& camera = object.Add<CameraBounds3d>();
  camera.Distance = 100;
  auto corner = [&](const Vector3& place) {
    SceneObject& point = scene.Create("Corner");
    point.SetPosition(place);
    return Ref<SceneObject>(point);
  };
  camera.lowerBound = corner({-10, 0, -30});
  camera.upperBound = corner({12, 0, 30});
  camera.Initialize();
  // Applies one movement, gives the camera 120 frames to follow and settle, and tells which ground
  // point is then in the middle.
  auto go = [&](const Vector2& way) {
    camera.ApplyMovement(way);
    for (int i = 0; i < 120; ++i) {
      engine.Frame();
      camera.Tick(static_cast<float>(Clock::kFixedStep));
    }
    return camera.GetProjectedViewportPoint({0.5f, 0.5f});
  };
  // The movement is that of the ground, so the view goes the opposite way: (-3, -5) brings it to
  // (3, 0, 5).
  EXPECT_LT(glm::distance(go({-3, -5}), Vector3(3, 0, 5)), 0.6f);
  go({-50, 0});
  // Pushed too far, the camera stops with the corner right at the edge of the screen, so nothing
  // beyond it comes into view.
  EXPECT_NEAR(view.WorldToScreen(camera.upperBound->Position()).x, view.screenSize.x, 0.5);
  go({50, 200});
  EXPECT_NEAR(view.WorldToScreen(camera.lowerBound->Position()).x, 0, 0.5);
  // Screen y grows downwards, so the lower corner ends at the left and bottom edges.
  EXPECT_NEAR(view.WorldToScreen(camera.lowerBound->Position()).y, view.screenSize.y, 0.5);
  EXPECT_EQ(camera.Status(), CameraBounds3d::enumStatus::NONE) << "it goes on for ever";
}

TEST_F(TheCamera, FollowsAnObject) {
  SceneObject& guest = engine.scenes.Lasting().Create("guest");
  camera->LockOnElement(guest);
  Run(3);
  float behind = Ahead();
  // The camera settles with the middle of its view 4 metres short of the guest, not on him. The
  // later checks use this distance as their base.
  EXPECT_NEAR(behind, -4, 0.05);
  guest.SetPosition({-3, 0, -3});
  Drag({300, 500}, {380, 420});
  // The guest went 3 * 1.41 = 4.24 metres back and the camera did too, while the drag in between
  // had no effect.
  EXPECT_NEAR(Ahead(), behind - 3 * std::sqrt(2.0f), 0.05);
  // Sends the camera off towards a far point, so that it has speed when the lock is taken away. A
  // new lock must not start with that speed.
  guest.SetPosition({20, 0, 20});
  Run(0.2);  // it is on its way there
  camera->Unlock();
  guest.SetPosition({0, 0, 0});
  camera->LockOnElement(guest);
  float before = Ahead();
  Run(0.05);
  EXPECT_LE(Ahead(), before) << "it has forgotten that way";
  guest.SetPosition({-3, 0, -3});
  Run(3);
  guest.Destroy();
  Run(0.1);
  camera->Unlock();
  Drag({300, 500}, {300, 600});
  // With the guest destroyed and the lock taken away, fingers work again: dragging the ground down
  // brings the view more than a metre ahead.
  EXPECT_GT(Ahead(), behind - 3 * std::sqrt(2.0f) + 1);
}

TEST_F(TheCamera, DoesWhatAGraphSays) {
  const char* kGraph = R"({
      "variables": {"guest": {"object": null}},
      "states": [
        {"name": "Follow", "actions": [
           {"$type": "ambervine::world::LockCameraOnElement", "SceneObject": {"variable": "guest"}}],
         "events": {"NEXT": "Look"}},
        {"name": "Look", "actions": [{"$type": "ambervine::world::UnlockCameraFromSceneElement"},
           {"$type": "ambervine::world::CenterCameraOnPoint", "FocusPoint": {"x": 2, "y": 0, "z": -2}, "Duration": 0.5}],
         "finished": "Back"},
        {"name": "Back", "actions": [{"$type": "ambervine::world::LockCamera"},
           {"$type": "ambervine::world::CenterCameraOnElement", "SceneObject": {"variable": "guest"}, "Duration": 0.5}],
         "finished": "Done"},
        {"name": "Done"}]})";
  SceneObject& guest = engine.scenes.Lasting().Create("guest");
  auto& director = engine.scenes.Lasting().Create("director").Add<Behaviour>();
  director.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(kGraph)));
  // Set before the jump, since the first action of "Follow" reads it, and the graph itself starts
  // it as null.
  director.SetVariable<Ref<SceneObject>>("guest", guest);
  director.JumpTo("Follow");
  guest.SetPosition({1, 0, -1});
  Run(3);
  EXPECT_NEAR(Right(), std::sqrt(2.0f), 0.05);
  director.SendEvent("NEXT");
  Run(0.6);
  EXPECT_EQ(director.CurrentState(), "Back");
  // "Look" took the view to (2, 0, -2), which is 2.83 to the right. Now "Back" is on its way to
  // the guest at 1.41, so it has just left there.
  EXPECT_GT(Right(), 1.5f);
  // He moves on while the camera is under way. It must still end at his old 1.41 rather than at
  // 4.24, for centring takes his place when it starts, unlike the lock in "Follow".
  guest.SetPosition({3, 0, -3});
  Run(0.6);
  EXPECT_EQ(director.CurrentState(), "Done");
  const float before = Right();
  EXPECT_NEAR(before, std::sqrt(2.0f), 0.2) << "it goes where he was then";
  Drag({300, 500}, {380, 500});
  EXPECT_EQ(Right(), before) << "it is locked";
}

}  // namespace
}  // namespace ambervine::world
