#include <benchmark/benchmark.h>

#include "engine/animation/animator.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/scenery/person_figure.h"
#include "engine/view/camera.h"
#include "engine/view/marks.h"

namespace ambervine {
namespace {

/// One frame with so many people, each with an animator and a tween.
void RunFrame(benchmark::State& state) {
  Engine engine;
  auto graph = std::make_shared<AnimationGraph>(FromJson<AnimationGraph>(
      R"({"clips": {"Walk": {"length": 1, "loops": true}},
          "states": {"Walk": {"clip": "Walk"}}})"));
  for (int i = 0; i < state.range(0); ++i) {
    SceneObject& person = engine.scenes.Lasting().Create("Person");
    person.Add<Animator>().SetGraph(graph);
    engine.tweens.Move(&person, {9, 0, 9}, 1e6);
  }
  for (auto _ : state) engine.Frame();
}
BENCHMARK(RunFrame)->Arg(100)->Arg(2500)->Unit(benchmark::kMicrosecond);

/// One frame with 500 figures and 200 texts, drawn without the help of a graphics card.
void DrawFrame(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Engine engine;
  Scene& scene = engine.scenes.Lasting();
  scene.Create("Camera").Add<Camera>().LookAt({0, 0, 0});
  for (int i = 0; i < 700; ++i) {
    SceneObject& object = scene.Create("Thing");
    object.SetPosition({i % 26 - 13, 0, i / 26 - 13});
    if (i < 500) {
      object.Add<PersonFigure>();
    } else {
      object.Add<Sign>().text = "Table " + std::to_string(i);
    }
  }
  engine.view.OpenWindow("Frames");
  for (auto _ : state) engine.Frame();
}
BENCHMARK(DrawFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ambervine
