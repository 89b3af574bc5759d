/*
 * Checks small helpers one by one: geometry, numbers and times as text, the search for scene
 * objects, and the operations that animation clips call by name. Most are plain functions compared
 * with values worked out by hand. The last test needs a running engine, because its events fire as
 * the clip's time goes by.
 */
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/audio/audio.h"
#include "engine/engine.h"
#include "engine/view/camera.h"
#include "shell/sounds/ambient_sounds.h"
#include "shell/utilities/animation_operations.h"
#include "shell/utilities/math_extra.h"
#include "shell/utilities/readable_values.h"
#include "shell/utilities/scene_utils.h"

namespace ambervine::shell {
namespace {

using testing::ElementsAre;

TEST(Geometry, FindsPointsAndAngles) {
  EXPECT_EQ(MathExtra::Parabola({0, 0, 0}, {4, 0, 0}, 3, 0.5f), Vector3(2, 3, 0));
  // Halfway the height is 1, which is 4 times 0.5 squared, where the full parabola above is at its
  // top.
  EXPECT_EQ(MathExtra::SemiParabola({0, 0, 0}, {4, 0, 0}, 4, 0.5f), Vector3(2, 1, 0));
  // The second angle is moved by whole turns until it lies nearest to the first: 10 + 360 = 370
  // and 350 - 360 = -10. Exactly half a turn away it stays as it is.
  EXPECT_EQ(MathExtra::AnguloMasCercano(350, 10), 370);
  EXPECT_EQ(MathExtra::AnguloMasCercano(10, 350), -10);
  EXPECT_EQ(MathExtra::AnguloMasCercano(0, 180), 180);
  // Both ends are the same point, so there is no direction to project on, and that point is the
  // answer.
  EXPECT_EQ(MathExtra::PuntoCercanoEnLinea({1, 0, 0}, {1, 0, 0}, {5, 5, 5}), Vector3(1, 0, 0));
  EXPECT_EQ(MathExtra::PuntoCercanoEnLinea({0, 0, 0}, {4, 0, 0}, {3, 7, 0}), Vector3(3, 0, 0));
  // The ray falls from height 10 to the plane at 4, which is 6 down and, with this direction, 6
  // along x.
  EXPECT_EQ(MathExtra::GetPointInPlane({{0, 10, 0}, {1, -1, 0}}, {{0, 1, 0}, 4}), Vector3(6, 4, 0));
  std::vector<Vector2> square{{0, 0}, {0, 2}, {2, 2}, {2, 0}};  // clockwise
  EXPECT_EQ(MathExtra::GetCentroid(square), Vector2(1, 1));
  EXPECT_TRUE(MathExtra::PolyContainsPoint(square, {1, 1}));
  EXPECT_FALSE(MathExtra::PolyContainsPoint(square, {3, 1}));
  // The order of the corners matters to GetCentroid: the same square the other way round gives (0,
  // 0).
  std::reverse(square.begin(), square.end());
  EXPECT_EQ(MathExtra::GetCentroid(square), Vector2(0, 0));
  // Each line is a point and a direction: three steps along x from the first meet one step up from
  // the second. Parallel lines give nothing.
  auto crossing = MathExtra::LineToLineIntersection({0, 0, 0}, {1, 0, 0}, {3, -1, 0}, {0, 1, 0});
  ASSERT_TRUE(crossing);
  EXPECT_EQ(*crossing, Vector3(3, 0, 0));
  EXPECT_FALSE(MathExtra::LineToLineIntersection({0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 0, 0}));
}

TEST(Geometry, ThrowsArriveUphillAndDownhill) {
  constexpr float kSpeed = 10;
  for (const Vector3& target : {Vector3(3, 0, 4), Vector3(0, 2, 5), Vector3(5, -3, 0)}) {
    // The angle comes in degrees. The flight time is the way over the ground divided by the level
    // part of the speed, and the height at that time has to be the target's own.
    float angle = glm::radians(MathExtra::BallisticPath({0, 0, 0}, target, kSpeed));
    float seconds = std::hypot(target.x, target.z) / (kSpeed * std::cos(angle));
    float height = kSpeed * std::sin(angle) * seconds - 9.81f / 2 * seconds * seconds;
    EXPECT_NEAR(height, target.y, 1e-3);
  }
  // At speed 10 a throw on level ground reaches about 10.2, so 100 is too far and the answer is 0.
  EXPECT_EQ(MathExtra::BallisticPath({0, 0, 0}, {100, 0, 0}, kSpeed), 0);
}

TEST(Geometry, FollowsTheCameras) {
  Engine engine;
  auto& near = engine.scenes.Main().Create("near").Add<Camera>();
  auto& far = engine.scenes.Main().Create("far").Add<Camera>();
  far.orthographicSize = 2 * near.orthographicSize;
  far.Object().SetPosition({100, 0, 0});
  EXPECT_NEAR(MathExtra::Angle2D(near, {1, 1, 0}, {1, -3, 0}), -90, 1e-3);
  // The far camera shows twice as much, so the offset (3, 1) becomes (6, 2) from its place at x =
  // 100; the depth of 7 is dropped.
  EXPECT_LT(glm::distance(MathExtra::_CameraPos2Camera(near, {3, 1, 7}, far), Vector3(106, 2, 0)),
            1e-3f);
}

TEST(Geometry, CountsFromTheMiddleAndRatesPlayers) {
  // The middle comes twice, then pairs move outwards: 1 and 3, 0 and 4.
  EXPECT_THAT(MathExtra::NumbersFromCenterToEdge(0, 4), ElementsAre(2, 2, 1, 3, 0, 4));
  EXPECT_THAT(MathExtra::EloCalculator(1000, 1000), ElementsAre(10, 10));
  // A favourite has less to win than the 10 points between equals.
  EXPECT_LT(MathExtra::EloCalculator(1200, 1000)[0], 10);
}

TEST(ReadableValues, AreReadAndWritten) {
  EXPECT_EQ(TimeUtils::ToDurationInSeconds("1h30m"), 5400);
  EXPECT_EQ(TimeUtils::ToDurationInSeconds("45s"), 45);
  // A unit without a number counts as nothing.
  EXPECT_EQ(TimeUtils::ToDurationInSeconds("h"), 0);
  EXPECT_EQ(TimeUtils::ToDurationInSeconds(""), 0);
  EXPECT_EQ(FloatUtils::ToPercentage(0.5f, "+"), "+50<size=75%>%</size>");
  Engine engine;
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds; the seconds are left out.
  EXPECT_EQ(TimeUtils::ToReadableTimeUnitsScaled(engine.texts, 3725),
            "1<size=75%>h</size> 2<size=75%>m</size>");
}

TEST(SceneUtils, FindObjectsAndTheirPaths) {
  Engine engine;
  SceneObject& city = engine.scenes.Main().Create("City");
  // This seat lies deeper but under the first child, so a search that goes down before it goes
  // sideways meets it first. The root itself is not looked at.
  city.AddChild("Zone").AddChild("Seat");
  SceneObject& later = city.AddChild("Seat");
  Ref<SceneObject> found = TransformExtensions::FindChildRecursive(city, "Seat");
  EXPECT_NE(found, Ref<SceneObject>(later));
  EXPECT_EQ(TransformExtensions::GetPath(*found), "/City/Zone/Seat");
  EXPECT_FALSE(TransformExtensions::FindChildRecursive(city, "City"));
}

TEST(AnimationOperations, AreCalledByTheClipsThatPlay) {
  Engine engine;
  engine.scenes.Lasting().Create("Camera").Add<Camera>();
  SceneObject& cook = engine.scenes.Main().Create("Cook");
  SceneObject& bell = cook.AddChild("Arm").AddChild("Bell");
  SceneObject& steam = cook.AddChild("Steam");
  bell.SetActive(false);
  steam.SetActive(false);
  auto clip = std::make_shared<SoundClip>();
  clip->name = "ding";
  auto& player = bell.Add<ScenePlayer>();
  // Otherwise switching the bell on could play the clip, and "ding" would not prove that the event
  // did it.
  player.playsOnEnable = false;
  player.Player().SetClip(clip);
  // An event is an operation and its argument. "Nothing" names no child and "Whatever" no
  // operation; neither may keep the others at 1.5 seconds from running. The bell is found although
  // it hangs below the arm.
  auto graph = std::make_shared<AnimationGraph>();
  graph->clips["cook"] = {.length = 4,
                          .events = {{0.5f, "PlaySound cooking_chop"},
                                     {1.5f, "PlayAudioSource Nothing"},
                                     {1.5f, "PlayAudioSource Bell"},
                                     {1.5f, "PlayParticles Steam"},
                                     {1.5f, "Whatever else"},
                                     {2.5f, "StopParticles Steam"}}};
  graph->states["Cook"].clip = "cook";
  cook.Add<Animator>().SetGraph(graph);
  cook.Add<AnimationOperations>();
  engine.RunFor(1);
  EXPECT_THAT(engine.audio.Played(), ElementsAre("cooking_chop"));
  engine.RunFor(1);
  EXPECT_THAT(engine.audio.Played(), ElementsAre("cooking_chop", "ding"));
  EXPECT_TRUE(bell.IsActive());
  EXPECT_TRUE(steam.IsActive());
  engine.RunFor(1);
  EXPECT_FALSE(steam.IsActive());
  cook.SetPosition({500, 0, 0});
  // Called directly, since the place of the cook is all that differs from the first chop.
  cook.Get<AnimationOperations>()->PlaySound("cooking_chop");
  EXPECT_EQ(engine.audio.Played().size(), 2u) << "nobody hears what is far away";
}

}  // namespace
}  // namespace ambervine::shell
