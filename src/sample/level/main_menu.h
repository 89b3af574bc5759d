#pragma once

#include <memory>

#include "generic/currency/currency_controller.h"
#include "liveops/ads/ad_emitters.h"
#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine {
class CameraPicture;
class Preferences;
}  // namespace ambervine
namespace ambervine::kernel {
class RestartManager;
}
namespace ambervine::liveops {
class VideoAdSystem;
}

namespace ambervine::sample {

class SnapshotCamera;

/// What a camera has seen, once it has.
class Snapshot final : public ui::Widget {
 public:
  std::shared_ptr<const CameraPicture> picture;

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;
};

/// Keeps a currency among the preferences.
class Purse final : public generic::ICurrencyPersistenceService {
 public:
  generic::CurrencyModel Load() override;
  void Save(const generic::CurrencyModel& model) override;

 private:
  Inject<Preferences> _preferences;
};

/// What can be done in a level, and the way back to the town.
class MainMenu final : public ui::Menu, public liveops::IVideoAdRewardedEventsEmitter {
 public:
  Snapshot& photo = Add<Snapshot>("photo");
  ui::Box& bar = Add<ui::Box>("bar");
  ui::TextButton& videoAds = bar.Add<ui::TextButton>("videoAds");
  ui::TextButton& snapshot = bar.Add<ui::TextButton>("snapshot");
  ui::TextButton& town = bar.Add<ui::TextButton>("town");

  MainMenu();
  void OnVideoAdsButtonClick();
  void OnUpdate() override;
  void OnVideoRewardReceived(const liveops::AdInfo&) override { _hasReward = true; }

 protected:
  void InitializeInternal() override { _photos.Load(); }
  void SubscribeToEventsInternal() override;

 private:
  Purse _purse;
  generic::CurrencyController _photos{"photos", _purse};  // that the player has ever taken
  Inject<liveops::VideoAdSystem> _videoAdSystem;
  Inject<SnapshotCamera> _camera;
  Inject<kernel::RestartManager> _restart;
  bool _hasReward = false;
};

}  // namespace ambervine::sample
