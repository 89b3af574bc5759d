/*
 * Turns the ways in which the program can be ended from outside into an orderly end. Signals
 * merely set a flag that the main loop asks for through IsWanted, while a lost X11 display is
 * handled on the spot, with a save and an exit. Both waits drive the engine from here, since the
 * main loop is no longer running by then.
 */
#include "app/ending.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <csignal>
#include <thread>

#include <dlfcn.h>
#include <unistd.h>

#include "engine/engine.h"
#include "kernel/save/save_service.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::app {

namespace {

using SteadyClock = std::chrono::steady_clock;

// Counted from the start of each wait, so AwaitPurchases followed by Quit can take about four
// seconds.
constexpr std::chrono::seconds kLongest(2);

std::atomic<bool> isWanted = false;
Engine* shown = nullptr;

// Xlib ends the process if this handler returns, so the game and the preferences are saved before
// that. _exit then runs neither destructors nor exit handlers.
int OnDisplayLost(void*) {
  if (shown) {
    Ending::Quit(*shown);
    shown->preferences.Save();
  }
  _exit(1);
}

}  // namespace

void Ending::Watch() {
  struct sigaction ask {};
  ask.sa_handler = [](int) { isWanted = true; };
  ask.sa_flags = SA_RESTART;
  sigaction(SIGHUP, &ask, nullptr);
  // The first Ctrl+C sets the flag and puts the default action back, so a second one kills the
  // process even when the loop hangs. SIGHUP was registered before this flag was added and keeps
  // its handler.
  ask.sa_flags |= static_cast<int>(SA_RESETHAND);
  for (int signal : {SIGINT, SIGTERM}) sigaction(signal, &ask, nullptr);
  std::signal(SIGPIPE, SIG_IGN);  // whoever read the log may have gone
}

bool Ending::IsWanted() {
  return isWanted;
}

void Ending::WatchDisplay(Engine& engine) {
  shown = &engine;
  // The window's library has loaded it, if the display is of this kind.
  void* library = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
  // RTLD_NOLOAD gives null where X11 isn't loaded, as under Wayland, and then there is no handler
  // to set.
  if (!library) return;
  using SetHandler = void* (*)(int (*)(void*));
  auto setHandler = reinterpret_cast<SetHandler>(dlsym(library, "XSetIOErrorHandler"));
  if (setHandler) setHandler(OnDisplayLost);
}

void Ending::AwaitPurchases(Engine& engine) {
  auto isWaiting = [&engine] {
    return std::ranges::any_of(
        engine.scenes.FindAll<ui::WaitingResponsePopup>(),
        [](const auto& popup) { return popup->IsVisible() || popup->IsTransitioning(); });
  };
  for (auto start = SteadyClock::now(); isWaiting() && SteadyClock::now() - start < kLongest;) {
    engine.Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
}

void Ending::Quit(Engine& engine) {
  engine.scenes.NotifyQuit();
  // Without the game, as in a developers' scene, there is no upload to wait for.
  Ref<Scene> game = engine.scenes.Find("Game");
  if (!game) return;
  auto& saves = game->Services().Get<kernel::ISaveService>();
  for (auto start = SteadyClock::now();
       saves.IsUploading() && SteadyClock::now() - start < kLongest;) {
    engine.clock.Advance(0);  // the game stands still; only requests go on
    engine.http.Wait(10);
    engine.http.Update();
    engine.routines.RunFrame();
  }
}

}  // namespace ambervine::app
