#pragma once

#include "app/options.h"

namespace ambervine {
class Engine;
}

namespace ambervine::app {

/// Shows the game in a window until the player leaves. Answers false when it can't be opened.
bool RunInWindow(Engine& engine, const Options& options);

/// Runs the game for so many minutes, leaves a picture, and prints a report of the run. Answers
/// whether all went well.
bool RunHeadless(Engine& engine, const Options& options);

}  // namespace ambervine::app
