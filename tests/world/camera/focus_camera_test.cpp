/*
 * Drives a camera by simulated touch and by direct calls, and judges it by the ground point in the
 * middle of the screen. The fixture puts camera, touch input and controller on one object and
 * links the controller to a focus point on another. Tests swipe or set the zoom, let the engine
 * run where movement takes time, and then read Seen().
 */
#include "world/camera/focus_camera.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/space/colliders.h"
#include "engine/view/camera.h"
#include "world/camera/focus_input.h"

namespace ambervine::world {
namespace {

/// A camera over a field that a wall ends 3 metres to the right.
class FocusCamera : public testing::Test {
 protected:
  FocusCamera() {
    Scene& scene = engine.scenes.Main();
    SceneObject& object = scene.Create("Camera");
    object.Add<Camera>().LookAt({0, 0, 0}, 40, 0);
    focus = &scene.Create("Focus").Add<CameraFocusPoint>();
    input = &object.Add<CameraTouchInput>();
    camera = &object.Add<CameraController>();
    camera->focusPoint = *focus;
    SceneObject& wall = scene.Create("Wall");
    wall.SetLayer(focus->wallLayer);
    // Centred on 3.5 and 1 wide, the box spans x 3 to 4.
    wall.SetPosition({3.5f, 0, 0});
    wall.Add<BoxCollider>(Vector3(1, 4, 40));
    engine.RunFor(0.1);
  }
  Vector3 Seen() const {
    Camera& view = *camera->Object().Get<Camera>();
    return view.ScreenToGround(view.screenSize / 2.0f);
  }
  void Swipe(Vector2 way) {
    Vector2 from{270, 480};
    engine.input.Press(from);
    engine.Frame();
    // Ten steps over a second make a drag rather than a jump. With a way of (-250, 0) the finger
    // goes 25 pixels at a time, from x 270 to 20.
    for (int i = 1; i <= 10; ++i) {
      engine.input.MoveTo(from + way * (static_cast<float>(i) / 10));
      engine.RunFor(0.1);
    }
    engine.input.Release();
    engine.Frame();
  }
  Engine engine;
  CameraFocusPoint* focus;
  CameraTouchInput* input;
  CameraController* camera;
};

TEST_F(FocusCamera, FollowsItsPointUntilAWallStopsThat) {
  Swipe({150, 0});  // the ground goes with the finger
  engine.RunFor(3);
  EXPECT_LT(Seen().x, -0.5f);
  EXPECT_NEAR(Seen().x, focus->Position().x, 0.05);
  EXPECT_EQ(input->CurrentState(), CameraTouchInput::eState::NONE) << "it has come to rest";
  // Five drags ask for more room than there is on the right. The view has to stop between 2 and
  // 2.6, short of the wall's face at 3.
  for (int i = 0; i < 5; ++i) Swipe({-250, 0});
  engine.RunFor(1);
  EXPECT_GT(Seen().x, 2);
  EXPECT_LE(Seen().x, 2.6f);
}

TEST_F(FocusCamera, ZoomsBetweenItsDistances) {
  Camera& view = *camera->Object().Get<Camera>();
  camera->SetZoomFactor(2);
  // Factors are clamped: 2 becomes 1, the far end, and 0 is the near end. The view changes at
  // once, with no frame run in between.
  EXPECT_EQ(camera->ZoomFactor(), 1);
  EXPECT_EQ(view.orthographicSize, camera->FarZoom());
  camera->SetZoomFactor(0);
  EXPECT_EQ(view.orthographicSize, camera->NearZoom());
  camera->FocusOnPoint({1, 0, 5});
  EXPECT_NEAR(Seen().z, 5, 0.01);
}

TEST_F(FocusCamera, StandsFartherAwayWithPerspective) {
  Camera& view = *camera->Object().Get<Camera>();
  // With a field of view the zoom is a distance from the camera to the ground point, no longer an
  // orthographic size.
  view.fieldOfView = 60;
  auto distance = [&] { return glm::distance(camera->Object().Position(), Seen()); };
  camera->SetZoomFactor(2);
  EXPECT_NEAR(distance(), camera->FarZoom(), 0.01);
  camera->SetZoomFactor(0);
  EXPECT_NEAR(distance(), camera->NearZoom(), 0.01);
  Vector2 corner{30, 900};
  EXPECT_NEAR(glm::distance(view.WorldToScreen(view.ScreenToGround(corner)), corner), 0, 0.1);

  // From here the middle of the view meets no ground. The zoom then logs an error and keeps the
  // former factor 0 instead of the 1 asked for.
  camera->Object().SetWorld({{0, 5, 0}, Quaternion(1, 0, 0, 0), {1, 1, 1}});
  LogCapture log;
  camera->SetZoomFactor(1);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to find point in plane."));
  EXPECT_EQ(camera->ZoomFactor(), 0) << "it looks at the sky";
}

}  // namespace
}  // namespace ambervine::world
