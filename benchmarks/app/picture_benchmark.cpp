#include <cmath>
#include <cstdlib>
#include <ctime>

#include <SDL.h>

#include "app/first_city.h"
#include "engine/view/camera.h"
#include "world/camera/camera_service.h"
#include "world/scene/day_light.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// The whole picture of the first city, with everything built and the main menu over it, in a
/// window without a graphics card. In milliseconds of the processor's time.
void DrawGame(benchmark::State& state, float hour, SDL_Point size, bool isZooming = false) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  FirstCity city;
  for (auto* zone : city.Get<zones::IZonesSystem>().Find<zones::AmbervineZoneController>(
           [](const auto&) { return true; })) {
    while (!zone->IsAtMaxLevel()) zone->BuildInstantly();
  }
  city.engine.view.OpenWindow("Game");
  SDL_SetWindowSize(SDL_GetWindowFromID(1), size.x, size.y);
  for (const auto& light : city.engine.scenes.FindAll<world::DayLight>()) light->SetEnabled(false);
  city.engine.stage.daylight = world::DayLight::ColorAt(hour);
  city.engine.RunFor(20);
  auto now = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
  };
  std::vector<double> times;
  auto& camera = city.Get<world::CameraService>();
  for (auto _ : state) {
    if (isZooming) {  // there and back within four seconds
      camera.SetZoomFactor(0.5f + 0.5f * std::sin(static_cast<float>(times.size()) / 38));
    }
    city.engine.Frame();
    double start = now();
    city.engine.view.Draw();
    times.push_back(now() - start);
  }
  std::ranges::sort(times);
  state.counters["median_ms"] = times[times.size() / 2];
  state.counters["p99_ms"] = times[times.size() * 99 / 100];
  if (const char* file = std::getenv("PICTURE")) city.engine.view.SavePicture(file);
}
constexpr float kEvening = 20.5f / 24;
constexpr SDL_Point kPhone{540, 960}, kDesktop{1920, 1080};
BENCHMARK_CAPTURE(DrawGame, Day, 0.5f, kPhone)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, Evening, kEvening, kPhone)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, DayOnADesktop, 0.5f, kDesktop)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, EveningOnADesktop, kEvening, kDesktop)->Iterations(600);
BENCHMARK_CAPTURE(DrawGame, ZoomingOnADesktop, kEvening, kDesktop, true)->Iterations(600);

}  // namespace
}  // namespace ambervine::app
