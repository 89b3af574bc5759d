#pragma once

namespace ambervine {
class Engine;
}

namespace ambervine::app {

/// However the program ends, the game is saved first.
struct Ending {
  /// From now on a closed terminal, Ctrl+C and the like ask for the end instead of bringing it. Who
  /// asks a second time gets it, but for a terminal: that tells several times that it is closed.
  static void Watch();
  static bool IsWanted();
  /// The same for a display that is lost: the window's library then ends the program itself.
  static void WatchDisplay(Engine& engine);

  /// Two seconds at most, until the player has what the server takes his gems for right now.
  static void AwaitPurchases(Engine& engine);
  /// Saves, and waits two seconds at most until the server has the save too.
  static void Quit(Engine& engine);
};

}  // namespace ambervine::app
