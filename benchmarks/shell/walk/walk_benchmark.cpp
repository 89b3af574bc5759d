#include <benchmark/benchmark.h>

#include "engine/engine.h"
#include "shell/walk/walker.h"

namespace ambervine::shell {
namespace {

/// One frame of so many people who walk, with so many threads (0: one for each core). Nothing else
/// happens in the frame, so the job has no time of its own.
void Walk(benchmark::State& state) {
  Engine engine;
  UnitWalkSystem system(static_cast<int>(state.range(1)));
  std::vector<std::unique_ptr<Walker>> crowd;
  for (int i = 0; i < state.range(0); ++i) {
    crowd.push_back(std::make_unique<Walker>(engine.scenes.Lasting().Create("w"), system));
  }
  for (auto _ : state) {
    system.EndJob();
    system.ProcessEvents();
    system.StartJob(1 / 60.0f);
  }
}
BENCHMARK(Walk)
    ->ArgNames({"walkers", "threads"})
    ->ArgsProduct({{100, 1000, 2500}, {0, 1}})
    ->Unit(benchmark::kMicrosecond)
    ->UseRealTime();

}  // namespace
}  // namespace ambervine::shell
