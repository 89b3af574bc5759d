#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scenery/person_figure.h"
#include "engine/view/drawable.h"
#include "engine/view/plate.h"

namespace ambervine {
namespace {

class Button final : public Component, public IPointerHandler {
 public:
  void OnPointerDown(const Pointer&) override { heard += "down "; }
  void OnPointerDrag(const Pointer&) override { heard += "drag "; }
  void OnPointerUp(const Pointer&) override { heard += "up "; }
  void OnPointerClick(const Pointer&) override { heard += "click "; }
  std::string heard;
};

class Screen : public testing::Test {
 protected:
  std::string Take(Button& button) { return std::exchange(button.heard, ""); }
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
};

TEST_F(Screen, TheCameraProjectsBothWays) {
  Camera& camera = scene.Create("camera").Add<Camera>();
  camera.LookAt({3, 0, 5});
  Vector2 middle = camera.WorldToScreen({3, 0, 5});
  EXPECT_NEAR(middle.x, 270, 0.01);
  EXPECT_NEAR(middle.y, 480, 0.01);
  for (Vector3 point : {Vector3(0, 0, 0), Vector3(-4, 0, 9), Vector3(7.5f, 0, 1)}) {
    Vector3 back = camera.ScreenToGround(camera.WorldToScreen(point));
    EXPECT_NEAR(back.x, point.x, 1e-3);
    EXPECT_NEAR(back.z, point.z, 1e-3);
  }
  EXPECT_LT(camera.WorldToScreen({3, 1, 5}).y, middle.y) << "up is up";
  EXPECT_GT(camera.DepthOf({10, 0, 12}), camera.DepthOf({0, 0, 0}));
}

TEST_F(Screen, TouchesReachTheTopmostElement) {
  SceneObject& panel = scene.Create("panel");
  panel.Add<Plate>().Stretch();
  SceneObject& ok = panel.AddChild("ok");
  Plate& face = ok.Add<Plate>();
  face.anchorMin = face.anchorMax = {0.5f, 1};
  face.pivot = {0.5f, 1};
  face.size = {100, 50};
  Button& button = ok.Add<Button>();

  engine.input.Tap({270, 940});
  engine.Frame();
  EXPECT_EQ(Take(button), "down ");
  engine.Frame();
  EXPECT_EQ(Take(button), "up click ");

  engine.input.Press({270, 940});
  engine.Frame();
  engine.input.MoveTo({10, 10});
  engine.Frame();
  engine.input.Release();
  engine.Frame();
  EXPECT_EQ(Take(button), "down drag up ") << "released elsewhere, it is no click";

  EXPECT_TRUE(engine.view.IsOverInterface({10, 10}));
  ok.SetActive(false);
  engine.input.Tap({270, 940});
  engine.Frame();
  EXPECT_EQ(Take(button), "");
  panel.SetActive(false);
  EXPECT_FALSE(engine.view.IsOverInterface({10, 10}));
}

TEST_F(Screen, ATouchIsHeardToItsEndOrNotAtAll) {
  SceneObject& ok = scene.Create("ok");
  ok.Add<Plate>().Stretch();
  Button& button = ok.Add<Button>();
  ElementGroup& group = ok.Add<ElementGroup>();
  for (bool isInteractable : {true, false}) {
    group.isInteractable = isInteractable;
    engine.input.Press({100, 100});
    engine.Frame();
    group.isInteractable = !isInteractable;
    engine.input.MoveTo({130, 100});
    engine.Frame();
    EXPECT_EQ(Take(button), isInteractable ? "down drag " : "");
    group.isInteractable = false;
    engine.input.Release();
    engine.Frame();
    EXPECT_EQ(Take(button), isInteractable ? "up " : "");
  }
}

TEST_F(Screen, AFingerMaySlipWithinAButton) {
  SceneObject& ok = scene.Create("ok");
  ok.Add<Plate>().size = {200, 100};
  Button& button = ok.Add<Button>();
  ok.AddChild("picture").Add<Plate>().size = {50, 50};
  engine.input.Press({20, 20});
  engine.Frame();
  engine.input.MoveTo({150, 80});
  engine.Frame();
  engine.input.Release();
  engine.Frame();
  EXPECT_EQ(Take(button), "down drag up click ");
}

TEST_F(Screen, APictureNeedsNoDisplay) {
  scene.Create("camera").Add<Camera>().LookAt({0, 0, 0});
  scene.Create("box").Add<Box>().color = {1, 0, 0, 1};
  scene.Create("sushi").Add<Icon>().emoji = "🍣";
  scene.Create("plate").Add<Plate>().size = {200, 80};
  scene.Create("sign").Add<Sign>().text = "Room";
  scene.Create("guest").Add<PersonFigure>();
  Path file = engine.DataFolder() / "pictures" / "a.png";
  EXPECT_TRUE(engine.view.SavePicture(file));
  auto bytes = ReadFile(file);
  ASSERT_TRUE(bytes);
  EXPECT_GT(bytes->size(), 5000u);
}

}  // namespace
}  // namespace ambervine
