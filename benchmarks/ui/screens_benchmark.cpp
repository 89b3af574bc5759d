/*
 * Measures the settings menu of the gallery in three separate steps: showing it, arranging its
 * canvas and drawing it. Shown installs the services before it loads the gallery scene, and each
 * benchmark then shows the menu through the index found there.
 */
#include <cstdlib>

#include <benchmark/benchmark.h>

#include "engine/engine.h"
#include "liveops/ads/videos_system.h"
#include "ui/gallery/gallery.h"
#include "ui/kit/kit_installer.h"

namespace ambervine::ui {
namespace {

struct Shown {
  Engine engine;
  Gallery* gallery;
  // Found by counting up from 0 until the name matches, so the gallery must have a screen of that
  // name.
  int settings = 0;

  Shown() {
    engine.Services().Install<KitInstaller>();
    engine.Services().Single<liveops::IVideosSystem>();
    engine.scenes.Register("Gallery", {Gallery::Build});
    engine.scenes.Load("Gallery", LoadMode::Replace);
    gallery = engine.scenes.FindAll<Gallery>().at(0).Get();
    while (gallery->NameOf(settings) != "settings") ++settings;
  }
};

/// Makes the settings menu, fills it and lays it out.
void BuildAScreen(benchmark::State& state) {
  Shown shown;
  for (auto _ : state) {
    shown.gallery->Show(shown.settings);
    // The frame between two showings is not timed.
    state.PauseTiming();
    shown.engine.Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(BuildAScreen)->Unit(benchmark::kMicrosecond);

void LayOutAScreen(benchmark::State& state) {
  Shown shown;
  Canvas& canvas = shown.gallery->Show(shown.settings);
  for (auto _ : state) canvas.Arrange();
}
BENCHMARK(LayOutAScreen)->Unit(benchmark::kMicrosecond);

/// With the software renderer, in a window that nobody sees.
void DrawAFrame(benchmark::State& state) {
  // Both variables are set before Shown creates the engine, so that they are in place when SDL
  // starts.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_RENDER_DRIVER", "software", 1);
  Shown shown;
  if (!shown.engine.view.OpenWindow("")) return state.SkipWithError("no window");
  shown.gallery->Show(shown.settings);
  shown.engine.Frame();
  for (auto _ : state) shown.engine.view.Draw();
}
BENCHMARK(DrawAFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace ambervine::ui
