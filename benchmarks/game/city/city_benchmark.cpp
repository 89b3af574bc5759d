/*
 * Measures frames of the first city, built straight from its content record without starting the
 * game. FullCity registers the looks, then adds things, zones and people, and its Frame moves
 * everybody before it times the engine's frame. DrawCity runs some frames unrecorded, then moves
 * the camera as the chosen motion asks and leaves the sorting and counting to Report.
 * DrawFirstPicture times the saving of a picture instead and opens no window itself.
 */
#include <algorithm>
#include <chrono>
#include <functional>

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <glm/gtc/quaternion.hpp>

#include "core/formatting/number_formatting.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "game/city/city_scene.h"
#include "world/looks/looks.h"
#include "world/scene/day_light.h"

namespace ambervine::game {
namespace {

constexpr float kNoon = 0.5f, kEvening = 20.5f / 24;

/// The first city with everything built, and people who walk about, in a window without a graphics
/// card.
class FullCity {
 public:
  FullCity(int people, float hour) {
    engine.stage.daylight = world::DayLight::ColorAt(hour);
    // Has to come before AddZone, which finds the templates of the looks by name.
    world::RegisterLooks(engine.templates, engine.assets, engine.models);
    auto city = LoadContent<CityRecord>(engine.assets, "cities/VANTRY_01");
    ModelMaker maker(engine.assets);
    SceneObject& root = scene.Create("City");
    root.Add<Meadow>(maker.FindColor(city.groundColor));
    for (const ThingRecord& block : city.blocks) world::AddThings(root, block, maker);
    for (const CityZoneRecord& zone : city.zones) AddZone(root, zone);
    for (int i = 0; i < people; ++i) AddPerson(i);
    camera.LookAt({1.2f, 0, 1.2f});
    camera.orthographicSize = 14;
  }

  /// Milliseconds of a frame.
  double Frame() {
    ++frame;
    for (std::size_t i = 0; i < walkers.size(); ++i) {
      // People start one radian apart and turn by 0.02 a frame, so a round takes about 314 frames.
      // Counting frames instead of time gives the same movement in each run.
      float angle = 0.02f * static_cast<float>(frame) + static_cast<float>(i);
      // The circle has a radius of 1. Half a turn more than the angle takes the z axis to (-sin,
      // 0, -cos), which is the direction of travel at that point.
      walkers[i]->SetWorld({middles[i] + Vector3(std::cos(angle), 0, -std::sin(angle)),
                            glm::angleAxis(angle + 3.14f, Vector3(0, 1, 0)),
                            {1, 1, 1}});
    }
    auto start = std::chrono::steady_clock::now();
    engine.Frame();
    std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    return taken.count();
  }

  void OpenWindow() {
    engine.view.OpenWindow("City");
    SDL_SetWindowSize(SDL_GetWindowFromID(1), 540, 960);
  }

  // The order of these three matters: scene is taken from engine, and camera is created in scene.
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  Camera& camera = scene.Create("Camera").Add<Camera>();

 private:
  void AddZone(SceneObject& parent, const CityZoneRecord& record) {
    SceneObject& zone = parent.AddChild(record.id);
    zone.SetLocalPosition(ToVector(record.place));
    // The template is used without a check, so each look in the record, also of inner zones, needs
    // one that ends in _06.
    engine.templates.Find("looks/" + record.look + "_06")->Instantiate(zone);
    // Inner zones become children of this one, so their places count from it.
    for (const CityZoneRecord& inner : record.zones) AddZone(zone, inner);
  }

  /// Each looks different.
  void AddPerson(int index) {
    const PeopleRecord& people = engine.peopleArtist.Data();
    // Picks a key from a collection that must not be empty. The factor 0.99 keeps the index in
    // range even if Variety gives 1: of five choices, 4.95 becomes index 4, the last.
    auto pick = [&](const auto& choices, int turn) {
      auto count = static_cast<float>(choices.size());
      return std::next(choices.begin(), static_cast<int>(0.99f * Variety(index, turn) * count))
          ->first;
    };
    SceneObject& object = scene.Create("Person");
    auto& figure = object.Add<PersonFigure>();
    figure.look = {pick(people.bodies, 1), pick(people.skins, 2), pick(people.hairColors, 3), {}};
    for (const auto& [category, complements] : people.complements) {
      // The code of the first letter serves as the turn, so categories that begin with the same
      // letter share one.
      figure.look.complements[category] = pick(complements, category[0]);
    }
    walkers.push_back(object);
    middles.push_back({-5 + 9 * Variety(index, 5), 0, -4 + 8 * Variety(index, 6)});
  }

  // Walker i circles around middle i, so both lists have to grow together.
  std::vector<Ref<SceneObject>> walkers;
  std::vector<Vector3> middles;
  int frame = 0;
};

// Sorts the caller's list in place and needs at least one time. Two iterations of 600 frames give
// 1200 times, with the median at index 600 and p99 at index 1188.
void Report(benchmark::State& state, std::vector<double>& times) {
  std::sort(times.begin(), times.end());
  state.counters["median_ms"] = times[times.size() / 2];
  state.counters["p99_ms"] = times[times.size() * 99 / 100];
  state.counters["longest_ms"] = times.back();
}

enum Motion { Still, Scrolling, Zooming };

void DrawCity(benchmark::State& state, int people, float hour, Motion motion) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  FullCity city(people, hour);
  city.OpenWindow();
  // These times are thrown away, which keeps the one-off work of the first frames out of the
  // figures.
  for (int i = 0; i < 300; ++i) city.Frame();
  std::vector<double> times;
  for (auto _ : state) {
    for (int i = 0; i < 600; ++i) {
      // Runs from 0 to 5.99 in each iteration, a little less than one full round of the sine and
      // cosine.
      float t = static_cast<float>(i) / 100;
      if (motion == Scrolling)
        city.camera.LookAt({1.2f + 4 * std::sin(t), 0, 1.2f + 3 * std::cos(t)});
      // Two seconds at rest after each zoom, which takes a third of a second.
      if (motion == Zooming && i % 140 < 20) {
        // Each zoom starts from 14 again and the direction alternates: the first ends at 10.2, the
        // second at 17.8. In the 120 frames between them the size stays as it is.
        city.camera.orthographicSize =
            14 - static_cast<float>(i % 140) * (i / 140 % 2 ? -0.2f : 0.2f);
      }
      times.push_back(city.Frame());
    }
  }
  Report(state, times);
}
BENCHMARK_CAPTURE(DrawCity, Day, 25, kNoon, Still)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, DayScrolling, 25, kNoon, Scrolling)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, DayZooming, 25, kNoon, Zooming)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, Evening, 25, kEvening, Still)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, EveningScrolling, 25, kEvening, Scrolling)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, EveningZooming, 25, kEvening, Zooming)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, Day100People, 100, kNoon, Still)->Iterations(2);
BENCHMARK_CAPTURE(DrawCity, Evening100People, 100, kEvening, Still)->Iterations(2);

/// A picture that has to be complete at once.
void DrawFirstPicture(benchmark::State& state) {
  FullCity city(25, kNoon);
  // AddPerson sets no position, so this frame is what puts people on their circles.
  city.Frame();
  for (auto _ : state) city.engine.view.SavePicture(city.engine.DataFolder() / "city.png");
}
BENCHMARK(DrawFirstPicture)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ambervine::game
