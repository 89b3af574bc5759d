/*
 * Draws small scenes and judges them by the colours of single pixels. The fixture puts a green
 * meadow and a camera into one scene; the camera turns a place in the world into a point on the
 * screen, and the colour there tells what is uppermost. One path asks SeenAt for the engine's
 * picture, the other lets a WorldPainter with a chosen patience draw frame by frame onto a
 * software surface, so that what shows before its pictures are made can be checked too.
 */
#include "engine/scenery/world_painter.h"

#include <chrono>
#include <thread>

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/seen.h"
#include "engine/scenery/thing.h"
#include "engine/view/easel.h"
#include "engine/view/material.h"

namespace ambervine {
namespace {

class ThePicture : public testing::Test {
 protected:
  ThePicture() {
    scene.Create("Meadow").Add<Meadow>(Color{0.2f, 0.8f, 0.2f, 1});
    camera.LookAt({0, 0, 0});
    camera.orthographicSize = 5;
  }
  Thing& Add(ThingRecord record) {
    SceneObject& object = scene.Create("Thing");
    object.SetPosition(ToVector(record.place));
    return object.Add<Thing>(ModelMaker(engine.assets).Make(record));
  }
  Color At(const Vector3& place) { return SeenAt(engine, camera.WorldToScreen(place)); }

  // The order of these members matters: the scene comes from the engine and the camera from the
  // scene, and members are initialised as they are declared.
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  Camera& camera = scene.Create("Camera").Add<Camera>();
};

TEST_F(ThePicture, ShowsPeopleBeforeAndBehindWhatStands) {
  Add({.size = {3, 1.2f, 0.2f}, .color = "#FF0000"});
  SceneObject& person = scene.Create("Person");
  person.Add<PersonFigure>().look = {"guest_shirt_teal", "light", "black", {}};
  Vector3 chest(0, 0.55f, 0);
  // The wall is 0.2 deep around z = 0, so its back lies at 0.1 and both distances are behind it,
  // the second by a mere 0.05.
  for (float distance : {0.4f, 0.15f}) {
    person.SetPosition({0, 0, distance});
    Color behind = At(person.Position() + chest);
    EXPECT_GT(behind.r, 2 * behind.g) << "only the wall is seen";
  }
  person.SetPosition({0, 0, -0.4f});
  Color before = At(person.Position() + chest);
  EXPECT_GT(before.g, before.r) << "only the clothes are seen";
}

TEST_F(ThePicture, IsDarkAtNightButNotUnderLamps) {
  Add({.place = {0, 0, 0}, .light = 2});
  Color lit = At({0.5f, 0, 0.5f}), far = At({1.9f, 0, -1.9f});
  // By day the lamp must hardly show, so the near and the far place may differ by 0.1 at most.
  EXPECT_NEAR(lit.g, far.g, 0.1f);
  engine.stage.daylight = {0.4f, 0.46f, 0.78f, 1};
  Color litAtNight = At({0.5f, 0, 0.5f}), farAtNight = At({1.9f, 0, -1.9f});
  // The meadow's green of 0.8, multiplied by the daylight's 0.46, would be about 0.37, well below
  // the limit of 0.48.
  EXPECT_LT(farAtNight.g, 0.6f * far.g);
  EXPECT_GT(litAtNight.g, 1.5f * farAtNight.g);
}

TEST_F(ThePicture, ShowsTheNewestFloorOnItsPlaceInTheTree) {
  SceneObject& outer = scene.Create("Room");
  SceneObject& inner = outer.AddChild("Table");
  ModelMaker maker(engine.assets);
  inner.Add<Thing>(maker.Make({.size = {1, 0, 1}, .color = "#0000FF"}));
  EXPECT_GT(At({0, 0, 0}).b, 0.9f);
  // The parent gets its floor after the child, so the order of making alone would put red over
  // blue; the place in the tree has to decide.
  Thing& room = outer.Add<Thing>(maker.Make({.size = {4, 0, 4}, .color = "#FF0000"}));
  EXPECT_GT(At({0, 0, 0}).b, 0.9f) << "what came later lies below what stands in it";
  // The big floor reaches to 2 and the small one to 0.5, so red alone lies here.
  EXPECT_GT(At({1.5f, 0, 1.5f}).r, 0.9f);
  // A preview lets the meadow through; the table's floor stays.
  room.material = std::make_shared<Material>(Material{"preview", {0.6f, 0.85f, 1, 0.7f}, 0.6f});
  EXPECT_GT(At({1.5f, 0, 1.5f}).g, 0.25f);
}

TEST_F(ThePicture, ShowsNearerCarsBeforeFartherOnes) {
  Add({.size = {1, 1, 1}, .color = "#00FF00"});
  // The first stands behind the hut, the second behind the first.
  Add({.place = {1.6f, 0, 0}, .size = {2, 0.5f, 0.8f}, .color = "#FF0000"}).isDriving = true;
  Add({.place = {2.4f, 0, 1}, .size = {2, 0.5f, 0.8f}, .color = "#0000FF"}).isDriving = true;
  // The red car covers x from 0.6 to 2.6 and z from -0.4 to 0.4 and is 0.5 high, so this point is
  // on its roof, in front of the blue car, which begins at z = 0.6.
  Color roof = At({2.4f, 0.5f, 0.3f});
  EXPECT_GT(roof.r, 2 * roof.b) << "the farther car stands on it";
}

/// What a player sees while pictures are still being made.
class Unfinished {
 public:
  // Patience limits the work on pictures in a frame: with kEndless they are all made in the first
  // one, with 0 the painter has to manage with what it can show at once.
  explicit Unfinished(Engine& engine, double patience = WorldPainter::kQuick)
      : _engine(engine), _painter(_easel, 1, patience) {}
  ~Unfinished() {
    SDL_DestroyRenderer(_renderer);
    SDL_FreeSurface(_surface);
  }
  void Draw(const Camera& camera) { _painter.Draw(_engine.stage, camera); }
  // The point must lie within the 540 x 960 surface, as nothing is checked here.
  Color At(const Vector2& point) {
    // SDL gathers drawing commands, so without this the surface could still lack the latest ones.
    SDL_RenderFlush(_renderer);
    // The pitch is the length of a row in bytes, so the row is found on a byte pointer before the
    // cast to whole pixels.
    auto pixel = reinterpret_cast<const std::uint32_t*>(
        static_cast<const Uint8*>(_surface->pixels) +
        static_cast<int>(point.y) * _surface->pitch)[static_cast<int>(point.x)];
    // In ARGB8888 red starts at bit 16, green at 8 and blue at 0.
    auto part = [&](int shift) { return static_cast<float>(pixel >> shift & 0xff) / 255; };
    return {part(16), part(8), part(0), 1};
  }

