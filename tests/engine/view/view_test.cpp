/*
 * Drives a whole engine without a window and looks at the view from outside: how cameras project,
 * which component hears a touch, and how the size of a device becomes points. Touches are given to
 * the engine's input and take effect with the next frame, so the tests alternate between the two.
 * What a button heard is gathered as text, whose order is part of what is checked.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/view/camera.h"
#include "engine/view/camera_picture.h"
#include "engine/view/element_walk.h"
#include "engine/view/marks.h"
#include "engine/view/plate.h"

namespace ambervine {
namespace {

// Writes down what it is told, a word and a space per call, so that one comparison covers both the
// calls and their order.
class Button final : public Component, public IPointerHandler {
 public:
  void OnPointerDown(const Pointer& pointer) override {
    heard += "down ";
    clicks = pointer.clickCount;
  }
  void OnPointerDrag(const Pointer&) override { heard += "drag "; }
  void OnPointerUp(const Pointer&) override { heard += "up "; }
  void OnPointerClick(const Pointer&) override { heard += "click "; }
  bool OnPointerDrop(const Pointer&, SceneObject& dragged) override {
    heard += "drop of " + dragged.Name() + " ";
    return takesDrops;
  }
  std::string heard;
  int clicks = 0;
  bool takesDrops = false;
};

class Screen : public testing::Test {
 protected:
  // Empties the text as well, so each check sees just what came since the last one.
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
  // The points have a height of 0, because ScreenToGround answers with places on the ground and
  // could not give back another height.
  for (Vector3 point : {Vector3(0, 0, 0), Vector3(-4, 0, 9), Vector3(7.5f, 0, 1)}) {
    Vector3 back = camera.ScreenToGround(camera.WorldToScreen(point));
    EXPECT_NEAR(back.x, point.x, 1e-3);
    EXPECT_NEAR(back.z, point.z, 1e-3);
  }
  // On the screen y grows downwards, so something higher in the world has the smaller value.
  EXPECT_LT(camera.WorldToScreen({3, 1, 5}).y, middle.y) << "up is up";
  EXPECT_GT(camera.DepthOf({10, 0, 12}), camera.DepthOf({0, 0, 0}));
}

TEST_F(Screen, ACameraCanDrawIntoAPictureOfItsOwn) {
  scene.Create("meadow").Add<Meadow>(Color{0, 0, 1, 1});
  auto addCamera = [this] {
    Camera& camera = scene.Create("camera").Add<Camera>();
    camera.LookAt({0, 0, 0});
    return Ref<Camera>(camera);
  };
  Ref<Camera> own = addCamera(), main = addCamera();
  own->picture = std::make_shared<CameraPicture>();
  own->picture->width = 54;
  own->picture->height = 96;
  // A camera with a picture of its own doesn't count as the main one, although it was created
  // first.
  EXPECT_EQ(engine.view.MainCamera(), main);
  engine.Frame();
  const Pixels& seen = own->picture->Seen();
  ASSERT_EQ(seen.argb.size(), 54u * 96);
  // Row 48, column 27 is the middle of the 54 by 96 picture, and the lowest byte of ARGB is blue.
  EXPECT_GT(seen.argb[54 * 48 + 27] & 0xFF, 0xC0u) << "the meadow is blue";
  own->SetEnabled(false);
  // The new width would show if the picture were drawn again, but its camera is switched off.
  own->picture->width = 10;
  engine.Frame();
  EXPECT_EQ(seen.width, 54) << "it keeps what was seen last";
}

TEST_F(Screen, TouchesReachTheTopmostElement) {
  SceneObject& panel = scene.Create("panel");
  panel.Add<Plate>().Stretch();
  SceneObject& ok = panel.AddChild("ok");
  Plate& face = ok.Add<Plate>();
  // Anchor and pivot are both at the middle of the lower edge, so in a view of 540 by 960 the
  // button covers x from 220 to 320 and y from 910 to 960.
  face.anchorMin = face.anchorMax = {0.5f, 1};
  face.pivot = {0.5f, 1};
  face.size = {100, 50};
  Button& button = ok.Add<Button>();

  engine.input.Tap({270, 940});
  engine.Frame();
  EXPECT_EQ(Take(button), "down ");
  // A tap is spread over two frames: the press in the first, release and click in the second.
  engine.Frame();
  EXPECT_EQ(Take(button), "up click ");

  engine.input.Press({270, 940});
  engine.Frame();
  // Still the button hears the drag, though the finger is now over the panel, since the press was
  // on it.
  engine.input.MoveTo({10, 10});
  engine.Frame();
  engine.input.Release();
  engine.Frame();
  EXPECT_EQ(Take(button), "down drag up ") << "released elsewhere, it is no click";

  EXPECT_TRUE(engine.view.IsOverInterface({10, 10}));
  // With the button gone the tap falls on the panel, which has no handler.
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
    // Switched the other way in the middle of the touch. One that was accepted goes on, and one
    // that was refused isn't taken up later.
    group.isInteractable = !isInteractable;
    engine.input.MoveTo({130, 100});
    engine.Frame();
    EXPECT_EQ(Take(button), isInteractable ? "down drag " : "");
    // Because of this the accepted touch ends with "up" but without a click, even though the
    // finger is still over the plate.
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
  // The press lands on this child, which has no handler, and the release on the bare part of its
  // parent. Both lead to the same button, so it is a click.
  ok.AddChild("picture").Add<Plate>().size = {50, 50};
  engine.input.Press({20, 20});
  engine.Frame();
  engine.input.MoveTo({150, 80});
  engine.Frame();
  engine.input.Release();
  engine.Frame();
  EXPECT_EQ(Take(button), "down drag up click ");
}

TEST_F(Screen, WhatIsDraggedIsDroppedOnTheFirstThatTakesIt) {
  auto add = [](SceneObject& object, float x) -> Button& {
    Plate& plate = object.Add<Plate>();
    plate.position.x = x;
    plate.size = {100, 100};
    return object.Add<Button>();
  };
  Button& tool = add(scene.Create("tool"), 0);
  SceneObject& shelf = scene.Create("shelf");
  Button& outer = add(shelf, 100);
  // Lies exactly over the shelf, at 100 to 200, so a drop at (150, 50) meets the inner button
  // first and the outer one as its parent.
  Button& inner = add(shelf.AddChild("place"), 0);
  auto drag = [&] {
    engine.input.Press({50, 50});
    engine.Frame();
    engine.input.MoveTo({150, 50});
    engine.Frame();
    engine.input.Release();
    engine.Frame();
  };
  drag();
  EXPECT_EQ(Take(tool), "down drag up ");
  EXPECT_EQ(Take(inner), "drop of tool ");
  EXPECT_EQ(Take(outer), "drop of tool ");
  // Until now the inner one declined and the drop was offered to its parent. Accepting it ends the
  // search.
  inner.takesDrops = true;
  drag();
  EXPECT_EQ(Take(inner), "drop of tool ");
  EXPECT_EQ(Take(outer), "");
}

TEST_F(Screen, PressesShortlyAfterOneAnotherAreCounted) {
  SceneObject& ok = scene.Create("ok");
  ok.Add<Plate>().size = {100, 100};
  Button& button = ok.Add<Button>();
  const struct {
    double pause;  // seconds before the press
    int clicks;
  } kPresses[] = {{0, 1}, {0.2, 2}, {0.2, 3}, {0.4, 1}, {0.1, 2}};
  for (const auto& press : kPresses) {
    engine.RunFor(press.pause);
    engine.input.Tap({50, 50});
    engine.Frame();
    EXPECT_EQ(button.clicks, press.clicks);
  }
}

TEST_F(Screen, WhatLooksSmallerIsTouchedAsBefore) {
  SceneObject& ok = scene.Create("ok");
  Plate& plate = ok.Add<Plate>();
  plate.size = {100, 100};
  plate.pivot = {0.5f, 0.5f};
  plate.position = {50, 50};
  plate.shrunkTo = 0.5f;
  EXPECT_TRUE(engine.view.IsOverInterface({5, 5}));
  Rect drawn = ElementWalk::Through(engine.scenes, engine.view.Size()).at(0).OnScreen();
  // Half the size around the pivot at (50, 50) goes from 25 to 75, while a touch at (5, 5) still
  // counts.
  EXPECT_EQ(drawn, (Rect{{25, 25}, {50, 50}}));
}

TEST_F(Screen, ADeviceSaysHowItsScreenIs) {
  const struct {
    View::Device device;
    // The scale is the smaller of width / 540 and height / 960. So 1080 by 1440 has 1.5 pixels per
    // point and becomes 720 by 960. The numbers after the pixels are the margins at the top,
    // bottom, left and right, also in pixels: 2340 high at scale 2 gives 1170, less 45 and 30,
    // which leaves 1095. The width ends at 3600 points, as the last device shows.
    Rect safe;  // in points
  } kDevices[] = {{{{1080, 1920}}, {{0, 0}, {540, 960}}},
                  {{{1080, 2340}, 90, 60}, {{0, 45}, {540, 1095}}},
                  {{{1080, 1440}}, {{0, 0}, {720, 960}}},
                  {{{2880, 1920}}, {{0, 0}, {1440, 960}}},
                  {{{2880, 1920}, 0, 40, 90, 60}, {{45, 0}, {1365, 940}}},
                  {{{9000, 1920}}, {{0, 0}, {3600, 960}}}};
  for (const auto& [device, safe] : kDevices) {
    engine.view.ShowAsOn(device);
    EXPECT_EQ(engine.view.SafeArea(), safe) << device.pixels.x;
  }
}

TEST_F(Screen, APictureNeedsNoDisplay) {
  scene.Create("camera").Add<Camera>().LookAt({0, 0, 0});
  scene.Create("box").Add<Box>().color = {1, 0, 0, 1};
  scene.Create("sushi").Add<Icon>().picture = "🍣";
  scene.Create("plate").Add<Plate>().size = {200, 80};
  scene.Create("sign").Add<Sign>().text = "Room";
  scene.Create("guest").Add<PersonFigure>();
  Path file = engine.DataFolder() / "pictures" / "a.png";
  EXPECT_TRUE(engine.view.SavePicture(file));
  auto bytes = ReadFile(file);
  ASSERT_TRUE(bytes);
  // Looks at the amount of data and not at the content. A plain area would compress to far less.
  EXPECT_GT(bytes->size(), 5000u);
}

}  // namespace
}  // namespace ambervine
