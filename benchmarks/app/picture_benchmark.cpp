/*
 * Measures drawing, whole frames and the search for a place in a fully built first city, in a
 * window of SDL's dummy video driver. Each benchmark makes a GrownCity, which waits for the game,
 * builds the zones, fixes the daylight and lets the engine run before anything is timed. The loops
 * collect processor times and hand them to Report, except for FindPlace, which relies on the
 * library's own timing and reports the share of hits. DrawGame and ShowSheet also save their last
 * picture when the environment variable PICTURE names a file.
 */
#include <cmath>
#include <cstdlib>
#include <ctime>

#include <SDL.h>

#include "app/first_city.h"
#include "engine/view/camera.h"
#include "ui/listeners/select_listener.h"
#include "world/camera/camera_service.h"
#include "world/scene/day_light.h"
#include "world/selection/select_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zones_events_listener.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// The first city with everything built, at this time of the day, in a window without a graphics
/// card.
struct GrownCity : FirstCity {
  // The constructor of FirstCity has run by now, so the world is already playing when its zones
  // are looked up.
  GrownCity(float hour, SDL_Point size) {
    // SDL chooses its video driver when video is initialized, so this comes before the window is
    // opened.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    for (auto* zone : Get<zones::IZonesSystem>().Find<zones::AmbervineZoneController>(
             [](const auto&) { return true; })) {
      while (!zone->IsAtMaxLevel()) zone->BuildInstantly();
    }
    engine.view.OpenWindow("Game");
    SDL_SetWindowSize(SDL_GetWindowFromID(1), size.x, size.y);
    for (const auto& light : engine.scenes.FindAll<world::DayLight>()) light->SetEnabled(false);
    engine.stage.daylight = world::DayLight::ColorAt(hour);
    engine.RunFor(20);
  }
};

/// Milliseconds of the processor's time.
double Now() {
  // This clock counts only what the calling thread spends on the processor, so waiting and the
  // work of other threads are left out. 2 s and 500000 ns give 2000.5.
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

// Sorts its own copy and needs at least one time. Of 600 times, the median is the one at index 300
// and p99 the one at index 594.
void Report(benchmark::State& state, std::vector<double> times) {
  std::ranges::sort(times);
  state.counters["median_ms"] = times[times.size() / 2];
  state.counters["p99_ms"] = times[times.size() * 99 / 100];
}

/// The whole picture, with the main menu over it.
void DrawGame(benchmark::State& state, float hour, SDL_Point size, bool isZooming = false) {
  GrownCity city(hour, size);
  std::vector<double> times;
  auto& camera = city.Get<world::CameraService>();
  for (auto _ : state) {
    if (isZooming) {  // there and back within four seconds
      // The number of times so far serves as the frame number. One swing takes 2π × 38, about 239
      // frames, and the factor moves between 0 and 1, starting at 0.5.
      camera.SetZoomFactor(0.5f + 0.5f * std::sin(static_cast<float>(times.size()) / 38));
    }
    // Outside the timed part, so only the drawing of what this frame left behind is counted.
    city.engine.Frame();
    double start = Now();
    city.engine.view.Draw();
    times.push_back(Now() - start);
  }
  Report(state, std::move(times));
  if (const char* file = std::getenv("PICTURE")) city.engine.view.SavePicture(file);
}
// Times of the day are fractions of 24 hours: half past eight in the evening is about 0.854, and
// 0.5 is noon.
constexpr float kEvening = 20.5f / 24;
constexpr SDL_Point kPhone{540, 960}, kDesktop{1920, 1080};
BENCHMARK_CAPTURE(DrawGame, Day, 0.5f, kPhone)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, Evening, kEvening, kPhone)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, DayOnADesktop, 0.5f, kDesktop)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, EveningOnADesktop, kEvening, kDesktop)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, ZoomingOnADesktop, kEvening, kDesktop, true)->Iterations(600);

/// A whole frame, also of the world, while the sheet of this place is open.
void ShowSheet(benchmark::State& state, const std::string& zoneId) {
  GrownCity city(0.5f, kDesktop);
  auto* zone = city.Get<zones::IZonesSystem>().Find<zones::AmbervineZoneController>(zoneId);
  // If no zone has this id, no sheet is opened and the same frames are timed without one.
  if (zone) city.Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(*zone);
  city.engine.RunFor(2);
  std::vector<double> times;
  for (auto _ : state) {
    double start = Now();
    city.engine.Frame();
    times.push_back(Now() - start);
  }
  Report(state, std::move(times));
  if (const char* file = std::getenv("PICTURE")) city.engine.view.SavePicture(file);
}
BENCHMARK_CAPTURE(ShowSheet, None, "")->Iterations(600);
BENCHMARK_CAPTURE(ShowSheet, OfPatch, "S01_PATCH_01")->Iterations(600);

/// A whole frame while the mouse wanders over the city, whose places shine under it.
void MoveMouse(benchmark::State& state) {
  GrownCity city(0.5f, kDesktop);
  const Vector2 middle = city.engine.view.Size() / 2.0f;
  std::vector<double> times;
  for (auto _ : state) {
    float way = static_cast<float>(times.size()) / 60;
    // The point stays between 0.3 and 0.7 of the width and between 0.25 and 0.75 of the height.
    // The factor 2.3 makes the two directions swing at different speeds, so the path is not a
    // single line.
    city.engine.input.MoveTo(middle +
                             middle * Vector2(0.4f * std::sin(way), 0.5f * std::sin(2.3f * way)));
    double start = Now();
    city.engine.Frame();
    times.push_back(Now() - start);
  }
  Report(state, std::move(times));
}
BENCHMARK(MoveMouse)->Iterations(3000);

/// Which place a click would open, all over the window.
void FindPlace(benchmark::State& state) {
  GrownCity city(0.5f, kDesktop);
  auto& selection = city.Get<world::SelectService>();
  auto& listener = city.Get<ui::AmbervineSelectServiceEventsListener>();
  const Vector2 size = city.engine.view.Size();
  int found = 0;
  std::size_t i = 0;
  for (auto _ : state) {
    ++i;
    // 37 and 23 have no common divisor, so the points repeat only after 851 steps. Step 40 looks
    // at 3/37 of the width and 17/23 of the height.
    Vector2 point =
        size * Vector2(static_cast<float>(i % 37), static_cast<float>(i % 23)) / Vector2(37, 23);
    found += listener.ZoneToOpen(selection.FindAt(point)) != nullptr ? 1 : 0;
  }
  state.counters["found"] = static_cast<double>(found) / static_cast<double>(i);
}
BENCHMARK(FindPlace)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace ambervine::app