 private:
  Engine& _engine;
  // Surface, renderer, easel and painter each need the one before, so they must stay declared in
  // this order.
  SDL_Surface* _surface = SDL_CreateRGBSurfaceWithFormat(0, 540, 960, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* _renderer = SDL_CreateSoftwareRenderer(_surface);
  Easel _easel{_renderer, _surface};
  WorldPainter _painter;
};

TEST_F(ThePicture, HasNoHolesAfterZoomingOut) {
  Add({.size = {60, 0, 2}, .color = "#FF0000"});
  Unfinished picture(engine);
  // Gives the pictures for the narrow view time to be made, so that the single frame after zooming
  // out starts from them.
  for (int frame = 0; frame < 200; ++frame) picture.Draw(camera);
  camera.orthographicSize = 20;
  picture.Draw(camera);
  Color far = picture.At(camera.WorldToScreen({12, 0, 0}));
  EXPECT_GT(far.r, 2 * far.g) << "the road ends at what was seen";
}

TEST_F(ThePicture, IsSoonAsGoodAsOneThatIsMadeAtOnce) {
  Add({.size = {30, 0, 4}, .color = "#FF0000"});
  Add({.place = {1, 0, 1}, .size = {5, 3, 4}, .color = "#0000FF", .pattern = "panes"});
  Unfinished picture(engine), finished(engine, WorldPainter::kEndless);
  finished.Draw(camera);
  auto differing = [&] {
    // Each call draws one more frame before it compares, so calling it also moves the picture on.
    picture.Draw(camera);
    int count = 0;
    for (int y = 0; y < 960; y += 3) {
      for (int x = 0; x < 540; x += 3) {
        Color one = picture.At(Vector2(x, y)), other = finished.At(Vector2(x, y));
        // Adds 1 where red and blue together are off by more than 0.02, about 5 steps of 255.
        count += std::abs(one.r - other.r) + std::abs(one.b - other.b) > 0.02f;
      }
    }
    return count;
  };
  EXPECT_GT(differing(), 0) << "there was no time for that";
  int left = 1;
  for (int frame = 0; frame < 500 && left > 0; ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    left = differing();
  }
  EXPECT_EQ(left, 0);
}

TEST_F(ThePicture, ShowsWhatLiesOnAFloorWhileThatIsCovered) {
  Thing* mats[] = {&Add({.size = {6, 0, 6}, .color = "#FF0000"}),
                   &Add({.size = {3, 0, 3}, .color = "#00FF00"}),
                   &Add({.size = {1, 0, 1}, .color = "#0000FF"})};
  Unfinished picture(engine, 1e-6);  // one picture a frame
  for (int frame = 0; frame < 200; ++frame) picture.Draw(camera);
  auto warm = std::make_shared<Material>(Material{"highlight", {1, 0.9f, 0.8f, 0.5f}});
  // All three pictures are out of date at once but are renewed one a frame, so old and new ones
  // mix for a while; the blue mat must stay on top throughout.
  for (Thing* mat : mats) mat->material = warm;
  for (int frame = 0; frame < 20; ++frame) {
    picture.Draw(camera);
    const Color middle = picture.At(camera.WorldToScreen({0, 0, 0}));
    EXPECT_GT(middle.b, 2 * middle.r) << "frame " << frame;
  }
}

TEST_F(ThePicture, IsWholeWithoutTimeForIt) {
  Add({.place = {0, 0, 0}, .size = {60, 0, 60}, .color = "#000000"});
  std::vector<Thing*> posts;
  for (int i = 0; i < 400; ++i) {
    // Number 210 has column 10 and row 10, so x and z are 0.5 and its post would stand at (1, 0,
    // 1), where the person is put.
    if (i == 210) continue;  // somebody stands there
    float x = static_cast<float>(i % 20) - 9.5f, z = static_cast<float>(i / 20) - 9.5f;
    // Each has a picture of its own.
    posts.push_back(&Add({.place = {2 * x, 0, 2 * z},
                          .size = {0.6f, 0.5f + 0.001f * static_cast<float>(i), 0.6f},
                          .color = posts.size() % 2 == 0 ? "#FF0000" : "#0000FF"}));
  }
  SceneObject& person = scene.Create("Person");
  person.SetPosition({1, 0, 1});
  person.Add<PersonFigure>().look = {"guest_shirt_teal", "light", "black", {}};
  Unfinished picture(engine, 0);
  for (float size : {5.0f, 5.0f, 8.0f, 12.0f, 20.0f, 20.0f, 11.0f, 6.0f}) {
    camera.orthographicSize = size;
    picture.Draw(camera);
    int seen = 0;
    // Colours alternate by the index in posts, not by the number in the grid, since one number was
    // skipped.
    for (std::size_t i = 0; i < posts.size(); ++i) {
      // A point near the post's front corner: 0.2 is within its half width of 0.3, and 0.3 is
      // below the lowest height of 0.5.
      Vector2 place =
          camera.WorldToScreen(posts[i]->Object().Position() + Vector3(-0.2f, 0.3f, -0.2f));
      if (place.x < 0 || place.y < 0 || place.x >= 540 || place.y >= 960) continue;
      ++seen;
      Color color = picture.At(place);
      float own = i % 2 == 0 ? color.r : color.b, other = i % 2 == 0 ? color.b : color.r;
      ASSERT_GT(own, 2 * other + 0.3f) << "post " << i << " when " << size << " m are seen";
    }
    // Without this the loop could pass because every post was off the screen.
    EXPECT_GT(seen, 10);
    Color shirt = picture.At(camera.WorldToScreen({1, 0.55f, 1}));
    // The ground is black here, so this much green has to come from the shirt.
    EXPECT_GT(shirt.g, 0.2f) << "nobody stands there";
  }
}

TEST_F(ThePicture, ShowsNobodyElsesPictureWhenAThingTurnsIntoAnother) {
  Unfinished picture(engine, 0);
  Thing& thing = Add({.size = {2, 1, 2}, .color = "#FF0000"});
  picture.Draw(camera);
  // Size and place stay the same and just the colour changes, so a picture kept for the old model
  // would fit perfectly and show red.
  thing.model = ModelMaker(engine.assets).Make({.size = {2, 1, 2}, .color = "#0000FF"});
  picture.Draw(camera);
  Color roof = picture.At(camera.WorldToScreen({0, 1, 0}));
  EXPECT_GT(roof.b, 2 * roof.r);
}

TEST_F(ThePicture, GlowsAtOnceInTheEvening) {
  Add({.place = {0, 0, 0}, .light = 2});
  engine.stage.daylight = {0.4f, 0.46f, 0.78f, 1};
  Unfinished picture(engine, 0);
  // The lamp's place belongs to the model, but the thing stands at the origin, so it serves as a
  // place in the world too.
  Vector3 lamp = ModelMaker(engine.assets).Make({.light = 2})->lamps.at(0).place;
  picture.Draw(camera);
  Color glow = picture.At(camera.WorldToScreen(lamp));
  EXPECT_GT(glow.r, 0.5f) << "the grass has 0.2";
}

TEST_F(ThePicture, ShowsWhoIsAngry) {
  auto& person = scene.Create("Person").Add<PersonFigure>();
  person.look = {"waiter", "light", "blond", {{"head", "round"}, {"eye", "round"}}};
  // With w = 0 and y = 1 this is half a turn about the y axis.
  person.Object().SetLocal({.rotation = {0, 0, 1, 0}});  // he looks along -z
  Vector3 cheek(0.095f, 1.175f, -0.095f);
  Color calm = At(cheek);
  person.animation = "anim_angry_up";
  EXPECT_LT(At(cheek).g, calm.g - 0.05f) << "he turns red";
}

}  // namespace
}  // namespace ambervine
