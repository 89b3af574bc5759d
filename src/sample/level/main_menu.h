#pragma once

#include <memory>

#include "liveops/ads/ad_emitters.h"
#include "ui/kit/button.h"
#include "ui/menus/menu.h"

namespace ambervine {
class CameraPicture;
}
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
  void SubscribeToEventsInternal() override;

 private:
  Inject<liveops::VideoAdSystem> _videoAdSystem;
  Inject<SnapshotCamera> _camera;
  Inject<kernel::RestartManager> _restart;
  bool _hasReward = false;
};

}  // namespace ambervine::sample
