#pragma once

#include <functional>
#include <string>

#include "kernel/boot/task.h"

namespace ambervine {
class AssetBundles;
class Engine;
class Preferences;
}  // namespace ambervine

namespace ambervine::kernel {
class GameStaticModel;
}

namespace ambervine::core {

/// Completes at once. `DownloadBundles` fetches the platform's bundles ahead of their use, and
/// notes which bundle holds which asset.
class TaskLoadBundles final : public kernel::Task {
 public:
  std::string platform = "android";
  /// Shows the player what goes on, such as with `ui::SplashScreen::ShowDownload`.
  std::function<void(const std::string&)> showText;

  Routine DownloadBundles();

 private:
  void Show(const std::string& text) const {
    if (showText) showText(text);
  }

  Inject<kernel::GameStaticModel> _gameModel;
  Inject<AssetBundles> _bundles;
  Inject<Preferences> _preferences;
  Inject<Engine> _engine;
};

}  // namespace ambervine::core
