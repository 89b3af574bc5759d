/*
 * Tries three behaviours of a scene: the colour of daylight, doors that open for characters, and
 * materials that change indoors. Doors and interiors depend on what overlaps their colliders, so
 * those tests move objects and run the engine for a tenth of a second before they look.
 * ForceOverlap is the exception and takes effect without that wait.
 */
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/engine.h"
#include "engine/scenery/hues.h"
#include "engine/space/colliders.h"
#include "engine/view/marks.h"
#include "engine/view/material.h"
#include "world/scene/day_light.h"
#include "world/scene/doors.h"
#include "world/scene/interior.h"

namespace ambervine::world {
namespace {

SceneObject& AddCharacter(Scene& scene, const Vector3& place) {
  SceneObject& character = scene.Create("Character");
  character.SetLayer("Characters");
  character.Add<SphereCollider>(0.2f);
  character.SetPosition(place);
  return character;
}

TEST(DayLight, LeavesMeadowsGreen) {
  Color grass = ParseColor("#ABD077");
  // Steps of 0.25 give 96 samples from 0 to 23.75, passed on as a share of the day below 1. In the
  // hex code the grass has 208 green to 171 red, about 1.22 to 1; once lit it must stay above
  // 1.15.
  for (float hour = 0; hour < 24; hour += 0.25f) {
    Color light = DayLight::ColorAt(hour / 24);
    EXPECT_GT(grass.g * light.g, 1.15f * grass.r * light.r) << hour;
  }
}

TEST(Doors, StayOpenUntilTheLastOneHasLeft) {
  Engine engine;
  Scene& scene = engine.scenes.Main();
  SceneObject& door = scene.Create("Door");
  Animator& animator = door.Add<Animator>();
  auto graph = std::make_shared<AnimationGraph>();
  // Both states are empty; the test needs just their names to tell open from closed.
  graph->states["close"];
  graph->states["open"];
  animator.SetGraph(graph);
  door.Add<DoorView>();
  door.Add<BoxCollider>(Vector3(2, 2, 2));
  door.Add<DoorSensor>();
  auto isOpen = [&] {
    engine.RunFor(0.1);
    return animator.Current().Is("open");
  };
  EXPECT_FALSE(isOpen());
  SceneObject& first = AddCharacter(scene, {0.5f, 0, 0});
  SceneObject& second = AddCharacter(scene, {0, 0, 0.5f});
  EXPECT_TRUE(isOpen());
  // The second character still stands in the 2 metre box, so the first one leaving must not close
  // the door.
  first.SetPosition({9, 0, 0});
  EXPECT_TRUE(isOpen());
  // Being destroyed inside has to count as leaving, or the door would stay open for good.
  second.Destroy();
  EXPECT_FALSE(isOpen());
}

TEST(Interior, IsSeenOnWhateverStandsInIt) {
  Engine engine;
  Scene& scene = engine.scenes.Main();
  // The areas cover x -1 to 1 and 0.5 to 2.5. At 1.9 the lamp has left the first but is in the
  // second, so it must keep the inside material; 5 lies beyond both.
  for (float x : {0.0f, 1.5f}) {  // they overlap
    SceneObject& area = scene.Create("Area");
    area.SetPosition({x, 0, 0});
    area.Add<InteriorArea>().areaCollider = area.Add<BoxCollider>(Vector3(2, 2, 2));
  }
  SceneObject& object = scene.Create("Lamp");
  Box& body = object.Add<Box>();
  Box& shadow = object.AddChild("Shadow").Add<Box>();
  auto own = std::make_shared<const Material>(Material{"own"});
  // This name contains the excluded word "shadow", so the material is kept indoors and out.
  shadow.material = std::make_shared<const Material>(Material{"soft_shadow"});
  body.material = own;
  auto& changer = object.Add<InteriorMaterialChanger>();
  changer.insideMaterial = std::make_shared<const Material>(Material{"inside"});
  changer.outsideMaterial = std::make_shared<const Material>(Material{"outside"});
  changer.materialExcludeWords = {"shadow"};
  // The body has its own material before this call, and Dispose has to put that same pointer back.
  changer.Initialize();
  for (auto [x, name] : {std::pair{0.0f, "inside"}, {1.9f, "inside"}, {5.0f, "outside"}}) {
    object.SetPosition({x, 0, 0});
    engine.RunFor(0.1);
    EXPECT_EQ(body.material->name, name) << x;
    EXPECT_EQ(shadow.material->name, "soft_shadow");
  }
  object.SetPosition({0, 0, 0});
  changer.ForceOverlap();
  EXPECT_EQ(body.material->name, "inside");
  object.SetPosition({9, 0, 0});
  changer.ForceOverlap();
  EXPECT_EQ(body.material->name, "outside");
  changer.Dispose();
  EXPECT_EQ(body.material, own);
}

}  // namespace
}  // namespace ambervine::world
