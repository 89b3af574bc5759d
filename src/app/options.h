#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/log/debug.h"
#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/view/view.h"

namespace ambervine::app {

struct Options {
  bool isHeadless = false;
  double minutes = 2;       // of game time, headless
  bool isTrial = false;     // headless: somebody plays
  bool isFestival = false;  // where he does so
  std::optional<std::uint64_t> seed;
  std::optional<View::Device> device;  // whose screen it stands for
  Path picture;                        // of the headless run
  Path dataFolder;  // empty: the player's own or, headless, a fresh one that goes with the run
  bool isDeveloper = core::Debug::isDebugBuild();  // has the panels
  bool hasStore = false;                           // for developers: nobody pays in it
  std::string scene;                               // for developers; empty: the game
  LogLevel lowestPrinted = LogLevel::Warning;
};

/// None when the program is not to run; `status` is then what it ends with.
std::optional<Options> ReadOptions(int count, char** arguments, int& status);

}  // namespace ambervine::app
