#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::kernel {
class GameDynamicModel;
}

namespace ambervine::liveops {

class IMediationSdk;
class VideoAdSystem;

/// The developers' panel "Adverts": stands in for a network of adverts, where there is none.
class AdvertsShortcuts final : public DeveloperPanel {
 public:
  AdvertsShortcuts() : DeveloperPanel("Adverts") {}

  /// Interstitials and banners, until the next login. The others are always on.
  void SetOn(bool isOn) const;

 private:
  void Draw() override;

  Inject<VideoAdSystem> _ads;
  Inject<IMediationSdk> _sdk;
  Inject<kernel::GameDynamicModel> _playerData;
};

}  // namespace ambervine::liveops
