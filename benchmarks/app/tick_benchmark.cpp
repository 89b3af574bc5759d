#include <algorithm>
#include <chrono>

#include <benchmark/benchmark.h>

#include "app/application.h"
#include "engine/engine.h"
#include "game/system/game_system.h"
#include "shell/walk/walker.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// One tick of the world with so many people who walk and so many zones that are being built, every
/// 60th of a second. The median and the 99th percentile, in microseconds, stand beside the mean.
void Tick(benchmark::State& state) {
  Engine engine;
  Application application(engine);
  application.Start();
  Ref<game::GameSystem> world;
  engine.RunUntil([&] {
    auto found = engine.scenes.FindAll<game::GameSystem>();
    world = found.empty() ? nullptr : found[0];
    return world && world->IsPlaying() && !engine.scenes.IsLoaded("Splash");
  });
  Container& services = engine.scenes.Find("Game")->Services();
  std::vector<std::unique_ptr<shell::Walker>> crowd;
  for (int i = 0; i < state.range(0); ++i) {
    crowd.push_back(std::make_unique<shell::Walker>(engine.scenes.Find("Game")->Create("Walker"),
                                                    services.Get<shell::UnitWalkSystem>()));
  }
  auto& zones = services.Get<zones::IZonesSystem>();
  for (int i = 0; i < state.range(1); ++i) {
    zones::ZoneController* zone = zones.Create("ZONE_" + std::to_string(i), "PARKING");
    zone->Model().level = 2;
    zone->Build->LevelUp(false);
  }
  std::vector<double> times;
  for (auto _ : state) {
    auto start = std::chrono::steady_clock::now();
    world->Tick(1 / 60.0f);
    std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    times.push_back(time.count());
    state.SetIterationTime(time.count() / 1e6);
    state.PauseTiming();
    // The rest of a frame, in which the walk job runs.
    while (std::chrono::steady_clock::now() - start < std::chrono::microseconds(500)) {
    }
    state.ResumeTiming();
  }
  std::sort(times.begin(), times.end());
  state.counters["median"] = times[times.size() / 2];
  state.counters["p99"] = times[times.size() * 99 / 100];
}
BENCHMARK(Tick)
    ->ArgNames({"walkers", "zones"})
    ->Args({100, 100})
    ->Args({1000, 100})
    ->Args({2500, 100})
    ->Args({100, 1000})
    ->Args({2500, 1000})
    ->Iterations(2000)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();

/// The floor under the figures above: where so many people stand, in a bare loop over plain arrays.
void BarePositions(benchmark::State& state) {
  std::vector<shell::UnitWalkSegment> segments(state.range(0));
  std::vector<Vector3> places(segments.size());
  for (std::size_t i = 0; i < segments.size(); ++i) {
    segments[i].inUse = true;
    segments[i].End = {static_cast<float>(i), 0, 10};
    segments[i].StartAt(0, 1);
  }
  double time = 0;
  for (auto _ : state) {
    time += 1e-4;
    for (std::size_t i = 0; i < segments.size(); ++i) places[i] = segments[i].GetPositionAt(time);
    benchmark::DoNotOptimize(places.data());
    benchmark::ClobberMemory();
  }
}
BENCHMARK(BarePositions)->Arg(100)->Arg(1000)->Arg(2500)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ambervine::app
