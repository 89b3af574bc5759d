/*
 * Measures the scan of the walkable ground and the search for ways across it. Both benchmarks
 * begin with BuildTown, which scans only after the ground and all blocks are placed.
 */
#include <benchmark/benchmark.h>

#include "engine/engine.h"
#include "engine/space/ground.h"

namespace ambervine {
namespace {

/// A town of 60 x 60 metres with 144 blocks.
void BuildTown(Engine& engine) {
  Scene& scene = engine.scenes.Lasting();
  scene.Create("Ground").Add<WalkableGround>(Vector2(60, 60));
  for (int i = 0; i < 144; ++i) {
    SceneObject& block = scene.Create("Block");
    // Twelve columns and twelve rows, 5 metres apart: block 13 is in column 1 and row 1, at -22.5
    // both ways.
    block.SetPosition({i % 12 * 5 - 27.5f, 0, i / 12 * 5 - 27.5f});
    block.Add<Obstacle>(Vector2(2.5f, 3));
  }
  engine.ways.Scan();
}

void ScanGround(benchmark::State& state) {
  Engine engine;
  BuildTown(engine);
  for (auto _ : state) engine.ways.Scan();
}
BENCHMARK(ScanGround)->Unit(benchmark::kMillisecond);

void FindWay(benchmark::State& state) {
  Engine engine;
  BuildTown(engine);
  for (auto _ : state) {
    // New ends for each search, so drawing the random numbers is part of the time.
    Vector3 from(engine.random.Range(-29.0f, 29.0f), 0, engine.random.Range(-29.0f, 29.0f));
    Vector3 to(engine.random.Range(-29.0f, 29.0f), 0, engine.random.Range(-29.0f, 29.0f));
    benchmark::DoNotOptimize(engine.ways.Find(from, to));
  }
}
BENCHMARK(FindWay)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ambervine
