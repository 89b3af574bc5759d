/*
 * Checks that clouds shift by a small share of the camera's movement over the ground, while their
 * own height stays as it was.
 */
#include "world/effects/clouds_parallax.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/view/camera.h"

namespace ambervine::world {
namespace {

TEST(CloudsParallax, FollowsTheCameraALittleOverTheGround) {
  Engine engine;
  Scene& scene = engine.scenes.Main();
  SceneObject& camera = scene.Create("Camera");
  camera.SetPosition({5, 20, 5});
  camera.Add<Camera>();
  SceneObject& clouds = scene.Create("Clouds");
  clouds.SetPosition({1, 8, 2});
  auto& parallax = clouds.Add<CloudsParallax>();
  auto expectAt = [&](float x, float z) {
    engine.Frame();
    EXPECT_NEAR(clouds.Position().x, x, 1e-4);
    EXPECT_EQ(clouds.Position().y, 8);
    EXPECT_NEAR(clouds.Position().z, z, 1e-4);
  };
  expectAt(1, 2);
  camera.SetPosition({15, 3, -20});
  // The camera went 10 in x and -25 in z; at a share of 0.08 the clouds go 0.8 and -2. Its drop
  // from 20 to 3 has no effect.
  expectAt(1.8f, 0);

  parallax.SetEnabled(false);
  camera.SetPosition({0, 0, 0});
  expectAt(1.8f, 0);
  parallax.SetEnabled(true);  // from here on
  camera.SetPosition({0, 0, 50});
  // Counted from the camera's place on enabling, 50 * 0.08 adds 4. The move made while disabled is
  // not caught up.
  expectAt(1.8f, 4);
}

}  // namespace
}  // namespace ambervine::world
