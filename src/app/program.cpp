#include "app/program.h"

#include <chrono>
#include <cstdio>
#include <thread>
#include <utility>

#include "app/ending.h"
#include "app/trial/balance_report.h"
#include "app/window_memory.h"
#include "engine/base/log.h"
#include "engine/crypto/crypto.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "kernel/boot/kernel.h"
#include "kernel/save/save_service.h"
#include "liveops/notifications/local_push_notification_api.h"
#include "production/garden/patch_zone.h"
#include "shell/screens/ui_ports.h"
#include "ui/gallery/gallery.h"

namespace ambervine::app {

namespace {

using SteadyClock = std::chrono::steady_clock;

double SecondsSince(SteadyClock::time_point start) {
  return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

/// Equal for two runs that have come to the same state. What is put by for later use, such as rows
/// of a list, is none of it.
std::string DigestOf(Engine& engine) {
  std::string state;
  auto add = [&](const auto& value) {
    state.append(reinterpret_cast<const char*>(&value), sizeof value);
  };
  engine.scenes.Visit(Inactive::Skip, [&](const SceneObject& object) {
    state += object.Name();
    const Transform& place = object.Local();
    add(place.position);
    add(place.rotation);
    add(place.scale);
    return true;
  });
  Ref<Scene> game = engine.scenes.Find("Game");
  if (game && game->Services().Get<kernel::ISaveService>().GetPersistentModel()) {
    auto& documents = game->Services().Get<kernel::IPersistentModelGeneratorService>();
    auto& serializer = game->Services().Get<kernel::IGameSaveSerializerService>();
    auto document =
        FromJson<Value>(serializer.Serialize(*documents.GeneratePersistentModel()).value_or("{}"));
    document.Set("purchases", nullptr);  // the ids of requests are never the same
    document.Set("sequence", nullptr);   // nor is how often it was saved
    state += ToJson(document);
  }
  Random random = engine.random;
  add(random.Range(0, 1 << 30));
  return crypto::Md5Hex(state);
}

}  // namespace

bool RunInWindow(Engine& engine, const Options& options) {
  // One that stands for a device has its shape.
  std::optional<WindowMemory> memory;
  if (!options.device) engine.view.SetShape(memory.emplace(engine.preferences).FirstSize());
  if (!engine.view.OpenWindow("Ambervine")) {
    std::fputs("The window can't be opened.\n", stderr);
    return false;
  }
  if (memory) memory->Restore(engine.view.DesktopWindow());
  // Where the display doesn't set the pace. A bit less than a frame, so that none of its is missed.
  constexpr double kShortest = 0.97;
  const int& frameRate = engine.Services().Get<kernel::Kernel>().frameRate;
  Ending::WatchDisplay(engine);
  for (auto start = SteadyClock::now(); !engine.view.IsClosing() && !Ending::IsWanted();) {
    if (engine.view.IsMinimized()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
      engine.view.ReadEvents();
      engine.http.Update();  // or requests that are on their way would time out
      for (const auto& notices : engine.scenes.FindAll<liveops::LocalPushNotificationApi>()) {
        notices->ShowDueNotifications();
      }
      continue;
    }
    double seconds = SecondsSince(start);
    start = SteadyClock::now();
    engine.Frame(seconds);
    if (memory) memory->Watch();
    std::this_thread::sleep_until(start + std::chrono::duration<double>(kShortest / frameRate));
  }
  Ending::AwaitPurchases(engine);
  Ending::Quit(engine);
  return true;
}

bool RunHeadless(Engine& engine, const Options& options) {
  if (engine.scenes.IsKnown("Game")) {
    engine.scenes.Extend("Game", [&options](Scene& scene) {
      // Nobody is there to be welcomed back, or to be asked.
      scene.Services().Single<ui::IWelcomeMenu>().Instead();
      scene.Services().Single<production::ICropReplaceConfirmService>().Instead();
      if (options.isTrial) scene.Services().Install(TrialInstaller{options.isFestival});
    });
  }
  constexpr double kBeforePicture = 2;  // seconds in which parts of the interface come to rest
  const double end = options.minutes * 60;
  double longestFrame = 0;
  auto start = SteadyClock::now();
  for (double time = 0; time < end - 1e-6 && !Ending::IsWanted(); time += Clock::kFixedStep) {
    auto frameStart = SteadyClock::now();
    engine.view.isWatched = time > end - kBeforePicture;
    engine.Frame();
    longestFrame = std::max(longestFrame, SecondsSince(frameStart));
  }
  if (!std::exchange(engine.view.isWatched, true)) engine.Frame();  // it was ended early
  double seconds = SecondsSince(start);
  bool isDrawn = engine.view.SavePicture(options.picture);
  ui::Gallery::SavePictures(engine, options.picture.parent_path() / "gallery");
  std::string state = DigestOf(engine);
  Ending::Quit(engine);
  int errors = Log::ErrorCount();

  std::printf("%.1f minutes of game time in %.2f s; %lld frames, the longest %.1f ms\n",
              engine.clock.Time() / 60, seconds, static_cast<long long>(engine.clock.FrameNumber()),
              longestFrame * 1000);
  std::printf("errors in the log: %d\n", errors);
  std::printf("picture: %s\n", isDrawn ? options.picture.c_str() : "none");
  std::printf("state %s\n", state.c_str());
  return isDrawn && errors == 0;
}

}  // namespace ambervine::app
