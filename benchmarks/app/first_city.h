#pragma once

#include <algorithm>
#include <chrono>
#include <functional>
#include <vector>

#include <benchmark/benchmark.h>

#include "app/application.h"
#include "engine/engine.h"
#include "game/system/game_system.h"

namespace ambervine::app {

/// The first city of a new player.
class FirstCity {
 public:
  FirstCity() {
    application.Start();
    engine.RunUntil([&] {
      auto found = engine.scenes.FindAll<game::GameSystem>();
      world = found.empty() ? nullptr : found[0];
      return world && world->IsPlaying() && !engine.scenes.IsLoaded("Splash");
    });
  }
  Container& Services() { return engine.scenes.Find("Game")->Services(); }
  template <class T>
  T& Get() {
    return Services().Get<T>();
  }

  /// Times one tick of the world for each iteration. In between a whole frame runs, without a
  /// picture, in which people decide and walk. All in microseconds.
  void Measure(
      benchmark::State& state, const std::function<void()>& prepare = [] {}) {
    std::vector<double> ticks, frames;
    for (auto _ : state) {
      prepare();
      frames.push_back(Microseconds([this] { engine.Frame(); }));
      ticks.push_back(Microseconds([this] { world->Tick(1 / 60.0f); }));
      state.SetIterationTime(ticks.back() / 1e6);
    }
    std::ranges::sort(ticks);
    std::ranges::sort(frames);
    state.counters["median"] = ticks[ticks.size() / 2];
    state.counters["p99"] = ticks[ticks.size() * 99 / 100];
    state.counters["frame_median"] = frames[frames.size() / 2];
    state.counters["frame_p99"] = frames[frames.size() * 99 / 100];
  }

  Engine engine;
  Application application{engine};
  Ref<game::GameSystem> world;

 private:
  template <class Work>
  static double Microseconds(const Work& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start)
        .count();
  }
};

}  // namespace ambervine::app
