#pragma once

#include <functional>
#include <string>

#include "engine/container/inject.h"
#include "liveops/ads/videos_system.h"

namespace ambervine::economy {
class ICurrencyService;
}
namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::liveops {
class ISpinsSystem;
class IVideoPathsSystem;
class IVipsSystem;
}  // namespace ambervine::liveops
namespace ambervine::ui {
class IShopUIModelsService;
}

namespace ambervine::app {

/// What a patient player is given. He uses each gift as soon as it is there, and his gems for lunch
/// boxes.
class Gifts final : public Referable, public liveops::IVideoEventsListener {
 public:
  bool IsReady() const;
  /// One is ready, and this is what it is used for; the context is that of the screens.
  void Use(const std::string& context, std::function<void()> give);
  /// First what would go by, then what waits for him.
  void UseForOffers();
  void OpenLunchBoxes();

 private:
  void OpenLunchBox(const std::string& spinId);
  void OnVideoFinished() override { std::exchange(_give, nullptr)(); }
  void OnVideoCanceled() override {}
  void OnVideoError() override {}

  Inject<economy::ICurrencyService> _currencies;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<liveops::ISpinsSystem> _spins;
  Inject<liveops::IVideoPathsSystem> _paths;
  Inject<liveops::IVideosSystem> _videos;
  Inject<liveops::IVipsSystem> _vips;
  Inject<ui::IShopUIModelsService> _shop;
  std::function<void()> _give;
  bool _isOpening = false;  // a lunch box; the server packs it
};

}  // namespace ambervine::app
